// Fights of several players. All clients have to compute the same fight.
#include "BattleSim.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Engine.h"
#include "Eventually.h"
#include "Files.h"
#include "Game.h"
#include "KitCamera.h"
#include "KitParticles.h"
#include "LiveFights.h"
#include "Messenger.h"
#include "MsgNode.h"
#include "OnReply.h"
#include "PlayerLevels.h"
#include "TcpLcClient.h"
#include "TcpLcMgr.h"
#include "TestLog.h"
#include "TestSound.h"
#include "WeatherMgr.h"
#include "XwBattleHpBar.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwCreateTeamPanel.h"
#include "XwGOKillSelf.h"
#include "XwInstanceItem.h"
#include "XwMainCameraController.h"
#include "XwMatchWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "XwSoundMgr.h"
#include "XwTeamPveMgr.h"
#include "XwTeamPvpEntityMgr.h"
#include "XwTeamsData.h"
#include "XwUICharacterBattleResultSlot.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_places.h"
#include "valley_for_two.h"

namespace {

constexpr int SEED = 23;
using Data = XwBattleDataMgr;

}  // namespace

// Records what a client receives and computes during a fight.
class FightRecorder : public Component {
public:
    std::vector<PVPRoundActionsSC> actions;
    std::vector<uint64_t> turns;  // hash of the state at the end of each turn
    std::vector<std::string> report;
    struct Choice {
        int move, target;     // the target's battle index
        bool mustKeepTarget;  // goes on with a move of the last turn
    };
    std::map<int, std::vector<Choice>> choices;  // by battle index; without moves that have no target
    bool isOver = false, isLost = false;

protected:
    void Created() override {
        OnFightMessage(&FightRecorder::OnActions);
        Messenger::AddListener(XwMacro::CST_BATTLE_TURN_START, this, &FightRecorder::OnTurnStart);
        Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, this, &FightRecorder::OnTurnEnd);
        Messenger::AddListener(XwMacro::CST_BATTLE_FINISHED, this, &FightRecorder::OnFinished);
        Messenger::AddListener(XwMacro::CST_BATTLE_UPDATE_DIALOG, this, &FightRecorder::OnLine);
    }

private:
    void OnActions(const PVPRoundActionsSC& list) { actions.push_back(list); }
    void OnTurnStart(int) {
        const auto fighting = Data::GetFightingEntityList();
        for (const auto& who : fighting)
            if (const auto& targets = who->m_playerEntity->m_targetList; who->m_currUseSkillInfo && !targets.empty())
                choices[who->GetBattleIndex()].push_back(
                    {.move = who->m_currUseSkillInfo->m_id,
                     .target = targets[0],
                     .mustKeepTarget = who->IsExistStiffBuffType() && fighting.size() == 4});
    }
    void OnTurnEnd(int) { turns.push_back(BattleSim::HashState()); }
    void OnFinished(bool lost) {
        isOver = true;
        isLost = lost;
    }
    void OnLine(const std::string& line, const Ref<XwCharacterEntity>&) { report.push_back(line); }
    XW_TEMPLATE(FightRecorder, Component)
};
XW_COMPONENT(FightRecorder)

namespace {

// Lets the time for a decision run out, so that the game decides for the player.
void LetTimeRunOut() {
    if (XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking())
        Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
}

// Every other turn, chooses a move, but then calls another creature instead. Otherwise like LetTimeRunOut.
void ChooseThenSwitchCreature() {
    const auto own = Data::GetSelfPlayerEntity();
    const bool asks = XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking();
    const auto who = asks && !own->m_currEntityList.empty() ? own->m_currEntityList[0] : Ref<XwCharacterEntity>();
    if (!who || who->IsDead() || Data::now.m_staTurnCount % 2 == 0) return LetTimeRunOut();
    who->SetBattleActionInfo(XwBattleActionType::USE_SKILL, who->m_activeSkillInfoList.at(0));
    for (const auto& one : own->GetAllEntities())
        if (one != who && !one->IsDead()) return Messenger::Broadcast(XwMacro::CST_BATTLE_CHANGE_VN, *one);
    LetTimeRunOut();
}

struct SeveralPlayersFight : Game {
    SeveralPlayersFight() : player(server.player) {
        player.info.level = 30;
        GetDice(server).Seed(5);
        LogIn();
        Wait(3);
        Settle();
        log = Object::Create("Log").Add<FightRecorder>();
    }
    PVPPlayer Make(int id, std::initializer_list<int> species) {
        PVPPlayer made{.playerId = PlayerId(id), .name = "一勺糖", .level = 30, .battleIndex = ++sides};
        for (const int one : species)
            made.defCards.push_back(MakeCreature(server, SpeciesId(Named::LEAFWRAP + one), 44));
        return made;
    }
    // Plays the fight over the server, as the player's client.
    void Play(
        const PVPGetBattleSC& fight, PvpKind kind, const std::function<void()>& begun = [] {}) {
        BeginFight(server, "several", fight, kind);
        begun();
        TcpLcMgr::LuanchTcpLC("127.0.0.1", server.GetFightPort(), server.MakeFightToken(player, "several"));
        XwMatchWindow::m_matchSeed = SEED;
        kind == TEAM ? XwMatchWindow::GoTeamPvpBattle(fight)
                     : XwMatchWindow::GoRoyalBattle(fight, kind == LAST_STANDING);
        CHECK(Eventually([&] { return log->isOver; },
                         [&] {
                             Frames(5);
                             ChooseThenSwitchCreature();
                         }));
        Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);  // ends the scene, or it would hear the next fight
        Wait(2);
    }
    // Plays the fight as another client that receives the same decisions, `pause` seconds apart. Like some servers,
    // sends who has left in a message of its own. Returns the hashes.
    template <class Mgr>
    std::vector<uint64_t> Replay(XwInstanceItem::Info info, const std::vector<PVPRoundActionsSC>& actions,
                                 float pause = 0) {
        Data::m_currInstanceInfo = std::move(info);
        Data::now = {};
        WeatherMgr::Instance->ClearWeather();
        const Ref<Object> root = Object::Create("Replay");
        Object::Create("Layer", root);
        root->Add<Mgr>().m_characterLayer = root->Find("Layer");
        log->turns.clear();
        log->isOver = false;
        Engine::Frame(0.1f);
        Replies::Dispatch({.msgType = PVPReadySC::MESSAGE});
        size_t heard = 0;
        for (int frame = 0; !log->isOver && frame < 36000; ++frame) {
            for (; heard < actions.size() && float(heard) * pause <= float(frame) * 0.1f; ++heard) {
                PVPRoundActionsSC decisions = actions[heard];
                const PVPOfflineSC gone{.battleIndexes = std::exchange(decisions.indexes, {})};
                Replies::Dispatch({.msgType = PVPOfflineSC::MESSAGE, .msg = rec::Encode(gone)});
                Replies::Dispatch({.msgType = PVPRoundActionsSC::MESSAGE, .msg = rec::Encode(decisions)});
            }
            Engine::Frame(0.1f);
            LetTimeRunOut();
        }
        CHECK(log->isOver);
        Destroy(root);
        Engine::Frame(0.1f);
        return log->turns;
    }
    PvpSeasons::Season GetSeason(Player& who, PvpKind kind) {  // with a lock, since the server may be changing it
        PvpSeasons::Season season;
        server.WithLock([&] { season = ::GetSeason(who, kind); });
        return season;
    }
    Player& player;
    int sides = 0;
    Ref<FightRecorder> log;
};

