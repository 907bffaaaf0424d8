// The introduction to a royal match: shows the four players one after the other, and then starts the battle.
#pragma once
#include "Component.h"
#include "live_fight.h"

class KitGrid;
class KitLabel;

class XwUIRoyalBeforeFight : public Component {
public:
    static void F_Create(const PVPGetBattleSC& fight, bool isSD);

protected:
    void Created() override;

private:
    Routine PlayerEnterScene();
    PVPGetBattleSC m_battleInfo;
    bool m_IsSD = false;
    Ref<Object> m_row, m_logo;
    Ref<KitLabel> m_logoLabel;
    XW_TEMPLATE(XwUIRoyalBeforeFight, Component, m_row, m_logo, m_logoLabel)
};
