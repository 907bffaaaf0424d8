// Two players on one server, each with their own client.
#include <arpa/inet.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "BattleSim.h"
#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "CombatPlatformChat.h"
#include "CombatPlatformWindow.h"
#include "Creatures.h"
#include "Drops.h"
#include "Engine.h"
#include "Eventually.h"
#include "FakeClock.h"
#include "FightKind.h"
#include "FriendsServer.h"
#include "Guilds.h"
#include "HttpMgr.h"
#include "HttpServer.h"
#include "Interruption.h"
#include "ItemType.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "Messenger.h"
#include "NpcType.h"
#include "OnReply.h"
#include "OpenUIStyle.h"
#include "Port.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "SampleCreatures.h"
#include "SecondClient.h"
#include "ServerKey.h"
#include "Settings.h"
#include "Sound.h"
#include "Tables.h"
#include "TcpLcMgr.h"
#include "Tls.h"
#include "Touch.h"
#include "Transfer.h"
#include "Travel.h"
#include "Trips.h"
#include "UnionDataLogic.h"
#include "UnionHallWindow.h"
#include "World.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEvolutionWindow.h"
#include "XwCharacterWindow.h"
#include "XwChatPanel.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMgr.h"
#include "XwFollowerController.h"
#include "XwFriendDataManager.h"
#include "XwFriendFightWindow.h"
#include "XwFriendListWindow.h"
#include "XwGetCharacterWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwJdlsWindow.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwOtherPlayerController.h"
#include "XwPeakPvpWindow.h"
#include "XwPlayer.h"
#include "XwRealPvpWindow.h"
#include "XwRoyalPvpEntityMgr.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSkillActionReviewMgr.h"
#include "XwSoundMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "XwTeamLists.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIDataMgr.h"
#include "XwUITeamPvpWindow.h"
#include "XwUserAccount.h"
#include "XwUserAccountUpgradeWindow.h"
#include "balance_battle.h"
#include "combat_platform.h"
#include "creature.h"
#include "evolution.h"
#include "friends.h"
#include "guild_boss.h"
#include "guild_prayer.h"
#include "home_land_scene.h"
#include "items_root.h"
#include "live_fight_matching.h"
#include "login_server.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "npc_tables.h"
#include "pets_root.h"
#include "player_account.h"
#include "scene_players.h"
#include "team_party.h"
#include "two_player_team_pvp.h"
#include "valley_for_two.h"

namespace {

struct TwoPlayers {
    SecondClient other;
    Game game{Game::IN_THE_WORLD};
    TestServer& server = game.server;
    Player &own = server.player, &her = Begin();

    Player& Begin() {
        GiveTeam(server, server.player, 45);
        GetDice(server).Seed(3);
        game.LogIn();
        game.Wait(3);
        game.Settle();
        Player& player = other.Join(server, "石榴");
        other.Do([](Driver& hers) {
            hers.Wait(3);
            hers.Settle();
        });
        return player;
    }
    // Runs both clients until the condition holds in this one. Fails after 30 seconds of game time.
    bool WaitUntil(const std::function<bool()>& holds) {
        for (int i = 0; i < 60 && !holds(); ++i) {
            game.Wait(0.5f);
            game.Settle();
            other.Do([](Driver& hers) {
                hers.Wait(0.5f);
                hers.Settle();
            });
        }
        CHECK(holds());
        return holds();
    }
};

void Play(Driver& game, float seconds) {
    for (float lived = 0; lived < seconds; lived += 0.5f) {
        game.Wait(0.5f);
        game.Settle();
    }
}

// Advances the clock with a heartbeat every few seconds. The server would take a single jump for a time in which it was
// suspended.
void PassTimeInFight(Driver& game, int seconds) {
    constexpr int HEARTBEAT = 3;
    for (int passed = 0; passed < seconds; passed += HEARTBEAT) {
        Clock::Start(Clock::UtcNow().AddSeconds(HEARTBEAT));
        TcpLcMgr::SendCmdWaitingRequest(PVPHeartBeatCS{});
        game.Frames();
    }
}

// States of a fight. A test that fails prints the last one.
constexpr const char *NOT_BEGUN = "never begins", *FIGHTING = "never ends", *FOUGHT = "fought";
constexpr float STEP = 0.25f, MAX_FIGHT = 1000;  // seconds of game time; a fight on the peak takes some 400

// Plays one STEP of the present or next fight. Takes the state that the last call returned, at first NOT_BEGUN.
std::string FightOn(Driver& game, const std::string& state) {
    if (state == FOUGHT) return state;
    game.Wait(STEP);
    game.Settle();
    const bool isIn = XwBattleEntityManager::m_self || XwRoyalPvpEntityMgr::m_self;
    XwBattleDataMgr::m_staIsAutoPlay = true;
    if ((XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->m_isInSelectingSkill) ||
        (XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking()))
        Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
    CHECK(!game.ShowsText("BATTLE_STANDS_STILL"));  // the game itself has closed a fight in which nothing happened
    if (!isIn) return state == NOT_BEGUN ? NOT_BEGUN : FOUGHT;
    return game.ShowsText("BATTLE_RS_BACK") ? FOUGHT : FIGHTING;
}

// Plays the present or next fight to its end while the other client stands still. Returns the last state.
std::string FightToTheEnd(Driver& game, const std::string&) {
    std::string state = NOT_BEGUN;
    for (float passed = 0; passed < MAX_FIGHT && state != FOUGHT; passed += STEP) state = FightOn(game, state);
    return state;
}

// Plays a fight in which both clients take part. They advance together. Otherwise, one client could wait for minutes of
// game time until the other one's process runs again on a busy machine. The client that is finished first stands still,
// because some results close by themselves.
void FightTogether(TwoPlayers& two) {
    std::string own = NOT_BEGUN, hers = NOT_BEGUN;
    for (float passed = 0; passed < MAX_FIGHT && (own != FOUGHT || hers != FOUGHT); passed += STEP) {
        two.other.Begin(&FightOn, hers);
        own = FightOn(two.game, own);
        hers = two.other.End();
    }
    CHECK_EQ(own, FOUGHT);
    CHECK_EQ(hers, FOUGHT);
}

}  // namespace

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
    CHECK_EQ(Settings::GetInt(XwFriendDataManager::GetDotKey()), 1);
}

TEST("A lantern that one guild member lights is shown to the others at once") {
    TwoPlayers two;
    Guild& guild = GetGuilds(two.server).front();
    for (Player* player : {&two.own, &two.her}) JoinGuild(two.server, guild, player->info.id);
    Play(two.game, 1);
    two.game.Open("XwGuild");
    two.game.TapText("GUILD_LANTERNS");
    const int before = guild.lanterns;
    two.game.ExpectShown(Text("GUILD_LANTERNS_TONIGHT", before));
    two.other.Do([](Driver& hers) {
        HttpMgr::HttpCmdRequest(AllianceBlessOnceCS{.type = 1});
        hers.Settle();
    });
    two.WaitUntil([&] { return two.game.Shows(Text("GUILD_LANTERNS_TONIGHT", before + 1)); });
    two.other.Do([](Driver& hers) {  // just before this player lights one, too
        HttpMgr::HttpCmdRequest(AllianceBlessOnceCS{.type = 1});
        hers.Settle();
    });
    HttpMgr::HttpCmdRequest(AllianceBlessOnceCS{.type = 1});
    two.game.Settle();
    two.game.ExpectShown(Text("GUILD_LANTERNS_TONIGHT", before + 3));
}

TEST("A new guild deputy sees applications until they are answered, and which level they require") {
    TwoPlayers two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.own.info.id, Guild::PRESIDENT);
    JoinGuild(two.server, guild, two.her.info.id);
    guild.applicants = {Bots().back().id};
    HttpMgr::HttpCmdRequest(
        AllianceOperationCS{.operType = UnionDataLogic::E_promote_vice_chairman, .targetId = two.her.info.id});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        Play(hers, 2);
        CHECK(UnionDataLogic::Instance->m_isShowUnionRedPoint);
        hers.Open("XwGuild");
    });
    HttpMgr::HttpCmdRequest(ApplyRequireSetCS{.requireLevel = 33});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        Play(hers, 2);
        hers.TapText("GUILD_APPLICATIONS");
        hers.ExpectShown(Text("GUILD_APPLY_FROM_LEVEL", 33));
        CHECK(!hers.ShowsText("GUILD_NO_APPLICATION"));
    });
    HttpMgr::HttpCmdRequest(ApplyForAllianceRetCS{.targetId = Bots().back().id, .accept = false});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        Play(hers, 2);
        hers.ExpectTextShown("GUILD_NO_APPLICATION");
        CHECK(!UnionDataLogic::Instance->m_isShowUnionRedPoint);
    });
}

TEST("The open card of a guild member shows a new post at once") {
    TwoPlayers two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.own.info.id, Guild::PRESIDENT);
    JoinGuild(two.server, guild, two.her.info.id);
    const auto member = std::ranges::find(guild.members, int(Guild::MEMBER), &Guild::Member::post);
    const PlayerId id = member->id;
    const SecondClient::Action open = [](Driver& hers, const std::string& name) {
        Play(hers, 2);
        hers.Open("XwGuild");
        hers.Tap(name);
        return std::string();
    };
    two.other.Do(open, NameOf(two.server, id));
    UnionDataLogic::Instance->Handle(UnionDataLogic::E_promote_vice_chairman, id);
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        Play(hers, 2);
        const std::string post = UnionDataLogic::GetPostName(UnionDataLogic::DEPUTY);
        const auto labels = Engine::FindOne<XwGuildTransfer>()->GetObject().GetAllBelow<KitLabel>();
        CHECK(std::ranges::any_of(labels, [&](const auto& label) { return label->GetText().starts_with(post); }));
    });
}

TEST("A player who is admitted to a guild by another player gets a mail about it") {
    TwoPlayers two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.her.info.id, Guild::DEPUTY);
    guild.applicants = {two.own.info.id};
    const SecondClient::Action letIn = [](Driver& hers, const std::string& him) {
        HttpMgr::HttpCmdRequest(ApplyForAllianceRetCS{.targetId = PlayerId(std::stoi(him)), .accept = true});
        hers.Settle();
        return std::string();
    };
    two.other.Do(letIn, std::to_string(two.own.info.id));
    two.WaitUntil([] { return UnionDataLogic::IsJoinUnion(); });
    two.game.Open("XwMailbox");
    two.game.Tap(guild.name + "开门了");
}

