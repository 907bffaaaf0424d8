// Hostile clients: each handler of the server gets random requests, with plausible and with absurd values.
#include <ctime>

#include "Bots.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Eventually.h"
#include "Fuzzer.h"
#include "LiveFights.h"
#include "ProtocolId.h"
#include "SampleHouse.h"
#include "Scramble.h"
#include "Tables.h"
#include "Tasks.h"
#include "TcpLcClient.h"
#include "Test.h"
#include "TestClient.h"
#include "TestFolder.h"
#include "TestLog.h"
#include "Trips.h"
#include "Watchdog.h"
#include "chat.h"
#include "friend_fight_rings.h"
#include "game_session.h"
#include "home_land_scene.h"
#include "items_root.h"
#include "named_currencies.h"
#include "pets_root.h"
#include "team_party.h"

namespace {

// Three advanced players who all send requests.
struct RequestFuzz {
    explicit RequestFuzz(uint64_t seed) : dice(seed) {
        Clock::Set(now);
        GetDice(server).Seed(int(seed));
        server.CreateAvatar(clients[1].player, "小满", "VN2_Hero_Mai");
        server.CreateAvatar(clients[2].player, "阿禾", "VN2_Hero_Mai");
        for (TestClient& client : clients) {
            Equip(client.player);
            client.LogIn();
        }
        GiveHouse(server, 1, 1, clients[0].player);
        for (const auto& [id, type] : server.GetRequests())  // replies to empty requests teach the fuzzer valid ids
            if (id != LoginSC::MESSAGE) Ask(clients[0], id, "");
    }
    ~RequestFuzz() { Clock::Release(); }

    void Equip(Player& player) {
        const auto& species = GetTable<XwLocalCharacterList>("pets").m_characterList;
        std::string team;
        for (int i = 0; i < 12; ++i) {
            player.cards.push_back(MakeCreature(server, dice.Pick(species).m_id, 5 + 5 * i));
            if (i < 6) team += std::to_string(player.cards.back().id) + ",";
        }
        player.formations = {{.type = TeamType::E_TYPE_PVE, .info = team}};
        player.info.level = 60;
        player.Get<Valley>().maxDifficulty = 5;
        for (const auto& item : GetTable<XwLocalItemList>("items").m_itemList) {
            const int kind = int(item.m_type);
            const bool isPiece = kind == 6 || kind == 501 || kind == 502;
            if (kind == 10) continue;  // E_CARD: creatures as rewards, never kept in the bag
            player.AddItem(
                {.itemId = int(item.m_id), .itemCount = isPiece ? 1 : 5000, .id = isPiece ? server.NewId() : 0});
        }
        EndStory(player);
    }

    std::vector<Frames::Record> Ask(TestClient& client, int id, const std::string& body) {
        const std::vector<Frames::Record> replies = client.Ask(id, body);
        for (const Frames::Record& record : replies)  // logins contain random secrets, so runs would differ
            if (!record.code && !Frames::IsPlain(record.msgId)) dice.Learn(record.msgId / 100, record.body);
        return replies;
    }

    size_t CountSavedBytes() {
        size_t bytes = 0;
        const auto add = [&](FeatureData& data) {
            for (const auto& [name, row] : data.Update()) bytes += row.data.size();
        };
        add(server);
        for (const TestClient& client : clients) add(client.player);
        return bytes;
    }

