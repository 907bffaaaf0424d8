// The guild's window: for those who have none the way into one, for its members its rooms.
//
//     XwGuild::Open(XwGuild::SHOP);
#pragma once
#include "Component.h"

class KitToggle;

class XwGuild : public Component {
public:
    enum Room { HOME, LANTERNS, SHOP, BOSSES, SKILLS, GIFTS, SCIENCE, STUDY, ACTIVITIES };
    static void Open(Room room = HOME);  // who has no guild yet sees the list of them
    static void Go();  // the same for buttons elsewhere: from some level on, else the player is told from which

protected:
    void Created() override;

private:
    void Show();  // the player may have joined or left
    void ShowRedPoints();

    Ref<Object> m_joining, m_rooms, m_skillRed, m_homeRed, m_basketRed, m_treeRed;
    Refs<KitToggle> m_tabs;
    XW_TEMPLATE(XwGuild, Component, m_joining, m_rooms, m_skillRed, m_homeRed, m_basketRed, m_treeRed, m_tabs)
};
