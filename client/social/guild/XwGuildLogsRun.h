// The window with the guild's log, grouped by day.
#pragma once
#include "Component.h"
#include "guild.h"

class KitLabel;

class XwGuildLogsRun : public Component {
public:
    static void Create();

protected:
    void Created() override;

private:
    void Show(const AllianceLogListSC& log);
    void CloseWindow();

    Ref<KitLabel> m_text;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwGuildLogsRun, Component, m_text, m_nothing, CloseWindow)
};
