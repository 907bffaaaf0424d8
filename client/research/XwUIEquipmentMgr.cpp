#include "XwUIEquipmentMgr.h"

#include <ranges>

#include "CostList.h"
#include "KitMotion.h"
#include "PieceList.h"
#include "UISoundEffectType.h"
#include "WindowKit.h"
#include "XwCharacterWindow.h"
#include "XwItemDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwSoundMgr.h"
#include "XwUIBackpackSlot.h"
#include "XwUIBreakMatSlot.h"
#include "XwUIExpPotionSlot.h"
#include "XwUIResearch.h"
#include "equipment.h"
#include "equipment_tables.h"
#include "item_tables.h"
#include "items_root.h"

XW_COMPONENT(XwUIEquipmentMgr)
XW_COMPONENT(XwUIEquipmentForge)
XW_COMPONENT(XwUIEquipmentStrengthen)
XW_COMPONENT(XwUIEquipmentResolve)
XW_COMPONENT(XwCompoundPanel)

enum Tab { FORGE, STRENGTHEN, RESOLVE, RECIPES };

// If the page is opened for an item, this determines the tab: RESOLVE for a piece that the player owns, FORGE for a
// drawing, RECIPES for an item with a recipe, otherwise STRENGTHEN.
void XwUIEquipmentMgr::F_Open() {
    XwUIResearchBase::F_Open();
    const int64_t asked = XwUIResearch::TakeAskedId();
    const ItemPtr piece = XwItemDataMgr::GetPbItemInfo(asked);
    const bool isDrawing = XwItemDataMgr::GetItemType(int(asked)) == XwItem::ItemType::E_Forge_Drawing;
    const auto recipe =
        FindRow(XwItemDataMgr::m_data->m_equipmentDecomposeList, &XwLocalEquipmentDecompose::m_synthesisId, int(asked));
    if (asked) m_tabs[piece ? RESOLVE : isDrawing ? FORGE : recipe ? RECIPES : STRENGTHEN]->SetValue(true);
    if (const auto forge = GetObject().GetBelow<XwUIEquipmentForge>(true); forge && isDrawing)
        forge->F_SetOpen(int(asked));
    if (const auto resolve = GetObject().GetBelow<XwUIEquipmentResolve>(); resolve && piece) resolve->Choose(piece);
    for (const auto& slot : GetObject().GetAllBelow<XwUIBackpackSlot>())
        if (recipe && slot->GetItemSerId() == asked) KitBox::On(slot->GetObject()).Click();
}

void XwUIEquipmentMgr::Created() { OnReply(&XwUIEquipmentMgr::OnPropertyBreakResp); }
void XwUIEquipmentMgr::Craft(const EquipmentForgingCS& wish) {
    m_craftedId = wish.itemId;
    HttpMgr::HttpCmdWaitingRequest(wish);
}
void XwUIEquipmentMgr::OnPropertyBreakResp(const EquipmentForgingSC& reply) {
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_EquipmentForge);
    if (const auto forge = GetObject().GetBelow<XwUIEquipmentForge>()) forge->F_SetOpen(0);
    m_made = reply;
    StartRoutine(&XwUIEquipmentMgr::TXAwaitTime);
}

