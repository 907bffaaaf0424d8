// Checks each line of the battle report against what has just happened: a creature that is said to heal must have
// gained health. main.cpp creates one for each test, so it covers all fights. TrueLines_table.cpp lists the claims of
// each line.
#pragma once
#include <map>
#include <set>

#include "AbilityLevelType.h"
#include "BattleLine.h"
#include "XwCharacterBuffer.h"

// A claim of a line.
struct Fact {
    enum What { HEALS, LOSES, FULL, DOWN, RISES, FALLS, HAS, LOST, WEATHER, LEARNS } what;
    int of = 0;                  // BattleRules::Stat, BuffType (0: any ailment) or BattleWeatherType
    bool matchesNumber = false;  // the change must equal the number in the line
    bool isLate = false;         // the line appears half a second after the event
    enum Whom { FIRST, SECOND, OTHER } whom = FIRST;  // creature in the line; OTHER: any but the first
};
extern const std::map<std::string_view, std::vector<Fact>> CLAIMS;  // by the line's text key
extern const std::vector<std::string_view> CLAIM_WORDS;             // texts with such a word need an entry in CLAIMS

class TrueLines {
public:
    TrueLines();
    ~TrueLines();

private:
    struct State {
        std::string name;
        int since = 0;  // tick at which it entered
        int64_t hp = 0, full = 0;
        bool isDown = false;
        int stages[8] = {}, ability = 0;
        std::vector<int> statuses;
    };
    struct Change {
        int step;
        int64_t who;
        Fact::What what;
        int of;
        int64_t by;
    };
    struct Said {
        int step, weather;
        BattleLine line;
        const std::vector<Fact>* facts;
    };
    void Hear(const BattleLine& line);
    void HearOfHp(int64_t who);
    void HearOfStage(AbilityLevelType, int, XwCharacterEntity& who) { UpdateState(who); }
    void HearOfNewcomer(XwCharacterEntity& who);
    void Step();
    void UpdateState(XwCharacterEntity& who);
    void UpdateStates(const BattleLine* line);
    void Judge(const Said& said);
    bool IsTrue(const Fact& fact, const Said& said, int64_t who) const;

    int m_step = 0;
    int64_t m_fight = 0;  // seed of the current fight
    std::map<int64_t, State> m_states;
    std::vector<Change> m_changes;  // recent ones
    std::vector<Said> m_said;
    std::set<std::string> m_failed;
};
