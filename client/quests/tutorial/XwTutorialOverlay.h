// What tutorials of both kinds have in common: an arrow at something that the player is to touch, step by step. A step
// waits until that is on the screen, and disturbs nobody meanwhile.
#pragma once
#include "KitBox.h"
#include "RowPtr.h"
#include "tutorial_table.h"

class KitLabel;

class XwTutorialOverlay;

// Lives on what a tutorial points at.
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
    void OnTouched(bool isClick);  // what the arrow points at, which does what it always does
    bool IsRunning() const { return m_isRunning; }

protected:
    void Created() override;
    void Destroyed() override;
    void Run(const XwTutorialInfo& info);
    void ClearCurrTutorial();                            // it may come again
    virtual void Answered(const XwTutorialStep&) {}      // the player has touched it
    virtual void Ended(const XwTutorialInfo& info) = 0;  // to the last step
    virtual bool IsDistracted() const;                   // something else wants the player's eye

private:
    Routine Play(const XwTutorialInfo* info);
    bool Point(const XwTutorialStep& step);  // false: what it points at isn't there
    void Hide();
    void OnBattleRecorded() { m_isBattleFinished = true; }
    static void Report(const XwTutorialInfo& info);

    RowPtr<XwTutorialStep> m_step;
    Ref<XwTutorialTouch> m_touch;
    double m_since = 0;  // when the step's target was found; real time
    bool m_isRunning = false, m_isAnswered = false, m_isBattleFinished = false;
    Ref<Object> m_maskRoot, m_hilitedCollider, m_btnsEff, m_arrow, m_bubble;
    Refs<Object> m_shades;  // above, below, left and right of it
    Ref<KitLabel> m_desc;

    XW_TEMPLATE(XwTutorialOverlay, Component, m_maskRoot, m_hilitedCollider, m_btnsEff, m_arrow, m_bubble, m_shades,
                m_desc)
};
