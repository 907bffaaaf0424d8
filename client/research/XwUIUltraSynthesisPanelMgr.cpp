#include "XwUIUltraSynthesisPanelMgr.h"

#include "UIVNBGFrame.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwFetterDataMgr.h"
#include "XwQueryWindow.h"
#include "XwTeamsData.h"
#include "XwUIBreakMatSlot.h"
#include "XwUICharacterSlots.h"
#include "merging.h"
#include "merging_tables.h"

XW_COMPONENT(XwUIUltraSynthesisPanelMgr)

using Self = XwUIUltraSynthesisPanelMgr;

namespace {

constexpr int SHOWN_QUALITY = 15;

const PetMeltConditionInfo& GetCondition(const PetMeltInfo& recipe) {
    static const PetMeltConditionInfo NOTHING;
    const auto row = FindRow(XwCharacterDataMgr::m_data->m_petmeltSys->m_condInfoList, &PetMeltConditionInfo::m_condId,
                             recipe.m_condId);
    return row ? *row : NOTHING;
}

Card GetTarget(SpeciesId petId) {
    Card card{.cardId = petId, .level = 1, .quality = SHOWN_QUALITY};
    if (const auto species = XwCharacterDataMgr::GetLocalCharacter(petId)) {
        card.star = species->m_summonStar;
        card.awakenLevel = species->m_awakenLevel;
        card.awakenAgain = species->m_isAwakenAgain;
    }
    return card;
}
Card GetWanted(SpeciesId petId, const PetMeltConditionInfo& needed) {
    return {.cardId = petId,
            .level = 1,
            .star = needed.m_starNum,
            .quality = needed.m_upgradeNum,
            .awakenLevel = needed.m_awakenLv,
            .starNode = needed.m_starNode,
            .awakenAgain = needed.m_isAwakenAgain};
}

}  // namespace

bool Self::IsMaterial(const Card& card, const PetMeltInfo& recipe, const PetMeltConditionInfo& needed) {
    if (!std::ranges::count(recipe.m_meltPetMatList, card.cardId) || card.awakenLevel < needed.m_awakenLv ||
        card.quality < needed.m_upgradeNum)
        return false;
    if (card.awakenAgain != needed.m_isAwakenAgain) return card.awakenAgain;  // a second awakening outranks all stars
    return std::tuple(card.star, card.starNode) >= std::tuple(needed.m_starNum, needed.m_starNode);
}

void Self::Created() {
    m_charcterListView->m_maySelect = [this](const CardPtr& card) { return MaySelect(card); };
    m_charcterListView->m_ShowVN = {this, &Self::ShowMaterials};
    OnReply(PetMeltOpCS::MESSAGE, &Self::OnDone);
}

void Self::F_Open() {
    XwUIResearchBase::F_Open();
    const auto& recipes = XwCharacterDataMgr::m_data->m_petmeltSys->m_meltInfoList;
    m_synthesisListView->Fill<KitToggle>("Research/Recipe", recipes, [this](KitToggle& row, const PetMeltInfo& recipe) {
        const auto species = XwCharacterDataMgr::GetLocalCharacter(recipe.m_petId);
        row.GetObject().SetId(recipe.m_petId);
        XwCommon::ShowCreature(row.GetObject().Find("Icon")->Get<KitSprite>(), recipe.m_petId);
        row.GetObject().Find("Label")->Get<KitLabel>()->SetText(species ? species->m_name : "");
        KitBox::On(row.GetObject()).onClick = [this, &recipe](Object&) { ShowSynthesisPanel(recipe); };
    });
    if (!recipes.empty()) ShowSynthesisPanel(m_currMeltInfo ? *m_currMeltInfo : recipes[0]);
}

