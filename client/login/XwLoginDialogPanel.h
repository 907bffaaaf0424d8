// The lines spoken on a new player's way in, letter by letter: first over the opening, then by the one who waits at its
// end.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "LoginDialogType.h"

class KitLabel;
class KitTypewriter;

class XwLoginDialogPanel : public Component {
public:
    Callback<> FirstStepOver, SecondStepOver;  // a sequence has ended, or the player skips it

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
