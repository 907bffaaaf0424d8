#include "XwShowElfRun.h"

#include "KitWidgets.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterPage.h"
#include "XwEffortValueDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwUICharacterDrawAblityLine.h"
#include "XwUICharacterResetPanel.h"
#include "XwUIItemBaseSlot.h"
#include "XwUISystem.h"
#include "effort_value_tables.h"

XW_COMPONENT(XwShowElfRun)

void XwShowElfRun::ShowElf(const Card& card, const std::string& owner, const Callback<>& closed) {
    constexpr const char* NAME = "XwShowElf";
    XwUISystem::Instance->ShowUI(NAME);
    const Ref<Object> window = XwUISystem::Instance->GetUI(NAME);
    if (!window) return;
    const Ref<XwShowElfRun> shown = window->Get<XwShowElfRun>();
    shown->m_card = card;
    shown->m_closed = closed;
    shown->m_owner->SetText(owner.empty() ? XwPlayer::Instance->m_name : owner);
}

void XwShowElfRun::Started() {
    m_model->Show(m_card);
    m_ability->Show(std::make_shared<Card>(m_card));
    warValue->SetText(std::to_string(XwCharacterDataMgr::GetPetPowerNum(m_card)));
    using Reset = XwUICharacterResetPanel;
    m_web->SetAbilityPoint(Reset::GetValues(m_card.individualAbility),
                           XwCharacterDataMgr::GetCurrCharacterMaxReset(m_card), Reset::GetStageColor(1));
    int sum = 0;
    for (size_t i = 0; i < m_individual.size(); ++i) {
        const int type = int(i) + 1;
        m_individual[i]->SetText(std::to_string(XwCharacterDataMgr::GetPbCardAblity(m_card, type)));
        const int trained = XwCharacterDataMgr::GetPersonalAbilityVal(m_card.hardAbility, type);
        const auto phase = XwEffortValueDataMgr::GetEffortValueIdByPhase(type, trained);
        const int limit = phase ? phase->m_BaseStatMaxCount : std::max(1, trained);
        m_trained[i]->SetText(Format("{0}/{1}", trained, limit));
        // The text shows the limit of the current phase, the bar that of all phases.
        m_trainedBars[i]->SetValue(float(trained) /
                                   float(std::max(1, XwEffortValueDataMgr::GetMaxEffortValueIdByPhase(type))));
        sum += trained;
    }
    sumValue->SetText(Text("EFFORT_VALUE_SUM", m_card.hardAbilityCapped
                                                   ? Format("{0}/{1}", sum, m_card.hardAbilityCapped)
                                                   : std::to_string(sum)));
    for (const Equipment& worn : m_card.equipments)
        if (!XwItemDataMgr::IsEquipment(worn.itemId))
            (worn.pos == CarriedPlace::FRUIT ? m_leftItemSlot : m_rightItemSlot)->Create(worn.itemId);
}
