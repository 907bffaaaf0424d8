#include "XwRibbon.h"

#include "KitWidgets.h"
#include "Screen.h"

XW_COMPONENT(XwRibbon)

void XwRibbon::Enabled() { s_visible.push_back(this); }
void XwRibbon::Disabled() { std::erase(s_visible, this); }

Vec2 XwRibbon::GetMiddle() const {
    const auto eye = GetObject().GetAbove<KitCamera>();
    if (!eye) return {};
    return eye->WorldToScreen(GetObject().GetPosition()).Flat() * (1 / Screen::GetUnit());
}

void XwRibbon::Update() {
    constexpr float HEIGHT = 110;  // includes some space below
    const int width = Get<KitWidget>()->GetWidth();
    const Vec2 middle = GetMiddle();
    const auto self = std::ranges::find(s_visible, Ref<XwRibbon>(this));
    Show(std::none_of(self + 1, s_visible.end(), [&](const Ref<XwRibbon>& newer) {
        // The title of its own window doesn't hide it.
        if (newer->beside || GetObject().IsChildOf(*newer->GetObject().GetParent())) return false;
        const Vec2 way = newer->GetMiddle() - middle;
        const float apart = float(width + newer->Get<KitWidget>()->GetWidth()) / 2;
        return std::abs(way.x) < apart && std::abs(way.y) < HEIGHT;
    }));
}

void XwRibbon::Show(bool on) {
    if (m_isHidden == !on) return;
    m_isHidden = !on;
    for (const auto& widget : GetObject().GetAllBelow<KitWidget>(true)) widget->SetEnabled(on);
}
