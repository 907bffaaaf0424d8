// What the server does for all features: accounts, sessions, payments, saved players, connections.
#include <arpa/inet.h>
#include <fcntl.h>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <deque>
#include <filesystem>
#include <fstream>

#include "Bots.h"
#include "ChatType.h"
#include "Clock.h"
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "Eventually.h"
#include "FakeClock.h"
#include "Game.h"
#include "GuildScience.h"
#include "Guilds.h"
#include "Homes.h"
#include "HttpMgr.h"
#include "ItemType.h"
#include "Limits.h"
#include "Log.h"
#include "LoginData.h"
#include "Lures.h"
#include "Messenger.h"
#include "Names.h"
#include "OldDoor.h"
#include "Passwords.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "Router.h"
#include "SampleHouse.h"
#include "SampleServers.h"
#include "SceneType.h"
#include "Scenes.h"
#include "Scramble.h"
#include "SecondClient.h"
#include "Tables.h"
#include "Tasks.h"
#include "TcpSocket.h"
#include "TestClient.h"
#include "TestFolder.h"
#include "TestLog.h"
#include "Tls.h"
#include "Transfer.h"
#include "Trips.h"
#include "World.h"
#include "XwProtocol.h"
#include "XwVNElementType.h"
#include "action_points.h"
#include "area_tables.h"
#include "areas.h"
#include "arena.h"
#include "backpack.h"
#include "benches.h"
#include "catching_zone.h"
#include "chat.h"
#include "combat_platform.h"
#include "creature.h"
#include "creature_comments.h"
#include "creature_growth.h"
#include "effort_values.h"
#include "errand.h"
#include "friend_fight_rings.h"
#include "friend_fights.h"
#include "friends.h"
#include "game_session.h"
#include "guild.h"
#include "guild_tree.h"
#include "guild_war.h"
#include "home_land_boss.h"
#include "home_land_farm.h"
#include "home_land_houses.h"
#include "home_land_scene.h"
#include "home_land_training.h"
#include "home_land_workshop.h"
#include "incense_lures.h"
#include "invitations.h"
#include "item_shops.h"
#include "item_tables.h"
#include "items_root.h"
#include "light_tower.h"
#include "live_fight.h"
#include "login_server.h"
#include "long_stairs.h"
#include "mall_catalogue.h"
#include "masters.h"
#include "mines.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_people.h"
#include "named_places.h"
#include "nap_pavilions.h"
#include "old_door.h"
#include "payment_orders.h"
#include "personality_root.h"
#include "pets_root.h"
#include "rec_table.h"
#include "scene_root.h"
#include "send_task_root.h"
#include "species_tables.h"
#include "stamina.h"
#include "team_party.h"
#include "treasure_boxes.h"
#include "treasure_hunt.h"
#include "valley_for_two.h"
#include "wild_encounters.h"

namespace {

// Sends requests and collects all records of the replies.
struct RequestTest {
    Game game;
    std::vector<RspMsgCntx> replies;
    RequestTest() {
        game.skipsSyncCheck = true;
        Messenger::AddListener(XwMacro::CST_NETWORK_CMD, this, &RequestTest::Hear);
    }
    ~RequestTest() { Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD, this, &RequestTest::Hear); }
    void Hear(const RspMsgCntx& reply) { replies.push_back(reply); }

    void Ask(const AnyRequest& request) {
        replies.clear();
        HttpMgr::HttpCmdRequest(game.server.Url("/home/Code"), request, false);
        game.Settle();
    }
    template <class T>
    T Get(int id = T::MESSAGE) {
        for (const RspMsgCntx& reply : replies)
            if (reply.msgType == id && reply.code == 0) return reply.Read<T>();
        test::Fail("Asker", 0, "no reply " + std::to_string(id));
        return {};
    }
    std::string Refusal() { return replies.empty() || !replies[0].code ? "" : replies[0].Read<ErrSC>().msg; }
};

struct SampleData {
    int level = 1;
    std::map<std::string, std::vector<ItemMsg>> flour;
    float speed = 0;
    SAVED("mill", level, flour, speed)
};
struct LaterSampleData {  // the same in a later version
    int visitors = 5;
    float speed = 0;
    int stage = 1;
    SAVED("mill", visitors, speed, stage)
    FORMER_NAMES({"level", "stage"})
};

size_t CountSavedBytes(FeatureData& data) {
    size_t bytes = 0;
    for (const auto& [name, part] : data.Save()) bytes += part.size();
    return bytes;
}

// Collects what is printed to the log.
struct PrintedLog {
    std::FILE* const file = std::tmpfile();
    const int former = dup(STDERR_FILENO);
    PrintedLog() { dup2(fileno(file), STDERR_FILENO); }
    ~PrintedLog() {
        dup2(former, STDERR_FILENO);
        close(former);
        std::fclose(file);
    }
    std::string Read() const {
        std::string text(1 << 20, 0);
        text.resize(size_t(std::max<ssize_t>(0, pread(fileno(file), text.data(), text.size(), 0))));
        return text;
    }
};

// Sends a request from another address of this machine, and waits until it has been handled.
void Call(const TestServer& server, const char* machine, const std::string& path, const Frames::Request& request) {
    const sockaddr_in own{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {inet_addr(machine)}, .sin_zero = {}},
        address{.sin_family = AF_INET,
                .sin_port = htons(uint16_t(server.GetPort())),
                .sin_addr = {htonl(INADDR_LOOPBACK)},
                .sin_zero = {}};
    const int line = socket(AF_INET, SOCK_STREAM, 0);
    CHECK(bind(line, reinterpret_cast<const sockaddr*>(&own), sizeof own) == 0);
    CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
    const std::string body = Frames::PackRequest(request),
                      head =
                          "POST " + path + " HTTP/1.1\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n";
    CHECK(send(line, (head + body).data(), head.size() + body.size(), MSG_NOSIGNAL) > 0);
    char letter;
    CHECK(recv(line, &letter, 1, 0) == 1);
    close(line);
}

template <int ID>
struct SampleRequest : HeartBeatCS {
    static constexpr int MESSAGE = ID;
};
using Throws = SampleRequest<9900001>;
using Refuses = SampleRequest<9900002>;
using CommitsThenRefuses = SampleRequest<9900003>;
using SavesMegabyte = SampleRequest<9900004>;

void ChangeEverything(Session& session) {
    session.Give({{.itemId = 5, .itemCount = 2}});
    session.player.Get<SampleData>().level = 9;
    session.player.cards.push_back({.id = 1});
    session.server.GetPlayer("other").Push(UpdataItemMsgSC::MESSAGE);
    session.server.GetPlayer("nobody yet").info.id = 1;
    SendTasks(session);
    session.Reply();
}

}  // namespace

SERVER_HANDLERS(halfway) {
    router.On<Throws>([](Session& session) {
        ChangeEverything(session);
        throw std::runtime_error("in the middle");
    });
    router.On<Refuses>([](Session& session) {
        ChangeEverything(session);
        session.Error("no");
    });
    router.On<CommitsThenRefuses>([](Session& session) {
        session.player.model = "kept";
        session.Commit();
        ChangeEverything(session);
        session.Error("no");
    });
    router.On<SavesMegabyte>([](Session& session) {
        SampleData& mill = session.player.Get<SampleData>();
        mill.flour = {{std::string(1 << 20, char('a' + ++mill.level % 26)), {}}};
    });
}

TEST("A handler that throws or refuses changes no player, and only its error is sent") {
    RequestTest asker;
    TestServer& server = asker.game.server;
    Player& player = server.player;
    player.Get<SampleData>().level = 4;
    server.GetPlayer("other").info.id = 2;
    const int owned = player.CountItem(5);
    const size_t accounts = server.GetPlayers().size();
    TestLog log;
    for (const AnyRequest& request : {AnyRequest(Throws()), AnyRequest(Refuses()), AnyRequest(CommitsThenRefuses())}) {
        asker.Ask(request);
        CHECK(!asker.Refusal().empty() && asker.replies.size() == 1, request.msgId);
        CHECK(player.CountItem(5) == owned && player.Get<SampleData>().level == 4 && player.cards.empty(),
              request.msgId);
        CHECK(server.GetPlayer("other").outbox.empty() && server.GetPlayers().size() == accounts, request.msgId);
        CHECK_EQ(player.model == "kept", request.msgId == CommitsThenRefuses::MESSAGE);
    }
    player.Push(ProtocolId::E_UPDATE_TASKLIST_8003);  // the handler's list replaces it, but is rolled back
    asker.Ask(Refuses());
    CHECK_EQ(asker.replies.size(), 2U);
}

TEST("A new player registers, logs in with a code and creates an avatar; others are refused") {
    RequestTest asker;
    RegisterCS account{.account = "mai", .password = "barley", .version = GetGameVersion()};
    asker.Ask(account);
    const auto login = asker.Get<LoginWSC>();
    CHECK(login.accountName == "mai" && !login.srvList.empty() && !login.srvList[0].playerInfo);
    account.password = "rye";
    asker.Ask(account);
    CHECK(!asker.Refusal().empty());
    LoginWCS entry{.account = "mai", .version = GetGameVersion()};
    for (const char* wrong : {"rye", "", "barley "}) {
        entry.password = wrong;
        asker.Ask(entry);
        CHECK(!asker.Refusal().empty(), wrong);
    }
    entry.password = "barley";
    asker.Ask(LoginWCS{.account = "mai", .password = "barley", .version = "1"});
    CHECK(!asker.Refusal().empty());
    // An account's name isn't enough to log in, its code is required.
    asker.Ask(LoginCS{.account = "mai"});
    CHECK(!asker.Refusal().empty());
    asker.Ask(LoginCS{.account = login.code});
    CHECK_EQ(asker.Get<LoginSC>().userState, 1);
    asker.Ask(CreatePlayerCS{.name = "小麦", .modelName = "VN2_Hero_Mai"});
    CHECK_EQ(asker.Get<PlayerSC>().name, "小麦");
    asker.Ask(entry);
    CHECK_EQ(asker.Get<LoginWSC>().srvList[0].playerInfo->name, "小麦");
    // The list of servers shows an account's avatars to clients that know its id, unless that id can be guessed.
    const auto showsFigure = [&](int64_t id) {
        asker.Ask(ServerListWCS{.accountId = id});
        return bool(asker.Get<ServerListWSC>().srvList[0].playerInfo);
    };
    CHECK(showsFigure(login.accountId) && !showsFigure(asker.game.server.player.accountId));
}

TEST("A name is taken even if it differs in upper and lower case") {
    RequestTest asker;
    Player &first = asker.game.server.player, &second = asker.game.server.GetPlayer("second");
    first.info.name = "Rye";
    const auto enter = [&](Player& who) { asker.Ask(LoginCS{.account = asker.game.server.MakeLoginCode(who)}); };
    const auto begin = [&](const std::string& name) {
        asker.Ask(CreatePlayerCS{.name = name, .modelName = "VN2_Hero_Mai"});
        return second.info.id != 0;
    };
    enter(second);
    CHECK(!begin("Rye") && !begin("rye") && !begin(Bots()[0].name) && begin("Oat"));
    enter(first);
    for (const auto& [name, isFree] : {std::pair("oat", false), {"RYE", true}}) {  // RYE is the player's own name
        first.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
        asker.Ask(ResetNameCS{.resetName = name});
        CHECK_EQ(first.info.name == name, isFree, name);
    }
}

TEST("A player without an avatar doesn't own the houses that belong to nobody") {
    RequestTest asker;
    House& house = AdvanceHouses(asker.game.server)[0];
    house.bidder = Bots()[0].id;
    house.price = 700;
    house.biddingEnds = Clock::UnixMs() + 100'000;
    asker.game.server.player.info.id = 0;
    asker.Ask(HomelandSellHouseCS{.areaId = house.areaId, .houseId = house.houseId});
    CHECK(!asker.Refusal().empty() && house.price == 700, house.price);
}

TEST("A new player never gets the id of a bot") {
    TestServer server;
    while (server.NewId() < Bots()[0].id - 1) continue;
    Player& player = server.GetPlayer("new");
    server.CreateAvatar(player, "Oat", "VN2_Hero_Mai");
    CHECK_EQ(SummaryOf(server, player.info.id).name, "Oat");
}

TEST("A new player can create another avatar until they have entered the world") {
    RequestTest asker;
    Player& player = asker.game.server.GetPlayer("new");
    asker.Ask(LoginCS{.account = asker.game.server.MakeLoginCode(player)});
    for (const char* wrong : {"", ".", "VN2_Hero_Yan"}) {  // unknown models, and one that has to be earned
        asker.Ask(CreatePlayerCS{.name = "Oat", .modelName = wrong});
        CHECK(!asker.Refusal().empty() && !player.info.id, wrong);
    }
    const auto& invited = asker.game.server.player.Get<InvCodeSC>().info1 = {{.name = "Du"}};
    for (const auto& [name, plays, expected] :
         {std::tuple("Du", false, "Du"), {"He", false, "He"}, {"Shi", true, "He"}}) {
        player.Get<World>().area = plays;
        const std::string figure = "VN2_Hero_";
        asker.Ask(CreatePlayerCS{.name = name, .modelName = figure + name});
        const auto own = asker.Get<PlayerSC>();
        CHECK(own.name == expected && own.iconId == figure + expected && player.model == figure + expected, name);
    }
    CHECK_EQ(invited.at(0).name, "He");  // the friend who has invited the player is still rewarded
}

