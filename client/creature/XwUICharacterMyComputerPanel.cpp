#include "XwUICharacterMyComputerPanel.h"

#include "OpenUIStyle.h"
#include "Settings.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterSetShowWindow.h"
#include "XwEndlessScrollView.h"
#include "XwGlobalConst.h"
#include "XwHeroesWindow.h"
#include "XwPlayer.h"
#include "XwStoreRoomWindow.h"
#include "XwTeamPlaceWindow.h"
#include "XwUICharacterSkillItem.h"
#include "XwUIChooseCardItem.h"
#include "XwUIDataMgr.h"
#include "XwUIPopupList.h"
#include "backpack.h"

XW_COMPONENT(XwUICharacterMyComputerPanel)

using Self = XwUICharacterMyComputerPanel;

static constexpr int COLUMNS = 6, ROWS = 3, WIDTH = 104, HEIGHT = 100;

void Self::Created() {
    Messenger::AddListener(XwMacro::E_AWAKE_DOWN_FORMATION, this, &Self::OnCreaturesRemoved);
    OnReply(ExtendBakcsackCS::MESSAGE, &Self::Fill);
    XwUIPopupList::CreateCardListSort(Callback<int>(this, &Self::SetSortType), GetObject(), {-240, 238}, 120);
    m_endlessView = XwEndlessScrollView::Create(
        {.m_maxColShow = COLUMNS,
         .m_maxRowShow = ROWS,
         .m_itemHeight = HEIGHT,
         .m_subItemWidth = WIDTH,
         .m_clipRegion = {0, 0, COLUMNS * WIDTH, ROWS * HEIGHT},
         .m_onSubItemUpate = [this](Object& row, int index) { return MakeCell(row, index); }},
        m_listRoot);
    currSortType = Settings::GetInt(XwGlobalConst::CST_CARDS_SORT_TYPE);
}

void Self::SetSortType(int type) {
    Settings::SetInt(XwGlobalConst::CST_CARDS_SORT_TYPE, type);
    currSortType = type;
    Fill();
    m_endlessView->Refresh(int(m_cards.size()), 0);
}

void Self::Fill() {
    const auto& owned = XwCharacterDataMgr::Instance->m_pbCharacterList;
    m_cards = XwCharacterDataMgr::SortCardListBySortType(currSortType, owned);
    std::erase_if(m_cards,
                  [](const CardPtr& card) { return XwCharacterWindow::GetInstance()->IsInFormation(card->id); });
    m_amountLabel->SetText(Format("{0}/{1}", owned.size(), XwPlayer::Instance->m_characterCapacity));
    SetActive(m_nullPetState, m_cards.empty());
    m_endlessView->Refresh(int(m_cards.size()));
}

void Self::Show(const CardPtr& card) {
    const bool isFirst = !m_shown;
    m_NatureLabel->SetText(Text("ELFPETINDEX_TYPE_" + std::to_string(card->personalityId)));
    m_NatureValueLabel->SetText(XwCharacterSetShowWindow::GetChanges(card->personalityId));
    if (std::exchange(m_shown, card) != card) XwUICharacterSkillItem::ShowAll(m_SkillListGrid, *card);
    const auto place = std::ranges::find(m_cards, card);
    const int line = int(place - m_cards.begin()) / COLUMNS;
    m_endlessView->Refresh(int(m_cards.size()), isFirst && place != m_cards.end() ? line : -1);
    XwCharacterWindow::GetInstance()->MarkTeam(m_ticked);
}

Ref<Object> Self::MakeCell(Object& row, int index) {
    const auto cell = XwUIChooseCardItem::CreateChoosetItem(m_cards[size_t(index)], row);
    cell->SetInteractable(false);
    cell->ChooseState(cell->GetCardInfo() == m_shown);
    cell->SetCheckActive(std::ranges::count(m_ticked, cell->GetItemSerId()));
    cell->m_OnClickCallback = Callback<XwUIChooseCardItem&>(this, &Self::OnCellClicked);
    return cell->GetObject();
}

