// The client's data of the player's creatures: updates, levels, sorting, teams, evolutions.
#include "Creatures.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "RequestTest.h"
#include "TestTable.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "errand.h"
#include "formations.h"
#include "game_session.h"
#include "mines.h"
#include "named_creatures.h"

using Mgr = XwCharacterDataMgr;

namespace {

struct Events {
    Events() { Messenger::AddListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, this, &Events::OnUpdated); }
    ~Events() { Messenger::RemoveListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, this, &Events::OnUpdated); }
    void OnUpdated(const Card& card) { heard += "updated " + std::to_string(card.id); }
    std::string heard;
};

Card Make(CreatureId id, SpeciesId petId, int level = 1, int star = 1) {
    return {.id = id, .cardId = petId, .level = level, .star = star};
}
std::string Ids(const Mgr::Cards& cards) {
    std::string ids;
    for (const CardPtr& card : cards) ids += (ids.empty() ? "" : " ") + std::to_string(card->id);
    return ids;
}
void Own(const std::vector<Card>& cards) {
    Mgr::ClearServerData();
    Mgr::SetPbCharacterList(cards);
}

}  // namespace

TEST("Updates by the server change the same creature object, and keep its lock and gender") {
    Mgr::ClearServerData();
    Events first;
    Card card = Make(1, Named::LEAFWRAP, 5);
    card.locked = true;
    card.gender = 2;
    card.buff = {{3001}};
    Mgr::SetPbCharacterList({card, Make(2, Named::REEDHAT)});
    CHECK_EQ(first.heard, "");

    const CardPtr held = Mgr::GetPbCard(1);
    Events later;
    Mgr::SetPbCharacterList({Make(1, Named::GREENCLOAK, 6), Make(3, Named::LEAFWRAP)});
    CHECK_EQ(later.heard, "updated 1");
    CHECK(held == Mgr::GetPbCard(1) && held->cardId == Named::GREENCLOAK && held->level == 6 && held->buff.empty());
    CHECK(held->locked && held->gender == 2);

    Mgr::UpdateCardByFetter({Make(9, Named::LEAFWRAP), Make(2, Named::REEDHAT, 8)});
    CHECK(!Mgr::GetPbCard(9) && Mgr::GetPbCard(2)->level == 8);
    Mgr::RemovePbCard(2);
    CHECK_EQ(Ids(Mgr::Instance->m_pbCharacterList), "1 3");
    Mgr::ClearServerData();
}

TEST("The levels of bonds are updated one by one, and full ones are recognised") {
    Mgr::ClearServerData();
    CHECK(Mgr::IsFetterIntimacyFull(1) && Mgr::GetFetterSkillLv(1) == 0);
    Mgr::UpdateFetterIntimacyList({.csinfos = {{.groupId = 1, .value = 40, .level = 2}}});
    Mgr::UpdateFetterIntimacyList({.csinfos = {{.groupId = 1, .value = 60, .level = 3}, {.groupId = 2, .value = 100}}});
    CHECK_EQ(Mgr::Instance->m_fetterIntimacyList.size(), 2u);
    CHECK(!Mgr::IsFetterIntimacyFull(1) && Mgr::IsFetterIntimacyFull(2) && Mgr::GetFetterSkillLv(1) == 3);
    Mgr::ClearServerData();
}

