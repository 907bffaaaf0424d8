#include "XwSetRedPoint.h"

#include "Engine.h"
#include "Template.h"

static Ref<Object> Hang(const char* path, const Ref<Object>& parent, Vec3 position) {
    const Ref<Object> dot = Make(path, parent);
    if (dot) dot->SetLocalPosition(position);
    return dot;
}

Ref<Object> XwSetRedPoint::GetRedPoint(const Ref<Object>& parent, Vec3 position) {
    return Hang("Windows/XwRedTip", parent, position);
}

Ref<Object> XwSetRedPoint::InitOperationRedPoint(const Ref<Object>& parent, Vec3 position) {
    const Ref<Object> dot = Hang("Story/OperationRedPoint", parent, position);
    if (dot) dot->SetName("RedPoint");
    return dot;
}

void XwSetRedPoint::SetCityRedPoint(RenPointStyle style, const Ref<Object>& parent, Vec3 position) {
    if (!parent) return;
    Ref<Object>& dot = Instance->m_dots[style];
    Destroy(dot);
    dot = GetRedPoint(parent, position);
}

void XwSetRedPoint::ShowCityRedPoint(RenPointStyle style) {
    using enum RenPointStyle;
    static constexpr struct {
        RenPointStyle style;
        size_t place;
        Vec3 offset;
    } DOTS[] = {
        {E_REDPOINT_MAILBOX, 0, {23, 12}}, {E_REDPOINT_ACTIVITYING, 3, {3, -17}}, {E_REDPOINT_GUILD, 4, {37, -26}},
        {E_REDPOINT_VIPGIFT, 5, {23, 12}}, {E_REDPOINT_CITYPLAYER, 6, {37, -26}}, {E_REDPOINT_WEAR, 7, {3, -17}},
    };
    Instance->m_waiting.insert(style);
    for (const auto& dot : DOTS)
        if (dot.style == style && dot.place < Instance->m_places.size())
            SetCityRedPoint(style, Instance->m_places[dot.place], dot.offset);
}

void XwSetRedPoint::SetPlaces(const Refs<Object>& places) {
    Instance->m_places = places;
    for (const RenPointStyle style : std::set(Instance->m_waiting)) ShowCityRedPoint(style);
}

void XwSetRedPoint::CloseCityRedPoint(RenPointStyle style) {
    Instance->m_waiting.erase(style);
    Destroy(Instance->m_dots[style]);
    Instance->m_dots.erase(style);
}
