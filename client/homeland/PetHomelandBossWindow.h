// The home land's boss, in three strengths. All players wear it down together: what it has lost stays lost.
#pragma once
#include "CardPtr.h"
#include "RowPtr.h"
#include "XwUIWindow.h"
#include "home_land.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitTexture;
class KitToggle;

class PetHomelandBossWindow : public XwUIWindow {
public:
    static void Create();

protected:
    void Created() override;

private:
    void AskAgain();
    void Show();
    void ShowBossInfo();
    void UpdateHp(const XwLocalEnemyInfo& enemy);
    void ShowApInfo();
    void ShowDropList();
    void OnLevelSelectClick();
    void OnChallengeBtnEvent();
    void OnFormationBtnEvent();
    void OnRuleBtnEvent();

    int m_currBossLevel = 0;  // normal, hard, hell
    int m_left = 0;           // of its health
    RowPtr<HomelandBossLocalInfo> m_bossLocalInfo;
    Refs<KitToggle> m_levels;
    Ref<KitProgress> m_hpSlider, m_apSlide;
    Ref<KitLabel> m_hpLabel, m_apLabel, m_leftTimeLabel, m_nameLabel, m_lvLabel;
    Refs<Object> m_apTglList;  // a full one for each challenge that the points are enough for
    Ref<KitGrid> m_dropGrid, m_elements;
    Ref<KitTexture> m_avatarTex;
    XW_TEMPLATE(PetHomelandBossWindow, XwUIWindow, m_levels, m_hpSlider, m_apSlide, m_hpLabel, m_apLabel,
                m_leftTimeLabel, m_nameLabel, m_lvLabel, m_apTglList, m_dropGrid, m_elements, m_avatarTex,
                OnLevelSelectClick, OnChallengeBtnEvent, OnFormationBtnEvent, OnRuleBtnEvent)
};