TEST("Experience raises a creature's level step by step, up to its cap") {
    const TestFolder folder;
    WriteTable("pets", XwLocalCharacterList{
                           .m_characterList = {{.m_id = 1, .m_improvementCond = 1}},
                           .m_lvExpList = {{1, 10}, {2, 20}, {3, 40}, {4, 80}},
                           .m_improveCondList = {{.m_conditionId = 1, .m_needExpList = {10, 20, 40, 80, 160}}}});
    struct Case {
        int playerLv, lv, exp, given, newLv, newExp;
        float gained;
    };
    for (const Case& c : {Case{4, 1, 5, 4, 1, 9, 1.9f - 1.5f},
                          {4, 1, 5, 5, 2, 0, .5f},
                          {4, 1, 0, 70, 4, 0, 3},
                          {3, 1, 0, 999, 3, 40, 3},
                          {3, 4, 7, 999, 4, 7, 0},
                          {9, 3, 0, 999, 4, 80, 2}}) {
        XwPlayer::Instance->m_lv = c.playerLv;
        Card card{.exp = c.exp, .level = c.lv};
        CHECK_EQ(Mgr::NewLevelUp(card, c.given), float(c.newLv - c.lv), c.given);
        CHECK(card.level == c.lv && card.exp == c.exp);
        CHECK_EQ(Mgr::LevelUp(card, c.given), c.gained, c.given);
        CHECK(card.level == c.newLv && card.exp == c.newExp);
    }

    Card fed{.cardId = 1, .strengthenExp = 5, .strengthenLevel = 0};
    CHECK_EQ(Mgr::SimuImproveLvUp(fed, 35).m_percent, 1.75f);  // 5 to the first level, 20 to the second, 10 of 40
    CHECK(fed.strengthenLevel == 0);
    CHECK_EQ(Mgr::ImproveLvUp(fed, 35).m_currExp, 10);
    CHECK(fed.strengthenLevel == 2 && Mgr::GetImproveCurrNeedExp(fed) == 40);
    CHECK_EQ(Mgr::ImproveLvUp(fed, 9999).m_percent, 3.f);
    CHECK(fed.strengthenLevel == 5 && fed.strengthenExp == 0 && Mgr::ImproveLvUp(fed, 5).m_percent == 0);
    XwPlayer::Instance->m_lv = 0;
    ConfigTables::InvalidateAll();
}

TEST("Sorting always gives the same order, with equal creatures side by side") {
    const TestFolder folder;
    WriteTable("pets",
               XwLocalCharacterList{.m_characterList = {{.m_id = 1, .m_rare = 1, .m_petRank = 1, .m_serise = 1},
                                                        {.m_id = 2, .m_rare = 2, .m_petRank = 2, .m_serise = 1},
                                                        {.m_id = 3, .m_rare = 2, .m_petRank = 1, .m_serise = 2}}});
    Own({Make(1, 1, 5, 3), Make(2, 3, 5, 2), Make(3, 1, 5, 1), Make(4, 2, 9, 1), Make(5, 1, 5, 3)});
    const Mgr::Cards& cards = Mgr::Instance->m_pbCharacterList;
    const char* expected[] = {"4 1 5 3 2", "4 2 1 5 3", "4 1 5 3 2", "1 5 2 4 3",
                              "2 3 5 1 4", "3 5 1 2 4", "2 3 5 1 4", "3 4 2 5 1"};
    for (int type = 0; type < 8; ++type) CHECK_EQ(Ids(Mgr::SortCardListBySortType(type, cards)), expected[type], type);
    CHECK_EQ(Ids(Mgr::SortCardListBySortType(8, cards)), "1 2 3 4 5");
    Mgr::ClearServerData();
    ConfigTables::InvalidateAll();
}

TEST("A team is parsed from any text, arranged in a copy, and changed when the server agrees") {
    using Teams = XwTeamsData;
    Singletons::DestroyAll();
    Own({Make(11, Named::LEAFWRAP), Make(12, Named::REEDHAT), Make(13, Named::RINGSTONE)});
    auto& main = Teams::Instance->m_pveTeamInfo;
    for (const char* text : {"11,12,0,0,0,0", "11,12,0,0,0,0,", "", ",,,", "11,x"}) {
        Teams::ParseFormationInfo(main, "11,12,0,0,0,0");
        Teams::ParseFormationInfo(main, text);
        CHECK_EQ(Ids(Teams::GetPveTeamCardList()), std::string(text) == "11,x" ? "11" : "11 12", text);
    }
    Teams::SetTeams({.formations = {{1, "11,99,12,0,0,0"}}, .usePVEFormation = true});
    CHECK_EQ(Ids(Teams::GetPveTeamCardList()), "11 12");  // the player has no 99
    Teams::UpdateCacheData(Teams::E_TYPE_PVE, 2, 13);
    CHECK(main.IsChanged() && !main.Contains(13) && main.PackData().info == "11,13,12,0,0,0");
    CHECK_EQ(Teams::Instance->m_pvpTeamInfo.PackData().info, "11,13,12,0,0,0");  // the arena's team follows
    Teams::UpdateAllRealData();
    CHECK(!main.IsChanged() && main.Contains(13));
    CHECK_EQ(main.PackData(Mgr::Instance->m_pbCharacterList).info, "11,12,13,0,0,0,");

    CHECK(Mgr::IsAllFormationing(*Mgr::GetPbCard(13)) && !Mgr::IsConsumable(*Mgr::GetPbCard(13)));
    Teams::ParseFormationInfo(main, "11,0,0,0,0,0");
    Teams::ParseFormationInfo(Teams::Instance->m_pvpTeamInfo, "11,0,0,0,0,0");
    CHECK(Mgr::IsConsumable(*Mgr::GetPbCard(13)));
    XwTeamsData::SetFormation(Formationtype::FORMATION_MINE, "0,0,13");
    CHECK(Mgr::IsAllFormationing(*Mgr::GetPbCard(13)));
    Mgr::GetPbCard(12)->locked = true;
    CHECK(!Mgr::IsConsumable(*Mgr::GetPbCard(12)));
    Singletons::DestroyAll();
}

