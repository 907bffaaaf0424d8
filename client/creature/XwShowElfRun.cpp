#include "XwShowElfRun.h"

#include "KitWidgets.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterPage.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"

XW_COMPONENT(XwShowElfRun)

void XwShowElfRun::Started() {
    constexpr int FRUIT = 1;
    const Card& card = XwUIDataMgr::Instance->m_ShowCard;
    m_owner->SetText(XwUIDataMgr::Instance->m_ShowName);
    m_model->Show(card);
    m_ability->Show(std::make_shared<Card>(card));
    warValue->SetText(std::to_string(XwCharacterDataMgr::GetPetPowerNum(card)));
    for (size_t i = 0; i < m_individual.size(); ++i)
        m_individual[i]->SetText(std::to_string(XwCharacterDataMgr::GetPbCardAblity(card, int(i) + 1)));
    for (const Equipment& worn : card.equipments)
        (worn.pos == FRUIT ? m_leftItemSlot : m_rightItemSlot)->Create(worn.itemId);
}
