// Teams of two and their valley, and other fights against the game.
#include "Battles.h"
#include "Bots.h"
#include "HttpMgr.h"
#include "MythicalAnimalTrial.h"
#include "PriceType.h"
#include "SafariWin.h"
#include "SampleCreatures.h"
#include "Show.h"
#include "Showcase.h"
#include "Tasks.h"
#include "World.h"
#include "XwAnimalTrialWindows.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMapWindow.h"
#include "XwDupWindows.h"
#include "XwInstanceDataMgr.h"
#include "XwPhantomTowerWindow.h"
#include "XwPvePrePareWindow.h"
#include "XwSweep.h"
#include "XwTeamInfoPanel.h"
#include "XwTeamLists.h"
#include "XwTreasure.h"
#include "XwTreasureShop.h"
#include "XwUISystem.h"
#include "friends.h"
#include "masters.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "team_party.h"
#include "valley_for_two.h"
#include "xwSendTaskMain.h"

namespace {

constexpr int NEIGHBOUR = 900003;

void LogIn(Show& show, int area = 0) {
    show.player.info.level = 40;
    for (int64_t id = 1; id <= 4; ++id) {
        show.player.cards.push_back(
            SampleCreature(id % 2 ? Named::BONFIRE_FOX : Named::BELLWHALE, 30 + int(id), 6 - int(id)));
        show.player.cards.back().id = CreatureId(id);
    }
    for (const TeamType type : {TeamType::E_TYPE_PVE, TeamType::E_TYPE_TEAM_PVE})
        show.player.formations.push_back({.type = type, .info = "1,2,3,4,0,0"});
    if (area) show.player.Get<World>() = {.area = area};
    show.LogIn();
    show.Wait(2);
}
void LogInWithTeam(Show& show, int area = 0) {
    LogIn(show, area);
    HttpMgr::HttpCmdRequest(TeamCreateCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    show.Settle();
}
void LogInAsTwo(Show& show, int area = 0) {
    LogInWithTeam(show, area);
    HttpMgr::HttpCmdRequest(TeamInviteCS{.id = NEIGHBOUR});
    show.Settle();
}

}  // namespace

SHOWCASE("team-find", "teams in search of a second player") {
    LogIn(show);
    XwMakeTeamWin::CreateWin();
    show.Wait(1);
}
SHOWCASE("team-create", "creating a team: its destination and who can join") {
    LogIn(show);
    XwMakeTeamWin::CreateWin();
    show.Settle();
    show.TapText("TEAM_CREATE");
}
SHOWCASE("team", "the window of a team of two") {
    LogInAsTwo(show);
    XwTeamInfoPanel::CreateWin();
    show.Wait(1);
}
SHOWCASE("team-sets-out", "a team chooses the difficulty") {
    LogInAsTwo(show);
    XwTeamInfoPanel::CreateWin();
    show.TapText("TEAM_BEGIN_ADVENTURE");
}
SHOWCASE("team-board", "the main screen of a player in a team") {
    LogInAsTwo(show, Named::TOWN);
    show.Wait(1);
}
SHOWCASE("team-invite", "choosing a friend to invite to the team") {
    for (const size_t i : {0, 8, 9})
        show.player.Get<GetFriendListSC>().friendList.push_back(
            {.friendId = Bots()[i].id, .friendInfo = Summary(Bots()[i])});
    LogInWithTeam(show);
    XwInviteWin::CreateWin();
    show.Wait(1);
}
SHOWCASE("team-invited", "an invitation to a team") {
    LogIn(show);
    XwBeInviteWin::CreateWin();
    show.Wait(1);
}
SHOWCASE("dungeon-window", "the window of the valley for two, with its bosses and rewards") {
    LogIn(show);
    XwCreateTeamPanel::CreateWin();
    show.Wait(1);
    show.Tap("灯下的影子");
}
SHOWCASE("dungeon", "the map of the valley for two, as the player sees it") { LogIn(show, Named::VALLEY_FOR_TWO); }
SHOWCASE("dungeon-map", "the map window of the valley for two, with its bosses") {
    LogIn(show, Named::VALLEY_FOR_TWO);
    XwDupMapWindow::Create();
    show.Wait(1);
}
SHOWCASE("dungeon-done", "the result after all bosses of the valley for two are beaten") {
    LogIn(show);
    XwDupFinishWin::CreateWin({.score = 300, .diff = 3, .kill = 5, .time = 512, .grade = 1});
    show.Wait(2);
}
SHOWCASE("dungeon-chests", "the chests at the end of the valley for two; the player has opened one of them") {
    LogIn(show);
    XwInfluenceRewardPopup::Create({.diff = 1, .killNum = 3}, Named::VALLEY_FOR_TWO);
    show.server.NextReply(DoubleZoneFinishBoxRewardSC{}, DoubleZoneFinishBoxRewardCS::MESSAGE);
    show.TapAt("Chest");
}
SHOWCASE("masters", "the masters; two are beaten and can be swept") {
    constexpr int STEEPER = 110301001;
    for (const int master : {int(Named::XIAO_MAN), STEEPER}) show.player.Get<Battles>().wins[master] = 1;
    LogIn(show);
    XwPvePrePareWindow::Create();
    show.Wait(1);
    show.Tap("千层坡");
}
SHOWCASE("sweep", "the results of three sweeps") {
    LogIn(show);
    StartWipeSC result;
    for (int i = 1; i <= 3; ++i)
        result.wipeResults.push_back({.reward = {{.itemId = Player::GOLD, .itemCount = 120 * i},
                                                 {.itemId = Player::EXPERIENCE, .itemCount = 5},
                                                 {.itemId = Named::BEAN_BUN, .itemCount = i}}});
    XwSweep::Create(result);
    show.Wait(3);
}
SHOWCASE("errands", "the errands; one is under way") {
    LogIn(show);
    HttpMgr::HttpCmdRequest(startSendTaskCS{.sendTaskId = 2, .cardIdList = {3}});
    show.Settle();
    xwSendTaskMain::CreatWindow();
    show.Wait(1);
}
SHOWCASE("champions", "the first champion on the long stairs") {
    show.player.info.level = 40;
    show.player.cards = {SampleCreature(Named::BONFIRE_FOX, 34)};
    show.player.cards[0].id = 1;
    show.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,0,0,0,0,0"}};
    show.player.Get<World>() = {.area = Named::LONG_STAIRS, .column = 14, .row = 108};
    show.LogIn();
    show.Wait(3);
}
SHOWCASE("tower", "the phantom tower with the champion of each floor") {
    LogIn(show);
    XwPhantomTowerWindow::Create();
    show.Wait(1);
    show.Tap("3层 练眼的老尺");
}
SHOWCASE("tower-passed", "the rewards of a sweep through the phantom tower, which VIPs can do") {
    LogIn(show);
    rec::List<int> passed;
    for (int place = 1; place <= 8; ++place) passed.push_back(110390000 + place);
    XwInfluenceSweepPopup::Create(passed, {{.itemId = Player::GOLD, .itemCount = 2400},
                                           {.itemId = Named::SPARRING_TOKEN, .itemCount = 24},
                                           {.itemId = Named::BELL_CHIPS, .itemCount = 16}});
    show.Wait(4);
}
SHOWCASE("hunt", "the entrance to the catching zone") {
    show.player.AddItem({.itemId = Named::ZONE_TICKET, .itemCount = 4});
    LogIn(show);
    SafariWin::Create();
    show.Wait(1);
}
SHOWCASE("hunt-zone", "in the catching zone, with flags that mark rare creatures") {
    show.player.AddItem({.itemId = Named::ZONE_WHISTLE, .itemCount = 1});
    LogIn(show, Named::CATCHING_ZONE);
    show.TapText("SAFARI_WHISTLE");
    show.TapText("CONFIRM");
    show.Wait(1);
}
SHOWCASE("masters-raid", "the four masters, with the one who can be fought today") {
    LogIn(show);
    XwUISystem::Instance->ShowUI("XwFourkings");
    show.Wait(1);
    show.Tap("秋分三颗");
}
SHOWCASE("masters-raid-fight", "one of the four masters speaks before the fight") {
    LogIn(show);
    XwUISystem::Instance->ShowUI("XwFourkings");
    show.Wait(1);
    show.TapText("RAID_GO");
    show.Wait(7);
}
SHOWCASE("treasure", "the treasure hunt: the player has beans") {
    show.player.AddItem({.itemId = Named::TREASURE_BEAN, .itemCount = 3});
    LogIn(show);
    XwTreasure::CreatWindow();
    show.Wait(1);
}
SHOWCASE("treasure-hunt", "the treasure hunt: a bean points to a place") {
    show.player.AddItem({.itemId = Named::TREASURE_BEAN, .itemCount = 3});
    EndStory(show.player);
    LogIn(show);
    XwTreasure::CreatWindow();
    show.Settle();
    show.TapText("TREASURE_BEGIN");
}
SHOWCASE("treasure-shop", "the shop that a treasure hunt may lead to") {
    LogIn(show);
    using enum PriceType;
    XwTreasureShop::CreatWindow(
        {{.id = 1, .itemId = Named::BIG_JUICE, .num = 3, .price = 120, .discountPrice = 120, .pType = GOLD},
         {.id = 2, .itemId = Named::SILVER_BELL, .num = 0, .price = 300, .discountPrice = 300, .pType = GOLD}});
    show.Wait(1);
}
SHOWCASE("trial", "the trial behind the old door") {
    show.player.AddItem({.itemId = Named::OLD_KEY, .itemCount = 2});
    LogIn(show);
    MythicalAnimalTrial::CreatWindow();
    show.Wait(1);
}
SHOWCASE("trial-reward", "the reward of a trial: items or a better key") {
    LogIn(show);
    XwAnimalTrialReward::Create(
        {.floor = 10,
         .itemId = Named::BETTER_KEY,
         .items = {{.itemId = Player::GOLD, .itemCount = 1400}, {.itemId = Named::DEW_SPLINTERS, .itemCount = 5}}});
    show.Wait(1);
}
SHOWCASE("trial-keys", "upgrading keys for the trial") {
    show.player.AddItem({.itemId = Named::OLD_KEY, .itemCount = 3});
    LogIn(show);
    XwAnimalTrialLv::Create(Named::OLD_KEY, 30);
    show.Wait(1);
}
SHOWCASE("trial-ranks", "the ranking of the trial") {
    LogIn(show);
    XwAnimalTrialRank::Create();
    show.Wait(1);
}
