#include "XwStageBar.h"

#include "KitWidgets.h"
#include "Template.h"

XW_COMPONENT(XwStageBar)
XW_COMPONENT(XwStageMark)

void XwStageBar::Show(int count, int most, const std::vector<Stage>& stages) {
    most = std::max(most, 1);
    m_bar->SetValue(std::min(1.0f, float(count) / float(most)));
    m_marks->DestroyChildren();
    int waits = -1, next = -1;
    for (int i = 0; i < int(stages.size()); ++i) {
        const Stage& stage = stages[size_t(i)];
        const Ref<Object> made = Make("Shop/StageMark", m_marks);
        if (!made) return;
        made->SetId(i);
        made->SetLocalPosition({width * (float(stage.need) / float(most) - 0.5f), 0});
        XwStageMark& mark = *made->Get<XwStageMark>();
        const bool isReached = count >= stage.need;
        mark.m_need->SetText(std::to_string(stage.need));
        mark.m_box->SetGray(!isReached);
        SetActive(mark.m_redPoint, stage.state == enBtnState::CanGet);
        SetActive(mark.m_done, stage.state == enBtnState::HaveGet);
        if (waits < 0 && stage.state == enBtnState::CanGet) waits = i;
        if (next < 0 && !isReached) next = i;
    }
    const int last = int(stages.size()) - 1;
    if (count < std::exchange(m_count, count)) m_choice = -1;  // a new event has begun
    if (m_choice < 0 || m_choice > last) m_choice = waits >= 0 ? waits : next >= 0 ? next : last;
    if (m_choice >= 0) Choose(m_choice);
}

void XwStageBar::Choose(int stage) {
    m_choice = stage;
    const auto marks = m_marks->GetOfChildren<XwStageMark>(true);
    for (int i = 0; i < int(marks.size()); ++i) SetActive(marks[size_t(i)]->m_chosen, i == stage);
    if (onChoose) onChoose(stage);
}
