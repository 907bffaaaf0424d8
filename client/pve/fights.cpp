// Fights on the long stairs, behind the old door, at a treasure, and in the valley for two.
#include "Engine.h"
#include "FightKind.h"
#include "HttpMgr.h"
#include "OnReply.h"
#include "Replies.h"
#include "Texts.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwCharacterDataMgr.h"
#include "XwGameEntityUtils.h"
#include "XwInstanceItem.h"
#include "XwMatchWindow.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTeamsData.h"
#include "XwUtils.h"
#include "long_stairs.h"
#include "old_door.h"
#include "treasure_hunt.h"
#include "valley_for_two.h"

using Data = XwBattleDataMgr;

static auto GetVerify() { return XwPlayer::Instance->CreatePlayerInfoVerify(); }
static void ShowWonOrLost() { XwBattleUICtrl::SharedInstance()->ShowWonOrLost(); }

// ---- The long stairs: damage is kept for the next flight
void XwBattleManager::OnChampionBattle(int levelId, const Cards& own, const ChampionTarget& target,
                                       Callback<> refused) {
    if (!m_self) return;
    EnterChampionBattleCS request{
        .enterId = levelId, .fights = XwGameEntityUtils::GetCharacterPowerList(own), .playerInfoVerify = GetVerify()};
    for (const CardPtr& card : own) request.petIs.push_back(card->id);
    m_self->Ask(request, refused);
    m_self->Show({m_self.get(), [=] { XwInstanceItem::GoBattle(own, target, levelId); }});
}
void XwInstanceItem::GoBattle(const Cards& playerCards, const ChampionTarget& target, int levelId) {
    Info info = Describe(XwInstanceType::E_CHAMPION, playerCards, false, levelId);
    info.m_enemyList = CopyCards(target.defCards);
    info.m_formation = XwTeamsData::Instance->m_championTeamInfo.PackData(playerCards);
    info.m_targetName = target.name;
    info.m_targetAvatarName = target.modelUrl;
    GoBattle(info);
}

FIGHT(
    E_CHAMPION, .startsWithLastHealth = true, .hasNapBonus = true, .firstByHand = true, .escape = FightKind::GIVES_UP,
    .isOpponentSmart = [] { return XwUtils::ParseInt(Text("CHAMPION_BT_IS_NEW_AI")) != 0; },
    .music = [](const XwInstanceItem::Info&) { return BgMusicType::E_KEEPER_BATTLE; },
    .victory = BgMusicType::E_NPC_VICTORY,
    .report = [](XwBattleEntityManager&, bool won) { XwBattleEntityManager::SendChampionResultMsg(won); },
    .leave = [] { XwBattleEntityManager::SendChampionResultMsg(false); },
    .listen = [](XwBattleUICtrl& screen) { screen.OnResult(EndChampionBattleCS::MESSAGE, &ShowWonOrLost); })

// ---- Behind the old door
void XwBattleManager::OnMythicalAnimalTrialBattle(const DogzTrialStartBattleSC& trial) {
    if (m_self) m_self->Show({m_self.get(), [trial] { XwInstanceItem::GoBattle(trial); }});
}
void XwInstanceItem::GoBattle(const DogzTrialStartBattleSC& trial) {
    Info info = Describe(XwInstanceType::E_TYPE_MYTHICAL, GetTeam(Formationtype::FORMATION_PVP_ANIMAT), true);
    info.m_trialFloor = trial.floor;
    for (const Enemy& enemy : trial.enemy)
        info.AddEnemy(
            XwCharacterDataMgr::CreateAniamlTrialCardInfo(enemy, XwCharacterDataMgr::GetLocalEnemyInfo(enemy.enemyId)));
    GoBattle(info);
}

FIGHT(
    E_TYPE_MYTHICAL, .isPve = true, .hasFloors = true, .isBoss = true, .weatherHurtsOpponent = false,
    .trapsHurtOpponent = false, .hasNapBonus = true, .escape = FightKind::GIVES_UP,
    .music = [](const XwInstanceItem::Info&) { return BgMusicType::E_RARE_BATTLE; },
    .victory = BgMusicType::E_NPC_VICTORY,
    .report = [](XwBattleEntityManager&,
                 bool won) { HttpMgr::HttpCmdWaitingRequest(DogzTrialEndBattleCS{.isWin = won}); },
    .listen = [](XwBattleUICtrl& screen) { screen.OnResult(DogzTrialEndBattleCS::MESSAGE, &ShowWonOrLost); })

