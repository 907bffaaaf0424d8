// A button of the main screen that needs no handler: its template names the window that it opens, or a place that a
// feature has registered (XwUIDataMgr.h). With an activity, it is visible only while that runs on the server. The
// feature controls its red dot by the button's name (XwSetRedPoint.h). With a `feature`, the button is gray until the
// player has reached the level at which it opens; a tap then says so.
//     <HudButton name="ShopMallBtn" icon="mall" text="#HUD_MALL" window="XwShop"/>
//     <HudButton name="GroupBuyBtn" icon="group_buy" place="OPENUI_GROUP_BUY" activity="E_GROUDBUYING"/>
//     <HudButton name="GuildBtn" icon="guild" text="#HUD_GUILD" place="OPENUI_GH" feature="E_GUILD"/>
#pragma once
#include "ActivityType.h"
#include "KitBox.h"
#include "OpenUIStyle.h"
#include "SystemType.h"

// Parse the name of an enumerator. An empty text leaves `value` as it is; false if the name is unknown.
bool FromText(const std::string& text, ActivityType& value);
bool FromText(const std::string& text, OpenUIStyle& value);
bool FromText(const std::string& text, SystemType& value);

class XwHudButton : public KitTouched {
public:
    ActivityType m_activity{};
    bool ShowRedPoint() const;  // returns whether it is on
    void ShowIsOpen() const;    // gray or not

protected:
    void Clicked() override;

private:
    void Open();
    std::string m_window;
    OpenUIStyle m_place{};
    SystemType m_feature{};
    XW_TEMPLATE(XwHudButton, KitTouched, m_window, m_place, m_activity, m_feature, Open)
};