TEST("A player who is removed from a guild gets a mail; a guild fight under way still counts") {
    Clock::Set(DateTime(2026, 5, 1, 9, 50));  // between two guild wars, as members can't leave during one
    TwoPlayers two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.own.info.id);
    JoinGuild(two.server, guild, two.her.info.id, Guild::DEPUTY);
    Play(two.game, 1);
    const SecondClient::Action showOut = [](Driver& hers, const std::string& him) {
        HttpMgr::HttpCmdRequest(
            AllianceOperationCS{.operType = UnionDataLogic::E_kick_out, .targetId = PlayerId(std::stoi(him))});
        hers.Settle();
        return std::string();
    };
    two.other.Do(showOut, std::to_string(two.own.info.id));
    two.WaitUntil([] { return !UnionDataLogic::IsJoinUnion(); });
    const int merit = two.own.CountItem(Named::GUILD_MERIT);
    HttpMgr::HttpCmdRequest(endAllianceFightCS{.dungeonId = 1, .dmgCount = 7});  // this fight began before the removal
    two.game.Settle();
    CHECK(two.own.CountItem(Named::GUILD_MERIT) > merit);
    CHECK_EQ(guild.bossDamage[1][two.own.info.id], 7);
    two.game.Open("XwMailbox");
    two.game.Tap("椅子收走了");
    two.game.ExpectShown("石榴请你出了" + guild.name + "。学会的手艺先歇着，进了别家接着用。");
    Clock::Release();
}

TEST("Two players who search for a live fight meet, play the same fight, and one of them wins") {
    TwoPlayers two;
    const auto search = [](Driver& game) {
        XwRealPvpWindow::Create();
        game.Settle();
        game.TapText("PVP_SEARCH");
    };
    // A player who arrives 25 seconds late loses. The clock stands still, as the machine may be busy.
    Clock::Set(Clock::UtcNow());
    search(two.game);
    two.other.Do(search);
    FightTogether(two);
    CHECK_EQ(GetSeason(two.own, REAL).fights, 1);
    CHECK_EQ(GetSeason(two.her, REAL).fights, 1);
    CHECK_EQ(GetSeason(two.own, REAL).wins + GetSeason(two.her, REAL).wins, 1);
    Clock::Release();
}

TEST("On the peak, two players send in one team after the other, and one of them wins") {
    constexpr int CREATURES = 9;
    TwoPlayers two;
    for (Player* player : {&two.own, &two.her}) {
        std::string ids;
        for (int i = 0; i < CREATURES; ++i) {
            player->cards.push_back(MakeCreature(two.server, SpeciesId(Named::LEAFWRAP + i % 3 * 10), i < 3 ? 20 : 40));
            ids += (i ? "," : "") + std::to_string(player->cards.back().id);
        }
        player->formations.push_back({.type = TeamType::E_TYPE_PREAK, .info = ids});
        player->Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = player->cards});
        player->Push(GetFormationsSC{.formations = player->formations});
    }
    const auto search = [](Driver& game) {
        game.Poll();
        XwPeakPvpWindow::CreatWindow();
        game.Settle();
        game.TapText("PVP_SEARCH");
    };
    Clock::Set(Clock::UtcNow());
    const rec::List<Formation> lineUps = two.own.formations;
    search(two.game);
    CHECK(two.own.formations == lineUps);
    two.other.Do(search);
    two.WaitUntil([] { return bool(XwBattleEntityManager::m_self); });
    FightTogether(two);
    CHECK_EQ(GetSeason(two.own, PEAK).wins + GetSeason(two.her, PEAK).wins, 1);
    Clock::Release();
}

enum Failure { NEVER_COMES, LEAVES_EARLY, LEAVES, NEVER_DECIDES };
static void LoseByAbsence(Failure how) {
    TwoPlayers two;
    const auto search = [](Driver& game) {
        XwRealPvpWindow::Create();
        game.Settle();
        game.TapText("PVP_SEARCH");
    };
    search(two.game);
    two.other.Do(search);
    if (how == LEAVES_EARLY)  // the other player's client still shows the opponents
        two.other.Do([](Driver& hers) { hers.Until([&] { return hers.Visible("LockScreenWindow_UI Root(Clone)"); }); });
    if (how >= LEAVES) two.WaitUntil([] { return XwBattleDataMgr::now.m_staBattleStarted; });
    if (how != NEVER_DECIDES) two.other.Kill();
    if (how == NEVER_COMES || how == NEVER_DECIDES) {
        CHECK(two.game.Until([] { return bool(XwBattleEntityManager::m_self); }));
        two.game.Wait(3);
        Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
        two.game.Settle();
        PassTimeInFight(two.game, 50);
    }
    CHECK(two.game.Until([&] { return two.game.Shows(Text("OFFLINE_TIP", "石榴")); }));
    CHECK(two.game.Until([&] { return two.game.ShowsText("BATTLE_RS_BACK"); }));
    CHECK(XwBattleDataMgr::now.m_staTurnCount < 3);
    if (how == NEVER_DECIDES)  // the other player learns it as soon as their client runs again
        two.other.Do([](Driver& hers) {
            hers.Until([&] { return hers.ShowsText("BATTLE_RS_BACK"); });
            Play(hers, 5);
            hers.TapText("BATTLE_RS_BACK");
            Play(hers, 5);
            hers.ExpectTextShown("PVP_SEARCH");
        });
    CHECK_EQ(GetSeason(two.own, REAL).wins, 1);
    CHECK_EQ(GetSeason(two.her, REAL).fights, 1);
    CHECK_EQ(GetSeason(two.her, REAL).wins, 0);
    Clock::Release();
}
TEST("A player who disconnects during a live fight loses it, and the other one wins") { LoseByAbsence(LEAVES); }
TEST("A player who disconnects just before a live fight begins loses it") { LoseByAbsence(LEAVES_EARLY); }
TEST("A player who never arrives at a live fight loses it") { LoseByAbsence(NEVER_COMES); }
TEST("A player who never chooses a move in a live fight loses it") { LoseByAbsence(NEVER_DECIDES); }

TEST("A player who restarts the game while searching for a live fight isn't matched any more") {
    SecondClient again;
    TwoPlayers two;
    const auto search = [](Driver& game) {
        XwRealPvpWindow::Create();
        game.Settle();
        game.TapText("PVP_SEARCH");
    };
    two.other.Do(search);
    two.other.Kill();
    again.Join(two.game.server, "石榴");
    search(two.game);
    CHECK(two.game.Until([] { return bool(XwBattleEntityManager::m_self); }));
    CHECK(XwBattleDataMgr::m_currInstanceInfo.m_targetName != "石榴");
}

// Reduces the other player's line-up to one creature.
static void LineUpOneCreature(Driver& hers) {
    const std::string first = std::to_string(XwTeamsData::GetRealPvpTeamCardList().at(0)->id);
    HttpMgr::HttpCmdRequest(UpdateFormationCS{.formations = {{TeamType::E_TYPE_REAL_PVP, first + ",0,0,0,0,0"}}});
    Play(hers, 3);
}
static void CheckOneCreatureShown(TwoPlayers& two) {
    CHECK(two.game.Until([] {
        const auto slots = Engine::FindOne<XwRealPvpWindow>()->GetObject().GetAllBelow<XwUICharacterBaseSlot>();
        return std::ranges::count_if(slots, [](const auto& slot) { return bool(slot->GetCardInfo()); }) == 3 + 1;
    }));
}
static void GetReadyWithOneCreature(TwoPlayers& two) {
    two.other.Do(&LineUpOneCreature);
    CheckOneCreatureShown(two);  // has to be visible before either player is ready
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    two.game.TapText("TEAM_PVP_READY");
}