    // Sends one request, then checks that all players are valid and that the others still own the same. Returns false
    // if the server refused it.
    bool SendRandomRequest(int id, const rec::Type* type, const std::string& title) {
        // Players count as online for 25 seconds after a request.
        Clock::Set(now = now.AddSeconds(dice.Roll(30) ? dice.Roll(5) : dice.Roll(3) ? dice.Roll(600) : 40'000));
        TestClient& client = clients[dice.Roll(int(std::size(clients)))];
        LearnIds(client.player);
        dice.topic = id / 100;
        std::string body = dice.Make(*type);
        if (dice.Roll(40) == 0) body = dice.Damage(body);
        const bool isLong = dice.Roll(40) == 0;
        if (isLong) body = dice.Lengthen(body);
        const bool isMeasured = isLong || dice.Roll(10) == 0;  // measuring takes longer than the request
        const size_t saved = isMeasured ? CountSavedBytes() : 0;

        struct Owned {
            const Player& player;
            rec::List<ItemMsg> items = player.items;
            size_t cards = player.cards.size();
        };
        std::vector<Owned> others;
        for (const TestClient& other : clients)
            if (&other != &client) others.push_back({other.player});
        const int64_t before = server.NewId();
        const std::clock_t start = std::clock();  // processor time
        bool isRefused = false, isOut = id == LoginSC::MESSAGE;
        size_t replied = 0;
        for (const Frames::Record& reply : Ask(client, id, body)) {
            replied += reply.body.size();
            isRefused = isRefused || reply.code;
            isOut = isOut || reply.msgId == ProtocolId::E_SESSION_EXPIRED_101;
        }
        constexpr size_t MAX_REPLY = 200'000, MAX_GROWTH = 10'000;  // far more than any request causes
        constexpr std::clock_t MAX_TIME = CLOCKS_PER_SEC;
        CHECK(std::clock() - start < MAX_TIME && replied < MAX_REPLY, title, replied);
        if (isMeasured) CHECK(CountSavedBytes() < saved + MAX_GROWTH, title, saved);
        for (int64_t made = before + 1, end = server.NewId(); made < end; ++made)
            latest[size_t(made) % latest.size()] = made;
        for (const Owned& other : others)
            CHECK(other.player.items == other.items && other.player.cards.size() == other.cards, title);
        CheckPlayers(title);
        if (isOut) client.LogIn();
        return !isRefused;
    }

    void LearnIds(const Player& player) {
        auto& known = dice.known;
        known.clear();
        for (const Card& card : player.cards) {
            known["pet"].push_back(card.id);
            known["card"].push_back(card.id);
        }
        for (const ItemMsg& item : player.items)
            known[item.id ? "equip" : "item"].push_back(item.id ? item.id : item.itemId);
        for (const TestClient& client : clients) known["player"].push_back(client.player.info.id);
        known["role"] = known["friend"] = known["target"] = known["id"] = known["player"];
        known["id"].insert(known["id"].end(), latest.begin(), latest.end());
    }

    void CheckPlayers(const std::string& title) {
        std::set<int64_t> ids;
        for (const TestClient& client : clients) {
            for (const Card& card : client.player.cards)
                CHECK(ids.insert(card.id).second && card.level > 0 && card.level <= 100, title, card);
            for (const ItemMsg& item : client.player.items)
                CHECK(item.itemCount > 0 && (!item.id || ids.insert(item.id).second), title, item);
        }
    }

    DateTime now{2026, 5, 1, 9, 0};
    Fuzzer dice;
    std::array<int64_t, 5> latest{};  // ids of what the latest requests have created, such as parties and mails
    TestServer server;
    TestClient clients[3] = {
        {server, server.player}, {server, server.GetPlayer("neighbour")}, {server, server.GetPlayer("guest")}};
};

// Live fights among the same players.
struct FightFuzz : RequestFuzz {
    using RequestFuzz::RequestFuzz;

    // Begins a fight of two players, or of three and a bot, and another one like it. Returns the number of players.
    int Begin(PvpKind kind) {
        const int sides = kind == ROYAL || kind == LAST_STANDING || kind == TEAM ? 4 : 2, players = std::min(sides, 3);
        PVPGetBattleSC fight;
        fight.teams.resize(kind == TEAM ? 2 : size_t(sides));
        // Preferred values: fainted creatures, the kinds of decisions, and victories.
        dice.known = {{"hp", {0}}, {"type", {1, 2, 3}}, {"result", {1}}};
        for (int i = 0; i < sides; ++i) {
            PVPPlayer side = i < players ? DescribeSide(server, clients[i].player, kind, clients[i].player.cards)
                                         : DescribeSide(server, Bots()[0].id, kind, 20, 3);
            if (dice.Roll(2)) side.defCards.resize(2);  // so that some fights end early
            side.battleIndex = i + 1;
            for (const Card& card : side.defCards) dice.known["card"].push_back(card.id);
            fight.teams[size_t(i) % fight.teams.size()].players.push_back(side);
        }
        for (const char* name : {"fight", "next fight"}) BeginFight(server, name, fight, kind);
        return players;
    }

    PVPLoginCS MakeLogin(int client, const std::string& fight = "fight") {
        return {.token = server.MakeFightToken(clients[client].player, fight)};
    }

    // Returns once the server has handled the bytes or closed the connection.
    void Send(TcpSocket& connection, const std::string& bytes, const std::string& title) {
        if (!connection.Send(bytes)) return;
        const auto isHandled = [&] {
            const auto [port, sent, received] = connection.GetTraffic();
            return connection.GetState() == TcpSocket::State::Lost || server.IsIdle(sent, received);
        };
        CHECK(Eventually(isHandled), title);
    }

    // What all players own, except for what fights may change: tokens, and wishes of creatures.
    std::string GetBelongings() {
        std::string all;
        for (const TestClient& client : clients) {
            for (Card card : std::as_const(client.player).cards) {
                card.legendQuest.clear();
                all += rec::Encode(card);
            }
            for (const ItemMsg& item : std::as_const(client.player).items)
                if (item.itemId != Named::SPARRING_TOKEN) all += rec::Encode(item);
        }
        return all;
    }
};

}  // namespace

TEST("fuzz: any request leaves players valid and others unchanged, and a restarted server knows the same") {
    // Faults often need several requests to the same feature, or to two features, in the right order. Handlers with
    // neighbouring ids mostly belong to one feature. The groups overlap, so that none of its handlers are always apart.
    constexpr int GROUP = 24, STEP = 12, REQUESTS_PER_GROUP = 300;
    TestFolder folder;
    TestLog log;
    Watchdog doing;
    for (int round = 0; round < Fuzzer::GetLength(); ++round) {
        const uint64_t seed = Fuzzer::GetSeed() + uint64_t(round);
        RequestFuzz valley(seed);
        Fuzzer& dice = valley.dice;
        const auto handlers = valley.server.GetRequests();
        const std::vector<std::pair<int, const rec::Type*>> requests(handlers.begin(), handlers.end());
        const int count = int(requests.size());
        std::set<int> taken;
        for (int first = -dice.Roll(STEP); first < count; first += STEP) {
            const int second = dice.Roll(2) ? first : dice.Roll(count);
            for (int i = 0; i < REQUESTS_PER_GROUP; ++i) {
                const int index = (dice.Roll(2) ? first : second) + dice.Roll(GROUP);
                const auto& [id, type] = requests[size_t(std::clamp(index, 0, count - 1))];
                const std::string title = "seed " + std::to_string(seed) + ", group " + std::to_string(first) +
                                          " and " + std::to_string(second) + ", request " + std::to_string(i) + ": " +
                                          std::to_string(id) + " " + EnumName(ProtocolId(id));
                doing(title);
                if (valley.SendRandomRequest(id, type, title)) taken.insert(id);
            }
        }
        CHECK(taken.size() * 2 > requests.size(), taken.size());  // otherwise most requests fail early and test little

        const std::string file = Files::GetPackageRoot() + "/players" + std::to_string(round);
        valley.server.SetSaveFile(file);
        valley.server.Save();
        std::filesystem::copy_file(file, file + " copy");
        auto told = valley.server.GetEnterRecords(), again = TestServer({.file = file + " copy"}).GetEnterRecords();
        for (const int other :  // server addresses, the public chat and invitations by players who are online differ
             {PVPRingServerAddressSC::MESSAGE, HomelandServerAddressSC::MESSAGE, GetChatSC::MESSAGE,
              TeamHasInvitedSC::MESSAGE}) {
            told.erase(other);
            again.erase(other);
        }
        for (const auto& [id, body] : told) CHECK(again[id] == body, "seed", seed, ProtocolName(id));
    }
}

TEST("fuzz: no command in a live fight changes what players own or blocks later fights") {
    constexpr int FIGHTS = 40, STEPS_PER_FIGHT = 40;
    const std::pair<int, const rec::Type*> commands[] = {
        {PVPActionCS::MESSAGE, &PVPActionCS::TYPE},       {PVPLoginCS::MESSAGE, &PVPLoginCS::TYPE},
        {PVPGetBattleCS::MESSAGE, &PVPGetBattleCS::TYPE}, {PVPReadyCS::MESSAGE, &PVPReadyCS::TYPE},
        {PVPHeartBeatCS::MESSAGE, &PVPHeartBeatCS::TYPE}, {PVPChatCS::MESSAGE, &PVPChatCS::TYPE},
        {PVPBattleEndCS::MESSAGE, &PVPBattleEndCS::TYPE}};
    TestLog log;
    Watchdog doing;
    int wins = 0;
    for (int round = 0; round < Fuzzer::GetLength(); ++round) {
        const uint64_t seed = Fuzzer::GetSeed() + uint64_t(round);
        FightFuzz valley(seed);
        Fuzzer& dice = valley.dice;
        const int port = valley.server.GetFightPort();
        for (int fight = 0; fight < FIGHTS; ++fight) {
            const auto kind = PvpKind(REAL + dice.Roll(PEAK));
            const int players = valley.Begin(kind);
            const std::string owned = valley.GetBelongings();
            TcpSocket connections[3];
            std::string title;
            for (int step = 0; step < STEPS_PER_FIGHT; ++step) {
                title = "seed " + std::to_string(seed) + ", fight " + std::to_string(fight) + " of kind " +
                        std::to_string(kind) + ", step " + std::to_string(step);
                doing(title);
                Clock::Set(valley.now = valley.now.AddSeconds(dice.Roll(5)));
                std::string bytes;
                const auto add = [&](int id, std::string body) {
                    Scramble(body, Frames::channelWord);
                    Frames::AddCommand(bytes, id, body);
                };
                const int sender = dice.Roll(players);
                TcpSocket& connection = connections[sender];
                if (connection.GetState() == TcpSocket::State::Idle) {
                    connection.Connect("127.0.0.1", port);
                    add(PVPLoginCS::MESSAGE, rec::Encode(valley.MakeLogin(sender)));
                } else if (!dice.Roll(20)) {
                    add(PVPLoginCS::MESSAGE, rec::Encode(valley.MakeLogin(sender, "next fight")));
                }
                for (int i = dice.Roll(5); i >= 0; --i) {
                    const auto& [id, type] = dice.Roll(2) ? commands[0] : dice.Pick(commands);  // mostly decisions
                    add(id, dice.Make(*type));
                }
                valley.Send(connection, dice.Roll(50) ? bytes : dice.Damage(bytes), title);
            }
            // The server closes a connection when it reads an invalid length. Before that, an incomplete command may
            // take up to 16 KB.
            for (TcpSocket& connection : connections) valley.Send(connection, std::string(20'000, '\xff'), title);
            Clock::Set(valley.now = valley.now.AddSeconds(30));  // enough to stop waiting for players who never joined
            CHECK(valley.GetBelongings() == owned, title);
            for (const TestClient& client : valley.clients)
                CHECK(!IsFighting(valley.server, client.player.info.id), title);
        }
        for (const TestClient& client : valley.clients)
            for (const auto& [kind, season] : client.player.Get<PvpSeasons>().kinds) wins += season.wins;

        valley.Begin(REAL);
        TcpLcClient honest[2];
        for (int i : {0, 1}) {
            honest[i].Connect("127.0.0.1", port);
            honest[i].Send(valley.MakeLogin(i));
            honest[i].Send(PVPReadyCS{});
            honest[i].Send(PVPActionCS{.type = 1});
        }
        for (TcpLcClient& connection : honest) {
            const auto hasBothDecisions = [&] {
                const auto heard = connection.Receive();
                return heard && heard->msgType == PVPRoundActionsSC::MESSAGE;
            };
            CHECK(Eventually(hasBothDecisions), "seed", seed);
        }
    }
    CHECK(wins > 0);  // otherwise no fight reaches its end, and this tests little
}
