#include "XwShowElfRun.h"

#include "KitWidgets.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterPage.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwUIItemBaseSlot.h"
#include "XwUISystem.h"

XW_COMPONENT(XwShowElfRun)

void XwShowElfRun::ShowElf(const Card& card, const std::string& owner) {
    constexpr const char* NAME = "XwShowElf";
    XwUISystem::Instance->ShowUI(NAME);
    const Ref<Object> window = XwUISystem::Instance->GetUI(NAME);
    if (!window) return;
    const Ref<XwShowElfRun> shown = window->Get<XwShowElfRun>();
    shown->m_card = card;
    shown->m_owner->SetText(owner.empty() ? XwPlayer::Instance->m_name : owner);
}

void XwShowElfRun::Started() {
    constexpr int FRUIT = 1;
    m_model->Show(m_card);
    m_ability->Show(std::make_shared<Card>(m_card));
    warValue->SetText(std::to_string(XwCharacterDataMgr::GetPetPowerNum(m_card)));
    for (size_t i = 0; i < m_individual.size(); ++i)
        m_individual[i]->SetText(std::to_string(XwCharacterDataMgr::GetPbCardAblity(m_card, int(i) + 1)));
    for (const Equipment& worn : m_card.equipments)
        if (!XwItemDataMgr::IsEquipment(worn.itemId))
            (worn.pos == FRUIT ? m_leftItemSlot : m_rightItemSlot)->Create(worn.itemId);
}
