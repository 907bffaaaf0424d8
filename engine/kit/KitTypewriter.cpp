#include "KitTypewriter.h"

#include "Engine.h"
#include "KitLabel.h"

XW_COMPONENT(KitTypewriter)

int KitTypewriter::AddFinished(std::function<void()> handler) {
    m_handlers.emplace_back(++m_number, std::move(handler));
    return m_number;
}
void KitTypewriter::RemoveFinished(int number) {
    std::erase_if(m_handlers, [&](const auto& h) { return h.first == number; });
}

void KitTypewriter::Show(int letters) {
    if (const Ref<KitLabel> label = Get<KitLabel>()) label->SetVisibleLetters(letters);
}

void KitTypewriter::Clear() {
    if (!IsActiveAndEnabled()) return;
    m_shown = 0;
    m_running = true;
    Show(0);
}

void KitTypewriter::Update() {
    const Ref<KitLabel> label = Get<KitLabel>();
    if (!m_running || !label || label->GetLetterCount() == 0) return;  // the text may not be set yet
    m_shown += speed * Time::UnscaledDelta();
    if (int(m_shown) < label->GetLetterCount()) Show(int(m_shown));
    else Finish();
}

void KitTypewriter::Finish() {
    if (!std::exchange(m_running, false)) return;
    Show(-1);
    const auto handlers = m_handlers;
    for (const auto& [number, handler] : handlers)
        if (std::any_of(m_handlers.begin(), m_handlers.end(), [n = number](const auto& h) { return h.first == n; }))
            Guard(*this, "finished", handler);
}
