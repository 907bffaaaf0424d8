// Automatic walking: the player gets to every target that the game leads to, from any place.
#include "Game.h"
#include "GridManager.h"
#include "PixelSceneDataMgr.h"
#include "PixelSceneMgr.h"
#include "RandomStream.h"
#include "Tasks.h"
#include "Travel.h"
#include "World.h"
#include "XwMainPlayerController.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwTaskDataMgr.h"
#include "area_tables.h"
#include "named_people.h"
#include "named_places.h"
#include "scene_root.h"
#include "task_tables.h"

using Maps = PixelSceneDataMgr;

TEST("From the entry of each area, a path leads to all NPCs, items and grass despite barriers") {
    Game game;
    XwPlayer::Instance->m_lv = 70;  // can swim
    for (const XwLocalVNAreaInfo& area : XwSceneDataMgr::GetAllCheckPointInfo()) {
        const auto map = Maps::LoadPixelMapData(std::to_string(area.m_id));
        Maps::Instance->SetCurrEnterMapData(map);
        for (const PixelMapObjectInfo& barrier : map->m_barrierInfoList)
            Maps::Instance->SetMapGridState(barrier.m_row, barrier.m_col, Maps::WalkableType::E_UNWALKABLE);
        const TilePos born{map->m_bornPoint->m_row, map->m_bornPoint->m_col};
        const auto check = [&](const PixelMapObjectInfo& what, int reach) {
            bool isReached = false;
            for (int row = -reach; row <= reach; ++row)
                for (int col = -reach; col <= reach && !isReached; ++col) {
                    const TilePos to{what.m_row + row, what.m_col + col};
                    isReached = Maps::Instance->IsCurrTileValid(to.row, to.col) &&
                                (to == born || !GridManager::FindPathByIndex(born.row, born.col, to.row, to.col,
                                                                             Maps::AStarIgnoreType::E_MAIN_PLAYER, {})
                                                    .empty());
                }
            CHECK(isReached, area.m_areaName, what.m_id, what.m_row, what.m_col);
        };
        for (const auto& person : map->m_npcInfoList) check(*person.m_npcInfo, 1);
        for (const auto& item : map->m_gatherItemInfoList) check(item, 1);
        for (const auto& item : map->m_PickUpItemInfoList) check(item, 1);
        std::set<int> grasses;  // the game leads to the first tile of each
        for (const auto& grass : map->m_grassAreaInfoList)
            if (grasses.insert(grass.m_grassAreaInfo->m_id).second) check(*grass.m_grassAreaInfo, 0);
        for (const auto& field : map->m_treasureInfoList) {
            check(*field.m_areaInfo, 0);
            for (const auto& point : field.m_itemList) check(point, 0);
        }
    }
    XwPlayer::Instance->m_lv = 1;
}

TEST("The player walks around an NPC who stands in the way") {
    Game game(Game::IN_THE_WORLD);
    game.Wait(3);
    game.Settle();
    int count = 0;
    for (const auto& npc : Maps::Instance->m_currNpcList) {
        const TilePos at = Maps::GetTileRowCol(npc->GetBasePosition());
        const auto isFree = [&](int col) {
            return Maps::Instance->IsCurrTileWalkable(at.row, col, Maps::AStarIgnoreType::E_MAIN_PLAYER, {},
                                                      Maps::WalkableType::E_GROUND_WALKABLE, false);
        };
        if (npc->GetLocalNpcInfo().m_npcCruiseMode || !isFree(at.col - 1) || !isFree(at.col + 1)) continue;
        Hero().InitPos(at.row, at.col - 1, PXDirection::E_DOWN);
        CHECK(Hero().MoveToTarget(at.row, at.col + 1), npc->GetNpcId());
        for (int i = 0; i < 300 && Hero().GetCurrCol() <= at.col; ++i) {
            game.Frames();
            CHECK(!(TilePos{Hero().GetCurrRow(), Hero().GetCurrCol()} == at), npc->GetNpcId());
        }
        WaitUntilIdle(game);
        CHECK_EQ(Hero().GetCurrCol(), at.col + 1, npc->GetNpcId());
        ++count;
    }
    CHECK(count > 1, count);
}

TEST("Rare creatures appear at places that the player can reach, and never in a door") {
    Game game;
    RandomStream dice(1);
    for (const XwLocalVNAreaInfo& area : XwSceneDataMgr::GetAllCheckPointInfo()) {
        const auto map = Maps::LoadPixelMapData(std::to_string(area.m_id));
        Maps::Instance->SetCurrEnterMapData(map);
        for (const PixelMapObjectInfo& barrier : map->m_barrierInfoList)
            Maps::Instance->SetMapGridState(barrier.m_row, barrier.m_col, Maps::WalkableType::E_UNWALKABLE);
        const TilePos born{map->m_bornPoint->m_row, map->m_bornPoint->m_col};
        for (int i = 0; i < 200; ++i) {
            const auto [column, row] = FindFreePlace(area.m_id, {}, dice);
            const auto isHere = [&, at = TilePos{row, column}](const auto& door) {
                return TilePos{door.m_row, door.m_col} == at;
            };
            CHECK(std::ranges::none_of(map->m_portalInfoList, isHere), area.m_areaName, row, column);
            CHECK((TilePos{row, column} == born) ||
                      !GridManager::FindPathByIndex(born.row, born.col, row, column,
                                                    Maps::AStarIgnoreType::E_MAIN_PLAYER, {})
                           .empty(),
                  area.m_areaName, row, column);
        }
    }
}