TEST("Names with invisible or misleading letters or with markup are refused") {
    for (const char* name : {"小渡", "Mai", "Mai Lee", "阿麦2号", "Ängel", "<小渡>"}) CHECK(IsName(name), name);
    for (const char* name : {"", " ", "小渡 ", " 小渡", "Mai  Lee", "小\u200b渡", "小渡\n", "\u202e小渡", "小渡\u3000",
                             "小渡\u3164", "小渡\ufe0f", "\U000e0041小渡", "小渡[-]", "[ff0000]小渡", "小\xe6渡"})
        CHECK(!IsName(name), name);
}

TEST("Chat messages must be a single line, and not longer than their input field allows") {
    RequestTest asker;
    for (const auto& [words, isHeard] : {std::pair<std::string, bool>{"麦子熟了。", true},
                                         {std::string(100, 'x'), true},
                                         {std::string(101, 'x'), false},
                                         {"x\ny", false}}) {
        asker.Ask(SendChatCS{.chatStr = words, .chatType = ChatType::TO_WORLD});
        CHECK(asker.Refusal().empty() == isHeard, words);
    }
}

TEST("A guild's notice can't be longer or have more lines than its window allows") {
    RequestTest asker;
    TestServer& server = asker.game.server;
    JoinGuild(server, GetGuilds(server).front(), server.player.info.id, Guild::PRESIDENT);
    for (const auto& [notice, fits] : {std::pair<std::string, bool>{"六点\n开饭\n", true},
                                       {std::string(100, 'x'), true},
                                       {std::string(101, 'x'), false},
                                       {"\n\n\n", false}}) {
        asker.Ask(SetAllianceNoticeCS{.notice = notice});
        CHECK(asker.Refusal().empty() == fits, notice);
    }
}

TEST("Wrong passwords lock an account for longer each time, but only for the same machine") {
    RequestTest asker;
    TestLog log;
    const DateTime start(2026, 5, 4, 12);
    Clock::Set(start);
    asker.Ask(RegisterCS{.account = "mai", .password = "barley", .version = GetGameVersion()});
    const auto enter = [&](double after, const char* password) {
        Clock::Set(start.AddSeconds(after));
        asker.Ask(LoginWCS{.account = "mai", .password = password, .version = GetGameVersion()});
        return asker.Refusal();
    };
    const std::string wrong = enter(0, "rye");
    for (int i = 0; i < 4; ++i) CHECK_EQ(enter(0, "rye"), wrong);
    CHECK(enter(9, "barley") != "" && enter(9, "barley") != wrong);
    CHECK_EQ(enter(10, "rye"), wrong);
    CHECK(enter(29, "barley") != "");
    CHECK_EQ(enter(30, "barley"), "");
    for (int i = 0; i < 4; ++i) CHECK_EQ(enter(30, "rye"), wrong);
    CHECK_EQ(enter(30, "barley"), "");

    // Wrong passwords from another machine don't lock the player out here.
    const auto entersElsewhere = [&](const char* password) {
        constexpr int LOGIN = LoginWSC::MESSAGE;
        std::string body = rec::Encode(LoginWCS{.account = "mai", .password = password, .version = GetGameVersion()});
        if (!Frames::IsPlain(LOGIN)) Scramble(body, "");
        const std::string answer =
            asker.game.server.HandleRequest(Frames::PackRequest({std::string(Frames::NO_SESSION), LOGIN, body}));
        Frames::Record reply;
        std::string_view rest = answer;
        return Frames::TakeRecord(rest, reply, answer.size()) == Frames::WHOLE && !reply.code;
    };
    for (int i = 0; i < 5; ++i) CHECK(!entersElsewhere("rye"));
    CHECK(!entersElsewhere("barley"));
    CHECK_EQ(enter(30, "barley"), "");
    Clock::Release();
}

TEST("Payments change the player's items, and the client gets the changes") {
    RequestTest asker;
    Player& player = asker.game.server.player;
    player.items = {{.itemId = Player::CRYSTAL, .itemCount = 120}};
    asker.Ask(ResetNameCS{.resetName = "小度"});  // the first change is free
    CHECK(player.info.name == "小度" && player.CountItem(Player::CRYSTAL) == 120);
    asker.Ask(ResetNameCS{.resetName = "小渡"});
    const auto change = asker.Get<UpdataItemMsgSC>();
    CHECK(change.itemList.size() == 1 && change.itemList[0].itemCount == -100 && change.itemList[0].itemRemain == 20);
    CHECK(player.info.name == "小渡" && player.CountItem(Player::CRYSTAL) == 20);
    asker.Ask(ResetNameCS{.resetName = "青禾"});
    CHECK(!asker.Refusal().empty() && player.info.name == "小渡" && player.CountItem(Player::CRYSTAL) == 20);

    player.AddItem({.itemId = 5, .itemCount = 1, .id = 77});
    player.AddItem({.itemId = 5, .itemCount = 2});
    player.AddItem({.itemId = 5, .itemCount = -2});
    CHECK(player.CountItem(5) == 1 && player.items.back().id == 77);
}

TEST("Requests with absurd amounts change nothing, and no item exceeds its maximum amount") {
    constexpr int DRAWING = 103200002;  // one costs five
    RequestTest asker;
    Player& player = asker.game.server.player;
    player.items = {{.itemId = Named::CRYSTAL_GRAIN, .itemCount = 12}, {.itemId = DRAWING, .itemCount = 5000}};
    const auto exchange = [&](int count) {
        asker.Ask(TreasureExchangeCS{.itemId = DRAWING, .count = count});
        return asker.Refusal().empty();
    };
    for (const int count : {858'993'460, 10'000, 3, 0, -3}) CHECK(!exchange(count), count);
    CHECK(player.CountItem(Named::CRYSTAL_GRAIN) == 12 && player.CountItem(DRAWING) == 5000);
    CHECK(exchange(2));
    CHECK(player.CountItem(Named::CRYSTAL_GRAIN) == 2 && player.CountItem(DRAWING) == 5002);
    for (int i = 0; i < 2; ++i) player.AddItem({.itemId = DRAWING, .itemCount = INT_MAX});
    CHECK_EQ(player.CountItem(DRAWING), 9999);
    CHECK(!exchange(-1));

    player.cards = {MakeCreature(asker.game.server, Named::LEAFWRAP, 5)};
    AddBaseStatCS training{.cardId = player.cards[0].id, .add = {{.abilityType = 1, .value = 1}}};
    training.add.push_back({.abilityType = 1, .value = INT_MAX});
    asker.Ask(training);
    CHECK(!asker.Refusal().empty() && player.cards[0].hardAbility[0].value == 0);
}

namespace {

constexpr int CHAMPION = 110390015;

// All requests that can report the end of a fight, each reporting a win.
std::vector<AnyRequest> GetWinReports(const TestServer& server) {
    std::vector<AnyRequest> reports{PassLevelCS{}, AddGuildWarRankInfoCS{.hurtNum = 9},
                                    EndHomelandBossFightCS{.damageCount = 9}};
    for (const auto& [id, type] : server.GetRequests())
        for (int i = 1; i <= type->last; ++i) {
            const rec::Field& field = type->fields[i];
            if (field.kind != rec::Kind::Bool || !std::set<std::string>{"isWin", "win"}.contains(field.name)) continue;
            AnyRequest& report = reports.emplace_back(PassLevelCS{});
            report.msgId = id;
            report.body = {char(field.tag), 1};
        }
    return reports;
}

struct FightRequestTest : RequestTest {
    Player& player = game.server.player;
    FightRequestTest() {
        player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 20)};
        player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id)}};
        player.Get<World>().area = Named::SOFT_SLOPE;
    }
    bool IsRefused(const AnyRequest& request) {
        const rec::List<ItemMsg> before = player.items;
        Ask(request);
        return !Refusal().empty() && player.items == before;
    }
};

}  // namespace

TEST("A fight pays once, only if it has begun, and only by the report for its kind") {
    constexpr int HOME_LAND_BOSS = 119900051;
    FightRequestTest fighter;
    const auto reports = GetWinReports(fighter.game.server);
    CHECK(reports.size() > 10);
    const auto paysNothing = [&](const AnyRequest& report) {
        const rec::List<ItemMsg> before = fighter.player.items;
        fighter.Ask(report);
        // Other clients can't leave these two without an answer. They begin them even if the server refuses.
        const bool isAnswered =
            report.msgId == AddGuildWarRankInfoCS::MESSAGE || report.msgId == EndHomelandBossFightCS::MESSAGE;
        return fighter.Refusal().empty() == isAnswered && fighter.player.items == before;
    };
    for (const AnyRequest& report : reports) CHECK(paysNothing(report), report.msgId);
    for (const int bossWithOwnRequest : {CHAMPION, HOME_LAND_BOSS})
        CHECK(fighter.IsRefused(StartLevelCS{.levelId = bossWithOwnRequest}), bossWithOwnRequest);
    fighter.Ask(StartLevelCS{.levelId = Named::A_DOU});
    for (const AnyRequest& report : reports)
        CHECK(report.msgId == PassLevelCS::MESSAGE || paysNothing(report), report.msgId);
    CHECK(!fighter.IsRefused(PassLevelCS{}));
    CHECK(fighter.IsRefused(PassLevelCS{}));
}

TEST("Wins reported from the catching zone count only as far as there was time for them") {
    FightRequestTest fighter;
    EndStory(fighter.player);
    fighter.player.AddItem({.itemId = Named::ZONE_TICKET, .itemCount = 2});
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    const auto win = [&](int times) {
        for (; times > 0; --times) {
            BeginWildBattle(fighter.player, {.opponent = 1});
            fighter.Ask(EndHuntingBattleCS{.isWin = true});
        }
        return GetSeason(fighter.player, HUNT).wins;
    };
    int wins = 0;
    for (int visit = 0; visit < 2; ++visit) {  // a new ticket doesn't allow more
        fighter.Ask(EnterSceneCS{});
        fighter.Ask(EnterSceneCS{.sceneId = Named::CATCHING_ZONE});
        wins = win(20);
    }
    CHECK_EQ(fighter.player.CountItem(Named::ZONE_TICKET), 0);
    CHECK_EQ(wins, 12);
    FakeClock::Set(DateTime(2026, 5, 1, 12, 1));
    CHECK_EQ(win(20), wins + 12);
}

TEST("NPCs behind closed roads can't be fought, and the zone attracts no creatures once its time is over") {
    constexpr int ZONE_GRASS = 961;
    FightRequestTest fighter;
    Player& player = fighter.player;
    player.info.level = 1;
    const auto refuses = [&](int whom) { return fighter.IsRefused(StartLevelCS{whom}); };
    CHECK(refuses(Named::SHEN_DU));
    CHECK(!refuses(Named::SUIZIS_SCARECROW));  // an opponent for practice
    EndStory(player);
    CHECK(!refuses(Named::SHEN_DU));

    const FakeClock noon(DateTime(2026, 5, 1, 12));
    player.Get<World>().area = Named::CATCHING_ZONE;
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 500});
    const auto burn = [&] {
        fighter.Ask(IncenseInfoCS{.infos = {{.grassId = ZONE_GRASS}}});
        return !fighter.IsRefused(IncenseUsingItemCS{});
    };
    CHECK(burn());
    const int met = fighter.player.Get<Lure>().enemies.at(0).id;
    FakeClock::Set(DateTime(2026, 5, 1, 12, 31));
    // Other clients begin the fight anyway, and leave the zone as soon as they are told to.
    const auto isToldToLeave = [&](const AnyRequest& request) {
        CHECK(!fighter.IsRefused(request));
        return std::ranges::count(fighter.replies, ExitHuntingSC::MESSAGE, &RspMsgCntx::msgType) > 0;
    };
    CHECK(!isToldToLeave(IncenseStartCS{.enemyPid = met}));
    CHECK(isToldToLeave(EndHuntingBattleCS{.isWin = true}));
    CHECK(!burn());
    for (int i = 0; i < 2; ++i) {  // other clients can't move after this, so they need to hear each time how to leave
        CHECK(fighter.IsRefused(EnemyAppearedCS{.grassId = ZONE_GRASS}));
        CHECK_EQ(fighter.Get<ExitHuntingSC>().exit, 0);
    }
}

TEST("Opponents of the four masters can't be fought below the level at which their window offers them") {
    FightRequestTest fighter;
    const auto& masters = GetTable<XwPersonalityInfo>("Personality").m_localFourKingInfoList;
    const auto& opponents = masters.at(size_t(Days::Today()) % masters.size()).m_levelList;
    const struct {
        size_t opponent;
        int level;
    } rows[] = {{0, 25}, {4, 58}};
    for (const auto& [opponent, level] : rows)
        for (const bool isOldEnough : {false, true}) {
            fighter.player.info.level = level - !isOldEnough;
            fighter.player.AddItem({.itemId = Player::ACTION_POINTS, .itemCount = 100});
            const StartLevelCS request{.levelId = opponents.at(opponent)};
            CHECK_EQ(!fighter.IsRefused(request), isOldEnough, opponent);
        }

    fighter.player.info.level = 48;  // enough for the last fight in older versions
    fighter.player.Get<Battles>().wins[opponents.at(4)] = 1;
    fighter.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
    CHECK(!fighter.IsRefused(StartLevelCS{.levelId = opponents.at(4)}));
}

