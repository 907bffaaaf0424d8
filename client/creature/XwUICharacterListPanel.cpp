#include "XwUICharacterListPanel.h"

#include "KnownSpecies.h"
#include "Settings.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterDropWindow.h"
#include "XwCharacterEquipmentSlot.h"
#include "XwCharacterWindow.h"
#include "XwEndlessScrollView.h"
#include "XwGainAndComposeWindow.h"
#include "XwGlobalConst.h"
#include "XwItemDataMgr.h"
#include "XwSingleton.h"
#include "XwUICharacterSlots.h"
#include "XwUIPopupList.h"
#include "creature_pieces.h"
#include "handbook.h"

XW_COMPONENT(XwUICharacterSummonItem)
XW_COMPONENT(XwUICharacterListPanel)
XW_COMPONENT(XwUICharacterHandbookPanel)

using Species = XwLocalCharacterInfo;

static SpeciesId s_summonedPetId;  // species of the last request
static const Singletons::ResetAtLogin s_reset(s_summonedPetId);

// ---- A row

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

void XwUICharacterSummonItem::Open() {
    if (!IsActive(m_pieces)) return XwCharacterWindow::Create(m_slotCS->GetItemSerId());
    const auto species = XwCharacterDataMgr::GetLocalCharacter(m_petId);
    XwGainAndComposeWindow::Create(species->m_summonItemId, GainAndComposeType::GainItem);  // where to get fragments
}
void XwUICharacterSummonItem::DoSummonEvent() {
    s_summonedPetId = m_petId;
    HttpMgr::HttpCmdWaitingRequest(SummonCardCS{.cardModelId = m_petId});
}

// ---- The list

static constexpr int COLUMNS = 2;

void XwUICharacterListPanel::Created() {
    OnReply(SummonCardCS::MESSAGE, &XwUICharacterListPanel::DoSummonSuccProc);
    m_list = XwEndlessScrollView::Create(
        {.m_maxColShow = COLUMNS,
         .m_maxRowShow = 4,
         .m_itemHeight = 122,
         .m_subItemWidth = 590,
         .m_clipRegion = {0, 0, 1180, 488},
         .m_onSubItemUpate = [this](Object& row, int index) { return MakeItem(row, index); }},
        m_listRoot);
    m_sortType = Settings::GetInt(XwGlobalConst::CST_CARDS_SORT_TYPE);
    XwUIPopupList::CreateCardListSort({this, &XwUICharacterListPanel::SetSortType}, GetObject(), {150, 218}, 120);
}
void XwUICharacterListPanel::SetSortType(int type) {
    Settings::SetInt(XwGlobalConst::CST_CARDS_SORT_TYPE, type);
    m_sortType = type;
    Show();
    m_list->Refresh(GetSlots(), 0);
}

void XwUICharacterListPanel::Show() {
    using Mgr = XwCharacterDataMgr;
    m_summoned = Mgr::SortCardListBySortType(m_sortType, Mgr::Instance->m_pbCharacterList);
    std::erase_if(m_summoned, [](const CardPtr& card) { return Mgr::IsImprMat(*card); });
    m_unsummoned.clear();
    for (const Species& species : Mgr::GetLocalCharacterList())
        if (species.m_summonItemId > 0 && !Mgr::IsCharacterExist(species.m_cid)) m_unsummoned.push_back(&species);
    std::ranges::stable_sort(m_unsummoned, {}, [](const Species* species) {
        return std::tuple(-XwUICharacterSummonItem::GetShare(*species), species->m_rare, -species->m_summonStar);
    });
    m_amountLabel->SetText(Format("{0}/{1}", m_summoned.size(), m_summoned.size() + m_unsummoned.size()));
    m_list->Refresh(GetSlots());
}