static void Invite(TwoPlayers& two) {
    XwInteractionDataMgr::SendFriendFightMessage(two.her.info.id);
    two.game.Settle();
    two.game.ExpectTextShown("FIGHT_CALLING");
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("FIGHT_CALLED", "阿麦"));
        hers.TapAt("TmInviteBtn");  // leads to the invitation
        hers.ExpectShown("阿麦");
    });
}
static void MeetToFight(TwoPlayers& two) {
    Invite(two);
    two.other.Do([](Driver& hers) { hers.TapText("FIGHT_COME"); });
    two.WaitUntil([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
}

TEST("An invitation to a friendly fight can be withdrawn, refused or accepted") {
    TwoPlayers two;
    const SecondClient::Action close = [](Driver& hers, const std::string&) {
        Play(hers, 3);
        hers.TapAt("CloseButton");
        return std::string(hers.Visible("TmInviteBtn") ? "still calls" : "");
    };
    Invite(two);
    two.game.TapText("PVP_CANCEL");
    CHECK(!XwInteractionDataMgr::GetIsRequest());  // the player can invite others again
    CHECK_EQ(two.other.Do(close), "");
    Invite(two);
    two.other.Do([](Driver& hers) { hers.TapText("REFUSE"); });
    two.WaitUntil([&] { return two.game.ShowsText("INVITE_REFUSE_TIPS"); });
    two.game.Wait(5);
    CHECK_EQ(two.other.Do(close), "");
    MeetToFight(two);
    GetReadyWithOneCreature(two);
    FightTogether(two);
    CHECK_EQ(GetSeason(two.own, REAL).fights + GetSeason(two.her, REAL).fights, 0);
}

TEST("An invitation to a friendly fight is still open when the other player's present fight is over") {
    TwoPlayers two;
    two.other.Do([](Driver& hers) {
        CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
        Play(hers, 3);
    });
    XwInteractionDataMgr::SendFriendFightMessage(two.her.info.id);
    constexpr int LONG_FIGHT = 240;  // seconds
    for (int passed = 0; passed < LONG_FIGHT; passed += 10) {
        Play(two.game, 10);
        two.other.Do([](Driver& hers) { Play(hers, 10); });
    }
    two.other.Do([](Driver& hers) {
        FightToTheEnd(hers, "");
        hers.TapText("BATTLE_RS_BACK");
        Play(hers, 5);
        hers.TapAt("TmInviteBtn");
        hers.TapText("FIGHT_COME");
    });
    two.WaitUntil([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
}

TEST("The result of a friendly fight tells that the opponent has left") {
    TwoPlayers two;
    MeetToFight(two);
    GetReadyWithOneCreature(two);
    two.WaitUntil([] { return XwBattleDataMgr::now.m_staBattleStarted; });
    two.other.Kill();
    CHECK(two.game.Until([&] { return two.game.ShowsText("BATTLE_RS_BACK"); }));
    two.game.ExpectTextShown("REAL_PVP_OP_QUIT");
}

TEST("Two players who invite each other to a friendly fight meet at once") {
    TwoPlayers two;
    XwInteractionDataMgr::SendFriendFightMessage(two.her.info.id);
    two.game.Settle();
    two.game.ExpectTextShown("FIGHT_CALLING");
    const SecondClient::Action ask = [](Driver& hers, const std::string& him) {
        XwInteractionDataMgr::SendFriendFightMessage(PlayerId(std::stoi(him)));
        Play(hers, 3);
        hers.ExpectTextShown("TEAM_PVP_READY");
        return std::to_string(XwInteractionDataMgr::GetIsRequest());  // 0: others can be invited later
    };
    CHECK_EQ(two.other.Do(ask, std::to_string(two.own.info.id)), "0");
    two.WaitUntil([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
    CHECK(!two.game.ShowsText("FIGHT_CALLING"));
}

TEST("An invitation to a friendly fight that is withdrawn too late still brings both together") {
    TwoPlayers two;
    Invite(two);
    two.other.Do([](Driver& hers) { hers.TapText("FIGHT_COME"); });
    two.game.TapText("PVP_CANCEL");
    two.WaitUntil([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
    two.other.Do([](Driver& hers) { hers.TapAt("CloseButton"); });
    two.WaitUntil([&] { return two.game.ShowsText("REAL_PVP_OP_QUIT"); });
}

static void MeetInRing(TwoPlayers& two) {
    XwFriendFightWindow::CtrateRingWindow();
    two.game.Settle();
    two.game.TapText("RING_CREATE");
    two.game.Type("RoomName", "树下");
    two.game.Type("RoomCode", "麦子");
    two.game.TapText("CONFIRM");
    two.game.ExpectTextShown("PVP_NOBODY_YET");
    two.other.Do([](Driver& hers) {
        XwFriendFightWindow::CtrateRingWindow();
        hers.Settle();
        hers.ExpectShown("树下");
        hers.TapText("RING_ENTER");
        hers.Type("Words", "麦子");
        hers.TapText("CONFIRM");
        hers.ExpectShown("阿麦");
    });
}

TEST("If the inviting player is in another fight when the guest arrives, the guest is told") {
    TwoPlayers two;
    Invite(two);
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
    Play(two.game, 3);
    two.other.Do([](Driver& hers) { hers.TapText("FIGHT_COME"); });
    Play(two.game, 3);
    CHECK(!two.game.ShowsText("TEAM_PVP_READY"));
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("REAL_PVP_OP_QUIT"));
        CHECK(!hers.ShowsText("TEAM_PVP_READY"));
    });
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
}

TEST("Another player finds a player's ring, and they can fight there several times") {
    TwoPlayers two;
    MeetInRing(two);
    for (int fight = 0; fight < 2; ++fight) {
        Play(two.game, 3);
        two.game.ExpectShown("石榴");
        GetReadyWithOneCreature(two);
        FightTogether(two);
        two.game.TapText("BATTLE_RS_BACK");
        two.other.Do([](Driver& hers) { hers.TapText("BATTLE_RS_BACK"); });
    }
}

namespace {
class CancelWhenFound : public Component {
    void Created() override { OnReply(&CancelWhenFound::OnFound); }
    void OnFound(const PVPMatchResultSC&) { Engine::FindOne<XwRealPvpWindow>()->OnClickCancelMatch(); }
    XW_TEMPLATE(CancelWhenFound, Component)
};
XW_COMPONENT(CancelWhenFound)
}  // namespace

TEST("Cancelling in a ring when the fight has just been found is too late: both fight") {
    TwoPlayers two;
    MeetInRing(two);
    Play(two.game, 3);
    Object::Create("thoughts").Add<CancelWhenFound>();
    GetReadyWithOneCreature(two);
    CHECK(two.game.Until([] { return bool(XwBattleEntityManager::m_self); }));
}

TEST("A guest who never gets ready is removed from the ring, and the owner keeps it") {
    TwoPlayers two;
    MeetInRing(two);
    two.game.TapText("TEAM_PVP_READY");
    for (int i = 0; i < 3; ++i) {
        Clock::Set(Clock::UtcNow().AddSeconds(16));
        two.other.Do([](Driver& hers) { Play(hers, 11); });
        Play(two.game, 11);
    }
    two.other.Do([](Driver& hers) { hers.ExpectTextShown("RING_TIME_OVER"); });
    two.game.ExpectTextShown("PVP_NOBODY_YET");
    CHECK(!two.game.ShowsText("RING_TIME_OVER"));
    Clock::Release();
}

TEST("A ring with a password gets no bot; an invited friend can enter, chat, and be removed") {
    TwoPlayers two;
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    two.game.Settle();
    two.game.TapText("RING_CREATE");
    two.game.Type("RoomName", "树下");
    two.game.Type("RoomCode", "麦子");
    two.game.TapText("CONFIRM");
    Play(two.game, 20);
    two.game.ExpectTextShown("PVP_NOBODY_YET");  // no bot comes either
    two.game.TapText("RING_SHARE");
    two.game.Type("Words", "石榴");
    two.game.TapText("CONFIRM");
    two.other.Do([](Driver& hers) {
        hers.Open("XwEnterWinPVP");  // this window leads to all rooms
        Play(hers, 3);
        XwChatPanel::Create();
        hers.Settle();
        hers.TapText("CHAT_PRIVATE");
        hers.Tap("「树下」空着，来两下？");
        Play(hers, 3);
        hers.ExpectShown("阿麦");
        HttpMgr::HttpCmdRequest(PVPRingTalkCS{.content = "开打吧", .type = CombatPlatformChat::E_Private});
        hers.Settle();
    });
    two.WaitUntil([&] { return two.game.Shows(Text("CHAT_CALLED", "石榴", "开打吧")); });
    two.game.TapText("RING_CHAT");
    two.game.TapText("RING_CHAT_ROOM");
    two.game.ExpectShown("石榴: 开打吧");
    Keys::Press("Escape");
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    HttpMgr::HttpCmdRequest(PVPRingModifyCS{.name = "树下", .password = "麦子", .petsNumLimit = 1});
    two.game.Settle();
    two.other.Do([](Driver& hers) { CHECK(hers.Until([&] { return hers.ShowsText("RING_OTHER_RULES"); })); });
    two.game.TapText("RING_KICK");
    two.WaitUntil([&] { return two.game.ShowsText("RING_GUEST_SENT"); });
    two.other.Do([](Driver& hers) { CHECK(hers.Until([&] { return hers.ShowsText("RING_SHOWN_OUT"); })); });
}

// Accepts an invitation: `line` in the player's chat, which the invitation button opens.
static void AcceptInvitation(Driver& hers, const std::string& line) {
    Play(hers, 8);
    hers.TapAt("TmInviteBtn");
    hers.Tap(line);
}

static void MeetAsPair(TwoPlayers& two) {
    XwUITeamPvpWindow::OpenWindowReq();
    two.game.Settle();
    HttpMgr::HttpCmdRequest(Team2PInviteCS{.id = two.her.info.id});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        AcceptInvitation(hers, "两个人打两个人，缺个伴，来吗？私语里点这句就来。");
        hers.ExpectTextShown("TEAM_PVP_READY");
    });
}

static void MeetInHall(TwoPlayers& two) {
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    two.game.Settle();
    two.game.TapText("RING_CREATE");
    two.game.Type("RoomName", "树下");
    two.game.TapText("CONFIRM");
    two.other.Do([](Driver& hers) {
        CombatPlatformWindow::CreateCombatPlatformHallWin();
        hers.Settle();
        hers.Tap("树下");
        hers.ExpectShown("阿麦");
    });
}

// Checks that the other player, who was away for too long, sees the text `told` when they are back.
static void CheckMessageAfterAbsence(void (*meet)(TwoPlayers&), const char* told) {
    TwoPlayers two;
    meet(two);
    two.her.lastRequest -= 25'000;
    Play(two.game, 11);
    const SecondClient::Action look = [](Driver& hers, const std::string& told) {
        return std::to_string(hers.Until([&] { return hers.ShowsText(told); }));
    };
    CHECK_EQ(two.other.Do(look, told), "1");
}

TEST("A pair stays together while the server's machine is suspended") {
    TwoPlayers two;
    MeetAsPair(two);
    Clock::Start(Clock::UtcNow().AddSeconds(60));
    Play(two.game, 3);
    two.game.ExpectShown(two.her.info.name);
    Clock::Release();
}
TEST("A player who was away for too long is told that the pair has ended") {
    CheckMessageAfterAbsence(&MeetAsPair, "TEAM_PVP_OVER");
}
TEST("A player who was away for too long is told that they are out of the ring") {
    CheckMessageAfterAbsence(&MeetInRing, "RING_TIME_OVER");
}
TEST("A player who was away for too long is told that they are out of the room in the hall") {
    CheckMessageAfterAbsence(&MeetInHall, "COMBATPLATFORM_SESSIONOUT");
}
TEST("A player who was away for too long is told that the friendly fight is off") {
    CheckMessageAfterAbsence(&MeetToFight, "REAL_PVP_OP_QUIT");
}

TEST("A refused invitation to a pair disappears, and players of a low level get none") {
    TwoPlayers two;
    XwUITeamPvpWindow::OpenWindowReq();
    two.game.Settle();
    for (const int level : {5, 45}) {
        two.her.info.level = level;
        HttpMgr::HttpCmdRequest(Team2PInviteCS{.id = two.her.info.id});
        two.game.Settle();
        CHECK_EQ(ListPairs(two.server, two.her.info.id).size(), level < 39 ? 0u : 1u);
    }
    two.own.lastRequest -= 25'000;
    CHECK(ListPairs(two.server, two.her.info.id).empty());  // invitations by offline players aren't listed either
    two.game.Poll();
    two.other.Do([](Driver& hers) {
        const auto look = [&] {
            XwBeInviteWin::CreateWin();
            hers.Settle();
            return hers.ShowsText("DOUBLE_BATTLE_TIP");
        };
        CHECK(look());
        hers.TapText("REFUSE");
        hers.TapAt("CloseButton");
        CHECK(!look());
    });
}

TEST("A line-up that is changed while the pair ends is still saved") {
    TwoPlayers two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("PVP_TEAM"); });
    two.game.TapAt("CloseButton");
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("TEAM_PVP_OVER"));
        hers.TapAt("LineUpCreature(Clone)");  // removes one creature
        hers.TapAt("CloseButton");
    });
    CHECK_EQ(two.her.GetTeam(TeamType::E_TYPE_TEAM_PVP).size(), 2u);
}