XwInstanceItem::Info Describe(int type, int own) {
    XwInstanceItem::Info info;
    info.m_type = type;
    info.m_isFullHpAndState = true;
    info.m_seed = SEED;
    info.m_playerStandPos = own;
    return info;
}

}  // namespace

TEST("A fight of everybody against everybody is the same on every client") {
    SeveralPlayersFight game;
    const int own = game.player.info.id;
    const PVPGetBattleSC fight{.teams = {{.players = {game.Make(900001, {0, 31, 50})}},
                                         {.players = {game.Make(own, {10, 40, 20})}},
                                         {.players = {game.Make(900002, {60, 70, 80})}},
                                         {.players = {game.Make(900003, {90, 100, 110})}}},
                               .dmScores = {30, 10, -5, -15}};
    game.Play(fight, ROYAL);
    const auto turns = game.log->turns;
    const auto actions = game.log->actions;
    CHECK(turns.size() > 3);
    for (const int view : {0, 3}) {
        auto info = Describe(XwInstanceType::E_PVP_ROYAL, view + 1);
        info.m_allPlayerList = fight.teams;
        std::rotate(info.m_allPlayerList.begin(), info.m_allPlayerList.begin() + view, info.m_allPlayerList.end());
        CHECK_EQ(game.Replay<XwRoyalPvpEntityMgr>(info, actions), turns);
    }
}

TEST("Players who run away from a fight of several disappear from it on every client alike") {
    SeveralPlayersFight game;
    Player& guest = game.server.GetPlayer("guest");
    game.server.CreateAvatar(guest, "核桃", "VN2_Hero_Du");
    const PVPGetBattleSC fight{.teams = {{.players = {game.Make(900001, {0, 31, 50})}},
                                         {.players = {game.Make(game.player.info.id, {10, 40, 20})}},
                                         {.players = {game.Make(guest.info.id, {60, 70, 80})}}}};
    for (const PvpKind kind : {ROYAL, LAST_STANDING}) {
        game.log->actions.clear();
        game.log->turns.clear();
        game.log->isOver = false;
        game.Play(fight, kind, [&] {
            TcpLcClient line;
            line.Connect("127.0.0.1", game.server.GetFightPort());
            const PVPLoginCS login{.token = game.server.MakeFightToken(guest, "several")};
            line.Send(login);
            CHECK(Eventually([&] { return line.Receive().has_value(); }));
        });
        const auto turns = game.log->turns;
        const auto actions = game.log->actions;
        CHECK(actions.at(0).indexes == rec::List<int>{3});
        const int score = kind == ROYAL ? RoyalBattleSC::MESSAGE : RoyalSDBattleSC::MESSAGE;
        CHECK_EQ(std::ranges::count(guest.outbox, score, &Frames::Record::msgId), 1);
        // Other clients can't leave the battle without a result.
        const auto result = std::ranges::find(guest.outbox, PVPBattleResult2::MESSAGE, &Frames::Record::msgId);
        CHECK_EQ(rec::Decode<PVPBattleResult2>(result->body).items.at(0).gainScore, -10);
        guest.outbox.clear();
        CHECK(turns.size() > 1);
        auto info = Describe(XwInstanceType::E_PVP_ROYAL, 1);
        info.m_IsSD = kind == LAST_STANDING;
        info.m_allPlayerList = fight.teams;
        CHECK_EQ(game.Replay<XwRoyalPvpEntityMgr>(info, actions), turns);
    }
}

