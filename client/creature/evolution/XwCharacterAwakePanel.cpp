#include "XwCharacterAwakePanel.h"

#include "OpenUIStyle.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterExpendSlotPanel.h"
#include "XwCharacterGetPetEffWindow.h"
#include "XwItemDataMgr.h"
#include "XwReplaceCrystalPanel.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwUIBreakMatSlot.h"
#include "XwUICharacterAbilityItem.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIDataMgr.h"
#include "creature_awakening.h"
#include "item_tables.h"

XW_COMPONENT(XwPropertyCrystalSlot)
XW_COMPONENT(XwCharacterAwakePanel)
XW_COMPONENT(XwGilgulNodePanel)

using Self = XwCharacterAwakePanel;
using Mgr = XwCharacterDataMgr;

namespace {

int GetTeamPower() { return XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE); }

}  // namespace

// ---- A breakfast

void XwPropertyCrystalSlot::Create(int itemId, std::function<bool(int)> eat) {
    m_eat = std::move(eat);
    m_haveItemNum = XwItemDataMgr::GetBackpackItemAmount(itemId);
    Create(ItemMsg{.itemId = itemId, .itemCount = m_haveItemNum});
    SetAmountLabelText(std::to_string(m_haveItemNum));
    GreyIconSet(m_haveItemNum == 0);
    m_addExpLabel->SetText(Format("+{0}", Mgr::GetPropertyCrystalExpendExp(itemId)));
}

bool XwPropertyCrystalSlot::Use() {
    if (m_haveItemNum < 1) {
        XwPopupWindow::ShowPopupWindow(Text("AWAKE_FOOD_USED_UP"));
        return false;
    }
    if (!m_eat(GetItemSerId())) return false;
    SetAmountLabelText(std::to_string(--m_haveItemNum));
    GreyIconSet(m_haveItemNum == 0);
    return m_haveItemNum > 0;
}

void XwPropertyCrystalSlot::GetCrystalBtnListen() {
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_BREAKFAST, GetItemSerId());
}

// ---- The page

void Self::Created() {
    OnReply(CardAwakenSC::MESSAGE, &Self::OnAwaken, &Self::OnRefused);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::LoadPropertyCrySlot);
}

void Self::Disabled() { SendEaten(); }

void Self::Show(const CardPtr& card) {
    if (m_card) SendEaten();
    m_card = card;
    m_preview = *card;
    // Only third and later forms, and species that don't evolve, can awaken a second time.
    const bool isAtTop = Awakening::IsAtTop(*card), isOver = card->awakenAgain || !Mgr::GetAwakenAgainCondition(*card);
    SetActive(m_awakenNode, !isAtTop);
    SetActive(m_abilityMaxState, isAtTop && isOver);
    SetActive(m_gilgul, isAtTop && !isOver);
    if (isAtTop && !isOver) m_gilgul->Show(card);
    if (isAtTop && isOver) {
        m_topSlot->Create(card);
        m_topSlot->HideNameLabel(true);
        m_topLabel->SetText(Text("AWAKE_TIMES", card->awakenLevel));
        m_topTip->SetText(Text(card->awakenAgain ? "AWAKE_TOP" : "AWAKE_GROW"));
    }
    if (isAtTop) return;
    SetCharacterSlot();
    SetAbilityData();
    SetExpSlice();
    LoadPropertyCrySlot();
}

void Self::SetCharacterSlot() {
    Card after = Mgr::CloneCardInfo(*m_card, false);
    ++after.awakenLevel;
    m_beforeSlot->Create(m_card);
    m_beforeSlot->HideNameLabel(true);
    m_afterSlot->Create(after);
    m_afterSlot->HideNameLabel(true);
    m_beforeLabel->SetText(Text("AWAKE_TIMES", m_card->awakenLevel));
    m_afterLabel->SetText(Text("AWAKE_TIMES", after.awakenLevel));
    const auto level = Awakening::GetCondition(*m_card);
    m_needStarLabel->SetText(level ? Text("AWAKE_NEEDS_STARS", level->m_needStars) : "");
}

