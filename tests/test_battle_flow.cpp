// Whole battles, from start to end.
#include "BattleSim.h"
#include "BattleView.h"
#include "Bots.h"
#include "Creatures.h"
#include "Engine.h"
#include "Format.h"
#include "Messenger.h"
#include "MsgNode.h"
#include "NetView.h"
#include "NpcType.h"
#include "OnReply.h"
#include "RandomStream.h"
#include "SampleCreatures.h"
#include "SharedTables.h"
#include "Sound.h"
#include "Tables.h"
#include "Test.h"
#include "TestServer.h"
#include "Texts.h"
#include "XwBattleEntityManager.h"
#include "XwCharacterBuffer.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwConfig.h"
#include "XwFieldBufferMgr.h"
#include "XwInstanceItem.h"
#include "XwSceneDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwSoundMgr.h"
#include "XwVNElementType.h"
#include "ability_tables.h"
#include "live_fight.h"
#include "move_tables.h"
#include "named_people.h"
#include "npc_tables.h"
#include "property_root.h"
#include "scene_root.h"
#include "skill_root.h"

namespace {

constexpr int SPECIES = 170100000, FAMILY = 10;
constexpr SpeciesId LEAFWRAP = SPECIES + 1011, BURRBALL = SPECIES + 1041, CONETAIL = SPECIES + 1071,
                    DIMBOWL = SPECIES + 1111;

struct Tables {
    Tables() { ConfigTables::InvalidateAll(); }
};

std::vector<Card> Team(int first, int level, int size) {
    std::vector<Card> team;
    for (int i = 0; i < size; ++i) team.push_back(SampleCreature(SpeciesId(first + FAMILY * i), level));
    return team;
}

// A creature with the values that the server gives to new ones.
Card Companion(SpeciesId species, int level, int number) {
    Card card = SampleCreature(species, level);
    card.personalityId = 1 + number % 10;
    for (Ability& value : card.individualAbility) value.value = 25;
    card.hp = XwCharacterDataMgr::GetCharacterAbility(card).m_hp;
    return card;
}

// A live fight of two players, as both clients play it from the server's messages.
struct LiveFight {
    const std::vector<Card>&first, &second;  // teams of seats 1 and 2
    const std::vector<PVPRoundActionsSC>& lists;
    bool isOnPeak = false;

    struct Seen {
        Strings turns;  // hash of the state at the end of each turn
        BattleSim::End end;
    };
    Seen Watch(int seat) const {
        XwInstanceItem::Info info;
        info.m_type = XwInstanceType::E_REAL_PVP;
        info.m_isFullHpAndState = info.m_isTeamRoundBattle = isOnPeak;
        info.m_playerStandPos = seat;
        info.m_opponentStandPos = 3 - seat;
        for (const Card& card : seat == 1 ? first : second)
            info.m_playerCardList.push_back(std::make_shared<Card>(card));
        for (const Card& card : seat == 1 ? second : first) info.AddEnemy(card);
        BattleSim sim(std::move(info), 11);
        Replies::Dispatch({.msgType = PVPReadySC::MESSAGE});
        for (const auto& list : lists)
            Replies::Dispatch({.msgType = PVPRoundActionsSC::MESSAGE, .msg = rec::Encode(list)});
        Seen seen{.turns = {}, .end = sim.Run()};
        for (const std::string& entry : sim.log)
            if (const size_t at = entry.find(" is over: "); at != entry.npos) seen.turns.push_back(entry.substr(at));
        return seen;
    }
};

}  // namespace

TEST("A battle is the same at every frame rate and speed") {
    const Tables tables;
    const auto own = Team(LEAFWRAP, 24, 6), others = Team(CONETAIL, 24, 6);
    const auto play = [&](float frame, float speed) {
        Time::SetScale(speed);
        BattleSim sim(own, others, 11);
        sim.frame = frame;
        sim.commands = {{.tick = 0, .move = 0}, {.tick = 1000, .switchTo = 3}};
        const auto end = sim.Run();
        Time::SetScale(1);
        CHECK(end == BattleSim::WON || end == BattleSim::LOST);
        CHECK(sim.turns > 12);
        return sim.log;
    };
    const auto log = play(0.1f, 1);
    CHECK(play(1 / 60.f, 1) == log);
    CHECK(play(1 / 30.f, 1.5f) == log);
    CHECK(play(1 / 45.f, 2) == log);
}

