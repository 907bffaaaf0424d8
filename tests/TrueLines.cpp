#include "TrueLines.h"

#include "BattleRules.h"
#include "Engine.h"
#include "Messenger.h"
#include "Test.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"

using Data = XwBattleDataMgr;

// In ticks of 1/120 s. A line is checked CHECK_DELAY after it appears; "late" lines appear up to LATE_LINE_WINDOW after
// their event.
static constexpr int CHECK_DELAY = 2, LATE_LINE_WINDOW = 67;

static TrueLines* s_instance = nullptr;

TrueLines::TrueLines() {
    static const bool hears =
        (Engine::RunEveryFrame(Engine::Phase::Contacts, [] { s_instance ? s_instance->Step() : void(); }), true);
    s_instance = hears ? this : nullptr;
    BattleLine::onShown = [this](const BattleLine& line) { Hear(line); };
    Messenger::AddListener(XwMacro::CST_UPDATE_HP, this, &TrueLines::HearOfHp);
    Messenger::AddListener(XwMacro::E_CHARACTER_ABILITY_LEVEL_CHANGE, this, &TrueLines::HearOfStage);
    Messenger::AddListener(XwMacro::BATTLE_SHOW_CHARACTER, this, &TrueLines::HearOfNewcomer);
}
TrueLines::~TrueLines() {
    s_instance = nullptr;
    BattleLine::onShown = nullptr;
    Messenger::RemoveListener(XwMacro::CST_UPDATE_HP, this, &TrueLines::HearOfHp);
    Messenger::RemoveListener(XwMacro::E_CHARACTER_ABILITY_LEVEL_CHANGE, this, &TrueLines::HearOfStage);
    Messenger::RemoveListener(XwMacro::BATTLE_SHOW_CHARACTER, this, &TrueLines::HearOfNewcomer);
}

// ---- Changes in the fight

static Ref<XwCharacterEntity> Find(int64_t id) {
    const Ref<BaseGameEntity> found = id ? BaseGameEntity::GetEntityFromId(id) : nullptr;
    return dynamic_cast<XwCharacterEntity*>(found.get());
}

void TrueLines::HearOfHp(int64_t id) {
    if (const auto who = Find(id)) UpdateState(*who);
}

void TrueLines::HearOfNewcomer(XwCharacterEntity& who) {
    UpdateState(who);
    // An opponent may have lowered its strength while it waited. The line about that appears once it has entered.
    m_states.at(who.GetId()).since = m_step;
}

void TrueLines::UpdateState(XwCharacterEntity& who) {
    if (std::exchange(m_fight, Data::m_currInstanceInfo.m_seed) != Data::m_currInstanceInfo.m_seed) m_states.clear();
    const int64_t id = who.GetId();
    const auto [at, isNew] = m_states.try_emplace(id);
    State& known = at->second;
    const auto note = [&](Fact::What what, int of, int64_t by) {
        if (!isNew && by) m_changes.push_back({m_step, id, what, of, by});
    };
    if (isNew) {
        known.since = m_step;
        known.name = who.m_characterName;
    }
    note(Fact::HEALS, 0, who.GetCurrHp() - std::exchange(known.hp, who.GetCurrHp()));
    known.full = who.GetDefaultHp();
    known.isDown = who.IsDead() || who.m_battleState == XwEntityBattleState::E_DEAD;
    for (int stat = 0; stat < 8; ++stat) {
        const int stage = who.GetStage(BattleRules::Stat(stat));
        note(Fact::RISES, stat, stage - std::exchange(known.stages[stat], stage));
    }
    const int ability = who.m_currCharacteristicId;
    if (std::exchange(known.ability, ability) != ability) note(Fact::LEARNS, ability, 1);
    static std::vector<int> now;
    now.clear();
    for (const auto& status : who.m_buffList)
        if (status) now.push_back(status->m_info.m_buffType);
    if (now == known.statuses) return;
    for (const int type : now)
        if (!std::ranges::count(known.statuses, type)) note(Fact::HAS, type, 1);
    for (const int type : known.statuses)
        if (!std::ranges::count(now, type)) note(Fact::LOST, type, 1);
    known.statuses = now;
}

