// Two players on one server, each with a client of his own.
#include "BattleSim.h"
#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "CombatPlatformChat.h"
#include "CombatPlatformWindow.h"
#include "Creatures.h"
#include "Drops.h"
#include "Engine.h"
#include "FakeClock.h"
#include "FightKind.h"
#include "FriendsServer.h"
#include "Guilds.h"
#include "HttpMgr.h"
#include "Interruption.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "Messenger.h"
#include "Named.h"
#include "OnReply.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "SecondClient.h"
#include "Settings.h"
#include "TcpLcMgr.h"
#include "TestServer.h"
#include "Touch.h"
#include "Transfer.h"
#include "Trips.h"
#include "UnionDataLogic.h"
#include "World.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEvolutionWindow.h"
#include "XwCharacterWindow.h"
#include "XwChatPanel.h"
#include "XwCreateTeamPanel.h"
#include "XwDupMgr.h"
#include "XwFollowerController.h"
#include "XwFriendDataManager.h"
#include "XwFriendFightWindow.h"
#include "XwFriendListWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwOtherPlayerController.h"
#include "XwPeakPvpWindow.h"
#include "XwRealPvpWindow.h"
#include "XwRoyalPvpEntityMgr.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSkillActionReviewMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "XwTeamLists.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUITeamPvpWindow.h"
#include "combat_platform.h"
#include "creature.h"
#include "creature_growth.h"
#include "evolution_nodes_combine_skills.h"
#include "friend_fight_rings.h"
#include "friend_fights.h"
#include "friends.h"
#include "guild_dungeon.h"
#include "guild_prayer_tree.h"
#include "home_land_login_boss.h"
#include "login_server.h"
#include "player_account.h"
#include "realtime_pvp_matching.h"
#include "scene_npcs_creatures.h"
#include "team_party.h"
#include "two_player_team_pvp.h"
#include "world_encounters.h"

namespace {

struct Two {
    SecondClient other;
    Game game{Game::IN_THE_WORLD};
    Server& server = game.server;
    Player &own = server.player, &her = Begin();

    Player& Begin() {
        GiveTeam(server, server.player, 30);
        GetDice(server).Seed(3);
        game.LogIn();
        game.Wait(3), game.Settle();
        Player& player = other.Join(server, "石榴");
        other.Do([](Driver& hers) { hers.Wait(3), hers.Settle(); });
        return player;
    }
    // Both go on until it holds here.
    bool Reaches(const std::function<bool()>& holds) {
        for (int i = 0; i < 60 && !holds(); ++i) {
            game.Wait(0.5f), game.Settle();
            other.Do([](Driver& hers) { hers.Wait(0.5f), hers.Settle(); });
        }
        CHECK(holds());
        return holds();
    }
};

void Live(Driver& game, float seconds) {
    for (float lived = 0; lived < seconds; lived += 0.5f) game.Wait(0.5f), game.Settle();
}

// So much later for the server, to which the game has spoken all the time: else it would take it that it has slept.
void PassInFight(Driver& game, int seconds) {
    constexpr int HEARTBEAT = 3;
    for (int passed = 0; passed < seconds; passed += HEARTBEAT) {
        Clock::Start(Clock::UtcNow().AddSeconds(HEARTBEAT));
        TcpLcMgr::SendCmdWaitingRequest(ProtocolId::E_HEART_BEAT_1000, 0);
        game.Frames();
    }
}

// Plays whatever it is to its end; how it came out.
std::string FightOn(Driver& game, const std::string&) {
    bool hasBegun = false;
    for (float waited = 0; waited < 400; waited += 0.25f) {
        game.Wait(0.25f), game.Settle();
        const bool isIn = XwBattleEntityManager::m_self || XwRoyalPvpEntityMgr::m_self;
        hasBegun |= isIn;
        XwBattleDataMgr::m_staIsAutoPlay = true;
        if ((XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->m_isInSelectingSkill) ||
            (XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking()))
            Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
        if (hasBegun && (game.ShowsText("BATTLE_RS_BACK") || !isIn)) return "fought";
    }
    return hasBegun ? "never ends" : "never begins";
}

}  // namespace

