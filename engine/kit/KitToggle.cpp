#include "KitToggle.h"

#include "Engine.h"
#include "KitWindow.h"
#include "Template.h"

XW_COMPONENT(KitToggle)
static const Templates::Tag s_toggle("Toggle", "KitSprite KitBox KitButton KitToggle");

static KitToggle* s_changing = nullptr;
KitToggle* KitToggle::GetChanging() { return s_changing; }

void KitToggle::Created() {
    for (const Object* o = &GetObject(); o && !m_page && !page.empty(); o = o->GetParent()) m_page = o->Find(page);
    m_hasPendingChange = startsOn;
    Show();
}

void KitToggle::Started() {
    m_started = true;
    if (std::exchange(m_hasPendingChange, false)) CallHandlers();
}

void KitToggle::SetValue(bool value) { Set(value, true); }
void KitToggle::SetStartsOn(bool value) { Set(value, m_started); }

void KitToggle::Set(bool value, bool tell) {
    if (value == startsOn) return;
    startsOn = value;
    m_hasPendingChange = value && !tell;
    Show();
    if (value && group != 0)
        for (const auto& other : KitWindow::Of(GetObject()).GetAllBelow<KitToggle>(true))
            if (other && !(other == this) && other->group == group) other->Set(false, tell);
    if (tell && IsAlive() && startsOn == value) CallHandlers();
}

void KitToggle::Show() {
    if (const Ref<KitSprite> sprite = Get<KitSprite>(); sprite && !on.entry.empty()) {
        if (m_off.entry.empty()) m_off = {sprite->GetAtlasName(), sprite->GetSpriteName()};
        const SpriteName& now = startsOn ? on : m_off;
        sprite->SetSprite(now.atlas, now.entry);
    }
    SetActive(mark, startsOn);
    SetActive(m_page, startsOn);
}

void KitToggle::CallHandlers() {
    KitToggle* const outer = std::exchange(s_changing, this);
    const auto handler = onChange;
    if (handler) Guard(*this, "onChange", [&] { handler(startsOn); });
    if (IsAlive()) CallMethod(GetObject(), change);
    s_changing = outer;
}
