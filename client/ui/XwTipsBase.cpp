#include "XwTipsBase.h"

#include "Messenger.h"

XW_COMPONENT(XwTipsBase)

void XwTipsBase::Wait() {
    if (!std::exchange(m_isWaiting, true)) ++m_showCount;
}

void XwTipsBase::Slide(bool in) {
    if (in && !m_isShow) Messenger::Broadcast(XwMacro::CST_HIDE_PETMEETCOM);
    m_isShow = in;
    m_posTween->Play(!in);
}

void XwTipsBase::Done() {
    m_isShow = false;
    if (std::exchange(m_isWaiting, false)) --m_showCount;
}

// When the main screen is hidden, a visible tip ends. A tip of a finished task is shown again later.
void XwTipsBase::Disabled() {
    Done();
    m_posTween->Reset();
    m_posTween->SetEnabled(false);
    GetObject().SetLocalPosition(m_posTween->to);
}