void Self::OnCellClicked(XwUIChooseCardItem& cell) {
    const CardPtr card = cell.GetCardInfo();
    Tick(card->id);
    XwCharacterWindow::GetInstance()->Show(card);
}

void Self::OnTeamClicked(const CardPtr& card) { Tick(card->id); }
void Self::Tick(CreatureId serId) {
    if (!std::erase(m_ticked, serId)) m_ticked.push_back(serId);
}
std::vector<CreatureId> Self::GetTicked(bool inTeam) const {
    std::vector<CreatureId> ids = m_ticked;
    std::erase_if(ids, [&](CreatureId id) { return XwCharacterWindow::GetInstance()->IsInFormation(id) != inTeam; });
    return ids;
}

// ---- Buttons

void Self::OnMoved(const std::vector<CreatureId>& serIds) {  // keeps the other ticks, which may be needed next
    std::erase_if(m_ticked, [&](CreatureId id) { return std::ranges::count(serIds, id) > 0; });
    Fill();
    XwCharacterWindow::GetInstance()->MarkTeam(m_ticked);
}

void Self::EnrolBtnListen() {
    const auto leaving = GetTicked(true);
    const auto& window = XwCharacterWindow::GetInstance();
    if (leaving.empty()) return XwPopupWindow::ShowPopupWindow(Text("PLEASE_CHOOSE_ENROL_CHARACTER"));
    if (leaving.size() >= window->GetTeam().size()) return XwPopupWindow::ShowPopupWindow(Text("STORAGE_KEEP_ONE"));
    window->RemovePveCard(leaving);
    OnMoved(leaving);
}

void Self::DequeueBtnListen() {
    std::vector<CardPtr> coming;
    auto ticked = GetTicked(false);
    for (const CreatureId id : ticked)
        if (const CardPtr card = XwCharacterDataMgr::GetPbCard(id)) coming.push_back(card);
    if (coming.empty()) return XwPopupWindow::ShowPopupWindow(Text("PLEASE_CHOOSE_DEQUEUE_CHARACTER"));
    const auto& window = XwCharacterWindow::GetInstance();
    const CardPtr waiting = window->AddPveCard(coming);
    std::erase_if(ticked, [&](CreatureId id) { return !window->IsInFormation(id); });  // the team has refused them
    OnMoved(ticked);
    if (!waiting) return;
    XwTeamPlaceWindow::Create(window->GetTeam(), waiting,
                              Callback<const CardPtr&>(this, [this, waiting](const CardPtr& leaving) {
                                  const auto& window = XwCharacterWindow::GetInstance();
                                  window->ExchangePveCard(leaving, waiting);
                                  if (window->IsInFormation(waiting->id)) OnMoved({leaving->id, waiting->id});
                              }));
}

void Self::CultureBtnListen() {
    const auto chosen = GetTicked(false);
    if (chosen.empty()) return XwPopupWindow::ShowPopupWindow(Text("PLEASE_SELECT_PET"));
    const auto& window = XwCharacterWindow::GetInstance();
    window->Show(XwCharacterDataMgr::GetPbCard(chosen.back()));
    window->GoNL();
}

void Self::ResolveBtnListen() {
    const auto team = XwCharacterWindow::GetInstance()->GetTeam();
    if (!team.empty()) XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_RESOLVE, team.front()->id);
}
void Self::OnCollection() {
    if (XwCharacterDataMgr::CheckIfCharacterCanSummon()) XwHeroesWindow::CreateAndShowSummonWindow();
    else XwHeroesWindow::Create();
}
void Self::OnMoreRoom() { XwStoreRoomWindow::Create(); }
void Self::OnCreaturesRemoved() {  // also for creatures released in other windows
    std::erase_if(m_ticked, [](CreatureId id) { return !XwCharacterDataMgr::GetPbCard(id); });
    Fill();
}
void Self::LetItDealBtnListen() { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_RESEARCH_RELEASE); }
