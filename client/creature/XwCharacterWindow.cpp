#include "XwCharacterWindow.h"

#include "ResourceMgr.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterPage.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwCharacterShowPanel.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwFetterDataMgr.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwLegendWin.h"
#include "XwSetRedPoint.h"
#include "XwTeamsData.h"
#include "XwUICharacterSkillPanel.h"
#include "XwUIChooseCardItem.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "formations.h"

XW_COMPONENT(XwCharacterWindow)
XW_COMPONENT(XwCharacterPage)

namespace {

constexpr const char *ABILITY_PAGE = "Ability", *STORAGE_PAGE = "MyComputer", *PAGE_FOLDER = "Characters/Pages/";

// For the storage page, which leads to the collection, where creatures are called.
bool CanCallCreature(const Card&) { return XwCharacterDataMgr::CheckIfCharacterCanSummon(); }

bool CanWearMore(const Card& card) {
    return XwCharacterDataMgr::CheckIfHaveEquipmentToUse(card) ||
           XwCharacterDataMgr::CheckIfHaveEquipmentToSynthesis(card);
}

bool CanDoSomething(const Card& card) {
    return XwLegendWin::HasReward(card) || XwCharacterRedPointDataMgr::CheckChooseCardItemRedPoint(card) ||
           XwCharacterDataMgr::CheckIfCharacterNeedShowRedPonit(card);
}

int GetLineUpId(const CardPtr& card) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
    return species ? species->m_LineUpId : 0;
}

// Whether the creature can be in a team with these. If not, shows why.
bool MayJoin(const CardPtr& card, const XwCharacterWindow::Cards& team) {
    const int lineUp = GetLineUpId(card);
    const char* refusal = XwFetterDataMgr::GetPetIsFetters(card->id)                    ? "BENCH_SITS"
                          : lineUp > 0 && std::ranges::count(team, lineUp, GetLineUpId) ? "REPEAT_CARD"
                                                                                        : nullptr;
    if (refusal) XwPopupWindow::ShowPopupWindow(Text(refusal));
    return !refusal;
}

}  // namespace

bool CharacterPageInfo::IsOpen() const { return !system || XwFunctionOpen::IsLevelReached(system); }
bool CharacterPageInfo::CheckOpen() const {
    if (IsOpen()) return true;
    XwPopupWindow::ShowPopupWindow(XwFunctionOpenDataMgr::GetLevelHint(system));
    return false;
}
bool CharacterPageInfo::IsVisible() const {
    return (*icon || IsOpen()) && Templates::Exists(std::string(PAGE_FOLDER) + name);
}
const CharacterPageInfo& CharacterPageInfo::Of(std::string_view page) {
    return *std::ranges::find(CHARACTER_PAGES, page, &CharacterPageInfo::name);
}
void CharacterPageInfo::UpdateRedDot(Object& button, const Card& card) {
    using Dots = XwCharacterRedPointDataMgr;
    static constexpr std::pair<const char*, bool (*)(const Card&)> REASONS[] = {
        {"Skill", &XwUICharacterSkillPanel::HasRedDot},
        {"Upgrade", &Dots::CheckUpgradeQualityRedPoint},
        {"Break", &Dots::CheckUpgradeStarRedPoint},
        {"Awake", &Dots::CheckAwakenRedPoint},
        {"Reset", &Dots::CheckSelfValueRedPoint},
        {"Evolution", &Dots::CheckCanEvolution},
        {ABILITY_PAGE, &CanWearMore},
        {STORAGE_PAGE, &CanCallCreature},
    };
    SetActive(button.Find("News"),
              Of(button.GetName()).IsOpen() && std::ranges::any_of(REASONS, [&](const auto& reason) {
                  return button.GetName() == reason.first && reason.second(card);
              }));
}

// ---- Opening and closing