TEST("They see each other on the map, and at once how one of them changes; he who leaves is soon gone") {
    Two two;
    auto& me = *XwMainPlayerController::m_self;
    World& place = two.her.Get<World>();
    const auto getDistance = [&] {
        Live(two.game, 5);
        const auto figure = XwSceneMgr::Instance->GetControllerById(two.her.info.id);
        return int(std::lround(figure->CheckTargetDistance(&me.GetObject())));
    };
    for (const int away : {6, 0, 6}) {  // on his own tile she would be hidden
        place.row = me.GetCurrRow(), place.column = me.GetCurrCol() + away;
        CHECK_EQ(getDistance(), away ? away : 1);
    }
    me.InitPos(place.row, place.column, PXDirection::E_DOWN);  // nor does he hide her by coming to her
    CHECK_EQ(getDistance(), 1);
    two.game.See("石榴");
    two.her.AddItem({.itemId = Player::CRYSTAL, .itemCount = 1000});
    two.other.Do([](Driver& hers) {
        hers.See("阿麦");
        HttpMgr::HttpCmdRequest(ResetNameCS{.resetName = "核桃"});
        hers.Settle();
    });
    Live(two.game, 3);
    two.game.See("核桃");
    const auto her = XwSceneMgr::Instance->GetControllerById(two.her.info.id);
    her->SetTeamState(true, true, {}), her->SetTeamState(false, false, {});  // she has walked with somebody
    two.game.See("核桃");

    const Card& companion = two.her.cards[0];
    const int grown = companion.cardId + 1;
    for (const auto& item : *XwCharacterDataMgr::GetEvolutionExpendItemList(companion.cardId))
        two.her.AddItem({.itemId = item.m_itemId, .itemCount = item.m_itemAmount});
    two.other.Do(
        [](Driver& hers, const std::string& creature) {
            HttpMgr::HttpCmdRequest(ChangeFollowingPetCS{.cardId = std::stoll(creature)}), hers.Settle();
            HttpMgr::HttpCmdRequest(CardEvolutionCS{.cardId = std::stoll(creature)}), hers.Settle();
            return std::string();
        },
        std::to_string(companion.id));
    Live(two.game, 3);
    const auto follower = XwSceneMgr::Instance->GetControllerById(two.her.info.id)->GetFollower();
    CHECK(follower && follower->GetPetId() == grown);

    two.her.Get<World>().area = Named::SOFT_SLOPE;  // the neighbours there aren't here, too
    const auto look = [](Driver& game, const std::string&) {
        Live(game, 3);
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
    Live(two.game, 3);
    two.game.See("核桃");

    two.other.Kill();
    two.her.heard -= 25'000;  // that much later
    Live(two.game, 3);
    CHECK(!two.game.Shows("核桃"));
}

TEST("Two who ask each other at once are friends after one yes, and no question is left; one may end it") {
    Two two;
    const SecondClient::Deed ask = [](Driver& game, const std::string& id) {
        XwFriendListWindow::Create();
        game.Settle();
        game.TapText("FRIENDS_SEARCH");
        HttpMgr::HttpCmdRequest(ApplyFriendCS{.friendId = std::stoi(id)});
        game.Settle();
        return std::string();
    };
    const std::string own = std::to_string(two.own.info.id);
    ask(two.game, std::to_string(two.her.info.id)), two.other.Do(ask, own);
    const auto getMark = [&] {  // beside her name on the map
        const auto figure = XwSceneMgr::Instance->GetControllerById(two.her.info.id);
        return figure && figure->GetPlayerInfo() ? figure->GetPlayerInfo()->type : -1;
    };
    two.Reaches([&] { return getMark() == 0; });
    HttpMgr::HttpCmdRequest(ConfirmFriendMsgCS{.friendId = two.her.info.id});
    two.game.Settle();
    two.game.SeeText("FRIENDS_ASKED_NONE");
    two.Reaches([&] { return getMark() == 1; });
    HttpMgr::HttpCmdRequest(ConfirmFriendMsgCS{.friendId = two.her.info.id});  // whose yes came first
    two.game.Settle();
    two.game.See("你们已经是朋友了。");
    const SecondClient::Deed look = [](Driver& hers, const std::string& id) {
        Live(hers, 3);
        hers.SeeText("FRIENDS_ASKED_NONE");
        const auto& asks = XwFriendDataManager::Instance->m_waitReceiveFriendList;
        return std::to_string(std::ranges::count(asks, std::stoi(id), &FriendMsg::friendId));
    };
    CHECK_EQ(two.other.Do(look, own), "0");

    two.game.TapText("FRIENDS_MINE");
    two.other.Do([](Driver& hers) {  // both give in the same moment
        HttpMgr::HttpCmdRequest(ProtocolId::E_ONE_KEY_SENDAP_MSG_5214, 0);
        hers.Settle();
    });
    HttpMgr::HttpCmdRequest(ProtocolId::E_ONE_KEY_SENDAP_MSG_5214, 0);
    two.game.Settle();
    two.game.SeeText("HAD_SEND");
    two.other.Do(
        [](Driver& hers, const std::string& id) {
            HttpMgr::HttpCmdRequest(RemoveFriendCS{.friendId = std::stoi(id)});
            hers.Settle();
            return std::string();
        },
        own);
    two.Reaches([&] { return two.game.ShowsText("FRIENDS_NONE") && getMark() == 0; });
}

TEST("Who was away when somebody became his friend hears of it when he comes back") {
    Two two;
    HttpMgr::HttpCmdRequest(ApplyFriendCS{.friendId = two.her.info.id});
    two.game.Settle();
    two.other.Do(
        [](Driver& hers, const std::string& id) {
            HttpMgr::HttpCmdRequest(ConfirmFriendMsgCS{.friendId = std::stoi(id)});
            hers.Settle();
            return std::string();
        },
        std::to_string(two.own.info.id));
    two.game.StartAgain(Game::IN_THE_GAME);
    CHECK_EQ(Settings::GetInt(XwFriendDataManager::GetDotKey()), 1);
}

TEST("A lantern that one of them lights shines for the other one, too") {
    Two two;
    Guild& guild = GetGuilds(two.server).front();
    for (Player* player : {&two.own, &two.her}) JoinGuild(two.server, guild, player->info.id);
    Live(two.game, 1);
    two.game.Open("XwGuild");
    two.game.TapText("GUILD_LANTERNS");
    const int before = guild.lanterns;
    two.game.See(Text("GUILD_LANTERNS_TONIGHT", before));
    two.other.Do([](Driver& hers) {
        HttpMgr::HttpCmdRequest(AllianceBlessOnceCS{.type = 1});
        hers.Settle();
    });
    two.Reaches([&] { return two.game.Shows(Text("GUILD_LANTERNS_TONIGHT", before + 1)); });
    two.other.Do([](Driver& hers) {  // just before he lights his own
        HttpMgr::HttpCmdRequest(AllianceBlessOnceCS{.type = 1});
        hers.Settle();
    });
    HttpMgr::HttpCmdRequest(AllianceBlessOnceCS{.type = 1});
    two.game.Settle();
    two.game.See(Text("GUILD_LANTERNS_TONIGHT", before + 3));
}

TEST("Whoever is made a deputy hears that somebody waits at the guild's door, and from which level on one may") {
    Two two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.own.info.id, Guild::PRESIDENT);
    JoinGuild(two.server, guild, two.her.info.id);
    guild.applicants = {Bots().back().id};
    HttpMgr::HttpCmdRequest(
        ProtocolId::E_RECHARGE_GUILD_MSG_9008,
        AllianceOperationCS{.operType = UnionDataLogic::E_promote_vice_chairman, .targetId = two.her.info.id});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        Live(hers, 2);
        CHECK(UnionDataLogic::Instance->m_isShowUnionRedPoint);
        hers.Open("XwGuild");
    });
    HttpMgr::HttpCmdRequest(ApplyRequireSetCS{.requireLevel = 33});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        Live(hers, 2);
        hers.TapText("GUILD_APPLICATIONS");
        hers.See(Text("GUILD_APPLY_FROM_LEVEL", 33));
    });
}

TEST("Whoever is let into a friend's guild finds a letter that says so") {
    Two two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.her.info.id, Guild::DEPUTY);
    guild.applicants = {two.own.info.id};
    const SecondClient::Deed letIn = [](Driver& hers, const std::string& him) {
        HttpMgr::HttpCmdRequest(ApplyForAllianceRetCS{.targetId = std::stoi(him), .accept = true});
        hers.Settle();
        return std::string();
    };
    two.other.Do(letIn, std::to_string(two.own.info.id));
    two.Reaches([] { return UnionDataLogic::IsJoinUnion(); });
    two.game.Open("XwMailbox");
    two.game.Tap(guild.name + "开门了");
}

TEST("Whoever is shown out of his guild finds a letter that says so, and by whom; a fight for it still counts") {
    Clock::Set(DateTime(2026, 5, 1, 9, 50));  // while there is a war nobody comes or goes
    Two two;
    Guild& guild = GetGuilds(two.server).front();
    JoinGuild(two.server, guild, two.own.info.id);
    JoinGuild(two.server, guild, two.her.info.id, Guild::DEPUTY);
    Live(two.game, 1);
    const SecondClient::Deed showOut = [](Driver& hers, const std::string& him) {
        HttpMgr::HttpCmdRequest(
            ProtocolId::E_RECHARGE_GUILD_MSG_9008,
            AllianceOperationCS{.operType = UnionDataLogic::E_kick_out, .targetId = std::stoi(him)});
        hers.Settle();
        return std::string();
    };
    two.other.Do(showOut, std::to_string(two.own.info.id));
    two.Reaches([] { return !UnionDataLogic::IsJoinUnion(); });
    const int merit = two.own.CountItem(Named::GUILD_MERIT);
    HttpMgr::HttpCmdRequest(endAllianceFightCS{.dungeonId = 1, .dmgCount = 7});  // he was still at it
    two.game.Settle();
    CHECK(two.own.CountItem(Named::GUILD_MERIT) > merit);
    CHECK_EQ(guild.hurts[1][two.own.info.id], 7);
    two.game.Open("XwMailbox");
    two.game.Tap("椅子收走了");
    two.game.See("石榴请你出了" + guild.name + "。学会的手艺先歇着，进了别家接着用。");
    Clock::Release();
}

TEST("Two who search find each other, fight the same fight, and one of them wins") {
    Two two;
    const auto search = [](Driver& game) {
        XwRealPvpWindow::Create();
        game.Settle();
        game.TapText("PVP_SEARCH");
    };
    Clock::Set(Clock::UtcNow());  // whoever comes 15 seconds late has lost, however busy the machine is
    search(two.game), two.other.Do(search);
    two.other.Begin(&FightOn);
    CHECK_EQ(FightOn(two.game, ""), "fought");
    CHECK_EQ(two.other.End(), "fought");
    CHECK_EQ(GetSeason(two.own, REAL).fights, 1);
    CHECK_EQ(GetSeason(two.her, REAL).fights, 1);
    CHECK_EQ(GetSeason(two.own, REAL).wins + GetSeason(two.her, REAL).wins, 1);
    Clock::Release();
}