// Animation: three blows of the hammer, then the result.
Routine XwUIEquipmentMgr::TXAwaitTime() {
    constexpr int BLOWS = 3;
    constexpr float BLOW_TIME = 0.4f, EFFECT_TIME = 1.2f;
    XwLockScreenWindow::Create(BLOWS * BLOW_TIME);
    Object& anvil = m_AwardItem->GetObject();
    m_AwardItem->Create(m_craftedId);
    SetActive(m_AwardPanel, true);
    SetActive(m_told, false);
    for (int blow = 0; blow < BLOWS; ++blow) {
        Destroy(Make("Effects/UI/Better", anvil), EFFECT_TIME);
        KitMotion::ScaleFrom(anvil, 0.85f, BLOW_TIME);
        co_await Seconds(BLOW_TIME);
    }
    Destroy(Make(m_made.isSuccess ? "Effects/UI/Breakthrough" : "Effects/UI/Smoke", anvil), EFFECT_TIME);
    ShowMade();
}
void XwUIEquipmentMgr::Enabled() {  // a fight may have interrupted the animation
    if (m_AwardPanel->IsSelfActive() && !m_told->IsSelfActive()) ShowMade();
}
void XwUIEquipmentMgr::ShowMade() {
    const ItemMsg left = m_made.item ? *m_made.item : ItemMsg();
    if (const auto row = XwItemDataMgr::GetLocalItemInfo(left.itemId)) {
        m_AwardItem->Create(left);
        m_ItemNameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(left.itemId));
        m_DescribeLabel->SetText(row->m_desc);
    }
    m_outcome->SetText(Text(m_made.isSuccess ? "Smith_Done" : "Smith_Failed"));
    SetActive(m_wear, m_made.isSuccess);
    SetActive(m_told, true);
}
void XwUIEquipmentMgr::OnClickBackBtn() { SetActive(m_AwardPanel, false); }
void XwUIEquipmentMgr::OnClickWearBtn() {
    OnClickBackBtn();
    XwCharacterWindow::Create();
}

// ---- Forging

using Forge = XwUIEquipmentForge;

using Order = std::pair<int, int>;  // sorted in ascending order
static constexpr struct {
    const char* name;
    Order (*key)(const XwLocalItemInfo* drawing);
} ORDERS[] = {
    {"Smith_By_Count",
     [](const XwLocalItemInfo* drawing) {
         return Order(-XwItemDataMgr::GetBackpackItemAmount(drawing->m_id), drawing->m_id);
     }},
    {"Pieces_By_Quality", [](const XwLocalItemInfo* drawing) { return Order(-drawing->m_qulity, drawing->m_id); }},
    {"Smith_By_Number", [](const XwLocalItemInfo* drawing) { return Order(drawing->m_id, 0); }},
};

void Forge::Created() {
    std::vector<std::string> names;
    for (const auto& order : ORDERS) names.push_back(Text(order.name));
    m_sort->SetItems(names);
    m_sort->SetText(names[0]);
    m_sort->onChange = [this](const std::string&) { ForgeItemData(); };
}
void Forge::Enabled() {  // keeps the materials that the player had already added
    std::map<int64_t, int> fire;
    for (const auto& slot : m_matItems) fire[slot->GetItemSerId()] = slot->m_eatingCount;
    F_SetOpen(0);
    for (const auto& slot : m_matItems) {
        slot->m_eatingCount = std::min(fire[slot->GetItemSerId()], slot->GetItemAmount());
        slot->SetAmountLabelText(std::to_string(slot->GetItemAmount() - slot->m_eatingCount));
    }
    if (!m_matItems.empty()) UpdateMatExp();
}

void Forge::F_SetOpen(int drawingId) {
    if (drawingId) m_EquipId = drawingId;
    ForgeItemData();
    OnClickRightObj(m_EquipId);
}

void Forge::ForgeItemData() {
    auto drawings = XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_Forge_Drawing);
    std::erase_if(drawings, [](const XwLocalItemInfo* drawing) { return !drawing->m_forgingId; });
    for (const auto& order : ORDERS)
        if (m_sort->GetText() == Text(order.name)) std::ranges::stable_sort(drawings, {}, order.key);
    if (!m_EquipId && !drawings.empty()) m_EquipId = drawings[0]->m_id;
    m_drawings->Fill<XwUIBackpackSlot>(
        "Backpack/UIBackpackSlot", drawings, [this](XwUIBackpackSlot& slot, const XwLocalItemInfo* drawing) {
            const int owned = XwItemDataMgr::GetBackpackItemAmount(drawing->m_id);
            slot.Create({.itemId = drawing->m_id, .itemCount = owned});
            slot.HideNameLabel(false);
            slot.SetIconToBW(!owned);
            if (drawing->m_id == m_EquipId) slot.Select();
            slot.m_OnClickCallback =
                Callback<XwUIItemBaseSlot&>(this, [this, id = drawing->m_id] { OnClickRightObj(id); });
        });
}