// ---- At a treasure
void XwBattleManager::OnTreasureBattle(const XwLocalEnemyInfo& enemy) {
    if (m_self) m_self->Show({m_self.get(), [&enemy] { XwInstanceItem::GoBattle(enemy); }});
}
void XwInstanceItem::GoBattle(const XwLocalEnemyInfo& enemy) {
    Info info = Describe(XwInstanceType::E_TREASURE_BATTLE, XwTeamsData::GetPveTeamCardList(), false);
    info.AddEnemy(enemy.m_id, {.personalityId = enemy.m_individual, .gender = 1});
    info.m_isCanCatch = true;
    UseWorldWeather();
    GoBattle(info);
}

static void ReportTreasure(XwBattleEntityManager&, bool won) {
    HttpMgr::HttpCmdWaitingRequest(
        TreasureFightResultCS{.isWin = won,
                              .fights = XwGameEntityUtils::GetCharacterPowerList(XwTeamsData::GetPveTeamCardList()),
                              .playerInfoVerify = GetVerify()});
}
static void ShowTreasure(const TreasureFightResultSC& reply) {
    Data::m_battleRewardList = reply.itemMsg;
    ShowWonOrLost();
}

FIGHT(
    E_TREASURE_BATTLE, .isPve = true, .mayUseBag = true, .escape = FightKind::GIVES_UP,
    .victory = BgMusicType::E_FIELD_VICTORY, .throwsBell = true, .report = &ReportTreasure,
    .listen = [](XwBattleUICtrl& screen) { screen.OnResult(&ShowTreasure); })

// ---- The valley for two: both clients simulate the same fight
void XwBattleManager::OnDupPVEBattle(int npcId, int difficulty, Callback<> refused) {
    if (m_self) m_self->Ask(DoubleZoneChallengeCS{.id = npcId, .diff = difficulty}, refused);
}
void XwInstanceItem::GoTeamPVEBattle(const DoubleZoneChallengeSC& zone) {
    Info info = Describe(XwInstanceType::E_PVE_DOUBLE, GetTeam(Formationtype::FORMATION_PVP_TEAM_PVE), true, zone.id);
    info.m_pvePlayerList = zone.players;
    info.m_seed = zone.sharedFight;  // 0 unless two players share it
    info.m_npcInfo = XwSceneDataMgr::GetNpcInfo(zone.id);
    info.m_Difficulty = zone.diff;
    GoBattle(info);
}

// Whether the player is in a fight or searches for one, and can't follow the captain.
static bool IsBusy() {
    const auto searches = [](const Ref<XwMatchWindow>& window) { return window->IsSearching(); };
    return XwBattleDataMgr::IsInBattleScene() || XwBattleManager::IsBeginning() ||
           std::ranges::any_of(Engine::FindAll<XwMatchWindow>(), searches);
}

REPLIES(pve_fights) {
    OnReply(
        [](const EnterChampionBattleSC& reply) {
            Data::m_battleRewardList = reply.reward;
            XwBattleManager::OnServerAgreed(EnterChampionBattleCS::MESSAGE);
        },
        &XwBattleManager::Refused);
    OnReply(
        [](const DoubleZoneChallengeSC& reply) {
            XwBattleManager::OnServerAgreed(DoubleZoneChallengeCS::MESSAGE);
            const bool isCalled = !reply.players.empty() && reply.players[0].playerId != XwPlayer::Instance->GetId();
            const auto& screen = XwBattleUICtrl::SharedInstance();
            // Closes the result of the last fight, which the player has seen by now.
            if (isCalled && screen && IsActive(screen->m_battleResultPanel)) screen->BackToMap();
            if (isCalled && IsBusy()) {  // the captain's client decides for this player
                XwPopupWindow::ShowPopupWindow(Text("TEAM_CALLS_YOU"));
                return HttpMgr::HttpCmdWaitingRequest(DoubleZoneBroadcastCS{});
            }
            const auto& battle = XwBattleManager::m_self;
            if (battle) battle->Show({battle.get(), [reply] { XwInstanceItem::GoTeamPVEBattle(reply); }});
        },
        &XwBattleManager::Refused);
}

FIGHT(E_PVE_DOUBLE, .sides = FightKind::WITH_A_FRIEND, .root = "Battle/PixelTeamPveBattleRoot",
      .noAutoPlay = "BATTLE_NOT_SUPPORT_AUTO", .beginsByHand = true)
