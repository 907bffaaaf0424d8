// What a button of the main screen does without a handler, as its template says: it opens a window by name, or goes to
// a place that a feature has registered (XwUIDataMgr.h), and is there only while the server runs an activity. Its red
// dot shines as its feature says, for the button's name (XwSetRedPoint.h).
//     <HudButton name="ShopMallBtn" icon="mall" text="#HUD_MALL" window="XwShop"/>
//     <HudButton name="GroupBuyBtn" icon="group_buy" place="OPENUI_GROUP_BUY" activity="E_GROUDBUYING"/>
#pragma once
#include "ActivityType.h"
#include "Component.h"
#include "OpenUIStyle.h"

// By their names; an empty text is none.
bool FromText(const std::string& text, ActivityType& value);
bool FromText(const std::string& text, OpenUIStyle& value);

class XwHudButton : public Component {
public:
    ActivityType m_activity{};
    bool ShowRedPoint() const;  // whether it shines now

private:
    void Open();
    std::string m_window;
    OpenUIStyle m_place{};
    XW_TEMPLATE(XwHudButton, Component, m_window, m_place, m_activity, Open)
};
