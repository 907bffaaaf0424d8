#include "XwComePetShow.h"

#include "Template.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterShowAbilityWindow.h"
#include "XwSkillShowWindow.h"

XW_COMPONENT(XwComePetShow)

void XwComePetShow::InitPetData(SpeciesId petId) {
    if (!XwCharacterDataMgr::GetLocalCharacter(petId)) return;
    m_showCard = {.cardId = petId, .level = 1, .star = 1, .quality = 1};
    m_model->Show(m_showCard);
}

void XwComePetShow::OnClickRaceBtn() {
    if (m_showCard.cardId) XwCharacterShowAbilityWindow::Create(std::make_shared<Card>(m_showCard), false);
}
void XwComePetShow::OnClickSkillBtn() {
    if (m_showCard.cardId) XwSkillShowWindow::ShowSkill(m_showCard.cardId);
}
