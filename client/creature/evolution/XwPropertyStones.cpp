#include "XwPropertyStones.h"

#include "Engine.h"
#include "FeatureStones.h"
#include "KitCamera.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwAmountWindow.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwUIBreakMatSlot.h"
#include "XwUIDataMgr.h"
#include "abilities.h"
#include "ability_tables.h"
#include "equipment_tables.h"
#include "item_tables.h"
#include "property_root.h"

XW_COMPONENT(XwPropertyStones)
XW_COMPONENT(XwPropertyBreakRun)
XW_COMPONENT(XwPropertyHeRun)

// The two windows open each other. If the wanted one is already open, it is only moved to the front.
template <class T>
static Ref<T> OpenOrRaise(const char* path) {
    const Ref<T> open = Engine::FindOne<T>();
    if (!open) {
        const Ref<Object> made = Make(path);
        return made ? made->Get<T>() : nullptr;
    }
    const auto camera = open->GetObject().template GetBelow<KitCamera>();
    camera->SetDepth(camera->GetDepth());
    return open;
}

void XwPropertyStones::Created() {
    XwItemChooser::Created();
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwPropertyStones::ShowStones);
    ShowStones();
}
std::string XwPropertyStones::Describe(const ItemPtr& item) const { return FeatureStones::Describe(item->itemId); }

// ---- Breaking stones

void XwPropertyBreakRun::Open(int stoneId) {
    const auto opened = OpenOrRaise<XwPropertyBreakRun>("Windows/XwPropertyBreak");
    if (!opened || !stoneId) return;
    opened->m_chosen = XwItemDataMgr::GetPbItemInfo(stoneId);
    opened->ShowStones();
    opened->RevealChosen();
}
void XwPropertyBreakRun::Created() {
    XwPropertyStones::Created();
    OnReply(DecomposeFeatureCS::MESSAGE, [] { XwPopupWindow::ShowPopupWindow(Text("STONE_BROKEN")); });
}

void XwPropertyBreakRun::ShowStones() {
    static constexpr Order ORDERS[] = {
        {"STONE_BY_QUALITY",
         [](const ItemPtr& item) { return Key(-XwItemDataMgr::GetLocalItemInfo(item->itemId)->m_qulity, 0, 0, 0); }}};
    const auto stones = FeatureStones::GetOwned();
    const bool isUsedUp = !std::ranges::count(stones, m_chosen) && !stones.empty();
    if (isUsedUp) m_chosen = stones[0];
    Show(Text("STONE_BREAK"), stones, ORDERS);
    if (isUsedUp) RevealChosen();
}

std::string XwPropertyBreakRun::Describe(const ItemPtr& item) const {
    const auto ability = FeatureStones::GetAbilityOfStone(item->itemId);
    return XwPropertyStones::Describe(item) + "\n" +
           Text("STONE_BREAKS_INTO", ability ? ability->m_decomposeNumber : 0,
                XwItemDataMgr::GetBackpackItemAmount(FeatureStones::GetUniversalId()));
}
void XwPropertyBreakRun::OnConfirm() {
    const auto ability = m_chosen ? FeatureStones::GetAbilityOfStone(m_chosen->itemId) : nullptr;
    if (!ability) return XwPopupWindow::ShowPopupWindow(Text("STONE_CHOOSE_FIRST"));
    XwAmountWindow::Create({.title = Text("STONE_BREAK"),
                            .itemId = m_chosen->itemId,
                            .most = m_chosen->itemCount,
                            .price = ability->m_decomposeNumber,
                            .priceItem = FeatureStones::GetUniversalId(),
                            .isSale = true},
                           Callback<int>(this, [stone = m_chosen->itemId](int count) {
                               HttpMgr::HttpCmdWaitingRequest(DecomposeFeatureCS{.stoneItemId = stone, .num = count});
                           }));
}

// ---- Making stones

void XwPropertyHeRun::Open(int stoneId) {
    const auto opened = OpenOrRaise<XwPropertyHeRun>("Windows/XwPropertyHe");
    const auto ability = stoneId ? FeatureStones::GetAbilityOfStone(stoneId) : nullptr;
    if (!opened || !ability) return;
    opened->m_AbilityStoneType = ability->m_vnAbilityType;
    opened->m_UIInput->SetText("");
    opened->m_wanted.clear();
    opened->m_chosen = std::make_shared<ItemMsg>(ItemMsg{.itemId = stoneId});
    opened->ShowStones();
    opened->RevealChosen();
}
void XwPropertyHeRun::Created() {
    XwPropertyStones::Created();
    OnReply(SyntheticFeaturnCS::MESSAGE, [] { XwPopupWindow::ShowPopupWindow(Text("STONE_MADE")); });
}