// All widgets, pictures and animations of the engine are components whose names begin with "Kit", and every window and
// figure consists of them.
TEST("A whole fight is computed without a figure, a picture, a sound or a window") {
    const Tables tables;
    BattleView::current = {};
    NetView::current = {};
    Object::Create("Sound").Add<XwSoundMgr>();
    static std::set<std::string> shown;
    Engine::RunEveryFrame(Engine::Phase::Contacts, [] {  // also in every tick
        for (const auto& component : Engine::FindAll<Component>())
            if (const std::string& name = component->GetType().name; name.starts_with("Kit")) shown.insert(name);
    });
    BattleSim sim(Team(LEAFWRAP, 24, 6), Team(CONETAIL, 24, 6), 11);
    sim.play = BattleSim::AT_RANDOM;  // also switches creatures
    const auto end = sim.Run();
    CHECK(end == BattleSim::WON || end == BattleSim::LOST);
    CHECK_EQ(shown, std::set<std::string>());
    CHECK(std::ranges::all_of(Sound::Step(1), [](float sample) { return sample == 0; }));
}

// Update the two expected results after an intended change of a rule, a move or a creature. Nothing else may change
// them: no other compiler, optimisation level or machine.
TEST("Recorded battles of every kind still have the same result") {
    const Tables tables;
    const auto play = [](int kind) {
        XwInstanceItem::Info info;
        info.m_type = kind;
        for (int i = 0; i < 2; ++i) {
            Card own = Companion(SpeciesId(LEAFWRAP + FAMILY * i), 20, i);
            Card other = Companion(SpeciesId(CONETAIL + FAMILY * i), 20, i + 2);
            own.gender = other.gender = 1;
            info.m_playerCardList.push_back(std::make_shared<Card>(own));
            info.AddEnemy(other);
        }
        BattleSim sim(std::move(info), 11);
        sim.commands = {{.tick = 0, .move = 1}, {.tick = 1000, .switchTo = 1}};
        const BattleSim::End end = sim.Run();
        return Format("{0} in {1} turns, {2}", end == BattleSim::WON ? "won" : "lost", sim.turns,
                      BattleSim::HashState());
    };
    using Kind = XwInstanceType;
    for (const int clever : {Kind::E_TYPE_NORMAL, Kind::E_PVP, Kind::E_CHAMPION})
        CHECK_EQ(play(clever), "lost in 5 turns, 11656049539744644059", clever);
    for (const int simple : {Kind::E_TYPE_NPC, Kind::E_TYPE_DRAGON_CORRIDOR, Kind::E_TYPE_MYTHICAL, Kind::E_TYPE_GUILD,
                             Kind::E_PLUNDER, Kind::E_PLUNDER_FIGHT_BACK, Kind::E_STAR_PALACE, Kind::E_SAFARI_TYPE,
                             Kind::E_UNION_PVE, Kind::E_MINE_FIGHT, Kind::E_TREASURE_BATTLE, Kind::E_HOMELAND_BOSS})
        CHECK_EQ(play(simple), "lost in 5 turns, 7457639326343235939", simple);
}

namespace {

constexpr int FIGHTS = 100, STARTERS = 3;

// Returns how many of 100 fights against an NPC are won with each of the three first creatures, which the server makes.
std::array<int, STARTERS> CountWins(TestServer& server, const XwLocalNpc& npc, int level, int companions,
                                    BattleSim::Play play) {
    std::array<int, STARTERS> wins{};
    for (int i = 0; i < FIGHTS * STARTERS; ++i) {
        XwInstanceItem::Info info;
        info.m_type = XwInstanceType::E_TYPE_NPC;
        info.m_npcInfo = &npc;
        for (const int enemy : npc.m_petList) info.AddEnemy(enemy);
        const SpeciesId team[] = {SpeciesId(LEAFWRAP + FAMILY * (i % STARTERS)), BURRBALL, DIMBOWL};
        for (int k = 0; k <= companions; ++k) {
            Card card = MakeCreature(server, team[k], level - (k ? 2 : 0));
            card.personalityId = 1 + i / STARTERS % 10;
            info.m_playerCardList.push_back(std::make_shared<Card>(card));
        }
        BattleSim sim(std::move(info), i + 1);
        sim.keepsLog = false;
        sim.play = play;
        const BattleSim::End end = sim.Run();
        CHECK(end == BattleSim::WON || end == BattleSim::LOST);
        wins[size_t(i % STARTERS)] += end == BattleSim::WON;
    }
    return wins;
}

}  // namespace

