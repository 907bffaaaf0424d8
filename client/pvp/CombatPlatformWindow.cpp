#include "CombatPlatformWindow.h"

#include "CodeInputWindow.h"
#include "CombatPlatformChat.h"
#include "CombatPlatformRoomWindow.h"
#include "HasRoom.h"
#include "ProtocolId.h"
#include "WindowKit.h"
#include "XwInputWindow.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(CombatPlatformWindow)
XW_COMPONENT(CombatPlatformItem)

using Hall = CombatPlatformWindow;
using enum ProtocolId;

static constexpr float HEARTBEAT = 2;  // seconds

static void Ask(const AnyRequest& request) { HttpMgr::HttpComabatPlatformWaitingRequest(request); }

void Hall::CreateCombatPlatformHallWin() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_COMBATPLATFORM_HALLWINDOW,
                                Make("Windows/CombatPlatformWindow"));
}

void Hall::Created() {
    OnReply(&Hall::OnRooms);
    OnReply(&Hall::OnUpdate);
    OnReply(&Hall::OnCreated);
    OnReply(&Hall::OnJoined);
    OnReply(&Hall::OnFound);
    OnReply(E_COMBATPLATFORM_SESSION_OUT_3101000, &Hall::OnSessionOut, &Hall::OnSessionOut, OWN_WORDS);
    InvokeReal(&Hall::KeepAlive, HEARTBEAT, HEARTBEAT);
    OnClickRefresh();
}
void Hall::KeepAlive() { HttpMgr::HttpCombatPlatformNoWaitRequest(PVPRingKeepAliveCS{}); }
void Hall::OnSessionOut() {
    XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_SESSIONOUT"));
    Close();
}
void Hall::OnClickCloseButton() {
    constexpr int HALL = 2;
    Ask(PVPRingExitCS{.op = HALL});
    Close();
}

// ---- The rooms

void Hall::OnClickRefresh() { Ask(PVPRingGetListCS{}); }
void Hall::OnRooms(const PVPRingGetListSC& list) {
    m_rings = list.rings;
    m_isSearched = false;
    ShowRooms();
}
void Hall::OnUpdate(const PVPRingUpdateSC& update) {
    const auto isIn = [](const auto& rings, int id) { return std::ranges::count(rings, id, &PVPRing::id) > 0; };
    rec::List<PVPRing> changed = update.rings;
    if (m_isSearched) std::erase_if(changed, [&](const PVPRing& ring) { return !isIn(m_rings, ring.id); });
    std::erase_if(m_rings, [&](const PVPRing& ring) {
        return std::ranges::count(update.deletes, ring.id) || isIn(changed, ring.id);
    });
    if (HasRoom(m_rings)) m_rings.insert(m_rings.end(), changed.begin(), changed.end());
    std::ranges::sort(m_rings, std::greater(), &PVPRing::id);  // newest first
    ShowRooms();
}
void Hall::ShowRooms() {
    SetActive(m_empty, m_rings.empty());
    m_rows->Fill<CombatPlatformItem>("Windows/CombatPlatformItem", m_rings,
                                     [this](CombatPlatformItem& row, const PVPRing& ring) {
                                         row.Show(ring);
                                         KitBox::On(row).onClick = [this, ring](Object&) {
                                             if (ring.players.size() > 1)
                                                 XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_HOUSEFULL"));
                                             else if (ring.needPassword)
                                                 CodeInputWindow::CreateCodeInputWindow({this, &Hall::Join}, ring.id);
                                             else Join(ring.id, "");
                                         };
                                     });
}

// ---- Opening, finding and joining a room

void Hall::OnClickCreate() {
    constexpr int MAX_CREATURES = 6;
    CombatPlatformCreateHouse::Create({.last = MAX_CREATURES}, {this, &Hall::OpenRoom});
}
void Hall::OpenRoom(const CombatPlatformCreateHouse::Settings& room) {
    m_code = room.code;
    Ask(PVPRingCreateCS{
        .name = room.name, .password = room.code, .levelLimit = room.minLevel, .petsNumLimit = room.last});
}
void Hall::OnCreated(const PVPRingCreateSC& made) {
    CombatPlatformCreateHouse::CloseWindow();
    if (made.ring) CombatPlatformRoomWindow::Create(*made.ring, m_code, false);
}
void Hall::OnClickSearch() {
    constexpr int MAX_LETTERS = 7;
    m_search =
        XwInputWindow::Create({.title = Text("RING_SEARCH"), .limit = MAX_LETTERS}, [this](const std::string& words) {
            if (words.empty()) return m_search->SetNote(Text("COMBATPLATFORM_SEARCHTIPS"));
            Ask(PVPRingSearchCS{.words = words});
        });
}
void Hall::OnClickChat() { CombatPlatformChat::Create(false); }
void Hall::OnFound(const PVPRingSearchSC& found) {
    if (found.rings.empty()) return XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_NOSEARCHRESULT"));
    if (m_search) m_search->CloseWindow();
    m_rings = found.rings;
    m_isSearched = true;
    ShowRooms();
}
void Hall::Join(int ringId, const std::string& code) {
    m_wanted = ringId;
    Ask(PVPRingJoinCS{.ringId = ringId, .password = code});
}
void Hall::OnJoined(const PVPRingJoinSC& joined) {
    enum { JOINED, NEEDS_CODE = 2 };
    if (joined.rs == JOINED && joined.ring) return CombatPlatformRoomWindow::Create(*joined.ring, "", false);
    if (!joined.msg.empty()) XwPopupWindow::ShowPopupWindow(joined.msg);
    if (joined.rs == NEEDS_CODE) CodeInputWindow::CreateCodeInputWindow({this, &Hall::Join}, m_wanted);
}

void CombatPlatformItem::Show(const PVPRing& ring) {
    static constexpr const char* STATES[] = {"COMBATPLATFORM_WAIT", "COMBATPLATFORM_PREPARE",
                                             "COMBATPLATFORM_INBATTLE"};
    SetActive(m_lock, ring.needPassword);
    m_name->SetText(ring.name);
    m_owner->SetText(ring.players.empty() || !ring.players[0].player ? "" : ring.players[0].player->name);
    m_limits->SetText(Text("RING_LIMITS", ring.levelLimit, ring.petsNumLimit));
    m_state->SetText(Text(STATES[std::clamp(ring.state, 0, 2)]));
}
