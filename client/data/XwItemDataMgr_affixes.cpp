// Descriptions of the bonuses of equipment.
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "equipment_tables.h"

using Info = XwLocalEquipmentInfo;

namespace {

// Describes one kind of bonus and where its numbers sit in the equipment row, so that one loop can
// handle them all. The order of the rows in AFFIXES is the order of the lines in
// GetEquipmentProperty.
struct Affix {
    const char* key;              // key of the text; key + "_1" also shows the bonus from improvement
    // Exactly one of `number` and `share` is set in a row. The code tests `number` and otherwise
    // reads through `share`, so a row with neither would read through a null member pointer.
    int Info::*number;            // either this
    float Info::*share;           // or this, shown in percent
    // Stays null for bonuses that improvement doesn't raise, such as the hit rate;
    // GetEquipmentProperty then uses a rate of 0.
    float Info::*rate = nullptr;  // increase per level of improvement
};
// clang-format off
constexpr Affix AFFIXES[] = {
    {"STR_AFFIX", &Info::m_strength, nullptr},
    {"DEX_AFFIX", &Info::m_dexterity, nullptr},
    {"INT_AFFIX", &Info::m_intelligence, nullptr},
    {"VIT_AFFIX", &Info::m_vitality, nullptr},
    {"AGI_AFFIX", &Info::m_agility, nullptr},
    {"PHYSICAL_DMG_AFFIX", &Info::m_physicalDamage, nullptr, &Info::m_physicalDmgUpgradeRate},
    {"MAGICAL_DMG_AFFIX", &Info::m_magicalDamage, nullptr, &Info::m_magicalDmgUpgradeRate},
    {"PHYSICAL_DEF_AFFIX", &Info::m_physicalDefence, nullptr, &Info::m_physicalDefUpgradeRate},
    {"MAGICAL_DEF_AFFIX", &Info::m_magicalDefence, nullptr, &Info::m_magicalDefUpgradeRate},
    {"SPEED_AFFIX", &Info::m_speed, nullptr, &Info::m_speedUpgradeRate},
    {"CRITICAL_RATE_AFFIX", nullptr, &Info::m_criticalRate, &Info::m_criticalUpgradeRate},
    {"CRITICAL_DMG_AFFIX", nullptr, &Info::m_criticalDamage, &Info::m_criticalDmgUpgradeRate},
    {"HIT_RATE_AFFIX", nullptr, &Info::m_hitRate},
    {"DODGE_AFFIX", nullptr, &Info::m_dodge, &Info::m_dodgeUpgradeRate},
    {"HP_AFFIX", &Info::m_hp, nullptr, &Info::m_hpUpgradeRate},
    {"WEAKNESS_ATK_AFFIX", nullptr, &Info::m_weaknessAtkRate, &Info::m_weaknessAtkUpgradeRate},
    {"BLOCK_AFFIX", nullptr, &Info::m_blockRate, &Info::m_blockUpgradeRate},
    {"PENETRATION_AFFIX", nullptr, &Info::m_penetrationRate, &Info::m_penetrationUpgradeRate}};
// clang-format on

// Rounds to whole points, or to percent with two decimals.
float Round(const Affix& affix, float value) {
    // Points lose their fraction, so 12.9 becomes 12. Shares are scaled to percent: 0.05678
    // becomes 567.8, is rounded to 568 and gives 5.68.
    return affix.number ? std::trunc(value) : std::round(value * 10000) / 100;
}
void AddLine(std::string& text, const std::string& line) { text += (text.empty() ? "" : "\n") + line; }

}  // namespace

// Walks through AFFIXES and writes a line for each bonus that the item has, with the part that
// comes from improvement shown separately.
std::string XwItemDataMgr::GetEquipmentProperty(const Info& info, int improveLv) {
    std::string text;
    for (const Affix& affix : AFFIXES) {
        const float base = affix.number ? float(info.*affix.number) : info.*affix.share;
        // A bonus without a positive base is left out, even if the row has an improvement rate for
        // it.
        if (base <= 0) continue;
        const float rate = affix.rate ? info.*affix.rate : 0;
        const float bonus = Round(affix, XwCharacterDataMgr::GetEquipmentImproveValue(base, rate, improveLv));
        // The bonus is tested after rounding, so an improvement worth 0.7 points counts as 0 and
        // the plain text is used instead of one that shows "+0".
        AddLine(text, bonus > 0 ? Text(affix.key + std::string("_1"), Round(affix, base), bonus)
                                : Text(affix.key, Round(affix, base)));
    }
    return text;
}

std::string XwItemDataMgr::GetEquipmentImproveString(int lv, const Info& info) {
    std::string text;
    // The order of this list, not that of AFFIXES, decides the order of the lines here.
    for (const auto rate :
         {&Info::m_hpUpgradeRate, &Info::m_physicalDmgUpgradeRate, &Info::m_physicalDefUpgradeRate,
          &Info::m_magicalDmgUpgradeRate, &Info::m_magicalDefUpgradeRate, &Info::m_criticalUpgradeRate,
          &Info::m_criticalDmgUpgradeRate, &Info::m_speedUpgradeRate, &Info::m_dodgeUpgradeRate,
          &Info::m_weaknessAtkUpgradeRate, &Info::m_blockUpgradeRate, &Info::m_penetrationUpgradeRate}) {
        if (info.*rate <= 0) continue;
        // The result of the search is used without a check for the end, so each rate listed above
        // needs a row in AFFIXES. Add the row first when adding a rate.
        const Affix& affix = *std::ranges::find(AFFIXES, rate, &Affix::rate);
        const float base = affix.number ? float(info.*affix.number) : info.*affix.share;
        const auto at = [&](int level) {
            return Round(affix, XwCharacterDataMgr::GetEquipmentAbilityValue(base, info.*rate, level));
        };
        // Subtracts the rounded values, so that the gain agrees with the totals shown before and
        // after. With 12.6 and 13.1 points, the player sees 12 become 13, and the line says 1
        // rather than 0.
        AddLine(text, Text(affix.key, at(lv) - at(lv - 1)));
    }
    return text;
}
