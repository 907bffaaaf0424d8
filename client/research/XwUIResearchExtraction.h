// The page that releases creatures. They leave rewards.
#pragma once
#include "Callback.h"
#include "CardPtr.h"
#include "XwUIResearchBase.h"

class KitGrid;
class KitLabel;
class UIVNBGFrame;
class XwCharacterModelPanel;

class XwUIResearchExtraction : public XwUIResearchBase {
public:
    void F_Open() override;

protected:
    void Created() override;

private:
    void ShowVN(const CardPtr& card);
    void OnClickLock();
    void OnClickLetItDead();
    void OnLeftTeam(const Card& card);
    void SetNoticeContent();
    void OnReleased();
    void OnRefused();

    std::vector<CardPtr> m_leaving;  // creatures of the current request
    bool m_IsOpenDown = false;       // the player was asked to remove selected creatures from their teams
    Ref<XwCharacterModelPanel> m_ShowPanel;
    Ref<UIVNBGFrame> m_UIVNGBFrame;
    Ref<KitLabel> m_personality;
    XW_TEMPLATE(XwUIResearchExtraction, XwUIResearchBase, m_ShowPanel, m_UIVNGBFrame, m_personality, OnClickLock,
                OnClickLetItDead)
};

// Asks for confirmation, and shows which creatures leave and which rewards they bring.
class XwUIReleasePopFrame : public Component {
public:
    static void F_Create(const std::vector<CardPtr>& cards, Callback<> confirm);

protected:
    void Created() override;

private:
    void OnToday(const CardAwakenRecommendSC& reply);
    void OnClickComfirm();
    void CloseWindow();

    std::vector<CardPtr> m_cards;
    Callback<> m_OnClickComfirm;
    Ref<KitGrid> m_Grid, m_rewards;
    Ref<KitLabel> m_warning, m_left;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwUIReleasePopFrame, Component, m_Grid, m_rewards, m_warning, m_left, m_nothing, OnClickComfirm,
                CloseWindow)
};
