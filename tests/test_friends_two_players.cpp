// Two players see each other on the map and become friends, each with their own client.
// test_stopped.cpp runs these tests, too.
#include "HttpMgr.h"
#include "Settings.h"
#include "TwoPlayers.h"
#include "World.h"
#include "XwCharacterDataMgr.h"
#include "XwFollowerController.h"
#include "XwFriendDataManager.h"
#include "XwFriendListWindow.h"
#include "XwGlobalConst.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwSceneMgr.h"
#include "creature.h"
#include "evolution.h"
#include "friends.h"
#include "named_places.h"
#include "player_account.h"
#include "scene_players.h"

TEST("Players see each other and each other's changes on the map until one goes offline") {
    TwoPlayers two;
    auto& me = *XwMainPlayerController::m_self;
    World& place = two.her.Get<World>();
    const auto getDistance = [&] {
        Play(two.game, 5);
        const auto figure = XwSceneMgr::Instance->GetControllerById(two.her.info.id);
        return int(std::lround(figure->CheckTargetDistance(&me.GetObject())));
    };
    for (const int away : {6, 0, 6}) {  // two players on one tile would hide each other, so they are shown side by side
        place.row = me.GetCurrRow();
        place.column = me.GetCurrCol() + away;
        CHECK_EQ(getDistance(), away ? away : 1);
    }
    // The same holds if the player walks to the other one's tile.
    me.InitPos(place.row, place.column, PXDirection::E_DOWN);
    CHECK_EQ(getDistance(), 1);
    two.game.ExpectShown("石榴");
    two.her.AddItem({.itemId = Player::CRYSTAL, .itemCount = 1000});
    two.other.Do([](Driver& hers) {
        hers.ExpectShown("阿麦");
        HttpMgr::HttpCmdRequest(ResetNameCS{.resetName = "核桃"});
        hers.Settle();
    });
    Play(two.game, 3);
    two.game.ExpectShown("核桃");
    const auto her = XwSceneMgr::Instance->GetControllerById(two.her.info.id);
    // As after the other player has followed a captain.
    her->SetTeamState(true, true, {});
    her->SetTeamState(false, false, {});
    two.game.ExpectShown("核桃");

    const Card& companion = two.her.cards[0];
    const int grown = companion.cardId + 1;
    for (const auto& item : *XwCharacterDataMgr::GetEvolutionExpendItemList(companion.cardId))
        two.her.AddItem({.itemId = item.m_itemId, .itemCount = item.m_itemAmount});
    two.other.Do(
        [](Driver& hers, const std::string& creature) {
            HttpMgr::HttpCmdRequest(ChangeFollowingPetCS{.cardId = CreatureId(std::stoll(creature))});
            hers.Settle();
            HttpMgr::HttpCmdRequest(CardEvolutionCS{.cardId = CreatureId(std::stoll(creature))});
            hers.Settle();
            return std::string();
        },
        std::to_string(companion.id));
    Play(two.game, 3);
    const auto follower = XwSceneMgr::Instance->GetControllerById(two.her.info.id)->GetFollower();
    CHECK(follower && follower->GetPetId() == grown);

    two.her.Get<World>().area = Named::SOFT_SLOPE;  // the bots in that area aren't in this one, too
    const auto look = [](Driver& game, const std::string&) {
        Play(game, 3);
        std::string all;
        for (const auto& [id, who] : XwSceneMgr::Instance->GetOtherPlayers()) all += std::to_string(id) + " ";
        return all;
    };
    const std::string hers = two.other.Do(look);
    CHECK(!hers.empty());
    look(two.game, "");
    for (const auto& [id, who] : XwSceneMgr::Instance->GetOtherPlayers())
        CHECK(hers.find(std::to_string(id)) == hers.npos);
    two.her.Get<World>().area = two.own.Get<World>().area;
    Play(two.game, 3);
    two.game.ExpectShown("核桃");

    two.other.Kill();
    two.her.lastRequest -= 25'000;  // the last request was 25 s ago
    Play(two.game, 3);
    CHECK(!two.game.Shows("核桃"));
}

TEST("Two players who ask each other become friends at once, and either can end the friendship") {
    TwoPlayers two;
    const SecondClient::Action ask = [](Driver& game, const std::string& id) {
        XwFriendListWindow::Create();
        game.Settle();
        game.TapText("FRIENDS_SEARCH");
        HttpMgr::HttpCmdRequest(ApplyFriendCS{.friendId = PlayerId(std::stoi(id))});
        game.Settle();
        return std::string();
    };
    const std::string own = std::to_string(two.own.info.id);
    const auto getMark = [&] {  // the friend mark beside the other player's name on the map, -1 if there is none
        const auto figure = XwSceneMgr::Instance->GetControllerById(two.her.info.id);
        return figure && figure->GetPlayerInfo() ? figure->GetPlayerInfo()->type : -1;
    };
    two.WaitUntil([&] { return getMark() == 0; });
    ask(two.game, std::to_string(two.her.info.id));
    two.other.Do(ask, own);
    two.WaitUntil([&] { return getMark() == 1 && two.game.ShowsText("FRIENDS_ASKED_NONE"); });
    HttpMgr::HttpCmdRequest(ConfirmFriendMsgCS{.friendId = two.her.info.id});  // the other player was first
    two.game.Settle();
    two.game.ExpectShown("你们已经是朋友了。");
    const SecondClient::Action look = [](Driver& hers, const std::string& id) {
        Play(hers, 3);
        hers.ExpectTextShown("FRIENDS_ASKED_NONE");
        const auto& asks = XwFriendDataManager::Instance->m_waitReceiveFriendList;
        return std::to_string(std::ranges::count(asks, std::stoi(id), &FriendMsg::friendId));
    };
    CHECK_EQ(two.other.Do(look, own), "0");

    two.game.TapText("FRIENDS_MINE");
    two.other.Do([](Driver& hers) {  // both send stamina to their friends at the same time
        HttpMgr::HttpCmdRequest(FriendVitGiveOneKeyCS{});
        hers.Settle();
    });
    HttpMgr::HttpCmdRequest(FriendVitGiveOneKeyCS{});
    two.game.Settle();
    two.game.ExpectTextShown("HAD_SEND");
    two.other.Do(
        [](Driver& hers, const std::string& id) {
            HttpMgr::HttpCmdRequest(RemoveFriendCS{.friendId = PlayerId(std::stoi(id))});
            hers.Settle();
            return std::string();
        },
        own);
    two.WaitUntil([&] { return two.game.ShowsText("FRIENDS_NONE") && getMark() == 0; });
}

TEST("A player whose friend request was accepted while they were away sees a red dot") {
    TwoPlayers two;
    HttpMgr::HttpCmdRequest(ApplyFriendCS{.friendId = two.her.info.id});
    two.game.Settle();
    two.other.Do(
        [](Driver& hers, const std::string& id) {
            HttpMgr::HttpCmdRequest(ConfirmFriendMsgCS{.friendId = PlayerId(std::stoi(id))});
            hers.Settle();
            return std::string();
        },
        std::to_string(two.own.info.id));
    two.game.StartAgain(Game::IN_THE_GAME);
    CHECK_EQ(Settings::GetInt(XwPerferKeys::SocalKeyRedPoint), 1);
}
