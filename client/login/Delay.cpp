#include "Delay.h"

#include "LoginDialogType.h"
#include "Messenger.h"

XW_COMPONENT(Delay)

constexpr int FIRST = 1, LAST = 6;
constexpr float BEFORE_FIRST = 0.8f;  // additional delay of the first step, in seconds

void Delay::Started() {
    if (isFirstLogin) Invoke(&Delay::Step, delayTime);
}
void Delay::Step() {
    if (Index == FIRST) Invoke(&Delay::BroadcastStep, BEFORE_FIRST);
    else BroadcastStep();
}
void Delay::BroadcastStep() {
    Messenger::Broadcast(XwMacro::CST_LOGIN_DIALOG_SHOW, LoginDialogType::FirstStepType, Index, Index == LAST);
    Messenger::Broadcast(XwMacro::CST_LOGIN_NEXT_INDEX, Index);
}
