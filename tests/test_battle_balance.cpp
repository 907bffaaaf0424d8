// The balance between creatures.
#include "BattleSim.h"
#include "Format.h"
#include "Package.h"
#include "SampleCreatures.h"
#include "Test.h"
#include "Type.h"
#include "XwCharacterDataMgr.h"
#include "XwConfig.h"
#include "XwSkillDataMgr.h"
#include "species_tables.h"

namespace {

constexpr int LEVEL = 62;  // at which all moves are learnt

Card Fighter(const XwLocalCharacterInfo& species) {
    Card card = SampleCreature(species.m_id, LEVEL);
    card.personalityId = 1;
    for (Ability& value : card.individualAbility) value.value = 25;
    card.hp = XwCharacterDataMgr::GetCharacterAbility(card).m_hp;
    card.skills.clear();
    for (const std::string& id : SplitText(species.m_recommendSkill, ";")) {
        const int order = int(card.skills.size()) + 1, move = std::stoi(id);
        card.skills.push_back({.skillId = move,
                               .level = 1,
                               .pp = XwSkillDataMgr::GetActiveSkillInfo(move)->m_ppVal,
                               .using_ = true,
                               .order = order});
    }
    return card;
}

}  // namespace

// Each species fights every other one, once on either side.
TEST("The last form of every creature wins between 15 and 85 % of its fights") {
    constexpr int COMPANION_TYPE = 5, MIN_WIN_SHARE = 15, MAX_WIN_SHARE = 85;  // %
    UsePackage();
    ConfigTables::InvalidateAll();
    std::vector<const XwLocalCharacterInfo*> forms;
    for (const XwLocalCharacterInfo& species : XwCharacterDataMgr::GetLocalCharacterList())
        if (!species.m_superiorId && species.m_petRank > 1 && species.m_type != COMPANION_TYPE)
            forms.push_back(&species);
    std::map<const XwLocalCharacterInfo*, int> wins;
    int64_t seed = 0;
    for (const auto* own : forms)
        for (const auto* other : forms) {
            if (own == other) continue;
            BattleSim sim({Fighter(*own)}, {Fighter(*other)}, ++seed);
            sim.keepsLog = false;
            ++wins[sim.Run() == BattleSim::WON ? own : other];
        }
    for (const auto* species : forms) {
        const int share = 100 * wins[species] / (2 * int(forms.size()) - 2);
        printf("%s %d %%\n", species->m_name.c_str(), share);
        CHECK(share >= MIN_WIN_SHARE && share <= MAX_WIN_SHARE, species->m_name, share);
    }
}