void Forge::OnClickRightObj(int drawingId) {
    const auto drawing = XwItemDataMgr::GetLocalItemInfo(drawingId);
    m_matScore =
        drawing ? FindRow(XwItemDataMgr::m_data->m_XwLocalForging, &XwLocalForging::m_forgingId, drawing->m_forgingId)
                : nullptr;
    if (!m_matScore) return;
    m_EquipId = drawingId;
    const auto made = XwItemDataMgr::GetLocalItemInfo(m_matScore->m_forgingSuccess);
    m_LeftEquipObj->Create(m_matScore->m_forgingSuccess);
    m_NameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(m_matScore->m_forgingSuccess));
    m_DescribeLabel->SetText(made ? made->m_desc : "");
    m_BasicsList->Fill<XwUIBreakMatSlot>(
        "Backpack/UIBreakMatSlot", m_matScore->m_BasisItem,
        [](XwUIBreakMatSlot& slot, const auto& need) { slot.Create(need.m_itemId, need.m_itemAmount); });
    SetMaterialsItem();
}

void Forge::SetMaterialsItem() {
    auto materials = XwItemDataMgr::GetLocalItemByType(ItemType::E_FORGE_MATERIAL);
    std::ranges::stable_sort(materials, {}, &XwLocalItemInfo::m_qulity);
    m_matItems.clear();
    m_MaterialsNodeTrans->Fill<XwUIExpPotionSlot>(
        "Research/SmithMaterial", materials, [this](XwUIExpPotionSlot& slot, const XwLocalItemInfo* material) {
            int spare = XwItemDataMgr::GetBackpackItemAmount(material->m_id);
            for (const auto& need : m_matScore->m_BasisItem)
                if (need.m_itemId == material->m_id) spare -= need.m_itemAmount;
            slot.Create({.itemId = material->m_id, .itemCount = std::max(0, spare)});
            slot.m_eatingCallBack = [this](XwUIExpPotionSlot&) {
                if (!MayAdd()) return false;
                Invoke(&Forge::UpdateMatExp, 0);  // delayed: the slot counts the material after this call
                return true;
            };
            m_matItems.push_back(&slot);
            KitBox::On(slot.GetObject().GetParent()->Find("Less")).onPress = [this, &slot](Object&, bool down) {
                m_decreasing = down ? &slot : nullptr;
                OnPressSubBtn(down);
            };
        });
    UpdateMatExp();
}

