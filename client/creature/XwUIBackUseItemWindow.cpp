#include "XwUIBackUseItemWindow.h"

#include "ProtocolId.h"
#include "WindowKit.h"
#include "XwAmountWindow.h"
#include "XwCharacterDataMgr.h"
#include "XwChooseEquipmentWindow.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "XwQueryWindow.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwTeamsData.h"
#include "XwUICharacterUseItemSkillPanel.h"
#include "XwUIDataMgr.h"
#include "XwUIExpPotionSlot.h"
#include "XwUIItemBaseSlot.h"
#include "backpack.h"
#include "creature_growth.h"
#include "equipment.h"
#include "item_tables.h"

XW_COMPONENT(XwUIBackUseItemWindow)
XW_COMPONENT(XwBackCardUseItem)

using Window = XwUIBackUseItemWindow;
using Kind = XwItem::ItemType;

static int GetPlace(int kind) {  // the place where creatures wear such an item; 0 if they don't
    using Worn = XwChooseEquipmentWindow;
    return kind == Kind::E_FRUIT ? Worn::FRUIT : kind == Kind::E_BATTLE_EQUIPMENT ? Worn::CARRIED : 0;
}

void Window::Create(const ItemPtr& item) {
    if (!item) return;
    const Ref<Object> made = Make("CommonWindows/BackPackUseItemWindow_UIRoot");
    if (!made) return;
    const auto window = made->Get<Window>();
    window->m_itemId = item->itemId;
    window->m_pieceId = item->id;
    window->OnItemsUpdate();
}

void Window::Created() {
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Window::OnItemsUpdate);
    OnReply(ProtocolId::E_GET_CHARACTER_LIST_1401, &Window::OnCreaturesUpdate);
    OnReply(PutOnEquipmentCS::MESSAGE, &Window::OnPutOn);
}
void Window::CloseWindow() { Destroy(GetObject()); }

ItemPtr Window::GetItem() const {
    return m_pieceId ? XwItemDataMgr::GetPbItemInfo(m_pieceId) : XwItemDataMgr::GetPbItemInfo(m_itemId);
}
void Window::OnItemsUpdate() {
    const ItemPtr item = GetItem();
    if (!item && m_isPutOn) return;  // OnPutOn() closes the window
    const bool isFood = XwItemDataMgr::GetItemType(m_itemId) == Kind::E_EXP_POTION;
    if (!item && !isFood) return CloseWindow();  // after the last food, the player sees what it has brought
    m_slot->Create(item);
    if (!IsActive(m_back)) ShowTeam();  // otherwise the player is choosing a move
}
void Window::OnCreaturesUpdate(const GetCardsSC& changed) {
    if (!IsActive(m_back) || FindRow(changed.cards, &Card::id, m_card->id)) ShowTeam();
}

void Window::ShowTeam() {
    SetActive(m_back, false);
    m_title->SetText(Text("BACKPACK_USE_ON", XwItemDataMgr::GetItemNameByQuality(m_itemId)));
    m_skillNode->DestroyChildren();
    // Medicine is only for creatures in the team, other items for all creatures.
    std::vector<CardPtr> cards = XwTeamsData::GetPveTeamCardList();
    const int kind = XwItemDataMgr::GetItemType(m_itemId);
    if (kind != Kind::E_BATTLE_EXPEND)
        for (const CardPtr& card :
             XwCharacterDataMgr::SortCardListByLv(XwCharacterDataMgr::Instance->m_pbCharacterList))
            if (!XwCharacterDataMgr::IsImprMat(*card) && !std::ranges::count(cards, card)) cards.push_back(card);
    // Keep the order of the list when levels have changed, so that no creature moves away from under the finger.
    std::ranges::stable_sort(
        cards, {}, [this](const CardPtr& card) { return std::ranges::find(m_order, card->id) - m_order.begin(); });
    m_order.clear();
    for (const CardPtr& card : cards) m_order.push_back(card->id);
    SetActive(m_nobody, cards.empty());
    m_cardNode->Fill<XwBackCardUseItem>("Backpack/CreatureToUseOn", cards,
                                        [kind](XwBackCardUseItem& row, const CardPtr& card) {
                                            row.Show(card, GetPlace(kind));
                                            if (kind == Kind::E_EXP_POTION) row.ShowExperience();
                                        });
}

// How many of the player's items the creature can eat until it gains no more experience.
static int CountEdible(int itemId, Card card) {
    const int owned = XwItemDataMgr::GetBackpackItemAmount(itemId), each = XwUIExpPotionSlot::GetExperience(itemId);
    int meals = 0;
    while (meals < owned && XwCharacterDataMgr::LevelUp(card, each) > 0) ++meals;
    return meals;
}

// If a fruit would help the creature now, asks whether it should eat the fruit or keep it for the next fight.
void Window::PutOn(const CardPtr& card) {
    const auto& fruit = XwItemDataMgr::GetLocalItemInfo(m_itemId)->m_medicineEffectInfo;
    const bool helps = fruit && card->hp > 0 &&
                       ((fruit->m_hpCoverType && XwCharacterDataMgr::GetCurrCardHpPercent(*card) < 1) ||
                        (fruit->m_statusRecover && !card->buff.empty()));
    const ItemPtr item = GetItem();
    if (!item) return CloseWindow();
    if (!helps) return XwChooseEquipmentWindow::PutOn(card, item);
    XwQueryWindow::ShowQueryWindow(
        "", Text("WEAR_OR_EAT", XwItemDataMgr::GetItemNameByQuality(m_itemId)), Text("WEAR_KEEP"), Text("WEAR_EAT"),
        [card, item] { XwChooseEquipmentWindow::PutOn(card, item); }, Callback(this, [this, card] { Use(card); }));
    XwQueryWindow::NeedsTouch();
}
void Window::OnPutOn() {
    XwPopupWindow::ShowPopupWindow(Text("WEAR_DONE", XwItemDataMgr::GetItemName(m_itemId)));
    if (!GetItem()) CloseWindow();
}

