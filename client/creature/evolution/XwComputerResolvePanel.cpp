#include "XwComputerResolvePanel.h"

#include <numeric>

#include "WindowKit.h"
#include "XwAwakePopupList.h"
#include "XwCharacterDataMgr.h"
#include "XwEndlessScrollView.h"
#include "XwFetterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwUIResearch.h"
#include "XwUtils.h"
#include "creature_awakening_resets.h"
#include "creature_growth.h"
#include "items.h"
#include "personality_mines_awakening_type_values.h"

XW_COMPONENT(XwComputerResolveSlot)
XW_COMPONENT(XwComputerResolvePanel)

using Self = XwComputerResolvePanel;
using Mgr = XwCharacterDataMgr;

static constexpr int COLUMNS = 5, ROWS = 4, WIDTH = 110, HEIGHT = 106;

const char* XwComputerResolveSlot::GetBusyText(const Card& card) {
    return Mgr::IsAllFormationing(card)                 ? "IN_BATTLE"
           : XwFetterDataMgr::PetInAllFetterList(card.id) ? "FETTER_PET"
                                                          : nullptr;
}
void XwComputerResolveSlot::Show(const CardPtr& card, bool isTicked) {
    Create(card);
    HideNameLabel(true);
    ActiveCheckSpr(isTicked);
    const char* busy = GetBusyText(*card);
    ActiveMaskSpr(busy != nullptr);
    m_shaderTips->SetText(busy ? Text(busy) : "");
}

// ---- The window

void Self::Create(const CardPtr& kept, int crystalId) {
    const Ref<Object> made = Make("Characters/ResolvePanel");
    if (!made) return;
    const auto panel = made->Get<Self>();
    panel->m_kept = kept;
    panel->m_crystalId = crystalId;
    panel->Fill();
    if (panel->m_cards.empty() && !crystalId) {
        panel->CloseWindow();
        return XwPopupWindow::ShowPopupWindow(Text("AWAKE_8"));
    }
    HttpMgr::HttpCmdRequest(ProtocolId::E_CHANGE_CHARACTER_1416, 0, true);
}
void Self::CloseWindow() { Destroy(GetObject()); }

void Self::Created() {
    constexpr int ELEMENTS = 18, MORE_FOR_RECOMMENDED = 42;
    OnReply(ProtocolId::E_CHANGE_CHARACTER_1416, &Self::GetRecommendPbInfo);
    OnReply(ProtocolId::E_RECHARGE_LIGHTTEMPLE_MSG_1406, &Self::OnResolved);
    if (const auto* row = XwPersonalityDataMgr::GetLocalTypeValueInfo(MORE_FOR_RECOMMENDED))
        m_recommendAddRatio = XwUtils::ParseInt(row->m_nums);
    m_recommendLabel->SetText(Text("AWAKE_12", m_recommendAddRatio));
    XwAwakePopupList::CreateCardListSort({this, &Self::OnSortEvent}, GetObject(), {-360, 226}, 120);
    m_endlessView = XwEndlessScrollView::Create(
        {.m_maxColShow = COLUMNS,
         .m_maxRowShow = ROWS,
         .m_itemHeight = HEIGHT,
         .m_subItemWidth = WIDTH,
         .m_clipRegion = {0, 0, COLUMNS * WIDTH, ROWS * HEIGHT},
         .m_uiPanelDepth = 60,
         .m_onSubItemUpate = [this](Object& row, int index) { return OnCardItemUpdate(row, index); }},
        m_resolveSlotNode);
    std::vector<int> elements(ELEMENTS);
    std::iota(elements.begin(), elements.end(), 0);
    m_propertyItemNode->Fill<KitToggle>("Characters/ElementToggle", elements, [](KitToggle& toggle, int element) {
        toggle.GetObject().SetName(std::to_string(element));
        XwCommon::ShowElement(toggle.GetObject().Find("Element")->Get<KitSprite>(), element);
        toggle.GetObject().GetBelow<KitLabel>()->SetText(Text("ELEMENT_TYPE_EX_" + std::to_string(element)));
    });
}

// ---- Who is there

bool Self::IsOffered(const Card& card) const {
    const auto* species = Mgr::GetLocalCharacter(card.cardId);
    if (!species || card.locked || (m_kept && card.id == m_kept->id)) return false;
    if (!m_finalPropertyList.empty() && !std::ranges::count(m_finalPropertyList, species->m_elementType1)) return false;
    const auto* crystal = XwItemDataMgr::GetLocalItemInfo(m_crystalId);
    return !crystal || (species->m_elementType1 == Mgr::GetCharacterElement1(m_kept->cardId) &&
                        species->m_rare + 1 == crystal->m_qulity);
}

void Self::Fill() {
    m_cards = Mgr::SortCardListBySortType(m_sortType, Mgr::Instance->m_pbCharacterList);
    std::erase_if(m_cards, [this](const CardPtr& card) { return !IsOffered(*card); });
    SetActive(m_getCharacterState, m_cards.empty());
    SetActive(m_getCharacterBtn, m_crystalId != 0);
    m_endlessView->Refresh(int(m_cards.size()), 0);
    ShowMaterials();
}
void Self::OnSortEvent(int sortType) {
    m_sortType = sortType;
    Fill();
}

