// The window of the home land's boss, at three levels of difficulty. It keeps the damage of the player's earlier fights
// on the same day.
#pragma once
#include "CardPtr.h"
#include "RowPtr.h"
#include "XwUIWindow.h"
#include "home_land_tables.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitTexture;
class KitToggle;

class PetHomelandBossWindow : public XwUIWindow {
public:
    static void Create();
    static void OnHomelandBossBattle(int bossLevel);  // from 0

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

    int m_currBossLevel = 0;  // 0: normal, 1: hard, 2: hell
    int m_left = 0;           // remaining health of the boss
    RowPtr<HomelandBossLocalInfo> m_bossLocalInfo;
    Refs<KitToggle> m_levels;
    Ref<KitProgress> m_hpSlider, m_apSlide;
    Ref<KitLabel> m_hpLabel, m_apLabel, m_leftTimeLabel, m_nameLabel, m_lvLabel;
    Refs<Object> m_apTglList;  // one is lit for each fight that the points allow
    Ref<KitGrid> m_dropGrid, m_elements;
    Ref<KitTexture> m_avatarTex;
    XW_TEMPLATE(PetHomelandBossWindow, XwUIWindow, m_levels, m_hpSlider, m_apSlide, m_hpLabel, m_apLabel,
                m_leftTimeLabel, m_nameLabel, m_lvLabel, m_apTglList, m_dropGrid, m_elements, m_avatarTex,
                OnLevelSelectClick, OnChallengeBtnEvent, OnFormationBtnEvent, OnRuleBtnEvent)
};
