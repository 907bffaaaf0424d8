#include "XwUICharacterSkillPanel.h"

#include <cmath>

#include "OpenUIStyle.h"
#include "Settings.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwGainAndComposeWindow.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwRecommendSkill.h"
#include "XwSkillDataMgr.h"
#include "XwUICharacterSkillItem.h"
#include "XwUIDataMgr.h"
#include "XwZCrystalPanel.h"
#include "ZSkillWin.h"
#include "creature_moves.h"
#include "move_tables.h"
#include "named_currencies.h"

XW_COMPONENT(XwUICharacterSkillPanel)

using Mgr = XwCharacterDataMgr;
using Panel = XwUICharacterSkillPanel;

namespace {

constexpr size_t MAX_MOVES = XwSkillDataMgr::CST_MAX_USABLE_SKILL_AMOUNT;

bool IsUsedInBattle(const Card& card, int skillId) {
    return std::ranges::any_of(card.skills,
                               [=](const Skill& skill) { return skill.using_ && skill.skillId == skillId; });
}

// Returns the moves that the creature can learn from books and doesn't use in battle.
std::vector<const XwLocalActiveSkillInfo*> GetTaught(const Card& card) {
    std::vector<const XwLocalActiveSkillInfo*> taught;
    const auto species = Mgr::GetLocalCharacter(card.cardId);
    if (!species) return taught;
    for (const auto* study : Mgr::GetStudySkillList(species->m_studySkillReference, card.level)) {
        const auto row = XwSkillDataMgr::GetActiveSkillInfo(study->m_skillId);
        if (row && row->m_studyMachine > 0 && !IsUsedInBattle(card, row->m_id)) taught.push_back(&*row);
    }
    return taught;
}

// Whether the creature has reached the level for the move, even if it had no room for it then.
bool HasGrownInto(const Card& card, int skillId) {
    const auto species = Mgr::GetLocalCharacter(card.cardId);
    return species && std::ranges::any_of(Mgr::GetUnLockGrowSkillList(species->m_growSkillReference, card.level),
                                          [=](const auto* row) { return row->m_skillId == skillId; });
}

// Returns the move that only the last form in the creature's line has. 0 if there is none, or the creature has that
// form.
int GetExclusiveSkill(const Card& card) {
    constexpr const char* LAST_FORM = "Mega2";
    const auto isLast = [](const Mgr::Species& species) {
        return species.m_modelName.find(LAST_FORM) != std::string::npos;
    };
    const auto species = Mgr::GetLocalCharacter(card.cardId);
    if (!species || isLast(*species)) return 0;
    const auto branch = card.branchId >= 1 ? Mgr::GetLocalCharacter(card.branchId) : nullptr;
    const int route = branch ? branch->m_route : 1;
    for (const auto* form : Mgr::GetLocalDatasBySerise(species->m_serise))
        if (isLast(*form) && form->m_route == route) return form->m_exclusiveSkill;
    return 0;
}

Skill MakeSkill(int skillId) {
    const auto row = XwSkillDataMgr::GetActiveSkillInfo(skillId);
    return {.skillId = skillId, .level = 1, .pp = row ? row->m_ppVal : 0};
}

}  // namespace

// ---- Red dots

// A book causes a red dot for each creature that can learn from it, until the player has seen it in the creature's
// list. This setting has the moves that were seen.
static std::string GetSeenKey(const Card& card) { return "BooksSeen" + std::to_string(card.id); }
static std::string GetSeenEntry(int skillId) { return std::to_string(skillId) + ";"; }

