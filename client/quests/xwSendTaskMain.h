// The board of errands for creatures that have nothing to do.
#pragma once
#include "Component.h"
#include "dispatch_tasks.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwCountdown;

class xwSendTaskMain : public Component {
public:
    enum State { FREE, AWAY, BACK };
    static inline Ref<xwSendTaskMain> m_self;  // while it is open
    static void CreatWindow();

    SendTaskInfo m_sendTaskinfo;  // the chosen one
    void Choose(const SendTaskInfo& errand);

protected:
    void Created() override;

private:
    void Ask();
    void OnErrands(const requestSendTaskInfoSC& reply);
    void OnTeam(const std::string& team);
    void CallBack();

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
    Ref<XwCountdown> m_time;
    Ref<KitGrid> m_gifts;
    XW_TEMPLATE(xwSendTaskItem, Component, m_icon, m_button, m_name, m_needs, m_time, m_gifts, OnClick)
};