void Self::SetAbilityData() {
    const auto species = Mgr::GetLocalCharacter(m_card->cardId);
    if (!species || !species->m_abilityInfo) return;
    XwUICharacterAbilityChangeItem::ShowAll(
        m_abilityNode, Mgr::GetCharacterAbility(*m_card),
        Mgr::GetCharacterAbility(*m_card, m_card->level, &*species->m_abilityInfo, {.isNextAwake = true}));
}

// Shows the progress to the next awakening, with marks where stats already increase.
void Self::SetExpSlice() {
    const auto species = Mgr::GetLocalCharacter(m_preview.cardId);
    const auto level = Awakening::GetCondition(m_preview);
    const bool isAtTop = !species || !level || level->m_needExp <= 0;
    const float share = isAtTop ? 1 : float(m_preview.awakenExp) / float(level->m_needExp);
    AwakeSlice->SetValue(share);
    LabelExp->SetText(isAtTop ? Text("AWAKE_TOP") : Format("{0}/{1}", m_preview.awakenExp, level->m_needExp));
    for (const auto& mark : m_stageMarks) SetActive(mark, false);
    NextShowTip->SetText(Text("AWAKE_NEXT_ADD_TIP"));
    if (isAtTop) return;
    const auto stages = Mgr::GetAwakenStageListByLv(species->m_rare, m_preview.awakenLevel, m_preview.awakenAgain);
    bool isNextShown = false;
    for (size_t i = 1; i < stages.size() && i <= m_stageMarks.size(); ++i) {
        const float at = stages[i]->m_awakenPercentage;
        const Ref<Object>& mark = m_stageMarks[i - 1];
        const float width = AwakeSlice->Get<KitSprite>()->GetWidth();
        mark->SetActive(true);
        mark->SetLocalPosition({(at - 0.5f) * width, 0});
        mark->Get<KitSprite>()->SetSpriteName(at <= share ? "star" : "star_empty");
        if (at > share && !std::exchange(isNextShown, true))
            NextShowTip->SetText(Text("AWAKE_NEXT_ADD_AT", int(at * 100 + 0.001f)));
    }
}

void Self::LoadPropertyCrySlot() {
    if (!m_card || !m_eaten.empty()) return;
    const auto breakfasts = Awakening::GetBreakfasts(*m_card);
    m_propertyCrySlotNode->Fill<XwPropertyCrystalSlot>(
        "Characters/CrystalSlot", breakfasts, [this](XwPropertyCrystalSlot& slot, const XwLocalItemInfo* breakfast) {
            slot.Create(breakfast->m_id, [this](int itemId) { return EatOne(itemId); });
        });
    SetActive(m_nullCryLabel, breakfasts.empty());
    const std::string element = Text("ELEMENT_TYPE_EX_" + std::to_string(Mgr::GetCharacterElement1(m_card->cardId)));
    m_nullCryLabel->SetText(Text("AWAKE_NO_FOOD_YET", element, element));
}

// ---- Eating

bool Self::EatOne(int itemId) {
    constexpr float PAUSE = 0.2f;  // seconds from the last breakfast to the request
    switch (Awakening::Eat(m_preview, Mgr::GetPropertyCrystalExpendExp(itemId))) {
        case Awakening::AT_HIGHEST_LEVEL: XwPopupWindow::ShowPopupWindow(Text("AWAKE_TOP")); return false;
        case Awakening::NEEDS_STARS:
            XwPopupWindow::ShowPopupWindow(
                Text("AWAKE_TOO_FEW_STARS", Awakening::GetCondition(m_preview)->m_needStars));
            return false;
        case Awakening::EXPERIENCE_ADDED: break;
    }
    const auto same = std::ranges::find(m_eaten, itemId, &Awakening::Meal::itemId);
    if (same == m_eaten.end()) m_eaten.push_back({itemId, 1});
    else ++same->count;
    SetExpSlice();
    CancelInvoke(&Self::SendEaten);
    Invoke(&Self::SendEaten, PAUSE);
    return true;
}
void Self::SendEaten() { Send(std::exchange(m_eaten, {})); }

