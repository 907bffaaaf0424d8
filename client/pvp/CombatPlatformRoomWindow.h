// A room of the ring, where two players meet to fight. Once both are ready, its owner's client begins.
#pragma once
#include "CombatPlatformCreateHouse.h"
#include "XwMatchRoom.h"
#include "combat_platform.h"

class CombatPlatformRoomWindow : public XwMatchRoom {
public:
    static void Create(const PVPRing& ring, const std::string& password, bool isJoin);
    static std::string GetCombatPlatformFormation();  // the player's line-up for it, "12,0,34"; empty without a room
    static int GetCombatPlatformFormationPetCount();  // how many fight there
    void OnClickStartMatch() override;
    void OnClickCancelMatch() override;
    void OnClickTeam() override;
    void OnClickRule() override;

protected:
    void Created() override;
    void Fight(const PVPGetBattleSC& fight) override;
    void FightOver() override;

private:
    void OnUpdate(const PVPRingUpdateSC& update);
    void OnClickCloseButton();
    void OnClickSettings();
    void Rebuild(const CombatPlatformCreateHouse::Settings& room);
    void OnClickShare();
    void OnClickKick();
    void OnShownOut() { m_isShownOut = true; }
    void OnClickChat();
    void OnSaid(const PVPRingGetChatListSC& said);
    bool MayChange() const;  // else it says why not
    void ShowPlayers();
    void KeepAlive();
    const PVPRingPlayer* Find(bool isOwn) const;

    static inline Ref<CombatPlatformRoomWindow> m_self;
    PVPRing m_ring;
    std::string m_code;
    bool m_isShownOut = false;  // the guest, by the player
    Ref<Object> m_owners;       // what only the owner can do
    Ref<Object> m_kick;
    XW_TEMPLATE(CombatPlatformRoomWindow, XwMatchRoom, m_owners, m_kick, OnClickSettings, OnClickShare, OnClickKick,
                OnClickChat, OnClickCloseButton)
};