void TrueLines::UpdateStates(const BattleLine* line) {
    for (const auto& side : Data::now.m_playerEntityList)
        for (const auto& who : side->m_currEntityList)
            if (who) UpdateState(*who);
    if (line)
        for (const int64_t id : {line->first, line->second}) HearOfHp(id);
}

// ---- Lines of the report

void TrueLines::Hear(const BattleLine& line) {
    if (!Data::m_currInstanceInfo.m_seed) return;  // a test of a single rule, without a fight
    UpdateStates(&line);
    static const std::vector<std::string_view> ENDS = {"。", "！", "？", "…", "”"};
    if (std::ranges::none_of(ENDS, [&](std::string_view end) { return line.text.ends_with(end); }) &&
        m_failed.insert(line.key).second)
        test::Fail("report", 0, "a line of the report has no end: " + line.text);
    const auto claims = CLAIMS.find(line.key);
    if (claims != CLAIMS.end() && claims->second[0].what == Fact::FULL)
        m_changes.push_back({m_step, line.first, Fact::FULL, 0, 1});
    // An effect may have saved the creature with 1 health left, and another one may heal it at once.
    if (claims != CLAIMS.end() && claims->second[0].what == Fact::LOSES && m_states.contains(line.first) &&
        m_states.at(line.first).hp == 1)
        m_changes.push_back({m_step, line.first, Fact::HEALS, 0, -1});
    if (claims != CLAIMS.end())
        return m_said.push_back({m_step, WeatherMgr::Instance->m_currentWeather, line, &claims->second});
    const std::string text = Text(line.key);
    for (const std::string_view word : CLAIM_WORDS)
        if (text.find(word) != text.npos && m_failed.insert(line.key).second)
            test::Fail("TrueLines_table.cpp", 0,
                       "add a row that says when this line is true: " + line.key + " = " + text);
}

void TrueLines::Step() {
    if (!Engine::IsStepTicking()) return;  // the number of other frames depends on the machine
    ++m_step;
    if (m_said.empty()) return;
    UpdateStates(nullptr);
    for (const Said& said : m_said)
        if (said.step + CHECK_DELAY <= m_step) Judge(said);
    std::erase_if(m_said, [&](const Said& said) { return said.step + CHECK_DELAY <= m_step; });
    std::erase_if(m_changes, [&](const Change& change) { return change.step + LATE_LINE_WINDOW < m_step; });
}

// Heavy rain counts as rain, too, and harsh sun as sunshine.
static bool IsWeather(int now, int weather) {
    using enum WeatherMgr::BattleWeatherType;
    return now == weather || (weather == BWRain && now == BWHeavyRain) ||
           (weather == BWIntenseSunlight && now == BWExtremelyHarshSunlight);
}

static bool IsAilment(int status) { return XwCharacterBuffer::IsExceptionBuffer(status); }

