#include "XwFriendFightWaiting.h"

#include "WindowKit.h"
#include "XwInteractionDataMgr.h"

XW_COMPONENT(XwFriendFightWaiting)

using Waiting = XwFriendFightWaiting;
using Reply = XwInteractionDataMgr::ReplyType;

void Waiting::Create(const FriendFightMsg& fight) {
    CloseWindow();
    const Ref<Object> made = Make("Windows/FriendFightWaiting");
    if (!made) return;
    m_self = made->Get<Waiting>();
    m_self->m_fight = fight;
    constexpr int TIMEOUT = 60;  // on servers that only tell the invited player how long the invitation lasts
    m_self->m_left = fight.lastTime > 0 ? int(fight.lastTime) : TIMEOUT;
    m_self->InvokeReal(&Waiting::TimeGo, 0, 1);
}
void Waiting::CloseWindow() {
    if (m_self) Destroy(m_self->GetObject());
    m_self = {};
}
void Waiting::TimeGo() {
    m_time->SetText(std::to_string(std::max(0, m_left)));
    if (m_left-- > 0) return;
    CancelInvoke(&Waiting::TimeGo);
    XwInteractionDataMgr::Answer(m_fight, Reply::Busy);  // the server tells both players that the invitation has ended
}
void Waiting::OnCancel() {
    XwInteractionDataMgr::Answer(m_fight, Reply::Cancel);
    CloseWindow();
}
