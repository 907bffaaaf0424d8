// The gifts for the player's first purchases, as last sent by the server.
#pragma once
#include <optional>

#include "XwSingleton.h"
#include "creature.h"
#include "payment_rewards.h"

class XwFirstRechargeData : public XwSingleton<XwFirstRechargeData> {
public:
    void SetFirstPay(const FristPayEventSC& state);
    static bool IsShowFirstBtn();   // whether there are gifts left
    static bool CanBuyOrCollect();  // whether the player can buy something here, or collect a gift
    std::optional<FristPayEventSC> m_firstPaySC;

    // Windows that open one after the other: the creatures that came with a gift, then what else is on offer.
    void OnNewCreatures(const GetCardsSC& creatures);
    void OnFirstPay();  // called by the main screen after an update

private:
    void DelayShowCard();
    void ShowUpdateRechargePanel();
    GetCardsSC m_rechargeInstance;  // the creatures that are still to be shown
    bool m_isChanged = false;       // whether the last update has changed an offer that was already shown
};