TEST("Two on the peak send team after team, and one of them wins") {
    constexpr int CREATURES = 9;
    Two two;
    for (Player* player : {&two.own, &two.her}) {
        std::string ids;
        for (int i = 0; i < CREATURES; ++i) {
            player->cards.push_back(MakeCreature(two.server, 170101011 + i % 3 * 10, i < 3 ? 20 : 40));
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
    search(two.game), two.other.Do(search);
    two.Reaches([] { return bool(XwBattleEntityManager::m_self); });
    two.other.Begin(&FightOn);
    CHECK_EQ(FightOn(two.game, ""), "fought");
    CHECK_EQ(two.other.End(), "fought");
    CHECK_EQ(GetSeason(two.own, PEAK).wins + GetSeason(two.her, PEAK).wins, 1);
    Clock::Release();
}

enum Absence { NEVER_COMES, LEAVES_EARLY, LEAVES, NEVER_DECIDES };
static void Vanish(Absence how) {
    Two two;
    const auto search = [](Driver& game) {
        XwRealPvpWindow::Create();
        game.Settle();
        game.TapText("PVP_SEARCH");
    };
    search(two.game), two.other.Do(search);
    if (how == LEAVES_EARLY)  // she only sees who is there
        two.other.Do([](Driver& hers) { hers.Until([&] { return hers.Visible("LockScreenWindow_UI Root(Clone)"); }); });
    if (how >= LEAVES) two.Reaches([] { return XwBattleDataMgr::m_staBattleStarted; });
    if (how != NEVER_DECIDES) two.other.Kill();
    if (how == NEVER_COMES || how == NEVER_DECIDES) {
        CHECK(two.game.Until([] { return bool(XwBattleEntityManager::m_self); }));
        two.game.Wait(3);
        Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
        two.game.Settle();
        PassInFight(two.game, 50);
    }
    CHECK(two.game.Until([&] { return two.game.Shows(Text("OFFLINE_TIP", "石榴")); }));
    CHECK(two.game.Until([&] { return two.game.ShowsText("BATTLE_RS_BACK"); }));
    CHECK(XwBattleDataMgr::m_staTurnCount < 3);
    if (how == NEVER_DECIDES)  // she hears it as soon as she wakes up
        two.other.Do([](Driver& hers) {
            hers.Until([&] { return hers.ShowsText("BATTLE_RS_BACK"); });
            Live(hers, 5);
            hers.TapText("BATTLE_RS_BACK");
            Live(hers, 5);
            hers.SeeText("PVP_SEARCH");
        });
    CHECK_EQ(GetSeason(two.own, REAL).wins, 1);
    CHECK_EQ(GetSeason(two.her, REAL).fights, 1);
    CHECK_EQ(GetSeason(two.her, REAL).wins, 0);
    Clock::Release();
}
TEST("Who vanishes from a live fight has lost it, and the other one has won") { Vanish(LEAVES); }
TEST("Who vanishes before a live fight has begun has lost it, too") { Vanish(LEAVES_EARLY); }
TEST("Whoever never comes to a live fight has lost it") { Vanish(NEVER_COMES); }
TEST("Whoever is there and never decides has lost it, too") { Vanish(NEVER_DECIDES); }

TEST("Nobody is matched with one who has entered the game anew since he searched") {
    SecondClient again;
    Two two;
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

// She has thought better of it and comes with one creature.
static void ComeAlone(Driver& hers) {
    const std::string first = std::to_string(XwTeamsData::GetRealPvpTeamCardList().at(0)->id);
    HttpMgr::HttpCmdRequest(UpdateFormationCS{.formations = {{TeamType::E_TYPE_REAL_PVP, first + ",0,0,0,0,0"}}});
    Live(hers, 3);
}
static void SeeHerAlone(Two& two) {
    CHECK(two.game.Until([] {
        const auto slots = Engine::FindOne<XwRealPvpWindow>()->GetObject().GetAllBelow<XwUICharacterBaseSlot>();
        return std::ranges::count_if(slots, [](const auto& slot) { return bool(slot->GetCardInfo()); }) == 3 + 1;
    }));
}
static void GetReadyAlone(Two& two) {
    two.other.Do(&ComeAlone);
    SeeHerAlone(two);  // before either of them is ready
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    two.game.TapText("TEAM_PVP_READY");
}

static void AskToFight(Two& two) {
    XwInteractionDataMgr::SendFriendFightMessage(two.her.info.id);
    two.game.Settle();
    two.game.SeeText("FIGHT_CALLING");
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("FIGHT_CALLED", "阿麦"));
        hers.TapAt("TmInviteBtn");  // where that sends her
        hers.See("阿麦");
    });
}
static void MeetToFight(Two& two) {
    AskToFight(two);
    two.other.Do([](Driver& hers) { hers.TapText("FIGHT_COME"); });
    two.Reaches([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
}

TEST("A friend who is asked to fight is left alone again, refuses, or comes; then both play") {
    Two two;
    const SecondClient::Deed close = [](Driver& hers, const std::string&) {
        Live(hers, 3);
        hers.TapAt("CloseButton");
        return std::string(hers.Visible("TmInviteBtn") ? "still calls" : "");
    };
    AskToFight(two);
    two.game.TapText("PVP_CANCEL");
    CHECK(!XwInteractionDataMgr::GetIsRequest());  // he may ask again
    CHECK_EQ(two.other.Do(close), "");
    AskToFight(two);
    two.other.Do([](Driver& hers) { hers.TapText("REFUSE"); });
    two.Reaches([&] { return two.game.ShowsText("INVITE_REFUSE_TIPS"); });
    two.game.Wait(5);
    CHECK_EQ(two.other.Do(close), "");
    MeetToFight(two);
    GetReadyAlone(two);
    two.other.Begin(&FightOn);
    CHECK_EQ(FightOn(two.game, ""), "fought");
    CHECK_EQ(two.other.End(), "fought");
    CHECK_EQ(GetSeason(two.own, REAL).fights + GetSeason(two.her, REAL).fights, 0);
}

TEST("Two who ask each other to fight at once meet without another word") {
    Two two;
    XwInteractionDataMgr::SendFriendFightMessage(two.her.info.id);
    two.game.Settle();
    two.game.SeeText("FIGHT_CALLING");
    const SecondClient::Deed ask = [](Driver& hers, const std::string& him) {
        XwInteractionDataMgr::SendFriendFightMessage(std::stoi(him));
        Live(hers, 3);
        hers.SeeText("TEAM_PVP_READY");
        return std::to_string(XwInteractionDataMgr::GetIsRequest());  // she may ask somebody else later
    };
    CHECK_EQ(two.other.Do(ask, std::to_string(two.own.info.id)), "0");
    two.Reaches([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
    CHECK(!two.game.ShowsText("FIGHT_CALLING"));
}

TEST("Who takes a challenge back just when she comes to it meets her; each may leave") {
    Two two;
    AskToFight(two);
    two.other.Do([](Driver& hers) { hers.TapText("FIGHT_COME"); });
    two.game.TapText("PVP_CANCEL");
    two.Reaches([&] { return two.game.ShowsText("TEAM_PVP_READY"); });
    two.other.Do([](Driver& hers) { hers.TapAt("CloseButton"); });
    two.Reaches([&] { return two.game.ShowsText("REAL_PVP_OP_QUIT"); });
}

static void MeetInRing(Two& two) {
    XwFriendFightWindow::CtrateRingWindow();
    two.game.Settle();
    two.game.TapText("RING_CREATE");
    two.game.Type("RoomName", "树下");
    two.game.Type("RoomCode", "麦子");
    two.game.TapText("CONFIRM");
    two.game.SeeText("PVP_NOBODY_YET");
    two.other.Do([](Driver& hers) {
        XwFriendFightWindow::CtrateRingWindow();
        hers.Settle();
        hers.See("树下");
        hers.TapText("RING_ENTER");
        hers.Type("Words", "麦子");
        hers.TapText("CONFIRM");
        hers.See("阿麦");
    });
}

TEST("Whoever is in another fight when she comes to his goes on with that, and she hears that he has gone") {
    Two two;
    AskToFight(two);
    CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
    Live(two.game, 3);
    two.other.Do([](Driver& hers) { hers.TapText("FIGHT_COME"); });
    Live(two.game, 3);
    CHECK(!two.game.ShowsText("TEAM_PVP_READY"));
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("REAL_PVP_OP_QUIT"));
        CHECK(!hers.ShowsText("TEAM_PVP_READY"));
    });
    CHECK_EQ(FightOn(two.game, ""), "fought");
}

TEST("A player's ring is found by the other one; they fight in it as often as they like") {
    Two two;
    MeetInRing(two);
    for (int fight = 0; fight < 2; ++fight) {
        Live(two.game, 3);
        two.game.See("石榴");
        GetReadyAlone(two);
        two.other.Begin(&FightOn);
        CHECK_EQ(FightOn(two.game, ""), "fought");
        CHECK_EQ(two.other.End(), "fought");
        two.game.TapText("BATTLE_RS_BACK");
        two.other.Do([](Driver& hers) { hers.TapText("BATTLE_RS_BACK"); });
    }
}

namespace {
class SecondThoughts : public Component {
    void Created() override { OnReply(&SecondThoughts::OnFound); }
    void OnFound(const PVPMatchResultSC&) { Engine::FindOne<XwRealPvpWindow>()->OnClickCancelMatch(); }
    XW_TEMPLATE(SecondThoughts, Component)
};
XW_COMPONENT(SecondThoughts)
}  // namespace

TEST("Whoever isn't ready after all just when the fight in the ring is found fights: the other one is there") {
    Two two;
    MeetInRing(two);
    Live(two.game, 3);
    Object::Create("thoughts").Add<SecondThoughts>();
    GetReadyAlone(two);
    CHECK(two.game.Until([] { return bool(XwBattleEntityManager::m_self); }));
}

TEST("Whoever has waited in his ring for one who is never ready keeps it, and she is out") {
    Two two;
    MeetInRing(two);
    two.game.TapText("TEAM_PVP_READY");
    for (int i = 0; i < 3; ++i) {
        Clock::Set(Clock::UtcNow().AddSeconds(16));
        two.other.Do([](Driver& hers) { Live(hers, 11); });
        Live(two.game, 11);
    }
    two.other.Do([](Driver& hers) { hers.SeeText("RING_TIME_OVER"); });
    two.game.SeeText("PVP_NOBODY_YET");
    CHECK(!two.game.ShowsText("RING_TIME_OVER"));
    Clock::Release();
}

TEST("Behind a code one waits for a friend: the invitation lets her in, both hear what is said, and she is shown out") {
    Two two;
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    two.game.Settle();
    two.game.TapText("RING_CREATE");
    two.game.Type("RoomName", "树下");
    two.game.Type("RoomCode", "麦子");
    two.game.TapText("CONFIRM");
    Live(two.game, 20);
    two.game.SeeText("PVP_NOBODY_YET");  // no neighbour either
    two.game.TapText("RING_SHARE");
    two.game.Type("Words", "石榴");
    two.game.TapText("CONFIRM");
    two.other.Do([](Driver& hers) {
        hers.Open("XwEnterWinPVP");  // which leads to all rooms
        Live(hers, 3);
        XwChatPanel::Create();
        hers.Settle();
        hers.TapText("CHAT_PRIVATE");
        hers.Tap("「树下」空着，来两下？");
        Live(hers, 3);
        hers.See("阿麦");
        HttpMgr::HttpCmdRequest(PVPRingTalkCS{.content = "开打吧", .type = CombatPlatformChat::E_Private});
        hers.Settle();
    });
    two.Reaches([&] { return two.game.Shows(Text("CHAT_CALLED", "石榴", "开打吧")); });
    two.game.TapText("RING_CHAT");
    two.game.TapText("RING_CHAT_ROOM");
    two.game.See("石榴: 开打吧");
    Keys::Press("Escape");
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    HttpMgr::HttpCmdRequest(PVPRingModifyCS{.name = "树下", .password = "麦子", .petsNumLimit = 1});
    two.game.Settle();
    two.other.Do([](Driver& hers) { CHECK(hers.Until([&] { return hers.ShowsText("RING_OTHER_RULES"); })); });
    two.game.TapText("RING_KICK");
    two.Reaches([&] { return two.game.ShowsText("RING_GUEST_SENT"); });
    two.other.Do([](Driver& hers) { CHECK(hers.Until([&] { return hers.ShowsText("RING_SHOWN_OUT"); })); });
}

// The invitation stands in her chat.
static void ComeAlong(Driver& hers, const std::string& line) {
    Live(hers, 8);
    hers.TapAt("TmInviteBtn");
    hers.Tap(line);
}

static void MeetAsPair(Two& two) {
    XwUITeamPvpWindow::OpenWindowReq();
    two.game.Settle();
    HttpMgr::HttpCmdRequest(Team2PInviteCS{.id = two.her.info.id});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        ComeAlong(hers, "两个人打两个人，缺个伴，来吗？私语里点这句就来。");
        hers.SeeText("TEAM_PVP_READY");
    });
}

