#include "XwUIResearchSynthesis.h"

#include "ExchangeSort.h"
#include "ProtocolId.h"
#include "UICardCollectionReward.h"
#include "VNSynthesisControl.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterShowAbilityWindow.h"
#include "XwDebrisExchange.h"
#include "XwEndlessScrollView.h"
#include "XwGetCharacterWindow.h"
#include "XwItemDataMgr.h"
#include "XwSkillShowWindow.h"
#include "XwUICharacterBaseItem.h"
#include "XwUIGetFromFrame.h"
#include "XwUIResearch.h"
#include "XwUtils.h"
#include "creature_pieces.h"
#include "handbook.h"
#include "player_account.h"

XW_COMPONENT(XwUIResearchSynthesis)

using Self = XwUIResearchSynthesis;

namespace {

constexpr int COLUMNS = 4, ROWS = 3, WIDTH = 120, HEIGHT = 140;

using Species = XwLocalCharacterInfo;
using List = std::vector<const Species*>;

void ByNumber(List& list) { ExchangeSort(list, &Species::m_petIndexId); }
void ByRarity(List& list) { ExchangeSort(list, &Species::m_rare, std::greater()); }
void ByPieces(List& list) {
    const auto rest = std::ranges::stable_partition(list, [](const Species* species) {
        return XwItemDataMgr::GetPbItemInfo(species->m_synthesisPropId) != nullptr;
    });
    ExchangeSort(
        std::ranges::subrange(list.begin(), rest.begin()),
        [](const Species* species) { return VNSynthesisControl::GetRate(*species); }, std::greater());
    ExchangeSort(rest, &Species::m_petIndexId);
}
constexpr struct {
    const char* text;
    void (*sort)(List& list);
} ORDERS[] = {
    {"Synthesis_By_Number", &ByNumber}, {"Synthesis_By_Pieces", &ByPieces}, {"Synthesis_By_Rarity", &ByRarity}};
constexpr int BY_PIECES = 1;

}  // namespace

void Self::Created() {
    std::vector<std::string> orders;
    for (const auto& order : ORDERS) orders.push_back(Text(order.text));
    m_sort->SetItems(orders);
    m_sort->SetText(orders[0]);
    m_sort->onChange = [this](const std::string&) {
        Sort();
        ShowAll(nullptr);
    };
    m_endless = XwEndlessScrollView::Create(
        {.m_maxColShow = COLUMNS,
         .m_maxRowShow = ROWS,
         .m_itemHeight = HEIGHT,
         .m_subItemWidth = WIDTH,
         .m_clipRegion = {0, 0, COLUMNS * WIDTH, ROWS * HEIGHT},
         .m_onSubItemUpate = [this](Object& row, int index) { return OnCardItemUpdate(row, index); }},
        m_listRoot);
    OnReply(&Self::OnCollected);
    OnReply(&Self::OnRewards);
    OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &Self::OnNewCard);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::Refresh);
}

void Self::F_Open() {
    XwUIResearchBase::F_Open();
    RequestTotals();
    m_characterList.clear();
    for (const Species& species : XwCharacterDataMgr::GetLocalCharacterList())
        if (species.m_isInPetindex == 1) m_characterList.push_back(&species);
    Sort();
    const RowPtr asked = XwCharacterDataMgr::GetLocalCharacter(SpeciesId(XwUIResearch::TakeAskedId()));
    List some = m_characterList;
    std::erase_if(some, [only = XwUIResearch::TakeAskedSpecies()](const Species* species) {
        return !std::ranges::count(only, species);
    });
    if (some.empty()) ShowAll(asked ? asked : m_ShowCard);
    else ShowSome(some, asked);
}
void Self::RequestTotals() {
    HttpMgr::HttpCmdRequest(PersonalInfoCS{});
    HttpMgr::HttpCmdRequest(GetIllustrationsRewardCS{});
}
void Self::OnSpeciesFound() {
    RequestTotals();
    Refresh();
}

// ---- The list

void Self::Sort() {
    for (const auto& order : ORDERS)
        if (m_sort->GetText() == Text(order.text)) order.sort(m_characterList);
}

