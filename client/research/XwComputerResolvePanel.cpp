#include "XwComputerResolvePanel.h"

#include <numeric>

#include "CostList.h"
#include "WindowKit.h"
#include "XwCardTicks.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwFetterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPersonalityDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIResearch.h"
#include "XwUtils.h"
#include "constant_tables.h"
#include "drop_tables.h"
#include "item_tables.h"
#include "releasing.h"

XW_COMPONENT(XwComputerResolvePanel)

using Self = XwComputerResolvePanel;
using Mgr = XwCharacterDataMgr;

// ---- Rewards

static int GetTimesForRecommended() {
    constexpr int RECOMMENDED_FACTOR_ID = 42;
    const auto row = XwPersonalityDataMgr::GetLocalTypeValueInfo(RECOMMENDED_FACTOR_ID);
    return row ? std::max(1, XwUtils::ParseInt(row->m_nums)) : 1;
}
std::vector<ItemMsg> Self::GetRewards(const std::vector<CardPtr>& going, const CardDecompose& today) {
    std::vector<ItemMsg> left;
    int mayLeave = today.resolveMax - today.resolve;
    for (const CardPtr& card : going)
        if (const auto species = card ? Mgr::GetLocalCharacter(card->cardId) : nullptr; species && mayLeave-- > 0)
            AddDrop(left, species->m_ReleaseDropId,
                    std::ranges::count(today.cardId, card->cardId) ? GetTimesForRecommended() : 1);
    return left;
}

// ---- The window

void Self::Create(const CardPtr& kept, int crystalId) {
    const Ref<Object> made = Make("Characters/ResolvePanel");
    if (!made) return;
    const auto panel = made->Get<Self>();
    panel->m_kept = kept;
    panel->m_crystalId = crystalId;
    SetActive(panel->m_getCharacterBtn, false);
    panel->m_ticks->Show([panel](const Card& card) { return panel && panel->IsOffered(card); });
    const bool isNobody = panel->m_ticks->GetCards().empty();
    SetActive(panel->m_getCharacterBtn, isNobody);
    if (isNobody && !crystalId) {
        panel->CloseWindow();
        return XwPopupWindow::ShowPopupWindow(Text("RESOLVE_NOBODY_FREE"));
    }
    panel->Ask();
}
void Self::CloseWindow() { Destroy(GetObject()); }
void Self::Ask() { HttpMgr::HttpCmdRequest(CardAwakenRecommendCS{}, true); }

void Self::Created() {
    constexpr int ELEMENTS = 18;
    OnReply(&Self::GetRecommendPbInfo);
    OnNextDay(&Self::Ask);  // for new recommended species and a new daily limit
    OnReply(CardDecomposeCS::MESSAGE, &Self::OnResolved);
    m_recommendLabel->SetText(Text("RESOLVE_RECOMMENDED_WORTH", GetTimesForRecommended()));
    m_ticks->onChange = [this] { ShowMaterials(); };
    std::vector<int> elements(ELEMENTS);
    std::iota(elements.begin(), elements.end(), 0);
    m_propertyItemNode->Fill<KitToggle>("Characters/ElementToggle", elements, [](KitToggle& toggle, int element) {
        toggle.GetObject().SetId(element);
        XwCommon::ShowElement(toggle.GetObject().Find("Element")->Get<KitSprite>(), element);
        toggle.GetObject().GetBelow<KitLabel>()->SetText(Text("ELEMENT_TYPE_EX_" + std::to_string(element)));
    });
}

// ---- The list

bool Self::IsOffered(const Card& card) const {
    const auto species = Mgr::GetLocalCharacter(card.cardId);
    if (!species || card.locked || (m_kept && card.id == m_kept->id)) return false;
    if (!m_finalPropertyList.empty() && !std::ranges::count(m_finalPropertyList, species->m_elementType1)) return false;
    const auto crystal = XwItemDataMgr::GetLocalItemInfo(m_crystalId);
    return !crystal || (species->m_elementType1 == Mgr::GetCharacterElement1(m_kept->cardId) &&
                        species->m_rare + 1 == crystal->m_qulity);
}

// ---- Ticking