bool Panel::IsHaveSkillStudy(const Card& card) {
    const std::string seen = ";" + Settings::GetText(GetSeenKey(card));
    return std::ranges::any_of(GetTaught(card), [&](const auto* row) {  // forgotten moves need no book
        return !std::ranges::count(card.skills, row->m_id, &Skill::skillId) &&
               XwItemDataMgr::IsBackpackItemExist(row->m_studyMachine) &&
               seen.find(";" + GetSeenEntry(row->m_id)) == std::string::npos;
    });
}
bool Panel::IsHaveZskillRedPoint(const Card& card) {
    const auto species = Mgr::GetLocalCharacter(card.cardId);
    const auto next = species && species->m_zSkillId > 0
                          ? XwSkillDataMgr::GetZSkillInfo(species->m_zSkillId, card.zSkillGrade + 1)
                          : nullptr;
    if (!next || next->m_costMetList.empty() || next->m_costMetList[0].m_costId < 1) return false;
    return std::ranges::all_of(next->m_costMetList, [](const CostMet& cost) {
        return cost.m_costId < 1 || XwItemDataMgr::GetBackpackItemAmount(cost.m_costId) >= cost.m_costNum;
    });
}
bool Panel::HasRedDot(const Card& card) {
    return card.skillRedPoint || IsHaveSkillStudy(card) || IsHaveZskillRedPoint(card) ||
           Mgr::CheckIfCharacterSkillCanUpgrade(card);
}

// ---- Moves to learn

std::vector<Panel::Offer> Panel::GetStudyBoxList() const {
    std::vector<Offer> offers;
    for (const auto* row : GetTaught(*m_card)) {
        const bool isForgotten = std::ranges::count(m_card->skills, row->m_id, &Skill::skillId) > 0;
        const bool needsBook =
            !HasGrownInto(*m_card, row->m_id) && !XwItemDataMgr::IsBackpackItemExist(row->m_studyMachine);
        offers.push_back({MakeSkill(row->m_id), 0,
                          isForgotten ? REPLACED  // needs no book again
                          : needsBook ? NO_BOOK
                                      : LEARNABLE});
    }
    std::ranges::stable_partition(offers, [](const Offer& offer) { return offer.state != NO_BOOK; });
    return offers;
}

std::vector<Panel::Offer> Panel::GetRecallList() const {
    std::vector<Offer> offers;
    const auto species = Mgr::GetLocalCharacter(m_card->cardId);
    if (!species) return offers;
    for (const Skill& skill : m_card->skills)
        if (!skill.using_) offers.push_back({skill, 0, REPLACED});
    const int group = species->m_growSkillReference;
    const auto add = [&](const auto* row, int level, State state) {  // unless it was learned earlier from a book
        if (!std::ranges::count(m_card->skills, row->m_skillId, &Skill::skillId))
            offers.push_back({MakeSkill(row->m_skillId), level, state});
    };
    for (const auto* row : Mgr::GetUnLockGrowSkillList(group, m_card->level)) add(row, 0, LEARNABLE);
    for (const auto* row : Mgr::GetLockGrowSkillList(group, m_card->level)) add(row, row->m_demandLevel, LOCKED);
    if (const int exclusive = GetExclusiveSkill(*m_card); exclusive > 0)
        offers.push_back({MakeSkill(exclusive), XwUICharacterSkillItem::LAST_FORM, LOCKED});
    return offers;
}

// ---- Views

void Panel::Created() {
    Messenger::AddListener(XwMacro::CST_GET_CHARACTER_SLILL_INFO, this, &Panel::OnChosen);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Panel::OnItemsUpdate);
    OnReply(CardStudySkillCS::MESSAGE, &Panel::OnLearned);
    OnReply(CardUpSkillsCS::MESSAGE, &Panel::OnPractised);
    OnReply(
        SwapSkillOrderCS::MESSAGE, [] {}, &Panel::OnSortRefused);
}

void Panel::Show(const CardPtr& card) {
    const bool isOther = std::exchange(m_card, card) != card;
    if (isOther) m_chosen.clear();
    Open(isOther ? FIGHT : m_view);
    if (isOther) m_scroll->ResetPosition();
}

