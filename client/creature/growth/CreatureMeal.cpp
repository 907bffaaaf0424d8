#include "CreatureMeal.h"

#include "WindowKit.h"
#include "XwCardTicks.h"
#include "XwCharacterDataMgr.h"
#include "XwDownFormationWindow.h"
#include "XwFetterDataMgr.h"

XW_COMPONENT(CreatureMeal)

using Mgr = XwCharacterDataMgr;

void CreatureMeal::Created() {
    Messenger::AddListener(XwMacro::DOWN_FORMATION_TEAM, this, &CreatureMeal::OnLeftTeam);
    m_ticks->onChange = [this] { ShowState(); };
    m_ticks->mayTick = [this](const Card& card) { return MayTick(card); };
}

void CreatureMeal::Begin(const CardPtr& eater, Rules rules) {
    m_rules = std::move(rules);
    const bool isOther = std::exchange(m_eater, eater->id) != eater->id;
    if (isOther) Clear();
    m_ticks->Show(
        [this, id = eater->id](const Card& card) { return card.id != id && !card.locked && m_rules.isOffered(card); },
        isOther ? 0 : -1);
    ShowState();
}

void CreatureMeal::Clear() {
    for (const auto& quality : m_qualities) quality->SetValue(false);
    m_ticks->SetTicked({});
}

void CreatureMeal::RemoveEaten() {
    const std::vector<CreatureId> gone = std::exchange(m_eaten, {});
    for (const CreatureId id : gone) Mgr::RemovePbCard(id);
    Clear();
    m_ticks->Refresh();
    Messenger::Broadcast(XwMacro::E_AWAKE_DOWN_FORMATION, gone);
}

CreatureMeal::State CreatureMeal::GetAfter(const std::vector<CreatureId>& eaten) const {
    std::vector<CardPtr> cards;
    for (const CreatureId id : eaten)
        if (const CardPtr card = Mgr::GetPbCard(id)) cards.push_back(card);
    return m_rules.after(cards);
}

void CreatureMeal::ShowState() {
    if (!m_rules.after) return;
    const State now = GetAfter({}), after = GetAfter(m_ticks->GetTicked());
    const auto share = [](const State& state) { return state.needed > 0 ? float(state.exp) / float(state.needed) : 1; };
    m_currLvLabel->SetText(Text(m_rules.level, now.level));
    m_reachLvLabel->SetText(Text(m_rules.level, after.level));
    m_expSlider->SetValue(after.level > now.level ? 0 : share(now));
    m_afterSlider->SetValue(share(after));
    m_expLabel->SetText(after.needed > 0 ? Format("{0}/{1}", after.exp, after.needed) : Text("FULL_LV"));
}

// ---- Ticks

bool CreatureMeal::MayTick(const Card& card) {
    if (GetAfter(m_ticks->GetTicked()).isFull) {
        XwPopupWindow::ShowPopupWindow(Text(m_rules.full));
        return false;
    }
    if (!Mgr::IsAllFormationing(card)) return true;
    XwDownFormationWindow::Create(Mgr::GetPbCard(card.id));  // it must leave its teams first
    return false;
}
void CreatureMeal::OnLeftTeam(const Card& card) {
    const auto& offered = m_ticks->GetCards();
    if (std::ranges::count(offered, card.id, [](const CardPtr& one) { return one->id; }) && !m_ticks->IsTicked(card.id))
        m_ticks->Toggle(card.id);
}

// Ticks those for which `isMeant` is true and that aren't busy, until the eater is full.
void CreatureMeal::TickIdle(const std::function<bool(const Card&)>& isMeant) {
    std::vector<CreatureId> ticked;
    for (const CardPtr& card : Mgr::SortByValue(m_ticks->GetCards()))
        if (isMeant(*card) && !XwCardTicks::GetBusyText(*card) && !GetAfter(ticked).isFull) ticked.push_back(card->id);
    m_ticks->SetTicked(std::move(ticked));
}
void CreatureMeal::OnQuality() {
    TickIdle([this](const Card& card) {
        constexpr int LAST[] = {1, 3, 6};  // highest quality of each colour
        const size_t colour = size_t(std::ranges::lower_bound(LAST, card.quality) - LAST);
        return colour < m_qualities.size() && m_qualities[colour]->GetValue();
    });
}
void CreatureMeal::OnAll() {
    TickIdle([](const Card&) { return true; });
}

void CreatureMeal::OnEat() {
    if (GetAfter({}).isFull) return XwPopupWindow::ShowPopupWindow(Text(m_rules.full));
    m_eaten = m_ticks->GetTicked();
    if (m_eaten.empty()) return XwPopupWindow::ShowPopupWindow(Text(m_rules.nobody));
    XwCommon::AskWithTouch(XwFetterDataMgr::GetLossWarning(m_eaten) + Text(m_rules.ask, m_eaten.size()),
                           Callback(this, [this, eaten = m_eaten] { m_rules.eat(eaten); }));
}