void Self::Tick(const std::function<bool(const Card&)>& isMeant, const char* nobody) {
    std::vector<CreatureId> ticked = m_ticks->GetTicked();
    for (const CardPtr& card : Mgr::SortByValue(m_ticks->GetCards()))
        if (int(ticked.size()) < GetRemainingReleases() && !m_ticks->IsTicked(card->id) && isMeant(*card))
            ticked.push_back(card->id);
    if (ticked.size() > m_ticks->GetTicked().size()) m_ticks->SetTicked(std::move(ticked));
    else if (int(ticked.size()) >= GetRemainingReleases()) XwPopupWindow::ShowPopupWindow(Text("RESOLVE_NOTHING_LEFT"));
    else XwPopupWindow::ShowPopupWindow(Text(nobody));
}
void Self::RecommendAllBtnListen() {
    const auto isMeant = [this](const Card& card) {
        return std::ranges::count(m_today.cardId, card.cardId) && !XwCardTicks::GetBusyText(card);
    };
    Tick(isMeant, "RESOLVE_NONE_RECOMMENDED");
}
void Self::AllChooseBtnListen() {
    Tick([](const Card& card) { return !XwCardTicks::GetBusyText(card); }, "RESOLVE_NOBODY_FREE");
}

void Self::ShowMaterials() {
    std::vector<CardPtr> going;
    for (const CreatureId id : m_ticks->GetTicked()) going.push_back(Mgr::GetPbCard(id));
    XwCommon::ShowRewards(m_itemSlotNode, GetRewards(going, m_today));
}

void Self::GetRecommendPbInfo(const CardAwakenRecommendSC& reply) {
    if (!reply.data) return;
    m_today = *reply.data;
    m_maxResolveLabel->SetText(Text("RESOLVE_TODAY", Format("{0}/{1}", m_today.resolve, m_today.resolveMax)));
    ShowMaterials();
}

// ---- Elements

void Self::ScreenBtnListen() { m_screenPanel->SetActive(!m_screenPanel->IsActive()); }
void Self::OnElement(int element) {
    if (!std::erase(m_finalPropertyList, element)) m_finalPropertyList.push_back(element);
    m_ticks->SetTicked({});
    m_ticks->Refresh(0);
}

// ---- Releasing

void Self::ResolveBtnListen() {
    const std::vector<CreatureId>& going = m_ticks->GetTicked();
    if (going.empty()) return XwPopupWindow::ShowPopupWindow(Text("RESOLVE_CHOOSE_FIRST"));
    for (const CreatureId id : going)
        if (const std::string work = Mgr::GetWork(id); !work.empty()) return XwPopupWindow::ShowPopupWindow(work);
    const bool isAnyBusy = std::ranges::any_of(going, [](CreatureId id) {
        const CardPtr card = Mgr::GetPbCard(id);
        return card && Mgr::IsAllFormationing(*card);
    });
    const bool isOneTooMany = int(going.size()) > GetRemainingReleases();
    XwCommon::AskWithTouch((isAnyBusy ? Text("RESOLVE_SOME_BUSY") : "") + XwFetterDataMgr::GetLossWarning(going) +
                               (isOneTooMany ? Text("RESOLVE_NOTHING_LEFT") : "") + Text("RESOLVE_ASK", going.size()),
                           Callback(this, &Self::Resolve));
}
void Self::Resolve() {
    CardDecomposeCS request;
    request.usingCardIds.assign(m_ticks->GetTicked().begin(), m_ticks->GetTicked().end());
    HttpMgr::HttpCmdWaitingRequest(request);
}
void Self::OnResolved() {
    const std::vector<CreatureId> gone = m_ticks->GetTicked();
    for (const CreatureId id : gone) Mgr::RemovePbCard(id);
    XwPopupWindow::ShowPopupWindow(Text(GetRemainingReleases() > 0 ? "RESOLVE_DONE" : "RESOLVE_GONE"));
    CloseWindow();
    Messenger::Broadcast(XwMacro::E_AWAKE_DOWN_FORMATION, gone);
}

// If no creature of the player leaves that breakfast, opens the page to make one that does.
void Self::GetCharacterBtnListen() {
    XwUIResearch::Species leaving;
    for (const XwLocalCharacterInfo& species : Mgr::GetLocalCharacterList()) {
        const auto drop = XwItemDataMgr::GetDropInfo(species.m_ReleaseDropId);
        if (drop && FindRow(drop->m_dropInfoList, &XwLocalItemDrop::DropInfo::m_itemId, m_crystalId))
            leaving.push_back(&species);
    }
    if (leaving.empty()) return XwPopupWindow::ShowPopupWindow(Text("RESOLVE_LEAVES_NONE"));
    CloseWindow();
    const auto own = std::ranges::find(leaving, m_kept->cardId, [](const auto* species) { return species->m_id; });
    XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, own == leaving.end() ? leaving[0]->m_id : m_kept->cardId, leaving);
}

UI_ROUTE(OPENUI_RESOLVE, kept) { Self::Create(Mgr::GetPbCard(CreatureId(kept))); }
UI_ROUTE(OPENUI_BREAKFAST, itemId) {
    if (const auto& window = XwCharacterWindow::GetInstance()) Self::Create(window->GetCard(), int(itemId));
}