TEST("A new player's first creature is healthy and leads the team; bad teams are refused") {
    Game game;
    game.skipsSyncCheck = true;
    HttpMgr::HttpCmdRequest(SelectRoleCS{.selectedFormationIds = {Named::RINGSTONE}});
    game.Settle();
    const auto team = XwTeamsData::GetPveTeamCardList();
    CHECK_EQ(team.size(), 1u);
    const Card first = *team.at(0);
    CHECK(first.cardId == Named::RINGSTONE && first.level == 5 && first.hp == Mgr::GetCharacterAbility(first).m_hp);
    CHECK(first.hp > 0 && Mgr::IsPveStateMax());
    CHECK_EQ(game.server.player.GetTeam(2).size(), 1u);  // the arena's team follows

    const auto change = [&](const std::string& info) {
        XwTeamsData::ParseFormationInfo(XwTeamsData::Instance->m_pveTeamInfo, "0,0,0,0,0,0");
        HttpMgr::HttpCmdRequest(UpdateFormationCS{.formations = {{1, info}}});
        game.Settle();
        return game.server.player.formations.at(0).info;
    };
    const std::string alone = std::to_string(first.id) + ",0,0,0,0,0",
                      second = "0," + std::to_string(first.id) + ",0,0,0,0";
    CHECK_EQ(change(second), second);
    CHECK(XwTeamsData::Instance->m_pveTeamInfo.Contains(first.id));
    for (const std::string& bad :
         {std::string("0,0,0,0,0,0"), std::string("77"), alone + "," + std::to_string(first.id)})
        CHECK_EQ(change(bad), second, bad);
}

TEST("Teams, errands and mines are refused if they have more creatures than places, the main team if it is empty") {
    FightRequestTest fighter;
    Player& player = fighter.player;
    player.info.level = 100;
    while (player.cards.size() < 14) player.cards.push_back(MakeCreature(fighter.game.server, Named::LEAFWRAP, 20));
    const auto pick = [&](size_t count, size_t from = 0) {
        rec::List<CreatureId> ids;
        for (; ids.size() < count; ++from) ids.push_back(std::as_const(player).cards[from].id);
        return ids;
    };
    const auto lineUp = [&](int type, size_t count) {
        std::string team;
        for (const CreatureId id : pick(count)) team += std::to_string(id) + ",";
        return UpdateFormationCS{.formations = {{type, team}}};
    };
    const struct {
        AnyRequest fits, isTooMuch;
    } places[] = {
        {lineUp(TeamType::E_TYPE_PVE, 6), lineUp(TeamType::E_TYPE_PVE, 7)},
        {lineUp(TeamType::E_TYPE_RoYAL, 3), lineUp(TeamType::E_TYPE_RoYAL, 4)},
        {startSendTaskCS{.sendTaskId = 1, .cardIdList = pick(6)},
         startSendTaskCS{.sendTaskId = 1, .cardIdList = pick(7)}},
        {BeginMinerCS{.id = 1, .mineCardsList = pick(3, 10)}, BeginMinerCS{.id = 1, .mineCardsList = pick(4, 10)}}};
    for (const auto& place : places) {
        CHECK(fighter.IsRefused(place.isTooMuch), &place - places);
        CHECK(!fighter.IsRefused(place.fits), &place - places);
    }
    CHECK(fighter.IsRefused(
        UpdateFormationCS{.formations = rec::List<Formation>(1000, {.type = TeamType::E_TYPE_RoYAL})}));
    CHECK(fighter.IsRefused(UpdateFormationCS{.formations = {{TeamType::E_TYPE_PVE, "0,0,0,0,0,0,0"}}}));
}

