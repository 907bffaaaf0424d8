// The entry window of the fights against other players, the UI "XwEnterWinPVP".
#pragma once
#include "XwEntryWindow.h"

class XwUIEnterWinPVP : public XwEntryWindow {
public:
    static inline Ref<XwUIEnterWinPVP> m_Instance;

protected:
    void Created() override;
    void Enabled() override;

private:
    void OnArena(const ArenaInfoSC& info);
    void OnReal(const PVPBattleSC& info);
    void OnRoyal(const RoyalBattleSC& info);
    void OnLastStanding(const RoyalSDBattleSC& info);
    void OnBalance(const BalanceBattleInfoSC& info);

    static void LogInToRings();  // RingEntry handles the reply

    XW_TEMPLATE(XwUIEnterWinPVP, XwEntryWindow)
};