TEST("A player who is led away from the window for pairs has left the pair") {
    TwoPlayers two;
    MeetAsPair(two);
    Play(two.game, 3);
    CHECK(!two.game.ShowsText("TEAM_PVP_INVITE"));
    two.other.Do([](Driver& hers) {
        hers.TapText("PVP_RANKS");
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);  // as when the player is led to a source of ore
        hers.Settle();
    });
    Play(two.game, 3);
    two.game.ExpectTextShown("TEAM_PVP_INVITE");
}

TEST("The captain of a pair can send the teammate away, but not one who is ready") {
    TwoPlayers two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Play(two.game, 3);
    two.game.TapAt("SendAway");
    two.game.ExpectTextShown("TEAM_PVP_MATE_IS_READY");
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_NOT_READY"); });
    Play(two.game, 3);
    two.game.TapAt("SendAway");
    two.game.ExpectTextShown("TEAM_PVP_INVITE");
    two.other.Do([](Driver& hers) { hers.WaitFor(Text("TEAM_PVP_REPLACED")); });
}

TEST("A captain who closes the window for pairs just when the teammate arrives isn't brought back") {
    TwoPlayers two;
    MeetAsPair(two);
    two.game.TapAt("CloseButton");
    Play(two.game, 3);
    CHECK(!two.game.ShowsText("TEAM_PVP_TITLE"));
}

TEST("A pair searches for opponents together and fights side by side") {
    TwoPlayers two;
    // They were in the valley for two before, which must not matter.
    CreateParty<Trip>(two.server, two.own.info.id).members.push_back({two.her.info.id});
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    two.game.Wait(3);
    two.game.Settle();
    two.game.ExpectShown("石榴");
    two.game.TapText("PVP_SEARCH");
    FightTogether(two);
    CHECK_EQ(GetSeason(two.own, TEAM).fights, 1);
    CHECK_EQ(GetSeason(two.own, TEAM).wins, GetSeason(two.her, TEAM).wins);
}

// Makes the other player the captain of a pair. This player is ready.
static void JoinAsMate(TwoPlayers& two) {
    const SecondClient::Action invite = [](Driver& hers, const std::string& him) {
        XwUITeamPvpWindow::OpenWindowReq();
        hers.Settle();
        HttpMgr::HttpCmdRequest(Team2PInviteCS{.id = PlayerId(std::stoi(him))});
        hers.Settle();
        return std::string();
    };
    two.other.Do(invite, std::to_string(two.own.info.id));
    AcceptInvitation(two.game, "两个人打两个人，缺个伴，来吗？私语里点这句就来。");
    two.game.TapText("TEAM_PVP_READY");
}

TEST("A teammate who hears of the pair's fight before hearing of the search still joins it") {
    TwoPlayers two;
    JoinAsMate(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 3);
        hers.TapText("PVP_SEARCH");
    });
    std::erase_if(two.own.outbox, [](const auto& one) { return one.msgId == PVPRequestMultiMatchCS::MESSAGE; });
    const SecondClient::Action wait = [](Driver& hers, const std::string&) {
        Play(hers, 12);
        return std::string();
    };
    two.other.Begin(wait);
    CHECK(two.game.Until([] { return bool(XwRoyalPvpEntityMgr::m_self); }));
    two.other.End();
}

TEST("A teammate who hears of the search's end before its start can still leave the pair") {
    TwoPlayers two;
    JoinAsMate(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 3);
        hers.TapText("PVP_SEARCH");
        hers.TapText("PVP_CANCEL");
    });
    CHECK(two.own.outbox.size() > 1);
    std::ranges::reverse(two.own.outbox);
    two.game.Poll();
    two.game.TapAt("CloseButton");
    CHECK(!two.game.ShowsText("TEAM_PVP_TITLE"));
}

TEST("If a teammate is no longer ready just when the captain searches, the search ends for both") {
    TwoPlayers two;
    JoinAsMate(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 3);
        hers.TapText("PVP_SEARCH");
    });
    two.game.TapText("TEAM_PVP_NOT_READY");  // this client hasn't heard of the search yet
    two.game.ExpectTextShown("TEAM_PVP_READY");
    two.other.Do([](Driver& hers) {
        Play(hers, 3);
        hers.ExpectTextShown("PVP_SEARCH");
    });
}

static void FightAsPair(TwoPlayers& two) {  // returns when both can choose their first moves
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Play(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    const auto begin = [](Driver& game, const std::string&) {
        return std::to_string(
            game.Until([] { return XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking(); }));
    };
    two.other.Begin(begin);
    CHECK_EQ(begin(two.game, ""), "1");
    CHECK_EQ(two.other.End(), "1");
}

TEST("A player who loses the connection in a pair's fight is told so and leaves the fight") {
    cutsFight = true;
    TwoPlayers two;
    FightAsPair(two);
    two.her.lastRequest -= 25'000;
    Play(two.game, 5);
    two.other.Do([](Driver& hers) { hers.WaitFor(Text("TEAM_PVP_OVER")); });
    two.game.server.CloseFightConnections();
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("SERVER_DISCONNECTED"));
        hers.TapText("CONFIRM");
        Play(hers, 3);
        CHECK(!XwRoyalPvpEntityMgr::m_self);
    });
}

TEST("A player who dropped out of a pair's fight can get ready for the next one meanwhile") {
    TwoPlayers two;
    FightAsPair(two);
    two.other.Do([](Driver& hers) {
        TcpLcMgr::CloseNetwork();
        hers.Wait(1);
        hers.Settle();
    });
    two.game.WaitFor(Text("OFFLINE_PLAYED_ON", "石榴"));
    two.other.Do([](Driver& hers) {
        HttpMgr::HttpCmdRequest(Team2PReadyCS{.ready = true});
        hers.Settle();
    });
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    Play(two.game, 5);
    two.game.TapText("BATTLE_RS_BACK");
    Play(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    const bool hasFound = two.game.Visible("LockScreenWindow_UI Root(Clone)");  // the match may already have begun
    CHECK(hasFound || two.game.ShowsText("PVP_CANCEL"));
}

TEST("If one player of a pair restarts the game, the other one no longer searches") {
    SecondClient again;
    TwoPlayers two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Play(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    two.game.ExpectTextShown("PVP_CANCEL");
    two.other.Kill();
    again.Join(two.game.server, "石榴");
    Play(two.game, 3);
    CHECK(!two.game.ShowsText("PVP_CANCEL"));
}

TEST("If one player of a pair restarts the game just before a fight, the other fights alone") {
    SecondClient again;
    TwoPlayers two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Play(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    CHECK(two.game.Until([&] { return two.game.Visible("LockScreenWindow_UI Root(Clone)"); }));  // shows the opponents
    two.other.Kill();
    again.Join(two.server, "石榴");
    PassTimeInFight(two.game, 20);
    CHECK(two.game.Until([] { return XwBattleDataMgr::now.m_staBattleStarted; }));
    Clock::Release();
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    Play(two.game, 5);
    two.game.TapText("BATTLE_RS_BACK");
    two.game.ExpectShown(std::to_string(GetSeason(two.own, TEAM).score));
}

static void ProposeValley(TwoPlayers& two) {
    HttpMgr::HttpCmdRequest(TeamCreateCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    two.game.Settle();
    HttpMgr::HttpCmdRequest(TeamInviteCS{.id = two.her.info.id});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        AcceptInvitation(hers, "去同行谷，缺个伴，来吗？私语里点这句就来。");
        hers.TapText("TEAM_ADVEN_BEGIN");
    });
    two.WaitUntil([&] { return XwTeamDataMgr::IsReady(); });
    XwTeamInfoPanel::CreateWin();
    two.game.Settle();
    two.game.TapText("TEAM_BEGIN_ADVENTURE");
    two.game.TapText("DUP_BTN_ENTER");
    two.other.Do([](Driver& hers) { Play(hers, 3); });
}
static void ArriveInValley(TwoPlayers& two) {
    ProposeValley(two);
    two.other.Do([](Driver& hers) {
        hers.TapText("TEAM_COMING");
        Play(hers, 5);
    });
    two.WaitUntil([&] { return XwDupMgr::IsIn(); });
    Play(two.game, 5);
    two.other.Do([](Driver& hers) { Play(hers, 3); });
}
static void StartBossFight(TwoPlayers& two, size_t boss) {
    XwDupMgr::RequestBattle(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(boss)->m_id, {});
    two.game.Settle();
}
static void GoToValley(TwoPlayers& two) {
    ArriveInValley(two);
    StartBossFight(two, 0);
}

static bool StandsBeside(const Ref<XwPlayerControllerBase>& other) {
    const float away = other ? other->CheckTargetDistance(&XwMainPlayerController::m_self->GetObject()) : 0;
    return away > 0.9f && away < 3;
}
TEST("In the valley, both players stand side by side, and the teammate sees the captain walk on") {
    TwoPlayers two;
    ArriveInValley(two);
    CHECK(StandsBeside(XwSceneMgr::Instance->GetTeamMeberById(two.her.info.id)));
    const SecondClient::Action look = [](Driver&, const std::string& captain) {
        return std::string(StandsBeside(XwSceneMgr::Instance->GetControllerById(PlayerId(std::stoi(captain))))
                               ? "beside"
                               : "not beside");
    };
    CHECK_EQ(two.other.Do(look, std::to_string(two.own.info.id)), "beside");

    // The captain has walked up to a boss. The teammate must see that, even while the captain reads a long dialogue.
    XwDupMgr::GetInstance()->GoTo(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id);
    Play(two.game, 5);
    const World& told = two.own.Get<World>();
    const auto& me = *XwMainPlayerController::m_self;
    CHECK_EQ(std::abs(told.column - me.GetCurrCol()) + std::abs(told.row - me.GetCurrRow()), 1);
}

TEST("In the valley, both players play the same fight, and leave once both agree") {
    TwoPlayers two;
    // The teammate has no line-up for the valley.
    std::erase_if(two.her.formations.Own(), [](const Formation& team) { return team.type == 8; });
    GoToValley(two);
    FightTogether(two);
    const auto getState = [](Driver&, const std::string&) { return std::to_string(BattleSim::HashState()); };
    CHECK_EQ(two.other.Do(getState), getState(two.game, ""));

    two.game.TapText("BATTLE_RS_BACK");
    two.other.Do([](Driver& hers) {
        hers.TapText("BATTLE_RS_BACK");
        // This has no effect, as the captain hasn't proposed to leave.
        HttpMgr::HttpCmdRequest(DoubleZoneFinishConfirmCS{.confirm = true});
        hers.Settle();
    });
    Play(two.game, 8);
    CHECK(XwDupMgr::IsIn());
    two.game.TapText("DUNGEON_LEAVE");
    two.game.TapText("CONFIRM");
    two.other.Do([](Driver& hers) {
        Play(hers, 8);
        hers.ExpectTextShown("DUNGEON_LEAVE_AS_MATE");
        hers.TapText("CONFIRM");
    });
    two.WaitUntil([&] { return !XwDupMgr::IsIn(); });
    CHECK_EQ(two.her.Get<World>().area, two.own.Get<World>().area);
    Play(two.game, 3);
    CHECK(!two.game.ShowsText("DUNGEON_LEAVE_AS_CAPTAIN") && !two.other.Shows(Text("DUNGEON_LEAVE_AS_MATE")));
}

TEST("A valley boss beaten by only one of two players is back until the other one leaves") {
    TwoPlayers two;
    const int boss = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id;
    const int withoutChest =
        FindRow(XwSceneDataMgr::GetAllLocalNpcInfo(), &XwLocalNpc::m_type, int(NpcType::NpcType_DupMonster))->m_id;
    two.own.Get<Valley>().beaten = {boss, withoutChest};
    ArriveInValley(two);
    const auto stands = [&] { return IsActive(XwSceneMgr::Instance->GetNpcController(boss)); };
    CHECK(stands() && XwDupMgr::IsOnlyForTeammate(withoutChest));
    XwDupMgr::GetInstance()->GoTo(boss);
    CHECK(two.game.Until([&] { return two.game.ShowsText("DUP_BOSS_WAITS_FOR_MATE"); }));
    two.game.TapText("TALK_LEAVE");
    two.other.Do([](Driver& hers) {
        HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{});
        hers.Settle();
    });
    Play(two.game, 5);
    CHECK(XwDupMgr::IsIn() && !stands());
}

TEST("A player whom the captain removes from the team for the valley is told so") {
    TwoPlayers two;
    CreateParty<Trip>(two.server, two.own.info.id).members.push_back({two.her.info.id});
    two.game.Poll();
    HttpMgr::HttpCmdRequest(TeamKickOffCS{.id = two.her.info.id});
    two.game.Settle();
    CHECK(XwTeamDataMgr::IsCaptain() && !two.game.ShowsText("TEAM_PVP_REPLACED"));
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("TEAM_PVP_REPLACED"));
        CHECK(!XwTeamDataMgr::IsInTeam());
    });
}

