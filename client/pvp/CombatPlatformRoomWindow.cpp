#include "CombatPlatformRoomWindow.h"

#include "CombatPlatformChat.h"
#include "ProtocolId.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwBattleDataMgr.h"
#include "XwEnterGameUI.h"
#include "XwInputWindow.h"
#include "XwPlayer.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(CombatPlatformRoomWindow)

using Room = CombatPlatformRoomWindow;
using enum ProtocolId;

static constexpr float HEARTBEAT = 2;  // seconds

static void Ask(const AnyRequest& request) { HttpMgr::HttpComabatPlatformWaitingRequest(request); }

// isJoin: the player comes from a chat link. Then there is no hall below this window that sends heartbeats.
void Room::Create(const PVPRing& ring, const std::string& code, bool isJoin) {
    const Ref<Object> made = Make("Windows/CombatPlatformRoomWindow");
    if (!XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_RING_PVP, made)) return;
    m_self = made->GetBelow<Room>();
    m_self->m_ring = ring;
    m_self->m_code = code;
    m_self->ShowPlayers();
    if (isJoin) m_self->InvokeReal(&Room::KeepAlive, HEARTBEAT, HEARTBEAT);
}
void Room::Created() {
    m_isRoom = true;
    XwMatchRoom::Created();
    OnReply(&Room::OnUpdate);
    OnReply(
        PVPRingReadyCS::MESSAGE, [] {}, &Room::OnRefused);
    OnReply(PVPRingShareCS::MESSAGE, &Room::OnShared);
    OnReply(PVPRingModifyCS::MESSAGE, &CombatPlatformCreateHouse::CloseWindow);
    OnReply(PVPRingKickoutCS::MESSAGE, &Room::OnGuestRemoved);
    OnReply(PVPRingExitCS::MESSAGE, &Room::OnExit, &Room::Close);  // refused if the room doesn't exist any more
    OnReply(&Room::OnSaid);
    OnReply(E_COMBATPLATFORM_SESSION_OUT_3101000, &Room::OnSessionOut, &Room::OnSessionOut, OWN_WORDS);
}
void Room::OnSessionOut() {
    XwPopupWindow::ShowPopupWindow(Text("COMBATPLATFORM_SESSIONOUT"));
    Close();
}
void Room::KeepAlive() { HttpMgr::HttpCombatPlatformNoWaitRequest(PVPRingKeepAliveCS{}); }
void Room::OnClickCloseButton() {
    constexpr int ROOM = 1;
    Ask(PVPRingExitCS{.op = ROOM});
}

// ---- Settings, invitations and chat

bool Room::MayChange() const {
    const PVPRingPlayer* own = Find(true);
    if (!own || !own->isReady) return true;
    XwPopupWindow::ShowPopupWindow(Text("CANNOT_HANDLE_PREPARE"));
    return false;
}
void Room::OnClickSettings() {
    if (!MayChange()) return;
    CombatPlatformCreateHouse::Create(
        {.name = m_ring.name, .code = m_code, .minLevel = m_ring.levelLimit, .last = m_ring.petsNumLimit},
        {this, &Room::ChangeSettings});
}
void Room::ChangeSettings(const CombatPlatformCreateHouse::Settings& room) {
    m_code = room.code;
    Ask(PVPRingModifyCS{
        .name = room.name, .password = room.code, .levelLimit = room.minLevel, .petsNumLimit = room.last});
}
void Room::OnClickShare() {
    enum { TO_ALL = 1, TO_ONE };
    if (!MayChange()) return;
    // An empty name invites everyone.
    m_share = XwInputWindow::Create({.title = Text("RING_SHARE"), .note = Text("SHARE_FRIEND")}, [](const auto& name) {
        Ask(PVPRingShareCS{.type = name.empty() ? TO_ALL : TO_ONE, .friend_ = name});
    });
}
void Room::OnShared() {
    if (m_share) m_share->CloseWindow();
    XwPopupWindow::ShowPopupWindow(Text("SHARE_ROOM_SUCC"));
}
void Room::OnClickChat() { CombatPlatformChat::Create(true); }
void Room::OnSaid(const PVPRingGetChatListSC& said) {  // shows new messages while the chat is closed
    for (const PVPRingChatMsg& line : said.msgs)
        if (line.type == CombatPlatformChat::E_Private && !CombatPlatformChat::IsOpen())
            XwPopupWindow::ShowPopupWindow(Text("CHAT_CALLED", line.senderName, line.content));
}
void Room::OnClickKick() { Ask(PVPRingKickoutCS{}); }

