// A bar along which stages lie, each where its count is reached. One is chosen; a touch chooses another one.
//
//     m_bar->onChoose = [this](int stage) { ShowStage(stage); };
//     m_bar->Show(reply.curPro, reply.totalNum, stages);       // chooses the one that matters most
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
    // Chosen stays what was, until the count begins anew. At first it is the one with something to claim, else the
    // first not yet reached, or the last.
    void Show(int count, int most, const std::vector<Stage>& stages);
    void Choose(int stage);
    int GetChosen() const { return m_choice; }
    std::function<void(int stage)> onChoose;

private:
    void OnMark(Object& mark);

    int m_choice = -1, m_count = 0;
    float width = 600;
    Ref<KitProgress> m_bar;
    Ref<Object> m_marks;
    XW_TEMPLATE(XwStageBar, Component, width, m_bar, m_marks, OnMark)
};
