#include "XwLoginPlayerAction.h"

#include "LoginDialogType.h"
#include "Messenger.h"

XW_COMPONENT(XwLoginPlayerAction)

constexpr int LINES = 4;
constexpr float SECONDS_PER_LINE = 2;

void XwLoginPlayerAction::Created() {
    Messenger::AddListener(XwMacro::CST_LOGIN_NEXT_DIALOG, this, &XwLoginPlayerAction::DoNextDialog);
}

void XwLoginPlayerAction::Init() { StartRoutine(&XwLoginPlayerAction::PlayerAnAction, 1); }

Routine XwLoginPlayerAction::PlayerAnAction(int line) {
    for (m_line = line; m_line <= LINES; ++m_line) {
        Messenger::Broadcast(XwMacro::CST_LOGIN_DIALOG_SHOW, LoginDialogType::SecondSteType, m_line, m_line == LINES);
        co_await Seconds(SECONDS_PER_LINE);
    }
}

void XwLoginPlayerAction::DoNextDialog() {
    StopRoutine(&XwLoginPlayerAction::PlayerAnAction);
    StartRoutine(&XwLoginPlayerAction::PlayerAnAction, m_line + 1);
}
