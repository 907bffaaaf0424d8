// Two charts about one creature. A touch beside them ends them.
//
//     XwCharacterSetShowWindow::Create(card);     // all personalities, with its own and those that suit its species
//     XwPropetyShowWindow::Create(card);          // which moves it fears, and which it doesn't
#pragma once
#include "Component.h"

class KitGrid;

class XwCharacterSetShowWindow : public Component {
public:
    static void Create(const Card& card);
    static std::string GetChanges(int personality);  // "力气+10% 脚程-10%", with markup for light ground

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
    Refs<KitGrid> m_groups;  // feared, hardly felt, not felt
    XW_TEMPLATE(XwPropetyShowWindow, Component, m_groups, Close)
};
