#include "XwUICharacterListPanel.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterDropWindow.h"
#include "XwCharacterEquipmentSlot.h"
#include "XwCharacterWindow.h"
#include "XwEndlessScrollView.h"
#include "XwItemDataMgr.h"
#include "XwUICharacterSlots.h"
#include "creature_growth.h"

XW_COMPONENT(XwUICharacterSummonItem)
XW_COMPONENT(XwUICharacterListPanel)
XW_COMPONENT(XwUICharacterHandbookPanel)

using Species = XwLocalCharacterInfo;

static int s_summonedPetId = 0;  // of the last request

// ---- One

float XwUICharacterSummonItem::GetShare(const Species& species) {
    const auto owned = float(XwItemDataMgr::GetBackpackItemAmount(species.m_summonItemId));
    return species.m_summonItemCount > 0 ? owned / float(species.m_summonItemCount) : 0;
}

void XwUICharacterSummonItem::Show(const CardPtr& card) {
    m_slotCS->Create(card);
    m_slotCS->HideNameLabel(true);
    m_petId = card->cardId;
    XwCharacterDataMgr::SetNameByQuality(*card, m_nameLabel);
    XwCharacterDataMgr::SetPetRareLabel(*card, m_rareLabel);
    m_powerLabel->SetText(std::to_string(XwCharacterDataMgr::GetPetPowerNum(*card)));
    XwCharacterEquipmentSlot::ShowAll(m_equipmentItemList, card);
    SetActive(m_pieces, false);
}

void XwUICharacterSummonItem::Show(const Species& species) {
    m_slotCS->Create(species.m_id);
    m_slotCS->HideNameLabel(true);
    m_slotCS->HideMaskSprite(false);
    m_petId = species.m_id;
    XwCharacterDataMgr::SetNameByQuality(species.m_name, 1, m_nameLabel);
    XwCharacterDataMgr::SetPetRareLabel(species.m_rare, m_rareLabel);
    SetActive(m_pieces, true);
    SetActive(m_power, false);
    m_pieceLabel->SetText(
        Text("PIECE_EX", XwItemDataMgr::GetBackpackItemAmount(species.m_summonItemId), species.m_summonItemCount));
    m_slider->SetValue(GetShare(species));
    KitButton::SetUIButtonUsable(m_summonBtn, GetShare(species) >= 1);
}

void XwUICharacterSummonItem::Open() { XwCharacterWindow::Create(m_slotCS->GetItemSerId()); }
void XwUICharacterSummonItem::DoSummonEvent() {
    s_summonedPetId = m_petId;
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_CHARACTER_SUMMON_1408, SummonCardCS{.cardModelId = m_petId});
}

// ---- The list

static constexpr int COLUMNS = 2;

void XwUICharacterListPanel::Created() {
    OnReply(ProtocolId::E_CHARACTER_SUMMON_1408, &XwUICharacterListPanel::DoSummonSuccProc);
    m_list = XwEndlessScrollView::Create(
        {.m_maxColShow = COLUMNS,
         .m_maxRowShow = 4,
         .m_itemHeight = 122,
         .m_subItemWidth = 590,
         .m_clipRegion = {0, 0, 1180, 488},
         .m_onSubItemUpate = [this](Object& row, int index) { return MakeItem(row, index); }},
        m_listRoot);
}

void XwUICharacterListPanel::Show() {
    using Mgr = XwCharacterDataMgr;
    m_summoned = Mgr::Instance->m_pbCharacterList;
    std::erase_if(m_summoned, [](const CardPtr& card) { return Mgr::IsImprMat(*card); });
    const auto rare = [](int petId) {
        const Species* species = Mgr::GetLocalCharacter(petId);
        return species ? species->m_rare : 0;
    };
    std::ranges::stable_sort(m_summoned, {}, [&](const CardPtr& card) {
        return std::tuple(-card->level, -card->star, rare(card->cardId), -card->quality);
    });
    m_unsummoned.clear();
    for (const Species& species : Mgr::GetLocalCharacterList())
        if (species.m_summonItemId > 0 && !Mgr::IsCharacterExist(species.m_cid)) m_unsummoned.push_back(&species);
    std::ranges::stable_sort(m_unsummoned, {}, [](const Species* species) {
        return std::tuple(-XwUICharacterSummonItem::GetShare(*species), species->m_rare, -species->m_summonStar);
    });
    const size_t all = m_summoned.size() + m_unsummoned.size();
    m_amountLabel->SetText(Format("{0}/{1}", m_summoned.size(), all));
    m_list->Refresh(int(all + m_summoned.size() % COLUMNS), 0);  // the second kind begins on a line of its own
}

void XwUICharacterListPanel::ShowUnsummoned() {
    const int lines = int(m_summoned.size() + COLUMNS - 1) / COLUMNS;
    m_list->Refresh(lines * COLUMNS + int(m_unsummoned.size()), m_unsummoned.empty() ? 0 : lines);
}

Ref<Object> XwUICharacterListPanel::MakeItem(Object& row, int index) {
    const size_t summoned = m_summoned.size(), begin = summoned + summoned % COLUMNS, at = size_t(index);
    if (at >= summoned && (at < begin || at - begin >= m_unsummoned.size())) return {};
    const Ref<Object> made = Make("Characters/SummonItem", row);
    const auto item = made->Get<XwUICharacterSummonItem>();
    if (at < summoned) item->Show(m_summoned[at]);
    else item->Show(*m_unsummoned[at - begin]);
    return made;
}

void XwUICharacterListPanel::DoSummonSuccProc() {
    Show();
    if (XwCharacterDataMgr::GetPbCardByPetId(s_summonedPetId)) XwCharacterDropWindow::Create(s_summonedPetId);
}

// ---- The handbook

void XwUICharacterHandbookPanel::Created() {
    std::vector<const Species*> all;
    int met = 0;
    for (const Species& species : XwCharacterDataMgr::GetLocalCharacterList()) {
        if (!species.m_isInHandBook) continue;
        all.push_back(&species);
        met += XwCharacterDataMgr::IsCharacterExist(species.m_cid);
    }
    m_amountLabel->SetText(Format("{0}/{1}", met, all.size()));
    XwEndlessScrollView::Create({.m_maxSubItem = int(all.size()),
                                 .m_maxColShow = 9,
                                 .m_maxRowShow = 4,
                                 .m_itemHeight = 134,
                                 .m_subItemWidth = 130,
                                 .m_clipRegion = {0, 0, 1170, 488},
                                 .m_onSubItemUpate =
                                     [all](Object& row, int index) {
                                         const Species& species = *all[size_t(index)];
                                         const Ref<Object> made = Make("Characters/UICharacterHandbookSlot", row);
                                         const auto slot = made->Get<XwUICharacterHandbookSlot>();
                                         if (const CardPtr own = XwCharacterDataMgr::GetPbCardByPetId(species.m_id))
                                             slot->Create(own);
                                         else slot->Create(species.m_id);
                                         slot->HideMaskSprite(XwCharacterDataMgr::IsCharacterExist(species.m_cid));
                                         return made;
                                     }},
                                m_listRoot);
}