TEST("When a player leaves a fight of several, their delayed attacks don't hit any more") {
    SeveralPlayersFight game;
    auto info = Describe(XwInstanceType::E_PVP_ROYAL, 1);
    for (int seat = 1; seat <= 3; ++seat) {
        PVPPlayer player = game.Make(900000 + seat, {0});
        player.defCards[0].skills = {
            {.skillId = XwSkillInfo::SkillId::FutureSight, .level = 1, .pp = 9, .using_ = true}};
        info.m_allPlayerList.push_back({.players = {player}});
    }
    std::vector<PVPRoundActionsSC> lists;
    for (const rec::List<int>& left : {rec::List<int>{1, 2, 3}, {1, 2}, {1, 2}, {1}}) {
        PVPRoundActionsSC moves, end;
        for (const int seat : left) {
            moves.actions.push_back({.type = XwBattleActionType::USE_SKILL,
                                     .actionBattleIndex = seat,
                                     .skillId = XwSkillInfo::SkillId::FutureSight,
                                     .targetBattleIndexes = {seat == 1 ? 2 : 1}});
            end.actions.push_back({.type = XwBattleActionType::TURN_END, .actionBattleIndex = seat});
        }
        moves.indexes = {int(left.size()) + 1};  // the player who has left; 4 doesn't exist
        lists.push_back(moves);
        lists.push_back(end);
    }
    TestLog log;
    CHECK_EQ(game.Replay<XwRoyalPvpEntityMgr>(info, lists).size(), 3u);
    CHECK_EQ(log.Errors(), 0);
}

// Waits until the server has noticed that the player's connection is closed.
static bool WaitUntilDisconnected(TestServer& server, const Player& player) {
    bool isThere = true;
    const auto look = [&] { isThere = IsFighting(server, player.info.id); };
    return Eventually([&] { return !isThere; }, [&] { server.WithLock(look); });
}

TEST("If two fall in the same turn, the lower seat is ahead, and gets its score even after leaving") {
    SeveralPlayersFight game;
    Player& guest = game.server.GetPlayer("guest");
    game.server.CreateAvatar(guest, "核桃", "VN2_Hero_Du");
    const PVPGetBattleSC fight{.teams = {{.players = {game.Make(game.player.info.id, {0})}},
                                         {.players = {game.Make(900001, {10})}},
                                         {.players = {game.Make(guest.info.id, {20})}},
                                         {.players = {game.Make(900002, {30})}}},
                               .dmScores = {30, 10, -5, -15}};
    const auto told = [&] {
        return std::ranges::count(game.player.outbox, RoyalSDBattleSC::MESSAGE, &Frames::Record::msgId);
    };
    int own = PvpSeasons::GetInitialScore(LAST_STANDING), others = own, fights = 0;
    PVPActionCS report{.type = XwBattleActionType::TURN_END};
    const auto fall = [&](size_t seat) {
        report.selfState.push_back({.cardId = fight.teams[seat].players[0].defCards[0].id});
    };
    fall(0);
    fall(2);
    for (const int gain : {-5, 10}) {  // third place while two fight on, then second place when one is left
        if (gain > 0) fall(1);
        const std::string name = "fight " + std::to_string(++fights);
        BeginFight(game.server, name, fight, LAST_STANDING);
        TcpLcClient lines[2];
        for (size_t i = 0; i < 2; ++i) {
            const PVPLoginCS login{.token = game.server.MakeFightToken(i ? guest : game.player, name)};
            lines[i].Connect("127.0.0.1", game.server.GetFightPort());
            lines[i].Send(login);
            CHECK(Eventually([&] { return lines[i].Receive().has_value(); }));
            lines[i].Send(report);
            if (i) continue;
            CHECK(Eventually([&] { return lines[0].Receive().has_value(); }));
            lines[0].Close();
            CHECK(WaitUntilDisconnected(game.server, game.player));
        }
        CHECK(Eventually([&] { return game.GetSeason(guest, LAST_STANDING).fights == fights; }));
        CHECK_EQ(game.GetSeason(game.player, LAST_STANDING).score, own += gain);
        CHECK_EQ(game.GetSeason(guest, LAST_STANDING).score, others -= 15);
        CHECK_EQ(told(), fights);
    }
}

TEST("A won fight of several counts even if the loser leaves before reporting the defeat") {
    SeveralPlayersFight game;
    Player& guest = game.server.GetPlayer("guest");
    game.server.CreateAvatar(guest, "核桃", "VN2_Hero_Du");
    const PVPGetBattleSC fight{
        .teams = {{.players = {game.Make(game.player.info.id, {0})}}, {.players = {game.Make(guest.info.id, {20})}}}};
    const PVPActionCS report{.type = XwBattleActionType::TURN_END,
                             .targetState = {{.cardId = fight.teams[1].players[0].defCards[0].id}}};
    for (const PvpKind kind : {ROYAL, LAST_STANDING, TEAM}) {
        const std::string name = "fight " + std::to_string(kind);
        BeginFight(game.server, name, fight, kind);
        TcpLcClient lines[2];
        for (TcpLcClient& line : lines) {
            const PVPLoginCS login{.token = game.server.MakeFightToken(&line == lines ? game.player : guest, name)};
            line.Connect("127.0.0.1", game.server.GetFightPort());
            line.Send(login);
            CHECK(Eventually([&] { return line.Receive().has_value(); }));
            line.Send(PVPReadyCS{.isReady = true});
        }
        for (TcpLcClient& line : lines) CHECK(Eventually([&] { return line.Receive().has_value(); }));
        lines[0].Send(report);
        CHECK(Eventually([&] { return lines[0].Receive().has_value(); }));
        lines[1].Close();
        CHECK(Eventually([&] { return game.GetSeason(game.player, kind).wins == 1; }), kind);
        CHECK_EQ(game.GetSeason(guest, kind).wins, 0);
    }
}

