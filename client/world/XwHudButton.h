// What a button of the main screen does without a handler, as its template says: it opens a window by name, or goes to
// a place that a feature has registered (XwUIDataMgr.h); it is there only while the server runs an activity, and has a
// red dot while something waits behind it (server/Signs.h).
//     <HudButton icon="mall" text="#HUD_MALL" window="XwShop"/>
//     <HudButton icon="lamp_shop" text="#HUD_LAMP_SHOP" place="OPENUI_LAMP" activity="E_TURN_TABLE"
//     waits="WAITS_LAMP"/>
#pragma once
#include "ActivityType.h"
#include "Component.h"
#include "OpenUIStyle.h"
#include "WaitsFor.h"

// By their names; an empty text is none.
bool FromText(const std::string& text, ActivityType& value);
bool FromText(const std::string& text, OpenUIStyle& value);
bool FromText(const std::string& text, WaitsFor& value);

class XwHudButton : public Component {
public:
    ActivityType m_activity{};
    WaitsFor m_waits{};

private:
    void Open();
    std::string m_window;
    OpenUIStyle m_place{};
    XW_TEMPLATE(XwHudButton, Component, m_window, m_place, m_activity, m_waits, Open)
};