TEST("Fights bring more experience the stronger the opponent is, but not if they are repeated") {
    constexpr int LEVEL = 30, USUAL = 15, FLIGHTS = 7, DRAUGHT = 110380003;  // a boss of the valley for two
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    FightRequestTest fighter;
    Player& player = fighter.player;
    player.info.level = LEVEL;
    player.AddItem({.itemId = Player::ACTION_POINTS, .itemCount = 100});
    const auto begin = [&](const AnyRequest& request) {  // returns the experience that a win would bring
        fighter.Ask(request);
        CHECK_EQ(fighter.Refusal(), "");
        int experience = 0;
        for (const ItemMsg& item : player.Get<Battles>().now.reward)
            if (item.itemId == Player::EXPERIENCE) experience += item.itemCount;
        return experience;
    };
    const auto climb = [&] {
        std::vector<int> all;
        for (int flight = 1; flight <= FLIGHTS; ++flight) {
            all.push_back(begin(EnterChampionBattleCS{.enterId = flight}));
            fighter.Ask(EndChampionBattleCS{.isWin = true});
        }
        return all;
    };
    const std::vector<int> first = climb();
    CHECK(std::ranges::adjacent_find(first, std::greater_equal()) == first.end() && first.back() > 3 * USUAL);
    fighter.Ask(ResetChampionCS{});
    CHECK(climb() == std::vector<int>(FLIGHTS, USUAL));

    const auto& masters = GetTable<XwPersonalityInfo>("Personality").m_localFourKingInfoList;
    const StartLevelCS master{.levelId = masters.at(size_t(Days::Today()) % masters.size()).m_levelList.at(0)};
    CHECK(begin(master) > USUAL);
    fighter.Ask(PassLevelCS{});
    CHECK_EQ(begin(master), USUAL);

    const DoubleZoneChallengeCS boss{.id = DRAUGHT, .diff = 2};
    player.Get<Valley>().maxDifficulty = boss.diff;
    CHECK(begin(boss) > 0);
    player.info.level = 2 * LEVEL;
    CHECK_EQ(begin(boss), 0);
    player.info.level = LEVEL;
    const auto win = [&] {
        fighter.Ask(DoubleZoneChallengeFinishCS{.win = true});
        fighter.Ask(DoubleZoneRefreshCS{});  // brings the boss back
    };
    CHECK(begin(boss) > 0);
    win();
    CHECK_EQ(begin(boss), 0);

    // A fight counts for the day on which it began.
    FakeClock::Set(DateTime(2026, 5, 2, 23, 59));
    CHECK(begin(boss) > 0);
    FakeClock::Set(DateTime(2026, 5, 3));
    win();
    CHECK(begin(boss) > 0);
}

TEST("A guild's notes and sciences and a carried item raise the experience of creatures") {
    constexpr int FEEDING = 500400001;  // a study book; its last chapter is about feeding
    FightRequestTest fighter;
    fighter.player.info.level = 70;
    fighter.player.cards[0].level = 60;
    Guild& guild = GetGuilds(fighter.game.server).front();
    guild.sciences.tecs = {{.tecId = int(GuildScience::NOTES)}};
    guild.studies = {};
    const auto win = [&] {
        fighter.player.cards[0].exp = 0;
        BeginWildBattle(fighter.player, {.opponent = 1, .enemies = {{.petId = Named::BONFIRE_FOX, .level = 99}}});
        fighter.Ask(PassLevelCS{});
        CHECK_EQ(fighter.Refusal(), "");
        return int(fighter.player.cards[0].exp);
    };
    const int usual = win();
    JoinGuild(fighter.game.server, guild, fighter.player.info.id, Guild::MEMBER);
    CHECK_EQ(win(), usual);
    guild.studies.attrs = {{.attrId = FEEDING, .level = 4}};
    const int withNotes = win();
    guild.sciences.tecs[0].level = 5;
    const int withBoth = win();
    CHECK(usual > 0 && withNotes > usual && withBoth > withNotes, usual, withNotes, withBoth);

    constexpr int EXPERIENCE = 9;  // a kind of carried item
    const auto& items = GetTable<XwLocalItemList>("items").m_itemList;
    const auto helps = std::ranges::find_if(items, [](const XwLocalItemInfo& item) {
        return item.m_equipEffectInfo && item.m_equipEffectInfo->m_equipmentType == EXPERIENCE;
    });
    fighter.player.cards[0].equipments = {{.itemId = helps->m_id, .pos = CarriedPlace::ITEM}};
    CHECK(win() > withBoth);
}

TEST("A special bell is better than a plain one in its situation, and otherwise like it") {
    constexpr int PATIENT = 100200007, EARLY = 100200008, FAST = 100200010, DARK = 100200012, WATER = 100200016,
                  YOUNG = 100200017;
    TestServer server;
    Player& player = server.player;
    TestClient client{server, player};
    client.LogIn();
    const rec::List<Card> own{MakeCreature(server, Named::LEAFWRAP, 20), MakeCreature(server, Named::LEAFWRAP, 20)};
    using Species = XwLocalCharacterInfo;
    const auto find = [](const auto& fits) {  // the most common species that fits
        const Species* found = nullptr;
        for (const Species& row : GetTable<XwLocalCharacterList>("pets").m_characterList)
            if (row.m_abilityInfo && fits(row) && (!found || row.m_rare < found->m_rare)) found = &row;
        return found->m_id;
    };
    const SpeciesId swimmer = find([](const Species& row) { return row.m_elementType1 == XwVNElementType::E_WATER; }),
                    halfSwimmer =
                        find([](const Species& row) { return row.m_elementType2 == XwVNElementType::E_WATER; }),
                    walker = find([](const Species& row) {
                        return row.m_elementType1 != XwVNElementType::E_WATER &&
                               row.m_elementType2 != XwVNElementType::E_WATER && row.m_abilityInfo->m_speed < 60;
                    }),
                    runner = find([](const Species& row) { return row.m_abilityInfo->m_speed >= 60; });
    const auto& areas = GetTable<XwLocalSceneInfo>("scene").m_VNAreaInfoList;
    const int cave = FindRow(areas, &XwLocalVNAreaInfo::m_areaType, int(SceneType::SceneType_Cavern))->m_id;
    CHECK(!IsNight(server));
    struct Situation {
        int bell;
        SpeciesId species;
        int level = 20, bellsUsed = 0, area = Named::TOWN;
    };
    const auto countCaught = [&](int bell, const Situation& now) {
        player.Get<World>().area = now.area;
        int caught = 0;
        for (uint64_t seed = 0; seed < 60; ++seed) {
            player.cards = own;
            player.AddItem({.itemId = bell, .itemCount = 1});
            BeginWildBattle(player,
                            {.enemies = {{.petId = now.species, .level = now.level}}, .bellsUsed = now.bellsUsed});
            GetDice(server).Seed(seed);
            constexpr int HEALTHY = 9999;
            caught += Read<CatchPetSC>(client.Ask(CatchPetCS{.itemId = bell, .petId = now.species, .hp = HEALTHY}),
                                       CatchPetCS::MESSAGE)
                          .catchRs;
        }
        return caught;
    };
    struct {
        Situation good, bad;
    } const bells[] = {
        {{PATIENT, walker, 20, 5}, {PATIENT, walker}},
        {{EARLY, walker}, {EARLY, walker, 20, 1}},
        {{FAST, runner}, {FAST, walker}},
        {{WATER, swimmer}, {WATER, walker}},
        {{WATER, halfSwimmer}, {WATER, walker}},
        {{DARK, walker, 20, 0, cave}, {DARK, walker}},
        {{YOUNG, walker, 9}, {YOUNG, walker, 10}},
    };
    for (const auto& [good, bad] : bells) {
        CHECK(countCaught(good.bell, good) > countCaught(Named::GRASS_BELL, good), good.bell);
        CHECK_EQ(countCaught(bad.bell, bad), countCaught(Named::GRASS_BELL, bad), bad.bell);
    }
}

