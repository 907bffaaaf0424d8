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

const rec::List<XwLocalVipTimeToPriceData>& Prices() { return XwVipLocalDataMgr::m_data->m_vipTimeToPriceList; }

int CountFree(int XwLocalVipTimeToPriceData::*price) { return int(std::ranges::count(Prices(), 0, price)); }

int PriceOf(int times, int XwLocalVipTimeToPriceData::*price) {
    const auto* row = Find(Prices(), &XwLocalVipTimeToPriceData::m_actionTimes, times);
    return row ? row->*price : 0;
}

// Ranks from 1, the plainest that has a colour.
std::string InColorOfRank(const std::string& name, int rank) {
    constexpr const char* COLORS[] = {"[03FF03FF]", "[00A5FFFF]", "[B733F4FF]", "[FF8401FF]", "[E22803FF]"};
    return rank < 1 || rank > 5 ? name : COLORS[rank - 1] + name + "[-]";
}

bool HasNumber(const std::string& list, int number) {
    for (const std::string& word : SplitText(list, ";"))
        if (XwUtils::ParseInt(word) == number) return true;
    return false;
}

}  // namespace

// ---- Busy creatures

bool XwUIDataMgr::GetIsSendTask(int64_t id) { return Instance->m_sendCards.contains(id); }
bool XwUIDataMgr::GetIsSecretTask(int64_t id) { return Instance->m_secretShowCards.contains(id); }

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

int XwUIDataMgr::GetPbItemNum(int itemId) {
    if (itemId == XwItem::ID::E_GULID_AY) return XwPlayer::Instance->m_gulidAY;
    return XwItemDataMgr::GetBackpackItemAmount(itemId);
}

int XwUIDataMgr::GetUniversalId() {
    const auto pieces = XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_CHARACTERISTIC_PIECE);
    return pieces.empty() ? 0 : pieces[0]->m_id;
}

std::string XwUIDataMgr::GetItemNameColor(const XwLocalItemInfo* item) {
    return item ? InColorOfRank(item->m_name, item->m_qulity - 1) : "";
}
std::string XwUIDataMgr::GetPetNameColor(int petId) {
    const XwLocalCharacterInfo* species = XwCharacterDataMgr::GetLocalCharacter(petId);
    return species ? InColorOfRank(species->m_name, species->m_rare) : "";
}

// ---- Errands and secret base

float XwUIDataMgr::GetSendData() {
    const auto* row =
        Find(SharedTables::SendTask->m_SendForceList, &XwSendForceCoefficienData::m_playerLv, XwPlayer::Instance->m_lv);
    return row ? row->m_recommendForce : 0;
}
int XwUIDataMgr::GetSendTimesMax() { return CountFree(&XwLocalVipTimeToPriceData::m_sendResetPrice); }
int XwUIDataMgr::GetSendTimesPrice(int times) { return PriceOf(times, &XwLocalVipTimeToPriceData::m_sendResetPrice); }
int XwUIDataMgr::GetRefreshTime() { return CountFree(&XwLocalVipTimeToPriceData::m_workshopResetPrice); }
int XwUIDataMgr::GetRefreshCost(int times) { return PriceOf(times, &XwLocalVipTimeToPriceData::m_workshopResetPrice); }

const XwSecretBaseShuXingData* XwUIDataMgr::GetSecretBaseShuXing(int itemId) {
    const XwLocalItemInfo* item = XwItemDataMgr::GetLocalItemInfo(itemId);
    if (!item) return nullptr;
    return Find(SharedTables::SendTask->m_SecretBaseShuXingList, &XwSecretBaseShuXingData::m_baseItem,
                item->m_useEffectId);
}
std::string XwUIDataMgr::GetItemDes(int itemId) {
    const auto* power = GetSecretBaseShuXing(itemId);
    return power ? power->m_addPowerString : "";
}

std::vector<int> XwUIDataMgr::GetSendSkillList(const XwLocalCharacterInfo* species, const Card* card) {
    std::vector<int> skills;
    if (!species || !card) return skills;
    const auto suits = [&](const XwSendSkillData& skill) {
        switch (skill.m_additionTypee) {
            case 1: return species->m_rare == skill.m_type_1;
            case 2: return species->m_elementType1 == skill.m_type_2 || species->m_elementType2 == skill.m_type_2;
            case 3: return card->gender == skill.m_type_3;
            case 4: return HasNumber(skill.m_type_4, species->m_id);
            case 5:
                return std::ranges::any_of(
                    card->skills, [&](const Skill& known) { return HasNumber(skill.m_type_5, known.skillId); });
            default: return false;
        }
    };
    for (const XwSendSkillData& skill : SharedTables::SendTask->m_SendSkill)
        if (suits(skill)) skills.push_back(skill.m_sendSkill);
    return skills;
}

// ---- Treasure hunt

int XwUIDataMgr::GetCurrTreasureEventId() {
    const auto& hunt = Instance->m_treasureInfoData.useTreasureInfoSC;
    return hunt ? hunt->eventId : 0;
}
int XwUIDataMgr::GetCurrTreasurePointId() {
    const auto& hunt = Instance->m_treasureInfoData.useTreasureInfoSC;
    return hunt ? hunt->treasurePointPosId : 0;
}
int XwUIDataMgr::GetCurrTreasureAreaId() {
    const auto* area = XwSceneDataMgr::GetTreasureArea(GetCurrTreasurePointId());
    return area ? area->m_areaId : 0;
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