void XwCharacterWindow::Create(EnterType type) {
    if (!XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_CHARACTER, ResourceMgr::CreateUiPrefab("CharacterWindow")))
        return;
    const auto page = std::ranges::find(CHARACTER_PAGES, int(type), &CharacterPageInfo::enterType);
    if (page != std::end(CHARACTER_PAGES)) m_self->OpenPage(page->name);
}
void XwCharacterWindow::Create(CreatureId serId) {
    const CardPtr card = XwCharacterDataMgr::GetPbCard(serId);
    if (!card) return;
    Create();
    if (!m_self) return;
    m_self->Show(card);  // the storage page opens scrolled to the current creature
    if (m_self->IsInFormation(serId)) return;
    m_self->OpenPage(STORAGE_PAGE);
    m_self->m_page->OnTeamClicked(card);  // ticks it, because the page's buttons act on ticked creatures
    m_self->Show(card);
}
void XwCharacterWindow::CreateToEvolve(CreatureId serId) {
    Create(serId);
    if (m_self) m_self->OpenPage("Evolution");
}
void XwCharacterWindow::GoNL() {
    if (m_self) m_self->OpenPage(ABILITY_PAGE);
}

void XwCharacterWindow::Created() {
    m_self = this;
    Messenger::AddListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, this, &XwCharacterWindow::OnCardUpdated);
    Messenger::AddListener(XwMacro::E_AWAKE_DOWN_FORMATION, this, &XwCharacterWindow::OnGone);
    Messenger::AddListener(XwMacro::DOWN_FORMATION_TEAM, this, &XwCharacterWindow::OnLeftTeam);
    Messenger::AddListener(XwMacro::CST_CHARACTER_UPDATE_RED_POINT, this, &XwCharacterWindow::UpdateRedDots);
    OnReply(UpdateFormationCS::MESSAGE, [] { Messenger::Broadcast(XwMacro::CST_UPDATE_FIELD_STATE); });
    OpenPage(ABILITY_PAGE);
}

void XwCharacterWindow::Enabled() {
    MakeTabs();  // the player may have reached a new level
    m_characterShowPanel->MakeButtons();
    const Cards saved = XwTeamsData::GetPveTeamCardList(), arranged = GetTeam();
    ShowTeam(std::ranges::is_permutation(saved, arranged) ? arranged : saved);
}

void XwCharacterWindow::OnClickCloseButton() {
    XwTeamsData::SavePveTeam(GetTeam());
    Close();
}

// ---- The creature

void XwCharacterWindow::Show(const CardPtr& card) {
    m_card = card;
    SetActive(m_characterShowPanel, card != nullptr);
    SetActive(m_pageRoot, card != nullptr);
    SetActive(m_nobody, card == nullptr);
    for (const auto& item : m_pveCardNode->GetObject().GetOfChildren<XwUIChooseCardItem>())
        item->ChooseState(card && item->GetCardInfo() == card);
    if (!card) return;
    m_characterShowPanel->Show(card);
    for (const auto& tab : m_tabs) CharacterPageInfo::UpdateRedDot(tab->GetObject(), *card);
    if (m_page) m_page->Show(card);
}

// Updates the red dots after a change of what the player owns or has already looked at.
void XwCharacterWindow::UpdateRedDots() {
    if (!m_card) return;
    m_characterShowPanel->UpdateRedDots();
    for (const auto& tab : m_tabs) CharacterPageInfo::UpdateRedDot(tab->GetObject(), *m_card);
}

void XwCharacterWindow::ShowNeighbour(int step) {
    const Cards team = GetTeam();
    if (team.size() < 2) return;
    const auto at = std::ranges::find(team, m_card);
    // If the current creature isn't in the team, step 1 leads to the team's first creature and -1 to its last.
    const int index = at != team.end() ? int(at - team.begin()) : step > 0 ? -1 : 0;
    Show(team[size_t(index + step + int(team.size())) % team.size()]);
}

void XwCharacterWindow::OnCardUpdated(const Card& card) {
    if (m_card && card.id == m_card->id) Show(m_card);
}