// Each fight takes place at the level at which players reach it who follow the story and only look for a few creatures
// in between.
TEST("New players win their first fight almost always, and most of the story fights after it") {
    constexpr int MIN_FIRST_FIGHT_WINS = 95;  // %
    const Tables tables;
    TestServer server;
    for (const BattleSim::Play play : {BattleSim::HIGHEST_DAMAGE, BattleSim::AUTOMATIC, BattleSim::AT_RANDOM}) {
        const auto wins = CountWins(server, *XwSceneDataMgr::GetNpcInfo(Named::A_DOU), 5, 0, play);
        printf("阿豆  %d %d %d %%\n", wins[0], wins[1], wins[2]);
        for (const int won : wins) CHECK(won >= MIN_FIRST_FIGHT_WINS, play, won);
    }
    struct Person {
        int id, level, companions;
    };
    for (const Person& person :
         {Person{Named::XIAO_MAN, 7, 1}, Person{Named::SUIZI, 8, 1}, Person{Named::DA_JIANG, 10, 2},
          Person{Named::SHEN_DU, 11, 2}, Person{Named::FANG_FANG, 12, 2}}) {
        const XwLocalNpc& npc = *XwSceneDataMgr::GetNpcInfo(person.id);
        const auto wins = CountWins(server, npc, person.level, person.companions, BattleSim::HIGHEST_DAMAGE);
        printf("%s  %d %d %d %%\n", npc.m_name.c_str(), wins[0], wins[1], wins[2]);
        for (const int won : wins) CHECK(won > FIGHTS / 2, npc.m_name, won);
    }
}

namespace {

// Checks at the end of each turn what the story tells players about the tricks of its opponents.
struct TrickCheck {
    int screened = 0;  // turns in which the opponent was behind a screen
    int reversed = 0;  // turns for which the order has been reversed
    int restored = 0;  // how often it has been restored

    TrickCheck() { Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, this, &TrickCheck::OnTurnEnd); }
    ~TrickCheck() { Messenger::RemoveListener(XwMacro::CST_BATTLE_TURN_END, this, &TrickCheck::OnTurnEnd); }
    void OnTurnEnd(int) {
        using Field = XwFieldBufferMgr;
        constexpr int REVERSED_TURNS = 4;  // after the turn in which it begins
        const Ref<XwCharacterEntity> opponent = XwBattleEntityManager::m_staCurrEnemyEntity;
        if (Field::Instance->IsExistBuffer(Field::XwFieldBuffer_TrickRoom)) ++reversed;
        else if (const int turns = std::exchange(reversed, 0)) {
            CHECK(turns >= REVERSED_TURNS, turns);
            ++restored;
        }
        if (!opponent || opponent->IsDead()) return;
        const int side = opponent->GetBattleIndex();
        const bool hasWall = Field::Instance->IsFindBuffer(side, Field::XwFieldBuffer_Reflect);
        const bool hasCurtain = Field::Instance->IsFindBuffer(side, Field::XwFieldBuffer_LightScreen);
        if (hasWall == hasCurtain) return;
        const auto guard = opponent->GetCurrPhysicalDefend() * (hasWall ? 2 : 1);
        const auto resolve = opponent->GetCurrMagicalDefend() * (hasCurtain ? 2 : 1);
        CHECK((guard > resolve) == hasWall, opponent->m_characterName, guard, resolve);
        ++screened;
    }
};

}  // namespace

TEST("Story opponents behind a screen are weak to the other moves, and don't end a reversed order early") {
    constexpr int FIGHTS_EACH = 4;
    const Tables tables;
    TestServer server;
    TrickCheck tricks;
    for (const XwLocalNpc& npc : GetTable<XwLocalSceneInfo>("scene").m_NpcList) {
        if (npc.m_type != NpcType::NpcType_Battle || npc.m_isNewAI) continue;
        for (int i = 0; i < FIGHTS_EACH; ++i) {
            XwInstanceItem::Info info{.m_type = XwInstanceType::E_TYPE_NPC, .m_npcInfo = &npc};
            for (const int enemy : npc.m_petList) info.AddEnemy(enemy);
            const int level = info.m_enemyList.back()->level;
            for (const SpeciesId first : {LEAFWRAP, BURRBALL, CONETAIL, DIMBOWL})
                info.m_playerCardList.push_back(
                    std::make_shared<Card>(MakeCreature(server, GrownForm(first, level), level)));
            BattleSim sim(std::move(info), i + 1);
            sim.keepsLog = false;
            sim.Run();
            tricks.reversed = 0;
        }
    }
    CHECK(tricks.screened > 0 && tricks.restored > 0, tricks.screened, tricks.restored);
}

