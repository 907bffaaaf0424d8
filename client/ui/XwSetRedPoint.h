// Red dots that tell of something behind a button of the main screen or a window: at most one of each kind.
#pragma once
#include <map>

#include "Object.h"
#include "RenPointStyle.h"

class XwSetRedPoint {
public:
    static void SetCityRedPoint(RenPointStyle style, const Ref<Object>& parent,
                                Vec3 position);  // nothing without a parent
    static void CloseCityRedPoint(RenPointStyle style);
    static void ClearRedPoint();

    // Dots that belong to the caller; the second is the smaller one.
    static Ref<Object> GetRedPoint(const Ref<Object>& parent, Vec3 position);
    static Ref<Object> InitOperationRedPoint(const Ref<Object>& parent, Vec3 position);

private:
    static inline std::map<RenPointStyle, Ref<Object>> RedPoint;
};
