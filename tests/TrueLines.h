// Holds each line of every fight's report against what has just happened: whoever is said to heal has healed. The test
// driver keeps one for each test, so nobody has to ask for it. TrueLines_table.cpp tells what which line claims.
#pragma once
#include <map>
#include <set>

#include "AbilityLevelType.h"
#include "BattleLine.h"
#include "XwCharacterBuffer.h"

// Something that a line claims.
struct Fact {
    enum What { HEALS, LOSES, FULL, DOWN, RISES, FALLS, HAS, LOST, WEATHER, LEARNS } what;
    int of = 0;           // BattleRules::Stat, BuffType (0: any ailment) or BattleWeatherType
    bool asTold = false;  // by the number in the line
    bool isLate = false;  // the line comes half a second after it
    enum Whom { FIRST, SECOND, OTHER } whom = FIRST;  // of the creatures in the line, or one that isn't the first
};
extern const std::map<std::string_view, std::vector<Fact>> CLAIMS;  // by the key of the line's text
extern const std::vector<std::string_view> CLAIMING;                // a text with one of these words claims something

class TrueLines {
public:
    TrueLines();
    ~TrueLines();

private:
    struct State {
        std::string name;
        int since = 0;  // the step of the first look at it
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
    void HearOfStage(AbilityLevelType, int, XwCharacterEntity& who) { Look(who); }
    void HearOfNewcomer(XwCharacterEntity& who) { Look(who); }
    void Step();
    void Look(XwCharacterEntity& who);
    void LookAround(const BattleLine* line);
    void Judge(const Said& said);
    bool Holds(const Fact& fact, const Said& said, int64_t who) const;

    int m_step = 0;
    int64_t m_fight = 0;  // its seed
    std::map<int64_t, State> m_states;
    std::vector<Change> m_changes;  // of the last second
    std::vector<Said> m_said;
    std::set<std::string> m_failed;
};
