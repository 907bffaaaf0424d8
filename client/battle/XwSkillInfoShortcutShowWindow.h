// What a move is, over the present screen; a tap closes it.
#pragma once
#include "Component.h"
#include "XwSkillInfo.h"

class KitLabel;

class XwSkillInfoShortcutShowWindow : public Component {
public:
    static void Create(const XwSkillInfo& move);  // one that the tables don't know shows nothing
    static void Create(const XwLocalActiveSkillInfo& record);
    static int GetPower(const XwSkillInfo& move);  // with all that its owner adds

protected:
    void OnClickBg();

private:
    void Show(const XwLocalActiveSkillInfo& record);
    Ref<KitLabel> m_skillNameLabel, m_skillClassLabel, m_skillPowerLabel, m_skillHitRateLabel, m_skillDescLabel;
    XW_TEMPLATE(XwSkillInfoShortcutShowWindow, Component, m_skillNameLabel, m_skillClassLabel, m_skillPowerLabel,
                m_skillHitRateLabel, m_skillDescLabel, OnClickBg)
};
