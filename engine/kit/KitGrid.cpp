#include "KitGrid.h"

#include "Engine.h"
#include "KitSpring.h"
#include "Template.h"

XW_COMPONENT(KitGrid)
static const Templates::Tag s_grid("Grid", "KitGrid");

void KitGrid::Started() {
    if (m_due) Layout();
}
void KitGrid::Update() {
    if (m_due) Layout();
}

void KitGrid::Clear(const Pattern& keep) {
    const std::vector<Object*> children = GetObject().GetChildren();
    for (Object* child : children)
        if (!(keep.object == child)) Destroy(child);
}

Ref<Object> KitGrid::AddRow(const Pattern& pattern) {
    if (!pattern.object) return Make(pattern.path, GetObject());
    const Ref<Object> row = Copy(pattern.object, GetObject());
    row->SetActive(true);
    return row;
}

void KitGrid::Sort() {
    const auto by = [&](auto less) {
        GetObject().SortChildren([&](const Object* a, const Object* b) { return less(*a, *b); });
    };
    switch (order) {
        case ByTree: return;
        case ByName: return by([](const Object& a, const Object& b) { return a.GetName() < b.GetName(); });
        case Across:
            return by([](const Object& a, const Object& b) { return a.GetLocalPosition().x < b.GetLocalPosition().x; });
        case Downwards:
            return by([](const Object& a, const Object& b) { return a.GetLocalPosition().y > b.GetLocalPosition().y; });
        case ByRule:
            if (m_less) by(m_less);
    }
}

void KitGrid::Layout() {
    m_due = false;
    Sort();
    std::vector<Object*> placed;
    for (Object* child : GetObject().GetChildren())
        if (hiddenToo || child->IsSelfActive()) placed.push_back(child);
    const int count = int(placed.size()), perLine = columns > 0 ? columns : std::max(count, 1);
    const int lines = (count + perLine - 1) / perLine;
    // 0 starts at the grid's position, 0.5 is centred on it.
    const Vec2 part{float(pivot % 3) / 2, float(pivot / 3) / 2};
    for (int k = 0; k < count; ++k) {
        const int line = k / perLine, length = std::min(perLine, count - line * perLine);
        const Vec2 along{float(k % perLine), float(line)}, size{float(length - 1), float(lines - 1)};
        const Vec2 at = down ? Vec2{along.y - size.y * part.x, along.x - size.x * part.y} : along - size * part;
        Vec3 place = placed[size_t(k)]->GetLocalPosition();
        place = {at.x * cell.x, -at.y * cell.y, place.z};
        if (smooth && IsActiveAndEnabled()) {
            KitSpring::Start(placed[size_t(k)], place, 15);
        } else {
            KitSpring::Stop(placed[size_t(k)]);
            placed[size_t(k)]->SetLocalPosition(place);
        }
    }
}