TEST("If a pair wins, its result shows a teammate who has left as a loser, and counts only opponents as beaten") {
    SeveralPlayersFight game;
    Player& guest = game.server.GetPlayer("guest");
    game.server.CreateAvatar(guest, "核桃", "VN2_Hero_Du");
    const PVPGetBattleSC fight{
        .teams = {{.players = {game.Make(game.player.info.id, {0}), game.Make(guest.info.id, {20})}},
                  {.players = {game.Make(900001, {10})}}}};
    BeginFight(game.server, "left", fight, TEAM);
    TcpLcClient lines[2];
    for (TcpLcClient& line : lines) {
        const PVPLoginCS login{.token = game.server.MakeFightToken(&line == lines ? game.player : guest, "left")};
        line.Connect("127.0.0.1", game.server.GetFightPort());
        line.Send(login);
        CHECK(Eventually([&] { return line.Receive().has_value(); }));
    }
    lines[1].Close();
    CHECK(Eventually([&] { return game.GetSeason(guest, TEAM).fights == 1; }));
    PVPActionCS report{.type = XwBattleActionType::TURN_END};
    for (const PVPTeam& team : fight.teams) {  // the last creatures of the teammate and of the opponent
        const PVPPlayer& beaten = team.players.back();
        const CreatureId creature = beaten.defCards[0].id;
        report.killed.push_back(
            {.killerBattleIndex = 1, .targetBattleIndex = beaten.battleIndex, .targetCardId = int(creature)});
        report.targetState.push_back({.cardId = creature});
    }
    lines[0].Send(report);
    CHECK(Eventually([&] { return game.GetSeason(game.player, TEAM).wins == 1; }));
    game.server.WithLock([&] {
        const auto told = std::ranges::find(game.player.outbox, PVPBattleResult2::MESSAGE, &Frames::Record::msgId);
        const auto result = rec::Decode<PVPBattleResult2>(told->body);
        CHECK_EQ(std::ranges::find(result.items, game.player.info.id, &PVPBattleResultItem::playerId)->killedNum, 1);
        const auto partner = std::ranges::find(result.items, guest.info.id, &PVPBattleResultItem::playerId);
        CHECK_EQ(PvpSeasons::GetInitialScore(TEAM) + partner->gainScore, ::GetSeason(guest, TEAM).score);
    });
}

TEST("A player who is too slow for a fight of two pairs returns to the hall") {
    SeveralPlayersFight game;
    Player& guest = game.server.GetPlayer("guest");
    game.server.CreateAvatar(guest, "核桃", "VN2_Hero_Du");
    const PVPGetBattleSC fight{
        .teams = {{.players = {game.Make(game.player.info.id, {0})}}, {.players = {game.Make(guest.info.id, {20})}}}};
    Clock::Set(Clock::UtcNow());
    BeginFight(game.server, "slow", fight, TEAM);
    TcpLcMgr::LuanchTcpLC("127.0.0.1", game.server.GetFightPort(), game.server.MakeFightToken(game.player, "slow"));
    XwMatchWindow::GoTeamPvpBattle(fight);
    TcpLcClient line;
    line.Connect("127.0.0.1", game.server.GetFightPort());
    line.Send(PVPLoginCS{.token = game.server.MakeFightToken(guest, "slow")});
    line.Send(PVPReadyCS{.isReady = true});
    const auto isAsked = [] { return XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking(); };
    CHECK(Eventually(isAsked, [&] { game.Frames(5); }));
    line.Send(PVPActionCS{.type = XwBattleActionType::DO_NOTHING});
    for (int i = 0; i < 10; ++i) {  // in steps, or the server would take it for a time in which it was suspended
        Clock::Set(Clock::UtcNow().AddSeconds(5));
        line.Send(PVPHeartBeatCS{});
        CHECK(Eventually([&] {
            const auto heard = line.Receive();
            return heard && heard->msgType == PVPHeartBeatCS::MESSAGE;
        }));
    }
    Clock::Release();
    game.WaitFor(Text("SERVER_DISCONNECTED"));
    game.Wait(3);
    game.TapText("CONFIRM");
    game.Wait(2);
    CHECK(!XwRoyalPvpEntityMgr::m_self);
}

TEST("Joining a fight of several that has ended shows a message and leads back") {
    SeveralPlayersFight game;
    const PVPGetBattleSC fight{
        .teams = {{.players = {game.Make(game.player.info.id, {0})}}, {.players = {game.Make(900001, {10})}}}};
    TcpLcMgr::LuanchTcpLC("127.0.0.1", game.server.GetFightPort(), game.server.MakeFightToken(game.player, "over"));
    XwMatchWindow::GoRoyalBattle(fight, false);
    game.WaitFor("这场对战没有你的位置。");
    game.Wait(1);
    CHECK(!XwRoyalPvpEntityMgr::m_self);
}

