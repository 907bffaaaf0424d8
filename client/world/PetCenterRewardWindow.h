// The window that shows the reward of a nap pavilion, or why there is none now.
#pragma once
#include <string>

#include "Component.h"

class KitGrid;
class KitLabel;
class KitSprite;

class PetCenterRewardWindow : public Component {
public:
    static void ShowReward(const ReceiveVorlCenterRewardSC& reward);
    static void ShowNoTimeToGetBuff();
    static void ShowHadBuffTips();

protected:
    void Destroyed() override;

private:
    static Ref<PetCenterRewardWindow> CreateCenterRewardWindow(int leftTimes);
    void ShowBuffItem(int buffId);
    void Close();

    Ref<Object> m_buffParent;
    Ref<KitGrid> m_itemGrid;
    Ref<KitSprite> m_attrTypeSpt;
    Ref<KitLabel> m_attrTypeLbl, m_attrValue, m_attrLastTime, m_Tips, m_leftGetTimes;

    XW_TEMPLATE(PetCenterRewardWindow, Component, m_buffParent, m_itemGrid, m_attrTypeSpt, m_attrTypeLbl, m_attrValue,
                m_attrLastTime, m_Tips, m_leftGetTimes, Close)
};

// Shows the active buff on the main screen.
class PetCenterRewardMainCityShow : public Component {
public:
    void Show();  // no-op without an active buff
    void Hide();
    static std::string LeftTimeToString(int seconds);  // "01:02:05"

protected:
    void Created() override;
    void Update() override;

private:
    Ref<KitSprite> m_buffTypeSpt;
    Ref<KitLabel> m_buffNameLbl, m_buffValue, m_buffLeftTime;

    XW_TEMPLATE(PetCenterRewardMainCityShow, Component, m_buffTypeSpt, m_buffNameLbl, m_buffValue, m_buffLeftTime)
};