// Accepts a proposal that the captain has just withdrawn, before the teammate's client hears of that. While
// test_stopped.cpp interrupts the game it may have heard already, so the button may be gone.
static void AcceptWithdrawn(Driver& hers, const char* yes) {
    const auto fail = Driver::fail;
    if (interrupt) Driver::fail = [](const std::string&) {};
    hers.TapText(yes);
    Driver::fail = fail;
}
TEST("If the captain withdraws the proposal to go to the valley, accepting it has no effect") {
    TwoPlayers two;
    ProposeValley(two);
    two.game.TapText("TEAM_NOT_NOW");
    two.other.Do([](Driver& hers) {
        AcceptWithdrawn(hers, "TEAM_COMING");
        Play(hers, 5);
    });
    Play(two.game, 5);
    CHECK(!XwDupMgr::IsIn() && two.her.Get<World>().area != Named::VALLEY_FOR_TWO);
}

TEST("If the captain withdraws the proposal to leave the valley, accepting it has no effect") {
    TwoPlayers two;
    ArriveInValley(two);
    for (const bool hasHeard : {true, false}) {
        two.game.TapText("DUNGEON_LEAVE");
        two.game.TapText("CONFIRM");
        two.other.Do([](Driver& hers) {
            Play(hers, 3);
            hers.ExpectTextShown("DUNGEON_LEAVE_AS_MATE");
        });
        two.game.TapText("CANCEL");
        if (hasHeard) two.other.Do([](Driver& hers) { Play(hers, 3); });
        CHECK_EQ(two.other.Shows(Text("DUNGEON_LEAVE_AS_MATE")), !hasHeard);
    }
    two.other.Do([](Driver& hers) {
        AcceptWithdrawn(hers, "CONFIRM");
        Play(hers, 5);
    });
    Play(two.game, 5);
    CHECK(XwDupMgr::IsIn() && two.her.Get<World>().area == Named::VALLEY_FOR_TWO);
}

TEST("A teammate who leaves the valley right after arriving no longer follows the captain") {
    TwoPlayers two;
    ProposeValley(two);
    const std::string state = two.other.Do([](Driver& hers, const std::string&) {
        hers.TapText("TEAM_COMING");
        for (int i = 0; i < 100 && !XwDupMgr::IsIn(); ++i) {
            hers.Wait(0.1f);
            hers.Settle();
        }
        HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{});
        Play(hers, 5);
        return std::string(XwDupMgr::IsIn()                                 ? "there"
                           : XwMainPlayerController::m_self->IsTeamMember() ? "led"
                                                                            : "free");
    });
    CHECK_EQ(state, "free");
}

TEST("A player who waits for a teammate for the valley hears of applications in any window") {
    TwoPlayers two;
    HttpMgr::HttpCmdRequest(TeamCreateCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    two.game.Settle();
    XwTeamInfoPanel::CreateWin();
    const SecondClient::Action apply = [](Driver& hers, const std::string& trip) {
        HttpMgr::HttpCmdRequest(TeamApplyCS{.id = std::stoi(trip)});
        hers.Settle();
        return std::string();
    };
    two.other.Do(apply, std::to_string(FindParty<Trip>(two.server, two.own.info.id)->id));
    two.game.WaitFor(Text("CHAT_CALLED", "石榴", "同行谷带上我？我在队伍的名单里等着。"));
}

TEST("If the captain starts a valley fight, a teammate in another fight ends that one and is paid") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
        Play(hers, 3);
    });
    StartBossFight(two, 0);
    FightTogether(two);
    CHECK_EQ(two.her.Get<Battles>().wins.size(), 1u);
}

TEST("If the captain starts a valley fight, a teammate who just won another is paid and comes along") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
        Play(hers, 3);
    });
    StartBossFight(two, 0);
    two.other.Do([](Driver& hers) {
        XwBattleDataMgr::GetKind().report(*XwBattleEntityManager::m_self, true);
        // Not all kinds of reports contain the used items, so a request for them follows.
        XwBattleDataMgr::UpdateUsingItem(Named::MULBERRY, 1);
        hers.Settle();
    });
    FightTogether(two);
    CHECK_EQ(two.her.Get<Battles>().wins.size(), 1u);
    CHECK_EQ(two.her.Get<Valley>().beaten.size(), 1u);
}

TEST("If the captain starts a valley fight, the teammate's preview of moves gives way to it") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        XwSkillActionReviewMgr::Open(*XwCharacterDataMgr::GetLocalCharacter(Named::BONFIRE_FOX));
        hers.ExpectTextShown("ACTION_HIT");
    });
    StartBossFight(two, 0);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        hers.ExpectTextShown("BATTLE_RUN");
        CHECK(!hers.ShowsText("ACTION_HIT"));
    });
    FightTogether(two);
}

TEST("If the captain starts a valley fight, an evolution that the teammate watches gives way to it") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        XwCharacterWindow::Create();
        const CardPtr young = XwTeamsData::GetPveTeamCardList().at(0);
        XwCharacterEvolutionWindow::Create(young, *young, young->cardId, 0);
        hers.Frames(5);
        CHECK(hers.Visible("EvolutionPanel(Clone)"));
    });
    StartBossFight(two, 0);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        hers.ExpectTextShown("BATTLE_RUN");
        CHECK(!hers.Visible("EvolutionPanel(Clone)"));
        XwCombatPowerUpdateWindow::Create(0, 1);  // the reply to an earlier request may arrive only now
        CHECK_EQ(hers.Count("CombatPowerUpdateWindow_UI Root(Clone)"), 0);
    });
    FightTogether(two);
}

TEST("If the captain starts a valley fight, the introduction of the teammate's new creature gives way to it") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        XwGetCharacterWindow::Create(SampleCreature(Named::BONFIRE_FOX, 9), "", {});
        Play(hers, 2);
        CHECK(hers.Visible("AcquirePetEffectPanel(Clone)"));
    });
    StartBossFight(two, 0);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        hers.ExpectTextShown("BATTLE_RUN");
        CHECK_EQ(hers.Count("AcquirePetEffectPanel(Clone)") + hers.Count("GetPetWindow_UI_Root(Clone)"), 0);
        XwSoundMgr::SetMusicMute(true);
        XwSoundMgr::StopSoundEffect();
        Sound::Step(1);                                   // both fade out
        CHECK_EQ(std::ranges::max(Sound::Step(1)), 0.f);  // the fanfare has ended, too
    });
    FightTogether(two);
}

TEST("If the captain starts a valley fight, the teammate's new level is announced again after it") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        --XwPlayer::Instance->m_announcedLv;
        XwUserAccountUpgradeWindow::Create();
        Play(hers, 1);
        hers.ExpectTextShown("LEVEL_UP_TITLE");
    });
    StartBossFight(two, 0);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        hers.ExpectTextShown("BATTLE_RUN");
        CHECK(!hers.ShowsText("LEVEL_UP_TITLE"));
    });
    FightTogether(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 1);
        hers.ExpectTextShown("LEVEL_UP_TITLE");
    });
}

TEST("If the captain starts a valley fight, a teammate who still reads the last result comes along") {
    TwoPlayers two;
    GoToValley(two);
    FightTogether(two);
    two.game.TapText("BATTLE_RS_BACK");
    Play(two.game, 1);
    StartBossFight(two, 1);
    two.other.Do([](Driver& hers) { Play(hers, 5); });
    FightTogether(two);
    CHECK_EQ(two.her.Get<Valley>().beaten.size(), 2u);
}

TEST("If the teammate leaves during a valley fight and the player wins, the boss counts as beaten") {
    TwoPlayers two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        hers.TapText("DUNGEON_LEAVE");
        hers.ExpectTextShown("SINGLE_DUP_EXIT_TIP");
    });
    StartBossFight(two, 0);
    Play(two.game, 5);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        CHECK(!hers.ShowsText("SINGLE_DUP_EXIT_TIP"));  // closed, as the fight has its own button to leave
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        Play(hers, 5);
        HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{});
        hers.Settle();
    });
    // During the fight, the client hears that the teammate has left, and which bosses are beaten so far.
    two.game.Poll();
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    two.game.TapText("BATTLE_RS_BACK");
    Play(two.game, 8);
    two.game.ExpectShown(Text("DUP_READY_KILL_BOSS", "1/3"));
}

