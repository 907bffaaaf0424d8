#include "SafariSceneMgr.h"

#include "PixelSceneDataMgr.h"
#include "Travel.h"
#include "WindowKit.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCountdown.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwMoney.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSingleton.h"
#include "XwTeamsData.h"
#include "creature.h"
#include "encounter_tables.h"

static const Singletons::ResetAtLogin s_reset(SafariSceneMgr::MythicalPropAction);

XW_COMPONENT(SafariSceneMgr)

using Mgr = SafariSceneMgr;

static XwTeamsData::Cards& GetTeam() { return XwTeamsData::Instance->m_safariCopies; }

Ref<Object> Mgr::Begin() { return Make("HUD/Safari"); }
void Mgr::Created() {
    GetTeam().clear();
    const auto own = XwTeamsData::GetSafariCardList();
    for (const CardPtr& card : own.empty() ? XwTeamsData::GetPveTeamCardList() : own)
        GetTeam().push_back(std::make_shared<Card>(*card));
    OnReply(&Mgr::OnState);
    OnReply(&Mgr::OnExit);
    OnReply(HuntingCallCS::MESSAGE, &Mgr::OnWhistled);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &Mgr::OnBattleOver);
    Messenger::AddListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, this, &Mgr::OnGrown);
    HttpMgr::HttpCmdWaitingRequest(HuntingStateCS{});
}
void Mgr::Update() {
    if (XwSceneMgr::Instance) XwSceneMgr::Instance->m_flags = GetFlags();
}
void Mgr::Destroyed() {
    GetTeam().clear();
    MythicalPropAction = false;
    if (XwSceneMgr::Instance) XwSceneMgr::Instance->m_flags.clear();
}

static bool CanTeamFight() {
    return std::ranges::any_of(GetTeam(), [](const CardPtr& card) { return card->hp > 0; });
}
static CardPtr FindCopy(CreatureId id) {
    const auto copy = std::ranges::find(GetTeam(), id, [](const CardPtr& one) { return one->id; });
    return copy == GetTeam().end() ? nullptr : *copy;
}
static void ApplyWounds(Card& card, const Card& state) {
    card.hp = state.hp;
    card.zSkillPP = std::min(card.zSkillPP, state.zSkillPP);
    for (Skill& move : card.skills)
        if (const auto known = FindRow(state.skills, &Skill::skillId, move.skillId)) move.pp = known->pp;
}
// The copy of a creature that has grown, evolved or learned a move does the same, but keeps its damage.
void Mgr::OnGrown(const Card& card) {
    const CardPtr copy = FindCopy(card.id);
    if (!copy) return;
    const auto getMost = [&] { return XwCharacterDataMgr::GetCharacterAbility(*copy).m_hp; };
    const Card before = *copy;
    const int damage = getMost() - before.hp;
    *copy = card;
    ApplyWounds(*copy, before);
    if (before.hp > 0) copy->hp = std::max(1, getMost() - damage);
}
void Mgr::OnState(const HuntingStateSC& state) {
    m_time->SetLeft(state.remainTime);
    MythicalPropAction = state.isCalled;
    for (const Card& left : state.wounded)  // from before the player's last login
        if (const CardPtr copy = FindCopy(left.id)) ApplyWounds(*copy, left);
    Messenger::Broadcast(XwMacro::CST_UPDATE_FIELD_STATE);
    if (!state.wounded.empty() && !CanTeamFight()) OnBattleOver();
}

// ---- Flags

std::vector<Vec3> Mgr::GetFlags() {
    std::vector<Vec3> flags;
    if (!XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari)) return flags;
    const std::vector<int> rare = MythicalPropAction ? XwSceneDataMgr::GetSafariAllMythical()
                                                     : std::vector<int>(XwSceneDataMgr::MythicalAppearList);
    for (const XwLocalAppearPet* pet : XwSceneDataMgr::GetAreaAppearPetList()) {
        if (pet->m_grassId.empty() || !std::ranges::count(rare, pet->m_id)) continue;
        if (const auto grass = PixelSceneDataMgr::Instance->GetGrassMapInfo(pet->m_grassId[0]))
            flags.push_back(PixelSceneDataMgr::GetTilePosition(grass->m_row, grass->m_col));
    }
    return flags;
}
// Tells the player direction and distance of the nearest flag, since the minimap shows only what is close.
void Mgr::ShowWayToFlag() {
    constexpr float DEGREES_PER_DIRECTION = 45;  // degrees; direction 0 is east
    const auto& player = XwMainPlayerController::m_self;
    const std::vector<Vec3> flags = GetFlags();
    if (!player || flags.empty()) return;
    const Vec2 here = player->GetObject().GetPosition().Flat();
    const auto getWay = [&](const Vec3& flag) { return flag.Flat() - here; };
    const Vec2 way = getWay(*std::ranges::min_element(flags, {}, [&](const Vec3& f) { return getWay(f).Length(); }));
    const int direction =
        int(std::lround(std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float> / DEGREES_PER_DIRECTION)) & 7;
    XwPopupWindow::ShowPopupWindow(
        Text("SAFARI_CALLED", Text("SAFARI_WAY_" + std::to_string(direction)), int(std::ceil(way.Length()))));
}
void Mgr::OnWhistled() {
    MythicalPropAction = true;
    ShowWayToFlag();
}
void Mgr::OnWhistle() {
    const bool areAllOut = GetFlags().size() == XwSceneDataMgr::GetSafariAllMythical().size();
    if (MythicalPropAction || areAllOut) return ShowWayToFlag();  // the whistle would have no effect
    if (!XwItemDataMgr::IsBackpackItemExist(XwItem::ID::E_SAFARI_CALL))
        return XwMoney::ShowMissing(XwItem::ID::E_SAFARI_CALL, Text("SAFARI_NO_WHISTLE"));
    XwCommon::Ask(Text("SAFARI_WHISTLE_ASK"), {this, &Mgr::Whistle});
}
void Mgr::Whistle() { HttpMgr::HttpCmdWaitingRequest(HuntingCallCS{}); }

// ---- The way out

void Mgr::OnLeave() {
    XwQueryWindow::ShowQueryWindow(Text("SAFARI_LEAVE"), Text("SAFARI_LEAVE_ASK"), "", "", {this, &Mgr::Leave}, {});
}
void Mgr::Leave() { HttpMgr::HttpCmdWaitingRequest(ExitHuntingCS{}); }

void Mgr::OnBattleOver() { Invoke(&Mgr::CheckTeam, 0.5f); }
void Mgr::CheckTeam() {
    if (m_isOver) return ShowTimeOver();
    if (CanTeamFight()) return;
    const Callback<> leave(this, &Mgr::Leave);
    XwQueryWindow::ShowQueryWindow(Text("SAFARI_ALL_DOWN"), Text("SAFARI_ALL_DOWN_TIP"), Text("CONFIRM"), "", leave,
                                   leave, true);
}

void Mgr::OnExit(const ExitHuntingSC& exit) {
    if (exit.exit) return void(Travel::SendTransmitMessage(0, {}, 0));
    m_isOver = true;
    // If a battle is going on or has just ended, CheckTeam follows.
    if (!XwBattleDataMgr::IsInBattleScene() && !IsInvoking(&Mgr::CheckTeam)) ShowTimeOver();
}
void Mgr::ShowTimeOver() {
    const Callback<> leave(this, &Mgr::Leave);
    XwQueryWindow::ShowQueryWindow(Text("SAFARI_TITLE"), Text("SAFARI_TIME_OVER_TIP"), Text("CONFIRM"), "", leave,
                                   leave, true);
}
