// Fights on the long stairs, in the catching zone, behind the old door, and in the valley for two.
#include "Engine.h"
#include "FightKind.h"
#include "HttpMgr.h"
#include "MythicalAnimalTrial.h"
#include "OnReply.h"
#include "Replies.h"
#include "SafariSceneMgr.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwChampionLoadMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwDupMgr.h"
#include "XwGameEntityUtils.h"
#include "XwInstanceItem.h"
#include "XwMatchWindow.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTeamsData.h"
#include "XwUtils.h"
#include "catching_zone.h"
#include "long_stairs.h"
#include "old_door.h"
#include "valley_for_two.h"

using Data = XwBattleDataMgr;
using CampType = XwCharacterEntity::CampType;

static auto GetVerify() { return XwPlayer::Instance->CreatePlayerInfoVerify(); }
static BattleInfo::Cards GetTeam(Formationtype type) { return XwTeamsData::GetFormation(type).GetCards(); }
static void ShowWonOrLost() { XwBattleUICtrl::SharedInstance()->ShowWonOrLost(); }

// ---- The long stairs: damage is kept for the next flight
static int ToInt(int64_t number) { return int(std::min<int64_t>(number, INT32_MAX)); }

void XwChampionLoadMgr::OnChampionBattle(int levelId, const Cards& own, const ChampionTarget& target,
                                         Callback<> refused) {
    EnterChampionBattleCS request{
        .enterId = levelId, .fights = XwGameEntityUtils::GetCharacterPowerList(own), .playerInfoVerify = GetVerify()};
    for (const CardPtr& card : own) request.petIs.push_back(card->id);
    XwBattleManager::Ask(request, refused);
    XwBattleManager::Show([=] { GoBattle(own, target, levelId); });
}
void XwChampionLoadMgr::GoBattle(const Cards& playerCards, const ChampionTarget& target, int levelId) {
    BattleInfo info = XwInstanceItem::Describe(XwInstanceType::E_CHAMPION, playerCards, false, levelId);
    info.m_enemyList = XwInstanceItem::CopyCards(target.defCards);
    info.m_formation = XwTeamsData::Instance->m_championTeamInfo.PackData(playerCards);
    info.m_targetName = target.name;
    info.m_targetAvatarName = target.modelUrl;
    XwInstanceItem::GoBattle(info);
}

rec::List<Card> XwChampionLoadMgr::SaveCardInfoForChampion(const Cards& cards, int campType) {
    for (const auto& who : Data::GetInBattleEntityList(campType)) {
        Card& card = *who->m_cardInfo;
        card.hp = ToInt(who->GetCurrHp());
        if (who->m_zSkillInfo) card.zSkillPP = who->m_zSkillInfo->m_currPPVal;
        for (const SkillPtr& move : who->m_defaultSkillInfoList)  // its own moves, even if it has transformed
            for (Skill& skill : card.skills)
                if (skill.skillId == move->m_id) skill.pp = move->m_currPPVal;
    }
    rec::List<Card> states;
    for (const CardPtr& card : cards) states.push_back(*card);
    return states;
}

void XwChampionLoadMgr::SendChampionResultMsg(bool isWin) {
    const BattleInfo& info = Data::m_currInstanceInfo;
    HttpMgr::HttpCmdWaitingRequest(
        EndChampionBattleCS{.isWin = isWin,
                            .myPetState = SaveCardInfoForChampion(info.m_playerCardList, CampType::E_PLAYER),
                            .formation = info.m_formation,
                            .enemyPetState = SaveCardInfoForChampion(info.m_enemyList, CampType::E_ENEMY),
                            .enterId = info.m_id});
}

FIGHT(
    E_CHAMPION, .startsWithLastHealth = true, .hasNapBonus = true, .firstByHand = true, .escape = FightKind::GIVES_UP,
    .isOpponentSmart = [] { return XwUtils::ParseInt(Text("CHAMPION_BT_IS_NEW_AI")) != 0; },
    .music = [](const BattleInfo&) { return BgMusicType::E_KEEPER_BATTLE; }, .victory = BgMusicType::E_NPC_VICTORY,
    .report = [](XwBattleEntityManager&, bool won) { XwChampionLoadMgr::SendChampionResultMsg(won); },
    .leave = [] { XwChampionLoadMgr::SendChampionResultMsg(false); },
    .listen = [](XwBattleUICtrl& screen) { screen.OnResult(EndChampionBattleCS::MESSAGE, &ShowWonOrLost); })