TEST("Two players who leave the valley at the same time see each other outside") {
    TwoPlayers two;
    GoToValley(two);
    const auto leave = [](Driver& game) {
        HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{});
        game.Settle();
    };
    Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        Play(hers, 5);
    });
    Play(two.game, 5);
    two.other.Do(leave);
    leave(two.game);
    two.other.Do([](Driver& hers) { Play(hers, 3); });
    Play(two.game, 5);
    const auto figure = XwSceneMgr::Instance->GetControllerById(two.her.info.id);
    CHECK(figure && std::abs(figure->GetCurrRow() - two.her.Get<World>().row) <= 1);
}

TEST("A teammate who leaves the valley later appears next to the player, even with a result open") {
    TwoPlayers two;
    for (Player* player : {&two.own, &two.her})
        for (const auto& boss : XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO))
            player->Get<Valley>().beaten.push_back(boss->m_id);
    ArriveInValley(two);
    two.game.TapText("DUNGEON_LEAVE");
    Play(two.game, 12);
    two.other.Do([](Driver& hers) { hers.TapText("DUNGEON_LEAVE"); });
    Play(two.game, 3);
    CHECK(!XwDupMgr::IsIn() && StandsBeside(XwSceneMgr::Instance->GetControllerById(two.her.info.id)));
}

TEST("A teammate who runs away leaves the valley fight to the other player, and isn't past the boss") {
    TwoPlayers two;
    two.other.Do([](Driver& hers) {  // the teammate can join from another area, too
        Travel::TransmitToArea(Named::SOFT_SLOPE);
        Play(hers, 5);
    });
    GoToValley(two);
    CHECK(XwSceneMgr::Instance->GetTeamMeberById(two.her.info.id)->GetPlayerInfo());  // has the teammate's appearance
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        Play(hers, 3);
        CHECK(XwDupMgr::IsIn());
    });
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    two.game.TapText("BATTLE_RS_BACK");
    Play(two.game, 8);
    two.game.ExpectShown(Text("DUP_READY_KILL_BOSS", "0/3"));  // the boss still blocks the teammate's way

    // The captain may start another fight while the teammate is still in the last one.
    const auto meet = [&](size_t boss) {
        XwDupMgr::RequestBattle(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(boss)->m_id, {});
        Play(two.game, 3);
    };
    meet(1);
    two.other.Do([](Driver& hers) { Play(hers, 5); });
    Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
    Play(two.game, 3);
    meet(2);
    FightTogether(two);

    two.other.Do([](Driver& hers) {  // the teammate leaves, so the captain needs no agreement any more
        hers.TapText("BATTLE_RS_BACK");
        HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{});
        Play(hers, 5);
    });
    two.game.TapText("BATTLE_RS_BACK");
    Play(two.game, 12);
    two.game.TapText("DUNGEON_LEAVE");
    two.game.ExpectTextShown("SINGLE_DUP_EXIT_TIP");
}

TEST("If the teammate's client sends an unreadable decision in a valley fight, the player goes on alone") {
    TwoPlayers two;
    GoToValley(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        HttpMgr::HttpCmdRequest(DoubleZoneBroadcastCS{.battbleIndex = 2, .msg = "?"});
        hers.Settle();
    });
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
}

TEST("If the request to run away from a valley fight fails, the player is asked to try again") {
    TwoPlayers two;
    GoToValley(two);
    two.other.Do([](Driver& hers) {
        Play(hers, 5);
        const std::string server = std::exchange(HttpMgr::m_staCmdUrl, "http://127.0.0.1:9/");
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        HttpMgr::m_staCmdUrl = server;
        hers.WaitFor(Text("PLEASE_TRY_AGAIN"));
    });
}

TEST("A teammate who restarts the game while changing the line-up doesn't keep the captain waiting") {
    SecondClient again;
    TwoPlayers two;
    GoToValley(two);
    FightTogether(two);
    two.game.TapText("BATTLE_RS_BACK");
    two.other.Do([](Driver& hers) {
        hers.TapText("BATTLE_RS_BACK");
        Play(hers, 8);
        hers.TapText("DUNGEON_LINE_UP");
    });
    two.WaitUntil([] { return XwDupMgr::GetChangeFormationState(); });
    const int64_t left = Clock::UnixMs();
    two.other.Kill();
    again.Join(two.game.server, "石榴");
    again.Do([](Driver& hers) { Play(hers, 5); });
    Play(two.game, 3);
    CHECK(!XwDupMgr::GetChangeFormationState());
    CHECK(two.her.Get<Valley>().since < left);  // both have the same starting time
}

// ---- A player drops out of a fight

namespace {

constexpr float SHORT_STEP = 0.1f, LONG_STEP = 0.5f;
// Plays for a moment. Returns what the player is doing afterwards.
std::string PlayOn(Driver& game, const std::string&) {
    using Data = XwBattleDataMgr;
    const auto& fight = XwRoyalPvpEntityMgr::m_self;
    if (fight && fight->IsAsking()) Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
    game.Wait(SHORT_STEP);
    if (!fight && TcpLcMgr::GetSocket()->GetState() != TcpSocket::State::Connected) return "waits for the fight";
    if (!fight)
        return game.Visible("LockScreenWindow_UI Root(Clone)") ? "sees the opponents' names" : "enters the fight";
    if (Data::now.m_staBattleFinished)
        return game.ShowsText("BATTLE_RS_BACK") ? "sees the result" : "waits for the result";
    if (!Data::now.m_staBattleStarted) return "sees the creatures enter";
    const bool stands = !Data::GetSelfPlayerEntity()->m_currEntityList.empty();
    if (fight->IsAsking()) return stands ? "chooses a move" : "chooses the next creature";
    return !Data::IsCharacterQueueEmpty() ? "sees the moves"
           : stands                       ? "waits for the others"
                                          : "waits for the next creature";
}
// Like PlayOn, but also closes windows until the player is back on the map. In a fight it closes only messages, because
// Escape would run away.
std::string GoHome(Driver& game, const std::string&) {
    const auto under = Touch::FindAt({640, 360});
    if (under && under->GetObject().GetTag() == Keys::NO_WINDOW) {
        game.Poll();
        return "is home";
    }
    const bool fights = XwRoyalPvpEntityMgr::m_self && !XwBattleDataMgr::now.m_staBattleFinished;
    if (!fights || game.Visible("QueryWindow_UI Root(Clone)")) Keys::Press("Escape");
    game.Wait(LONG_STEP - SHORT_STEP);
    return PlayOn(game, "");
}

void SearchAsPair(TwoPlayers& two) {
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Play(two.game, 3);
    two.game.TapText("PVP_SEARCH");
}

enum DropKind {
    LINE,       // both lose the connection, and the teammate is away for so long that the pair ends
    ANEW,       // the teammate restarts the game
    LATE_ANEW,  // the same, before the teammate has heard of the fight. The steps are those of the captain.
};
struct Drop {
    std::string name;
    void (*begin)(TwoPlayers&);
    DropKind way;
    size_t step, steps;
    std::string last;  // of the steps
};
const std::vector<Drop>& Drops() {
    static const std::vector<Drop> drops = [] {
        std::vector<Drop> all;
        const auto add = [&](const std::string& name, void (*begin)(TwoPlayers&), DropKind way, size_t steps,
                             const std::string& last = "sees the result") {
            for (size_t step = 1; step <= steps; ++step)
                all.push_back({name + ", step " + std::to_string(step), begin, way, step, steps, last});
        };
        add("connection lost", &SearchAsPair, LINE, 11);
        add("restart before the fight", &SearchAsPair, LATE_ANEW, 4, "sees the creatures enter");
        add("restart in the valley", &GoToValley, ANEW, 7);
        return all;
    }();
    return drops;
}

}  // namespace

TEST_EACH("Whenever a player drops out of a shared fight, both get home, and the other sees the result", Drops(),
          const Drop& drop) {
    cutsFight = drop.way == LINE;
    SecondClient again;
    TwoPlayers two;
    for (Player* player : {&two.own, &two.her}) {  // two creatures each are enough to see a replacement
        const std::string team = std::to_string(player->cards[0].id) + "," + std::to_string(player->cards[1].id);
        for (Formation& formation : player->formations) formation.info = team + ",0,0,0,0";
        player->Push(GetFormationsSC{.formations = player->formations});
    }
    drop.begin(two);
    std::string own, hers;
    SecondClient* other = drop.way == LATE_ANEW ? nullptr : &two.other;
    std::set<std::string> steps, ownSteps;
    const auto live = [&](SecondClient::Action deed, float seconds) {  // the server's clock advances with the game
        if (other) other->Begin(deed);
        ownSteps.insert(own = deed(two.game, ""));
        hers = other ? other->End() : own;
        Clock::Set(Clock::UtcNow().AddSeconds(seconds));
    };
    constexpr float MAX_SECONDS = 200;
    for (float lived = 0; steps.size() < drop.step && hers != drop.last && lived < MAX_SECONDS; lived += SHORT_STEP) {
        live(&PlayOn, SHORT_STEP);
        steps.insert(hers);
    }
    const std::string step = hers;
    if (drop.step == drop.steps) CHECK_EQ(step, drop.last);  // otherwise there are more steps than listed
    if (drop.way != LINE) {
        two.other.Kill();
        other = &again;
        again.Join(two.server, "石榴");
    } else {
        two.her.lastRequest -= 25'000;
        two.game.Poll();
        two.server.CloseFightConnections();
    }
    for (float lived = 0; (own != "is home" || hers != "is home") && lived < MAX_SECONDS; lived += LONG_STEP)
        live(&GoHome, LONG_STEP);
    CHECK_EQ(own, "is home", step);
    CHECK_EQ(hers, "is home", step);
    if (drop.way != LINE) CHECK_EQ(ownSteps.contains("sees the result"), ownSteps.contains("sees the moves"), step);
    Clock::Release();
}