void Self::Send(const std::vector<Awakening::Meal>& meals) {
    if (meals.empty()) return;
    m_oldPowerValue = GetTeamPower();
    CardAwakenCS request{.awakenCardId = m_card->id};
    for (const auto& meal : meals) request.items.push_back({.k = meal.itemId, .v = meal.count});
    HttpMgr::HttpCmdWaitingRequest(request);
}

void Self::OnAwaken() {
    constexpr float POP = 1.25f, SECONDS = 0.3f;
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_AWAKEN);
    XwCharacterWindow::GetInstance()->GrowthDone(m_oldPowerValue);
    KitMotion::ScaleFrom(m_beforeSlot->GetObject(), POP, SECONDS);
}
void Self::OnRefused() { Show(m_card); }

// ---- Buttons

void Self::OneKeyBtnListen() {
    const bool hasAny = std::ranges::any_of(Awakening::GetBreakfasts(*m_card), [](const XwLocalItemInfo* breakfast) {
        return XwItemDataMgr::IsBackpackItemExist(breakfast->m_id);
    });
    if (hasAny) XwCommon::Ask(Text("AWAKE_ONE_KEY_ASK"), Callback(this, &Self::OneKeyAwaken));
    else XwPopupWindow::ShowPopupWindow(Text("AWAKE_FOOD_USED_UP"));
}
void Self::OneKeyAwaken() {
    Card copy = *m_card;
    const auto meals = Awakening::EatAll(copy);
    const auto level = Awakening::GetCondition(copy);
    if (meals.empty() && level) XwPopupWindow::ShowPopupWindow(Text("AWAKE_TOO_FEW_STARS", level->m_needStars));
    Send(meals);
}
void Self::ReplaceCryBtnListen() { XwReplaceCrystalPanel::Create(*m_card); }
void Self::ResolveBtnListen() { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_RESOLVE, m_card->id); }
void Self::OnStageMark() { XwPopupWindow::ShowPopupWindow(Text("AWAKE_NODE_TIP")); }
void Self::QuestBtnListen() { XwTeamRuleWin::CreateWin("AWAKE_RULE"); }
void Self::EatBtnClick() {
    SendEaten();
    XwCharacterExpendSlotPanel::Create(m_card, [this](const std::vector<CreatureId>& creatureIds) {
        m_oldPowerValue = GetTeamPower();
        HttpMgr::HttpCmdWaitingRequest(
            CardAwakenCS{.awakenCardId = m_card->id, .usingCardIds = {creatureIds.begin(), creatureIds.end()}});
    });
}

// ---- The second awakening

void XwGilgulNodePanel::Created() { OnReply(CardAwakenAgainCS::MESSAGE, &XwGilgulNodePanel::OnAwakenAgain); }

void XwGilgulNodePanel::Show(const CardPtr& card) {
    m_card = card;
    Card again = *card;
    again.awakenAgain = true;
    m_abilityUpLabel->SetText(
        Format("{0} > {1}", Mgr::GetOldLocalAbilityTotal(*card), Mgr::GetAwakenAgainAbilityTotal(*card)));
    m_individualUpLabel->SetText(
        Format("{0} > {1}", Mgr::GetCurrCharacterMaxReset(*card), Mgr::GetCurrCharacterMaxReset(again)));
    const auto price = Mgr::GetAwakenAgainCondition(*card);
    m_expendNode->Fill<XwUIBreakMatSlot>(
        "Backpack/UIBreakMatSlot",
        price ? price->m_expendItemList : rec::List<XwLocalAwakenAgainConditonInfo::ItemInfoList>(),
        [](XwUIBreakMatSlot& slot, const auto& item) { slot.Create(item.m_itemId, item.m_itemNum); });
}

void XwGilgulNodePanel::GilgulBtnListen() {
    m_oldPowerValue = GetTeamPower();
    HttpMgr::HttpCmdWaitingRequest(CardAwakenAgainCS{.cardId = m_card->id});
}
void XwGilgulNodePanel::OnAwakenAgain() {
    XwCharacterGetPetEffWindow::Create(m_card->cardId, Callback([power = m_oldPowerValue] {
                                           if (const auto& window = XwCharacterWindow::GetInstance())
                                               window->GrowthDone(power);
                                       }),
                                       true);
}