int XwUICharacterListPanel::GetTitleLine() const { return int(m_summoned.size() + COLUMNS - 1) / COLUMNS; }
int XwUICharacterListPanel::GetSlots() const { return (GetTitleLine() + 1) * COLUMNS + int(m_unsummoned.size()); }
void XwUICharacterListPanel::ShowUnsummoned() {
    m_list->Refresh(GetSlots(), m_unsummoned.empty() ? 0 : GetTitleLine());
}

Ref<Object> XwUICharacterListPanel::MakeItem(Object& row, int index) {
    const int title = GetTitleLine() * COLUMNS, begin = title + COLUMNS;
    if (index == title && !m_unsummoned.empty()) return Make("Characters/SummonTitle", row);
    if (index >= int(m_summoned.size()) && (index < begin || index - begin >= int(m_unsummoned.size()))) return {};
    const Ref<Object> made = Make("Characters/SummonItem", row);
    const auto item = made->Get<XwUICharacterSummonItem>();
    if (index < title) item->Show(m_summoned[size_t(index)]);
    else item->Show(*m_unsummoned[size_t(index - begin)]);
    return made;
}

void XwUICharacterListPanel::DoSummonSuccProc() {
    Show();
    if (XwCharacterDataMgr::GetPbCardByPetId(s_summonedPetId)) XwCharacterDropWindow::Create(s_summonedPetId);
}

// ---- The handbook

static constexpr const char *FILTER_ALL = "HEROES_ALL", *FILTER_KNOWN = "HEROES_KNOWN",
                            *FILTER_UNKNOWN = "HEROES_UNKNOWN";

void XwUICharacterHandbookPanel::Created() {
    OnReply(GetPetIllustrationsSC::MESSAGE, &XwUICharacterHandbookPanel::OnKnownSpecies);
    m_list = XwEndlessScrollView::Create(
        {.m_maxColShow = 9,
         .m_maxRowShow = 4,
         .m_itemHeight = 134,
         .m_subItemWidth = 130,
         .m_clipRegion = {0, 0, 1170, 488},
         .m_onSubItemUpate = [this](Object& row, int index) { return MakeSlot(row, index); }},
        m_listRoot);
    m_filter->SetItems({Text(FILTER_ALL), Text(FILTER_KNOWN), Text(FILTER_UNKNOWN)});
    m_filter->SetText(Text(FILTER_ALL));
    m_filter->onChange = [this](const std::string&) { Show(0); };
}
void XwUICharacterHandbookPanel::Enabled() {
    Show();
    HttpMgr::HttpCmdRequest(GetPetIllustrationsCS{});
}
void XwUICharacterHandbookPanel::OnKnownSpecies() { Show(); }

static bool IsKnown(const Species& species) {
    return KnownSpecies::Instance->ids.contains(species.m_id) || XwCharacterDataMgr::IsCharacterExist(species.m_cid);
}

void XwUICharacterHandbookPanel::Show(int startLine) {
    const std::string filter = m_filter->GetText();
    m_shown.clear();
    for (const Species& species : XwCharacterDataMgr::GetLocalCharacterList())
        if (species.m_isInHandBook) m_shown.push_back(&species);
    const auto isKnown = [](const Species* species) { return IsKnown(*species); };
    m_amountLabel->SetText(Format("{0}/{1}", std::ranges::count_if(m_shown, isKnown), m_shown.size()));
    if (filter != Text(FILTER_ALL))
        std::erase_if(m_shown,
                      [&](const Species* species) { return isKnown(species) != (filter == Text(FILTER_KNOWN)); });
    m_list->Refresh(int(m_shown.size()), startLine);
}

Ref<Object> XwUICharacterHandbookPanel::MakeSlot(Object& row, int index) {
    const Species& species = *m_shown[size_t(index)];
    const Ref<Object> made = Make("Characters/UICharacterHandbookSlot", row);
    const auto slot = made->Get<XwUICharacterHandbookSlot>();
    if (const CardPtr own = XwCharacterDataMgr::GetPbCardByPetId(species.m_id)) slot->Create(own);
    else slot->Create(species.m_id);
    slot->HideMaskSprite(IsKnown(species));
    return made;
}
