// Lists the moves that a species learns by itself, and those that it can learn from books. Opened by
// XwSkillShowWindow::ShowSkill.
#pragma once
#include "Component.h"

class KitGrid;

class SkillShowWindow : public Component {
public:
    void Show(const XwLocalCharacterInfo& species);

private:
    void OnClickSelfBtn();
    void OnClickStutyBtn();
    void CloseListen();

    Ref<KitGrid> m_SelfSkillGrid, m_StutySkillGrid;
    XW_TEMPLATE(SkillShowWindow, Component, m_SelfSkillGrid, m_StutySkillGrid, OnClickSelfBtn, OnClickStutyBtn,
                CloseListen)
};
