#include "Creatures.h"
#include "Game.h"
#include "Guilds.h"
#include "Keys.h"
#include "KitSprite.h"
#include "OpenUIStyle.h"
#include "PetHomeLandSysMgr.h"
#include "Tasks.h"
#include "Travel.h"
#include "World.h"
#include "WorldMapWindow.h"
#include "XwAreaCreatures.h"
#include "XwCharacterDataMgr.h"
#include "XwCommonRewardWindow.h"
#include "XwElfCenterHomeFindRun.h"
#include "XwMainPlayerController.h"
#include "XwMapWindow.h"
#include "XwSceneDataMgr.h"
#include "XwUIDataMgr.h"
#include "encounter_tables.h"
#include "named_items.h"
#include "named_places.h"

namespace {

struct Traveller : Game {
    explicit Traveller(int area, bool isFree) {
        server.player.Get<World>() = {area};
        if (isFree) EndStory(server.player);
        LogIn();
        Wait(3);
        Settle();
    }
    std::string Area() { return Text("WorldMapWindow(Clone)/Area"); }
};

}  // namespace

TEST("The world map selects a room's town, lists its rooms, and doesn't select closed areas") {
    Traveller game(Named::TOWN, false);
    WorldMapWindow::Create(Named::BELL_SHOP_BACK_ROOM);
    game.Settle();
    CHECK_EQ(game.Area(), "橡铃镇");
    game.ExpectTextShown("MAP_NO_CREATURES");
    game.TapText("MAP_ROOMS");
    CHECK(game.Shows("听铃铺里屋") && game.Shows("许婆婆家"));
    game.TapAt("Points/" + std::to_string(Named::SOFT_SLOPE));
    CHECK_EQ(game.Area(), "橡铃镇");
    CHECK_EQ(game.server.Count(GetPetIllustrationsCS::MESSAGE), 1);

    game.TapText("MAP_OF_AREA");  // the detailed map of the player's area
    game.Settle();
    game.TapText("MAP_GO");
    CHECK(XwMainPlayerController::m_self->CheckState(XwCharacterControllerBase::CharacterState::ASTAR_PATH_FINDING));

    WorldMapWindow::Create(Named::CATCHING_ZONE);  // isn't on the world map
    game.Settle();
    CHECK_EQ(game.Area(), "橡铃镇");
}

TEST("The link to wild creatures shows the nearest grass; going there closes the other windows") {
    Traveller game(Named::FERRY, true);
    game.Open("XwLearningMachine");
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_WILD_CATCH);
    game.Settle();
    CHECK_EQ(game.Area(), "响麦地");
    game.TapText("MAP_GO_THERE");
    game.Wait(3);
    game.Settle();
    CHECK_EQ(XwSceneDataMgr::Instance->m_CurrentSceneId, Named::BARLEY_FIELD);
    CHECK(!game.Shows("进草里走走"));
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_WILD_CATCH);
    game.TapText("MAP_GO_THERE");
    game.ExpectTextShown("UNABLE_TRANSMIT_TIPS");

    Travel::EnterHomeLand(1, 0);
    game.Settle();
    game.Wait(3);
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_WILD_CATCH);
    game.Settle();
    CHECK_EQ(game.Area(), "响麦地");  // the area from which the player has come home
    game.TapText("MAP_GO_THERE");
    game.Wait(3);
    game.Settle();
    CHECK(!PetHomeLandSysMgr::m_inHomeLandSys);

    Travel::TransmitToTargetForSceneId(Named::GUILD_YARD);
    game.Settle();
    game.Wait(3);
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_WILD_CATCH);
    game.Settle();
    CHECK_EQ(game.Area(), "软草坡");  // the guild's yard isn't on the map
}

TEST("The reward for meeting all creatures of an area can be taken once") {
    Traveller game(Named::SOFT_SLOPE, true);
    game.skipsSyncCheck = true;
    const auto take = [&] {
        XwMapWindow::GuildWarCreate()->OpenMapCity();
        game.Settle();  // lists the area's creatures without another tap
        game.TapText("MAP_REWARD");
    };
    take();
    game.ExpectTextShown("TASK_UNENABLE");
    XwMapWindow::CloseWindow();
    XwCommonRewardWindow::DestroyWindow();

    for (const XwLocalAppearPet* wild : XwSceneDataMgr::GetPetAppearData(Named::SOFT_SLOPE))
        game.server.player.cards.push_back(
            {.id = CreatureId(wild->m_id), .cardId = XwCharacterDataMgr::GetLocalEnemyInfo(wild->m_id)->m_petId});
    game.server.player.Get<World>().rewarded = {Named::TOWN};
    const int before = game.server.player.CountItem(Named::GRASS_BELL);
    take();
    game.TapText("TASK_CANGET");
    CHECK_EQ(game.server.player.CountItem(Named::GRASS_BELL), before + 10);
    game.TapText("MAP_REWARD");
    game.ExpectTextShown("REWARD_ALREADY_RECEIVED");
}

