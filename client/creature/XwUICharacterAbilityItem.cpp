#include "XwUICharacterAbilityItem.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"

XW_COMPONENT(XwUICharacterAbilityItem)
XW_COMPONENT(XwCharacterAbilityDetail)
XW_COMPONENT(XwUICharacterAbilityChangeItem)

namespace {

struct Stat {
    const char *name, *icon;
    int XwCharacterAbility::*value;
};
// In the order of XwCharacterDataMgr::MainAttrType, which starts at 1.
constexpr Stat STATS[] = {{"HP_EX", "icon_003", &XwCharacterAbility::m_hp},
                          {"PHYSICAL_DMG_EX", "icon_004", &XwCharacterAbility::m_physicalDmg},
                          {"MAGICAL_DMG_EX", "icon_006", &XwCharacterAbility::m_magicalDmg},
                          {"PHYSICAL_DEF_EX", "icon_005", &XwCharacterAbility::m_physicalDef},
                          {"MAGICAL_DEF_EX", "icon_007", &XwCharacterAbility::m_magicalDef},
                          {"SPEED_EX", "icon_008", &XwCharacterAbility::m_speed}};

struct Share {
    const char *name, *icon;
    float XwCharacterAbility::*value;
};
constexpr Share SHARES[] = {{"CRITICAL_RATE_EX", "eye", &XwCharacterAbility::m_criticalRate},
                            {"CRITICAL_DMG_EX", "alert", &XwCharacterAbility::m_criticalDmg},
                            {"PENETRATION_EX", "needle", &XwCharacterAbility::m_penetration},
                            {"BLOCK_EX", "guard", &XwCharacterAbility::m_block},
                            {"WEAKNESS_ATK_EX", "swap", &XwCharacterAbility::m_weaknessAtkRate},
                            {"DODGE_EX", "hud_run", &XwCharacterAbility::m_dodge}};

}  // namespace

void XwUICharacterAbilityItem::ShowAll(const Ref<KitGrid>& grid, const Card& card) {
    const XwCharacterAbility ability = XwCharacterDataMgr::GetCharacterAbility(card);
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    grid->Fill<XwUICharacterAbilityItem>("Characters/AbilityItem", STATS, [&](auto& row, const Stat& stat, int index) {
        row.m_attrNameLabel->SetText(Text(stat.name));
        row.m_attrIcon->SetSpriteName(stat.icon);
        row.m_valueLabel->SetText(std::to_string(ability.*stat.value));
        SetActive(row.m_starGo, species && species->m_mainAttrType == index + 1);
    });
}

std::string XwUICharacterAbilityItem::Describe(const Card& card) {
    const XwCharacterAbility ability = XwCharacterDataMgr::GetCharacterAbility(card);
    std::string text;
    for (const Stat& stat : STATS)
        if (stat.value != &XwCharacterAbility::m_hp) text += Format("{0} {1}  ", Text(stat.name), ability.*stat.value);
    return text;
}

void XwUICharacterAbilityItem::ShowShares(const Ref<KitGrid>& grid, const Card& card) {
    const XwCharacterAbility ability = XwCharacterDataMgr::GetCharacterAbility(card);
    grid->Fill<XwUICharacterAbilityItem>("Characters/AbilityShare", SHARES, [&](auto& row, const Share& share) {
        row.m_attrNameLabel->SetText(Text(share.name));
        row.m_hintLabel->SetText(Text(share.name + std::string("_HINT")));
        row.m_attrIcon->SetSpriteName(share.icon);
        row.m_valueLabel->SetText(Format("{0:#0.#}%", ability.*share.value * 100));
    });
}

void XwCharacterAbilityDetail::Create(const Card& card) {
    const auto detail = Make("Characters/AbilityDetail")->Get<XwCharacterAbilityDetail>();
    XwUICharacterAbilityItem::ShowAll(detail->m_grid, card);
    XwUICharacterAbilityItem::ShowShares(detail->m_shares, card);
}
void XwCharacterAbilityDetail::CloseWindow() { Destroy(GetObject()); }

void XwUICharacterAbilityChangeItem::ShowAll(const Ref<KitGrid>& grid, const XwCharacterAbility& before,
                                             const XwCharacterAbility& after) {
    grid->Fill<XwUICharacterAbilityChangeItem>("Characters/AbilityChangeItem", STATS, [&](auto& row, const Stat& stat) {
        const int was = before.*stat.value, is = after.*stat.value;
        row.m_abilityNameLabel->SetText(Text(stat.name));
        row.m_iconSprite->SetSpriteName(stat.icon);
        row.m_beforeLabel->SetText(std::to_string(was));
        row.m_afterLabel->SetText(std::to_string(is));
        row.m_addLabel->SetText(is < was ? std::to_string(is - was) : Format("(+{0})", is - was));
    });
}
