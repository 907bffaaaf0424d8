#include "XwluckWheel.h"

#include "ProtocolId.h"
#include "WindowKit.h"
#include "XwCharacterGetPetEffWindow.h"
#include "XwComeResourceWindow.h"
#include "XwCountdown.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwServerTime.h"
#include "XwSoundMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "chat.h"
#include "creature.h"

XW_COMPONENT(XwluckWheel)
XW_COMPONENT(XwluckWheelIcon)

using enum ProtocolId;

namespace {

constexpr float SPIN_SECONDS = 6, REFRESH_INTERVAL = 10;
constexpr int HAS_RANKING = 1;  // value of showRank if there is a ranking

const TurntableInfoSC& Info() { return XwluckWheel::News::Instance->m_TurntableInfoSC; }
void AskInfo() { HttpMgr::HttpCmdRequest(TurntableInfoCS{}); }

}  // namespace

void XwluckWheel::Created() {
    OnReply(TurntableInfoSC::MESSAGE, &XwluckWheel::SetWebUIData);
    OnReply(&XwluckWheel::OnRanking);
    OnReply(&XwluckWheel::OnSpin);
    OnReply(GetNoticeSC::MESSAGE, &XwluckWheel::OnNotices);
    OnReply(E_GET_CHARACTER_LIST_1401, &XwluckWheel::OnNewCreatures);
}
void XwluckWheel::Enabled() {
    if (std::exchange(m_bPause, false)) ShowTeXiao(-1);  // another window has interrupted the spin
    StartRoutine(&XwluckWheel::ElfCenterRuning);
}
Routine XwluckWheel::ElfCenterRuning() {
    for (;;) {
        AskInfo();
        co_await RealSeconds(REFRESH_INTERVAL);
    }
}

void XwluckWheel::SetWebUIData() {
    const TurntableInfoSC& info = Info();
    if (m_slots.empty()) {  // the prizes don't change while the window is open
        MakeWheel();
        std::string rule = info.turntableRule;
        for (size_t at = 0; (at = rule.find("\\n", at)) != rule.npos; ++at) rule.replace(at, 2, "\n");
        m_rule->SetText(rule);
        OnNotices();
    }
    if (m_time->IsOver()) m_time->SetLeft(double(info.overTime) - double(XwServerTime::GetServerTime() / 1000));
    SetActive(m_ranks, info.showRank != 0);
    SetActive(m_noRanks, info.showRank == 0);
    m_countSurplus->SetText(Text("WHEEL_TURNS_LEFT", info.countSurplus));
    m_crystalNeed->SetText(std::to_string(info.crystalNeed));
    m_playerRank->SetText(info.playerRank ? Text("WHEEL_MY_PLACE", info.playerRank) : Text("WHEEL_NO_RANK"));
    if (info.showRank == HAS_RANKING) HttpMgr::HttpCmdRequest(TurntableRankCS{});
}

// The first prize is at the top, the others follow clockwise.
void XwluckWheel::MakeWheel() {
    const auto& items = Info().itemAwardList;
    const int count = int(items.size());
    const bool isWheel = count == 8 || count == 10 || count == 12;
    SetActive(m_noWheel, !isWheel);
    if (!isWheel) return;
    m_face->Load("luckWheel_" + std::to_string(count));
    constexpr float RADIUS = 148;
    for (int i = 0; i < count; ++i) {
        const float angle = 360.f / float(count) * float(i), turn = angle * 3.14159265f / 180;
        const auto slot = XwUIItemBaseSlot::Create(items[size_t(i)], m_items);
        slot->GetObject().SetLocalPosition({RADIUS * std::sin(turn), RADIUS * std::cos(turn), 0});
        slot->GetObject().SetLocalScale(count == 8 ? 0.8f : count == 10 ? 0.7f : 0.6f);
        m_slots.push_back(slot);
    }
}

void XwluckWheel::LateUpdate() {
    const float turned = m_face->GetObject().GetLocalAngles().z;
    for (const auto& slot : m_slots) slot->GetObject().SetLocalAngles({0, 0, -turned});
}

// ---- Spinning

void XwluckWheel::OnClickGoButton() {
    const TurntableInfoSC& info = Info();
    if (m_bPause || m_slots.empty()) return;
    if (m_time->IsOver()) return XwPopupWindow::ShowPopupWindow(Text("WHEEL_OVER"));
    if (info.countSurplus <= 0) return XwPopupWindow::ShowPopupWindow(Text("WHEEL_ENOUGH_THIS_WEEK"));
    if (XwMoney::OpenRechargeDiamond(info.crystalNeed)) HttpMgr::HttpCmdWaitingRequest(TurntableCS{});
}

void XwluckWheel::OnSpin(const TurntableSC& reply) {
    if (!reply.itemMsg) return;
    m_won = *reply.itemMsg;
    m_countSurplus->SetText(Text("WHEEL_TURNS_LEFT", Info().countSurplus - 1));  // may be 0 in the reply
    const auto& items = Info().itemAwardList;
    const auto won = std::ranges::find_if(
        items, [&](const ItemMsg& item) { return item.itemId == m_won.itemId && item.itemCount == m_won.itemCount; });
    if (won == items.end()) return ShowTeXiao(-1);  // not on this wheel: shown without a spin
    StartRoutine(&XwluckWheel::GotoWheel, int(won - items.begin()));
}

