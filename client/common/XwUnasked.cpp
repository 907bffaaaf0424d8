#include "XwUnasked.h"

#include "Keys.h"
#include "KitBox.h"
#include "Touch.h"
#include "XwBattleDataMgr.h"
#include "XwSingleton.h"
#include "XwTaskController.h"
#include "XwUIWindowMgr.h"

static const Singletons::ResetAtLogin s_reset(XwUnasked::m_isTutorialIdle);

namespace {

struct Reason {
    XwUnasked::Occupation occupation;
    bool (*isBusy)();
};
std::vector<Reason>& Reasons() {
    static std::vector<Reason> reasons;
    return reasons;
}

}  // namespace

XwUnasked::Busy::Busy(Occupation occupation, bool (*isBusy)()) { Reasons().push_back({occupation, isBusy}); }

bool XwUnasked::IsPlayerFree() {
    if (XwTaskController::m_isActive || XwBattleDataMgr::IsInBattleScene()) return false;
    if (std::ranges::any_of(Reasons(), [](const Reason& reason) { return reason.isBusy(); })) return false;
    if (const auto& windows = XwUIWindowMgr::m_self; windows && !windows->IsEmpty()) return false;
    const Ref<KitBox> under = Touch::FindInMiddle();
    return !under || under->GetObject().GetTag() == Keys::NO_WINDOW;
}

void XwUnasked::Open(Priority turn, Callback<> open) {
    auto& waiting = Instance->m_waiting;
    waiting.insert(std::ranges::upper_bound(waiting, turn, {}, &Entry::turn), {turn, std::move(open)});
}

void XwUnasked::OpenAfterTalk(const Callback<>& open) {
    const auto talks = [](const Reason& reason) { return reason.occupation == TALK && reason.isBusy(); };
    if (std::ranges::any_of(Reasons(), talks)) Open(LEVEL, open);
    else open();
}

bool XwUnasked::IsOpenOrNext() { return Instance->m_isOpen || (!Instance->m_waiting.empty() && IsPlayerFree()); }

void XwUnasked::OpenNext() {
    XwUnasked& self = *Instance;
    if (self.IsIdle() || !IsPlayerFree()) return;
    self.m_isOpen = !self.m_waiting.empty();
    if (!self.m_isOpen) return;
    const Callback<> open = std::move(self.m_waiting.front().open);
    self.m_waiting.erase(self.m_waiting.begin());
    open();
}