int Forge::GetPoints() const {
    int points = 0;
    for (const auto& slot : m_matItems) points += slot->GetItem().m_localItem->m_addPoint * slot->m_eatingCount;
    return points;
}
int Forge::GetChance(const XwLocalForging& row, int points) {
    if (row.m_addRate <= 0 || row.m_maxAddPoint <= 0) return row.m_baseRate;
    const float pointsPerPercent = float(row.m_maxAddPoint) / float(row.m_addRate);
    return row.m_baseRate + std::min(row.m_addRate, int(float(points) / pointsPerPercent));
}
void Forge::UpdateMatExp() {
    const int points = GetPoints();
    m_MaterialsSlider->SetValue(float(points) / float(std::max(1, m_matScore->m_maxAddPoint)));
    m_MaterialsLabel->SetText(Format("{0}/{1}", points, m_matScore->m_maxAddPoint));
    m_WinProLabel->SetText(
        Text("Smith_Chance", GetChance(*m_matScore, points), m_matScore->m_baseRate + m_matScore->m_addRate));
}
bool Forge::MayAdd() const {
    if (GetPoints() < m_matScore->m_maxAddPoint) return true;
    XwPopupWindow::ShowPopupWindow(Text("Smith_Fire_Enough"));
    return false;
}
void Forge::OnPressSubBtn(bool down) {
    constexpr float HOLD = 0.5f, REPEAT = 0.05f;  // seconds
    CancelInvoke(&Forge::OnClickSubBtn);
    if (!down) return;
    OnClickSubBtn();
    Invoke(&Forge::OnClickSubBtn, HOLD, REPEAT);
}
void Forge::OnClickSubBtn() {
    if (!m_decreasing || m_decreasing->m_eatingCount < 1) return;
    m_decreasing->SetAmountLabelText(std::to_string(m_decreasing->GetItemAmount() - --m_decreasing->m_eatingCount));
    UpdateMatExp();
}
// Adds as many materials as useful, those of the lowest quality first.
void Forge::OnClickKeyAddBtn() {
    if (!MayAdd()) return;
    const int before = GetPoints();
    for (const auto& slot : m_matItems) {
        const int each = slot->GetItem().m_localItem->m_addPoint, missing = m_matScore->m_maxAddPoint - GetPoints();
        if (each < 1 || missing < 1) continue;
        slot->m_eatingCount += std::min((missing + each - 1) / each, slot->GetItemAmount() - slot->m_eatingCount);
        slot->SetAmountLabelText(std::to_string(slot->GetItemAmount() - slot->m_eatingCount));
    }
    if (GetPoints() == before) XwPopupWindow::ShowPopupWindow(Text("Smith_No_Fire"));
    UpdateMatExp();
}
void Forge::OnClickKeyRemoveBtn() { SetMaterialsItem(); }

void Forge::OnClickFrigeBtn() {
    if (!m_matScore) return;
    EquipmentForgingCS request{.itemId = m_matScore->m_forgingSuccess};
    for (const auto& need : m_matScore->m_BasisItem)
        request.baseMaterialItems.push_back({.itemId = need.m_itemId, .itemCount = need.m_itemAmount});
    for (const auto& slot : m_matItems)
        if (slot->m_eatingCount > 0)
            request.upMaterialItems.push_back({.itemId = slot->GetItemSerId(), .itemCount = slot->m_eatingCount});
    GetObject().GetAbove<XwUIEquipmentMgr>()->Craft(request);
}

// ---- Strengthening

using Strengthen = XwUIEquipmentStrengthen;

static RowPtr<XwItemStrengthenInfo> GetStrengthen(const ItemPtr& piece) {
    const auto row = XwItemDataMgr::GetLocalItemInfo(piece->itemId);
    return row && row->m_strengthenId > 0 ? FindRow(XwItemDataMgr::m_data->m_itemStrengthenInfoList,
                                                    &XwItemStrengthenInfo::m_strengthenId, row->m_strengthenId)
                                          : nullptr;
}

void Strengthen::Created() {
    OnReply(EquipmentStrengthen1CS::MESSAGE, &Strengthen::OnDone);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Strengthen::Show);
    m_list->m_changed = {this, &Strengthen::ClickStrengthenItemSlot};
    m_materials->m_changed = {this, &Strengthen::SetSliderValue};
    m_materials->m_mayChoose = [this](const ItemPtr&) { return MayAdd(); };
}
void Strengthen::Enabled() { Show(); }

void Strengthen::Show() {
    if (!GetObject().IsActive()) return;
    auto pieces = PieceList::GetWorn();
    std::ranges::copy(PieceList::GetSpare(), std::back_inserter(pieces));
    std::erase_if(pieces, [this](const ItemPtr& piece) {  // keep the selected one, even at its maximum
        return !GetStrengthen(piece) && !(m_curr && piece->id == m_curr->id);
    });
    m_list->Show(pieces);
    if (m_list->GetChosen().empty() && !pieces.empty()) m_list->Choose(m_list->GetPieces()[0], true);
    ClickStrengthenItemSlot();
}

