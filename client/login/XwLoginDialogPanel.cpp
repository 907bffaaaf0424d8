#include "XwLoginDialogPanel.h"

#include "KitLabel.h"
#include "KitTypewriter.h"
#include "Messenger.h"
#include "Texts.h"
#include "Touch.h"

XW_COMPONENT(XwLoginDialogPanel)

void XwLoginDialogPanel::Created() {
    Messenger::AddListener(XwMacro::CST_LOGIN_DIALOG_SHOW, this, &XwLoginDialogPanel::SetDialog);
    GetObject().SetActive(false);
}

void XwLoginDialogPanel::SetDialog(LoginDialogType type, int index, bool isOver) {
    if (type == LoginDialogType::None) return;
    const bool isFirst = type == LoginDialogType::FirstStepType;
    m_curDialogType = type;
    m_isOver = isOver;
    const std::string line = Text((isFirst ? "LOGIN_DIALOG_FIRST_" : "LOGIN_DIALOG_SECOND_") + std::to_string(index));
    GetObject().SetActive(true);
    CurTxtLabel->SetText(line);
    CurTypewriterEffect->SetEnabled(true);
    CurTypewriterEffect->Clear();
    if (!isOver) return;
    constexpr float HIDE = 3.5f, FIRST_END = 4, SECOND_END = 2;  // seconds after the last line began
    if (isFirst) Invoke(&XwLoginDialogPanel::Hide, HIDE);
    Invoke(&XwLoginDialogPanel::End, isFirst ? FIRST_END : SECOND_END);
}

void XwLoginDialogPanel::Hide() { GetObject().SetActive(false); }

void XwLoginDialogPanel::End() {
    Hide();
    const Callback<> over =
        std::exchange(m_curDialogType == LoginDialogType::FirstStepType ? FirstStepOver : SecondStepOver, {});
    over();
}

// Taps do nothing during the opening animation. After it, one tap completes the line, and another shows the next line.
void XwLoginDialogPanel::DialogClick() {
    if (m_curDialogType != LoginDialogType::SecondSteType) return;
    if (CurTypewriterEffect->IsWriting()) CurTypewriterEffect->SetEnabled(false);
    else if (!m_isOver) Messenger::Broadcast(XwMacro::CST_LOGIN_NEXT_DIALOG);
}

void XwLoginDialogPanel::SkipAction() {
    CancelInvokes();
    End();
    Touch::OnRequestAnswered();  // the next screen has the same button, which must not react to this tap
}
