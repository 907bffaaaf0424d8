// Two charts about a creature. A tap outside closes them.
//
//     XwCharacterSetShowWindow::Create(card);     // all personalities; marks its own and those that suit its species
//     XwPropetyShowWindow::Create(card);          // elements that it is weak against, resists or is immune to
#pragma once
#include "Component.h"

class KitGrid;

class XwCharacterSetShowWindow : public Component {
public:
    static void Create(const Card& card);
    static std::string GetChanges(int personality);  // "力气+10% 脚程-10%", in colours for a light background

private:
    void Close();
    Ref<KitGrid> m_rows;
    XW_TEMPLATE(XwCharacterSetShowWindow, Component, m_rows, Close)
};

class XwPropetyShowWindow : public Component {
public:
    static void Create(const Card& card);

private:
    void Close();
    Refs<KitGrid> m_groups;  // elements that hurt it more, less, not at all
    XW_TEMPLATE(XwPropetyShowWindow, Component, m_groups, Close)
};