void XwCharacterWindow::GrowthDone(int oldPowerValue) {
    ShowGrowth();
    XwCombatPowerUpdateWindow::Create(oldPowerValue, XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE));
}
void XwCharacterWindow::ShowGrowth() {
    Messenger::Broadcast(XwMacro::CST_CHARACTER_UPDATE_RED_POINT);
    Messenger::Broadcast(XwMacro::CST_CHARACTER_CHANGE_SUCC, m_card->id);
    Messenger::Broadcast(XwMacro::CST_UPDATE_TEAM_FORMATION);
    Show(m_card);
}

// ---- Pages

void XwCharacterWindow::MakeTabs() {
    constexpr float ROOM = 634, WIDEST = 130, GAP = 4, HEIGHT = 52;
    std::vector<const CharacterPageInfo*> pages;
    for (const CharacterPageInfo& page : CHARACTER_PAGES)
        if (!*page.icon && page.IsVisible()) pages.push_back(&page);
    m_leftTabsGroup->DestroyChildren();
    m_tabs.clear();
    for (const CharacterPageInfo* page : pages) {
        const Ref<Object> tab = Make("Characters/PageTab", m_leftTabsGroup);
        tab->SetName(page->name);
        tab->Get<KitSprite>()->SetSize(std::min(WIDEST, ROOM / float(pages.size()) - GAP), HEIGHT);
        tab->GetBelow<KitLabel>()->SetText(Text(page->text));
        m_tabs.push_back(tab->Get<KitToggle>());
        m_tabs.back()->SetValue(m_page && m_page->GetObject().GetName() == page->name);
        KitBox::On(tab).onClick = [this](Object& clicked) { OpenPage(clicked.GetName()); };
    }
}

void XwCharacterWindow::OpenPage(const std::string& name) {
    if (m_page && m_page->GetObject().GetName() == name) return;
    const std::string path = PAGE_FOLDER + name;
    if (!Templates::Exists(path)) return;
    if (m_page) Destroy(std::exchange(m_page, {})->GetObject());
    const Ref<Object> made = Make(path, m_pageRoot);
    made->SetName(name);
    m_page = made->Get<XwCharacterPage>();
    for (const auto& tab : m_tabs) tab->SetValue(tab->GetObject().GetName() == name);
    MarkTeam({});
    if (m_card) m_page->Show(m_card);
}

// ---- The team

void XwCharacterWindow::ShowTeam(const Cards& team) {
    FillTeam(team);
    const bool isOwned = m_card && XwCharacterDataMgr::GetPbCard(m_card->id) == m_card;
    Show(isOwned ? m_card : team.empty() ? nullptr : team.front());
}
void XwCharacterWindow::FillTeam(const Cards& team) {
    m_pveCardNode->DestroyChildren();
    for (size_t i = 0; i < XwCharacterDataMgr::CST_MAX_FORMATION_VN_AMOUNT; ++i) {
        const CardPtr card = i < team.size() ? team[i] : nullptr;
        const auto item = XwUIChooseCardItem::CreateChoosetItem(card, m_pveCardNode->GetObject());
        item->ShowRedPoint(&CanDoSomething);
        item->ChooseState(card && card == m_card);
        item->m_OnClickCallback = Callback<XwUIChooseCardItem&>(this, &XwCharacterWindow::OnItemClicked);
        item->DragFinishCallback = Callback<>(this, [this] { XwTeamsData::SavePveTeam(GetTeam()); });
    }
    m_pveCardNode->Layout();
    m_characterShowPanel->ShowArrows(team.size() > 1);
}

void XwCharacterWindow::OnItemClicked(XwUIChooseCardItem& item) {
    const CardPtr card = item.GetCardInfo();
    if (m_page) m_page->OnTeamClicked(card);
    Show(card);
}