static void MeetInHall(Two& two) {
    CombatPlatformWindow::CreateCombatPlatformHallWin();
    two.game.Settle();
    two.game.TapText("RING_CREATE");
    two.game.Type("RoomName", "树下");
    two.game.TapText("CONFIRM");
    two.other.Do([](Driver& hers) {
        CombatPlatformWindow::CreateCombatPlatformHallWin();
        hers.Settle();
        hers.Tap("树下");
        hers.See("阿麦");
    });
}

// She is away for too long; once she is back, she hears that nobody waits for her any more.
static void ComeBackLate(void (*meet)(Two&), const char* told) {
    Two two;
    meet(two);
    two.her.heard -= 25'000;
    Live(two.game, 11);
    const SecondClient::Deed look = [](Driver& hers, const std::string& told) {
        return std::to_string(hers.Until([&] { return hers.ShowsText(told); }));
    };
    CHECK_EQ(two.other.Do(look, told), "1");
}
TEST("Who comes back late hears that the pair is over") { ComeBackLate(&MeetAsPair, "TEAM_PVP_OVER"); }
TEST("Who comes back late hears that the ring is taken down") { ComeBackLate(&MeetInRing, "RING_TIME_OVER"); }
TEST("Who comes back late hears that the hall goes on without her") {
    ComeBackLate(&MeetInHall, "COMBATPLATFORM_SESSIONOUT");
}
TEST("Who comes back late hears that the friend has gone") { ComeBackLate(&MeetToFight, "REAL_PVP_OP_QUIT"); }

TEST("Whoever turns a pair down is asked no longer; before he may fight so he isn't asked at all") {
    Two two;
    XwUITeamPvpWindow::OpenWindowReq();
    two.game.Settle();
    for (const int level : {5, 30}) {
        two.her.info.level = level;
        HttpMgr::HttpCmdRequest(Team2PInviteCS{.id = two.her.info.id});
        two.game.Settle();
        CHECK_EQ(ListPairs(two.server, two.her.info.id).size(), level < 22 ? 0u : 1u);
    }
    two.own.heard -= 25'000;
    CHECK(ListPairs(two.server, two.her.info.id).empty());  // nor by who has gone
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

TEST("Whoever arranges his creatures while the pair ends keeps them so") {
    Two two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("PVP_TEAM"); });
    two.game.TapAt("CloseButton");
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("TEAM_PVP_OVER"));
        hers.TapAt("LineUpCreature(Clone)");  // one stays at home
        hers.TapAt("CloseButton");
    });
    CHECK_EQ(two.her.GetTeam(TeamType::E_TYPE_TEAM_PVP).size(), 2u);
}

TEST("Who is led elsewhere from the hall of two has left the pair") {
    Two two;
    MeetAsPair(two);
    Live(two.game, 3);
    CHECK(!two.game.ShowsText("TEAM_PVP_INVITE"));
    two.other.Do([](Driver& hers) {
        hers.TapText("PVP_RANKS");
        Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);  // as who walks to where ore is to be had
        hers.Settle();
    });
    Live(two.game, 3);
    two.game.SeeText("TEAM_PVP_INVITE");
}

TEST("A captain who closes the hall of two just when his friend comes isn't brought back into it") {
    Two two;
    MeetAsPair(two);
    two.game.TapAt("CloseButton");
    Live(two.game, 3);
    CHECK(!two.game.ShowsText("TEAM_PVP_TITLE"));
}

TEST("Two search as one, and fight side by side") {
    Two two;
    Found<Trip>(two.server, two.own.info.id).members.push_back({two.her.info.id});  // they were in the valley before
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    two.game.Wait(3), two.game.Settle();
    two.game.See("石榴");
    two.game.TapText("PVP_SEARCH");
    two.other.Begin(&FightOn);
    CHECK_EQ(FightOn(two.game, ""), "fought");
    CHECK_EQ(two.other.End(), "fought");
    CHECK_EQ(GetSeason(two.own, TEAM).fights, 1);
    CHECK_EQ(GetSeason(two.own, TEAM).wins, GetSeason(two.her, TEAM).wins);
}

