// The entry window of the fights against other players, the UI "XwEnterWinPVP".
#pragma once
#include "XwEntryWindow.h"

class XwUIEnterWinPVP : public XwEntryWindow {
public:
    static inline Ref<XwUIEnterWinPVP> m_Instance;
    // Whether replies of the rings' server are for this window, and not for joining a ring from a chat link.
    static bool IsForRings();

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
    int m_combatPlatformCount = 0;  // polls without success

    XW_TEMPLATE(XwUIEnterWinPVP, XwEntryWindow)
};