TEST("After the server was suspended, no player in a live fight counts as having left") {
    SeveralPlayersFight game;
    Player& guest = game.server.GetPlayer("guest");
    game.server.CreateAvatar(guest, "核桃", "VN2_Hero_Du");
    BeginFight(
        game.server, "slept",
        {.teams = {{.players = {game.Make(game.player.info.id, {0})}}, {.players = {game.Make(guest.info.id, {20})}}}});
    TcpLcClient lines[2];
    const auto hears = [](TcpLcClient& line, int wanted) {  // fails if the other player has left
        int heard = 0;
        CHECK(Eventually([&] {
            if (const auto message = line.Receive()) heard = message->msgType;
            return heard == wanted || heard == PVPOfflineSC::MESSAGE;
        }));
        CHECK_EQ(heard, wanted);
    };
    for (TcpLcClient& line : lines) {
        const PVPLoginCS login{.token = game.server.MakeFightToken(&line == lines ? game.player : guest, "slept")};
        line.Connect("127.0.0.1", game.server.GetFightPort());
        line.Send(login);
        hears(line, PVPLoginSC::MESSAGE);
    }
    const auto sleepBetween = [&](const AnyRequest& request, int answer) {
        lines[0].Send(request);
        lines[0].Send(PVPHeartBeatCS{});
        hears(lines[0], PVPHeartBeatCS::MESSAGE);
        Clock::Set(Clock::UtcNow().AddSeconds(50));
        lines[0].Send(PVPHeartBeatCS{});  // arrives before the other player's older message
        hears(lines[0], PVPHeartBeatCS::MESSAGE);
        lines[1].Send(request);
        for (TcpLcClient& line : lines) hears(line, answer);
    };
    Clock::Set(Clock::UtcNow());
    sleepBetween(PVPReadyCS{.isReady = true}, PVPReadySC::MESSAGE);
    sleepBetween(PVPActionCS{}, PVPRoundActionsSC::MESSAGE);
    Clock::Release();
    for (TcpLcClient& line : lines) line.Close();
    CHECK(WaitUntilDisconnected(game.server, game.player));  // by then the player has the result
}

TEST("If both players claim to have won, nobody has, unless one of them reported a defeat before") {
    SeveralPlayersFight game;
    Player& guest = game.server.GetPlayer("guest");
    game.server.CreateAvatar(guest, "核桃", "VN2_Hero_Du");
    const PVPGetBattleSC fight{
        .teams = {{.players = {game.Make(game.player.info.id, {0})}}, {.players = {game.Make(guest.info.id, {20})}}}};
    for (const bool isBeaten : {false, true}) {
        const std::string name = isBeaten ? "second" : "first";
        BeginFight(game.server, name, fight);
        TcpLcClient lines[2];
        const auto say = [&](TcpLcClient& line, const AnyRequest& what) {
            line.Send(what);
            CHECK(Eventually([&] { return line.Receive().has_value(); }));
        };
        for (TcpLcClient& line : lines) {
            line.Connect("127.0.0.1", game.server.GetFightPort());
            Player& player = &line == lines ? game.player : guest;
            say(line, PVPLoginCS{.token = game.server.MakeFightToken(player, name)});
            line.Send(PVPReadyCS{.isReady = true});
        }
        for (TcpLcClient& line : lines) CHECK(Eventually([&] { return line.Receive().has_value(); }));
        const CreatureId card = fight.teams[1].players[0].defCards[0].id;
        say(lines[1], PVPActionCS{.selfState = {{.cardId = card, .hp = isBeaten ? 0 : 9}}});
        for (TcpLcClient& line : lines) say(line, PVPBattleEndCS{.result = 1});
        CHECK_EQ(game.GetSeason(game.player, REAL).wins, int(isBeaten));
        CHECK_EQ(game.GetSeason(guest, REAL).wins, 0);
    }
}

TEST("The server knows a bot's creature on the field from clients that only report the health of the team") {
    SeveralPlayersFight game;
    const PVPGetBattleSC fight{
        .teams = {{.players = {game.Make(game.player.info.id, {0, 10, 20, 30, 40, 50, 60, 70, 80})}},
                  {.players = {game.Make(900001, {0, 10, 20, 30, 40, 50, 60, 70, 80})}}}};
    BeginFight(game.server, "peak", fight, PEAK);
    TcpLcClient line;
    std::optional<MsgNode> heard;
    const auto say = [&](const AnyRequest& what, int answer) {
        line.Send(what);
        CHECK(Eventually([&] { return (heard = line.Receive()) && heard->msgType == answer; }));
    };
    line.Connect("127.0.0.1", game.server.GetFightPort());
    say(PVPLoginCS{.token = game.server.MakeFightToken(game.player, "peak")}, PVPLoginSC::MESSAGE);
    const auto& theirs = fight.teams[1].players[0].defCards;
    // Returns what the bot does if its creatures of this round have this health.
    const auto decide = [&](PVPActionCS decision, size_t round, std::array<int, 3> health) {
        for (size_t i = 0; i < health.size(); ++i)
            decision.targetState.push_back({.cardId = theirs[round * health.size() + i].id, .hp = health[i]});
        say(decision, PVPRoundActionsSC::MESSAGE);
        return heard->Read<PVPRoundActionsSC>().actions.at(1);
    };
    const PVPActionCS replacement{.type = XwBattleActionType::CHANGE_VN, .skillId = -2},
        move{.type = XwBattleActionType::USE_SKILL};
    const auto knows = [&](size_t creature, const PVPAction& action) {
        return action.type == XwBattleActionType::USE_SKILL &&
               std::ranges::count(theirs[creature].skills, action.skillId, &Skill::skillId) > 0;
    };
    CHECK_EQ(decide(replacement, 0, {0, 9, 9}).cardId, theirs[1].id);
    CHECK(knows(1, decide(move, 0, {0, 9, 9})));
    CHECK_EQ(decide(replacement, 0, {0, 9, 0}).cardId, theirs[1].id);  // a move had brought the third one
    CHECK(knows(3, decide(move, 1, {9, 9, 9})));
    CHECK_EQ(decide(replacement, 1, {0, 9, 0}).cardId, theirs[4].id);
    line.Close();
    CHECK(Eventually([&] { return game.GetSeason(game.player, PEAK).fights == 1; }));
}