TEST("An impossible damage report in the guild war doesn't take the other members' rewards") {
    const FakeClock war(DateTime(2026, 5, 1, 9, 10));
    TestServer server;
    TestClient honest{server, server.player}, changed{server, server.GetPlayer("changed")};
    server.CreateAvatar(changed.player, "小满", "VN2_Hero_Mai");
    for (const auto& [client, hurt] : {std::pair(&honest, 1'000), {&changed, 1'000'000}}) {
        client->LogIn();
        JoinGuild(server, GetGuilds(server).front(), client->player.info.id);
        client->Ask(StartGuildWarCS{.checkPointId = Named::SOFT_SLOPE});
        client->Ask(AddGuildWarRankInfoCS{.hurtNum = hurt});
    }
    FakeClock::Set(DateTime(2026, 5, 1, 9, 50));
    const int gold = honest.player.CountItem(Player::GOLD);
    honest.Ask(GetGuildWarRewardCS{.checkPointId = Named::SOFT_SLOPE});
    CHECK(honest.player.CountItem(Player::GOLD) > gold);
}

TEST("Damage in the guild war counts for the guild that the player belonged to at that time") {
    constexpr int MANY_FIGHTS = 20;
    FightRequestTest fighter;
    TestServer& server = fighter.game.server;
    const PlayerId self = fighter.player.info.id;
    Guild &before = GetGuilds(server).front(), &now = GetGuilds(server).back();
    JoinGuild(server, before, self);
    for (int i = 0; i < MANY_FIGHTS; ++i) {
        BeginBattle(fighter.player, {.kind = XwInstanceType::E_TYPE_GUILD, .opponent = Named::SOFT_SLOPE});
        fighter.Ask(AddGuildWarRankInfoCS{.hurtNum = 5'000});
    }
    std::erase_if(before.members, [=](const Guild::Member& member) { return member.id == self; });
    JoinGuild(server, now, self);
    fighter.Ask(GuildWarRankInfoCS{});
    const auto ranks = fighter.Get<GuildWarRankInfoSC>().list.at(0).info;
    CHECK_EQ(ranks.at(0).allianceId, now.id);  // the player's own guild comes first
    CHECK_EQ(ranks.at(1).allianceId, before.id);
    CHECK(ranks.at(0).hurtNum < ranks.at(1).hurtNum);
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

TEST("Leaving a fight uses up the items used in it, and the fight can't be won any more") {
    FightRequestTest fighter;
    fighter.player.items = {{.itemId = Named::DEWBERRY_JUICE, .itemCount = 3}};
    BeginBattle(fighter.player, {.kind = XwInstanceType::E_TREASURE_BATTLE, .opponent = 1});
    fighter.Ask(PassLevelCS{.remainCardNum = -1, .usedItem = {{.itemId = Named::DEWBERRY_JUICE, .num = 1}}});
    CHECK(fighter.Refusal().empty() && fighter.player.CountItem(Named::DEWBERRY_JUICE) == 1);
    CHECK(fighter.IsRefused(TreasureFightResultCS{.isWin = true}));
}

TEST("Lost fights cost nothing, and give experience only a few times a day") {
    FightRequestTest fighter;
    fighter.player.info.level = 100;
    const auto lose = [&](int times) {
        for (; times > 0; --times) {
            fighter.Ask(StartLevelCS{.levelId = Named::A_DOU});
            fighter.Ask(PassLevelCS{.remainCardNum = -1, .damageCount = INT_MAX});
        }
        return std::pair(int(fighter.player.cards[0].level), int(fighter.player.cards[0].exp));
    };
    const auto before = lose(0), some = lose(10);
    CHECK(some > before);
    CHECK(lose(3) == some);
}

TEST("A fight that the player can't pay for can't be won") {
    constexpr int GRASS = 301;
    const struct {
        AnyRequest begin;
        int price;
        AnyRequest win;
    } fights[] = {
        {EnemyAppearedCS{.grassId = GRASS}, Player::TIRED, PassLevelCS{}},
        {StartLevelCS{.levelId = Named::A_DOU}, Player::ACTION_POINTS, PassLevelCS{}},
        {DogzTrialStartBattleCS{.itemId = Named::OLD_KEY}, Named::OLD_KEY, DogzTrialEndBattleCS{.isWin = true}},
    };
    FightRequestTest fighter;
    fighter.player.Get<Battles>().wins[Named::A_DOU] = 1;  // the first time is free
    for (const auto& fight : fights) {
        fighter.player.items.clear();
        CHECK(fighter.IsRefused(fight.begin), fight.begin.msgId);
        CHECK(fighter.IsRefused(fight.win), fight.win.msgId);
        fighter.player.items = {{.itemId = fight.price, .itemCount = 50}};
        fighter.Ask(fight.begin);
        CHECK(fighter.player.CountItem(fight.price) < 50, fight.begin.msgId);
        fighter.Ask(fight.win);
        CHECK_EQ(fighter.Refusal(), "");
    }
}

TEST("Buying goods that the shop has replaced buys nothing, and shows the new ones") {
    Clock::Set(DateTime(2026, 5, 1, 9, 0));
    RequestTest asker;
    Player& player = asker.game.server.player;
    player.AddItem({.itemId = Player::GOLD, .itemCount = 90'000});
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 9'000});
    asker.Ask(BlackShopCS{});
    const ShopItem seen = asker.Get<BlackShopSC>().itmes[0];
    Clock::Set(DateTime(2026, 5, 1, 16, 0));
    const rec::List<ItemMsg> before = player.items;
    const auto buy = [&](int id) { asker.Ask(BlackShopBuyItemCS{.id = id}); };
    buy(seen.id);
    const ShopItem fresh = asker.Get<BlackShopSC>().itmes[0];
    buy(seen.id);
    CHECK(player.items == before && fresh.id != seen.id);
    buy(fresh.id);
    CHECK(!(player.items == before));
    Clock::Release();
}

TEST("After the clock was a year ahead, shops still change, and stamina still comes back") {
    RequestTest asker;
    Player& player = asker.game.server.player;
    const auto look = [&](const DateTime& now) {
        Clock::Set(now);
        asker.Ask(BlackShopCS{});
        const int first = asker.Get<BlackShopSC>().itmes[0].id;
        asker.Ask(RecoverFatigueCS{});
        return first;
    };
    player.AddItem({.itemId = Player::TIRED, .itemCount = -50});
    const int ahead = look(DateTime(2027, 5, 1, 9));
    auto& bell = player.Get<MallInfoSC>().expendList.at(0);
    bell.prevTime = Clock::UnixMs();
    const auto errand = [&] {
        asker.Ask(requestSendTaskInfoCS{});
        return asker.Get<requestSendTaskInfoSC>().sendTaskInfos[0];
    };
    player.cards = {{.id = 2, .cardId = Named::LEAFWRAP, .level = 5}, {.id = 3, .cardId = Named::LEAFWRAP, .level = 5}};
    asker.Ask(startSendTaskCS{.sendTaskId = errand().sendTaskId, .cardIdList = {3}});
    const auto takes = errand().remainTime;
    CHECK(look(DateTime(2026, 5, 1, 9)) != ahead);
    CHECK(takes > 0 && errand().remainTime > 0 && errand().remainTime <= 2 * takes, errand().remainTime);
    const int strength = player.CountItem(Player::TIRED);
    look(DateTime(2026, 5, 1, 10));
    CHECK(player.CountItem(Player::TIRED) > strength);
    look(DateTime(2026, 5, 2, 9));
    CHECK(bell.prevTime < Clock::UnixMs());
    Clock::Release();
}

TEST("The server starts a client's countdown to the next point of stamina once the player lacks some") {
    TestServer server;
    TestClient client{server, server.player};
    const auto isStarted = [](const auto& replies) {
        return FindRow(replies, &Frames::Record::msgId, RecoverFatigueSC::MESSAGE) != nullptr;
    };
    CHECK(!isStarted(client.LogIn()));
    for (const bool isFirst : {true, false}) {  // a second start would be a second countdown in some clients
        server.player.AddItem({.itemId = Player::TIRED, .itemCount = -1});
        CHECK_EQ(isStarted(client.Ask(HeartBeatCS{})), isFirst);
    }
    CHECK(isStarted(client.LogIn()));
}

TEST("After the clock was a day ahead, nothing that takes time takes longer than usual") {
    Clock::Set(DateTime(2026, 5, 2, 9));
    RequestTest asker;
    TestServer& server = asker.game.server;
    Player& player = server.player;
    player.info.level = 60;
    player.cards = {{.id = 2, .cardId = Named::LEAFWRAP, .level = 5}, {.id = 3, .cardId = Named::LEAFWRAP, .level = 5}};
    for (const int money : {int(Player::GOLD), TILES}) player.AddItem({.itemId = money, .itemCount = 5000});
    GiveHouse(server, 1, 1, player);
    JoinGuild(server, GetGuilds(server)[0], player.info.id);
    asker.Ask(WorkShopInfoCS{1, 1});
    for (const AnyRequest& request :
         std::initializer_list<AnyRequest>{BeginPlantCS{1, 1, 1, 1}, WorkShopHandleCS{.id = 101, .petIds = {2}},
                                           HomelandHouseBidCS{.areaId = 1, .houseId = 3, .price = 900},
                                           TrainingCardFosterCS{.id = 101, .saleState = {{.seatId = 1, .cardId = 2}}},
                                           BeginMinerCS{.id = 1, .mineCardsList = {3}}, SetLightTowerCS{.buffId = 1},
                                           StartChallengeCS{.targetId = Bots()[0].id}, EndChallengeCS{}}) {
        asker.Ask(request);
        CHECK_EQ(asker.Refusal(), "");
    }
    const auto look = [&] {
        const auto get = [&]<class T>(T, const AnyRequest& request) {
            asker.Ask(request);
            return asker.Get<T>();
        };
        const auto grows = [&](int house, size_t plot) {
            return get(GetFarmInfoSC(), GetFarmInfoCS{1, house}).farm.at(plot).endTime;
        };
        return std::vector<int64_t>{
            grows(1, 0),
            grows(2, 1),  // the player's own plot, and a neighbour's
            get(WorkShopInfoSC(), WorkShopInfoCS{1, 1}).info->time,
            get(GetHomelandHouseBidInfoSC(), GetHomelandHouseBidInfoCS{1, 3}).infos.at(0).remainingTime,
            get(GetMinesSC(), GetMinesCS()).mine.at(0).startTime,
            get(ArenaInfoSC(), ArenaInfoCS()).remainingChallengeTime,
            get(PlayerAllianceTreeInfoSC(), PlayerAllianceTreeInfoCS()).nextStageTime};
    };
    const auto takes = look();
    CHECK(std::ranges::min(takes) > 0);
    const auto getBell = [&]() -> MallExpendModel& { return player.Get<MallInfoSC>().expendList.at(0); };
    getBell().prevTime = Clock::UnixMs();
    Clock::Set(DateTime(2026, 5, 1, 9));
    CHECK_EQ(look(), takes);
    asker.Ask(GetLightTowerCS{});  // the lamp's bonus has run out instead of lasting longer
    CHECK_EQ(asker.Get<VorlCenterBuff>(GetLightTowerCS::MESSAGE).buffTime, 0);
    asker.game.LogIn();
    CHECK_EQ(getBell().prevTime, 0);       // the free summon is available
    Clock::Set(DateTime(2026, 5, 1, 10));  // an hour of training at home
    asker.Ask(GetAllTrainingListInfoCS{});
    CHECK_EQ(asker.Get<GetAllTrainingListInfoSC>().infos.at(0).fosterInfos.at(0).currExp, 300);
    Clock::Release();
}

TEST("A player who does all errands gets each of them within some days") {
    DateTime now(2026, 5, 1, 1, 0);  // 9:00 in the game's time zone
    Clock::Set(now);
    RequestTest asker;
    asker.game.server.player.cards = {{.id = 2, .cardId = Named::LEAFWRAP, .level = 5},
                                      {.id = 3, .cardId = Named::LEAFWRAP, .level = 5},
                                      {.id = 4, .cardId = Named::LEAFWRAP, .level = 5},
                                      {.id = 5, .cardId = Named::LEAFWRAP, .level = 5}};
    const auto look = [&] {
        asker.Ask(requestSendTaskInfoCS{});
        return asker.Get<requestSendTaskInfoSC>().sendTaskInfos;
    };
    std::set<int> seen;
    for (int day = 0; day < 9; ++day, now = now.AddSeconds(14 * 3600), Clock::Set(now)) {
        int64_t who = 2;
        for (const SendTaskInfo& errand : look()) {
            seen.insert(errand.sendTaskId);
            asker.Ask(startSendTaskCS{.sendTaskId = errand.sendTaskId, .cardIdList = {CreatureId(who++)}});
        }
        Clock::Set(now = now.AddSeconds(10 * 3600));
        for (const SendTaskInfo& errand : look()) asker.Ask(getSendTaskRewardCS{.sendTaskId = errand.sendTaskId});
    }
    CHECK_EQ(seen.size(), GetTable<XwSendInfo>("SendTask").m_SendList.size());
    Clock::Release();
}

TEST("Saved data is read again, even if nothing has used it since the last start") {
    const std::string file = std::filesystem::temp_directory_path() / ("bellwild_" + std::to_string(getpid()));
    for (int run = 0; run < 3; ++run) {
        TestServer server({.file = file});
        if (run == 1) continue;
        SampleData& mill = server.player.Get<SampleData>();
        auto& shared = server.Get<GetBackpackSC>();
        if (run == 2) {
            CHECK(mill.level == 7 && mill.flour["rye"].at(1).itemCount == 3 && mill.speed == 1.5f);
            CHECK(shared.itemCount == 9 && server.player.mails.at(0).title == "信" && server.NewId() > 100003);
            CHECK(server.GetPlayer("other").Get<SampleData>().level == 4);
        }
        mill = {.level = 7, .flour = {{"rye", {{}, {.itemCount = 3}}}}, .speed = 1.5f};
        shared.itemCount = 9;
        server.player.mails = {{.title = "信"}};
        server.GetPlayer("other").info.id = 2;
        server.GetPlayer("other").Get<SampleData>().level = 4;
        server.NewId();
        server.NewId();
        server.NewId();
    }
    std::filesystem::remove(file);
}

TEST("Members of saved data can be added, removed, reordered and renamed") {
    FeatureData parts;
    parts.Get<SampleData>() = {.level = 7, .flour = {{"黑\n\"\\\x01麦", {{.itemCount = 3}}}}, .speed = 1.5f};
    const FeatureData::Parts saved = parts.Save();
    FeatureData later;
    later.Load(saved);
    const LaterSampleData& mill = later.Get<LaterSampleData>();
    CHECK(mill.visitors == 5 && mill.speed == 1.5f && mill.stage == 7);
    parts.Load(saved);
    CHECK_EQ(parts.Get<SampleData>().flour.at("黑\n\"\\\x01麦").at(0).itemCount, 3);
    parts.Get<SampleData>() = {.level = 8, .flour = {{"\xff", {}}}, .speed = INFINITY};  // JSON has neither
    later.Load(parts.Save());
    CHECK_EQ(later.Get<SampleData>().level, 8);
}

TEST("Saved data that can't be read is logged, and stays in the database") {
    TestLog log;
    FeatureData parts;
    parts.Load({{SampleData::NAME, "{\"level\":"}});
    parts.Get<SampleData>().level = 7;
    const FeatureData::Parts saved = parts.Save();
    CHECK_EQ(std::ranges::count(saved, std::string("{\"level\":"), &FeatureData::Parts::value_type::second), 1);
    CHECK_EQ(log.Errors(), 1);
}

TEST("What players were told survives a killed server, and only other programs can open the saved game meanwhile") {
    TestFolder folder;
    Files::MakeFolder("/");
    const std::string file = Files::GetWritableRoot() + "/players";
    int told[2];
    CHECK(pipe(told) == 0);
    const pid_t first = fork();
    if (first == 0) {
        TestServer server({.file = file});
        Player& friendly = server.GetPlayer("friend");
        server.CreateAvatar(friendly, "石榴", "VN2_Hero_Du");
        TestClient client{server, server.player}, other{server, friendly};
        client.LogIn();
        other.LogIn();
        client.Ask(ApplyFriendCS{.friendId = friendly.info.id});
        other.Ask(ApplyFriendCS{.friendId = server.player.info.id});  // makes them friends
        (void)!write(told[1], "", 1);
        pause();
    }
    char sign = 0;
    CHECK(read(told[0], &sign, 1) == 1);
    CHECK_THROWS(TestServer({.file = file}));
    sqlite3* reader = nullptr;
    CHECK(sqlite3_open_v2(file.c_str(), &reader, SQLITE_OPEN_READONLY, nullptr) == SQLITE_OK);
    std::string names;
    const auto take = [](void* all, int, char** values, char**) {
        *static_cast<std::string*>(all) += values[0];
        return 0;
    };
    sqlite3_exec(reader, "SELECT name FROM players", take, &names, nullptr);
    CHECK_EQ(names, "石榴阿麦");
    sqlite3_close(reader);
    kill(first, SIGKILL);
    waitpid(first, nullptr, 0);
    TestServer server({.file = file, .lockTimeout = 5});
    for (Player* player : server.GetPlayers()) CHECK_EQ(player->Get<GetFriendListSC>().friendList.size(), 1u);
    CHECK_EQ(server.GetPlayers().size(), 2u);
}

TEST("A request writes only what it has changed, also for a player with many creatures") {
    TestFolder folder;
    Files::MakeFolder("/");
    TestServer server({.file = Files::GetWritableRoot() + "/players"});
    for (int i = 0; i < 300; ++i) server.player.cards.push_back(MakeCreature(server, Named::LEAFWRAP, 20));
    TestClient client{server, server.player};
    client.LogIn();
    constexpr const char* names[] = {"阿一", "阿二"};
    size_t turn = 0;
    const auto count = [&] {  // bytes written by a request
        const auto getSize = [] { return Files::Read("/players-wal")->size(); };
        const size_t before = getSize();
        client.Ask(
            CardChangeNameCS{.cardId = std::as_const(server.player).cards[150].id, .newName = names[turn++ % 2]});
        return getSize() - before;
    };
    count();
    CHECK(count() < 40'000, count());
}

// The end of the path of a backup that is made now.
static std::string NameBackup(const std::string& kind) {
    return ".backups/" + kind + Clock::Now().ToString("-yyyy-MM-dd_HH-mm.") + "save";
}

TEST("Saved players survive damaged files and a full disk") {
    TestFolder folder;
    TestLog log;
    Files::MakeFolder("/");
    const std::string file = Files::GetWritableRoot() + "/players";
    const FakeClock evening(DateTime(2026, 12, 30, 20));
    const std::string hourly = ".backups/hourly.save", start = NameBackup("start"), damaged = NameBackup("damaged");
    const auto write = [](const std::string& path, const std::string& bytes) { std::ofstream(path) << bytes; };
    const auto levelAfter = [&](int next) {  // starts a server; returns the saved level, and saves `next`
        TestServer server({.file = file});
        server.GetPlayer("mai").info.id = 2;
        return std::exchange(server.GetPlayer("mai").info.level, next);
    };
    CHECK_EQ(levelAfter(1), 0);
    CHECK_EQ(levelAfter(2), 1);
    CHECK(std::filesystem::status(file).permissions() == std::filesystem::perms(0600));
    const std::string good = *Files::Read("/players"), before = *Files::Read("/players" + hourly);

    constexpr size_t PAGE = 4096;
    std::string overwritten = good;
    overwritten.replace(PAGE, PAGE, PAGE, 'x');
    const std::string damages[] = {"", "12:half", good.substr(0, good.size() / 2), std::string(good.size(), 0),
                                   overwritten};
    for (const std::string& bad : damages) {
        const auto damage = [&] {
            for (const std::string& copy : {std::string(), hourly, start}) {
                std::filesystem::remove(file + copy);  // two of them may be links to the same file
                write(file + copy, bad);
            }
        };
        for (const std::string& whole : {hourly, start}) {
            const std::string which = whole + ' ' + std::to_string(bad.size());
            damage();
            write(file + whole, before);
            log.Take();
            CHECK_EQ(levelAfter(2), 1, which);
            CHECK_EQ(log.Take().size(), 1u, which);
            CHECK(Files::Read("/players" + damaged) == bad, which);
        }
        damage();
        CHECK_THROWS(levelAfter(0));
        CHECK(Files::Read("/players") == bad, bad.size());
    }
    std::filesystem::create_symlink("/missing/players", file + " elsewhere");
    CHECK_THROWS(TestServer({.file = file + " elsewhere"}));

    write(file, good);
    rlimit usual, room;
    getrlimit(RLIMIT_FSIZE, &usual);
    room = usual;
    room.rlim_cur = 100;
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    {
        TestServer server({.file = file});
        server.GetPlayer("mai").info.level = 4;
        setrlimit(RLIMIT_FSIZE, &room);
        log.Take();
        CHECK(!server.Save() && log.Errors() == 1);
        TestClient client{server, server.player};
        client.LogIn();  // the game goes on
        client.Ask(ResetNameCS{.resetName = "小渡"});
        setrlimit(RLIMIT_FSIZE, &usual);
        CHECK(server.Stop());
    }
    for (const rlim_t size : {rlim_t(100), rlim_t(20'000), usual.rlim_cur}) {  // a server can even start
        room.rlim_cur = size;
        setrlimit(RLIMIT_FSIZE, &room);
        TestServer next({.file = file});
        CHECK(next.player.info.name == "小渡" && next.GetPlayer("mai").info.level == 4, size);
    }
    std::signal(SIGXFSZ, handler);
}

TEST("A large journal of the database is emptied when it is written to the disk") {
    TestFolder folder;
    Files::MakeFolder("/");
    const std::string file = Files::GetWritableRoot() + "/players";
    TestServer server({.file = file});
    for (int i = 0; i < 50; ++i)
        server.WithLock([&] { server.player.mails = {{.msgStr = std::string(1 << 20, char('a' + i % 2))}}; });
    CHECK(std::filesystem::file_size(file + "-wal") > 40 << 20);
    CHECK(server.Save());
    CHECK_EQ(std::filesystem::file_size(file + "-wal"), 0u);
}

TEST("A disk that fills up during the game isn't mistaken for a changed saved game") {
    TestFolder folder;
    TestLog log;
    Files::MakeFolder("/");
    const std::string file = Files::GetWritableRoot() + "/players", text(100'000, 'x');
    TestServer server({.file = file});
    server.player.mails = {{.msgStr = text}};
    CHECK(server.Save());
    server.WithLock([&] { server.player.mails.push_back({.msgStr = text}); });
    std::this_thread::sleep_for(std::chrono::milliseconds(10));  // the resolution of file times is 4
    rlimit usual, full;
    getrlimit(RLIMIT_FSIZE, &usual);
    full = usual;
    full.rlim_cur = std::filesystem::file_size(file);  // it can be changed, but can't grow
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    CHECK(!server.Save());
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);
    log.Take();
    CHECK(server.Save() && log.Take().empty());
}

TEST("Players survive if another program deletes or changes the saved game while the server runs") {
    namespace fs = std::filesystem;
    TestFolder folder;
    TestLog log;
    Files::MakeFolder("/");
    const FakeClock evening(DateTime(2026, 12, 30, 20));
    const std::string file = Files::GetWritableRoot() + "/players", other = file + NameBackup("start");
    int level = 0;
    const auto play = [&](const std::function<void()>& disturb) {  // returns the saved level
        TestServer server({.file = file});
        const int saved = server.player.info.level;
        server.player.info.level = ++level;
        server.Save();
        std::this_thread::sleep_for(std::chrono::milliseconds(10));  // the resolution of file times is 4
        disturb();
        CHECK(server.Save());
        CHECK(server.Save());
        return saved;
    };
    for (int i = 0; i < 2; ++i) play([] {});
    log.Take();
    const std::function<void()> disturbances[] = {
        [&] { fs::remove(file); }, [&] { fs::copy_file(other, file, fs::copy_options::overwrite_existing); },
        [&] {
            fs::copy_file(other, file + "2");
            fs::rename(file + "2", file);
        }};
    for (const auto& disturb : disturbances) {
        CHECK_EQ(play(disturb), level - 1);
        CHECK_EQ(log.Take().size(), 1u);
        CHECK_EQ(play([] {}), level - 1);
    }
    CHECK(Files::Read("/players" + NameBackup("changed")) == Files::Read("/players" + NameBackup("start")));
}

TEST("Backups of the last seven days can be put back, whatever name the player gives to the present game") {
    namespace fs = std::filesystem;
    TestFolder folder;
    TestLog log;
    Files::MakeFolder("/");
    const std::string file = Files::GetWritableRoot() + "/players";
    const FakeClock evening(DateTime(2026, 12, 10, 20));
    const auto play = [&](int level) {  // returns the former level
        TestServer server({.file = file});
        return std::exchange(server.player.info.level, level);
    };
    const auto copyBack = [&](const std::string& kept) {  // as the README says
        CHECK_EQ(std::system(("cp --backup=numbered " + file + kept + " " + file).c_str()), 0);
    };
    const auto putBack = [&](int day) {
        FakeClock::Set(DateTime(2026, 12, day, 20));
        const std::string backup = NameBackup("start");
        FakeClock::Set(DateTime(2026, 12, 20, 20));
        copyBack(backup);
    };
    for (int day = 10; day <= 20; ++day) {
        FakeClock::Set(DateTime(2026, 12, day, 20));
        play(0);
        play(day);
        if (day > 15) continue;
        FakeClock::Set(DateTime(2030, 1, day, 20));  // the machine's clock is wrong
        play(day);
    }
    const auto backups = Files::List("/players.backups");
    CHECK_EQ(backups.size(), 8u);

    // Until the end of 2026, they were beside the file. Copies on a new machine may all have the same time.
    for (const int daysApart : {0, 1}) {
        const auto present = Files::List("/players.backups");
        for (int age = 0; age < 7; ++age) {
            const std::string old = file + ".start" + (age ? "." + std::to_string(age) : "");
            fs::rename(file + ".backups/" + present.at(size_t(7 - age)), old);
            fs::last_write_time(
                old, fs::file_time_type::clock::now() - age * std::chrono::days(daysApart) + std::chrono::seconds(30));
        }
        fs::rename(file + ".backups/hourly.save", file + ".old");
        fs::remove(file + ".backups");
        CHECK_EQ(play(20), 20);
    }
    CHECK(Files::List("/players.backups") == backups);
    for (int day = 14; day <= 20; ++day) {
        putBack(day);
        CHECK_EQ(play(day), day - 1);
    }
    fs::rename(file + ".~1~", file);
    CHECK_EQ(play(20), 20);

    // Names that the server has used until then, and some that a player may choose
    for (const std::string name : {".old", ".new", ".start", ".damaged", ".foreign", ".backup", "2", ".backups/players",
                                   ".backups/old.save", ".backups/2026-12-20.save"}) {
        fs::rename(file, file + name);
        putBack(15);
        CHECK_EQ(play(1), 14, name);
        CHECK_EQ(play(2), 1, name);
        fs::rename(file + name, file);
        CHECK_EQ(play(20), 20, name);
    }

    // What a killed server has written to its journal belongs to the game that the player leaves.
    const auto killAfter = [&](int level) {
        if (const pid_t killed = fork(); killed == 0) {
            TestServer server({.file = file});
            server.WithLock([&] { server.GetPlayer("player").info.level = level; });
            kill(getpid(), SIGKILL);
        } else waitpid(killed, nullptr, 0);
        CHECK(!Files::Read("/players-wal")->empty());
    };
    killAfter(4);
    putBack(17);
    CHECK_EQ(play(20), 16);
    killAfter(5);
    copyBack(".~8~");
    CHECK_EQ(play(6), 4);
    copyBack(".~9~");
    CHECK_EQ(play(20), 5);

    constexpr size_t VERSION = 63;  // place of the last digit in the file
    std::string older = *Files::Read("/players");
    older.at(VERSION) = 1;
    Files::Write("/players", older);
    CHECK_EQ(play(20), 20);
    CHECK(Files::Read("/players")->at(VERSION) > 1);  // the older version would lose what this one has changed

    FakeClock::Set(DateTime(2026, 12, 21, 20));
    std::string newer = *Files::Read("/players");
    newer.at(VERSION) = 99;
    Files::Write("/players", newer);
    CHECK_THROWS(play(6));  // a file of a newer version is refused, and doesn't replace a backup
    CHECK(Files::Read("/players") == newer && Files::List("/players.backups") == backups);
}

TEST("The server keeps the key that friends trust, and doesn't write it through a symbolic link") {
    TestFolder folder;
    TestLog log;
    Files::Write("/diary", "mine");
    const std::string root = Files::GetWritableRoot(), key = Tls(root + "/kept.key").GetKey();
    CHECK_EQ(Tls(root + "/kept.key").GetKey(), key);
    std::filesystem::create_symlink(root + "/diary", root + "/players.key");
    TestServer({.file = root + "/players", .isOpen = true});
    CHECK(Files::Read("/diary") == "mine");
}

TEST("A guest account belongs to its device, and a login code is valid for one login") {
    RequestTest asker;
    TestServer& server = asker.game.server;
    const auto enter = [&](const std::string& device, const std::string& secret) {
        asker.Ask(LoginWCS{.account = device, .password = secret, .rapid = true});
        return asker.Refusal().empty() ? asker.Get<LoginWSC>() : LoginWSC{};
    };
    for (const std::string device : {"mill", "barn"})
        for (const char* secret : {"rye", "oat", ""})  // the device's keyring may be lost or locked
            CHECK_EQ(enter(device, secret).accountName, "guest:" + device);
    for (const std::string& device : {std::string(65, 'x'), std::string()})
        CHECK_EQ(enter(device, "rye").accountName, "");
    CHECK_EQ(enter("02:00:5E:10:00:7F", "").accountName, "guest:02-00-5E-10-00-7F");  // from another client

    // All devices once had the same name. Its player belongs to the first device that logs in.
    server.CreateAvatar(server.GetPlayer("guest:abc..."), "小渡", "VN2_Hero_Du");
    for (int i = 0; i < 2; ++i) {
        CHECK_EQ(enter("shed", "hay").accountName, "guest:abc...");
        CHECK_EQ(enter("yard", "hay").accountName, "guest:yard");
        CHECK_EQ(enter("abc...", "oat").accountName, "guest:abc...");
    }
    const LoginCS entry{.account = enter("shed", "hay").code};
    server.Next(TestServer::REFUSED, LoginCS::MESSAGE);  // a lost reply
    for (int i = 0; i < 2; ++i) {
        asker.Ask(entry);
        CHECK_EQ(asker.Refusal(), "");
    }
    asker.Ask(entry);
    CHECK(!asker.Refusal().empty());
}

TEST("Guests are only saved if they have an avatar, which then belongs to their device alone") {
    TestFolder folder;
    Files::MakeFolder("/");
    int64_t account = 0;
    for (const bool isBack : {false, true}) {
        TestServer server({.file = Files::GetWritableRoot() + "/players"});
        TestClient guest{server, server.player};
        const auto knock = [&](const std::string& device, const std::string& secret) {
            const LoginWCS request{.account = device, .password = secret, .rapid = true};
            const auto reply = guest.Ask(request).at(0);
            return reply.code ? LoginWSC{} : rec::Decode<LoginWSC>(reply.body);
        };
        CHECK(!knock("barn", isBack ? "oat" : "rye").code.empty());
        const LoginWSC own = knock("mill", "rye");
        if (isBack) {
            // Server 5 isn't open to new players any more.
            CHECK(own.prevSrvId == 5 && own.srvList.at(1).playerInfo && own.accountId == account);
            CHECK(IsPassword("rye", server.Get<LoginData>().passwords.at("guest:mill")));  // required from now on
            continue;
        }
        account = own.accountId;
        ListSampleServers(server);
        const auto entered = guest.Ask(LoginCS{.account = own.code, .srvId = 5}).at(0);
        guest.session = rec::Decode<LoginSC>(entered.body).sessionId;
        guest.Ask(CreatePlayerCS{.name = "小麦", .modelName = "VN2_Hero_Mai"});
    }
    CHECK_EQ(Files::Read("/players")->find("barn"), std::string::npos);
}

TEST("A login shows news only to returning players and only once, but always how friends can join") {
    RequestTest asker;
    Server& server = asker.game.server;
    LoginData& logins = server.Edit<LoginData>();
    logins.news = "new";
    const auto getNotice = [&] {
        asker.Ask(LoginWCS{.account = "mill", .rapid = true});
        return asker.Get<LoginWSC>().notice;
    };
    CHECK_EQ(getNotice(), "");
    server.CreateAvatar(server.GetPlayer("guest:mill"), "小麦", "VN2_Hero_Mai");
    CHECK_EQ(getNotice(), "new");
    CHECK_EQ(getNotice(), "");
    logins.invitation = "join";
    CHECK(getNotice().ends_with("join"));
    ++logins.newsNumber;
    CHECK(getNotice().ends_with("join\nnew"));
}

TEST("The avatars of an account can't use each other's invitation codes") {
    RequestTest asker;
    TestServer& server = asker.game.server;
    const auto enter = [&](const std::string& account) {
        server.CreateAvatar(server.GetPlayer(account), account, "VN2_Hero_Du");
        server.GetPlayer(account).Get<InvCodeSC>().myId = "BELL7" + account;
        asker.Ask(InCodeCS{.code = "bell 7" + account});  // as phones may write it
        return asker.Refusal();
    };
    CHECK_EQ(enter("player@5"), "自己的暗号不算。");
    CHECK_EQ(enter("friend"), "");
}

TEST("A friend who has entered the player's invitation code counts from level 15 on") {
    RequestTest asker;
    TestServer& server = asker.game.server;
    Player& friendly = server.GetPlayer("friend");
    server.CreateAvatar(friendly, "石榴", "VN2_Hero_Du");
    server.player.Get<InvCodeSC>() = {.info1 = {{.name = "石榴", .lv = 8}}};
    for (const auto& [level, state] : {std::pair{14, 2}, {15, 1}}) {
        friendly.info.level = level;
        asker.Ask(InvCodeCS{});
        CHECK_EQ(asker.Get<InvCodeSC>().info2.at(0).state, state, level);
    }

    const auto& brought = friendly.Get<InvCodeSC>().info1 = {{.name = server.player.info.name}};
    server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 100});
    asker.Ask(ResetNameCS{.resetName = "花椒"});
    CHECK_EQ(brought.at(0).name, "花椒");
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

TEST("A player can't join their own party for the valley for two") {
    FightRequestTest fighter;
    const PlayerId playerId = fighter.player.info.id;
    const auto findParty = [&] { return EditParty<Trip>(fighter.game.server, playerId); };
    fighter.Ask(TeamCreateCS{.diff = 1});
    CHECK(fighter.IsRefused(TeamApplyCS{.id = findParty()->id}));
    findParty()->applied.insert(playerId);
    CHECK(fighter.IsRefused(AgreeApplyCS{.id = playerId}));
    CHECK_EQ(findParty()->members.size(), 1U);
}

TEST("A creature can't be twice in the line-up for a ring") {
    FightRequestTest fighter;
    const CreatureId who = fighter.player.cards[0].id;
    fighter.Ask(PVPRingCreateCS{.name = "树下", .petsNumLimit = 6});
    fighter.Ask(PVPRingUpdateFormationCS{.cardPIds = {who, who}});
    fighter.Ask(PVPRingSearchCS{.words = "树下"});
    const auto found = fighter.Get<PVPRingSearchSC>().rings;
    CHECK_EQ(std::ranges::count(found.at(0).players.at(0).player->defCards, who, &Card::id), 1);
}

TEST("The number of friends is limited, and creatures of the team can't sit on a bench") {
    FightRequestTest fighter;
    Player& player = fighter.player;
    player.Get<GetFriendListSC>().friendList.resize(50);
    CHECK(fighter.IsRefused(ApplyFriendCS{.friendId = Bots()[0].id}));
    player.Get<GroupsInfoSC>().groups = {{.groupId = 1, .info = std::to_string(player.cards[0].id) + ",7"}};
    fighter.Ask(GetFriendListCS{});
    CHECK_EQ(player.Get<GroupsInfoSC>().groups.at(0).info, "0,7");
}

TEST("Repeated requests with ever new values don't fill the save file") {
    TestLog log;  // orders are logged
    RequestTest asker;
    TestServer& server = asker.game.server;
    int number = 1000;
    const std::function<void()> sends[] = {
        [&] { asker.Ask(RegisterDeviceWCS{.sys = std::to_string(++number)}); },
        [&] { asker.Ask(LoginWCS{.account = std::to_string(++number), .rapid = true}); },
        [&] {
            asker.Ask(UpdateFormationCS{.formations = {{++number, ""}}});
        },
        [&] { asker.Ask(CommentCardCS{.cardId = Named::LEAFWRAP, .describe = std::to_string(++number)}); },
        [&] {  // votes for comments that the next ones replace
            asker.Ask(CommentCardCS{.cardId = Named::LEAFWRAP, .describe = "好"});
            const int64_t comment = asker.Get<GetCardCommentInfosSC>().infos.at(0).id;
            for (const EComOpType vote : {EComOpType::LIKES, EComOpType::REPORT})
                asker.Ask(CardCommentOperationCS{.cardId = Named::LEAFWRAP, .id = comment, .opType = vote});
        },
        [&] { asker.Ask(CreateOrderCS{.goodsId = ++number}); },
        [&] { asker.Ask(SetBlacklistCS{.playerId = PlayerId(++number), .enable = 1}); },
        [&] { asker.Ask(HomelandEnterSceneCS{.checkPointId = ++number}); },
        [&] {
            BeginBattle(server.player, {.kind = XwInstanceType::E_SAFARI_TYPE, .opponent = 1});
            asker.Ask(EndHuntingBattleCS{.myPetState = {{.id = CreatureId(++number)}}});
        },
        [&] {
            BeginBattle(server.player, {.kind = XwInstanceType::E_CHAMPION, .opponent = CHAMPION});
            asker.Ask(EndChampionBattleCS{.enemyPetState = {{.id = CreatureId(++number)}}});
        }};
    for (const auto& send : sends) {
        const auto sendSome = [&] {
            for (int i = 0; i < 20; ++i) send();
            return CountSavedBytes(server.player) + CountSavedBytes(server);
        };
        const size_t before = sendSome();
        CHECK(sendSome() < before + 100, &send - sends);
    }
    CHECK_EQ(log.Errors(), 0);  // maps that can't exist are neither searched nor cached
}

namespace {
struct Comments {  // as they are saved
    std::map<SpeciesId, GetCardCommentInfosSC> species;
    SAVED("comments", species)
};
}  // namespace

TEST("Players can't fill the saved game with comments, and a new one replaces the oldest with the fewest hearts") {
    constexpr size_t MANY = 100, LIMIT = 50;
    TestServer server;
    GetCardCommentInfosSC old;  // newest first; saved before there was a limit
    for (size_t id = 1; id <= MANY; ++id) old.infos.push_back({.id = int64_t(id), .likes = id == MANY});
    FeatureData::Parts parts = server.FeatureData::Save();
    parts[Comments::NAME] = Serialize(Comments{{{Named::LEAFWRAP, old}}});
    server.FeatureData::Load(parts);
    const auto write = [&](TestClient& client, SpeciesId species) {
        const auto replies = client.Ask(CommentCardCS{.cardId = species, .describe = "好"});
        return Read<GetCardCommentInfosSC>(replies, GetCardCommentInfosSC::MESSAGE).infos;
    };
    TestClient client{server, server.player};
    client.LogIn();
    for (const size_t gone : {MANY - 1, MANY - 2}) {
        const auto comments = write(client, Named::LEAFWRAP);
        CHECK(comments.size() == MANY && comments[0].isSelf, comments.size());
        CHECK(!FindRow(comments, &CommentInfo::id, int64_t(gone)) && comments.back().id == int64_t(MANY), gone);
    }
    size_t most = 0;
    for (int i = 0; i < 30; ++i) {
        TestClient guest{server, server.GetPlayer(std::to_string(i))};
        server.CreateAvatar(guest.player, "客" + std::to_string(i), "VN2_Hero_Du");
        guest.LogIn();
        for (int own = 0; own < 3; ++own) most = std::max(most, write(guest, Named::BURRBALL).size());
    }
    CHECK_EQ(most, LIMIT);
}

TEST("Long lists, long texts and unknown fields in requests don't fill the saved game or the replies") {
    constexpr int BENCH = 1, LONG = 1500, TOO_LONG = 10'000;
    TestLog log;  // lists that are too long are logged
    FightRequestTest asker;
    Player& player = asker.player;
    player.info.level = 60;  // creatures grow until their player's level
    asker.Ask(HeartBeatCS{});
    const CreatureId creature = player.cards[0].id;
    const auto isTaken = [&](const AnyRequest& request) {
        const size_t before = CountSavedBytes(player);
        asker.Ask(request);
        size_t replied = 0;
        for (const RspMsgCntx& reply : asker.replies) replied += reply.cmd.size();
        CHECK(replied < 20'000 && CountSavedBytes(player) < before + 5000, request.msgId, replied);
        return asker.Refusal().empty();
    };
    const std::string unknown = "\xC2\x3E\x90\x4E" + std::string(10'000, 'x');
    FriendFightShieldCS shield{.shield = true};
    shield.unknownFields = unknown;
    CHECK(isTaken(shield));
    BeginBattle(player, {.kind = XwInstanceType::E_SAFARI_TYPE, .opponent = 1});
    Skill move{.skillId = 1};
    move.unknownFields = unknown;
    CHECK(isTaken(EndHuntingBattleCS{.myPetState = {{.id = creature, .skills = {move}}}}));

    player.Get<GroupsInfoSC>().groups = {{.groupId = BENCH, .info = "0,0,0"}};
    CHECK(isTaken(UpdateGroupCS{.groupId = BENCH, .info = "0" + std::string(10'000, 'x') + ",0,0"}));

    player.AddItem({.itemId = Named::GRASS_BELL, .itemCount = 1});
    BeginWildBattle(player, {.enemies = {{.petId = Named::LEAFWRAP, .level = 5}}});
    CatchPetCS bell{.itemId = Named::GRASS_BELL, .petId = Named::LEAFWRAP, .hp = 1};
    bell.buff.assign(LONG, {.buffId = 3001});
    CHECK(isTaken(bell));
    CHECK_EQ(player.cards[1].buff.size(), 1U);

    player.AddItem({.itemId = Named::MEAT_BUN, .itemCount = 1});
    CardUpgradeCS meals{.datalist = {{.cardId = creature, .usingItems = {{.itemId = Named::MEAT_BUN, .num = 1}}}}};
    meals.datalist.resize(LONG, {.cardId = creature});
    CHECK(isTaken(meals));
    CHECK(isTaken(CardLockCS{.cardId = rec::List<CreatureId>(LONG, creature)}));
    CHECK(player.cards[0].locked);
    CHECK_EQ(log.Errors(), 0);
    CHECK(!isTaken(CardLockCS{.cardId = rec::List<CreatureId>(TOO_LONG, creature)}));
}

TEST("Checking passwords doesn't keep other requests waiting") {
    TestServer server;
    const auto ask = [&](AnyRequest request) {
        if (!Frames::IsPlain(request.msgId)) Scramble(request.body, "");
        return server.HandleRequest(
            Frames::PackRequest({std::string(Frames::NO_SESSION), request.msgId, request.body}));
    };
    const auto enter = [&](const char* password) {  // registering again with the right password logs in
        const RegisterCS account{.account = "mill", .password = password, .version = GetGameVersion()};
        return ask(account);
    };
    const std::string welcome = enter("rye");
    constexpr int TRIES = 20;
    std::atomic<int> tries = 0;
    std::thread guesser([&] {
        for (; tries < TRIES; ++tries) CHECK(enter("oat").size() < welcome.size());
    });
    int served = 0;
    for (; tries < TRIES; ++served) {
        ask(VersionSmallWCS{});
        std::this_thread::sleep_for(std::chrono::milliseconds(1));  // lets the guesser run
    }
    guesser.join();
    CHECK(served > 3 * TRIES, served);

    // All players who log in at the same moment are let in, for example after a restart of the server.
    const size_t isIn = enter("rye").size();
    std::vector<std::thread> crowd;
    for (int i = 0; i < TRIES; ++i) crowd.emplace_back([&] { tries -= enter("rye").size() == isIn; });
    for (std::thread& one : crowd) one.join();
    CHECK_EQ(int(tries), 0);
}

TEST("Logging in on a second client ends the session of the first, which doesn't log in again") {
    Game game;
    // The other client: what it sends, and the first record that comes back.
    std::string session(Frames::NO_SESSION);
    const auto ask = [&](const AnyRequest& request) {
        Frames::Record reply;
        HttpMgr::HttpRequest(
            game.server.Url(),
            [&](const Transfer& transfer) {
                std::string_view bytes = transfer.Body();
                Frames::TakeRecord(bytes, reply, bytes.size());
            },
            Frames::PackRequest({session, request.msgId, request.body}), false);
        game.Settle();
        return reply;
    };
    const std::string code = game.server.MakeLoginCode(game.server.player);
    const Frames::Record entered = ask(LoginCS{.account = code});
    session = rec::Decode<LoginSC>(entered.body).sessionId;
    game.Poll();
    CHECK(game.ShowsText("SESSION_EXPIRED"));
    game.TapText("CONFIRM");
    game.Until([] { return Scenes::GetActiveName() == "LoginWindow"; });
    game.Wait(60);
    game.Settle();
    CHECK(game.ShowsText("LOGIN_ENTER"));
    CHECK_EQ(ask(HeartBeatCS{}).msgId, HeartBeatCS::MESSAGE);
}

TEST("Messages wait for an absent player; after too many, the player has to log in again") {
    Game game;
    Player& player = game.server.player;
    for (const auto& [news, ends] : {std::pair{100, false}, {5000, true}}) {
        player.lastRequest = 0;
        for (int i = 0; i < news; ++i) player.Push(FriendPush{.pushState = 1});
        CHECK(player.outbox.size() < 1000);
        game.Poll();
        CHECK_EQ(game.ShowsText("SESSION_EXPIRED"), ends);
    }
}

TEST("Many large messages of the same kind don't end the session: only the latest are kept") {
    Game game;
    for (int i = 0; i < 10; ++i) game.server.player.Push(1, ErrSC{.msg = std::string(1 << 20, 'x')});
    game.Poll();
    game.Poll();
    CHECK(!game.ShowsText("SESSION_EXPIRED"));
}

TEST("A player who changes their ring without a pause hardly lengthens the replies to others") {
    constexpr size_t MAX_REPLY = 1 << 16;
    TestServer server;
    TestClient loud{server, server.GetPlayer("loud")}, other{server, server.player};
    server.CreateAvatar(loud.player, "小满", "VN2_Hero_Mai");
    GiveTeam(server, loud.player, 50);
    loud.player.info.level = 50;
    loud.LogIn();
    other.LogIn();
    other.Ask(RingListInfoCS{});
    loud.Ask(SetupRingCS{.levelLimitMin = 1, .levelLimitMax = 100, .ringName = "麦田"});
    for (int i = 0; i < 500; ++i) loud.Ask(ReadyToRingCS{.ready = i % 2 == 0});
    size_t size = 0, changes = 0;
    for (const Frames::Record& reply : other.Ask(HeartBeatCS{})) {
        size += reply.body.size();
        changes += reply.msgId == ProtocolId::E_RING_UPDATE_5258;
    }
    CHECK(changes > 0 && size < MAX_REPLY, changes, size);
}

TEST("A client that floods the server delays others by about one request") {
    TestServer server;
    TestClient loud{server, server.player}, other{server, server.GetPlayer("other")};
    loud.machine = "192.0.2.1";
    other.machine = "192.0.2.2";
    loud.LogIn();
    other.LogIn();
    std::atomic<bool> ends = false;
    std::atomic<int> heard = 0;
    std::vector<std::thread> crowd;
    for (int i = 0; i < 60; ++i)
        crowd.emplace_back([&] {
            for (; !ends; ++heard) loud.Ask(GetPlayerDataCS{});
        });
    std::vector<int> before;  // requests of the flood that were handled before each of the other player's
    for (int i = 0; i < 21; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        const int from = heard;
        other.Ask(HeartBeatCS{});
        before.push_back(heard - from);
    }
    ends = true;
    for (std::thread& one : crowd) one.join();
    std::ranges::sort(before);
    CHECK(before[before.size() / 2] < 5, before[before.size() / 2]);
}

TEST("Requests that send messages to other players are slowed down") {
    using Time = std::chrono::steady_clock;
    TestServer server;
    Guild& guild = GetGuilds(server).front();
    TestClient loud{server, server.player}, other{server, server.GetPlayer("other")};
    loud.machine = "192.0.2.1";
    server.CreateAvatar(other.player, "成员", "VN2_Hero_Du");
    loud.LogIn();
    other.LogIn();
    JoinGuild(server, guild, server.player.info.id, Guild::PRESIDENT);
    JoinGuild(server, guild, other.player.info.id);
    const auto start = Time::now();
    for (int i = 0; i < 50; ++i) loud.Ask(SetAllianceNoticeCS{.notice = "六点"});
    CHECK(Time::now() - start > std::chrono::milliseconds(200));
}

TEST("Requests that save much are slowed down, so that no machine fills the disk") {
    constexpr int TIMES = 8;
    using Time = std::chrono::steady_clock;
    TestFolder folder;
    Files::MakeFolder("/");
    TestServer server({.file = Files::GetWritableRoot() + "/players"});
    TestClient loud{server, server.player};
    loud.machine = "192.0.2.1";
    loud.LogIn();
    const auto start = Time::now();
    for (int i = 0; i < TIMES; ++i) loud.Ask(SavesMegabyte{});
    CHECK(Time::now() - start > TIMES * std::chrono::milliseconds(50));
}

TEST("Refusing requests of players who don't exist leaves nothing in the saved data") {
    constexpr int MANY = 1000;
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    const size_t size = CountSavedBytes(server.player);
    for (int id = 1; id <= MANY; ++id) {
        client.Ask(RefuseApplyCS{.id = PlayerId(id)});
        client.Ask(RefuseInviteCS{.teamId = MANY + id});
    }
    CHECK(CountSavedBytes(server.player) < size + MANY);
}

TEST("Lost replies come with the next one; after too many, the player has to log in again") {
    constexpr int GROWN_CREATURES = 150'000;  // bytes of a reply with 500 of them
    for (const auto& [size, ends] : {std::pair(GROWN_CREATURES, false), {1 << 20, true}}) {
        Game game;
        for (int i = 0; i < 10; ++i) {
            game.server.player.Push(1, ErrSC{.msg = std::string(size_t(size), 'x')});
            game.server.Next(TestServer::VANISHED, HeartBeatCS::MESSAGE);
            game.Poll();
        }
        game.Poll();
        CHECK_EQ(game.ShowsText("SESSION_EXPIRED"), ends);
    }
}

TEST("Clients that don't number their requests can repeat one after a lost reply, and are rewarded once") {
    TestServer server;
    Player& player = server.player;
    TestClient client{server, player};
    client.LogIn();
    const auto canRepeat = [&](const AnyRequest& request) {
        std::vector<std::string> replies;
        for (int i = 0; i < 2; ++i)
            for (const Frames::Record& record : client.Ask(request))
                if (record.msgId == request.msgId && !record.code) replies.push_back(record.body);
        return replies.size() == 2 && replies[0] == replies[1];
    };
    CHECK(canRepeat(SelectRoleCS{.selectedFormationIds = {Named::LEAFWRAP}}));
    CHECK_EQ(player.cards.size(), 1u);
    const auto tasks = Read<GetTaskListSC>(client.Ask(GetTaskListCS{}), GetTaskListCS::MESSAGE).taskList;
    const TaskData story = *FindRow(tasks, &TaskData::taskId, GetStory(player));
    for (int i = 0; i < 2; ++i) {
        const auto replies = client.Ask(VisitNPCCS{.npcId = int(story.targetId)});
        const auto changed = Read<GetTaskListSC>(replies, ProtocolId::E_UPDATE_TASKLIST_8003).taskList;
        CHECK_EQ(changed.at(0).progress, story.target);  // otherwise the NPC would only chat from now on
    }
    CHECK(canRepeat(CompleteTaskCS{.id = story.id}));
    BeginBattle(player,
                {.kind = XwInstanceType::E_TYPE_NORMAL, .opponent = 1, .enemies = {{.petId = Named::LEAFWRAP}}});
    player.AddItem({.itemId = Named::GRASS_BELL, .itemCount = 2});
    CHECK(canRepeat(CatchPetCS{.itemId = Named::GRASS_BELL, .petId = Named::LEAFWRAP}));
    CHECK_EQ(player.cards.size(), 2u);          // a player's second creature always comes
    for (int fight = 1; fight <= 2; ++fight) {  // both end with the same report
        BeginBattle(player, {.kind = XwInstanceType::E_TYPE_NPC, .opponent = Named::A_DOU});
        CHECK(canRepeat(PassLevelCS{}), fight);
        CHECK_EQ(player.Get<Battles>().wins[Named::A_DOU], fight);
    }
}

TEST("A player who was offline for hours has to log in again only if a reply was lost") {
    const DateTime noon(2026, 5, 1, 12);
    for (const bool isLost : {false, true}) {
        const FakeClock now(noon);
        Game game;
        if (isLost) game.server.Next(TestServer::VANISHED, HeartBeatCS::MESSAGE);
        game.Poll();
        game.server.player.lastRequest = 0;
        FakeClock::Set(noon.AddSeconds(3600));
        TestClient{game.server, game.server.GetPlayer("other")}.Ask(HeartBeatCS{});
        for (int i = 0; i < 2; ++i) game.Poll();
        CHECK_EQ(game.ShowsText("SESSION_EXPIRED"), isLost);
    }
}

TEST("A machine that reads none of its replies can't fill the server's memory") {
    constexpr int SMALL = 4096, LARGE = 10 << 20;  // the system buffers up to 4 MB of a reply
    TestServer server;
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(server.GetPort())),
                              .sin_addr = {htonl(INADDR_LOOPBACK)},
                              .sin_zero = {}};
    const std::string body =
        Frames::PackRequest({std::string(Frames::NO_SESSION), HeartBeatCS::MESSAGE, rec::Encode(HeartBeatCS{})});
    const std::string request = "POST / HTTP/1.1\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
    std::vector<int> lines;
    const auto isAnswered = [&] {  // reads only the first letter
        server.NextReply(ErrSC{.msg = std::string(LARGE, 'x')}, HeartBeatCS::MESSAGE);
        const int line = lines.emplace_back(socket(AF_INET, SOCK_STREAM, 0));
        setsockopt(line, SOL_SOCKET, SO_RCVBUF, &SMALL, sizeof SMALL);
        CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
        CHECK(send(line, request.data(), request.size(), MSG_NOSIGNAL) > 0);
        char letter;
        return recv(line, &letter, 1, 0) == 1;
    };
    // On a busy machine, the server may give up sending the first reply before the second request arrives.
    CHECK(Eventually([&] { return isAnswered() && !isAnswered(); }));
    for (const int line : lines) close(line);
}

TEST("One machine can't fill the server's memory with replies that many accounts never confirm") {
    constexpr int MANY = 60, RICH = 5;
    constexpr size_t LARGEST_LOGIN = 670'000;  // bytes, with 500 creatures, all items and 600 unread lines of chat
    TestServer server;
    std::vector<TestClient> clients;
    const auto hasEnded = [](TestClient& client) {
        const auto replies = client.Ask(HeartBeatCS{});
        return FindRow(replies, &Frames::Record::msgId, int(ProtocolId::E_SESSION_EXPIRED_101)) != nullptr;
    };
    const auto join = [&](const char* machine, const Strings& paths, size_t size) {
        const std::string name = std::to_string(clients.size());
        TestClient& client = clients.emplace_back(server, server.GetPlayer(name));
        server.CreateAvatar(client.player, "小满" + name, "VN2_Hero_Mai");
        client.LogIn();
        for (const std::string& path : paths) {
            client.player.Push(1, ErrSC{.msg = std::string(size, 'x')});
            Call(server, machine, path, {client.session, HeartBeatCS::MESSAGE, ""});
        }
    };
    // A later number would confirm the reply.
    for (int i = 0; i <= MANY; ++i) join(i ? "127.0.0.2" : "127.0.0.3", {"/?n=9", "/?n=8"}, 1'000'000);
    for (int i = 0; i < RICH; ++i) join("127.0.0.2", {"/?n=9"}, LARGEST_LOGIN);
    CHECK_EQ(std::ranges::count_if(std::span(clients).last(RICH), hasEnded), 0);
    const auto ended = std::ranges::count_if(std::span(clients).first(MANY + 1), hasEnded);
    CHECK(ended > MANY / 4 && ended < MANY * 3 / 4 && !hasEnded(clients[0]), ended);
}

TEST("One machine can't occupy all threads of the server with requests that wait") {
    constexpr int MANY = 300;
    TestServer server;
    const std::string request =
        Frames::PackRequest({std::string(Frames::NO_SESSION), HeartBeatCS::MESSAGE, rec::Encode(HeartBeatCS{})});
    std::atomic<int> refused = 0;
    std::vector<std::thread> crowd;
    server.WithLock([&] {
        for (int i = 0; i < MANY; ++i)
            crowd.emplace_back([&] { refused += server.HandleRequest(request, "192.0.2.1").empty(); });
        CHECK(Eventually([&] { return refused >= MANY / 2; }));
    });
    for (std::thread& one : crowd) one.join();
    CHECK(refused < MANY * 3 / 4, int(refused));
}

TEST("A guest can't flood the server's log, but its first lines and those of other players are printed") {
    constexpr int UNKNOWN = 7'000'000, MANY = 300;
    TestServer server;
    const PrintedLog log;
    const auto ask = [&](const char* machine, int msgId) {
        Call(server, machine, "/", {std::string(Frames::NO_SESSION), msgId, ""});
    };
    for (int i = 0; i < MANY; ++i) ask("127.0.0.2", UNKNOWN + i);
    for (int i = 0; i < MANY; ++i) ask("127.0.0.1", UNKNOWN + MANY + i);  // the host's own player
    ask("127.0.0.3", UNKNOWN - 1);
    const std::string text = log.Read();
    const auto isPrinted = [&](int msgId) { return text.find(std::to_string(msgId)) != text.npos; };
    int printed = 0;
    for (int i = 0; i < MANY; ++i) {
        printed += isPrinted(UNKNOWN + i);
        CHECK(isPrinted(UNKNOWN + MANY + i), i);
    }
    CHECK(isPrinted(UNKNOWN) && isPrinted(UNKNOWN - 1) && printed < MANY / 2, printed);
}

TEST("A terminal that takes no more text doesn't stop the server, and shows the lines later") {
    constexpr int MANY = 3000;
    const int terminal = posix_openpt(O_RDWR | O_NOCTTY | O_NONBLOCK);  // takes some KB unless it is read
    CHECK(grantpt(terminal) == 0 && unlockpt(terminal) == 0);
    const int output = open(ptsname(terminal), O_RDWR | O_NOCTTY), former = dup(STDERR_FILENO);
    dup2(output, STDERR_FILENO);
    std::atomic<int> logged = 0;
    std::thread server([&] {
        for (; logged < MANY; ++logged) Log::Info("line " + std::to_string(logged));
    });
    const bool goesOn = Eventually([&] { return logged == MANY; });
    std::string shown(1 << 20, 0);
    size_t length = 0;
    const bool isShown = Eventually([&] {
        if (goesOn) Log::Flush();
        for (ssize_t more; (more = read(terminal, shown.data() + length, shown.size() - length)) > 0;)
            length += size_t(more);
        return shown.find("line " + std::to_string(MANY - 1)) != shown.npos;
    });
    server.join();
    dup2(former, STDERR_FILENO);
    for (const int handle : {terminal, output, former}) close(handle);
    CHECK(goesOn);
    CHECK(isShown);
}

TEST("Silent connections and unfinished requests don't keep other players out") {
    Game game;
    const std::string url = game.server.Url();
    sockaddr_in address{.sin_family = AF_INET,
                        .sin_port = htons(uint16_t(std::stoi(url.substr(url.rfind(':') + 1)))),
                        .sin_addr = {htonl(INADDR_LOOPBACK)},
                        .sin_zero = {}};
    TcpSocket slow;  // has another address than the others
    slow.Connect("127.0.0.1", game.server.GetPort());
    CHECK(Eventually([&] { return slow.Send("GET /nothing HTTP/1.1\r\n"); }));
    const sockaddr_in theirs{
        .sin_family = AF_INET, .sin_port = 0, .sin_addr = {inet_addr("127.0.0.2")}, .sin_zero = {}};
    std::vector<int> lines;
    for (int i = 0; i < 300; ++i) {
        const int line = lines.emplace_back(socket(AF_INET, SOCK_STREAM, 0));
        CHECK(bind(line, reinterpret_cast<const sockaddr*>(&theirs), sizeof theirs) == 0);
        const std::string_view half = i % 2 ? "POST / HTTP/1.1\r\nContent-Length: 99\r\n\r\nx" : "";
        CHECK(connect(line, reinterpret_cast<sockaddr*>(&address), sizeof address) == 0);
        CHECK(send(line, half.data(), half.size(), MSG_NOSIGNAL) >= 0);
    }
    const double start = Clock::SinceStart();
    for (int i = 0; i < 10; ++i) game.Poll();
    CHECK(Clock::SinceStart() - start < 5);
    CHECK_EQ(game.server.Count(HeartBeatCS::MESSAGE), 10);
    CHECK(slow.Send("\r\n"));
    std::string answer;
    CHECK(Eventually([&] { return !(answer = slow.Receive()).empty() || slow.GetState() == TcpSocket::State::Lost; }));
    CHECK(answer.starts_with("HTTP/1.1 404"), answer);
    for (const int line : std::exchange(lines, {})) close(line);

    address.sin_port = htons(uint16_t(game.server.GetFightPort()));
    const auto callFights = [&] {
        lines.push_back(socket(AF_INET, SOCK_STREAM, 0));
        CHECK(connect(lines.back(), reinterpret_cast<sockaddr*>(&address), sizeof address) == 0);
    };
    for (int i = 0; i < 300; ++i) callFights();
    std::string guess = rec::Encode(PVPLoginCS{.token = "a guess"}), knock;
    Scramble(guess, Frames::channelWord);
    Frames::AddCommand(knock, PVPLoginSC::MESSAGE, guess);
    CHECK(Eventually([&] {  // the server refuses new connections until it has closed enough of the old ones
        callFights();
        char letter;
        return send(lines.back(), knock.data(), knock.size(), MSG_NOSIGNAL) > 0 &&
               recv(lines.back(), &letter, 1, 0) == 1;
    }));

    // A client that sends but never reads is disconnected. Otherwise all others would have to wait for it.
    std::string_view rest = knock;
    const bool isLeftAlone = Eventually([&] {
        for (ssize_t sent; (sent = send(lines.back(), rest.data(), rest.size(), MSG_NOSIGNAL | MSG_DONTWAIT)) > 0;) {
            rest.remove_prefix(size_t(sent));
            if (rest.empty()) rest = knock;
        }
        return errno != EAGAIN;
    });
    for (const int line : lines) close(line);
    CHECK(isLeftAlone);
}

TEST("A machine that floods the port for live fights doesn't delay other players") {
    Game game;
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(game.server.GetFightPort())),
                              .sin_addr = {htonl(INADDR_LOOPBACK)},
                              .sin_zero = {}};
    std::string login = rec::Encode(PVPLoginCS{.token = "a guess"}), command, flood;
    Scramble(login, Frames::channelWord);
    Frames::AddCommand(command, PVPLoginCS::MESSAGE, login);
    while (flood.size() < 100'000) flood += command;
    std::atomic<bool> isOver = false;
    std::thread flooder([&] {
        std::deque<int> lines;
        while (!isOver) {
            const int line = lines.emplace_back(socket(AF_INET, SOCK_STREAM, 0));
            if (connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0)
                send(line, flood.data(), flood.size(), MSG_DONTWAIT | MSG_NOSIGNAL);
            if (lines.size() < 250) continue;
            close(lines.front());
            lines.pop_front();
        }
        for (const int line : lines) close(line);
    });
    std::this_thread::sleep_for(std::chrono::seconds(1));
    const double start = Clock::SinceStart();
    for (int i = 0; i < 10; ++i) game.Poll();
    CHECK(Clock::SinceStart() - start < 5);
    const auto threads = std::distance(std::filesystem::directory_iterator("/proc/self/task"), {});
    CHECK(threads < 200, threads);
    isOver = true;
    flooder.join();
}

TEST("If no thread can be started for a new connection, it is closed, and the server goes on") {
    TestServer server;
    pthread_attr_t usual, endless;
    pthread_getattr_default_np(&usual);
    pthread_attr_init(&endless);
    pthread_attr_setstacksize(&endless, size_t(1) << 48);  // more than any machine has
    pthread_setattr_default_np(&endless);
    for (const int port : {server.GetPort(), server.GetFightPort()}) {
        const sockaddr_in address{.sin_family = AF_INET,
                                  .sin_port = htons(uint16_t(port)),
                                  .sin_addr = {htonl(INADDR_LOOPBACK)},
                                  .sin_zero = {}};
        const int line = socket(AF_INET, SOCK_STREAM, 0);
        CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
        char letter;
        CHECK_EQ(recv(line, &letter, 1, 0), 0, port);
        close(line);
    }
    pthread_setattr_default_np(&usual);
}

TEST("New connections are served even if there are too many: the server closes old ones") {
    TestServer server;
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(server.GetPort())),
                              .sin_addr = {htonl(INADDR_LOOPBACK)},
                              .sin_zero = {}};
    std::vector<int> lines;
    const auto call = [&](int machine) {
        const sockaddr_in own{.sin_family = AF_INET,
                              .sin_port = 0,
                              .sin_addr = {htonl(INADDR_LOOPBACK + uint32_t(machine))},
                              .sin_zero = {}};
        const int line = lines.emplace_back(socket(AF_INET, SOCK_STREAM, 0));
        CHECK(bind(line, reinterpret_cast<const sockaddr*>(&own), sizeof own) == 0);
        CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
        CHECK(send(line, "GET / HTTP/1.1\r\n", 16, MSG_NOSIGNAL) == 16);
        return line;
    };
    const auto isServed = [](int line) {
        char answer[12];
        return send(line, "\r\n", 2, MSG_NOSIGNAL) == 2 && recv(line, answer, sizeof answer, MSG_WAITALL) == 12;
    };
    for (int i = 0; i < 300; ++i) call(1 + i % 150);
    const std::vector<int> own{call(0), call(0), call(0), call(0)};
    for (int i = 0; i < 100; ++i) call(1 + i);
    CHECK(isServed(lines.back()));  // by then all have been accepted
    CHECK_EQ(std::ranges::count_if(own, isServed), 4);
    for (const int line : lines) close(line);
}

TEST("The player's server refuses web pages and other accounts of the same machine") {
    TestServer server;
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(server.GetPort())),
                              .sin_addr = {htonl(INADDR_LOOPBACK)},
                              .sin_zero = {}};
    const auto ask = [&](const std::string& page, uid_t account) {
        const int line = socket(AF_INET, SOCK_STREAM, 0);
        CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
        CHECK(fchown(line, account, gid_t(-1)) == 0);
        const std::string request = "POST / HTTP/1.1\r\n" + page + "Content-Length: 0\r\n\r\n";
        CHECK(send(line, request.data(), request.size(), MSG_NOSIGNAL) > 0);
        char answer[12];
        const ssize_t length = recv(line, answer, sizeof answer, MSG_WAITALL);
        close(line);
        return std::string(answer, size_t(std::max<ssize_t>(0, length)));
    };
    CHECK_EQ(ask("", getuid()), "HTTP/1.1 400");
    CHECK_EQ(ask("Origin: http://192.0.2.2\r\n", getuid()), "HTTP/1.1 403");
    if (getuid() == 0) CHECK_EQ(ask("", 1), "");  // only root can change the owner of a socket
}

TEST("Endless chunk extensions, trailers and headers don't fill the server's memory") {
    TestServer server;
    for (const char* piece : {"1;", "0\r\nA: "}) {
        TcpSocket line;
        line.Connect("127.0.0.1", server.GetPort());
        std::string bytes = std::string("POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n") + piece;
        CHECK(Eventually([&] {
            if (line.Send(bytes)) bytes.assign(1 << 16, 'x');
            return line.GetState() == TcpSocket::State::Lost;
        }));
        CHECK(line.GetTraffic().sent < 10 << 20, line.GetTraffic().sent);
    }
    TcpSocket line;
    line.Connect("127.0.0.1", server.GetPort());
    std::string bytes = "GET / HTTP/1.1\r\na", fields;
    for (int i = 0; i < 50; ++i) fields += ":\r\na";
    CHECK(Eventually([&] {
        if (line.Send(bytes)) bytes = fields;
        return line.GetState() == TcpSocket::State::Lost;
    }));
    CHECK(line.GetTraffic().sent < 1 << 16, line.GetTraffic().sent);
}

TEST("A client that reads a long reply slowly doesn't keep the server from stopping") {
    TestServer server;
    server.OfferPackage(1, std::string(1 << 25, 'x'));
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(uint16_t(server.GetPort())),
                              .sin_addr = {htonl(INADDR_LOOPBACK)},
                              .sin_zero = {}};
    const int line = socket(AF_INET, SOCK_STREAM, 0);
    CHECK(connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0);
    const std::string_view request = "GET /res_1.zip HTTP/1.1\r\n\r\n";
    CHECK(send(line, request.data(), request.size(), MSG_NOSIGNAL) > 0);
    std::string piece(1 << 14, 0);
    CHECK(recv(line, piece.data(), piece.size(), 0) > 0);
    std::thread reader([&] {
        while (recv(line, piece.data(), piece.size(), 0) > 0)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
    });
    const double start = Clock::SinceStart();
    server.Stop();
    CHECK(Clock::SinceStart() - start < 5);
    shutdown(line, SHUT_RDWR);
    reader.join();
    close(line);
}

TEST("Connections are kept for further requests, and don't keep the server from stopping") {
    Game game;
    TcpSocket line;
    line.Connect("127.0.0.1", game.server.GetPort());
    for (int i = 0; i < 2; ++i) {
        CHECK(Eventually([&] { return line.Send("GET /nothing HTTP/1.1\r\n\r\n"); }));
        CHECK(Eventually([&] { return line.Receive().starts_with("HTTP/1.1 404"); }));
    }
    TcpSocket pieces;  // chunked requests are refused, as some crash the library
    pieces.Connect("127.0.0.1", game.server.GetPort());
    CHECK(Eventually([&] { return pieces.Send("POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n"); }));
    CHECK(Eventually([&] { return pieces.Receive().starts_with("HTTP/1.1 411"); }));
    game.Poll();
    const double start = Clock::SinceStart();
    game.server.Stop();
    CHECK(Clock::SinceStart() - start < 5);
    game.server.Start();
    TestLog log;
    game.Poll();  // over a new connection
    CHECK_EQ(log.Take(), Strings{});
    CHECK_EQ(game.server.Count(HeartBeatCS::MESSAGE), 2);
}

TEST("A stopped server keeps its ports, so that no other program gets them meanwhile") {
    TestServer server;
    server.Stop();
    for (const int port : {server.GetPort(), server.GetFightPort()}) {
        const sockaddr_in address{.sin_family = AF_INET,
                                  .sin_port = htons(uint16_t(port)),
                                  .sin_addr = {htonl(INADDR_LOOPBACK)},
                                  .sin_zero = {}};
        const int other = socket(AF_INET, SOCK_STREAM, 0);
        CHECK(bind(other, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0);
        close(other);
    }
}

TEST("Creatures behind the old door have evolved as far as their floor's level allows") {
    RequestTest asker;
    asker.Ask(DogzTrialInfoCS{});
    int met = 0;
    for (const EnemyMap& part : asker.Get<DogzTrialInfoSC>(DogzTrialInfoCS::MESSAGE).enemys)
        for (const SpeciesId species : part.petId) {
            CHECK_EQ(GrownForm(species, (part.floor - 1) * Limits::FLOORS_PER_DOOR_KEY), species, part.floor);
            ++met;
        }
    CHECK(met > Limits::FLOORS_PER_DOOR_KEY);
}
