#include "KitWrap.h"

#include "Engine.h"
#include "KitPanel.h"
#include "KitScroll.h"

XW_COMPONENT(KitWrap)

bool KitWrap::IsAcross() const {
    const Ref<KitScroll> list = GetObject().GetAbove<KitScroll>();
    return list && !list->IsVertical();
}

Rect KitWrap::GetRoom(Rect rows) const {
    constexpr float FAR = KitScroll::ENDLESS;
    const auto size = float(item);
    const float from = low == high ? -FAR : (float(low) - 0.5f) * size,
                length = low == high ? 2 * FAR : float(high - low + 1) * size;
    return IsAcross() ? Rect{from, rows.y, length, std::max(rows.height, 0.0f)}
                      : Rect{rows.x, from, std::max(rows.width, 0.0f), length};
}

float KitWrap::GetViewCenter() const {
    const Ref<KitPanel> panel = GetObject().GetAbove<KitPanel>();
    if (!panel) return 0;
    Frame frame;
    for (const Object* o = &GetObject(); o != &panel->GetObject(); o = o->GetParent())
        frame = Frame::Make(o->GetLocalPosition(), o->GetLocalAngles(), o->GetLocalScale()) * frame;
    const Rect view = panel->GetClipRect();
    const Vec3 center = frame.Inverse({view.x + view.width / 2, view.y + view.height / 2});
    return IsAcross() ? center.x : center.y;
}

void KitWrap::Refresh() {
    m_known.clear();
    m_placed = false;
    Update();
}

void KitWrap::Update() {
    std::vector<Object*> rows;
    for (Object* child : GetObject().GetChildren())
        if (child->IsSelfActive()) rows.push_back(child);
    if (rows.empty() || item <= 0) return;
    std::erase_if(m_known, [](const Ref<Object>& row) { return !row; });
    const bool across = IsAcross();
    const float center = GetViewCenter(), size = float(item), length = size * float(rows.size());
    const bool place = !std::exchange(m_placed, true) && !m_dontResetChildPos;

    for (int i = 0; i < int(rows.size()); ++i) {
        Object& row = *rows[size_t(i)];
        if (!row.IsAlive()) continue;
        Vec3 position = row.GetLocalPosition();
        float& at = across ? position.x : position.y;
        if (place) at = size * float(across ? i : -i);
        const bool known = std::find(m_known.begin(), m_known.end(), &row) != m_known.end();
        bool changed = !known;
        for (float next; std::abs(at - center) > length / 2; at = next, changed = true) {
            next = at + (at < center ? length : -length);
            const int index = int(std::nearbyint(next / size));
            if (low != high && (index < low || index > high)) break;
        }
        row.SetLocalPosition(position);
        const auto handler = onRow;
        if (!changed || !handler) continue;
        if (!known) m_known.push_back(row);
        Guard(*this, "onRow", [&] { handler(row, i, int(std::nearbyint(at / size))); });
    }
}