void Self::SetVNList(List rows, RowPtr<Species> show) {
    m_AllVNinfo = std::move(rows);
    const auto place = std::ranges::find(m_AllVNinfo, show);
    const bool isThere = place != m_AllVNinfo.end();
    if (!isThere && !m_AllVNinfo.empty()) show = m_AllVNinfo[0];
    if (show) OnClickVN(*show);
    m_endless->Refresh(int(m_AllVNinfo.size()), isThere ? int(place - m_AllVNinfo.begin()) / COLUMNS : 0);
}
void Self::Refresh() { m_endless->Refresh(int(m_AllVNinfo.size())); }

Ref<Object> Self::OnCardItemUpdate(Object& row, int index) {
    const Ref<Object> made = Make("Research/Species", row);
    const auto cell = made->Get<VNSynthesisControl>();
    const auto species = m_AllVNinfo[size_t(index)];
    cell->F_SetInfo(*species);
    cell->F_SetSelect(species == m_ShowCard);
    cell->m_OnClick = {this, &Self::OnClickVN};
    return made;
}

void Self::OnClickVN(const Species& species) {
    if (std::exchange(m_ShowCard, &species) == &species) return;
    Card newcomer = *XwUICharacterBaseItem(species.m_id).m_pbCharacter;
    newcomer.level = 1;
    m_model->Show(newcomer);
    Refresh();
}

void Self::OnClickSearch() {
    const std::string wanted = m_UIInput->GetText();
    if (wanted.empty()) return XwPopupWindow::ShowPopupWindow(Text("SEARCH_CANNOT_EMPTY"));
    const bool isNumber = std::ranges::all_of(wanted, [](char c) { return c >= '0' && c <= '9'; });
    List found = m_characterList;
    std::erase_if(found, [&](const Species* species) {
        return isNumber ? species->m_petIndexId != XwUtils::ParseInt(wanted)
                        : species->m_name.find(wanted) == std::string::npos;
    });
    if (found.empty()) return XwPopupWindow::ShowPopupWindow(Text("SEARCH_CANNOT_FIND"));
    ShowSome(found, nullptr);
}
void Self::ShowSome(const List& found, RowPtr<Species> show) {
    SetActive(m_SearchObj, false);
    SetActive(m_BreackObj, true);
    SetVNList(found, show);
}
void Self::ShowAll(RowPtr<Species> show) {
    m_UIInput->SetText("");
    SetActive(m_SearchObj, true);
    SetActive(m_BreackObj, false);
    SetVNList(m_characterList, show);
}
void Self::OnClickBreack() {
    m_sort->SetText(Text(ORDERS[BY_PIECES].text));
    Sort();
    ShowAll(nullptr);
}

void Self::OnCollected(const PersonalInfoSC& reply) {
    m_VNTotalLabel->SetText(Format("{0}/{1}", reply.vorldexCount, XwCharacterDataMgr::GetHandbookTotalAmount()));
}

// ---- Collections

void Self::OnClickCollection() { UICardCollectionReward::F_Create(); }
void Self::OnRewards(const GetIllustrationsRewardSC& reply) {
    SetActive(m_CollictionRedPoint,
              std::ranges::count(reply.illustrations, UICardCollectionReward::CanGet, &Illustrations::reward) > 0);
}

// ---- One species

void Self::OnClickGetFrom() { XwUIGetFromFrame::F_Create(*m_ShowCard); }
void Self::OnClickRaceBtn() {
    XwCharacterShowAbilityWindow::Create(XwUICharacterBaseItem(m_ShowCard->m_id).m_pbCharacter, false);
}
void Self::OnClickSkillBtn() { XwSkillShowWindow::ShowSkill(m_ShowCard->m_id); }
void Self::OnClickDebrishBtn() { XwDebrisExchange::F_Create(m_ShowCard->m_id); }

void Self::OnClickSynthesis() {
    HttpMgr::HttpCmdWaitingRequest(FragmentSynthesisCS{.itemId = m_ShowCard->m_synthesisPropId});
}
void Self::OnNewCard(const GetCardsSC& reply) {
    if (reply.isAdd && !reply.cards.empty() && GetObject().IsActive())
        XwGetCharacterWindow::Create(reply.cards[0], reply.cards[0].name, {});
}
