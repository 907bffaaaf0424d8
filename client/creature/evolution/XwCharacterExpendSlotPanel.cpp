#include "XwCharacterExpendSlotPanel.h"

#include "Awakening.h"
#include "CreatureFood.h"
#include "CreatureMeal.h"
#include "OpenUIStyle.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwUIDataMgr.h"
#include "creature_awakening.h"
#include "personality_root.h"

XW_COMPONENT(XwCharacterExpendSlotPanel)

using Self = XwCharacterExpendSlotPanel;
using Mgr = XwCharacterDataMgr;

namespace {

CreatureFood GetFood() { return {*Mgr::m_data}; }

CreatureMeal::State GetAfter(const Card& card, const std::vector<CardPtr>& eaten) {
    float experience = 0;
    for (const CardPtr& other : eaten)
        experience += GetFood().GetAwakeningExp(*other, card, XwPersonalityDataMgr::m_data->m_awakenExpSysList);
    Card after = card;
    after.awakenExp += int(experience);
    auto step = Awakening::GetCondition(after);
    while (step && after.awakenExp >= step->m_needExp && after.star >= step->m_needStars) {
        after.awakenExp -= step->m_needExp;
        ++after.awakenLevel;
        step = Awakening::GetCondition(after);
    }
    if (!step) return {.level = after.awakenLevel, .isFull = true};
    return {after.awakenLevel, after.awakenExp, step->m_needExp, after.awakenExp >= step->m_needExp};
}

}  // namespace

void Self::Create(const CardPtr& card, std::function<void(const std::vector<CreatureId>&)> eat) {
    if (GetAfter(*card, {}).isFull) return XwPopupWindow::ShowPopupWindow(Text("AWAKE_EAT_FULL"));
    const auto& all = Mgr::Instance->m_pbCharacterList;
    if (std::ranges::none_of(all, [&](const CardPtr& other) { return GetFood().CanAwaken(*other, *card); })) {
        const int stars = Awakening::GetCondition(*card)->m_consumePetStars;  // newly made creatures have one star
        return XwCommon::Ask(
            Text(stars > 1 ? "AWAKE_NULL_EAT_STARS" : "AWAKE_NULL_EAT_PET", stars),
            Callback([id = card->cardId] { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_ELF_TUJIAN, id); }));
    }
    const Ref<Object> made = Make("Characters/ExpendSlotPanel");
    if (!made) return;
    const auto panel = made->Get<Self>();
    panel->m_curCard = card;
    panel->m_eat = std::move(eat);
    panel->Show();
}

void Self::Created() { OnReply(CardAwakenSC::MESSAGE, &Self::SuccessEatPet, QUIET); }

void Self::Show() {
    const auto species = Mgr::GetLocalCharacter(m_curCard->cardId);
    m_rate->SetText(species ? Text("AWAKE_RATE_SHOW", Mgr::SetPetRareLabel(species->m_rare)) : "");
    m_meal->Begin(m_curCard,
                  {.isOffered = [this](const Card& other) { return GetFood().CanAwaken(other, *m_curCard); },
                   .after = [this](const std::vector<CardPtr>& eaten) { return GetAfter(*m_curCard, eaten); },
                   .eat = m_eat,
                   .level = "AWAKE_TIMES",
                   .full = "AWAKE_EXP_FULL_TIP",
                   .nobody = "AWAKE_NOT_SELECT_PET",
                   .ask = "AWAKE_EAT_ASK"});
}

void Self::SuccessEatPet() {
    m_meal->RemoveEaten();
    if (GetAfter(*m_curCard, {}).isFull) return CloseWindow();
    Show();
}

void Self::CloseWindow() { Destroy(GetObject()); }
