// The board of errands on which the player can send creatures.
#pragma once
#include "Component.h"
#include "errand.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwCountdown;

class xwSendTaskMain : public Component {
public:
    enum State { AWAY, BACK, FAILED, OPEN, DONE };
    static inline Ref<xwSendTaskMain> m_self;  // null unless the window is open
    static void CreatWindow();

    SendTaskInfo m_sendTaskinfo;  // the errand that the player has selected
    void Choose(const SendTaskInfo& errand);
    void Ask();

protected:
    void Created() override;

private:
    void OnErrands(const requestSendTaskInfoSC& reply);
    void OnReward(const getSendTaskRewardSC& reply);
    void OnTeam(const std::string& team);
    void OfferReplacement();
    void RequestReplacement();

    requestSendTaskInfoSC m_state;
    Ref<KitGrid> m_grid;
    Ref<KitLabel> m_left;
    XW_TEMPLATE(xwSendTaskMain, Component, m_grid, m_left)
};

class xwSendTaskItem : public Component {
public:
    void Show(const SendTaskInfo& errand);

private:
    void OnClick();
    SendTaskInfo m_errand;
    Ref<KitSprite> m_icon, m_button;
    Ref<KitLabel> m_name, m_needs;
    Ref<XwCountdown> m_time, m_vanishes;
    Ref<KitGrid> m_gifts, m_party;
    XW_TEMPLATE(xwSendTaskItem, Component, m_icon, m_button, m_name, m_needs, m_time, m_vanishes, m_gifts, m_party,
                OnClick)
};
