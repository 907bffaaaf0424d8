// Live fights of two players, each with their own client.
// test_stopped.cpp runs these tests, too.
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>

#include "BattleSim.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "FakeClock.h"
#include "Interruption.h"
#include "ItemType.h"
#include "Keys.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "ProtocolId.h"
#include "Pvp.h"
#include "Tables.h"
#include "TcpLcMgr.h"
#include "Touch.h"
#include "TwoPlayers.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwJdlsWindow.h"
#include "XwPeakPvpWindow.h"
#include "XwRealPvpWindow.h"
#include "XwRoyalPvpEntityMgr.h"
#include "XwUIDataMgr.h"
#include "balance_battle.h"
#include "creature.h"
#include "items_root.h"
#include "named_creatures.h"
#include "pets_root.h"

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
// test_stopped.cpp finds this test by its name.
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
    // Which players can win. With EACH_SURVIVOR, the fight ends as soon as one side is beaten, even if it is a bot's.
    enum { ONE, ONE_OR_A_BOT, BOTH_OR_NONE, EACH_SURVIVOR } winner = ONE;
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
     LiveKind::EACH_SURVIVOR},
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
    const bool isAgreed = hasWon == hasSheWon
                              ? kind.winner == LiveKind::BOTH_OR_NONE || kind.winner == LiveKind::EACH_SURVIVOR ||
                                    (!hasWon && kind.winner == LiveKind::ONE_OR_A_BOT)
                              : kind.winner != LiveKind::BOTH_OR_NONE;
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
