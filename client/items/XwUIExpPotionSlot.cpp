#include "XwUIExpPotionSlot.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "creature.h"
#include "drop_tables.h"
#include "item_tables.h"
#include "items.h"
#include "named_items.h"

XW_COMPONENT(XwUIExpPotionSlot)

namespace {

constexpr int GROWN_LEVEL = 100;  // from here on, creatures eat only the cake for grown ones

}  // namespace

Ref<XwUIExpPotionSlot> XwUIExpPotionSlot::CreateByInfo(const ItemMsg& item, const CardPtr& card,
                                                       const Ref<Object>& parent) {
    const Ref<Object> made = Make("Backpack/UIExpPotionSlot", parent);
    if (!made) return {};
    const auto slot = made->Get<XwUIExpPotionSlot>();
    slot->Create(item);
    slot->m_cardInfo = card;
    return slot;
}

int XwUIExpPotionSlot::GetExperience(int itemId) {
    const auto food = XwItemDataMgr::GetLocalItemInfo(itemId);
    const auto drop = food ? XwItemDataMgr::GetDropInfo(food->m_packageReference) : nullptr;
    return drop && !drop->m_dropInfoList.empty() ? drop->m_dropInfoList[0].m_amount : 0;
}

std::string XwUIExpPotionSlot::GetRefusal(int itemId, const Card& card) {
    if (MustAwakenAgain(card)) return Text("EXP_POTION_WAKE_FIRST");
    const bool isGrown = card.level >= GROWN_LEVEL, isForGrown = itemId == Named::NEW_GRAIN_CAKE;
    return isGrown == isForGrown ? "" : Text(isGrown ? "EXP_POTION_ONLY_CAKE" : "EXP_POTION_TOO_SOON");
}
bool XwUIExpPotionSlot::MustAwakenAgain(const Card& card) { return card.level == GROWN_LEVEL && !card.awakenAgain; }
bool XwUIExpPotionSlot::CanGainExperience(const Card& card) {
    Card more = card;
    return !MustAwakenAgain(card) && XwCharacterDataMgr::LevelUp(more, 1) > 0;
}
std::string XwUIExpPotionSlot::GetFullMessage(const Card& card) {
    if (card.level >= XwCharacterDataMgr::GetMaxLv()) return Text("CREATURE_GROWN_UP");
    // A creature may be above the player's level from the start.
    return Text("CHARACTER_IS_TOP_LV", std::max(int(card.level), XwPlayer::Instance->m_lv + 1));
}

bool XwUIExpPotionSlot::Use() {
    if (!GetItemAmount()) {
        XwGainAndComposeWindow::Create(GetItemSerId(), GainAndComposeType::ThroughType);
        return false;
    }
    const std::string refusal = m_cardInfo ? GetRefusal(GetItemSerId(), *m_cardInfo) : "";
    if (!refusal.empty()) XwPopupWindow::ShowPopupWindow(refusal);
    if (!refusal.empty() || m_eatingCount >= GetItemAmount() || !m_eatingCallBack || !m_eatingCallBack(*this))
        return false;
    ++m_eatingCount;
    SetAmountLabelText(std::to_string(GetItemAmount() - m_eatingCount));
    return true;
}