// ---- The catching zone: copies of the player's creatures fight there, and keep their damage, too
void SafariSceneMgr::SendSafariResultMsg(bool isWin) {
    const BattleInfo& info = Data::m_currInstanceInfo;
    const auto getStates = &XwChampionLoadMgr::SaveCardInfoForChampion;
    HttpMgr::HttpCmdWaitingRequest(
        EndHuntingBattleCS{.isWin = isWin,
                           .myPetState = getStates(info.m_playerCardList, CampType::E_PLAYER),
                           .enemyPetState = getStates(info.m_enemyList, CampType::E_ENEMY),
                           .usedItem = Data::TakeUsedItems()});
}

static void ShowSafari(const EndHuntingBattleSC& reply) {
    const auto& screen = XwBattleUICtrl::SharedInstance();
    if (Data::now.m_isEscapeBattle) return screen->BackToCity();
    const Card met{.cardId = Data::m_currInstanceInfo.m_enemyPetId};
    screen->OpenResult().m_pvePanel->ShowSafariResult(reply, Data::now.m_battleIsWin,
                                                      screen->m_catchCardInfo.value_or(met));
}

FIGHT(
    E_SAFARI_TYPE, .isWild = true, .isPve = true,
    .replacesWild = [] { return XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari); },
    .team = []() -> const BattleInfo::Cards& { return XwTeamsData::Instance->m_safariCopies; }, .costsStamina = false,
    .canContinue = false, .hasNapBonus = true, .mayUseBag = true, .hasOwnItems = true, .beginsByHand = true,
    .music = &FightKind::GetWildMusic, .victory = BgMusicType::E_FIELD_VICTORY, .showsLossAtOnce = true,
    .resultShowsCaught = true,
    .report = [](XwBattleEntityManager&, bool won) { SafariSceneMgr::SendSafariResultMsg(won); },
    .leave = [] { SafariSceneMgr::SendSafariResultMsg(false); },
    .listen = [](XwBattleUICtrl& screen) { screen.OnResult(&ShowSafari); })

// ---- Behind the old door
static void GoBattle(const DogzTrialStartBattleSC& trial) {
    BattleInfo info =
        XwInstanceItem::Describe(XwInstanceType::E_TYPE_MYTHICAL, GetTeam(Formationtype::FORMATION_PVP_ANIMAT), true);
    info.m_trialFloor = trial.floor;
    for (const Enemy& enemy : trial.enemy)
        info.AddEnemy(
            XwCharacterDataMgr::CreateAniamlTrialCardInfo(enemy, XwCharacterDataMgr::GetLocalEnemyInfo(enemy.enemyId)));
    XwInstanceItem::GoBattle(info);
}
void MythicalAnimalTrial::OnMythicalAnimalTrialBattle(const DogzTrialStartBattleSC& trial) {
    XwBattleManager::Show([trial] { GoBattle(trial); });
}

FIGHT(
    E_TYPE_MYTHICAL, .isPve = true, .hasFloors = true, .isBoss = true, .weatherHurtsOpponent = false,
    .trapsHurtOpponent = false, .hasNapBonus = true, .escape = FightKind::GIVES_UP,
    .music = [](const BattleInfo&) { return BgMusicType::E_RARE_BATTLE; }, .victory = BgMusicType::E_NPC_VICTORY,
    .report = [](XwBattleEntityManager&,
                 bool won) { HttpMgr::HttpCmdWaitingRequest(DogzTrialEndBattleCS{.isWin = won}); },
    .listen = [](XwBattleUICtrl& screen) { screen.OnResult(DogzTrialEndBattleCS::MESSAGE, &ShowWonOrLost); })

// ---- The valley for two: both clients simulate the same fight
void XwDupMgr::OnDupPVEBattle(int npcId, int difficulty, Callback<> refused) {
    XwBattleManager::Ask(DoubleZoneChallengeCS{.id = npcId, .diff = difficulty}, refused);
}
static void GoTeamPVEBattle(const DoubleZoneChallengeSC& zone) {
    BattleInfo info = XwInstanceItem::Describe(XwInstanceType::E_PVE_DOUBLE,
                                               GetTeam(Formationtype::FORMATION_PVP_TEAM_PVE), true, zone.id);
    info.m_pvePlayerList = zone.players;
    info.m_seed = zone.sharedFight;  // 0 unless two players share it
    info.m_npcInfo = XwSceneDataMgr::GetNpcInfo(zone.id);
    info.m_Difficulty = zone.diff;
    XwInstanceItem::GoBattle(info);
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
            XwBattleManager::Show([reply] { GoTeamPVEBattle(reply); });
        },
        &XwBattleManager::Refused);
}

FIGHT(E_PVE_DOUBLE, .sides = FightKind::WITH_A_FRIEND, .root = "Battle/PixelTeamPveBattleRoot",
      .noAutoPlay = "BATTLE_NOT_SUPPORT_AUTO", .beginsByHand = true)
