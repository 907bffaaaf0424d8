#include "XwUIDataMgr.h"

#include "Formationinfo.h"
#include "SharedTables.h"
#include "Texts.h"
#include "XwArenaMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwServerTime.h"
#include "XwUISystem.h"
#include "XwUtils.h"
#include "XwVipLocalDataMgr.h"
#include "creature_species.h"
#include "elf_center_skins_resets_body_effects.h"
#include "items.h"
#include "personality_badges_system_activation.h"
#include "property_characteristics.h"
#include "send_task_emblems_talents.h"
#include "vip_levels_privileges.h"

namespace {

// The first row with this value in a field; none when there is none.
template <class Row, class Field, class Value>
const Row* Find(const rec::List<Row>& rows, Field Row::*field, const Value& value) {
    const auto found = std::ranges::find(rows, value, field);
    return found == rows.end() ? nullptr : &*found;
}

}  // namespace

// ---- Talents

std::vector<const XwPlayerSkillSysData*> XwUIDataMgr::GetPlayerSkills() {
    constexpr int LAST_LEVEL = 150;
    std::vector<const XwPlayerSkillSysData*> skills;
    for (const XwPlayerSkillSysData& skill : SharedTables::Property->m_PlayerSkillSysList)
        if (skill.m_SkillUnlockLv >= 0 && skill.m_SkillUnlockLv <= LAST_LEVEL) skills.push_back(&skill);
    std::ranges::stable_sort(skills, {}, &XwPlayerSkillSysData::m_SkillUnlockLv);
    return skills;
}