// She leads, and he is ready.
static void Follow(Two& two) {
    const SecondClient::Deed invite = [](Driver& hers, const std::string& him) {
        XwUITeamPvpWindow::OpenWindowReq();
        hers.Settle();
        HttpMgr::HttpCmdRequest(Team2PInviteCS{.id = std::stoi(him)});
        hers.Settle();
        return std::string();
    };
    two.other.Do(invite, std::to_string(two.own.info.id));
    ComeAlong(two.game, "两个人打两个人，缺个伴，来吗？私语里点这句就来。");
    two.game.TapText("TEAM_PVP_READY");
}

TEST("Whoever hears of the fight before he hears that his friend searches comes to it, too") {
    Two two;
    Follow(two);
    two.other.Do([](Driver& hers) { Live(hers, 3), hers.TapText("PVP_SEARCH"); });
    std::erase_if(two.own.outbox, [](const auto& one) { return one.msgId == ProtocolId::E_TEAM_PVP_MATCH_251051; });
    const SecondClient::Deed wait = [](Driver& hers, const std::string&) { return Live(hers, 12), std::string(); };
    two.other.Begin(wait);
    CHECK(two.game.Until([] { return bool(XwRoyalPvpEntityMgr::m_self); }));
    two.other.End();
}

TEST("Whoever hears that his friend searches no more before he hears that she searches can leave") {
    Two two;
    Follow(two);
    two.other.Do([](Driver& hers) { Live(hers, 3), hers.TapText("PVP_SEARCH"), hers.TapText("PVP_CANCEL"); });
    CHECK(two.own.outbox.size() > 1);
    std::ranges::reverse(two.own.outbox);
    two.game.Poll();
    two.game.TapAt("CloseButton");
    CHECK(!two.game.ShowsText("TEAM_PVP_TITLE"));
}

