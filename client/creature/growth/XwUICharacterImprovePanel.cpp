#include "XwUICharacterImprovePanel.h"

#include "CreatureFood.h"
#include "CreatureMeal.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwTeamsData.h"
#include "XwUICharacterTransferSuccPanel.h"
#include "creature_growth.h"

XW_COMPONENT(XwUICharacterImprovePanel)

using Self = XwUICharacterImprovePanel;

static CreatureFood GetFood() { return {*XwCharacterDataMgr::m_data}; }

void Self::Created() { OnReply(CardStrengthenCS::MESSAGE, &Self::OnImproved); }

void Self::Show(const CardPtr& card) {
    m_card = card;
    m_meal->Begin(
        card,
        {.isOffered = [](const Card& other) { return GetFood().IsSupportCreature(other); },
         .after =
             [card](const std::vector<CardPtr>& eaten) {
                 Card improved = *card;
                 int experience = 0;
                 for (const CardPtr& other : eaten) experience += GetFood().GetImproveExp(*other);
                 XwCharacterDataMgr::ImproveLvUp(improved, experience);
                 const int needed = XwCharacterDataMgr::GetImproveCurrNeedExp(improved);
                 return CreatureMeal::State{improved.strengthenLevel, improved.strengthenExp, needed, needed == 0};
             },
         .eat = [this](const std::vector<CreatureId>& eaten) { DoImproveEvent(eaten); },
         .level = "IMPROVE_LEVEL",
         .full = "IMPROVE_EXP_FULL",
         .nobody = "MEAL_CHOOSE_FIRST",
         .ask = "IMPROVE_ASK"});
}

void Self::DoImproveEvent(const std::vector<CreatureId>& eaten) {
    m_before = *m_card;
    m_oldPowerValue = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(
        CardStrengthenCS{.cardId = m_card->id, .usingCardIds = {eaten.begin(), eaten.end()}});
}

void Self::OnImproved() {
    m_meal->RemoveEaten();
    const Card improved = *m_card;
    XwCharacterWindow::GetInstance()->GrowthDone(m_oldPowerValue);
    if (improved.strengthenLevel > m_before.strengthenLevel) XwUICharacterTransferSuccPanel::Create(m_before, improved);
}