void Panel::Open(View view) {
    if (view != FORGET) m_newSkillId = 0;
    const View before = std::exchange(m_view, view);
    const bool isOther = before != view;
    if (isOther && (before == FIGHT || view == FORGET)) m_chosen.erase(view);  // starts with the first move
    SetActive(m_fightButtons, view == FIGHT);
    SetActive(m_listButtons, view != FIGHT);
    constexpr const char* TITLES[] = {"SKILL_FIGHT", "SKILL_STUDY", "SKILL_RECALL", "SKILL_FORGET"};
    m_title->SetText(Text(TITLES[view]));
    SetActive(m_empty, false);
    SetActive(m_wanted, view == FORGET);
    if (view == FORGET) {
        m_wantedItem->Create(MakeSkill(m_newSkillId));
        m_wantedItem->SetOwner(*m_card);
    }
    const int chosen = m_chosen[view];
    if (view == STUDY) ShowOffers(GetStudyBoxList());
    else if (view == RECALL) ShowOffers(GetRecallList());
    else {
        XwUICharacterSkillItem::ShowAll(m_skillItemGrid, *m_card);
        for (const auto& item : m_skillItemGrid->GetObject().GetOfChildren<XwUICharacterSkillItem>()) {
            SetActive(item->GetObject().Find("News"),
                      view == FIGHT && XwCharacterRedPointDataMgr::CanUpgradeMove(*m_card, item->GetSkill()));
            if (view == FIGHT && IsUsedInBattle(*m_card, item->GetSkill().skillId)) LetDrag(*item);
        }
    }
    XwUICharacterSkillItem::Choose(m_skillItemGrid, chosen);
    if (isOther) m_scroll->ResetPosition();
    if (view != FIGHT) return ShowButton();
    SetActive(m_StudySkillBtnRedPoint, IsHaveSkillStudy(*m_card));
    SetActive(m_RecallSkillBtnRedPoint, m_card->skillRedPoint);
    SetActive(m_zSkillRedPoint, IsHaveZskillRedPoint(*m_card));
}

// Lets the player drag a move to change the order of the moves used in battle.
void Panel::LetDrag(XwUICharacterSkillItem& item) {
    Object& own = item.GetObject();
    KitBox& box = *own.GetBelow<KitBox>();
    box.SetDragScroll(false);
    box.onDragStart = [&own](Object&) { own.SetSiblingIndex(own.GetParent()->GetChildCount() - 1); };  // in front
    box.onDrag = [this, &own](Object&, Vec2 way) {
        const Vec3 at = own.GetLocalPosition();
        const float last = -m_skillItemGrid->GetCell().y * float(own.GetParent()->GetChildCount() - 1);
        const float y = at.y + KitRoot::ToUnits(own.GetParent(), way).y;
        own.SetLocalPosition({at.x, std::clamp(y, last, 0.f), at.z});
    };
    box.onDragEnd = [this](Object&) { Sort(); };
}
void Panel::Sort() {
    auto items = m_skillItemGrid->GetObject().GetOfChildren<XwUICharacterSkillItem>();
    // The dragged row is the last child. It moves to the closest place.
    const float place = -items.back()->GetObject().GetLocalPosition().y / m_skillItemGrid->GetCell().y;
    std::rotate(items.begin() + std::lround(place), items.end() - 1, items.end());
    SwapSkillOrderCS order{.cardId = m_card->id};
    for (const auto& item : items)
        if (IsUsedInBattle(*m_card, item->GetSkill().skillId)) order.skillId.push_back(item->GetSkill().skillId);
    HttpMgr::HttpCmdWaitingRequest(order);
}
void Panel::OnSortRefused() {
    Open(m_view);  // back to the old order
}

void Panel::ShowOffers(const std::vector<Offer>& offers) {
    m_offers = offers;
    m_currentSkillId = 0;
    SetActive(m_empty, offers.empty());
    m_skillItemGrid->Fill<XwUICharacterSkillItem>("Characters/SkillItem", offers, [&](auto& item, const Offer& offer) {
        item.Create(offer.skill, offer.level);
        item.SetOwner(*m_card);
    });
}

