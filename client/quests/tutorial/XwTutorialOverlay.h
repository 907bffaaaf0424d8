// Base class of both kinds of tutorials. Each step points an arrow at a target that the player must touch. While the
// target isn't on the screen, the step waits and shows nothing.
#pragma once
#include "KitBox.h"
#include "RowPtr.h"
#include "tutorial_tables.h"

class KitLabel;

class XwTutorialOverlay;

// Is added to the target and reports its touches.
class XwTutorialTouch : public KitTouched {
public:
    Ref<XwTutorialOverlay> m_overlay;

protected:
    void Pressed(bool down) override;
    void Clicked() override;

    XW_TEMPLATE(XwTutorialTouch, KitTouched)
};

class XwTutorialOverlay : public Component {
public:
    void OnTouched(bool isClick);  // called when the target is touched, in addition to the target's own handler
    bool IsRunning() const { return m_isRunning; }

protected:
    void Created() override;
    void Destroyed() override;
    void Run(const XwTutorialInfo& info);
    void ClearCurrTutorial();                            // stops the tutorial, which may start again later
    virtual void StepDone(const XwTutorialStep&) {}      // after the player has touched the target
    virtual void Ended(const XwTutorialInfo& info) = 0;  // after the last step
    virtual bool IsDistracted() const;                   // something else needs the player's attention
    void OnBattleRecorded() { m_isBattleFinished = true; }
    RowPtr<XwTutorialInfo> m_unfinished;  // the running tutorial, until the server is told that it is finished

private:
    Routine Play(RowPtr<XwTutorialInfo> info);
    bool PointAtTarget(const XwTutorialStep& step);  // false if the target isn't visible
    void Hide();
    void Report();  // tells the server that m_unfinished is finished; no-op if it is null

    RowPtr<XwTutorialStep> m_step;
    Ref<XwTutorialTouch> m_touch;
    double m_targetFoundAt = 0;  // when the step's target was found, in real time; 0 before that
    bool m_isRunning = false, m_isStepDone = false, m_isBattleFinished = false;
    Ref<Object> m_maskRoot, m_hilitedCollider, m_btnsEff, m_arrow, m_bubble;
    Refs<Object> m_shades;  // above, below, left and right of the target
    Ref<KitLabel> m_desc;

    XW_TEMPLATE(XwTutorialOverlay, Component, m_maskRoot, m_hilitedCollider, m_btnsEff, m_arrow, m_bubble, m_shades,
                m_desc)
};