static void DropOutOfValleyFight(bool isBackAtOnce) {
    SecondClient again;
    TwoPlayers two;
    GoToValley(two);
    two.other.Do([](Driver& hers) { Play(hers, 5); });
    Play(two.game, 5);
    // The map's own widgets are hidden.
    CHECK(!Engine::FindOne<XwDupMgr>()->GetObject().GetBelow<KitCamera>(true)->IsEnabled());
    two.other.Kill();
    const auto comeBack = [&] {
        again.Join(two.server, "石榴");
        again.Do([](Driver& hers) {
            Play(hers, 5);
            hers.ExpectShown(Text("DUP_READY_KILL_BOSS", "0/3"));
        });
    };
    if (isBackAtOnce) comeBack();
    else two.her.lastRequest -= 25'000;  // the last request was 25 s ago
    CHECK_EQ(FightToTheEnd(two.game, ""), "fought");
    two.game.TapText("BATTLE_RS_BACK");
    if (!isBackAtOnce) comeBack();
    Play(two.game, 8);
    two.game.ExpectShown(Text("DUP_READY_KILL_BOSS", "0/3"));  // the boss still blocks the teammate's way
}
TEST("If a player disconnects from a valley fight, the other one goes on and ends it") { DropOutOfValleyFight(false); }
TEST("If a player restarts the game in a valley fight, the other one goes on and ends it") {
    DropOutOfValleyFight(true);
}

// ---- Fights of each kind, with random teams, in which both clients must compute the same.
//     FIGHTS=30 SEED=7 ./test identical    thirty fights of each kind with other teams; prints how many were the same

class LiveFightRecorder : public Component {
public:
    static inline Ref<LiveFightRecorder> m_self;
    std::string turns;              // a hash of the state after each turn
    std::string state = NOT_BEGUN;  // see FightOn
    bool isLost = false;

protected:
    void Created() override {
        m_self = this;
        GetObject().SurviveSceneLoads();
        Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, this, &LiveFightRecorder::OnTurnEnd);
        Messenger::AddListener(XwMacro::CST_BATTLE_FINISHED, this, &LiveFightRecorder::OnFinished);
    }

private:
    void OnTurnEnd(int) { turns += std::to_string(BattleSim::HashState()) + " "; }
    void OnFinished(bool lost) { isLost = lost; }
    XW_TEMPLATE(LiveFightRecorder, Component)
};
XW_COMPONENT(LiveFightRecorder)

namespace {

int ReadNumber(const char* name, int otherwise) { return std::getenv(name) ? std::atoi(std::getenv(name)) : otherwise; }

// Plays one STEP of the fight. When it is over, returns "won " or "lost " and the recorded turns.
std::string RecordOn(Driver& game, const std::string&) {
    if (!LiveFightRecorder::m_self) Object::Create("recorder").Add<LiveFightRecorder>();
    LiveFightRecorder& record = *LiveFightRecorder::m_self;
    if (record.state == FOUGHT) game.Wait(STEP);
    else record.state = FightOn(game, record.state);
    return record.state == FOUGHT ? (record.isLost ? "lost " : "won ") + record.turns : "";
}

struct LiveKind {
    std::string name;
    PvpKind scores;              // FRIENDLY if the fight changes no score
    void (*begin)(TwoPlayers&);  // until both players wait for the fight
    enum { ONE, ONE_OR_A_BOT, BOTH_OR_NONE } winner = ONE;
};
void DoBoth(TwoPlayers& two, void (*deed)(Driver& game)) {
    deed(two.game);
    two.other.Do(deed);
}
// Opens a window for both players, in which they search for opponents.
template <auto open>
void SearchBoth(TwoPlayers& two) {
    DoBoth(two, [](Driver& game) {
        open();
        game.Settle();
        game.TapText("PVP_SEARCH");
    });
}
const LiveKind LIVE_KINDS[] = {
    {"duel", REAL, &SearchBoth<[] { XwRealPvpWindow::Create(); }>},
    {"peak", PEAK, &SearchBoth<[] { XwPeakPvpWindow::CreatWindow(); }>},
    {"free-for-all", ROYAL, &SearchBoth<[] { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_ROYAL); }>,
     LiveKind::ONE_OR_A_BOT},
    {"last one standing", LAST_STANDING, &SearchBoth<[] { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_XZDD); }>,
     LiveKind::ONE_OR_A_BOT},
    {"balance battle", BALANCE,
     [](TwoPlayers& two) {
         DoBoth(two, [](Driver& game) {
             constexpr int CREATURES = 6;
             XwJdlsWindow::CreatWindow();
             game.TapText("CONFIRM");
             for (int i = 0; i < CREATURES; ++i) game.TapText("JDLS_TAKE");
             game.TapText("PVP_SEARCH");
         });
     }},
    {"friendly fight", FRIENDLY,
     [](TwoPlayers& two) {
         MeetToFight(two);
         DoBoth(two, [](Driver& game) { game.TapText("TEAM_PVP_READY"); });
     }},
    {"ring", FRIENDLY,
     [](TwoPlayers& two) {
         MeetInRing(two);
         Play(two.game, 3);
         DoBoth(two, [](Driver& game) { game.TapText("TEAM_PVP_READY"); });
     }},
    {"pair", TEAM,
     [](TwoPlayers& two) {
         MeetAsPair(two);
         two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
         Play(two.game, 3);
         two.game.TapText("PVP_SEARCH");
     },
     LiveKind::BOTH_OR_NONE},
    {"valley", FRIENDLY, &GoToValley, LiveKind::BOTH_OR_NONE},
};

// Gives the player a new team: creatures of any species with practised moves and pieces of equipment.
void GiveRandomTeam(TestServer& server, Player& player, std::mt19937& random) {
    constexpr size_t CREATURES = 9, IN_A_TEAM = 3;
    const auto pick = [&](const auto& from) -> const auto& { return from[random() % from.size()]; };
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});  // the balance battle costs some
    std::vector<int> pieces;
    for (const auto& item : GetTable<XwLocalItemList>("items").m_itemList)
        if (item.m_type == ItemType::E_EQUIPMENT) pieces.push_back(item.m_id);
    player.cards.clear();
    std::string all, few;
    for (size_t i = 0; i < CREATURES; ++i) {
        Card card = MakeCreature(server, pick(GetTable<XwLocalCharacterList>("pets").m_characterList).m_id,
                                 40 + int(random() % 7));
        for (Skill& move : card.skills) move.level = 1 + int(random() % 10);
        for (int place = 1; place <= 6; ++place)
            if (random() % 2)
                card.equipments.push_back(
                    {.itemId = pick(pieces), .strengthenLevel = int(random() % 10), .pos = place});
        player.cards.push_back(card);
        all += (i ? "," : "") + std::to_string(card.id);
        if (i < IN_A_TEAM) few += std::to_string(card.id) + ",";
    }
    player.formations.clear();
    for (const int type : {TeamType::E_TYPE_PVE, TeamType::E_TYPE_REAL_PVP, TeamType::E_TYPE_RoYAL,
                           TeamType::E_TYPE_TEAM_PVP, TeamType::E_TYPE_TEAM_PVE, TeamType::E_TYPE_RoYAL_SD})
        player.formations.push_back({.type = type, .info = few + "0,0,0"});
    player.formations.push_back({.type = TeamType::E_TYPE_PREAK, .info = all});
    player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = player.cards});
    player.Push(GetFormationsSC{.formations = player.formations});
}

int CountScored(Player& player, PvpKind kind) {
    if (kind != BALANCE) return GetSeason(player, kind).fights;
    const auto& run = player.Get<BalanceBattleInfoSC>().info;
    return run->winNum + run->defeatNum;
}

}  // namespace

enum FightResult { IS_SAME = 1, HAS_SCORE = 2 };

// Plays one fight and returns a combination of FightResult.
static int CompareFight(const LiveKind& kind, unsigned seed) {
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    TwoPlayers two;
    two.game.skipsSyncCheck = true;
    std::mt19937 random(seed);
    GetDice(two.server).Seed(int(random() % 1'000'000));
    for (Player* player : {&two.own, &two.her}) GiveRandomTeam(two.server, *player, random);
    two.game.Poll();
    two.other.Do([](Driver& hers) { hers.Poll(); });
    kind.begin(two);

    std::string own, hers;
    bool hasScore = false;
    // In quarters of a second. The server may need a moment after the end.
    for (int left = 7200; left > 0 && !(hasScore && !own.empty() && !hers.empty()); --left) {
        two.other.Begin(&RecordOn);  // both clients advance together, so neither has to wait for long
        own = RecordOn(two.game, "");
        hers = two.other.End();
        two.server.WithLock([&] {
            hasScore = kind.scores == FRIENDLY ||
                       (CountScored(two.own, kind.scores) == 1 && CountScored(two.her, kind.scores) == 1);
        });
        if (!own.empty() && !hers.empty()) left = std::min(left, 40);
    }
    const auto getTurns = [](const std::string& record) { return record.substr(record.find(' ') + 1); };
    const std::string ownTurns = getTurns(own), herTurns = getTurns(hers);
    const size_t shared = std::min(ownTurns.size(), herTurns.size());  // a beaten player may leave earlier
    const bool hasWon = own.starts_with("won"), hasSheWon = hers.starts_with("won");
    const bool isAgreed = kind.winner == LiveKind::BOTH_OR_NONE
                              ? hasWon == hasSheWon
                              : hasWon != hasSheWon || (!hasWon && kind.winner == LiveKind::ONE_OR_A_BOT);
    const bool isSame = shared > 0 && ownTurns.substr(0, shared) == herTurns.substr(0, shared) && isAgreed;
    if (!isSame || !hasScore)
        std::printf("%s, seed %u:\n  %s\n  %s\n", kind.name.c_str(), seed, own.c_str(), hers.c_str());
    return isSame * IS_SAME + hasScore * HAS_SCORE;
}

TEST("In each kind of live fight, both players see an identical fight") {
    const int fights = ReadNumber("FIGHTS", 1), seed = ReadNumber("SEED", 1);
    struct Count {
        int same = 0, unscored = 0;
    };
    std::map<const LiveKind*, Count> counts;
    for (int i = 0; i < fights; ++i) {
        std::map<const LiveKind*, pid_t> running;
        std::fflush(stdout);
        for (const LiveKind& kind : LIVE_KINDS) {  // in new processes, which can have a second client
            running[&kind] = fork();
            if (running[&kind]) continue;
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            const int result = CompareFight(kind, unsigned(seed * 1000 + i));
            std::fflush(stdout);
            _exit(result);
        }
        for (const auto& [kind, process] : running) {
            int status = 0;
            waitpid(process, &status, 0);
            const int result = WIFEXITED(status) ? WEXITSTATUS(status) : 0;
            counts[kind].same += (result & IS_SAME) != 0;
            counts[kind].unscored += (result & HAS_SCORE) == 0;
        }
    }
    for (const auto& [kind, count] : counts) {
        if (fights > 1)
            std::printf("%s: %d fights, %d the same for both, %d without a score\n", kind->name.c_str(), fights,
                        count.same, count.unscored);
        CHECK_EQ(count.same, fights, kind->name);
        CHECK_EQ(count.unscored, 0, kind->name);
    }
}