void Panel::OnChosen(const Skill& skill) {
    if (!XwUICharacterSkillItem::IsChosenInSameWindow(*this)) return;
    m_currentSkillId = m_chosen[m_view] = skill.skillId;
    ShowPractice();
    if (m_view != FIGHT) ShowButton();
}

// Only moves with power can be practised.
void Panel::ShowPractice() {
    const auto row = XwSkillDataMgr::GetActiveSkillInfo(m_currentSkillId);
    const int level = XwSkillDataMgr::GetSkillLv(m_currentSkillId, *m_card);
    const bool isOwn = m_view == FIGHT && row && row->m_power > 0 && IsUsedInBattle(*m_card, m_currentSkillId);
    SetActive(m_practice, isOwn);
    if (!isOwn) return;
    m_skillLevel->SetText(Text("SKILL_LEVEL", level));
    m_skillBookTotalLabel->SetText(Format("x{0}", XwItemDataMgr::GetBackpackItemAmount(XwItem::ID::E_SKILL_BOOK)));
    SetActive(m_practiseBtn, !XwSkillDataMgr::IsBestLevel(level));
}

void Panel::ShowButton() {
    const auto row = XwSkillDataMgr::GetActiveSkillInfo(m_currentSkillId);
    const auto wanted = XwSkillDataMgr::GetActiveSkillInfo(m_newSkillId);
    const auto offer =
        std::ranges::find(m_offers, m_currentSkillId, [](const Offer& one) { return one.skill.skillId; });
    std::string tip, button = Text("SKILL_DO_FORGET");
    bool usable = m_view == FORGET;
    if (m_view == FORGET) tip = Text("SKILL_MAX", Mgr::GetNameByCard(*m_card), wanted ? wanted->m_name : "");
    else if (row && offer != m_offers.end()) {
        constexpr const char* BUTTONS[] = {"NO_KNACK_YET", "SKILL_LEARN", "SKILL_REMEMBER", "SKILL_FIND_BOOK"};
        button = Text(BUTTONS[offer->state]);
        usable = offer->state != LOCKED;
        const int books = XwItemDataMgr::GetBackpackItemAmount(row->m_studyMachine);
        if (m_view == STUDY && (books || offer->state == NO_BOOK))
            tip = Text("SKILL_BOOKS", XwItemDataMgr::GetItemNameByQuality(row->m_studyMachine), books);
    }
    m_tip->SetText(tip);
    SetActive(m_skillBtn, m_view == FORGET || !m_offers.empty());
    XwCommon::SetButtonState(m_skillBtn, usable ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY, button);
    KitButton::SetUIButtonUsable(m_skillBtn->GetObject(), usable);
}

void Panel::OnItemsUpdate() {
    if (m_card && (m_view == FIGHT || m_view == STUDY)) Open(m_view);
}

// ---- Buttons

void Panel::StudySkillListen() {
    Open(STUDY);
    std::string seen;
    for (const Offer& offer : m_offers)
        if (offer.state == LEARNABLE) seen += GetSeenEntry(offer.skill.skillId);
    Settings::SetText(GetSeenKey(*m_card), seen);
    Messenger::Broadcast(XwMacro::CST_CHARACTER_UPDATE_RED_POINT);
}
void Panel::RecallListen() {
    if (m_card->skillRedPoint) {  // the player sees the new moves now
        m_card->skillRedPoint = false;
        HttpMgr::HttpCmdRequest(SkillRedPointCS{.id = m_card->id});
        Messenger::Broadcast(XwMacro::CST_CHARACTER_UPDATE_RED_POINT);
    }
    Open(RECALL);
}
void Panel::ZSkillBtnClick() {
    const auto species = Mgr::GetLocalCharacter(m_card->cardId);
    if (!species || species->m_zSkillId < 1) return XwPopupWindow::ShowPopupWindow(Text("ZSKILL_NOT_OPEN"));
    ZSkillWin::CreatWindow(m_card);
}
void Panel::OnSetDew() { XwZCrystalPanel::Create(); }
void Panel::RecommendSkillBtn() { XwRecommendSkill::CreatWindow(m_card->cardId, {}); }
void Panel::GoReviewAction() { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_MOVES, m_card->cardId); }
void Panel::CloseListen() { Open(m_view == FORGET ? m_cameFrom : FIGHT); }

