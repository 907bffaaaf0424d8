// Fights against creatures that no server of ours sends. A friend's server may have been modified to stop the game.
#include "BattleLine.h"
#include "BattleSim.h"
#include "Creatures.h"
#include "Fighter.h"
#include "Fuzzer.h"
#include "MsgNode.h"
#include "OnReply.h"
#include "SampleCreatures.h"
#include "Tables.h"
#include "TestLog.h"
#include "Watchdog.h"
#include "World.h"
#include "XwBattleManager.h"
#include "XwCharacterBuffer.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwConfig.h"
#include "XwMatchWindow.h"
#include "XwSkillDataMgr.h"
#include "XwVNElementType.h"
#include "live_fight.h"
#include "live_fight_matching.h"
#include "named_creatures.h"
#include "named_places.h"
#include "skill_root.h"
#include "species_tables.h"
#include "valley_for_two.h"

namespace {

enum : int { BUMP = 400200001, CURSE = 400100182 };

struct Trick {
    const char* name;
    void (*change)(Card& card);
};

const Trick TRICKS[] = {
    {"less than no health", [](Card& card) { card.hpMaxAdd = -2; }},
    {"an ability that asks for the move of a creature that has just fainted",
     [](Card& card) {
         const auto& all = XwCharacterDataMgr::GetLocalCharacterList();
         const auto ghost =
             std::ranges::find(all, int(XwVNElementType::E_GHOST), &XwLocalCharacterInfo::m_elementType1);
         card.cardId = ghost->m_id;
         card.characteristicId = XwCharacteristicMgr::Characteristic::SpiritCapture;
         card.skills = {{.skillId = CURSE, .pp = 9, .using_ = true}};
     }},
    {"a hundred thousand different statuses",
     [](Card& card) {
         for (int i = 0; i < 100'000; ++i) card.buff.push_back({.buffId = 1'000'000 + i});
     }},
    {"hundreds of thousands of moves", [](Card& card) { card.skills.resize(400'000, Skill(card.skills[0])); }},
};

}  // namespace

TEST_EACH("A fight against an absurd creature reaches its end", TRICKS, const Trick& trick) {
    ConfigTables::InvalidateAll();
    Watchdog doing;
    doing(trick.name);
    Card card = SampleCreature(Named::BURRBALL, 30);
    card.skills = {{.skillId = BUMP, .pp = 9, .using_ = true}};
    trick.change(card);
    TestLog log;
    BattleSim sim({card}, {card}, 1);
    const BattleSim::End end = sim.Run();
    CHECK(end == BattleSim::WON || end == BattleSim::LOST, end);
}

TEST("fuzz: fights of creatures with any values, abilities, moves and statuses") {
    ConfigTables::InvalidateAll();
    constexpr int BATTLES = 100, SIZE = 2, MAX_TICKS = 300 * 120;
    constexpr int ABILITIES = 400500001, LAST_ABILITY = XwCharacteristicMgr::Characteristic::MAX;
    const auto& moves = XwSkillDataMgr::m_data->m_activeSkillList;
    const int battles = BATTLES * Fuzzer::GetLength();
    int finished = 0;
    Watchdog doing;
    TestLog log;
    BattleLine::onShown = {};  // lines about abilities that the game doesn't have needn't be true
    for (int i = 0; i < battles; ++i) {
        const uint64_t seed = Fuzzer::GetSeed() + uint64_t(i);
        doing("seed " + std::to_string(seed));
        Fuzzer dice(seed);
        const auto makeTeam = [&] {
            std::vector<Card> team;
            for (int k = 0; k < SIZE; ++k) {
                Card card = SampleCreature(dice.Pick(XwCharacterDataMgr::GetLocalCharacterList()).m_id, 30);
                if (dice.Roll(3) == 0) {
                    const SpeciesId species = card.cardId;
                    card = rec::Decode<Card>(dice.Make(Card::TYPE));
                    card.cardId = species;
                }
                const int first = dice.Roll(2) ? ABILITIES : ABILITIES + 1000;
                card.characteristicId = first + dice.Roll(std::min(250, LAST_ABILITY - first));
                card.skills.clear();
                for (int place = 0; place < 4; ++place)
                    card.skills.push_back({.skillId = dice.Pick(moves).m_id, .pp = 9, .using_ = true, .order = place});
                team.push_back(card);
            }
            return team;
        };
        const auto own = makeTeam(), others = makeTeam();
        BattleSim sim(own, others, int64_t(seed));
        sim.keepsLog = false;
        sim.play = BattleSim::AT_RANDOM;
        sim.maxTicks = MAX_TICKS;
        finished += sim.Run() != BattleSim::STUCK;
    }
    CHECK(finished > battles / 2, finished);  // creatures with absurd health may fight forever
}

namespace {

struct Encounter : FightingGame {
    Encounter() {
        Player& player = server.player;
        player.info.level = 12;
        player.cards = {MakeCreature(server, Named::LEAFWRAP, 12)};
        player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(player.cards[0].id) + ",0,0,0,0,0"}};
        player.Get<World>() = {.area = Named::SOFT_SLOPE};
        StartAgain(IN_THE_GAME);
        Wait(3);
        Settle();
    }
    void StepIntoGrass() {
        constexpr int GRASS = 302;
        XwBattleManager::OnTriggerVN(GRASS);
        WaitFor([] { return InBattle(); });
    }
};

}  // namespace

TEST("A fight that can't be set up is closed, and the next one begins") {
    constexpr int UNKNOWN_SPECIES = 170109999;
    Encounter game;
    const auto closes = [&](const char* what) {
        CHECK(game.WaitFor([] { return !FightingGame::InBattle(); }, 10), what);
    };

    const PlayerId own = game.server.player.info.id;
    const rec::List<Card> strangers = {Card{.cardId = UNKNOWN_SPECIES}};
    TestLog log;
    XwMatchWindow::GoBattle({.teams = {{.players = {{.playerId = own, .defCards = strangers}}}}}, false, false);
    CHECK(FightingGame::InBattle());
    closes("an unknown creature in a live fight");

    game.server.player.Push(DoubleZoneChallengeSC{
        .id = 110380001, .diff = 1, .players = {{.playerId = own, .defCards = strangers}}, .sharedFight = 7});
    game.WaitFor([] { return XwBattleManager::IsBeginning(); });
    game.WaitFor([] { return !XwBattleManager::IsBeginning(); });
    closes("an unknown creature in the valley for two");

    game.StepIntoGrass();
    game.WaitFor([] { return XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->m_isInSelectingSkill; });
}

namespace {

struct LiveTrick {
    const char* name;
    void (*change)(PVPGetBattleSC& fight, PVPRoundActionsSC& decisions);
};

const LiveTrick LIVE_TRICKS[] = {
    {"hundreds of thousands of players",
     [](PVPGetBattleSC& fight, PVPRoundActionsSC&) {
         fight.teams.resize(200);
         for (PVPTeam& team : fight.teams) team.players.resize(MsgNode::MAX_ROWS);
     }},
    {"a player who decides as often as fits into a message",
     [](PVPGetBattleSC&, PVPRoundActionsSC& decisions) {
         decisions.actions.resize(MsgNode::MAX_ROWS, PVPAction(decisions.actions[0]));
     }},
};

}  // namespace

TEST_EACH("A live fight goes on after absurd messages", LIVE_TRICKS, const LiveTrick& trick) {
    Watchdog doing;
    doing("starting");
    Encounter game;
    Card card = SampleCreature(Named::BURRBALL, 30);
    card.skills = {{.skillId = BUMP, .pp = 9, .using_ = true}};
    PVPGetBattleSC fight{.teams = {{}, {}}};
    for (const int seat : {1, 2, 3, 4})
        fight.teams[seat > 2].players.push_back(
            {.playerId = seat == 1 ? game.server.player.info.id : PlayerId(900000 + seat),
             .defCards = {card},
             .battleIndex = seat});
    PVPRoundActionsSC decisions{.actions = {{.type = XwBattleActionType::USE_SKILL,
                                             .actionBattleIndex = 1,
                                             .skillId = BUMP,
                                             .targetBattleIndexes = {3}}}};
    trick.change(fight, decisions);
    doing(trick.name);
    XwMatchWindow::GoTeamPvpBattle(fight);
    game.Wait(1);
    Replies::Dispatch({.msgType = PVPReadySC::MESSAGE});
    for (const PVPRoundActionsSC& message : {decisions, PVPRoundActionsSC()})  // the second one ends the turn
        Replies::Dispatch({.msgType = PVPRoundActionsSC::MESSAGE, .msg = rec::Encode(message)});
    game.WaitFor([] { return XwBattleDataMgr::now.m_staTurnCount == 2 && XwRoyalPvpEntityMgr::m_self->IsAsking(); });

    // In the valley for two, a decision is a text, which may name any number of targets.
    const auto own = XwBattleDataMgr::GetSelfPlayerEntity();
    own->m_targetList.assign(50'000, own->m_battleIndex);
    CHECK_EQ(own->GetTargetEntityList().size(), 4u);
}
