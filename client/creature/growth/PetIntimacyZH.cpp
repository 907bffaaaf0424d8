#include "PetIntimacyZH.h"

#include <sstream>

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwEndlessScrollView.h"
#include "XwFetterDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwUICharacterSlots.h"
#include "XwUtils.h"
#include "closeness.h"
#include "constant_tables.h"

XW_COMPONENT(PetIntimacyZH)

// Returns how many items a creature of this rarity gives. The setting has two lists: rarities "1;2;3", amounts "1;1;2".
static int GetItemsEach(int rarity) {
    constexpr int ITEMS_SETTING = 59;
    const auto row = XwPersonalityDataMgr::GetLocalTypeValueInfo(ITEMS_SETTING);
    if (!row) return 1;
    std::istringstream rarities(row->m_ids), amounts(row->m_nums);
    for (std::string id, amount; std::getline(rarities, id, ';') && std::getline(amounts, amount, ';');)
        if (XwUtils::ParseInt(id) == rarity) return XwUtils::ParseInt(amount);
    return 1;
}

void PetIntimacyZH::Create() { Make("Intimacy/Converter"); }

void PetIntimacyZH::Created() {
    OnReply(FragmentConvertCS::MESSAGE, &PetIntimacyZH::OnConverted);
    m_endlessView = XwEndlessScrollView::Create(
        {.m_maxColShow = 7,
         .m_maxRowShow = 3,
         .m_itemHeight = 112,
         .m_subItemWidth = 112,
         .m_clipRegion = {0, 0, 800, 336},
         .m_onSubItemUpate = [this](Object& row, int index) { return MakeSlot(row, index); }},
        m_listRoot);
    SetPetData();
}

void PetIntimacyZH::SetPetData(int line) {
    m_chosen.clear();
    m_cardList.clear();
    for (const CardPtr& card : XwCharacterDataMgr::Instance->m_pbCharacterList) {
        const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
        if (species && species->m_rare == m_rarity && !card->locked && !XwCharacterDataMgr::IsAllFormationing(*card) &&
            !XwFetterDataMgr::PetInAllFetterList(card->id))
            m_cardList.push_back(card);
    }
    std::ranges::stable_sort(m_cardList, {}, [](const CardPtr& card) { return card->level; });
    m_itemsEach = GetItemsEach(m_rarity);
    m_tabs.at(size_t(m_rarity - 1))->SetValue(true);
    SetActive(m_noPetTip, m_cardList.empty());
    m_endlessView->Refresh(int(m_cardList.size()), line);
    ShowAmount();
}

void PetIntimacyZH::ShowAmount() {
    const std::string rarity = std::to_string(m_rarity);
    m_RateTips->SetText(Text("INTIMACY_RATE", Text("NG_Pet_Transition_Qulity_" + rarity),
                             Text("NG_Pet_Qulity_" + rarity), Format("1:{0}", m_itemsEach)));
    m_NumTips->SetText(Text("INTIMACY_BRINGS", Text("NG_Pet_Qulity_" + rarity), int(m_chosen.size()) * m_itemsEach));
}

Ref<Object> PetIntimacyZH::MakeSlot(Object& row, int index) {
    const CardPtr& card = m_cardList.at(size_t(index));
    const auto slot = XwUICharacterReviewSlot::CreateByCardInfo(card, true, &row);
    slot->ActiveCheckSpr(m_chosen.contains(card->id));
    KitBox::On(&slot->GetObject()).onClick = [this, slot, id = card->id](Object&) {
        if (!m_chosen.erase(id)) m_chosen.insert(id);
        slot->ActiveCheckSpr(m_chosen.contains(id));
        ShowAmount();
    };
    return &slot->GetObject();
}

void PetIntimacyZH::OnClickRarity(int rarity) {
    m_rarity = rarity;
    SetPetData();
}
void PetIntimacyZH::OnClickAllSelecButton() {
    for (const CardPtr& card : m_cardList) m_chosen.insert(card->id);
    m_endlessView->Refresh(int(m_cardList.size()));
    ShowAmount();
}

void PetIntimacyZH::OnClickDHBtn() {
    if (m_chosen.empty()) return XwPopupWindow::ShowPopupWindow(Text("INTIMACY_NONE_CHOSEN"));
    XwCommon::AskWithTouch(XwFetterDataMgr::GetLossWarning({m_chosen.begin(), m_chosen.end()}) +
                               Text("INTIMACY_LET_GO_ASK", m_chosen.size()),
                           Callback(this, &PetIntimacyZH::GoUpPet));
}
void PetIntimacyZH::GoUpPet() {
    HttpMgr::HttpCmdWaitingRequest(
        FragmentConvertCS{.cardPIds = {m_chosen.begin(), m_chosen.end()}, .quality = m_rarity});
}
void PetIntimacyZH::OnConverted() {
    XwPopupWindow::ShowPopupWindow(Text("EXCHANGE_DONE"));
    const std::vector<CreatureId> gone(m_chosen.begin(), m_chosen.end());
    for (const CreatureId id : gone) XwCharacterDataMgr::RemovePbCard(id);
    SetPetData(-1);
    Messenger::Broadcast(XwMacro::E_AWAKE_DOWN_FORMATION, gone);
}

void PetIntimacyZH::CloseWindow() {
    Messenger::Broadcast(XwMacro::CST_BACKPACK_ITEMS_UPDATE_DH);
    Destroy(GetObject());
}
