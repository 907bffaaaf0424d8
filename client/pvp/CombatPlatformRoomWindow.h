// A room of the hall of the rings, where two players meet for a friendly fight. Once both are ready, the owner's client
// starts the fight.
#pragma once
#include "CombatPlatformCreateHouse.h"
#include "XwMatchRoom.h"
#include "combat_platform.h"

class XwInputWindow;

class CombatPlatformRoomWindow : public XwMatchRoom {
public:
    static void Create(const PVPRing& ring, const std::string& password, bool isJoin);
    // The player's line-up as creature IDs, such as "12,0,34", where 0 is a free place; "" without a room.
    static std::string GetCombatPlatformFormation();
    static int GetCombatPlatformFormationPetCount();  // creatures per player; 0 without a room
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
    void ChangeSettings(const CombatPlatformCreateHouse::Settings& room);
    void OnClickShare();
    void OnShared();
    void OnClickKick();
    void OnGuestRemoved() { m_isGuestRemoved = true; }
    void OnClickChat();
    void OnSaid(const PVPRingGetChatListSC& said);
    bool MayChange() const;  // shows a message if not
    void ShowPlayers();
    void KeepAlive();
    void OnSessionOut();
    const PVPRingPlayer* Find(bool isOwn) const;

    static inline Ref<CombatPlatformRoomWindow> m_self;
    PVPRing m_ring;
    std::string m_code;
    bool m_isGuestRemoved = false;  // the player has removed the guest
    Ref<XwInputWindow> m_share;
    Ref<Object> m_owners;  // buttons of the owner
    Ref<Object> m_kick;
    XW_TEMPLATE(CombatPlatformRoomWindow, XwMatchRoom, m_owners, m_kick, OnClickSettings, OnClickShare, OnClickKick,
                OnClickChat, OnClickCloseButton)
};
