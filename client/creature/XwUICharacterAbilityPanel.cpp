#include "XwUICharacterAbilityPanel.h"

#include "KitWidgets.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwUICharacterAbilityItem.h"
#include "XwUICharacterSkillItem.h"

XW_COMPONENT(XwUICharacterAbilityPanel)

namespace {

std::string GetAbilities(const Card& card) {
    std::string names;
    for (const int ability : {card.characteristicId, card.secondCharacteristicId})
        if (ability > 0) names += (names.empty() ? "" : " ") + XwCharacteristicMgr::GetCharacteristicName(ability);
    return names.empty() ? Text("LOCK_OPEN") : names;
}

std::string GetChanges(int personality) {  // "力气+10% 脚程-10%"
    std::string text;
    for (const auto& change : XwCharacterDataMgr::GetCharacterItemListById(personality)) {
        const int percent = int(std::lround((change.m_num - 1) * 100));
        text += Format("[{0}]{1}{2}%[-] ", percent > 0 ? "4c9440" : "c04838", change.m_personAbility,
                       (percent > 0 ? "+" : "") + std::to_string(percent));
    }
    return text;
}

}  // namespace

void XwUICharacterAbilityPanel::Show(const CardPtr& card) {
    XwUICharacterAbilityItem::ShowAll(m_attrGrid, *card);
    XwUICharacterSkillItem::ShowAll(m_skillNode, *card);
    m_selfdomLabel->SetText(Text("ELFPETINDEX_TYPE_" + std::to_string(card->personalityId)));
    m_characterItemNode->SetText(GetChanges(card->personalityId));
    m_TeXingLabel->SetText(GetAbilities(*card));
    m_abilityLabel->SetText(std::to_string(XwCharacterDataMgr::GetLocalAbilityTotal(*card)));
    int trained = 0;
    for (const Ability& points : card->hardAbility) trained += points.value;
    m_effortValueLabel->SetText(std::to_string(trained));
    const auto* species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
    m_tujianLabel->SetText(species ? Text("TUJIAN_SELECTNO", species->m_petIndexId) : "");
    m_flashLabel->SetText(Text(species && species->m_isFlash ? "YES" : "NO"));
}
