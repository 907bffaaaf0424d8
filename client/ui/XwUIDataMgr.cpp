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

// ---- Shop and items

bool XwUIDataMgr::GetIsCanEggs(int kind) {
    const auto& rows = XwUISystem::Instance->m_ShopClickDate;
    const size_t place = size_t(kind) * 2;  // single and tenfold summons take turns
    if (place >= rows.size()) return false;
    const MallExpendModel& summon = rows[place];
    const TimeSpan since = XwServerTime::GetServerDateTime() - XwServerTime::ToDateTime(summon.prevTime);
    return summon.freeCount > 0 && int64_t(since.TotalSeconds()) >= summon.cooldownTime;
}

bool XwUIDataMgr::GetVipGiftIsOver() {
    return std::ranges::none_of(Instance->m_MallVipGiftModel, [](const auto& gift) { return gift.lastBuyTimes > 0; });
}

bool XwUIDataMgr::VipGiftIsGet() {
    return std::ranges::any_of(Instance->m_MallVipGiftModel, [](const auto& gift) {
        return gift.lastBuyTimes > 0 && XwPlayer::Instance->GetVipLv() >= gift.vipLvRequire;
    });
}

int XwUIDataMgr::GetShopDiamond(int money) {
    constexpr int DIAMOND_PAGE = 2;
    for (const MallPageModel& offer : XwUISystem::Instance->m_ShopShowDate) {
        if (offer.displayPage != DIAMOND_PAGE || offer.costCount != money) continue;
        const XwLocalItemDrop* drop = XwItemDataMgr::GetDropInfo(offer.dropId);
        return drop && !drop->m_dropInfoList.empty() ? drop->m_dropInfoList[0].m_amount : 0;
    }
    return 0;
}

// ---- Time left

static std::string TwoDigits(int64_t number) { return (number < 10 ? "0" : "") + std::to_string(number); }

std::string XwUIDataMgr::GetTimeForCome_(int64_t seconds) {
    return TwoDigits(seconds / 60) + ":" + TwoDigits(seconds % 60);
}
std::string XwUIDataMgr::GetTimeForCome(int64_t seconds) {
    return TwoDigits(seconds / 3600) + ":" + GetTimeForCome_(seconds % 3600);
}

// ---- Talents

std::vector<const XwPlayerSkillSysData*> XwUIDataMgr::GetPlayerSkills() {
    constexpr int LAST_LEVEL = 150;
    std::vector<const XwPlayerSkillSysData*> skills;
    for (const XwPlayerSkillSysData& skill : SharedTables::Property->m_PlayerSkillSysList)
        if (skill.m_SkillUnlockLv >= 0 && skill.m_SkillUnlockLv <= LAST_LEVEL) skills.push_back(&skill);
    std::ranges::stable_sort(skills, {}, &XwPlayerSkillSysData::m_SkillUnlockLv);
    return skills;
}
