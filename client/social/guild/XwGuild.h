// The guild window. Members see the pages of their guild, its rooms; other players see a list of guilds to join.
//
//     XwGuild::Open(XwGuild::SHOP);
#pragma once
#include "Component.h"

class KitToggle;

class XwGuild : public Component {
public:
    enum Room { HOME, LANTERNS, SHOP, BOSSES, SKILLS, GIFTS, SCIENCE, STUDY, ACTIVITIES };
    static void Open(Room room = HOME);  // players without a guild see the list of guilds
    static void Go();  // for other windows: if the player's level is too low, only shows the required one

protected:
    void Created() override;

private:
    void Show();  // again when the player may have joined or left a guild

    Ref<Object> m_joining, m_rooms;
    Refs<KitToggle> m_tabs;
    XW_TEMPLATE(XwGuild, Component, m_joining, m_rooms, m_tabs)
};
