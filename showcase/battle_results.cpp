// The results of battles, opened by replies of the server.
#include "HttpMgr.h"
#include "KitGrid.h"
#include "Messenger.h"
#include "Pvp.h"
#include "PvpKind.h"
#include "SampleBattle.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwBattleResultCharacterItem.h"
#include "XwCharacterDataMgr.h"
#include "XwPVPRoadMuseumDataMgr.h"
#include "XwPlayer.h"
#include "XwRealPvpDataMgr.h"
#include "XwTeamsData.h"
#include "arena.h"
#include "catching_zone.h"
#include "live_fight_matching.h"
#include "masters.h"
#include "named_creatures.h"
#include "named_currencies.h"

namespace {

template <class T>
void End(Show& show, int type, bool won, const T& record, bool isPeak = false) {
    OwnCreatures(isPeak ? 9 : 12);
    XwRealPvpDataMgr::Instance->m_infos = {.score = 1004, .level = 2, .isSettlementTime = true};
    XwRealPvpDataMgr::Instance->m_peak = {.score = 1204, .level = 7};
    XwRealPvpDataMgr::Instance->m_jdlsData = {.winNum = 4, .defeatNum = 1};
    XwPVPRoadMuseumDataMgr::Instance->m_GymInfo = {.score = 1000};
    SampleBattle battle(type);
    auto& info = XwBattleDataMgr::m_currInstanceInfo;
    info.m_isTeamRoundBattle = isPeak;
    info.m_playerCardList =
        isPeak ? XwCharacterDataMgr::Instance->m_pbCharacterList : XwTeamsData::GetPveTeamCardList();
    XwTeamsData::SetOldTeamCardList(info.m_playerCardList);
    HttpMgr::HttpCmdRequest(ArenaInfoCS{});  // the arena score before the fight
    show.Settle();
    info.m_enemyPetId = Named::CONE_FOX;
    XwBattleDataMgr::now.m_battleIsWin = won;
    show.player.Push(record);
    show.Poll();
    std::vector<Card> later;
    for (const CardPtr& card : info.m_playerCardList) {
        later.push_back(*card);
        later.back().exp += 40;
    }
    if (won) ++later.front().level;
    Messenger::Broadcast(XwMacro::PetTeam_ExpUpdate, later);
    show.WaitFor(Text("BATTLE_RS_BACK"));  // comes after the new levels
    show.Wait(0.5f);
}

const PVPBattleResult LOST_FIGHT{.result = PvpResult::LOST, .level = 1, .score = 994, .medal = 82, .battleType = REAL};

}  // namespace

SHOWCASE("battle-won", "the result of a won battle against a trainer") {
    XwBattleDataMgr::m_battleRewardList = {{.itemId = Named::GOLD, .itemCount = 320},
                                           {.itemId = Named::EXPERIENCE, .itemCount = 45}};
    End(show, XwInstanceType::E_TYPE_NPC, true, PassLevelSC{.score = 2, .starInfo = {1, 0, 1}});
}
SHOWCASE("battle-gains", "the rows that show the experience of creatures after a battle") {
    const Ref<KitGrid> rows = show.Window("Showcase/Gains")->GetBelow<KitGrid>();
    rows->Fill<XwBattleResultCharacterItem>("Battle/BattleResultCharacterItem", std::vector{12, 30, 99},
                                            [](XwBattleResultCharacterItem& row, int level) {
                                                const Card before = SampleCreature(Named::CONE_FOX, level);
                                                Card now = before;
                                                now.level += level < 99;
                                                now.exp = 20;
                                                row.SetInfo(before, now, 320, level == 12 ? 2 : -1);
                                            });
    show.Wait(1);
}
SHOWCASE("battle-zone", "the result of a battle in the catching zone") {
    End(show, XwInstanceType::E_SAFARI_TYPE, true, EndHuntingBattleSC{.isWin = true, .score = 3});
}
SHOWCASE("battle-lost", "the result of a lost battle against a trainer") {
    End(show, XwInstanceType::E_TYPE_NPC, false, PassLevelSC());
}
SHOWCASE("battle-mine", "the result of a raid on another player's mine") {
    End(show, XwInstanceType::E_MINE_FIGHT, true,
        PassLevelSC{.score = 3, .reward = {{.itemId = Named::ORE, .itemCount = 2}}});
}
SHOWCASE("battle-arena", "the result of a fight in the arena") {
    show.player.Get<PvpSeasons>().kinds[ARENA].score = 427;
    End(show, XwInstanceType::E_PVP, true, EndChallengeSC{.level = 4, .score = 455, .glory = 103});
}
SHOWCASE("battle-pvp", "the result of a live fight against another player") {
    End(show, XwInstanceType::E_REAL_PVP, false, LOST_FIGHT);
}
SHOWCASE("battle-peak", "the result of a peak fight, which has three teams") {
    End(show, XwInstanceType::E_REAL_PVP, false,
        PVPBattleResult{.result = PvpResult::LOST, .level = 6, .score = 1194, .medal = 81, .battleType = REAL}, true);
}
SHOWCASE("battle-friend", "the result of a friendly fight") {
    End(show, XwInstanceType::E_REAL_PVP, true, PVPBattleResult{.result = PvpResult::WON, .battleType = FRIENDLY});
}
SHOWCASE("battle-museum", "the result of a fight in the road museum") {
    End(show, XwInstanceType::E_REAL_PVP, true,
        PVPBattleResult{.result = PvpResult::WON, .score = 1020, .battleType = GYM});
}
SHOWCASE("battle-balance", "the result of a balance battle") {
    End(show, XwInstanceType::E_REAL_PVP, false,
        PVPBattleResult2{.battleType = BALANCE,
                         .items = {{.playerId = XwPlayer::Instance->GetId(), .result = PvpResult::LOST}}});
}
