// What a victory counts for in every kind of fight.
#include "Battles.h"
#include "Eventually.h"
#include "FakeClock.h"
#include "Guilds.h"
#include "LiveFights.h"
#include "ProtocolId.h"
#include "SampleCreatures.h"
#include "SecondClient.h"
#include "Tables.h"
#include "Tasks.h"
#include "TcpLcClient.h"
#include "Test.h"
#include "TestClient.h"
#include "arena.h"
#include "catching_zone.h"
#include "elf_center_root.h"
#include "game_session.h"
#include "guild_boss.h"
#include "guild_war.h"
#include "home_land_boss.h"
#include "long_stairs.h"
#include "masters.h"
#include "mines.h"
#include "named_creatures.h"
#include "named_people.h"
#include "named_places.h"
#include "old_door.h"
#include "treasure_hunt.h"
#include "valley_for_two.h"

namespace {

// Plays fights against a test server, reports their results and checks how much each one adds to
// four counters: the player's tasks, the guild's task, the wins kept per opponent and the
// creature's quest. WinTest sets up the player, the guild and a logged-in client, and its Count
// method measures the counters around a fight passed in as a function. The first test walks a
// table of fight kinds, losing and then winning each, and ends with a guild boss and a sweep. The
// second plays live fights over a separate connection and then reads the total of wins a day
// later.
struct Counts {
    int tasks = 0, errand = 0, people = 0, wish = 0;
    // Compares all four numbers, so a fight that adds to a counter it should leave alone fails the
    // check too.
    bool operator==(const Counts&) const = default;
};
std::ostream& operator<<(std::ostream& out, const Counts& all) {
    return out << all.tasks << " task, " << all.errand << " errand, " << all.people << " people, " << all.wish
               << " wish";
}

// A player whose guild and creature both have a task that asks for victories.
struct WinTest {
    static constexpr int WHALE = 1, ENOUGH = 1000;
    // Runs after all members are built, so the guild bound below must already exist in the server
    // by then. Logging in comes last, once the player, the card and the guild membership are in
    // place.
    WinTest() {
        server.CreateAvatar(player, "阿禾", "VN2_Hero_Du");
        player.info.level = 60;
        player.cards = {SampleCreature(Named::BELLWHALE, 60)};
        player.cards[0].id = WHALE;
        player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,0,0,0,0,0"}};
        guild.level = 10;
        JoinGuild(server, guild, player.info.id);
        client.LogIn();
    }
    // Runs the fight and returns what it has counted for.
    Counts Count(const std::function<void()>& fight) {
        constexpr int TWENTY_WINS = 200500001, FIRST = 1, RUNNING = 1;
        player.cards[0].legendQuest = {{.questId = FIRST, .questStatu = RUNNING}};
        // A target of 1000 is far above the one or two victories a call adds, so the task stays
        // unfinished while it is measured.
        guild.task = {.taskId = TWENTY_WINS, .target = ENOUGH};
        const int tasks = CountDone(player, TaskKind::FIGHT), people = CountPeople();
        heard.clear();
        fight();
        // One more request after the fight collects messages that were still waiting for the
        // client, which matters for live fights because those talk over another connection.
        Ask(HeartBeatCS{});
        Counts counts{.tasks = CountDone(player, TaskKind::FIGHT) - tasks,
                      .errand = guild.task.progress,
                      .people = CountPeople() - people};
        // The creature's progress is taken from what the client was told, not from the player's
        // data. The last matching message wins, and without one the wish stays 0.
        for (const Frames::Record& record : heard)
            if (record.msgId == ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108)
                for (const Card& card : rec::Decode<GetCardsSC>(record.body).cards)
                    if (card.id == WHALE) counts.wish = card.legendQuest.at(0).process;
        return counts;
    }
    int CountPeople() {
        // Adds up the times, not the opponents: beating one opponent twice gives 2.
        int count = 0;
        for (const auto& [loser, times] : player.Get<Battles>().wins) count += times;
        return count;
    }
    // Keeps the answers to every request since Count last cleared the list, so a fight made of
    // several requests can be searched as a whole.
    void Ask(const AnyRequest& request) {
        for (Frames::Record& record : client.Ask(request)) heard.push_back(record);
    }
    // The order matters: the player, guild and client below are initialised from the server, and
    // the client is destroyed before it.
    TestServer server;
    Player& player = server.player;
    Guild& guild = GetGuilds(server).front();
    TestClient client{server, player};
    std::vector<Frames::Record> heard;
};

}  // namespace