TEST("A fight of two against two is the same on every client") {
    SeveralPlayersFight game;
    const int own = game.player.info.id;
    const PVPGetBattleSC fight{
        .teams = {{.players = {game.Make(own, {10, 40, 20}), game.Make(900001, {0, 31, 50})}},
                  {.players = {game.Make(900002, {60, 70, 80}), game.Make(900003, {90, 100, 110})}}}};
    game.Play(fight, TEAM);
    const auto turns = game.log->turns;
    const auto actions = game.log->actions;
    CHECK(turns.size() > 3);
    for (const int view : {1, 2}) {  // the teammate's client, and an opponent's
        auto info = Describe(XwInstanceType::E_PVP_MULTY, view + 1);
        info.m_teamPVpPlayerList = fight.teams;
        if (view > 1) std::swap(info.m_teamPVpPlayerList[0], info.m_teamPVpPlayerList[1]);
        CHECK_EQ(game.Replay<XwTeamPvpEntityMgr>(info, actions), turns);
    }
}

TEST("In a fight of two against two, the smoke of a fainted creature rises on its own side") {
    static std::map<int, bool> s_isLeft;  // by position of the creature
    SeveralPlayersFight game;
    Messenger::AddListener(
        XwMacro::CST_BATTLE_TURN_START, Callback<int>(game.log.get(), [](int) {
            const auto& eye = XwMainCameraController::self;
            for (const auto& who : Data::GetFightingEntityList()) {
                eye->EndEffects();
                who->m_view->MarkDeparture();
                const auto smoke = eye->m_mainCamera->GetObject().GetAllBelow<XwGOKillSelf>().back();
                const Vec3 place = smoke->GetObject().GetBelow<KitParticles>()->GetObject().GetPosition();
                s_isLeft[who->m_playerEntity->m_posIndex] = eye->m_mainCamera->WorldToViewport(place).x < 0.5f;
            }
        }));
    game.Play({.teams = {{.players = {game.Make(game.player.info.id, {0}), game.Make(900001, {0})}},
                         {.players = {game.Make(900002, {0}), game.Make(900003, {0})}}}},
              TEAM);
    CHECK(s_isLeft == std::map<int, bool>{{1, true}, {2, true}, {3, false}, {4, false}});
}

TEST("A fainted creature is out of the next turn, whenever a client receives the decisions for it") {
    enum { BUMP = 400200001, BEATEN = 3, OTHER = 4 };
    SeveralPlayersFight game;
    auto info = Describe(XwInstanceType::E_PVP_MULTY, 1);
    info.m_teamPVpPlayerList = {{}, {}};
    for (int seat = 1; seat <= OTHER; ++seat) {
        PVPPlayer player = game.Make(900000 + seat, {0});
        Card& card = player.defCards[0];
        card.skills = {{.skillId = BUMP, .level = 1, .pp = 99, .using_ = true}};
        if (seat == BEATEN) {
            card.level = 3;
            card.characteristicId = XwCharacteristicMgr::Characteristic::BugsZone;
        }
        info.m_teamPVpPlayerList[seat >= BEATEN].players.push_back(player);
    }
    std::vector<PVPRoundActionsSC> lists;
    for (int turn = 1; turn < 40; ++turn) {
        PVPRoundActionsSC moves, end;
        for (int seat = 1; seat <= OTHER; ++seat) {
            const int target = seat >= BEATEN ? 1 : turn == 1 ? BEATEN : OTHER;
            if (turn > 1 || seat == 1)  // in the first turn, only seat 1 acts
                moves.actions.push_back({.type = XwBattleActionType::USE_SKILL,
                                         .actionBattleIndex = seat,
                                         .skillId = BUMP,
                                         .targetBattleIndexes = {target}});
            end.actions.push_back({.type = XwBattleActionType::TURN_END, .actionBattleIndex = seat});
        }
        lists.push_back(moves);
        lists.push_back(end);
    }
    constexpr float PAUSE = 30;  // seconds, longer than a turn
    CHECK_EQ(game.Replay<XwTeamPvpEntityMgr>(info, lists), game.Replay<XwTeamPvpEntityMgr>(info, lists, PAUSE));
}