TEST("Battles end, whatever moves and abilities the creatures have") {
    constexpr int BATTLES = 300, SIZE = 3, MAX_TICKS = 1800 * 120;  // ticks, half an hour
    const Tables tables;
    RandomStream dice(5);
    const auto pick = [&](const auto& rows) -> const auto& { return rows[size_t(dice.Range(0, int(rows.size())))]; };
    const auto team = [&] {
        std::vector<Card> all;
        for (int k = 0; k < SIZE; ++k) {
            Card card = SampleCreature(pick(XwCharacterDataMgr::GetLocalCharacterList()).m_id, dice.Range(5, 60));
            card.characteristicId = pick(SharedTables::Property->m_VnAbilityList).m_vnAbilityId;
            card.skills.clear();
            while (card.skills.size() < 4) {
                const XwLocalActiveSkillInfo& move = pick(XwSkillDataMgr::m_data->m_activeSkillList);
                if (std::ranges::count(card.skills, move.m_id, &Skill::skillId)) continue;  // no move twice
                const int place = int(card.skills.size());
                card.skills.push_back({.skillId = move.m_id, .pp = move.m_ppVal, .using_ = true, .order = place});
            }
            all.push_back(card);
        }
        return all;
    };
    for (int i = 0; i < BATTLES; ++i) {
        const auto own = team(), others = team();
        BattleSim sim(own, others, i + 1);
        sim.maxTicks = MAX_TICKS;
        const BattleSim::End end = sim.Run();
        CHECK(end == BattleSim::WON || end == BattleSim::LOST, i, sim.turns, sim.log.back());
    }
}

TEST("Abilities act at every moment of a fight") {
    const Tables tables;
    enum { BUMP = 400200001, MUMBLE = 400200057, NUMBING = 400200066, CRACKLE = 400200037 };
    struct Case {
        const char* when;
        int ability;
        const char* line;
        int own = BUMP, theirs = BUMP;
    };
    for (const Case& c : {Case{"it enters the field", 400500034, "BATTLE_COPIES_ABILITY"},
                          {"another creature enters the field", 400501056, "BATTLE_WAY_IS_BLOCKED"},
                          {"a turn begins", 400501094, "BATTLE_SMELLS_THE_GRASS"},
                          {"before a move", 400500158, "BATTLE_PRANKS_GO_FIRST", MUMBLE},
                          {"a hit arrives", 400500030, "BATTLE_DRAWS_THUNDER", BUMP, CRACKLE},
                          {"a status takes hold", 400500006, "BATTLE_LIMBER_NOT_NUMB", BUMP, NUMBING},
                          {"a turn ends", 400500141, "BATTLE_MOOD_CHANGES"}}) {
        Card own = SampleCreature(BURRBALL, 30), other = SampleCreature(BURRBALL + 1, 30);
        own.characteristicId = c.ability;
        other.characteristicId = 400500023;
        own.skills = {{.skillId = c.own, .pp = 9, .using_ = true}};
        other.skills = {{.skillId = c.theirs, .pp = 9, .using_ = true}};
        BattleSim sim({own}, {other}, 1);
        sim.Run();
        const std::string owner = XwCharacterDataMgr::GetNameByCard(own),
                          enemy = XwCharacterDataMgr::GetNameByCard(other);
        const auto told = [&](const std::string& said) {
            return std::ranges::any_of(sim.log, [&](const std::string& entry) { return entry.ends_with(said); });
        };
        CHECK(told(Text(c.line, owner, enemy, "扎手")) || told(Text(c.line, enemy)), c.when);
    }
}

TEST("The countdown of PerishSong names the side, since both may have the same creature") {
    const Tables tables;
    Card card = SampleCreature(BURRBALL, 30);
    card.skills = {{.skillId = 400100200, .pp = 9, .using_ = true}};
    BattleSim sim({card}, {card}, 1);
    sim.Run();
    for (const char* side : {"BATTLE_YOURS", "BATTLE_THEIRS"}) {
        const std::string line = Text("BATTLE_DLG_BUFFER_21", XwCharacterDataMgr::GetNameByCard(card), 1, Text(side));
        CHECK(std::ranges::any_of(sim.log, [&](const std::string& entry) { return entry.ends_with(line); }), side);
    }
}

