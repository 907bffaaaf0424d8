// An update may remove rows of the config tables that saved games still refer to.
#include "FakeClock.h"
#include "Game.h"
#include "Guilds.h"
#include "RequestTest.h"
#include "SampleHousehold.h"
#include "Tables.h"
#include "Tasks.h"
#include "TestClient.h"
#include "TestLog.h"
#include "TestTable.h"
#include "World.h"
#include "XwBackpackWindow.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterPage.h"
#include "XwItemDataMgr.h"
#include "XwTaskController.h"
#include "XwTaskDataMgr.h"
#include "action_points.h"
#include "creature_growth.h"
#include "item_tables.h"
#include "items_root.h"
#include "named_items.h"
#include "named_places.h"
#include "pets_root.h"
#include "species_tables.h"
#include "task.h"
#include "task_tables.h"

namespace {

template <class Table, class Row, class Id>
void RemoveRow(const std::string& name, Table table, rec::List<Row> Table::*rows, Id Row::*id, int removed) {
    CHECK_EQ(std::erase_if(table.*rows, [&](const Row& row) { return row.*id == removed; }), 1u, name);
    WriteTable(name, table);
}

// Hands in the player's first story task, and removes the second one from the story. Returns the third one.
int RemoveStoryTask(Game& game) {
    const TaskData first = *XwTaskController::GetMainTask();
    CountTask(game.server.player, TaskKind::TALK, first.targetId);
    TestClient client{game.server, game.server.player};
    client.LogIn();
    client.Ask(CompleteTaskCS{.id = first.id});
    game.LogIn();

    XwLocalQuestCntx table = *XwTaskDataMgr::m_questCntx;
    const auto removed = XwTaskDataMgr::GetTaskItemInfo(XwTaskController::GetMainTask()->taskId);
    CHECK_EQ(removed->preQuestId, first.taskId);
    FindRow(table.m_taskList, &XwLocalTaskInfo::questId, first.taskId)->nextQuestId = removed->nextQuestId;
    RemoveRow("allQuest", table, &XwLocalQuestCntx::m_taskList, &XwLocalTaskInfo::questId, removed->questId);
    const_cast<XwLocalQuestCntx&>(GetTable<XwLocalQuestCntx>("allQuest")) = *XwTaskDataMgr::m_questCntx;
    CHECK_THROWS(XwTaskDataMgr::GetTaskItemInfo(removed->questId)->questName);
    return removed->nextQuestId;
}

}  // namespace

TEST("A player whose creature, item and story task were removed from the tables can play on") {
    constexpr int ITEM = Named::DEWBERRY_JUICE;
    Game game;
    game.server.player.Get<World>() = {.area = Named::TOWN};
    MakeAdvancedPlayer(game);
    const auto team = game.server.player.GetTeam();
    const SpeciesId species = team[0]->cardId;
    const int nextTask = RemoveStoryTask(game);
    RemoveRow("pets", *XwCharacterDataMgr::m_data, &XwLocalCharacterList::m_characterList, &XwLocalCharacterInfo::m_id,
              species);
    RemoveRow("items", *XwItemDataMgr::m_data, &XwLocalItemList::m_itemList, &XwLocalItemInfo::m_id, ITEM);
    CHECK_THROWS(XwCharacterDataMgr::GetLocalCharacter(species)->m_name);
    CHECK_THROWS(XwItemDataMgr::GetLocalItemInfo(ITEM)->m_name);

    TestLog log;
    game.StartAgain(Game::IN_THE_WORLD);
    game.Wait(3);
    CHECK_EQ(XwTaskController::GetMainTask()->taskId, nextTask);
    game.ExpectShown(XwTaskDataMgr::GetTaskItemInfo(nextTask)->questName);
    XwCharacterWindow::Create(team[0]->id);
    for (const CharacterPageInfo& page : CHARACTER_PAGES) {
        XwCharacterWindow::GetInstance()->OpenPage(page.name);
        game.Settle();
    }
    XwBackpackWindow::Create();
    game.Settle();
    for (const std::string& line : log.Take()) CHECK(line.find("absent") == line.npos, line);
}

TEST("The server tolerates creatures and guild sciences that only a newer version knows") {
    constexpr int UNKNOWN = 1, CREATURE_ID = 7;
    const FakeClock day(DateTime(2026, 5, 1, 12));
    TestLog log;
    FightRequestTest fighter;
    for (Guild& guild : GetGuilds(fighter.game.server)) guild.sciences.tecs.push_back({.tecId = UNKNOWN});
    fighter.player.cards.push_back({.id = CREATURE_ID, .cardId = UNKNOWN, .level = 5});
    FakeClock::Set(DateTime(2026, 5, 2, 12));  // the guilds study each day
    fighter.Ask(GetActionPowerCS{});
    CHECK(fighter.IsRefused(CardUpQualityCS{.cardId = CREATURE_ID}));
}
