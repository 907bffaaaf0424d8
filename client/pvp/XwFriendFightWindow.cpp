#include "XwFriendFightWindow.h"

#include "CodeInputWindow.h"
#include "CombatPlatformCreateHouse.h"
#include "ProtocolId.h"
#include "WindowKit.h"
#include "XwInputWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwPlayer.h"
#include "XwRingPvpWindow.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "XwWaitingWindow.h"
#include "player_account.h"

XW_COMPONENT(XwFriendFightWindow)
XW_COMPONENT(XwFriendFightItem)

using Window = XwFriendFightWindow;
using Mgr = XwInteractionDataMgr;
using enum ProtocolId;

void Window::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINODW_ID_FRIEND_FIGHT, Make("Windows/FriendFightWindow"));
}
void Window::CtrateRingWindow() {
    Create();
    if (!m_self) return;
    m_self->m_ringTab->SetValue(true);
    m_self->OnClickRings();
}
void Window::CloseWindow() {
    if (m_self) m_self->Close();
}
static void WaitForRing(int seconds) {
    if (!XwRingPvpWindow::IsOpen()) XwWaitingWindow::ShowWaitingWindow(float(seconds));
}

void Window::Created() {
    m_self = this;
    Messenger::AddListener(XwMacro::CST_FRIEND_FIGHT_UPDATE, this, &Window::ShowInvitations);
    OnReply(RingListInfoCS::MESSAGE, &Window::OnRings);
    OnReply(E_RING_UPDATE_5258, &Window::OnUpdate);
    OnReply(&Window::OnFound);
    OnReply(&Window::OnMade);
    OnReply(&Window::OnEntered);
    OnReply([](const ChallengeRingSC& entry) { WaitForRing(entry.time); });
    OnReply([](const QuickJoinRingSC& entry) { WaitForRing(entry.time); });
    const auto showShield = [] { m_self->m_shield->SetValue(Mgr::IsShielded()); };
    OnReply(FriendFightShieldCS::MESSAGE, showShield);  // also sent by the server when the shield ends, after a day
    showShield();
    ShowInvitations();
    InvokeReal(&Window::CountDown, 1, 1);
}
void Window::MsgProc(int msgID) {
    if (msgID == SHOWN && m_ringTab->GetValue()) OnClickRefresh();
}

// ---- Invitations

void Window::OnShield() {
    if (const bool on = m_shield->GetValue(); on != Mgr::IsShielded()) Mgr::SetShielded(on);
}

static std::string GetTimeLeft(const Mgr::Invitation& one) {
    return one.IsOpen() ? Text("FIGHT_WAITS", int(one.until - Time::Real())) : "";
}
// Updates the texts only, unless an invitation has ended: replacing the rows every second would interrupt taps.
void Window::CountDown() {
    const auto& all = Mgr::GetInvitations();
    if (std::ranges::count_if(all, &Mgr::Invitation::IsOpen) != m_openCount) return ShowInvitations();
    auto one = all.rbegin();
    for (const auto& row : m_invitations->GetObject().GetAllBelow<XwFriendFightItem>(true))
        if (one != all.rend()) row->SetMore(GetTimeLeft(*one++));
}

void Window::ShowInvitations() {
    std::vector<Mgr::Invitation> all = Mgr::GetInvitations();
    m_openCount = std::ranges::count_if(all, &Mgr::Invitation::IsOpen);
    std::ranges::reverse(all);
    SetActive(m_nobody, all.empty());
    m_invitations->Fill<XwFriendFightItem>(
        "Windows/FriendFightItem", all, [](XwFriendFightItem& row, const Mgr::Invitation& one) {
            const FriendFightMsg& fight = one.fight;
            const PlayerInfo who{.id = fight.attackeId,
                                 .name = fight.name,
                                 .lv = fight.level,
                                 .vipLv = fight.vipLevel,
                                 .iconUrl = fight.iconUrl,
                                 .fightingCapacity = fight.fightingCapacity};
            if (one.IsOpen()) {
                row.Show(who, Text("FIGHT_ASKS"), GetTimeLeft(one), false);
                row.SetAnswers(
                    "FIGHT_COME", [fight] { Mgr::Answer(fight, Mgr::ReplyType::Accept); }, "REFUSE",
                    [fight] {
                        Mgr::Answer(fight, Mgr::ReplyType::Refuse);
                        Mgr::Forget(fight.indexId);
                    });
            } else {
                row.Show(who, Text("INVITE_HAS_TIMED_OUT"), "", false);
                row.SetAnswers("FIGHT_BACK", [fight] { Mgr::SendFriendFightMessage(fight.attackeId); });
            }
        });
}

