// A progress bar with marks for stages. One stage is selected; a click on a mark selects another one.
//
//     m_bar->onChoose = [this](int stage) { ShowStage(stage); };
//     m_bar->Show(reply.curPro, reply.totalNum, stages);       // also selects a stage
#pragma once
#include <functional>
#include <vector>

#include "Component.h"
#include "enBtnState.h"

class KitLabel;
class KitProgress;
class KitSprite;

class XwStageMark : public Component {
public:
    Ref<KitSprite> m_box;
    Ref<KitLabel> m_need;
    Ref<Object> m_chosen, m_redPoint, m_done;
    XW_TEMPLATE(XwStageMark, Component, m_box, m_need, m_chosen, m_redPoint, m_done)
};

class XwStageBar : public Component {
public:
    struct Stage {
        int need = 0;
        enBtnState state = enBtnState::DontGet;
    };
    // At first, this selects the first stage with a reward to collect. If there is none, the first one that isn't
    // reached yet, or the last one. The selection then stays until the count starts over.
    void Show(int count, int most, const std::vector<Stage>& stages);
    void Choose(int stage);
    int GetChosen() const { return m_choice; }
    std::function<void(int stage)> onChoose;

private:
    int m_choice = -1, m_count = 0;
    float width = 600;
    Ref<KitProgress> m_bar;
    Ref<Object> m_marks;
    XW_TEMPLATE(XwStageBar, Component, width, m_bar, m_marks, Choose)
};