TEST("Every kind of won fight counts for tasks, but only once if it is reported twice") {
    using Kind = XwInstanceType;
    constexpr int CHAMPION = 110390015, SNORER = 110380001, ENOUGH_TO_WIN = 1'000'000'000;
    constexpr Counts NOTHING{}, A_CREATURE{1, 1, 0, 1}, A_PERSON{1, 1, 1, 1};
    WinTest me;
    const int bigOne = GetTable<XwElfCenterInfo>("ElfCenter").m_guildPveDataList.at(0).m_guildBossId;
    // The report is copied into the returned function because the argument is gone by the time the
    // table is used, while the WinTest is held by reference and must outlive the table.
    const auto tell = [&](const AnyRequest& report) { return [&me, report] { me.Ask(report); }; };
    const struct {
        Kind kind;
        int against;
        std::function<void()> win, lose;
        Counts counts;
    } fights[] = {
        {Kind::E_TYPE_NORMAL, 301, tell(PassLevelCS{}), tell(PassLevelCS{.remainCardNum = -1}), A_CREATURE},
        {Kind::E_TYPE_NPC, Named::A_DOU, tell(PassLevelCS{}), tell(PassLevelCS{.remainCardNum = -1}), A_PERSON},
        {Kind::E_PVP, 5, tell(EndChallengeCS{.isWin = true}), tell(EndChallengeCS{}), A_PERSON},
        {Kind::E_CHAMPION, CHAMPION, tell(EndChampionBattleCS{.isWin = true}), tell(EndChampionBattleCS{}), A_PERSON},
        {Kind::E_MINE_FIGHT, 1, tell(endMineChallengeCS{.isWin = true}), tell(endMineChallengeCS{}), A_PERSON},
        {Kind::E_TYPE_MYTHICAL, 1, tell(DogzTrialEndBattleCS{.isWin = true}), tell(DogzTrialEndBattleCS{}), A_CREATURE},
        {Kind::E_TREASURE_BATTLE, 1, tell(TreasureFightResultCS{.isWin = true}), tell(TreasureFightResultCS{}),
         A_CREATURE},
        {Kind::E_SAFARI_TYPE, 1, tell(EndHuntingBattleCS{.isWin = true}), tell(EndHuntingBattleCS{}), A_CREATURE},
        {Kind::E_PVE_DOUBLE, SNORER, tell(DoubleZoneChallengeFinishCS{.win = true}),
         tell(DoubleZoneChallengeFinishCS{}), A_CREATURE},
        {Kind::E_HOMELAND_BOSS, 1, tell(EndHomelandBossFightCS{.damageCount = ENOUGH_TO_WIN}),
         tell(EndHomelandBossFightCS{.damageCount = 1}), A_CREATURE},
        {Kind::E_TYPE_GUILD, Named::SOFT_SLOPE, tell(AddGuildWarRankInfoCS{.hurtNum = ENOUGH_TO_WIN}),
         tell(AddGuildWarRankInfoCS{.hurtNum = 1}), A_CREATURE},
    };
    for (const auto& fight : fights)
        for (const bool isWon : {false, true}) {
            // The fight is begun once but reported twice below, so a second report that counted
            // would show up as 2 instead of 1.
            BeginBattle(me.player, {.kind = fight.kind, .opponent = fight.against});
            const Counts counts = me.Count([&] {
                for (int i = 0; i < 2; ++i) isWon ? fight.win() : fight.lose();
            });
            CHECK_EQ(counts, isWon ? fight.counts : NOTHING, EnumName(fight.kind));
        }
    CHECK_EQ(me.Count(tell(endAllianceFightCS{.dungeonId = bigOne, .isWin = true})), A_CREATURE);
    // Set before Count takes its first reading, so this earlier win is not part of the 2 expected
    // from the sweep.
    me.player.Get<Battles>().wins[Named::XIAO_MAN] = 1;
    const Counts twoInPassing = me.Count([&] { me.Ask(StartWipeCS{.levelId = Named::XIAO_MAN, .n = 2}); });
    CHECK_EQ(twoInPassing, (Counts{.tasks = 2, .errand = 2, .people = 2}));  // no creature takes part in a sweep
}

TEST("A won live fight counts once like any other, but friendly ones don't count") {
    const FakeClock today(DateTime(2026, 5, 1, 12));
    WinTest me;
    // Fights beyond the daily limit don't change the score, but must still count as victories.
    GetSeason(me.player, REAL).today = PvpSeasons::FIGHTS_PER_DAY;
    int number = 0;
    for (const PvpKind kind : {REAL, FRIENDLY, GYM, ROYAL, TEAM, LAST_STANDING, BALANCE, PEAK}) {
        const PVPPlayer own{.playerId = me.player.info.id, .defCards = me.player.cards, .battleIndex = 1},
            other{.playerId = 900001, .defCards = {SampleCreature(Named::LEAFWRAP, 5)}, .battleIndex = 2};
        const std::string name = "fight " + std::to_string(++number);
        BeginFight(me.server, name, {.teams = {{.players = {own}}, {.players = {other}}}}, kind);
        const Counts counts = me.Count([&] {
            // The connection lives only inside this function, so each kind of fight gets a new
            // one, closed before Count sends its final request.
            TcpLcClient line;
            const auto say = [&](const AnyRequest& what) {
                line.Send(what);
                // An answer carries the same message number as its request; anything else that
                // arrives, or nothing at all, makes the wait go on.
                const auto isAnswer = [&](const std::optional<MsgNode>& heard) {
                    return heard && heard->msgType == what.msgId;
                };
                CHECK(Eventually([&] { return isAnswer(line.Receive()); }), int(kind), what.msgId);
            };
            line.Connect("127.0.0.1", me.server.GetFightPort());
            // The token is made for the name the fight was begun under, which ties this connection
            // to that fight.
            say(PVPLoginCS{.token = me.server.MakeFightToken(me.player, name)});
            say(PVPReadyCS{.isReady = true});
            constexpr int TURN_END = 3;
            // Lists the only card the other side has.
            const PVPActionCS beaten{.type = TURN_END, .targetState = {{.cardId = other.defCards[0].id}}};
            say(beaten);
            // The end is reported twice here as well, and still may add just 1 to each counter.
            for (int i = 0; i < 2; ++i) say(PVPBattleEndCS{.result = 1});
        });
        CHECK_EQ(counts, kind == FRIENDLY ? Counts() : Counts(1, 1, 1, 1), int(kind));
    }
    FakeClock::Set(DateTime(2026, 5, 2, 12));  // a new day, on which the yards have started over
    me.Ask(HeartBeatCS{});
    int told = 0;
    for (const Frames::Record& one : me.client.Ask(PersonalInfoCS{}))
        if (one.msgId == PersonalInfoSC::MESSAGE) told = rec::Decode<PersonalInfoSC>(one.body).pvpWinCount;
    // Eight kinds were won and the friendly one is left out, which gives 7. If no answer came, the
    // number would still be 0 and the check would fail.
    CHECK_EQ(told, 7);
}
