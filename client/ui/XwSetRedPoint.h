// Red dots that tell of something behind a button of the main screen or a window: at most one of each kind.
//
//     XwSetRedPoint::ShowCityRedPoint(RenPointStyle::E_REDPOINT_MAILBOX);
#pragma once
#include <map>
#include <set>

#include "Object.h"
#include "RenPointStyle.h"
#include "XwSingleton.h"

class XwSetRedPoint : public XwSingleton<XwSetRedPoint> {
public:
    static void ShowCityRedPoint(RenPointStyle style);   // on the main screen, at once or when it is next there
    static void CloseCityRedPoint(RenPointStyle style);  // nothing waits any more
    static void SetCityRedPoint(RenPointStyle style, const Ref<Object>& parent,
                                Vec3 position);  // elsewhere; nothing without a parent
    static bool IsWaiting(RenPointStyle style) { return Instance->m_waiting.contains(style); }
    // The main screen is there: mailbox, three of its own, guild, VIP gifts, study, sign-in.
    static void SetPlaces(const Refs<Object>& places);

    // Dots that belong to the caller; the second is the smaller one.
    static Ref<Object> GetRedPoint(const Ref<Object>& parent, Vec3 position);
    static Ref<Object> InitOperationRedPoint(const Ref<Object>& parent, Vec3 position);

private:
    std::map<RenPointStyle, Ref<Object>> m_dots;
    std::set<RenPointStyle> m_waiting;
    Refs<Object> m_places;
};