void Window::UseOn(const CardPtr& card) {
    if (!GetItem()) return XwGainAndComposeWindow::Create(m_itemId, GainAndComposeType::ThroughType);
    m_card = card;
    const int kind = XwItemDataMgr::GetItemType(m_itemId);
    m_isPutOn = GetPlace(kind);
    if (m_isPutOn) return PutOn(card);
    if (kind == Kind::E_EXP_POTION) {
        const std::string refusal = XwUIExpPotionSlot::GetRefusal(m_itemId, *card);
        if (!refusal.empty()) return XwPopupWindow::ShowPopupWindow(refusal);
        const int most = CountEdible(m_itemId, *card);
        if (!most) return XwPopupWindow::ShowPopupWindow(XwUIExpPotionSlot::GetFullMessage(*card));
        return XwAmountWindow::Create({.title = Text("BACKPACK_FEED"), .itemId = m_itemId, .most = most},
                                      {this, &Window::Eat});
    }
    if (XwItemDataMgr::IsRecoverAssignSkillItem(m_itemId)) return ShowMoves(card);
    Use(card);
}
void Window::Use(const CardPtr& card) {
    m_isPutOn = false;
    HttpMgr::HttpCmdWaitingRequest(OpenItemMsgCS{.itemId = m_itemId, .cardPId = card->id});
}

void Window::ShowMoves(const CardPtr& card) {
    SetActive(m_back, true);
    m_title->SetText(Text("CHOOSE_RECOVER_SKILL"));
    m_cardNode->DestroyChildren();
    const auto show = [this](XwUICharacterUseItemSkillItem& row, const Skill& skill) {
        const auto record = XwSkillDataMgr::GetActiveSkillInfo(skill.skillId);
        if (!record) return;
        XwCharacterProfSkillInfo data;
        XwSkillInfo::SetDataInfo(data, *record);
        const SkillPtr move = XwSkillInfo::Create(data);
        move->m_currPPVal = skill.pp;
        row.Show(move, {}, {this, &Window::UseOnMove});
    };
    m_skillNode->Fill<XwUICharacterUseItemSkillItem>("Battle/SkillItem", XwCharacterDataMgr::SortSkill(card->skills),
                                                     show);
}
void Window::UseOnMove(const SkillPtr& move) {
    HttpMgr::HttpCmdWaitingRequest(OpenItemMsgCS{.itemId = m_itemId, .cardPId = m_card->id, .skillId = move->m_id});
}
void Window::Eat(int amount) {
    CardUpgradeData meal{.cardId = m_card->id};
    meal.usingItems.push_back({.itemId = m_itemId, .num = amount});
    HttpMgr::HttpCmdWaitingRequest(CardUpgradeCS{.datalist = {meal}});
}

void XwBackCardUseItem::Show(const CardPtr& card, int place) {
    m_cardInfo = card;
    XwCommon::ShowCreature(m_portrait, card->cardId);
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
    m_nameLabel->SetText(!card->name.empty() ? card->name : species ? species->m_name : "");
    m_lvLabel->SetText(Text("LEVEL", card->level));
    m_hpLabel->SetText(Format("{0}/{1}", card->hp, XwCharacterDataMgr::GetCharacterAbility(*card).m_hp));
    m_hpProgress->SetValue(XwCharacterDataMgr::GetCurrCardHpPercent(*card));
    std::string status;
    for (const Buff& buff : card->buff)
        if (buff.buffId >= 3001 && buff.buffId <= 3005) status = Text("BUFF_TYPE_" + std::to_string(buff.buffId));
    if (const auto worn = place ? XwChooseEquipmentWindow::GetWorn(*card, place) : nullptr)
        status = Text("WEAR_HAS", XwItemDataMgr::GetItemNameByQuality(worn->itemId));
    m_statusLabel->SetText(card->hp <= 0 ? Text("PET_DIE") : status);
}
void XwBackCardUseItem::ShowExperience() {
    m_hpLabel->SetText(Format("{0}/{1}", m_cardInfo->exp, XwCharacterDataMgr::GetCurrLvNeedExp(m_cardInfo->level)));
    m_hpProgress->GetBar()->Get<KitSprite>()->SetSpriteName("bar_exp");
    m_hpProgress->SetValue(XwCharacterDataMgr::GetCurrCardExpPercent(*m_cardInfo));
}
void XwBackCardUseItem::OnClick() { GetObject().GetAbove<Window>()->UseOn(m_cardInfo); }

UI_ROUTE(OPENUI_USE_ITEM, id) {  // an item id, or the serial id of a single piece
    const ItemPtr piece = XwItemDataMgr::GetPbItemInfo(id);
    Window::Create(piece ? piece : XwItemDataMgr::GetPbItemInfo(int(id)));
}
