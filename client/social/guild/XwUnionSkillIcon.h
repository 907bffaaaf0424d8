// A line that names a gain and tells how large it is.
#pragma once
#include "Component.h"

class KitLabel;

class XwUnionSkillIcon : public Component {
public:
    void SetTipName(const std::string& text);  // added to what stands there
    void SetTipNum(const std::string& text);
    void SetsKillLock(bool shown);  // the ground of every second line

private:
    Ref<Object> m_bg;
    Ref<KitLabel> m_tip_Name, m_tip_Num;
    XW_TEMPLATE(XwUnionSkillIcon, Component, m_bg, m_tip_Name, m_tip_Num)
};