TEST("Gathering goes on with the item that is nearest on foot") {
    Game game;
    game.server.player.info.level = 30;
    game.server.player.Get<World>() = {.area = Named::THOUSAND_LAYERS};
    game.LogIn();
    game.Wait(3);
    game.Settle();
    const auto& buds = Maps::Instance->GetCurrMapContext()->m_gatherItemInfoList;
    const auto steps = [&](const Vec3& to) {
        const TilePos tile = Maps::GetTileRowCol(to);
        return GridManager::FindPathByIndex(Hero().GetCurrRow(), Hero().GetCurrCol(), tile.row, tile.col,
                                            Maps::AStarIgnoreType::E_MAIN_PLAYER, {})
            .size();
    };
    for (const auto& from : buds) {
        Hero().InitPos(from.m_row, from.m_col + 1, PXDirection::E_DOWN);
        const auto next = PixelSceneMgr::Instance->GetGatherItemGo(std::to_string(Named::THOUSAND_LAYERS), from.m_id);
        for (const auto& other : buds)
            CHECK(steps(next->GetPosition()) <= steps(Maps::GetTilePosition(other.m_row, other.m_col)), other.m_row);
    }
}

TEST("A player who is shut in is still led out, and is told why a place can't be reached") {
    const World nook{.area = Named::CLOUD_BED, .column = 65, .row = 32};  // behind a barrier that hasn't been cleared
    const auto come = [](Game& game, const World& at, int level) {
        game.server.player.info.level = level;
        game.server.player.Get<World>() = at;
        EndStory(game.server.player);
        game.LogIn();
        game.Wait(3);
        game.Settle();
    };
    for (const auto& [from, person, area] :
         {std::tuple{World{.area = Named::MIRROR_LAKE, .column = 18, .row = 22}, Named::TUCKER, Named::CLOUD_BED},
          {nook, Named::UPRIGHT, Named::CLOUD_BED},
          {nook, Named::AIRER, Named::QUILT_RIDGE}}) {
        Game game;
        come(game, from, 60);
        CHECK(Hero().SeekNpc(person), person);
        WaitForDialogue(game);
        CHECK_EQ(XwSceneDataMgr::Instance->m_CurrentSceneId, area);
    }
    constexpr int IN_THE_WATER = 902;
    Game game;
    come(game, {.area = Named::MIRROR_LAKE}, 20);
    for (const XwLocalAppearPet* wild : XwSceneDataMgr::GetAreaAppearPetList())  // each of them also lives on land
        CHECK(Hero().MoveToAppearGrassArea(*wild), wild->m_id);
    CHECK(!Hero().SeekGrass(IN_THE_WATER));
    game.ExpectShown("要下水，还差一枚风叶扣。");
}

TEST("Areas that the story hasn't opened can't be entered, but players inside can leave") {
    for (const auto& [from, to, arrives] : {std::tuple{Named::TOWN, Named::INSIDE_THE_BELL, Named::TOWN},
                                            {Named::INSIDE_THE_BELL, Named::TOWN, Named::TOWN},
                                            {Named::CLOUD_BED, Named::QUILT_RIDGE, Named::QUILT_RIDGE}}) {
        Game game;
        game.server.player.Get<World>() = {.area = from};
        game.LogIn();
        game.Wait(3);
        game.Settle();
        Travel::SendTransmitMessage(to, {}, to);  // like a door
        game.Settle();
        CHECK_EQ(game.Shows("那边的路还没通。"), from == arrives);
        game.Wait(3);
        game.Settle();
        CHECK_EQ(XwSceneDataMgr::Instance->m_CurrentSceneId, arrives);
        CHECK_EQ(game.server.player.Get<World>().area, arrives);
        CHECK(XwMainPlayerController::m_finishTransmit);
    }
}

TEST("No story task leads to an area that is still closed") {
    constexpr int MAIN = 1;
    for (const XwLocalTaskInfo& task : XwTaskDataMgr::m_questCntx->m_taskList) {
        const auto grass = XwSceneDataMgr::GetGrassInfo(task.conditionArgs2);  // where the wanted creature lives
        for (const int area : {int(task.questBlockId), grass ? int(grass->m_belongCheckPoint) : 0}) {
            const auto info = task.questType == MAIN ? XwSceneDataMgr::GetAreaInfo(area) : nullptr;
            const auto door =
                info && info->m_unlockCondition ? XwSceneDataMgr::GetUnLockCondition(info->m_unlockCondition) : nullptr;
            CHECK(!door || (task.questId > door->m_taskId && task.questNeedLv >= door->m_lvCondition), task.questName);
        }
    }
}
