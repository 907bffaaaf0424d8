// Asks for the settings of a room, to open a new one or to change the player's own. The caller closes the window, since
// the server may refuse the settings.
//
//     CombatPlatformCreateHouse::Create({.name = ring.name, .last = 6}, {this, &Hall::Build});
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
        int minLevel = 0;  // minimum player level
        int last = 0;      // value of the last input field, which lastLabel describes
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