void XwFriendFightItem::Show(const PlayerInfo& who, const std::string& what, const std::string& more, bool isLocked) {
    SetPlayer(who);
    m_what->SetText(what);
    SetMore(more);
    SetActive(m_lock, isLocked);
}
void XwFriendFightItem::SetMore(const std::string& more) { m_more->SetText(more); }
// The handler is copied, since the call may replace this row.
void XwFriendFightItem::OnYes() {
    const Press press = m_onYes;
    press();
}
void XwFriendFightItem::OnNo() {
    const Press press = m_onNo;
    press();
}
void XwFriendFightItem::SetAnswers(const char* yes, Press onYes, const char* no, Press onNo) {
    XwCommon::SetButtonState(m_yes, XwCommon::BTN_STATE_CONFIRM, Text(yes));
    SetActive(m_no, no != nullptr);
    if (no) XwCommon::SetButtonState(m_no, XwCommon::BTN_STATE_CANCEL, Text(no));
    m_onYes = std::move(onYes);
    m_onNo = std::move(onNo);
}

// ---- The rings

void Window::AskRings(int page) {
    m_page = std::clamp(page, 1, std::max(1, m_totalPage));
    HttpMgr::HttpCmdWaitingRequest(RingListInfoCS{.page = m_page});
}
void Window::OnRings(const RingListInfoSC& list) {
    m_rings = list.rings;
    m_totalPage = std::max(1, list.totalPage);
    if (list.perPageNum > 0) m_perPage = list.perPageNum;
    ShowRings();
}
void Window::OnUpdate(const RingListInfoSC& changes) {
    enum { OPENED = 1, CHANGED };
    for (const Ring& ring : changes.rings) {
        const auto known = std::ranges::find(m_rings, ring.ringId, &Ring::ringId);
        if (known == m_rings.end()) {
            if (ring.stat == OPENED && int(m_rings.size()) < m_perPage) m_rings.push_back(ring);
        } else if (ring.stat == OPENED || ring.stat == CHANGED) *known = ring;
        else m_rings.erase(known);
    }
    ShowRings();
}
void Window::ShowRings() {
    SetActive(m_none, m_rings.empty());
    m_pageLabel->SetText(Format("{0}/{1}", m_page, m_totalPage));
    m_rows->Fill<XwFriendFightItem>(
        "Windows/FriendFightItem", m_rings, [this](XwFriendFightItem& row, const Ring& ring) {
            const PVPPlayer owner = ring.playerInfo ? *ring.playerInfo : PVPPlayer();
            row.Show({.id = owner.playerId,
                      .name = owner.name,
                      .lv = owner.level,
                      .vipLv = owner.vipLevel,
                      .iconUrl = owner.iconUrl,
                      .fightingCapacity = owner.fightingCapacity},
                     ring.ringName, Text("RING_LEVELS", ring.ringId, ring.levelLimitMin, ring.levelLimitMax),
                     ring.mlock);
            row.SetAnswers("RING_ENTER", [this, id = ring.ringId, isLocked = ring.mlock] {
                if (isLocked) CodeInputWindow::CreateCodeInputWindow({this, &Window::Enter}, id);
                else Enter(id, "");
            });
        });
}

void Window::Enter(int ringId, const std::string& password) {
    HttpMgr::HttpCmdWaitingRequest(ChallengeRingCS{
        .ringId = ringId, .password = password, .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}
void Window::OnEntered(const RingFightMsg& ring) {
    if (XwRingPvpWindow::IsOpen()) return;  // an opponent has entered the player's own ring
    XwWaitingWindow::HideWaitingWindow();
    XwRingPvpWindow::Create(ring.ringId, ring.ringName, ring.pvpInfo ? &*ring.pvpInfo : nullptr, ring.opStatus);
}

void Window::OnClickCreate() {
    static constexpr int MAX_LEVEL = 100;
    CombatPlatformCreateHouse::Create(
        {.last = MAX_LEVEL, .lastLabel = "RING_MOST_LEVEL"}, [](const CombatPlatformCreateHouse::Settings& room) {
            HttpMgr::HttpCmdWaitingRequest(SetupRingCS{.levelLimitMin = std::min(room.minLevel, MAX_LEVEL),
                                                       .levelLimitMax = std::min(room.last, MAX_LEVEL),
                                                       .password = room.code,
                                                       .ringName = room.name});
        });
}
void Window::OnMade(const SetupRingSC& made) {
    CombatPlatformCreateHouse::CloseWindow();
    if (made.ring) XwRingPvpWindow::Create(made.ring->ringId, made.ring->ringName, nullptr, false);
}
void Window::OnClickSearch() {
    m_search = XwInputWindow::Create({.title = Text("RING_NUMBER"), .limit = 9}, [](const std::string& number) {
        HttpMgr::HttpCmdWaitingRequest(SearchRingCS{.ringId = XwUtils::ParseInt(number)});
    });
}
void Window::OnFound(const SearchRingSC& found) {
    if (m_search) m_search->CloseWindow();
    if (found.requiredPassword) CodeInputWindow::CreateCodeInputWindow({this, &Window::Enter}, found.ringId);
    else Enter(found.ringId, "");
}
void Window::OnClickAny() {
    if (m_rings.empty()) return XwPopupWindow::ShowPopupWindow(Text("NO_RING_ITEM"));
    HttpMgr::HttpCmdWaitingRequest(QuickJoinRingCS{.playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}
