// How a room is to be: a new one, or that of the player. It stays until its owner closes it, for the server may refuse.
//
//     CombatPlatformCreateHouse::Create({.name = ring.name, .last = 6}, {this, &Hall::Make});
#pragma once
#include <string>

#include "Callback.h"
#include "Component.h"

class KitInput;
class KitLabel;

class CombatPlatformCreateHouse : public Component {
public:
    struct Settings {
        std::string name, code;
        int least = 0;  // level of a player
        int last = 0;   // what the last line asks for
        const char* lastLabel = "RING_CREATURES";
    };
    static void Create(const Settings& present, Callback<const Settings&> confirmed);
    static void CloseWindow();

private:
    void OnConfirm();
    void OnClose() { CloseWindow(); }

    static inline Ref<CombatPlatformCreateHouse> m_self;
    Callback<const Settings&> m_confirmed;
    Ref<KitInput> m_name, m_code, m_least, m_last;
    Ref<KitLabel> m_lastLabel;
    XW_TEMPLATE(CombatPlatformCreateHouse, Component, m_name, m_code, m_least, m_last, m_lastLabel, OnConfirm, OnClose)
};
