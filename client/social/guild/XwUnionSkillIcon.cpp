#include "XwUnionSkillIcon.h"

#include "Engine.h"
#include "KitLabel.h"
#include "Template.h"

XW_COMPONENT(XwUnionSkillIcon)

void XwUnionSkillIcon::SetTipName(const std::string& text) {
    if (m_tip_Name) m_tip_Name->SetText(m_tip_Name->GetText() + text);
}
void XwUnionSkillIcon::SetTipNum(const std::string& text) {
    if (m_tip_Num) m_tip_Num->SetText(text);
}
void XwUnionSkillIcon::SetsKillLock(bool shown) { SetActive(m_bg, shown); }
