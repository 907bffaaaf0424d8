// The moves of a species: what it learns by itself, and what books teach it. XwSkillShowWindow::ShowSkill opens it.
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