static void FightAsPair(Two& two) {  // until both are asked for their first moves
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Live(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    const auto begin = [](Driver& game, const std::string&) {
        return std::to_string(
            game.Until([] { return XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking(); }));
    };
    two.other.Begin(begin);
    CHECK_EQ(begin(two.game, ""), "1");
    CHECK_EQ(two.other.End(), "1");
}

TEST("Who loses the line in a fight side by side hears so, and is out of it, even if the pair is over by then") {
    losesLine = true;
    Two two;
    FightAsPair(two);
    two.her.heard -= 25'000;
    Live(two.game, 5);
    two.other.Do([](Driver& hers) { hers.WaitFor(Text("TEAM_PVP_OVER")); });
    two.game.server.BreakFights();
    two.other.Do([](Driver& hers) {
        hers.WaitFor(Text("SERVER_DISCONNECTED"));
        hers.TapText("CONFIRM");
        Live(hers, 3);
        CHECK(!XwRoyalPvpEntityMgr::m_self);
    });
}

TEST("Whoever is out of a fight side by side can be ready for the next one before her friend is back") {
    Two two;
    FightAsPair(two);
    two.other.Do([](Driver& hers) {
        TcpLcMgr::CloseNetwork();
        hers.Wait(1), hers.Settle();
    });
    two.game.WaitFor(Text("OFFLINE_PLAYED_ON", "石榴"));
    two.other.Do([](Driver& hers) {
        HttpMgr::HttpCmdRequest(Team2PReadyCS{.ready = true});
        hers.Settle();
    });
    CHECK_EQ(FightOn(two.game, ""), "fought");
    Live(two.game, 5);
    two.game.TapText("BATTLE_RS_BACK");
    Live(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    two.game.SeeText("PVP_CANCEL");
}

TEST("Whoever searches with a friend hears that she has gone, and searches no longer") {
    SecondClient again;
    Two two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Live(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    two.game.SeeText("PVP_CANCEL");
    two.other.Kill();
    again.Join(two.game.server, "石榴");
    Live(two.game, 3);
    CHECK(!two.game.ShowsText("PVP_CANCEL"));
}

TEST("Who starts the game anew just before a fight side by side leaves it to the other one") {
    SecondClient again;
    Two two;
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Live(two.game, 3);
    two.game.TapText("PVP_SEARCH");
    CHECK(two.game.Until([&] { return two.game.Visible("LockScreenWindow_UI Root(Clone)"); }));  // whom he meets
    two.other.Kill();
    again.Join(two.server, "石榴");
    PassInFight(two.game, 20);
    CHECK(two.game.Until([] { return XwBattleDataMgr::m_staBattleStarted; }));
    Clock::Release();
    CHECK_EQ(FightOn(two.game, ""), "fought");
    Live(two.game, 5);
    two.game.TapText("BATTLE_RS_BACK");
    two.game.See(std::to_string(GetSeason(two.own, TEAM).score));
}

static void ProposeValley(Two& two) {
    HttpMgr::HttpCmdRequest(TeamCreateCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    two.game.Settle();
    HttpMgr::HttpCmdRequest(TeamInviteCS{.id = two.her.info.id});
    two.game.Settle();
    two.other.Do([](Driver& hers) {
        ComeAlong(hers, "去同行谷，缺个伴，来吗？私语里点这句就来。");
        hers.TapText("TEAM_ADVEN_BEGIN");
    });
    two.Reaches([&] { return XwTeamDataMgr::IsReady(); });
    XwTeamInfoPanel::CreateWin();
    two.game.Settle();
    two.game.TapText("TEAM_BEGIN_ADVENTURE");
    two.game.TapText("DUP_BTN_ENTER");
    two.other.Do([](Driver& hers) { Live(hers, 3); });
}
static void ArriveInValley(Two& two) {
    ProposeValley(two);
    two.other.Do([](Driver& hers) {
        hers.TapText("TEAM_COMING");
        Live(hers, 5);
    });
    two.Reaches([&] { return XwDupMgr::IsIn(); });
    Live(two.game, 5);
    two.other.Do([](Driver& hers) { Live(hers, 3); });
}
static void Meet(Two& two, size_t boss) {
    XwDupMgr::RequestBattle(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(boss)->m_id, {});
    two.game.Settle();
}
static void GoToValley(Two& two) {
    ArriveInValley(two);
    Meet(two, 0);
}

static bool StandsBeside(const Ref<XwPlayerControllerBase>& other) {
    const float away = other ? other->CheckTargetDistance(&XwMainPlayerController::m_self->GetObject()) : 0;
    return away > 0.9f && away < 3;
}
TEST("Two who have come to the valley stand beside each other, and he is seen to walk on") {
    Two two;
    ArriveInValley(two);
    CHECK(StandsBeside(XwSceneMgr::Instance->GetTeamMeberById(two.her.info.id)));
    const SecondClient::Deed look = [](Driver&, const std::string& captain) {
        return std::string(StandsBeside(XwSceneMgr::Instance->GetControllerById(std::stoi(captain))) ? "beside"
                                                                                                     : "not beside");
    };
    CHECK_EQ(two.other.Do(look, std::to_string(two.own.info.id)), "beside");

    // He has come to somebody who bars the way: she sees him there, however long they talk.
    XwDupMgr::GetInstance()->GoTo(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id);
    Live(two.game, 5);
    const World& told = two.own.Get<World>();
    const auto& me = *XwMainPlayerController::m_self;
    CHECK_EQ(std::abs(told.column - me.GetCurrCol()) + std::abs(told.row - me.GetCurrRow()), 1);
}

TEST("Two go to the valley, both play the same fight there, and agree to leave") {
    Two two;
    std::erase_if(two.her.formations, [](const Formation& team) { return team.type == 8; });  // she has chosen nobody
    GoToValley(two);
    const auto fight = [](Driver& game, const std::string&) {
        const std::string how = FightOn(game, "");
        return how + " " + std::to_string(BattleSim::HashState());
    };
    two.other.Begin(fight);
    const std::string own = fight(two.game, "");
    CHECK(own.starts_with("fought"), own);
    CHECK_EQ(two.other.End(), own);

    two.game.TapText("BATTLE_RS_BACK");
    two.other.Do([](Driver& hers) {
        hers.TapText("BATTLE_RS_BACK");
        HttpMgr::HttpCmdRequest(DoubleZoneFinishConfirmCS{.confirm = true});  // though nobody has asked her
        hers.Settle();
    });
    Live(two.game, 8);
    CHECK(XwDupMgr::IsIn());
    two.game.TapText("DUNGEON_LEAVE");
    two.other.Do([](Driver& hers) {
        Live(hers, 8);
        hers.SeeText("DUNGEON_LEAVE_AS_MATE");
        hers.TapText("CONFIRM");
    });
    two.Reaches([&] { return !XwDupMgr::IsIn(); });
    CHECK_EQ(two.her.Get<World>().area, two.own.Get<World>().area);
    Live(two.game, 3);
    CHECK(!two.game.ShowsText("DUNGEON_LEAVE_AS_CAPTAIN") && !two.other.Shows(Text("DUNGEON_LEAVE_AS_MATE")));
}

TEST("Whom one has beaten alone bars the way of two, and makes way again once the other one has left") {
    Two two;
    const int boss = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0)->m_id;
    two.own.Get<Valley>().beaten = {boss};
    ArriveInValley(two);
    const auto stands = [&] { return IsActive(XwSceneMgr::Instance->GetNpcController(boss)); };
    CHECK(stands());
    two.other.Do([](Driver& hers) {
        HttpMgr::HttpCmdRequest(ProtocolId::E_DUP_IMMEDIATE_251066, 0);
        hers.Settle();
    });
    Live(two.game, 5);
    CHECK(XwDupMgr::IsIn() && !stands());
}

// Says yes to what the other one has just taken back: she hasn't heard of that yet, unless something has held her up.
static void TapUnheard(Driver& hers, const char* yes) {
    const auto fail = Driver::fail;
    if (interrupt) Driver::fail = [](const std::string&) {};
    hers.TapText(yes);
    Driver::fail = fail;
}
TEST("Nobody is taken to the valley after he has changed his mind") {
    Two two;
    ProposeValley(two);
    two.game.TapText("TEAM_NOT_NOW");
    two.other.Do([](Driver& hers) {
        TapUnheard(hers, "TEAM_COMING");
        Live(hers, 5);
    });
    Live(two.game, 5);
    CHECK(!XwDupMgr::IsIn() && two.her.Get<World>().area != Named::VALLEY_FOR_TWO);
}

TEST("Nobody is taken home from the valley after the captain has changed his mind") {
    Two two;
    ArriveInValley(two);
    for (const bool hasHeard : {true, false}) {
        two.game.TapText("DUNGEON_LEAVE");
        two.other.Do([](Driver& hers) {
            Live(hers, 3);
            hers.SeeText("DUNGEON_LEAVE_AS_MATE");
        });
        two.game.TapText("CANCEL");
        if (hasHeard) two.other.Do([](Driver& hers) { Live(hers, 3); });
        CHECK_EQ(two.other.Shows(Text("DUNGEON_LEAVE_AS_MATE")), !hasHeard);
    }
    two.other.Do([](Driver& hers) {
        TapUnheard(hers, "CONFIRM");
        Live(hers, 5);
    });
    Live(two.game, 5);
    CHECK(XwDupMgr::IsIn() && two.her.Get<World>().area == Named::VALLEY_FOR_TWO);
}

TEST("Whoever leaves the valley as soon as she has come walks on her own") {
    Two two;
    ProposeValley(two);
    const std::string state = two.other.Do([](Driver& hers, const std::string&) {
        hers.TapText("TEAM_COMING");
        for (int i = 0; i < 100 && !XwDupMgr::IsIn(); ++i) hers.Wait(0.1f), hers.Settle();
        HttpMgr::HttpCmdRequest(ProtocolId::E_DUP_IMMEDIATE_251066, 0);
        Live(hers, 5);
        return std::string(XwDupMgr::IsIn()                                 ? "there"
                           : XwMainPlayerController::m_self->IsTeamMember() ? "led"
                                                                            : "free");
    });
    CHECK_EQ(state, "free");
}

TEST("Whoever waits for company hears who wants to come, whatever window he is in") {
    Two two;
    HttpMgr::HttpCmdRequest(TeamCreateCS{.checkPointId = Named::VALLEY_FOR_TWO, .diff = 1});
    two.game.Settle();
    XwTeamInfoPanel::CreateWin();
    const SecondClient::Deed apply = [](Driver& hers, const std::string& trip) {
        HttpMgr::HttpCmdRequest(TeamApplyCS{.id = std::stoi(trip)});
        hers.Settle();
        return std::string();
    };
    two.other.Do(apply, std::to_string(FindParty<Trip>(two.server, two.own.info.id)->id));
    two.game.WaitFor(Text("CHAT_CALLED", "石榴", "同行谷带上我？我在队伍的名单里等着。"));
}

static void FightTogether(Two& two) {
    two.other.Begin(&FightOn);
    CHECK_EQ(FightOn(two.game, ""), "fought");
    CHECK_EQ(two.other.End(), "fought");
}

TEST("Whoever fights elsewhere when the captain begins a fight in the valley ends his own, and is paid for it") {
    Two two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
        Live(hers, 3);
    });
    Meet(two, 0);
    FightTogether(two);
    CHECK_EQ(two.her.Get<Battles>().wins.size(), 1u);
}

TEST("Whoever ends another fight just when the captain begins one in the valley is paid for it, and comes along") {
    Two two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        CHECK(XwBattleManager::OnNpcBattle(*XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW)));
        Live(hers, 3);
    });
    Meet(two, 0);
    two.other.Do([](Driver& hers) {
        XwBattleDataMgr::GetKind().report(*XwBattleEntityManager::m_self, true);
        XwBattleDataMgr::UpdateUsingItem(Named::MULBERRY, 1);  // not every report tells so: it follows
        hers.Settle();
    });
    FightTogether(two);
    CHECK_EQ(two.her.Get<Battles>().wins.size(), 1u);
    CHECK_EQ(two.her.Get<Valley>().beaten.size(), 1u);
}

TEST("Whoever watches how a creature moves when the captain begins a fight in the valley sees the fight instead") {
    Two two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        XwSkillActionReviewMgr::Open(*XwCharacterDataMgr::GetLocalCharacter(Named::BONFIRE_FOX));
        hers.SeeText("ACTION_HIT");
    });
    Meet(two, 0);
    two.other.Do([](Driver& hers) {
        Live(hers, 5);
        hers.SeeText("BATTLE_RUN");
        CHECK(!hers.ShowsText("ACTION_HIT"));
    });
    FightTogether(two);
}

TEST("Whoever lets a creature grow up when the captain begins a fight in the valley sees the fight instead") {
    Two two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        XwCharacterWindow::Create();
        const CardPtr young = XwTeamsData::GetPveTeamCardList().at(0);
        XwCharacterEvolutionWindow::Create(young, *young, young->cardId, 0);
        hers.Frames(5);
        CHECK(hers.Visible("EvolutionPanel(Clone)"));
    });
    Meet(two, 0);
    two.other.Do([](Driver& hers) {
        Live(hers, 5);
        hers.SeeText("BATTLE_RUN");
        CHECK(!hers.Visible("EvolutionPanel(Clone)"));
    });
    FightTogether(two);
}

TEST("Whoever still reads the result when the captain goes on in the valley comes along") {
    Two two;
    GoToValley(two);
    FightTogether(two);
    two.game.TapText("BATTLE_RS_BACK");
    Live(two.game, 1);
    Meet(two, 1);
    two.other.Do([](Driver& hers) { Live(hers, 5); });
    FightTogether(two);
    CHECK_EQ(two.her.Get<Valley>().beaten.size(), 2u);
}

