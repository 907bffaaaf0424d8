// The dialogue that a new player sees, letter by letter: first the lines of the opening animation, then those of the
// NPC who appears after it.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "LoginDialogType.h"

class KitLabel;
class KitTypewriter;

class XwLoginDialogPanel : public Component {
public:
    Callback<> FirstStepOver, SecondStepOver;  // a sequence has ended or was skipped

    void SetDialog(LoginDialogType type, int index, bool isOver);
    void DialogClick();
    void SkipAction();

protected:
    void Created() override;

private:
    void Hide();
    void End();

    LoginDialogType m_curDialogType = LoginDialogType::None;
    bool m_isOver = false;  // the line is the last of its sequence
    Ref<KitLabel> CurTxtLabel;
    Ref<KitTypewriter> CurTypewriterEffect;
    XW_TEMPLATE(XwLoginDialogPanel, Component, CurTxtLabel, CurTypewriterEffect, DialogClick, SkipAction)
};
