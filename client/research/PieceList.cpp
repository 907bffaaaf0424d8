#include "PieceList.h"

#include "KitWidgets.h"
#include "Texts.h"
#include "XwItemDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "item_stacks_and_rewards.h"
#include "items.h"

XW_COMPONENT(PieceList)

namespace {

using Key = std::tuple<int, int, int, int>;  // the largest comes first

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

PieceList::Pieces PieceList::GetCarried() {
    Pieces pieces = XwItemDataMgr::GetPbSerIdDic();
    std::erase_if(pieces, [](const ItemPtr& piece) {
        return XwItemDataMgr::GetItemType(piece->itemId) != XwItem::ItemType::E_BATTLE_EQUIPMENT;
    });
    return pieces;
}

void PieceList::Created() {
    std::vector<std::string> names;
    for (const auto& order : ORDERS) names.push_back(Text(order.name));
    m_sort->SetItems(names);
    m_sort->SetText(names[0]);
    m_sort->onChange = [this](const std::string&) { Refresh(); };
}

void PieceList::Show(Pieces pieces) {
    m_pieces = std::move(pieces);
    std::erase_if(m_chosen, [this](const ItemPtr& piece) { return !std::ranges::count(m_pieces, piece); });
    Refresh();
}
void PieceList::Refresh() {
    for (const auto& order : ORDERS)
        if (m_sort->GetText() == Text(order.name)) std::ranges::stable_sort(m_pieces, std::greater(), order.key);
    SetActive(m_nothing, m_pieces.empty());
    m_grid->Fill<XwUIItemBaseSlot>(
        "Research/WornPiece", m_pieces, [this](XwUIItemBaseSlot& slot, const ItemPtr& piece) {
            const bool isFed = piece->eqAttr && piece->eqAttr->strengthenValue > 0;
            slot.Create(piece);
            slot.SetAmountLabelText(isFed ? std::to_string(piece->eqAttr->strengthenValue) : "");
            slot.m_OnClickCallback = {this, &PieceList::OnClick};
            slot.GetObject().GetParent()->Find("Select")->SetActive(std::ranges::count(m_chosen, piece) > 0);
        });
}

void PieceList::Choose(const ItemPtr& piece, bool on) {
    if (m_isSingle && on) m_chosen.clear();
    std::erase(m_chosen, piece);
    if (on) m_chosen.push_back(piece);
    Refresh();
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