TEST("Taking creatures off the main team leaves no gap, and the last one has to stay") {
    Game game;
    for (int i = 0; i < 3; ++i) game.server.player.cards.push_back(MakeCreature(game.server, Named::RINGSTONE, 5));
    game.LogIn();
    XwTeamsData::SavePveTeam(Mgr::Instance->m_pbCharacterList);
    game.Settle();
    const auto team = XwTeamsData::GetPveTeamCardList();
    CHECK_EQ(team.size(), 3u);
    CHECK_EQ(XwTeamsData::TakeOffPveTeam({}), XwTeamsData::NOT_IN_TEAM);
    CHECK_EQ(XwTeamsData::TakeOffPveTeam(team), XwTeamsData::WOULD_BE_EMPTY);
    CHECK_EQ(XwTeamsData::TakeOffPveTeam({team[0]}), XwTeamsData::SENT);
    game.Settle();
    const auto left = XwTeamsData::GetPveTeamCardList();
    CHECK(left.size() == 2 && left[0] == team[1] && left[1] == team[2]);
}

TEST("A contest uses the first creatures of the main team until it is given its own team") {
    constexpr auto ROYAL = TeamType::E_TYPE_RoYAL, MAIN = TeamType::E_TYPE_PVE;
    Game game;
    for (int i = 0; i < 9; ++i) game.server.player.cards.push_back(MakeCreature(game.server, Named::RINGSTONE, 5));
    const auto arrange = [&](TeamType type, std::vector<int> places) {
        std::string info;
        for (const int place : places) info += std::to_string(game.server.player.cards[size_t(place)].id) + ",";
        HttpMgr::HttpCmdRequest(UpdateFormationCS{.formations = {{type, info}}});
        game.Settle();
        Strings team;
        for (const CardPtr& card : XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_ROYAL).GetCards())
            team.push_back(std::to_string(card->id - game.server.player.cards[0].id));
        return team;
    };
    game.LogIn();
    CHECK_EQ(arrange(MAIN, {0, 1, 2, 3}), (Strings{"0", "1", "2"}));
    CHECK_EQ(arrange(ROYAL, {0, 1, 2}), (Strings{"0", "1", "2"}));  // saved without a change
    CHECK_EQ(arrange(MAIN, {4, 1}), (Strings{"4", "1"}));
    CHECK_EQ(game.server.player.Summary().fightingCapacity, XwTeamsData::GetTeamsCombatPower(MAIN));
    CHECK_EQ(arrange(ROYAL, {3, 2, 0}), (Strings{"3", "2", "0"}));
    CHECK_EQ(arrange(MAIN, {1, 0, 2}), (Strings{"3", "2", "0"}));

    arrange(TeamType::E_TYPE_PVP, {4});
    const auto countDefenders = [&] { return game.server.player.GetTeam(TeamType::E_TYPE_PVP).size(); };
    CHECK_EQ(countDefenders(), 1u);
    HttpMgr::HttpCmdRequest(EasyShuttleOfExitFormationCS{.petId = game.server.player.cards[4].id});
    game.Settle();
    CHECK_EQ(countDefenders(), 3u);  // the arena has no team of its own left

    arrange(TeamType::E_TYPE_PREAK, {0, 1, 2, 3, 4, 5, 6, 7, 8});  // for three rounds
    CHECK_EQ(game.server.player.GetTeam(TeamType::E_TYPE_PREAK).size(), 9u);
}