void Panel::ClickSkill() {
    if (m_view == FORGET) return Learn(m_newSkillId, m_currentSkillId);
    const auto offer =
        std::ranges::find(m_offers, m_currentSkillId, [](const Offer& one) { return one.skill.skillId; });
    const auto row = XwSkillDataMgr::GetActiveSkillInfo(m_currentSkillId);
    if (!row || offer == m_offers.end()) return;
    if (offer->state == NO_BOOK) XwGainAndComposeWindow::Create(row->m_studyMachine, GainAndComposeType::GainItem);
    if (offer->state == REPLACED)
        XwMoney::AskFor(Named::GOLD, row->m_recoveryCost, Text("RECOVERY_SKILL", row->m_recoveryCost),
                        {this, &Panel::AskWhatToForget});
    if (offer->state != LEARNABLE) return;
    if (Mgr::SortSkill(m_card->skills).size() >= MAX_MOVES) AskWhatToForget();
    else Learn(m_currentSkillId, 0);
}

void Panel::AskWhatToForget() {
    m_newSkillId = m_currentSkillId;
    m_cameFrom = m_view;
    Open(FORGET);
}

void Panel::Learn(int skillId, int replaceSkillId) {
    // The player chose a move that it doesn't know yet.
    if (m_view == FORGET && !IsUsedInBattle(*m_card, replaceSkillId))
        return XwPopupWindow::ShowPopupWindow(Text("PLEASE_REPLACE_SKILL"));
    HttpMgr::HttpCmdWaitingRequest(
        CardStudySkillCS{.cardId = m_card->id, .studySkillId = skillId, .replaceSkillId = replaceSkillId});
}
void Panel::OnPractise() {
    const int level = XwSkillDataMgr::GetSkillLv(m_currentSkillId, *m_card);
    if (level >= m_card->level) return XwPopupWindow::ShowPopupWindow(Text("COMMON_SKILL_LV_FULL"));
    const auto cost = XwSkillDataMgr::GetSkillUpgradeCondInfo(level);
    const auto &books = cost->m_costItemList[0], &gold = cost->m_costItemList[1];
    if (XwItemDataMgr::GetBackpackItemAmount(books.m_itemId) < books.m_itemCount)
        return XwGainAndComposeWindow::Create(books.m_itemId, GainAndComposeType::GainItem);
    XwMoney::AskFor(gold.m_itemId, gold.m_itemCount,
                    Text("SKILL_PRACTISE_ASK", XwSkillDataMgr::GetActiveSkillInfo(m_currentSkillId)->m_name, level + 1,
                         books.m_itemCount, XwItemDataMgr::GetItemName(books.m_itemId), gold.m_itemCount),
                    {this, &Panel::Practise});
}
void Panel::Practise() {
    HttpMgr::HttpCmdWaitingRequest(CardUpSkillsCS{.cardId = m_card->id, .skillIds = {m_currentSkillId}});
}
void Panel::OnPractised() { XwPopupWindow::ShowPopupWindow(Text("SKILL_PRACTISED")); }

void Panel::OnLearned() {
    XwPopupWindow::ShowPopupWindow(Text("REPLACE_SUCC"));
    Messenger::Broadcast(XwMacro::CST_CHARACTER_CHANGE_SUCC, m_card->id);
    Open(m_view == FORGET ? m_cameFrom : m_view);
}
