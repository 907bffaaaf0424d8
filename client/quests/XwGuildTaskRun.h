// The window of the guild's common task. If it asks for creatures, members gain merit for each one that they bring.
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "guild_task.h"

class KitGrid;
class KitLabel;
class KitProgress;
class XwGuildPicker;

class XwGuildTaskRun : public Component {
protected:
    void Created() override;

private:
    void Request();
    void Show(GetAllianceTaskInfoSC info);
    void OnGiven();
    void OnGo();
    void OnUp();
    void ShowWanted();
    void OnUpYes();
    void OnUpNo();

    RowPtr<XwLocalTaskInfo> m_model;  // null if there is no such task
    Ref<KitLabel> m_target, m_progress, m_log, m_merit;
    Ref<KitProgress> m_bar;
    Ref<KitGrid> m_rewards;
    Ref<Object> m_go, m_up, m_done, m_giving, m_bystander;
    Ref<XwGuildPicker> m_picker;
    XW_TEMPLATE(XwGuildTaskRun, Component, m_target, m_progress, m_log, m_merit, m_bar, m_rewards, m_go, m_up, m_done,
                m_giving, m_bystander, m_picker, OnGo, OnUp, OnUpYes, OnUpNo)
};