// ---- The two players

const PVPRingPlayer* Room::Find(bool isOwn) const {
    for (const PVPRingPlayer& player : m_ring.players)
        if (player.player && (player.player->playerId == XwPlayer::Instance->GetId()) == isOwn) return &player;
    return nullptr;
}
void Room::ShowPlayers() {
    m_openTimes->SetText(m_ring.name);
    m_leftTimes->SetText(Text("RING_LIMITS", m_ring.levelLimit, m_ring.petsNumLimit));
    enum { OWNER = 1 };
    const PVPRingPlayer *own = Find(true), *other = Find(false);
    if (own) m_own->Show(*own->player);
    if (other) m_opponent->Show(*other->player);
    else m_opponent->Clear();
    m_opponent->SetReady(other && other->isReady);
    SetActive(m_owners, own && own->status == OWNER);
    SetActive(m_kick, other != nullptr);
}
static bool HasOtherRules(const PVPRing& before, const PVPRing& now) {
    return before.levelLimit != now.levelLimit || before.petsNumLimit != now.petsNumLimit;
}
void Room::OnUpdate(const PVPRingUpdateSC& update) {
    constexpr int OWNER = 1, FIGHTS = 2;
    const auto ring = std::ranges::find(update.rings, m_ring.id, &PVPRing::id);
    if (ring == update.rings.end()) return;
    const bool wasMet = Find(false), hasOtherRules = HasOtherRules(m_ring, *ring);
    m_ring = *ring;
    if (wasMet && !Find(false)) {
        XwPopupWindow::ShowPopupWindow(
            Text(std::exchange(m_isGuestRemoved, false) ? "RING_GUEST_SENT" : "REAL_PVP_OP_QUIT"));
        EndSearch();
    } else if (hasOtherRules && IsSearching()) {
        XwPopupWindow::ShowPopupWindow(Text("RING_OTHER_RULES"));
        EndSearch();
    }
    ShowPlayers();
    const PVPRingPlayer *own = Find(true), *other = Find(false);
    const bool areReady = own && other && own->isReady && other->isReady;
    const bool isWaiting = IsSearching() && m_ring.state != FIGHTS && !XwBattleDataMgr::IsInBattleScene();
    if (areReady && isWaiting && own->status == OWNER) Ask(PVPRingStartCS{});
}

// ---- The line-up

std::string Room::GetCombatPlatformFormation() {
    const PVPRingPlayer* own = m_self ? m_self->Find(true) : nullptr;
    if (!own) return "";
    std::string ids;
    for (int i = 0; i < GetCombatPlatformFormationPetCount(); ++i) {
        const auto& cards = own->player->defCards;
        ids += (i ? "," : "") + std::to_string(size_t(i) < cards.size() ? cards[size_t(i)].id : CreatureId());
    }
    return ids;
}
int Room::GetCombatPlatformFormationPetCount() {
    return m_self ? std::clamp<int>(m_self->m_ring.petsNumLimit, 1, XwEnterGameUI::PLACES) : 0;
}
void Room::OnClickTeam() {
    if (!MayChange()) return;
    XwEnterGameUI::OpenRingUI(GetCombatPlatformFormation(), GetCombatPlatformFormationPetCount());
}

// ---- The fight

void Room::OnClickStartMatch() {
    const PVPRingPlayer* own = Find(true);
    if (!own || std::ranges::none_of(own->player->defCards, [](const Card& card) { return card.id != 0; }))
        return XwPopupWindow::ShowPopupWindow(Text("PVP_NO_TEAM"));
    StartSearch();
    Ask(PVPRingReadyCS{});
}
void Room::OnClickCancelMatch() {
    EndSearch();
    Ask(PVPRingCancelReadyCS{});
}
void Room::Fight(const PVPGetBattleSC& fight) { GoBattle(fight, true, false); }
void Room::FightOver() {
    XwMatchRoom::FightOver();
    ShowPlayers();
    const PVPRingPlayer* own = Find(true);
    if (own && own->isReady) Ask(PVPRingCancelReadyCS{});  // on other servers, players are still ready after a fight
}
void Room::OnClickRule() { RuleWindow::Create(Text("RING_RULE")); }
