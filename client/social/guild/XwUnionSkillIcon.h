// A line with the name and the value of a bonus.
#pragma once
#include "Component.h"

class KitLabel;

class XwUnionSkillIcon : public Component {
public:
    void SetTipName(const std::string& text);  // appends the text
    void SetTipNum(const std::string& text);
    void SetsKillLock(bool shown);  // the background, for every second line

private:
    Ref<Object> m_bg;
    Ref<KitLabel> m_tip_Name, m_tip_Num;
    XW_TEMPLATE(XwUnionSkillIcon, Component, m_bg, m_tip_Name, m_tip_Num)
};