TEST("Who is left alone in a fight in the valley passes whom he beats there") {
    Two two;
    ArriveInValley(two);
    two.other.Do([](Driver& hers) {
        hers.TapText("DUNGEON_LEAVE");
        hers.SeeText("SINGLE_DUP_EXIT_TIP");
    });
    Meet(two, 0);
    Live(two.game, 5);
    two.other.Do([](Driver& hers) {
        Live(hers, 5);
        CHECK(!hers.ShowsText("SINGLE_DUP_EXIT_TIP"));  // the fight has a way out of its own
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        Live(hers, 5);
        HttpMgr::HttpCmdRequest(ProtocolId::E_DUP_IMMEDIATE_251066, 0);
        hers.Settle();
    });
    two.game.Poll();  // in the middle of it he hears that she has gone, and who has made way until now
    CHECK_EQ(FightOn(two.game, ""), "fought");
    two.game.TapText("BATTLE_RS_BACK");
    Live(two.game, 8);
    two.game.See(Text("DUP_READY_KILL_BOSS", "1/3"));
}

TEST("Two who leave the valley at the same moment see each other outside") {
    Two two;
    GoToValley(two);
    const auto leave = [](Driver& game) {
        HttpMgr::HttpCmdRequest(ProtocolId::E_DUP_IMMEDIATE_251066, 0);
        game.Settle();
    };
    Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
    two.other.Do([](Driver& hers) {
        Live(hers, 5);
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        Live(hers, 5);
    });
    Live(two.game, 5);
    two.other.Do(leave), leave(two.game);
    two.other.Do([](Driver& hers) { Live(hers, 3); });
    Live(two.game, 5);
    const auto figure = XwSceneMgr::Instance->GetControllerById(two.her.info.id);
    CHECK(figure && std::abs(figure->GetCurrRow() - two.her.Get<World>().row) <= 1);
}

TEST("Whoever comes out of the valley later is seen beside the first one, also while she still reads the result") {
    Two two;
    for (Player* player : {&two.own, &two.her})
        for (const auto& boss : XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO))
            player->Get<Valley>().beaten.push_back(boss->m_id);
    ArriveInValley(two);
    two.game.TapText("DUNGEON_LEAVE");
    Live(two.game, 12);
    two.other.Do([](Driver& hers) { hers.TapText("DUNGEON_LEAVE"); });
    Live(two.game, 3);
    CHECK(!XwDupMgr::IsIn() && StandsBeside(XwSceneMgr::Instance->GetControllerById(two.her.info.id)));
}

TEST("Who runs away in the valley leaves the fight to the other one, however long he stands there") {
    Two two;
    two.other.Do([](Driver& hers) {  // from elsewhere she comes, too
        XwSceneDataMgr::TransmitToArea(Named::SOFT_SLOPE);
        Live(hers, 5);
    });
    GoToValley(two);
    CHECK(XwSceneMgr::Instance->GetTeamMeberById(two.her.info.id)->GetPlayerInfo());  // what she looks like
    two.other.Do([](Driver& hers) {
        Live(hers, 5);
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        Live(hers, 3);
        CHECK(XwDupMgr::IsIn());
    });
    CHECK_EQ(FightOn(two.game, ""), "fought");
    two.game.TapText("BATTLE_RS_BACK");
    Live(two.game, 8);
    two.game.See(Text("DUP_READY_KILL_BOSS", "0/3"));  // he still bars her way

    // The captain may begin anew while she still fights.
    const auto meet = [&](size_t boss) {
        XwDupMgr::RequestBattle(XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(boss)->m_id, {});
        Live(two.game, 3);
    };
    meet(1);
    two.other.Do([](Driver& hers) { Live(hers, 5); });
    Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
    Live(two.game, 3);
    meet(2);
    two.other.Begin(&FightOn);
    CHECK_EQ(FightOn(two.game, ""), "fought");
    CHECK_EQ(two.other.End(), "fought");

    two.other.Do([](Driver& hers) {  // she goes home, and nobody is asked any more
        hers.TapText("BATTLE_RS_BACK");
        HttpMgr::HttpCmdRequest(ProtocolId::E_DUP_IMMEDIATE_251066, 0);
        Live(hers, 5);
    });
    two.game.TapText("BATTLE_RS_BACK");
    Live(two.game, 12);
    two.game.TapText("DUNGEON_LEAVE");
    two.game.SeeText("SINGLE_DUP_EXIT_TIP");
}

TEST("Who runs away from a fight in the valley while the line is bad has to say so again: the other one waits for it") {
    Two two;
    GoToValley(two);
    two.other.Do([](Driver& hers) {
        Live(hers, 5);
        const std::string server = std::exchange(HttpMgr::m_staCmdUrl, "http://127.0.0.1:9/");
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_ESCAPE, 1);
        HttpMgr::m_staCmdUrl = server;
        hers.WaitFor(Text("PLEASE_TRY_AGAIN"));
    });
}

TEST("Whoever comes back to the valley no longer keeps the captain waiting with his line-up") {
    SecondClient again;
    Two two;
    GoToValley(two);
    two.other.Begin(&FightOn);
    FightOn(two.game, "");
    two.other.End();
    two.game.TapText("BATTLE_RS_BACK");
    two.other.Do([](Driver& hers) {
        hers.TapText("BATTLE_RS_BACK");
        Live(hers, 8);
        hers.TapText("DUNGEON_LINE_UP");
    });
    two.Reaches([] { return XwDupMgr::GetChangeFormationState(); });
    const int64_t left = Clock::UnixMs();
    two.other.Kill();
    again.Join(two.game.server, "石榴");
    again.Do([](Driver& hers) { Live(hers, 5); });
    Live(two.game, 3);
    CHECK(!XwDupMgr::GetChangeFormationState());
    CHECK(two.her.Get<Valley>().since < left);  // and walks as long as he does
}

// ---- Somebody drops out

namespace {

constexpr float MOMENT = 0.1f, WHILE = 0.5f;
// Plays for a moment; what he is at then.
std::string PlayOn(Driver& game, const std::string&) {
    using Data = XwBattleDataMgr;
    const auto& fight = XwRoyalPvpEntityMgr::m_self;
    if (fight && fight->IsAsking()) Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
    game.Wait(MOMENT);
    if (!fight && TcpLcMgr::GetSocket()->GetState() != TcpSocket::State::Connected) return "waits for it";
    if (!fight) return game.Visible("LockScreenWindow_UI Root(Clone)") ? "sees whom he meets" : "is let in";
    if (Data::m_staBattleFinished) return game.ShowsText("BATTLE_RS_BACK") ? "sees the result" : "waits for the result";
    if (!Data::m_staBattleStarted) return "sees them come";
    const bool stands = !Data::GetSelfPlayerEntity()->m_currEntityList.empty();
    if (fight->IsAsking()) return stands ? "chooses a move" : "chooses who follows";
    return !Data::IsCharacterQueueEmpty() ? "sees the moves"
           : stands                       ? "waits for the others"
                                          : "waits for who follows";
}
// The same, but he runs away from nothing, reads what he is told, and leaves the rest until he stands in the world.
std::string GoHome(Driver& game, const std::string&) {
    const auto under = Touch::FindAt({640, 360});
    if (under && under->GetObject().GetTag() == Keys::NO_WINDOW) return game.Poll(), "is home";
    const bool fights = XwRoyalPvpEntityMgr::m_self && !XwBattleDataMgr::m_staBattleFinished;
    if (!fights || game.Visible("QueryWindow_UI Root(Clone)")) Keys::Press("Escape");
    game.Wait(WHILE - MOMENT);
    return PlayOn(game, "");
}

void SearchAsPair(Two& two) {
    MeetAsPair(two);
    two.other.Do([](Driver& hers) { hers.TapText("TEAM_PVP_READY"); });
    Live(two.game, 3);
    two.game.TapText("PVP_SEARCH");
}

enum Way {
    LINE,       // both lose it, and she is away for so long that the pair is over
    ANEW,       // she starts the game anew
    LATE_ANEW,  // so she does, and hasn't heard of the fight yet: the steps are his
};
struct Drop {
    std::string name;
    void (*begin)(Two&);
    Way way;
    size_t step, steps;
    std::string last;  // of them
};
const std::vector<Drop>& Drops() {
    static const std::vector<Drop> drops = [] {
        std::vector<Drop> all;
        const auto add = [&](const std::string& name, void (*begin)(Two&), Way way, size_t steps,
                             const std::string& last = "sees the result") {
            for (size_t step = 1; step <= steps; ++step)
                all.push_back({name + ", step " + std::to_string(step), begin, way, step, steps, last});
        };
        add("line", &SearchAsPair, LINE, 11);
        add("late new start", &SearchAsPair, LATE_ANEW, 4, "sees them come");
        add("new start in the valley", &GoToValley, ANEW, 7);
        return all;
    }();
    return drops;
}

}  // namespace

