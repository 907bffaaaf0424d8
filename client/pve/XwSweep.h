// The results of sweeps: shows a row for each, one after the other, and the total of several. A tap shows all of them
// immediately.
#pragma once
#include "Component.h"
#include "masters.h"

class KitGrid;
class KitLabel;
class KitScroll;

class XwSweep : public Component {
public:
    static void Create(const StartWipeSC& result);

private:
    Routine Play();
    void ShowAll();
    void CoverListen();
    void ConfirmListen();
    void SweepAgainListen();

    bool m_isSeveral = false, m_isOver = false;
    Ref<KitScroll> m_sweepScrollView;
    Ref<KitGrid> m_sweepGrid;
    Ref<Object> m_confirmBtn, m_sweepAgainBtn;
    XW_TEMPLATE(XwSweep, Component, m_sweepScrollView, m_sweepGrid, m_confirmBtn, m_sweepAgainBtn, CoverListen,
                ConfirmListen, SweepAgainListen)
};

class XwSweepItem : public Component {
public:
    void Show(const WipeResult& result, const std::string& title);

private:
    Ref<KitLabel> m_sweepNumLabel, m_goldLabel, m_expLabel;
    Ref<KitGrid> m_sweepRewardNode;
    Ref<Object> m_nullItemSate;
    XW_TEMPLATE(XwSweepItem, Component, m_sweepNumLabel, m_goldLabel, m_expLabel, m_sweepRewardNode, m_nullItemSate)
};