void Self::ShowSynthesisPanel(const PetMeltInfo& recipe) {
    if (m_currMeltInfo != &recipe) m_charcterListView->F_ClearSelect();
    m_currMeltInfo = &recipe;
    for (const auto& row : m_synthesisListView->GetObject().GetOfChildren<KitToggle>())
        row->SetValue(row->GetObject().GetId() == recipe.m_petId);
    m_target->Create(GetTarget(recipe.m_petId));
    m_target->HideLvLabel(true);
    auto cards = XwCharacterDataMgr::Instance->m_pbCharacterList;
    std::erase_if(cards, [&](const CardPtr& card) { return !IsMaterial(*card, recipe, GetCondition(recipe)); });
    m_charcterListView->F_SetVNList(cards);
    m_matGrid->Fill<XwUIBreakMatSlot>(
        "Backpack/UIBreakMatSlot", recipe.m_needItemList,
        [](XwUIBreakMatSlot& slot, const auto& need) { slot.Create(need.m_itemId, need.m_needCount); });
    ShowMaterials();
}

std::vector<CardPtr> Self::GetPlaces() const {
    auto chosen = m_charcterListView->F_GetSelectCardList();
    std::vector<CardPtr> places;
    for (const SpeciesId petId : m_currMeltInfo->m_meltPetMatList) {
        const auto card = std::ranges::find(chosen, petId, [](const CardPtr& one) { return one->cardId; });
        places.push_back(card == chosen.end() ? nullptr : *card);
        if (card != chosen.end()) chosen.erase(card);
    }
    return places;
}

bool Self::MaySelect(const CardPtr& card) const {
    if (card->locked) {
        XwPopupWindow::ShowPopupWindow(Text("RESEARCH_UNLOCK_FIRST"));
        return false;
    }
    const auto places = GetPlaces();
    for (size_t i = 0; i < places.size(); ++i)
        if (!places[i] && m_currMeltInfo->m_meltPetMatList[i] == card->cardId) return true;
    XwPopupWindow::ShowPopupWindow(Text("ULTRA_SYNTHESIS_FULL"));
    return false;
}

void Self::ShowMaterials() {
    m_synthesisSlotList->Fill<XwUICharacterReviewSlot>(
        "Characters/UICharacterReviewSlot", GetPlaces(),
        [this](XwUICharacterReviewSlot& slot, const CardPtr& card, int index) {
            if (card) slot.Create(card);
            else slot.Create(GetWanted(m_currMeltInfo->m_meltPetMatList[size_t(index)], GetCondition(*m_currMeltInfo)));
            slot.ActiveMaskSpr(!card);
        });
}

void Self::OnSynthesisBtnClick() {
    if (!m_currMeltInfo) return;
    if (std::ranges::count(GetPlaces(), nullptr))
        return XwPopupWindow::ShowPopupWindow(Text("ULTRA_SYNTHESIS_NOT_ALL"));
    bool isBusy = false;
    std::vector<CreatureId> leaving;
    for (const CardPtr& card : GetPlaces()) {
        if (const std::string work = XwCharacterDataMgr::GetWork(card->id); !work.empty())
            return XwPopupWindow::ShowPopupWindow(work);
        isBusy |= XwCharacterDataMgr::IsAllFormationing(*card);
        leaving.push_back(card->id);
    }
    if (XwTeamsData::IsWholePveTeam(GetPlaces())) return XwPopupWindow::ShowPopupWindow(Text("KEEP_ONE_AT_HOME"));
    XwQueryWindow::ShowQueryWindow("",
                                   (isBusy ? Text("ULTRA_SYNTHESIS_BUSY") : "") +
                                       XwFetterDataMgr::GetLossWarning(leaving) + Text("ULTRA_SYNTHESIS_ASK"),
                                   Text("ULTRA_SYNTHESIS"), "",
                                   Callback(this,
                                            [this] {
                                                m_leaving = GetPlaces();
                                                PetMeltOpCS request{.targetId = m_currMeltInfo->m_petId,
                                                                    .confirm = true};
                                                for (const CardPtr& card : m_leaving)
                                                    request.cardPIds.push_back(card->id);
                                                HttpMgr::HttpCmdWaitingRequest(request);
                                            }),
                                   {});
    XwQueryWindow::NeedsTouch();
}
void Self::OnDone() {
    for (const CardPtr& card : std::exchange(m_leaving, {})) XwCharacterDataMgr::RemovePbCard(card->id);
    XwPopupWindow::ShowPopupWindow(Text("ULTRA_SYNTHESIS_DONE"));
    ShowSynthesisPanel(*m_currMeltInfo);
}