TEST_EACH("At whatever step of a fight side by side somebody drops out: all get home, and who stays sees its result",
          Drops(), const Drop& drop) {
    losesLine = drop.way == LINE;
    SecondClient again;
    Two two;
    for (Player* player : {&two.own, &two.her}) {  // two creatures each are enough to see one follow the other
        const std::string team = std::to_string(player->cards[0].id) + "," + std::to_string(player->cards[1].id);
        for (Formation& formation : player->formations) formation.info = team + ",0,0,0,0";
        player->Push(GetFormationsSC{.formations = player->formations});
    }
    drop.begin(two);
    std::string own, hers;
    SecondClient* other = drop.way == LATE_ANEW ? nullptr : &two.other;
    std::set<std::string> steps, ownSteps;
    const auto live = [&](SecondClient::Deed deed, float seconds) {  // the server's clock goes with the game's
        if (other) other->Begin(deed);
        ownSteps.insert(own = deed(two.game, ""));
        hers = other ? other->End() : own;
        Clock::Set(Clock::UtcNow().AddSeconds(seconds));
    };
    constexpr float LONGEST = 200;
    for (float lived = 0; steps.size() < drop.step && hers != drop.last && lived < LONGEST; lived += MOMENT) {
        live(&PlayOn, MOMENT);
        steps.insert(hers);
    }
    const std::string step = hers;
    if (drop.step == drop.steps) CHECK_EQ(step, drop.last);  // else there are more than that
    if (drop.way != LINE) {
        two.other.Kill();
        other = &again;
        again.Join(two.server, "石榴");
    } else {
        two.her.heard -= 25'000;
        two.game.Poll();
        two.server.BreakFights();
    }
    for (float lived = 0; (own != "is home" || hers != "is home") && lived < LONGEST; lived += WHILE)
        live(&GoHome, WHILE);
    CHECK_EQ(own, "is home", step);
    CHECK_EQ(hers, "is home", step);
    if (drop.way != LINE) CHECK_EQ(ownSteps.contains("sees the result"), ownSteps.contains("sees the moves"), step);
    Clock::Release();
}

static void LeaveInTheMiddle(bool isBackAtOnce) {
    SecondClient again;
    Two two;
    GoToValley(two);
    two.other.Do([](Driver& hers) { Live(hers, 5); });
    Live(two.game, 5);
    CHECK(!Engine::FindOne<XwDupMgr>()->GetObject().GetBelow<KitCamera>(true)->IsEnabled());  // what belongs to the map
    two.other.Kill();
    const auto comeBack = [&] {
        again.Join(two.server, "石榴");
        again.Do([](Driver& hers) {
            Live(hers, 5);
            hers.See(Text("DUP_READY_KILL_BOSS", "0/3"));
        });
    };
    if (isBackAtOnce) comeBack();
    else two.her.heard -= 25'000;  // that much later
    CHECK_EQ(FightOn(two.game, ""), "fought");
    two.game.TapText("BATTLE_RS_BACK");
    if (!isBackAtOnce) comeBack();
    Live(two.game, 8);
    two.game.See(Text("DUP_READY_KILL_BOSS", "0/3"));  // he still bars her way
}
TEST("Who vanishes from a fight leaves it to the other one, who goes on") { LeaveInTheMiddle(false); }
TEST("Who starts the game anew in a fight leaves it to the other one, too") { LeaveInTheMiddle(true); }

TEST("The line that leads to a friend may lack its https://, but never leads there without a secret") {
    Game game;  // whose settings remember the key
    Server server({.isOpen = true});
    const std::string host = "localhost:" + std::to_string(server.GetPort());
    std::string typed = host + "/", local = game.server.Url(""), open = "http://192.0.2.2:9501",
                hidden = "http://127.0.0.1:9501@192.0.2.2:9501";
    CHECK(MeetServer(typed));
    CHECK_EQ(typed, "https://" + host);
    const auto isRefused = [](const std::string& address) {
        const auto meeting = Transfer::Get(address + "/key");
        return Eventually([&] { return meeting->IsFinished(); }) && !meeting->Status();
    };
    CHECK(!isRefused(typed) && isRefused(local));  // where he may send his guests
    Transfer::Know(typed);                         // as if he told no key
    CHECK(isRefused(typed) && isRefused(local));
    CHECK(MeetServer(local));
    CHECK(!MeetServer(open) && !MeetServer(hidden));
    Transfer::Know(typed, "sha256//" + std::string(43, 'A') + "=");  // somebody else's
    CHECK(isRefused(typed));
}

TEST("A friend on the network hears of no other door than the one by which he has come, and fights through it") {
    SecondClient other;
    Server server({.isOpen = true});
    const std::string address = "https://localhost:" + std::to_string(server.GetPort());
    Player& her = other.Join(server, "石榴", address);
    CHECK_EQ(other.Do([](Driver&, const std::string&) {
        return HttpMgr::m_pvpRingServerInfo.url + " " + HttpMgr::m_homaLandServerInfo.url;
    }),
             address + "/ring " + address + "/home");
    other.Do([](Driver& hers) {
        Live(hers, 3);
        XwRealPvpWindow::Create();
        hers.Settle();
        hers.TapText("PVP_SEARCH");
    });
    CHECK_EQ(other.Do(&FightOn), "fought");
    CHECK_EQ(GetSeason(her, REAL).fights, 1);
}

TEST("The figure that all guests once shared goes to nobody on another machine") {
    Game game;
    Server server({.isOpen = true});
    server.GiveRole(server.GetPlayer("guest:abc..."), "小渡", "VN2_Hero_Du");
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
            Frames::PackRequest(
                {std::string(Frames::NO_SESSION), ProtocolId::E_LOGIN_LOGIN_SERVER_10002, rec::Encode(guest)}),
            false);
        game.Settle();
        return account;
    };
    std::string away = "localhost:" + std::to_string(server.GetPort());
    CHECK(MeetServer(away));
    CHECK_EQ(enter(away, "barn"), "guest:barn");
    CHECK_EQ(enter(away, "barn", "oat") + enter(away, "barn", ""), "");
    CHECK_EQ(enter(away, "abc..."), "");  // which everybody knows
    std::string here = server.Url("");
    CHECK(MeetServer(here));
    CHECK_EQ(enter(here, "mill"), "guest:abc...");

    // Without a secret the name says who comes. Others on this machine may know it.
    server.GiveRole(server.GetPlayer("guest:shed"), "小满", "VN2_Hero_Mai");
    CHECK_EQ(enter(here, "shed", ""), "guest:shed");
    CHECK(MeetServer(away));
    CHECK_EQ(enter(away, "shed", ""), "");
    CHECK_EQ(enter(away, "shed"), "");

    int guests = 0;  // nobody fills the valley with them
    while (guests < 200 && !enter(away, "yard" + std::to_string(guests), "").empty()) ++guests;
    CHECK(guests > 50 && guests < 100, guests);
    CHECK_EQ(enter(away, "yard7", ""), "guest:yard7");
    CHECK_EQ(enter(away, "yard7"), "guest:yard7");  // now it can keep a secret
    CHECK_EQ(enter(away, "yard7", ""), "");
    server.GiveRole(server.GetPlayer("guest:hut"), "小谷", "VN2_Hero_Du");  // long ago
    CHECK_EQ(enter(away, "hut"), "guest:hut");
    CHECK(MeetServer(here));
    CHECK_EQ(enter(here, "yard", ""), "guest:yard");
}
