// The hall of the rings: the list of rooms in which players wait for an opponent.
#pragma once
#include "CombatPlatformCreateHouse.h"
#include "XwUIWindow.h"
#include "combat_platform.h"

class KitGrid;
class KitLabel;
class XwInputWindow;

class CombatPlatformWindow : public XwUIWindow {
public:
    static void CreateCombatPlatformHallWin();

protected:
    void Created() override;

private:
    void OnRooms(const PVPRingGetListSC& list);
    void OnUpdate(const PVPRingUpdateSC& update);
    void OnCreated(const PVPRingCreateSC& made);
    void OnJoined(const PVPRingJoinSC& joined);
    void OnSessionOut();
    void OnClickRefresh();
    void OnClickCreate();
    void OpenRoom(const CombatPlatformCreateHouse::Settings& room);
    void OnClickSearch();
    void OnClickChat();
    void OnFound(const PVPRingSearchSC& found);
    void OnClickCloseButton();
    void ShowRooms();
    void Join(int ringId, const std::string& code);
    void KeepAlive();

    rec::List<PVPRing> m_rings;
    bool m_isSearched = false;  // only search results are shown, until the player refreshes the list
    int m_wanted = 0;
    std::string m_code;  // password of the room that the player is opening
    Ref<XwInputWindow> m_search;
    Ref<KitGrid> m_rows;
    Ref<Object> m_empty;
    XW_TEMPLATE(CombatPlatformWindow, XwUIWindow, m_rows, m_empty, OnClickRefresh, OnClickCreate, OnClickSearch,
                OnClickChat, OnClickCloseButton)
};

class CombatPlatformItem : public Component {
public:
    void Show(const PVPRing& ring);

private:
    Ref<Object> m_lock;
    Ref<KitLabel> m_name, m_owner, m_limits, m_state;
    XW_TEMPLATE(CombatPlatformItem, Component, m_lock, m_name, m_owner, m_limits, m_state)
};