void XwPropertyHeRun::OnKind(int type) {
    m_AbilityStoneType = type;
    m_UIInput->SetText("");
    m_wanted.clear();
    ShowStones();
    m_scroll->ResetPosition();
}
void XwPropertyHeRun::OnSearch() {
    m_wanted = m_UIInput->GetText();
    if (m_wanted.empty()) XwPopupWindow::ShowPopupWindow(Text("STONE_SEARCH_EMPTY"));
    ShowStones();
    m_scroll->ResetPosition();
}

void XwPropertyHeRun::OnClickGoFenBtn() { XwPropertyBreakRun::Open(); }

// Lists all stones of the chosen kind or, after a search, all whose name contains the text, whether owned or not.
void XwPropertyHeRun::ShowStones() {
    static constexpr Order ORDERS[] = {
        {"STONE_BY_QUALITY",
         [](const ItemPtr& item) { return Key(-XwItemDataMgr::GetLocalItemInfo(item->itemId)->m_qulity, 0, 0, 0); }}};
    const int last = m_chosen ? m_chosen->itemId : 0;
    std::vector<ItemPtr> stones;
    for (const auto& ability : SharedTables::Property->m_VnAbilityList) {
        const int id = ability.m_vnAbilityStoneId;
        const bool isWanted = m_wanted.empty() ? ability.m_vnAbilityType == m_AbilityStoneType
                                               : XwItemDataMgr::GetItemName(id).find(m_wanted) != std::string::npos;
        if (id > 0 && isWanted && XwItemDataMgr::GetLocalItemInfo(id))
            stones.push_back(std::make_shared<ItemMsg>(
                ItemMsg{.itemId = id, .itemCount = XwItemDataMgr::GetBackpackItemAmount(id)}));
    }
    if (stones.empty()) {
        XwPopupWindow::ShowPopupWindow(Text("STONE_NOT_FOUND"));
        m_wanted.clear();
        return;
    }
    for (size_t i = 0; i < m_kinds.size(); ++i)
        m_kinds[i]->SetValue(m_wanted.empty() && int(i) + 1 == m_AbilityStoneType);
    const auto same = std::ranges::find(stones, last, &ItemMsg::itemId);
    m_chosen = same != stones.end() ? *same : *std::ranges::min_element(stones, {}, [](const ItemPtr& item) {
        return XwItemDataMgr::GetLocalItemInfo(item->itemId)->m_qulity;
    });
    Show(Text("STONE_MAKE"), stones, ORDERS);
}

void XwPropertyHeRun::OnChosen() {
    const auto recipe = XwItemDataMgr::GetEquipmentForgingInfo(m_chosen->itemId);
    const std::vector<std::pair<int, int>> costs = {
        {FeatureStones::GetUniversalId(), FeatureStones::GetAbilityOfStone(m_chosen->itemId)->m_SynthesisNumber},
        {XwItem::ID::E_GOLD, recipe ? recipe->m_forgingNeedGold : 0}};
    m_costs->Fill<XwUIBreakMatSlot>("Backpack/UIBreakMatSlot", costs, [](XwUIBreakMatSlot& slot, const auto& cost) {
        slot.Create(cost.first, cost.second);
    });
}

void XwPropertyHeRun::OnConfirm() {
    if (!m_chosen) return;
    const int need = FeatureStones::GetAbilityOfStone(m_chosen->itemId)->m_SynthesisNumber;
    const auto recipe = XwItemDataMgr::GetEquipmentForgingInfo(m_chosen->itemId);
    const int gold = recipe ? recipe->m_forgingNeedGold : 0;
    if (!XwMoney::OpenRecharge(FeatureStones::GetUniversalId(), need)) return;
    XwMoney::AskFor(XwItem::ID::E_GOLD, gold,
                    Text("STONE_MAKE_ASK", need, XwItemDataMgr::GetItemNameByQuality(m_chosen->itemId), gold),
                    Callback<>(this, [stone = m_chosen->itemId] {
                        HttpMgr::HttpCmdWaitingRequest(SyntheticFeaturnCS{.stoneItemId = stone});
                    }));
}

UI_ROUTE(OPENUI_TX_HE, itemId) { XwPropertyHeRun::Open(int(itemId)); }
UI_ROUTE(OPENUI_ABILITY_BREAKING) { XwPropertyBreakRun::Open(); }