TEST("The map marks people and where a unique creature lives, and leads there") {
    Traveller game(Named::MIRROR_LAKE, true);
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    game.Settle();
    std::set<std::string> marks;
    for (const Ref<Object>& mark : game.Find("AreaPage/*/*/Mark"))
        marks.insert(mark->Get<KitSprite>()->GetSpriteName());
    CHECK_EQ(marks, (std::set<std::string>{"npc", "other_player", "self"}));
    game.TapAt("AreaPage/*/*/Places/MythicalAnimalsTips(Clone)/*");
    game.ExpectShown("钟鲸");
    game.TapText("MAP_GO");
    CHECK(!XwMapWindow::Instance);
    CHECK(XwMainPlayerController::m_self->CheckState(XwCharacterControllerBase::CharacterState::ASTAR_PATH_FINDING));
}

TEST("The map leads to a creature in the shown area, even if it also lives elsewhere") {
    constexpr int NEEDLE_BUG = 170101052;
    Traveller game(Named::MIRROR_LAKE, true);
    game.server.player.info.level = 70;                                             // high enough to swim
    game.server.player.cards.push_back(MakeCreature(game.server, NEEDLE_BUG, 17));  // known creatures are listed first
    game.LogIn();
    game.Wait(3);
    game.Settle();
    XwMapWindow::GuildWarCreate()->OpenMapCity();
    game.Settle();
    game.TapAt("IllustratedBooksItem(Clone)/GreenButton");
    CHECK(!XwMapWindow::Instance);
    WaitUntilIdle(game);
    game.ExpectTextShown("TASK_REACH");
    CHECK_EQ(XwSceneDataMgr::Instance->m_CurrentSceneId, Named::MIRROR_LAKE);
}

TEST("A player who stands where a creature lives isn't led elsewhere, and sees it in the list") {
    constexpr int SMALLER_FIELD = 402;
    Traveller game(Named::BARLEY_FIELD, true);
    CHECK(Hero().SeekGrass(SMALLER_FIELD));
    WaitUntilIdle(game);
    const auto getTile = [] { return std::pair(Hero().GetCurrRow(), Hero().GetCurrCol()); };
    const auto at = getTile();
    for (const auto& entry : XwAreaCreatures(Named::BARLEY_FIELD, {}).entries) {
        CHECK(Hero().MoveToAppearGrassArea(*entry.wild));
        WaitUntilIdle(game);
        CHECK(getTile() == at, entry.species->m_name);
        CHECK(game.Shows(entry.species->m_name), entry.species->m_name);
    }
    XwElfCenterHomeFindRun::Create(XwAreaCreatures(Named::BARLEY_FIELD, {}).entries.at(0).species->m_id);
    game.TapAt(std::to_string(Named::BARLEY_FIELD));
    game.ExpectTextShown("UNABLE_TRANSMIT_TIPS");
}

TEST("An area's name on the map opens its description, and leads there if the area is open") {
    for (const bool isFree : {false, true}) {
        Traveller game(Named::SOFT_SLOPE, isFree);
        XwMapWindow::GuildWarCreate();
        game.Settle();
        game.Tap("响麦地");
        game.ExpectShown("稻草人每天换帽子，没人看见是谁换的。");
        game.Wait(1);
        Keys::Press("Enter");
        game.Wait(3);
        game.Settle();
        CHECK_EQ(XwSceneDataMgr::Instance->m_CurrentSceneId, isFree ? Named::BARLEY_FIELD : Named::SOFT_SLOPE);
    }
    Traveller game(Named::SOFT_SLOPE, true);
    XwMapWindow::GuildWarCreate();
    game.Settle();
    game.Tap("软草坡");
    game.TapText("MAP_GO_THERE");
    game.ExpectTextShown("UNABLE_TRANSMIT_TIPS");
}

TEST("The link to the guild war shows its nearest place, even from far away") {
    Traveller game(Named::QUILT_RIDGE, true);
    JoinGuild(game.server, GetGuilds(game.server).front(), game.server.player.info.id);
    game.Poll();
    game.Open("XwGuild");
    game.TapText("GUILD_WAR_MAP");
    game.TapAt("GuildWar");
    game.ExpectTextShown("GUILD_WAR_FIGHT");
}
