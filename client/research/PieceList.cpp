#include "PieceList.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwEndlessScrollView.h"
#include "XwItemDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "item_tables.h"
#include "items.h"

XW_COMPONENT(PieceList)

namespace {

using Key = std::tuple<int, int, int, int>;  // sorted in descending order

Key GetKey(const ItemPtr& piece) {
    const XwLocalItemInfo& row = *XwItemDataMgr::GetLocalItemInfo(piece->itemId);
    return {row.m_equipEffectInfo ? row.m_equipEffectInfo->m_strengtheningGrade : 0, row.m_qulity, -row.m_id,
            piece->eqAttr ? piece->eqAttr->strengthenValue : 0};
}
constexpr struct {
    const char* name;
    Key (*key)(const ItemPtr& piece);
} ORDERS[] = {{"Pieces_By_Grade", &GetKey}, {"Pieces_By_Quality", [](const ItemPtr& piece) {
                                                 const auto [grade, quality, id, value] = GetKey(piece);
                                                 return Key(quality, grade, id, value);
                                             }}};

}  // namespace

PieceList::Pieces PieceList::GetSpare() {
    Pieces pieces = XwItemDataMgr::GetPbSerIdDic();
    std::erase_if(pieces, [](const ItemPtr& piece) {
        return XwItemDataMgr::GetItemType(piece->itemId) != XwItem::ItemType::E_BATTLE_EQUIPMENT;
    });
    return pieces;
}

PieceList::Pieces PieceList::GetWorn() {
    Pieces pieces;
    for (const auto& [creature, worn] : XwCharacterDataMgr::GetAllEquipment())
        pieces.push_back(
            std::make_shared<ItemMsg>(ItemMsg{.itemId = worn.itemId,
                                              .itemCount = 1,
                                              .id = creature->id,
                                              .eqAttr = EquipmentAttribute{.strengthenValue = worn.strengthenExp}}));
    return pieces;
}

bool PieceList::IsStrengthened(const ItemPtr& piece) { return piece->eqAttr && piece->eqAttr->strengthenValue > 0; }

void PieceList::Created() {
    std::vector<std::string> names;
    for (const auto& order : ORDERS) names.push_back(Text(order.name));
    m_sort->SetItems(names);
    m_sort->SetText(names[0]);
    m_sort->onChange = [this](const std::string&) { Refresh(0); };
    constexpr int CELL = 106, MARGIN = 8;
    m_view = XwEndlessScrollView::Create(
        {.m_maxColShow = m_columns,
         .m_itemHeight = CELL,
         .m_subItemWidth = CELL,
         .m_clipRegion = {0, 0, float(m_columns * CELL), float(m_height - MARGIN)},
         .m_onSubItemUpate = [this](Object& row, int index) { return MakeCell(row, m_pieces[size_t(index)]); }},
        m_listRoot);
    Refresh();  // the page may have called Show() before
}

void PieceList::Show(Pieces pieces) {
    m_pieces = std::move(pieces);
    const Pieces before = std::exchange(m_chosen, {});
    std::ranges::copy_if(m_pieces, std::back_inserter(m_chosen), [&](const ItemPtr& piece) {
        return std::ranges::count(before, piece->id, [](const ItemPtr& chosen) { return chosen->id; }) > 0;
    });
    Refresh();
}
void PieceList::Refresh(int startLine) {
    // The first order also applies before Created() has filled m_sort. Otherwise the pieces would change places later,
    // under the player's finger.
    const auto* order = std::ranges::find(ORDERS, m_sort->GetText(), [](const auto& one) { return Text(one.name); });
    std::ranges::stable_sort(m_pieces, std::greater(), (order == std::end(ORDERS) ? ORDERS : order)->key);
    SetActive(m_nothing, m_pieces.empty());
    if (m_view) m_view->Refresh(int(m_pieces.size()), startLine);
}
Ref<Object> PieceList::MakeCell(Object& row, const ItemPtr& piece) {
    const Ref<Object> cell = Make("Research/WornPiece", row);
    XwUIItemBaseSlot& slot = *cell->GetBelow<XwUIItemBaseSlot>();
    slot.Create(piece);
    slot.SetAmountLabelText(IsStrengthened(piece) ? std::to_string(piece->eqAttr->strengthenValue) : "");
    slot.m_OnClickCallback = {this, &PieceList::OnClick};
    cell->Find("Select")->SetActive(std::ranges::count(m_chosen, piece) > 0);
    const CardPtr wearer = XwCharacterDataMgr::GetPbCard(CreatureId(piece->id));  // see GetWorn
    cell->Find("Wearer")->SetActive(wearer != nullptr);
    if (wearer) XwCommon::ShowCreature(cell->Find("Wearer")->Get<KitSprite>(), wearer->cardId);
    return cell;
}

void PieceList::Choose(const ItemPtr& piece, bool on) {
    if (m_isSingle && on) m_chosen.clear();
    std::erase(m_chosen, piece);
    if (on) m_chosen.push_back(piece);
    Refresh();
}
void PieceList::ScrollTo(const ItemPtr& piece) {
    const auto place = std::ranges::find(m_pieces, piece) - m_pieces.begin();
    m_view->Refresh(int(m_pieces.size()), int(place) / m_columns);
}
void PieceList::Clear() {
    m_chosen.clear();
    Refresh();
}
void PieceList::OnClick(XwUIItemBaseSlot& slot) {
    const ItemPtr piece = slot.GetItem().m_pbItem;
    const bool on = m_isSingle || !std::ranges::count(m_chosen, piece);
    if (on && m_mayChoose && !m_mayChoose(piece)) return;
    Choose(piece, on);
    m_changed();
}
