// The entry window of the fights against other players, the UI "XwEnterWinPVP".
#pragma once
#include "XwEntryWindow.h"

class XwUIEnterWinPVP : public XwEntryWindow {
public:
    static inline Ref<XwUIEnterWinPVP> m_Instance;
    static bool IsForRings();  // whoever asks for their server now wants to see them all, not the one of a chat line
    static void F_PanelMoveTo(enEnterWinStyle card) { m_MoveType = card; }
    static inline enEnterWinStyle m_MoveType = enEnterWinStyle::None;  // the card that it shows first

protected:
    void Created() override;
    void Enabled() override;

private:
    void OnArena(const ArenaInfoSC& info);
    void OnReal(const PVPBattleSC& info);
    void OnRoyal(const RoyalBattleSC& info);
    void OnLastStanding(const RoyalSDBattleSC& info);
    void OnBalance(const BalanceBattleInfoSC& info);

    // The rings are on a server of their own, which may still be loading.
    static void LogInToRings();
    void OnRingLogin(const PVPRingLoginSC& reply);
    void GetCombatPlatformServerIsOk();
    void OnRingsReady(const PVPRingLoadSC& reply);
    int m_combatPlatformCount = 0;  // how often it wasn't

    XW_TEMPLATE(XwUIEnterWinPVP, XwEntryWindow)
};