Ref<Object> Self::OnCardItemUpdate(Object& row, int index) {
    const CardPtr& card = m_cards[size_t(index)];
    const Ref<Object> cell = Make("Characters/ResolveSlot", &row);
    const auto slot = cell->Get<XwComputerResolveSlot>();
    slot->Show(card, std::ranges::count(m_checkCardSerdIdList, card->id) > 0);
    slot->m_OnClickCallback = {this, &Self::OnSlot};
    cell->SetName(std::to_string(card->id));
    return cell;
}

// ---- Who goes

void Self::OnSlot(const CardPtr& card, XwUICharacterBaseSlot&) {
    if (!std::erase(m_checkCardSerdIdList, card->id)) m_checkCardSerdIdList.push_back(card->id);
    m_endlessView->Refresh(int(m_cards.size()));
    ShowMaterials();
}

void Self::Tick(const std::vector<CardPtr>& cards, const char* nobody) {
    bool isAnyNew = false;
    for (const CardPtr& card : cards) {
        if (std::ranges::count(m_checkCardSerdIdList, card->id)) continue;
        m_checkCardSerdIdList.push_back(card->id);
        isAnyNew = true;
    }
    if (!isAnyNew) {
        if (nobody) XwPopupWindow::ShowPopupWindow(Text(nobody));
        return;
    }
    m_endlessView->Refresh(int(m_cards.size()));
    ShowMaterials();
}
void Self::RecommendAllBtnListen() {
    std::vector<CardPtr> cards = m_cards;
    std::erase_if(cards, [this](const CardPtr& card) { return !std::ranges::count(m_recommended, card->cardId); });
    Tick(cards, "AWAKE_15");
}
void Self::AllChooseBtnListen() {
    std::vector<CardPtr> cards = m_cards;
    std::erase_if(cards, [](const CardPtr& card) { return XwComputerResolveSlot::GetBusyText(*card) != nullptr; });
    Tick(cards, nullptr);
}

// What they leave, one slot an item. Species that the server recommends leave a multiple.
void Self::ShowMaterials() {
    std::vector<ItemMsg> items;
    for (const int64_t id : m_checkCardSerdIdList) {
        const CardPtr card = Mgr::GetPbCard(id);
        const auto* species = card ? Mgr::GetLocalCharacter(card->cardId) : nullptr;
        const auto* drop = species ? XwItemDataMgr::GetDropInfo(species->m_ReleaseDropId) : nullptr;
        if (!drop) continue;
        const int times = std::ranges::count(m_recommended, card->cardId) ? std::max(1, m_recommendAddRatio) : 1;
        for (const auto& item : drop->m_dropInfoList) {
            const auto same = std::ranges::find(items, item.m_itemId, &ItemMsg::itemId);
            if (same != items.end()) same->itemCount += item.m_amount * times;
            else items.push_back({.itemId = item.m_itemId, .itemCount = item.m_amount * times});
        }
    }
    XwCommon::ShowRewards(m_itemSlotNode, items);
}

void Self::GetRecommendPbInfo(const CardAwakenRecommendSC& reply) {
    if (!reply.data) return;
    m_recommended.assign(reply.data->cardId.begin(), reply.data->cardId.end());
    m_maxResolveLabel->SetText(Text("AWAKE_10", Format("{0}/{1}", reply.data->resolve, reply.data->resolveMax)));
    ShowMaterials();
}

// ---- Elements

void Self::ScreenBtnListen() { m_screenPanel->SetActive(!m_screenPanel->IsActive()); }
void Self::OnElement(Object& toggle) {
    const int element = XwUtils::ParseInt(toggle.GetName());
    if (!std::erase(m_finalPropertyList, element)) m_finalPropertyList.push_back(element);
    m_checkCardSerdIdList.clear();
    Fill();
}

// ---- Farewell

void Self::ResolveBtnListen() {
    if (m_checkCardSerdIdList.empty()) return XwPopupWindow::ShowPopupWindow(Text("AWAKE_14"));
    const bool isAnyBusy = std::ranges::any_of(m_checkCardSerdIdList, [](int64_t id) {
        const CardPtr card = Mgr::GetPbCard(id);
        return card && Mgr::IsAllFormationing(*card);
    });
    if (isAnyBusy) XwCommon::Ask(Text("AWAKE_24"), Callback(this, &Self::Resolve));
    else Resolve();
}
void Self::Resolve() {
    CardDecomposeCS request;
    request.usingCardIds.assign(m_checkCardSerdIdList.begin(), m_checkCardSerdIdList.end());
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_RECHARGE_LIGHTTEMPLE_MSG_1406, request);
}
void Self::OnResolved() {
    const std::vector<int64_t> gone = std::move(m_checkCardSerdIdList);
    for (const int64_t id : gone) Mgr::RemovePbCard(id);
    XwPopupWindow::ShowPopupWindow(Text("AWAKE_16"));
    CloseWindow();
    Messenger::Broadcast(XwMacro::E_AWAKE_DOWN_FORMATION, gone);
}

// Nobody here leaves that breakfast: who would?
void Self::GetCharacterBtnListen() {
    const bool isAny = std::ranges::any_of(Mgr::GetLocalCharacterList(), [this](const XwLocalCharacterInfo& species) {
        const auto* drop = XwItemDataMgr::GetDropInfo(species.m_ReleaseDropId);
        return drop && FindRow(drop->m_dropInfoList, &XwLocalItemDrop::DropInfo::m_itemId, m_crystalId);
    });
    if (!isAny) return XwPopupWindow::ShowPopupWindow(Text("RESOLVE_TIP_01"));
    CloseWindow();
    XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, m_kept->cardId);
}