TEST("The countdown of PerishSong counts the teammate's creature as one of the player's side") {
    constexpr int SONG = XwSkillInfo::SkillId::PerishSong;
    SeveralPlayersFight game;
    auto info = Describe(XwInstanceType::E_PVP_MULTY, 1);
    info.m_teamPVpPlayerList = {{}, {}};
    PVPRoundActionsSC moves, end;
    moves.actions = {{.type = XwBattleActionType::USE_SKILL, .actionBattleIndex = 1, .skillId = SONG}};
    for (int seat = 1; seat <= 4; ++seat) {
        PVPPlayer player = game.Make(900000 + seat, {0});
        player.defCards[0].skills = {{.skillId = SONG, .level = 1, .pp = 9, .using_ = true}};
        info.m_teamPVpPlayerList[seat > 2].players.push_back(player);
        moves.actions[0].targetBattleIndexes.push_back(seat);
        end.actions.push_back({.type = XwBattleActionType::TURN_END, .actionBattleIndex = seat});
    }
    game.Replay<XwTeamPvpEntityMgr>(info, {moves, end, moves, end, moves, end, moves, end});
    const std::string name = XwCharacterDataMgr::GetNameByCard(info.m_teamPVpPlayerList[0].players[0].defCards[0]);
    for (const char* side : {"BATTLE_YOURS", "BATTLE_THEIRS"})
        CHECK_EQ(std::ranges::count(game.log->report, Text("BATTLE_DLG_BUFFER_21", name, 1, Text(side))), 2, side);
}

TEST("Players of a pair choose the target of a move, but not that of a delayed attack") {
    constexpr int BUMP = 400200001, LATER = XwSkillInfo::SkillId::FutureSight;
    SeveralPlayersFight game;
    Data::m_currInstanceInfo = Describe(XwInstanceType::E_PVP_MULTY, 1);
    Data::m_currInstanceInfo.m_teamPVpPlayerList = {{}, {}};
    for (int seat = 1; seat <= 4; ++seat) {
        PVPPlayer player = game.Make(900000 + seat, {0});
        player.defCards[0].skills = {{.skillId = BUMP, .level = 1, .pp = 9, .using_ = true},
                                     {.skillId = LATER, .level = 1, .pp = 9, .using_ = true}};
        Data::m_currInstanceInfo.m_teamPVpPlayerList[seat > 2].players.push_back(player);
    }
    Data::now = {};
    const Ref<Object> root = Object::Create("Fight");
    auto& fight = root->Add<XwTeamPvpEntityMgr>();
    fight.m_characterLayer = Object::Create("Layer", root);
    Engine::Frame(0.1f);
    Replies::Dispatch({.msgType = PVPReadySC::MESSAGE});
    for (int frame = 0; !fight.IsAsking() && frame < 600; ++frame) Engine::Frame(0.1f);
    XwCharacterEntity& own = *Data::GetSelfPlayerEntity()->m_currEntityList.at(0);
    for (const int move : {BUMP, LATER}) {
        own.SetBattleActionInfo(XwBattleActionType::USE_SKILL, own.GetSkillInfoById(move));
        Messenger::Broadcast(XwMacro::CST_BATTLE_DO_MANUAL_SKILL, own);
        CHECK_EQ(fight.IsAsking(), move == BUMP, move);
    }
    Destroy(root);
}

TEST("Creatures that have used up their moves struggle, so that fights of several end") {
    SeveralPlayersFight game;
    PVPGetBattleSC fight{.teams = {{.players = {game.Make(game.player.info.id, {0}), game.Make(900001, {0})}},
                                   {.players = {game.Make(900002, {0}), game.Make(900003, {0})}}}};
    for (PVPTeam& team : fight.teams)
        for (PVPPlayer& player : team.players)
            player.defCards[0].skills = {{.skillId = XwSkillInfo::SkillId::Rest, .using_ = true}};
    game.Play(fight, TEAM);
    CHECK(game.log->turns.size() < 40, game.log->turns.size());
}

TEST("The server plays creatures with the moves that they use in fights, not all that they know") {
    constexpr int UNUSED_MOVE = XwSkillInfo::SkillId::Rest;
    SeveralPlayersFight game;
    PVPGetBattleSC fight{.teams = {{.players = {game.Make(game.player.info.id, {0}), game.Make(900001, {0})}},
                                   {.players = {game.Make(900002, {0}), game.Make(900003, {0})}}}};
    for (PVPTeam& team : fight.teams)
        for (PVPPlayer& player : team.players) player.defCards[0].skills.push_back({.skillId = UNUSED_MOVE});
    game.Play(fight, TEAM);
    for (const PVPRoundActionsSC& turn : game.log->actions)
        for (const PVPAction& action : turn.actions) CHECK(action.skillId != UNUSED_MOVE);
}

TEST("Creatures without a player's choice attack both opponents, each with the move that suits it") {
    enum { PUNCH = 400200005, SPLASH = 400200030, LEAP = 400100084 };  // LEAP takes two turns
    enum { BEASTS = 3, TORTOISES = 4 };                                // battle indices of the opponents
    SeveralPlayersFight game;
    // Each side decides some 40 times, so that no target is missing by chance.
    const auto fight = [&](std::initializer_list<int> moves) {
        constexpr int FIGHTS = 5;
        auto info = Describe(XwInstanceType::E_PVE_DOUBLE, 1);
        info.m_seed = 0;  // without another client
        info.m_npcInfo = XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO).at(0);
        info.m_Difficulty = 1;
        Card card = MakeCreature(game.server, Named::LEAFWRAP, 10);
        card.skills.clear();
        for (const int move : moves) card.skills.push_back({.skillId = move, .level = 1, .pp = 99, .using_ = true});
        info.m_playerCardList.assign(3, std::make_shared<Card>(card));
        info.m_pvePlayerList = {{.playerId = 900001, .name = "石榴", .defCards = {card, card, card}}};
        game.log->choices.clear();
        for (int i = 0; i < FIGHTS; ++i) game.Replay<XwTeamPveMgr>(info, {});
        return game.log->choices;
    };
    auto choices = fight({PUNCH, SPLASH});
    for (const int player : {1, 2}) {
        for (const int opponent : {BEASTS, TORTOISES}) {
            CHECK(std::ranges::count(choices[player], opponent, &FightRecorder::Choice::target), player, opponent);
            CHECK(std::ranges::count(choices[opponent], player, &FightRecorder::Choice::target), player, opponent);
        }
        for (const auto& choice : choices[player]) CHECK_EQ(choice.move, choice.target == BEASTS ? PUNCH : SPLASH);
    }
    choices = fight({LEAP});
    for (const int player : {1, 2}) {
        int kept = 0;
        for (size_t i = 1; i < choices[player].size(); ++i)
            if (choices[player][i].mustKeepTarget) {
                CHECK_EQ(choices[player][i].target, choices[player][i - 1].target);
                ++kept;
            }
        CHECK(kept > 5, player, kept);
    }
}