TEST("After a double knockout, the first new creature's ability also acts on the second") {
    const Tables tables;
    auto own = Team(LEAFWRAP, 30, 3);
    std::vector<Card> others{SampleCreature(BURRBALL, 3), SampleCreature(BURRBALL, 30)};
    own[0].hp = 1;
    own[0].skills = {{.skillId = 400200001, .pp = 9, .using_ = true}};
    others[0].characteristicId = 400500023;  // prickly
    others[1].characteristicId = 400500021;
    BattleSim sim(own, others, 1);
    sim.commands = {{.tick = 0, .move = 0}, {.tick = 0, .switchTo = 2}};
    sim.Run();
    const std::string weaker = Text("BATTLE_ATTACK_DOWN", XwCharacterDataMgr::GetNameByCard(own[2]), 1);
    CHECK(std::ranges::any_of(sim.log, [&](const std::string& entry) { return entry.ends_with(weaker); }));
}

// A poisoned creature with 1 health leaves by the last move of the turn, its own or the opponent's. The poison must not
// defeat it on the way out.
TEST("Effects at the end of a turn act on the new creature, not on the replaced one") {
    const Tables tables;
    enum { BUMP = 400200001, MUMBLE = 400200057, HIT_AND_GO = 400100362, DRIVE_OUT = 400100015 };
    for (const bool isDriven : {false, true}) {
        Card leaving = SampleCreature(BURRBALL, 20), next = SampleCreature(LEAFWRAP, 60);
        Card other = SampleCreature(CONETAIL, isDriven ? 5 : 40);
        leaving.hp = 1;
        leaving.buff = {{.buffId = XwCharacterBuffer::BuffType::Poison}};
        const auto knows = [](Card& card, int move) { card.skills = {{.skillId = move, .pp = 9, .using_ = true}}; };
        knows(leaving, isDriven ? int(MUMBLE) : int(HIT_AND_GO));
        knows(next, BUMP);
        knows(other, isDriven ? int(DRIVE_OUT) : int(MUMBLE));
        BattleSim sim({leaving, next}, {other}, 1);
        sim.commands = {{.tick = 0, .move = 0}};
        CHECK_EQ(sim.Run(), BattleSim::WON, isDriven);
        const auto told = [&](const std::string& said) {
            return std::ranges::any_of(sim.log, [&](const std::string& entry) { return entry.ends_with(said); });
        };
        CHECK(told(Text("BATTLE_GO", XwCharacterDataMgr::GetNameByCard(next))), isDriven);
        CHECK(!told(Text("BATTLE_IS_DOWN", XwCharacterDataMgr::GetNameByCard(leaving))), isDriven);
    }
}

// Download compares the opponents' stats when its creature enters. Those of the previous round must be gone by then.
TEST("In fights on the peak, the next round begins with the same state on both clients") {
    const Tables tables;
    enum { BUMP = 400200001, REPLACEMENT = -2 };
    const auto compare = [](const Card& card) {
        const auto ability = XwCharacterDataMgr::GetCharacterAbility(card);
        return ability.m_physicalDef - ability.m_magicalDef;
    };
    std::vector<Card> strong(4, SampleCreature(LEAFWRAP, 100)), weak;
    for (const auto& species : XwCharacterDataMgr::GetLocalCharacterList())
        weak.push_back(SampleCreature(species.m_id, 20));
    std::ranges::sort(weak, {}, compare);
    const auto isOther = [&](const Card& card) { return compare(card) > 0; };
    // Three with the weaker physical defence, then one with the weaker special defence.
    weak.erase(weak.begin() + 3, std::ranges::find_if(weak, isOther));
    weak.resize(4);
    strong[3].characteristicId = XwCharacteristicMgr::Characteristic::Download;
    int64_t number = 0;
    for (auto* team : {&strong, &weak})
        for (Card& card : *team) {
            card.id = CreatureId(++number);
            card.skills = {{.skillId = BUMP, .pp = 9, .using_ = true}};
        }

    std::vector<PVPRoundActionsSC> lists;
    const auto add = [&](int type, int move, CreatureId comes = 0) {
        lists.push_back({.actions = {{.type = type, .actionBattleIndex = 1, .skillId = move},
                                     {.type = type, .actionBattleIndex = 2, .skillId = move, .cardId = comes}}});
        lists.push_back({.actions = {{.type = XwBattleActionType::TURN_END}}});
    };
    for (size_t fallen = 1; fallen <= weak.size(); ++fallen) {
        add(XwBattleActionType::USE_SKILL, BUMP);
        if (fallen < 3) add(XwBattleActionType::CHANGE_VN, REPLACEMENT, weak[fallen].id);
    }
    const LiveFight fight{strong, weak, lists, true};
    const auto [first, end] = fight.Watch(1);
    const auto [second, otherEnd] = fight.Watch(2);
    CHECK_EQ(second, first);
    CHECK_EQ(end, BattleSim::WON);
    CHECK_EQ(otherEnd, BattleSim::LOST);
}