TEST("A friend's server may be typed without https://, but is trusted only with its known key") {
    Game game;  // its settings store the server's key
    TestServer server({.isOpen = true});
    const std::string host = "localhost:" + std::to_string(server.GetPort());
    std::string typed = host + "/", local = game.server.Url(""), open = "http://192.0.2.2:9501",
                hidden = "http://127.0.0.1:9501@192.0.2.2:9501";
    CHECK(ConnectToFriend(typed));
    CHECK_EQ(typed, "https://" + host);
    const auto isRefused = [](const std::string& address) {
        const auto meeting = Transfer::Get(address + "/key");
        return Eventually([&] { return meeting->IsFinished(); }) && !meeting->Status();
    };
    CHECK(!isRefused(typed) && isRefused(local));  // a friend's server can't redirect its guests to another one
    HttpMgr::HttpCmdRequest(typed, VersionWCS{}, false);
    CHECK(Eventually([&] { return server.Count(VersionWCS::MESSAGE) == 1; }));
    Transfer::RestrictTo(typed);  // without a key, a certificate authority has to confirm the server
    CHECK(isRefused(typed) && isRefused(local));
    CHECK(ConnectToFriend(local));
    CHECK(!ConnectToFriend(open) && !ConnectToFriend(hidden));
    Transfer::RestrictTo(typed, "sha256//" + std::string(43, 'A') + "=");  // the key of another server
    CHECK(isRefused(typed));
}

TEST("Without encryption, only a server that the player has started on this machine is trusted") {
    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t length = sizeof place;
    CHECK(bind(listener, reinterpret_cast<const sockaddr*>(&place), length) == 0);
    getsockname(listener, reinterpret_cast<sockaddr*>(&place), &length);
    const auto isTrusted = [&] {
        std::string address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
        return ConnectToFriend(address);
    };
    CHECK(!isTrusted());  // another account could still take the port
    CHECK(listen(listener, 1) == 0);
    CHECK(isTrusted());
    if (getuid() == 0) {  // only root can change the owner of a socket
        CHECK(fchown(listener, 1, gid_t(-1)) == 0);
        CHECK(!isTrusted());
    }
    close(listener);
}

TEST("Another server at a friend's address isn't used unless the player agrees") {
    Game game;
    const Port port(0, true);  // stays reserved until the second server uses it
    const Server::Options options{.port = port.GetNumber(), .isOpen = true};
    auto server = std::make_unique<TestServer>(options);
    std::string address = "localhost:" + std::to_string(options.port);
    CHECK(ConnectToFriend(address));
    server.reset();
    server = std::make_unique<TestServer>(options);
    CHECK(std::freopen("/dev/null", "r", stdin));  // nobody answers the question
    CHECK(!ConnectToFriend(address));
    CHECK_EQ(XwUserAccount::friendsServer, "");
    std::string invitation = address + "/key/" + ShortenServerKey(server->GetKey());
    CHECK(ConnectToFriend(invitation));  // the friend has sent the command again, so there is nothing to ask
    CHECK(ConnectToFriend(address));
}

TEST("A friend's server is used only if it has the key from the friend's command, and gets no data before") {
    Game game;
    TestServer server({.isOpen = true});
    const std::string own = ShortenServerKey(server.GetKey()), address = "https://localhost:";
    // Another server that claims to be the friend's.
    const Port port(0, true);
    const Tls otherKey("");
    std::atomic<int> requests = 0;
    const HttpServer impostor(port.GetNumber(), &otherKey, [&](const HttpServer::Request& request) {
        requests += request.path != "/key";
        return HttpServer::Response{.body = server.GetKey()};
    });
    std::string upper = own, changed = own;
    for (char& c : upper) c = char(std::toupper(c));
    changed.back() = changed.back() == 'a' ? 'b' : 'a';
    const struct {
        const char* name;
        std::string end;
        bool isAccepted;
    } ends[] = {
        {"whole", "/key/" + own, true},
        {"in upper case", "/KEY/" + upper, true},
        {"before a full stop", "/key/" + own + ".", true},
        {"before a Chinese full stop and quotation mark", "/key/" + own + "。”", true},
        {"as a link to a folder", "/key/" + own + "/", true},
        {"with an invisible space", "/key/" + own.substr(0, 9) + "\u200B" + own.substr(9), true},
        {"cut off", "/key/" + own.substr(0, own.size() - 1), false},
        {"cut off before the key", "/key/", false},
        {"cut off earlier", "/ke", false},
        {"cut off before the last slash", "/key", false},
        {"with another last character", "/key/" + changed, false},
        {"with more characters", "/key/" + own + "a", false},
        {"of another server", "/key/" + ShortenServerKey(otherKey.GetKey()), false},
    };
    for (const bool isKnown : {false, true}) {  // whether the client has stored the server's key
        for (const auto& end : ends) {
            if (!isKnown) Settings::DeleteAll();
            const std::string place = address + std::to_string(server.GetPort());
            std::string typed = place + end.end, elsewhere = address + std::to_string(port.GetNumber()) + end.end;
            bool hasOtherKey = false;
            CHECK_EQ(ConnectToFriend(typed, &hasOtherKey), end.isAccepted, end.name);
            CHECK_EQ(hasOtherKey, !end.isAccepted, end.name);
            CHECK_EQ(typed, place, end.name);
            CHECK(!ConnectToFriend(elsewhere), end.name);
            CHECK_EQ(XwUserAccount::friendsServer, "", end.name);
        }
        std::string typed = address + std::to_string(server.GetPort());
        CHECK(ConnectToFriend(typed));
    }
    CHECK_EQ(requests.load(), 0);
}

TEST("A lost connection to a friend's server isn't reported as a wrong key") {
    Game game;
    const Tls tls("");
    using Replies = std::vector<HttpServer::Response>;
    const HttpServer::Response whole{.body = tls.GetKey()}, none{.isRaw = true},
        half{.body = "HTTP/1.1 200 OK\r\nContent-Length: 52\r\n\r\nsha256//", .isRaw = true};
    for (const Replies& replies : {Replies{half}, Replies{whole, none}}) {
        std::atomic<size_t> requests = 0;
        const Port port(0, true);
        const HttpServer server(port.GetNumber(), &tls,
                                [&](const HttpServer::Request&) { return replies.at(requests++); });
        std::string typed =
            "https://localhost:" + std::to_string(port.GetNumber()) + "/key/" + ShortenServerKey(tls.GetKey());
        bool hasOtherKey = false;
        CHECK(!ConnectToFriend(typed, &hasOtherKey));
        CHECK(!hasOtherKey);
        CHECK_EQ(requests.load(), replies.size());
    }
}

TEST("A friend on another machine gets only URLs with the address that they used, and can fight") {
    SecondClient other;
    TestServer server({.isOpen = true});
    const std::string address = "https://localhost:" + std::to_string(server.GetPort());
    Player& her = other.Join(server, "石榴", address);
    CHECK_EQ(other.Do([](Driver&, const std::string&) {
        return HttpMgr::m_pvpRingServerInfo.url + " " + HttpMgr::m_homaLandServerInfo.url;
    }),
             address + "/ring " + address + "/home");
    other.Do([](Driver& hers) {
        Play(hers, 3);
        XwRealPvpWindow::Create();
        hers.Settle();
        hers.TapText("PVP_SEARCH");
    });
    CHECK_EQ(other.Do(&FightToTheEnd), "fought");
    CHECK_EQ(GetSeason(her, REAL).fights, 1);
}

TEST("The avatar that all guests once shared can't be taken over from another machine") {
    Game game;
    TestServer server({.isOpen = true});
    server.CreateAvatar(server.GetPlayer("guest:abc..."), "小渡", "VN2_Hero_Du");
    const auto enter = [&](const std::string& address, const std::string& device, const std::string& secret = "rye") {
        std::string account;
        const LoginWCS guest{.account = device, .password = secret, .rapid = true};
        HttpMgr::HttpRequest(
            address,
            [&](const Transfer& transfer) {
                std::string_view bytes = transfer.Body();
                Frames::Record reply;
                Frames::TakeRecord(bytes, reply, bytes.size());
                if (!reply.code) account = rec::Decode<LoginWSC>(reply.body).accountName;
            },
            Frames::PackRequest({std::string(Frames::NO_SESSION), LoginWSC::MESSAGE, rec::Encode(guest)}), false);
        game.Settle();
        return account;
    };
    std::string away = "localhost:" + std::to_string(server.GetPort());
    CHECK(ConnectToFriend(away));
    CHECK_EQ(enter(away, "barn"), "guest:barn");
    CHECK_EQ(enter(away, "barn", "oat") + enter(away, "barn", ""), "");
    CHECK_EQ(enter(away, "abc..."), "");  // everybody knows this name
    std::string here = server.Url("");
    CHECK(ConnectToFriend(here));
    CHECK_EQ(enter(here, "mill"), "guest:abc...");

    // An account without a secret is identified by its name alone, which others on this machine may know.
    server.CreateAvatar(server.GetPlayer("guest:shed"), "小满", "VN2_Hero_Mai");
    CHECK_EQ(enter(here, "shed", "") + enter(here, "loft", ""), "guest:shedguest:loft");
    CHECK(ConnectToFriend(away));
    CHECK_EQ(enter(away, "shed", "") + enter(away, "loft"), "");
    CHECK_EQ(enter(away, "shed"), "");

    int guests = 0;  // the number of new accounts per machine is limited
    while (guests < 200 && !enter(away, "yard" + std::to_string(guests), "").empty()) ++guests;
    CHECK(guests > 50 && guests < 100, guests);
    CHECK_EQ(enter(away, "yard7", ""), "guest:yard7");
    CHECK_EQ(enter(away, "yard7"), "guest:yard7");  // from now on the account has this secret
    CHECK_EQ(enter(away, "yard7", ""), "");
    server.CreateAvatar(server.GetPlayer("guest:hut"), "小谷", "VN2_Hero_Du");  // from an older version
    CHECK_EQ(enter(away, "hut"), "guest:hut");
    CHECK(ConnectToFriend(here));
    CHECK_EQ(enter(here, "yard", ""), "guest:yard");
}