void Strengthen::ClickStrengthenItemSlot() {
    const auto& chosen = m_list->GetChosen();
    const ItemPtr before = std::exchange(m_curr, chosen.empty() ? nullptr : chosen[0]);
    SetActive(m_detail, m_curr != nullptr);
    if (!m_curr) return;
    if (!before || before->id != m_curr->id) m_materials->Clear();
    const auto describe = [](int itemId) {
        const auto row = XwItemDataMgr::GetLocalItemInfo(itemId);
        return row && row->m_equipEffectInfo ? row->m_equipEffectInfo->m_describe : "";
    };
    m_currSlot->Create(m_curr->itemId);
    m_currNameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(m_curr->itemId));
    m_currDesLabel->SetText(describe(m_curr->itemId));
    m_currItemStrengthenInfo = GetStrengthen(m_curr);
    SetActive(m_noneMaxStrengthenState, bool(m_currItemStrengthenInfo));
    SetActive(m_maxStrengthenState, !m_currItemStrengthenInfo);
    if (!m_currItemStrengthenInfo) return;
    const int next = m_currItemStrengthenInfo->m_strengthenProduct;
    m_nextSlot->Create(next);
    m_nextNameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(next));
    m_nextDesLabel->SetText(describe(next));
    auto materials = PieceList::GetSpare();
    std::erase_if(materials, [this](const ItemPtr& piece) {
        return piece == m_curr ||
               !std::ranges::count(m_currItemStrengthenInfo->m_strengthenMaterialIdList, piece->itemId);
    });
    m_materials->Show(materials);
    SetSliderValue();
}

int Strengthen::GetValue() const {
    int value = m_curr->eqAttr ? m_curr->eqAttr->strengthenValue : 0;
    for (const ItemPtr& piece : m_materials->GetChosen())
        value += XwItemDataMgr::GetLocalItemInfo(piece->itemId)->m_strengthenPoint;
    return value;
}
void Strengthen::SetSliderValue() {
    const int need = std::max(1, m_currItemStrengthenInfo->m_strengthenValue);
    m_slider->SetValue(float(m_curr->eqAttr ? m_curr->eqAttr->strengthenValue : 0) / float(need));
    m_promoteSlider->SetValue(float(GetValue()) / float(need));
    m_sliderValueLabel->SetText(Format("{0}/{1}", GetValue(), need));
}
bool Strengthen::MayAdd() const {
    if (GetValue() < m_currItemStrengthenInfo->m_strengthenValue) return true;
    XwPopupWindow::ShowPopupWindow(Text("Smith_Better_Enough"));
    return false;
}

// Adds as many pieces as needed. The worst ones come first, since all give the same number of points.
void Strengthen::AddBtnListen() {
    PieceList::Pieces spare = m_materials->GetPieces();
    std::erase_if(spare, &PieceList::IsStrengthened);  // the player can only add these by hand
    if (spare.empty())
        return XwPopupWindow::ShowPopupWindow(
            Text(m_materials->GetPieces().empty() ? "Smith_Better_No_Pieces" : "Smith_Better_Only_Fed"));
    for (const ItemPtr& piece : spare | std::views::reverse)
        if (GetValue() < m_currItemStrengthenInfo->m_strengthenValue &&
            !std::ranges::count(m_materials->GetChosen(), piece))
            m_materials->Choose(piece, true);
    SetSliderValue();
}
void Strengthen::ClearBtnListen() {
    m_materials->Clear();
    SetSliderValue();
}
void Strengthen::StrengthenBtnListen() {
    if (m_materials->GetChosen().empty()) return XwPopupWindow::ShowPopupWindow(Text("Smith_Better_Choose"));
    EquipmentStrengthen1CS request{.itemPid = m_curr->id};
    for (const ItemPtr& piece : m_materials->GetChosen()) request.materialItemPids.push_back(piece->id);
    HttpMgr::HttpCmdWaitingRequest(request);
}
void Strengthen::OnDone() {
    constexpr float EFFECT_TIME = 1.2f;
    Destroy(Make("Effects/UI/Better", m_currSlot->GetObject()), EFFECT_TIME);
    XwPopupWindow::ShowPopupWindow(Text("Smith_Better_Done"));
}

