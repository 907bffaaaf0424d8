#include "XwUICharacterUseExpPanel.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwUIExpPotionSlot.h"
#include "creature_growth.h"
#include "item_tables.h"

XW_COMPONENT(XwUICharacterUseExpPanel)

using Mgr = XwCharacterDataMgr;

void XwUICharacterUseExpPanel::Created() {
    OnReply(CardUpgradeCS::MESSAGE, &XwUICharacterUseExpPanel::OnEaten, &XwUICharacterUseExpPanel::OnRefused);
}

void XwUICharacterUseExpPanel::Disabled() { SendEaten(); }

void XwUICharacterUseExpPanel::Show(const CardPtr& card) {
    SendEaten();
    m_card = card;
    m_preview = std::make_shared<Card>(*card);
    m_expPotionGrid->DestroyChildren();
    for (const XwLocalItemInfo* food : XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_EXP_POTION)) {
        const ItemPtr owned = XwItemDataMgr::GetPbItemInfo(food->m_id);
        const auto slot = XwUIExpPotionSlot::CreateByInfo(owned ? *owned : ItemMsg{.itemId = food->m_id}, m_preview,
                                                          m_expPotionGrid->GetObject());
        slot->m_eatingCallBack = [this](XwUIExpPotionSlot& eaten) { return EatExpPotionProc(eaten); };
    }
    m_expPotionGrid->Layout();
    ShowExp();
}

bool XwUICharacterUseExpPanel::EatExpPotionProc(XwUIExpPotionSlot& slot) {
    const int experience = XwUIExpPotionSlot::GetExperience(slot.GetItemSerId());
    if (!experience) return false;
    // A creature that has the player's level and a full bar gains no experience, so the food would be wasted.
    if (Mgr::LevelUp(*m_preview, experience) <= 0) {
        XwPopupWindow::ShowPopupWindow(XwUIExpPotionSlot::GetFullMessage(*m_preview));
        return false;
    }
    ShowExp();
    return true;
}

void XwUICharacterUseExpPanel::ShowExp() {
    const int needed = Mgr::GetCurrLvNeedExp(m_preview->level);
    m_currLvLabel->SetText(Text("LEVEL", m_card->level));
    m_nextLvLabel->SetText(Text("LEVEL", m_preview->level));
    m_currExpLabel->SetText(needed > 0 ? Format("{0}/{1}", m_preview->exp, needed) : Text("LEVEL_TOP"));
    m_expSlider->SetValue(needed > 0 ? float(m_preview->exp) / float(needed) : 1);
    m_tip->SetText(XwUIExpPotionSlot::CanGainExperience(*m_preview) ? Text("FEED_TIP")
                   : XwUIExpPotionSlot::MustAwakenAgain(*m_preview) ? Text("EXP_POTION_WAKE_FIRST")
                                                                    : XwUIExpPotionSlot::GetFullMessage(*m_preview));
}

// Sends the food that was eaten since the last request. Returns false if there was none.
bool XwUICharacterUseExpPanel::SendEaten() {
    CardUpgradeCS meal;
    for (const auto& slot : m_expPotionGrid->GetObject().GetOfChildren<XwUIExpPotionSlot>()) {
        const int eaten = std::exchange(slot->m_eatingCount, 0);
        if (eaten <= 0) continue;
        meal.datalist.push_back({.cardId = m_card->id});
        meal.datalist.back().usingItems.push_back({.itemId = slot->GetItemSerId(), .num = eaten});
    }
    if (meal.datalist.empty()) return false;
    m_eater = m_card;
    m_cardOldLv = m_card->level;
    m_oldPowerValue = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(meal);
    return true;
}
void XwUICharacterUseExpPanel::FinishedProc() {
    if (!SendEaten()) XwPopupWindow::ShowPopupWindow(Text("FEED_CHOOSE"));
}

void XwUICharacterUseExpPanel::OnEaten() {
    const CardPtr eater = std::exchange(m_eater, {});  // the page may show another one by now
    if (!eater) return;
    XwCharacterWindow::GetInstance()->GrowthDone(m_oldPowerValue);
    if (eater->level > m_cardOldLv) XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_CHARACTER_LEVEL_UP);
}
void XwUICharacterUseExpPanel::OnRefused() { Show(m_card); }
