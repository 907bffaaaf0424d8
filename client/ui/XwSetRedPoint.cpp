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
    CloseCityRedPoint(style);
    RedPoint[style] = GetRedPoint(parent, position);
}

void XwSetRedPoint::CloseCityRedPoint(RenPointStyle style) {
    Destroy(RedPoint[style]);
    RedPoint.erase(style);
}

void XwSetRedPoint::ClearRedPoint() {
    for (const auto& [style, dot] : RedPoint) Destroy(dot);
    RedPoint.clear();
}
