// Shows the details of a move over the current screen. A tap closes it.
#pragma once
#include "Component.h"
#include "XwSkillInfo.h"

class KitLabel;

class XwSkillInfoShortcutShowWindow : public Component {
public:
    static void Create(const XwSkillInfo& move);  // does nothing for a move that isn't in the tables
    static void Create(const XwLocalActiveSkillInfo& record);
    static int GetPower(const XwSkillInfo& move);  // including its owner's bonuses

protected:
    void OnClickBg();

private:
    void Show(const XwLocalActiveSkillInfo& record);
    Ref<KitLabel> m_skillNameLabel, m_skillClassLabel, m_skillPowerLabel, m_skillHitRateLabel, m_skillDescLabel;
    XW_TEMPLATE(XwSkillInfoShortcutShowWindow, Component, m_skillNameLabel, m_skillClassLabel, m_skillPowerLabel,
                m_skillHitRateLabel, m_skillDescLabel, OnClickBg)
};