// ---- Dismantling

using Resolve = XwUIEquipmentResolve;

void Resolve::Created() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Resolve::ResolveItemData);
    m_list->m_changed = {this, &Resolve::Refresh};
}
void Resolve::Enabled() { ResolveItemData(); }
void Resolve::ResolveItemData() {
    if (!GetObject().IsActive()) return;
    m_list->Show(PieceList::GetSpare());
    Refresh();
}
void Resolve::Choose(const ItemPtr& piece) {
    m_list->Choose(piece, true);
    m_list->ScrollTo(piece);
    Refresh();
}
void Resolve::Refresh() {
    std::vector<ItemMsg> gives;
    for (const ItemPtr& piece : m_list->GetChosen())
        AddDrop(gives, XwItemDataMgr::GetLocalItemInfo(piece->itemId)->m_decomposeId);
    XwCommon::ShowRewards(m_MatGrid, gives, 1, true);
    SetActive(m_nothing, m_list->GetChosen().empty());
}
void Resolve::onClickDecomposeBtn() {
    if (m_list->GetChosen().empty()) return XwPopupWindow::ShowPopupWindow(Text("Smith_Choose"));
    EquipmentDisComposCS request;
    for (const ItemPtr& piece : m_list->GetChosen()) request.itemPids.push_back(piece->id);
    const auto rare = std::ranges::count_if(m_list->GetChosen(), [](const ItemPtr& piece) {
        return XwItemDataMgr::GetLocalItemInfo(piece->itemId)->m_qulity >= XwItem::Quality::E_BLUE ||
               PieceList::IsStrengthened(piece);
    });
    if (!rare) return HttpMgr::HttpCmdWaitingRequest(request);
    XwCommon::Ask(Text("Smith_Apart_Rare", rare), [request] { HttpMgr::HttpCmdWaitingRequest(request); });
}

// ---- Recipes

void XwCompoundPanel::Created() {
    const auto& recipes = XwItemDataMgr::m_data->m_equipmentDecomposeList;
    m_recipes->Fill<XwUIBackpackSlot>(
        "Backpack/UIBackpackSlot", recipes, [this](XwUIBackpackSlot& slot, const XwLocalEquipmentDecompose& recipe) {
            slot.Create(recipe.m_synthesisId);
            slot.HideNameLabel(false);
            if (!m_data) {
                slot.Select();
                Init(recipe);
            }
            slot.m_OnClickCallback = Callback<XwUIItemBaseSlot&>(this, [this, &recipe] { Init(recipe); });
        });
}
void XwCompoundPanel::Init(const XwLocalEquipmentDecompose& recipe) {
    m_data = &recipe;
    const auto made = XwItemDataMgr::GetLocalItemInfo(recipe.m_synthesisId);
    CompoundSlot->Create(recipe.m_synthesisId);
    Name->SetText(XwItemDataMgr::GetItemNameByQuality(recipe.m_synthesisId));
    Desc->SetText(made ? made->m_desc : "");
    MatSlots->Fill<XwUIBreakMatSlot>(
        "Backpack/UIBreakMatSlot", recipe.m_matItemList,
        [](XwUIBreakMatSlot& slot, const auto& need) { slot.Create(need.m_id, need.m_amount); });
}
void XwCompoundPanel::CompoundBtnClick() {
    GetObject().GetAbove<XwUIEquipmentMgr>()->Craft({.itemId = m_data->m_synthesisId});
}