TEST("Two players can beat every boss in the valley for two as soon as it opens") {
    SeveralPlayersFight game;
    const int level = GetOpeningLevel(SystemType::E_DOUBLE_DUP);
    // About the team of a player who has just reached that level.
    const std::pair<SpeciesId, int> team[] = {{Named::LEAFWRAP, level},
                                              {Named::DEWHOOK, level},
                                              {Named::FINCH, level - 1},
                                              {Named::BURRBALL, level - 2},
                                              {Named::DEWHOOK, level - 3}};
    for (const XwLocalNpc* boss : XwCreateTeamPanel::GetBosses(Named::VALLEY_FOR_TWO)) {
        auto info = Describe(XwInstanceType::E_PVE_DOUBLE, 1);
        info.m_seed = 0;  // without another client
        info.m_id = boss->m_id;
        info.m_npcInfo = boss;
        info.m_Difficulty = 1;
        PVPPlayer friendly{.playerId = 900001, .name = "石榴"};
        for (const auto& [species, itsLevel] : team) {
            friendly.defCards.push_back(MakeCreature(game.server, species, itsLevel));
            info.m_playerCardList.push_back(std::make_shared<Card>(MakeCreature(game.server, species, itsLevel)));
        }
        info.m_pvePlayerList = {friendly};
        // Targets are random, and here the players don't even choose theirs. So they may need several attempts.
        constexpr int ATTEMPTS = 10;
        bool isWon = false;
        for (int i = 0; i < ATTEMPTS && !isWon; ++i) {
            game.Replay<XwTeamPveMgr>(info, {});
            isWon = !game.log->isLost;
        }
        CHECK(isWon, boss->m_name);
    }
}

TEST("In a fight in the valley for two, the client plays all others and reports the result") {
    constexpr int NPC_WITH_TEAM = 110300101 + 200;
    constexpr float VICTORY_MUSIC = 0.2f;
    static int s_npc, s_won;
    SeveralPlayersFight game;
    Files::Write("/AssetBundles/Sounds/SoundEffect/UI/VNP_Music_Battle_NpcWin.assetbundle", FlatWav(60, VICTORY_MUSIC));
    game.server.NextReply(DoubleZoneChallengeFinishSC{.reward = {{.itemId = Named::ORE, .itemCount = 3}}, .win = true},
                          DoubleZoneChallengeFinishCS::MESSAGE);
    Messenger::AddListener(XwMacro::E_TEAM_PVE_BATTLE_FINISH,
                           Callback<int, bool>(game.log.get(), [](int npc, bool won) {
                               s_npc = npc;
                               s_won = won;
                           }));
    auto info = Describe(XwInstanceType::E_PVE_DOUBLE, 1);
    info.m_id = NPC_WITH_TEAM;
    info.m_npcInfo = XwSceneDataMgr::GetNpcInfo(NPC_WITH_TEAM);
    info.m_Difficulty = 1;
    for (const Card& card : game.Make(0, {10, 40, 20}).defCards)
        info.m_playerCardList.push_back(std::make_shared<Card>(card));
    info.m_pvePlayerList = {game.Make(900001, {0, 31, 50})};
    XwTeamsData::SetOldTeamCardList({info.m_playerCardList[0]});  // left over from the previous fight
    XwInstanceItem::GoBattle(info);
    CHECK(Eventually([&] { return game.log->isOver; },
                     [&] {
                         game.Frames(5);
                         LetTimeRunOut();
                     }));
    game.Settle();
    CHECK_EQ(game.server.Count(DoubleZoneChallengeFinishCS::MESSAGE), 1);
    game.Until([&] { return game.ShowsText("BATTLE_RS_BACK"); });
    constexpr float HALF_A_HIGH_SCREEN = 480;
    for (const auto& panel : Engine::FindAll<XwBattleHpBar>()) {  // those of the beaten opponents, at the top, are gone
        const Object& object = panel->GetObject();
        const float y = object.GetLocalPosition().y + object.GetParent()->GetLocalPosition().y;
        CHECK(y < 0 || y > HALF_A_HIGH_SCREEN, y);
    }
    CHECK_EQ(Engine::FindAll<XwUICharacterBattleResultSlot>().size(), info.m_playerCardList.size());
    XwSoundMgr::StopWeatherBgMusic();
    CHECK_EQ(GetLevelAfter(10), VICTORY_MUSIC);
    game.TapText("BATTLE_RS_BACK");
    CHECK(game.Until([&] { return s_npc == NPC_WITH_TEAM; }));
    CHECK(s_won);
    CHECK(XwBattleDataMgr::m_battleRewardList.empty());  // must not be shown after the next fight
}
