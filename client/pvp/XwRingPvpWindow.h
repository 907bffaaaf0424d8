// A room from the list of rings. Its owner waits there for an opponent. The players fight once both are ready, as often
// as they like.
#pragma once
#include "XwRealPvpWindow.h"
#include "friend_fight_rings.h"

class XwRingPvpWindow : public XwRealPvpWindow {
public:
    static void Create(int ringId, const std::string& name, const PVPPlayer* opponent, bool isOpponentReady);
    static bool IsOpen() { return bool(m_self); }
    void OnClickStartMatch() override;
    void OnClickCancelMatch() override;
    void OnClickRule() override;

protected:
    void Created() override;
    void Fight(const PVPGetBattleSC& fight) override;
    void FightOver() override;

private:
    void OnEntered(const RingFightMsg& ring);
    void OnLeft(const QuitRingSC& left);
    void OnStatus(const RingFightReadyStatus& status);
    void SendReady(bool isReady);
    void ShowOpponent(bool isReady);
    void CountDown();
    void OnClickCloseButton();

    static inline Ref<XwRingPvpWindow> m_self;
    int m_ringId = 0, m_left = 0;  // m_left: seconds to get ready, once the opponent is
    std::optional<PVPPlayer> m_other;
    XW_TEMPLATE(XwRingPvpWindow, XwRealPvpWindow, OnClickCloseButton)
};