TEST("Lines of evolutions can branch, and end with forms that aren't revealed") {
    const TestFolder folder;
    // 1 evolves to 2, which evolves to 3. 4 branches off 2 and has two hidden forms ahead. 5 doesn't evolve.
    WriteTable("pets", XwLocalCharacterList{.m_characterList = {{.m_id = 1, .m_superiorId = 2},
                                                                {.m_id = 2, .m_superiorId = 3},
                                                                {.m_id = 3},
                                                                {.m_id = 4, .m_nextPetShow = 2, .m_prePetId = 2},
                                                                {.m_id = 5}}});
    using Line = std::vector<SpeciesId>;
    using Pair = std::pair<SpeciesId, SpeciesId>;
    using Choice = std::pair<SpeciesId, Line>;
    const SpeciesId secret = Mgr::UNKNOWN_PET;
    for (const int id : {1, 2, 3}) CHECK_EQ(Mgr::GetPetModeEvolutionList(SpeciesId(id)), (Line{1, 2, 3}), id);
    CHECK_EQ(Mgr::F_GetAllPetModeNameList(2), (Line{1, 2, 3}));
    const Line branch = Mgr::F_GetAllPetModeNameListByBranchId(4);
    CHECK_EQ(branch, (Line{1, 2, 4, secret, secret}));
    CHECK(Mgr::IsHaveBranchId(branch) == Pair(4, 2) && Mgr::IsHaveBranchId({1, 2, 3}) == Pair());
    CHECK(Mgr::F_IsBranchCard(2, branch) && !Mgr::F_IsBranchCard(1, branch));
    CHECK(Mgr::F_GetBranchList(1, branch) == Choice(2, Line{4}) &&
          Mgr::F_GetBranchList(4, branch) == Choice(2, Line{}));
    CHECK(Mgr::GetPetModeEvolutionList(9).empty() && Mgr::GetPetModeEvolutionList(5) == Line{5});
    CHECK_EQ(Mgr::GetLocalHighestCharacter(*Mgr::GetLocalCharacter(SpeciesId(1))).m_id, 3);
    ConfigTables::InvalidateAll();
}

TEST("Prices and steps of growth depend on whether the creature has awakened again") {
    const TestFolder folder;
    Texts::Replace("STAR_NODE_MAX = 3,4,5,6");
    XwLocalCharacterList table;
    for (const auto& [times, item, again] : {std::tuple(1, 11, false), {5, 12, false}, {10, 13, true}})
        table.m_characterResetList.push_back({.m_resetTimes = times,
                                              .m_resetItemList = {{item, 1}},
                                              .m_resetStage = item - 10,
                                              .m_resetMin = times,
                                              .m_resetMax = times + 10,
                                              .m_isAwakenAgain = again});
    table.m_zCrystalSlotList = {{1, {10, 30, 50}}};
    WriteTable("pets", table);
    for (const auto& [count, item] :
         std::map<int, int>{{0, 0}, {1, 11}, {4, 11}, {5, 12}, {9, 12}, {10, 13}, {99, 13}}) {
        const auto* price = Mgr::GetResetItemList(count);
        CHECK_EQ(price ? price->at(0).m_itemId : 0, item, count);
    }
    Card card;
    CHECK_EQ(Mgr::GetCurrCharacterMaxReset(card), 15);
    CHECK_EQ(Mgr::GetResetAblityValueStage({15, 15}, card), 2);
    CHECK_EQ(Mgr::GetResetAblityValueStage({1, 99}, card), 1);
    CHECK_EQ(Mgr::GetResetAblityValueStage({0, 99}, card), 0);
    card.awakenAgain = true;
    CHECK_EQ(Mgr::GetCurrCharacterMaxReset(card), 20);
    for (const auto& [star, nodes] : std::map<int, int>{{0, 0}, {1, 3}, {2, 4}, {4, 6}, {8, 6}, {9, 0}}) {
        CHECK_EQ(Mgr::GetCurrStarMaxNode(star, false), nodes, star);
        CHECK_EQ(Mgr::GetCurrStarMaxNode(star, true), 6, star);
    }
    for (const auto& [lv, next, needed] : {std::tuple(9, 1, 10), {30, 3, 50}, {50, -1, -1}}) {
        XwPlayer::Instance->m_lv = lv;
        CHECK(Mgr::GetNextLockZCrystalPos(1) == next && Mgr::GetNextLockZCrystalNeedLv(1) == needed);
        CHECK_EQ(Mgr::IsZCrystalSlotUnLock(1, 2), lv >= 30, lv);
    }
    XwPlayer::Instance->m_lv = 0;
    ConfigTables::InvalidateAll();
}