Routine XwluckWheel::GotoWheel(int slot) {
    m_bPause = true;
    SetActive(m_winMark, false);
    const float step = 360.f / float(m_slots.size());
    const float aside = (float(std::rand()) / float(RAND_MAX) - 0.5f) * step * 0.75f;
    constexpr float FULL_TURNS = 4 * 360;
    Object& face = m_face->GetObject();
    const float from = std::fmod(face.GetLocalAngles().z, 360.f);  // where it stopped last time
    KitTweenRotation::Start(&face, {0, 0, from}, {0, 0, FULL_TURNS + step * float(slot) + aside}, SPIN_SECONDS)->ease =
        Ease::Out;
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_lUCKWHEEL_GO);
    co_await RealSeconds(SPIN_SECONDS);
    m_bPause = false;
    ShowTeXiao(slot);
    AskInfo();  // the player's rank has changed
}

void XwluckWheel::ShowTeXiao(int slot) {
    if (slot >= 0) {
        m_winMark->SetParent(&m_slots[size_t(slot)]->GetObject());
        m_winMark->SetLocalPosition({});
        SetActive(m_winMark, true);
    }
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_lUCKWHEEL_Get);
    if (m_won.itemCount > 0)
        XwComeResourceWindow::AddTipContent(
            Format("{0} {1}", XwItemDataMgr::GetItemNameByQuality(m_won.itemId), m_won.itemCount), m_won.itemId);
    UpdataMyMesgUI();
    if (const SpeciesId petId = std::exchange(m_newCreature, {})) XwCharacterGetPetEffWindow::Create(petId, {}, false);
}

void XwluckWheel::OnNewCreatures(const GetCardsSC& reply) {
    if (!IsActiveAndEnabled() || !reply.isAdd || reply.cards.empty()) return;
    if (m_bPause) m_newCreature = reply.cards[0].cardId;
    else XwCharacterGetPetEffWindow::Create(reply.cards[0].cardId, {}, false);
}

void XwluckWheel::OnClickCloseButton() {
    if (m_bPause) XwPopupWindow::ShowPopupWindow(Text("WHEEL_STILL_TURNS"));
    else XwUISystem::Instance->DelUI("XwluckWheel");
}

// ---- The list of wins. The player's own ones appear once the wheel has stopped.

void XwluckWheel::OnNotices() {
    const auto& lines = News::Instance->m_WheelMesg;
    const bool isShort = Info().showRank != 0;
    const size_t shown = isShort ? 6 : 26;
    std::string text;
    for (size_t i = 0; i < std::min(lines.size(), shown); ++i) text += (i ? "\n" : "") + lines[lines.size() - 1 - i];
    if (text.empty()) text = Text("WHEEL_NOBODY");
    m_shortMesgs->SetText(isShort ? text : "");
    m_mesgs->SetText(isShort ? "" : text);
    if (!m_bPause && !News::Instance->m_ownMesg.empty()) {
        constexpr float OWN_WINS_DELAY = 5;
        CancelInvoke(&XwluckWheel::UpdataMyMesgUI);
        Invoke(&XwluckWheel::UpdataMyMesgUI, OWN_WINS_DELAY);
    }
}
void XwluckWheel::UpdataMyMesgUI() {
    constexpr size_t MAX_WINS = 27;
    News& news = *News::Instance;
    if (news.m_ownMesg.empty()) return;
    for (std::string& line : std::exchange(news.m_ownMesg, {})) {
        if (news.m_WheelMesg.size() >= MAX_WINS) news.m_WheelMesg.erase(news.m_WheelMesg.begin());
        news.m_WheelMesg.push_back(std::move(line));
    }
    OnNotices();
}

// ---- The ranking by number of spins

void XwluckWheel::OnRanking(TurntableRankSC reply) {
    m_ranking = std::move(reply);
    if (m_tabs[0]->GetValue()) SetChatUI();  // otherwise, the player may be touching one of the rewards
}
void XwluckWheel::SetChatUI() {
    constexpr const char* ROW = "Windows/XwluckWheelIcon";
    if (m_tabs[0]->GetValue())
        m_rankGrid->Fill<XwluckWheelIcon>(ROW, m_ranking.turntableRankList,
                                          [](auto& row, const auto& player, int i) { row.SetPlayer(player, i + 1); });
    else
        m_rankGrid->Fill<XwluckWheelIcon>(ROW, Info().turntableRankAwardList,
                                          [](auto& row, const auto& award) { row.SetAward(award); });
}

void XwluckWheelIcon::SetPlace(int place, const std::string& text) {
    const bool isMedal = place >= 1 && place <= 3;
    SetActive(m_medal, isMedal);
    if (isMedal) m_medal->SetSpriteName("medal_" + std::to_string(place));
    m_place->SetText(isMedal ? "" : text);
}
void XwluckWheelIcon::SetPlayer(const TurntableRankInfo& player, int place) {
    SetPlace(place, std::to_string(place));
    SetActive(m_player, true);
    XwCommon::ShowPortrait(m_icon, player.iconUrl);
    m_name->SetText(player.name);
    m_num->SetText(std::to_string(player.playCount));
}
void XwluckWheelIcon::SetAward(const TurntableRankAward& award) {
    const bool isOne = award.rankStart == award.rankEnd;
    SetPlace(isOne ? award.rankStart : 0,
             isOne ? std::to_string(award.rankStart) : Format("{0}-{1}", award.rankStart, award.rankEnd));
    SetActive(m_player, false);
    if (award.dropItemList) XwCommon::ShowRewards(m_items, award.dropItemList->rewardItems, 0.7f);
}

UI_ROUTE(OPENUI_SSLQ) { XwUISystem::Instance->ShowUI("XwluckWheel"); }