bool TrueLines::IsTrue(const Fact& fact, const Said& said, int64_t id) const {
    const State& who = m_states.at(id);
    const int from = said.step - (fact.isLate ? LATE_LINE_WINDOW : 1);
    if (who.since >= from) return true;  // no earlier state to compare with
    if (fact.matchesNumber && !said.line.number) return true;
    const auto is = [&](int status) { return fact.of ? status == fact.of : IsAilment(status); };
    const auto changed = [&](Fact::What what, int sign = 1) {
        return std::ranges::any_of(m_changes, [&](const Change& change) {
            const bool fits = what == Fact::HAS || what == Fact::LOST ? is(change.of) : change.of == fact.of;
            return change.step >= from && change.who == id && change.what == what && change.by * sign > 0 &&
                   (fits || what == Fact::LEARNS) &&
                   (!fact.matchesNumber || std::abs(change.by) == int64_t(said.line.number));
        });
    };
    const auto stoodAt = [&](int end) {  // when the line was shown; the next hit may have changed it at once
        int stage = who.stages[fact.of];
        for (const Change& change : m_changes)
            if (change.step >= from && change.who == id && change.what == Fact::RISES && change.of == fact.of)
                stage -= int(change.by);
        return stage == end;
    };
    switch (fact.what) {
        case Fact::HEALS: return changed(Fact::HEALS);
        // An effect may have saved the creature: it has 1 health left, or full health again.
        case Fact::LOSES: return changed(Fact::HEALS, -1) || who.hp == 1 || (who.hp == who.full && changed(Fact::FULL));
        case Fact::FULL: return who.hp == who.full || changed(Fact::HEALS, -1);
        case Fact::DOWN: return who.isDown;
        // A stage at its limit can't change, which another line reports.
        case Fact::RISES: return changed(Fact::RISES) || stoodAt(fact.of == BattleRules::Crit ? 3 : 6);
        case Fact::FALLS: return changed(Fact::RISES, -1) || stoodAt(fact.of == BattleRules::Crit ? 0 : -6);
        case Fact::HAS: return std::ranges::any_of(who.statuses, is) || changed(Fact::HAS) || changed(Fact::LOST);
        case Fact::LOST: return changed(Fact::LOST);
        case Fact::LEARNS: return changed(Fact::LEARNS);
        case Fact::WEATHER: return IsWeather(said.weather, fact.of);
    }
    return false;
}

static std::string Tell(const Fact& fact) {
    static const char* const STATS[] = {"strength", "guard",          "spirit",  "spirit guard",
                                        "speed",    "critical stage", "evasion", "accuracy"};
    const auto status = [&] { return fact.of ? XwCharacterBuffer::GetBuffName(fact.of) : std::string("an ailment"); };
    const std::string told = fact.matchesNumber ? " by the number in the line" : "";
    switch (fact.what) {
        case Fact::HEALS: return "health should have risen" + told;
        case Fact::LOSES: return "health should have fallen" + told;
        case Fact::FULL: return "health should be full";
        case Fact::DOWN: return "should have fainted";
        case Fact::RISES: return STATS[fact.of] + std::string(" should have risen") + told;
        case Fact::FALLS: return STATS[fact.of] + std::string(" should have fallen") + told;
        case Fact::HAS: return "should have " + status();
        case Fact::LOST: return "should have lost " + status();
        case Fact::LEARNS: return "ability should have changed";
        case Fact::WEATHER: return "the weather should be " + std::to_string(fact.of);
    }
    return "";
}

void TrueLines::Judge(const Said& said) {
    const int64_t first = said.line.first ? said.line.first : said.line.portraitOf ? said.line.portraitOf->GetId() : 0;
    for (const Fact& fact : *said.facts) {
        std::vector<int64_t> those;
        for (const auto& [id, state] : m_states)
            if (fact.whom == Fact::OTHER ? id != first : !first || id == (fact.whom ? said.line.second : first))
                those.push_back(id);
        const auto holds = [&](int64_t id) { return IsTrue(fact, said, id); };
        if (those.empty() || std::ranges::any_of(those, holds)) continue;  // creatures that have left can't be checked
        if (!m_failed.insert(said.line.key).second) continue;
        std::string what = said.line.key + " \"" + said.line.text + "\": ";
        for (const int64_t id : those) {
            const State& who = m_states.at(id);
            what += Format("{0} ({1}/{2}) ", who.name, who.hp, who.full);
        }
        test::Fail("report", 0,
                   Format("{0}{1}; turn {2}, seed {3}", what, Tell(fact), Data::now.m_staTurnCount,
                          Data::m_currInstanceInfo.m_seed));
    }
}
