#include "XwUICharacterAbilityPanel.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterSetShowWindow.h"
#include "XwCharacterShowAbilityWindow.h"
#include "XwCharacteristicMgr.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwElfCenterHomeFindRun.h"
#include "XwTeamsData.h"
#include "XwUICharacterAbilityItem.h"
#include "XwUICharacterSkillItem.h"
#include "XwUIDataMgr.h"

XW_COMPONENT(XwUICharacterAbilityPanel)

namespace {

std::string GetAbilities(const Card& card) {
    std::string names;
    for (const int ability : {card.characteristicId, card.secondCharacteristicId})
        if (ability > 0) names += (names.empty() ? "" : " ") + XwCharacteristicMgr::GetCharacteristicName(ability);
    return names.empty() ? Text("LOCK_OPEN") : names;
}

}  // namespace

void XwUICharacterAbilityPanel::Created() {
    Messenger::AddListener(XwMacro::E_LEGEND_UPDATA_POWER, this, &XwUICharacterAbilityPanel::OnPower);
}

void XwUICharacterAbilityPanel::Show(const CardPtr& card) {
    m_card = card;
    SetActive(m_clearBtn, IsOwn());
    XwUICharacterAbilityItem::ShowAll(m_attrGrid, *card);
    XwUICharacterSkillItem::ShowAll(m_skillNode, *card);
    m_selfdomLabel->SetText(Text("ELFPETINDEX_TYPE_" + std::to_string(card->personalityId)));
    m_characterItemNode->SetText(XwCharacterSetShowWindow::GetChanges(card->personalityId));
    m_TeXingLabel->SetText(GetAbilities(*card));
    m_abilityLabel->SetText(std::to_string(XwCharacterDataMgr::GetLocalAbilityTotal(*card)));
    int trained = 0;
    for (const Ability& points : card->hardAbility) trained += points.value;
    m_effortValueLabel->SetText(std::to_string(trained));
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
    m_tujianLabel->SetText(species ? Text("TUJIAN_SELECTNO", species->m_petIndexId) : "");
    m_flashLabel->SetText(Text(species && species->m_isFlash ? "YES" : "NO"));
}

void XwUICharacterAbilityPanel::OnPower(int before) {
    Show(m_card);
    XwCombatPowerUpdateWindow::Create(before, XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE));
}
bool XwUICharacterAbilityPanel::IsOwn() const { return XwCharacterDataMgr::GetPbCard(m_card->id) == m_card; }
void XwUICharacterAbilityPanel::OnStrength() { XwCharacterShowAbilityWindow::Create(m_card, IsOwn()); }
void XwUICharacterAbilityPanel::OnOtherMind() { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_ELF_XGJS, m_card->id); }
void XwUICharacterAbilityPanel::OnDetail() { XwCharacterAbilityDetail::Create(*m_card); }
void XwUICharacterAbilityPanel::OnPersonality() { XwCharacterSetShowWindow::Create(*m_card); }
void XwUICharacterAbilityPanel::OnElements() { XwPropetyShowWindow::Create(*m_card); }
void XwUICharacterAbilityPanel::OnHome() { XwElfCenterHomeFindRun::Create(m_card->cardId); }