XwCharacterWindow::Cards XwCharacterWindow::GetTeam() const {
    Object& list = m_pveCardNode->GetObject();
    XwUIChooseCardItem::EndDrags(list);  // otherwise a creature that is being dragged would be missing
    Cards team;
    for (const auto& item : list.GetOfChildren<XwUIChooseCardItem>())
        if (item->GetCardInfo()) team.push_back(item->GetCardInfo());
    return team;
}
bool XwCharacterWindow::IsInFormation(CreatureId serId) const {
    return std::ranges::any_of(GetTeam(), [&](const CardPtr& card) { return card->id == serId; });
}

CardPtr XwCharacterWindow::AddPveCard(const Cards& cards) {
    Cards team = GetTeam();
    CardPtr waiting;
    for (const CardPtr& card : cards) {
        if (team.size() < XwCharacterDataMgr::CST_MAX_FORMATION_VN_AMOUNT) {
            if (MayJoin(card, team)) team.push_back(card);
        } else if (!waiting && MayJoin(card, {})) waiting = card;
    }
    ShowTeam(team);
    XwTeamsData::SavePveTeam(team);
    return waiting;
}
void XwCharacterWindow::ExchangePveCard(const CardPtr& leaving, const CardPtr& coming) {
    Cards team = GetTeam(), others = team;
    std::erase(others, leaving);
    if (others.size() == team.size() || !MayJoin(coming, others)) return;
    std::ranges::replace(team, leaving, coming);
    ShowTeam(team);
    XwTeamsData::SavePveTeam(team);
}
void XwCharacterWindow::RemovePveCard(const std::vector<CreatureId>& serIds) {
    Cards team = GetTeam();
    if (!std::erase_if(team, [&](const CardPtr& card) { return std::ranges::count(serIds, card->id) > 0; })) return;
    ShowTeam(team);
    XwTeamsData::SavePveTeam(team);
}
void XwCharacterWindow::OnGone(const std::vector<CreatureId>& serIds) {
    RemovePveCard(serIds);
    if (m_card && !XwCharacterDataMgr::GetPbCard(m_card->id)) ShowTeam(GetTeam());  // it was in the storage
}
// The server has already taken it out of the team. Doesn't call ShowTeam, so that the page keeps its ticks.
void XwCharacterWindow::OnLeftTeam(const Card& card) {
    Cards team = GetTeam();
    if (std::erase_if(team, [&](const CardPtr& member) { return member->id == card.id; })) FillTeam(team);
}
void XwCharacterWindow::MarkTeam(const std::vector<CreatureId>& ticked) {
    for (const auto& item : m_pveCardNode->GetObject().GetOfChildren<XwUIChooseCardItem>())
        item->SetCheckActive(std::ranges::count(ticked, item->GetItemSerId()) > 0);
}

void XwCharacterWindow::OpenAt(std::string_view page) {
    if (!CharacterPageInfo::Of(page).CheckOpen()) return;
    Create();
    if (m_self) m_self->OpenPage(std::string(page));
}
RED_POINT_UNTIL_SEEN(CharacterBtn) { return XwCharacterRedPointDataMgr::FindNewForm() != nullptr; }
UI_ROUTE(OPENUI_ELF_EXP) { XwCharacterWindow::Create(); }
UI_ROUTE(OPENUI_ELF_GT) { XwCharacterWindow::OpenAt("Reset"); }
UI_ROUTE(OPENUI_ELF_AWAKE) { XwCharacterWindow::OpenAt("Awake"); }
UI_ROUTE(OPENUI_ELF_EVOLUTION) { XwCharacterWindow::OpenAt("Evolution"); }
UI_ROUTE(OPENUI_ELF_TUPO) { XwCharacterWindow::OpenAt("Break"); }
UI_ROUTE(OPENUI_ELF_BREAK) { XwCharacterWindow::OpenAt("Upgrade"); }
UI_ROUTE(OPENUI_ELF_NL) { XwCharacterWindow::OpenAt("Training"); }
UI_ROUTE(OPENUI_FEED) { XwCharacterWindow::Create(XwCharacterWindow::E_LV_UP_PANEL); }