// Thorns on the ground hurt each creature that enters. The second player's creature falls first, until the last ones.
TEST("If both players lose their last creature at once, both clients agree on the winner") {
    const Tables tables;
    enum { THORNS = 400100196, NO_MOVE = -1 };
    std::vector<Card> first(3, SampleCreature(BURRBALL, 30)), second = first;
    second[0] = SampleCreature(LEAFWRAP, 30);
    int64_t number = 0;
    for (auto* team : {&first, &second})
        for (Card& card : *team) {
            card.id = CreatureId(++number);
            card.skills = {{.skillId = THORNS, .pp = 9, .using_ = true}};
        }
    std::vector<PVPRoundActionsSC> lists;
    const auto add = [&](int type, int move, size_t comes = 0) {
        lists.push_back(
            {.actions = {{.type = type, .actionBattleIndex = 1, .skillId = move, .cardId = first[comes].id},
                         {.type = type, .actionBattleIndex = 2, .skillId = move, .cardId = second[comes].id}}});
        lists.push_back({.actions = {{.type = XwBattleActionType::TURN_END}}});
    };
    for (int layers = 0; layers < 3; ++layers) add(XwBattleActionType::USE_SKILL, THORNS);
    for (const size_t comes : {1, 2, 0, 1, 2, 0, 1, 0, 2}) add(XwBattleActionType::CHANGE_VN, NO_MOVE, comes);
    const LiveFight fight{first, second, lists};
    const BattleSim::End end = fight.Watch(1).end, otherEnd = fight.Watch(2).end;
    CHECK_EQ(end, BattleSim::LOST);  // the first player's last creature fell first
    CHECK_EQ(otherEnd, BattleSim::WON);
}

TEST("No ability only protects from what its creatures' elements already prevent") {
    using enum XwCharacteristicMgr::Characteristic;
    using enum XwVNElementType;
    const Tables tables;
    for (const auto& [ability, element] : {std::pair(Levitate, E_FLYING),
                                           {Limber, E_ELECTRIC},
                                           {Immunity, E_POISON},
                                           {Immunity, E_STEEL},
                                           {MagmaArmor, E_ICE}})
        for (const auto& row : SharedTables::Property->m_XwVnCharacteristicList) {
            const auto needsIt = [&](const auto& species) {
                return species.m_characteristic == row.m_petId && species.m_elementType1 != element &&
                       species.m_elementType2 != element;
            };
            if (row.m_characteristicId == ability)
                CHECK(std::ranges::any_of(XwCharacterDataMgr::GetLocalCharacterList(), needsIt), row.m_petId);
        }
}

TEST("Carried items that react in battle do so") {
    const Tables tables;
    for (const auto& [item, line] : {std::pair{100600011, "BATTLE_DLG_EQ_0019_NEW"},
                                     {100600012, "BATTLE_DLG_EQ_0020_NEW"},
                                     {100600013, "BATTLE_DRINKS_FROM_JUG"},
                                     {100600014, "BATTLE_NEEDLE_NUMBS"},
                                     {100600015, "BATTLE_SMALL_BELL_CHEERS"}}) {
        bool told = false;
        for (int seed = 1; seed <= 12 && !told; ++seed) {
            Card own = SampleCreature(BURRBALL, 30);
            own.equipments = {{.itemId = item, .pos = 2}};
            std::vector<Card> others = Team(CONETAIL, 28, 2);
            for (Card& other : others) other.equipments = own.equipments;  // must not disable the player's
            BattleSim sim({own}, others, seed);
            sim.Run();
            const std::string said = Text(line, XwCharacterDataMgr::GetNameByCard(own));
            told = std::ranges::any_of(sim.log, [&](const std::string& entry) { return entry.ends_with(said); });
        }
        CHECK(told, item);
    }
}
