#include "XwUICharacterBaseSlot.h"

#include "ExchangeSort.h"
#include "KitWidgets.h"
#include "OpenUIStyle.h"
#include "Template.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwUICursor.h"
#include "XwUIDataMgr.h"

XW_COMPONENT(XwUICharacterBaseSlot)

Ref<XwUICharacterBaseSlot> XwUICharacterBaseSlot::Create(const CardPtr& card, const Ref<Object>& parent, bool isLock) {
    const Ref<Object> made = Make("Characters/UICharacterBaseSlot", parent);
    if (!made) return {};
    const auto slot = made->Get<XwUICharacterBaseSlot>();
    slot->Create(card);
    slot->m_lock = isLock;
    return slot;
}

// ---- Contents

void XwUICharacterBaseSlot::Create(const CardPtr& card) {
    if (card) Show(XwUICharacterBaseItem(card));
}
void XwUICharacterBaseSlot::Create(const Card& card) { Create(std::make_shared<Card>(card)); }
void XwUICharacterBaseSlot::Create(SpeciesId petId) { Show(XwUICharacterBaseItem(petId)); }
void XwUICharacterBaseSlot::Create(const XwLocalEnemyInfo& enemy) { Show(XwUICharacterBaseItem(enemy)); }

void XwUICharacterBaseSlot::Show(XwUICharacterBaseItem item) {
    m_itemData = std::move(item);
    UpdateIconSet();
}
void XwUICharacterBaseSlot::UpdateIconSet() {
    if (IsEmpty()) return;
    SetActive(m_itemIconSetCS, true);
    m_itemIconSetCS->SetData(m_itemData, m_eSlotType);
    F_SetBG1ByCard(*m_itemData.m_pbCharacter);
}

void XwUICharacterBaseSlot::Clear() {
    m_itemData = {};
    ShowEmpty();
}
void XwUICharacterBaseSlot::ShowEmpty() {
    SetActive(m_itemIconSetCS, false);
    SetBG("formation_empty_slot");
}

void XwUICharacterBaseSlot::F_SetBG1ByCard(const Card& card) {
    SetBG("quality_bg_" + std::to_string(std::max(1, XwCharacterDataMgr::GetQualityFrameIndex(card.quality))));
}
void XwUICharacterBaseSlot::SetBG(const std::string& spriteName) { depthBg->SetSpriteName(spriteName); }

// ---- Marks

void XwUICharacterBaseSlot::HideNameLabel(bool hide) { SetActive(m_itemIconSetCS->m_nameLabel, !hide); }
void XwUICharacterBaseSlot::HideLvLabel(bool hide) { SetActive(m_itemIconSetCS->m_lvLabel, !hide); }
void XwUICharacterBaseSlot::HideStars(bool hide) { SetActive(m_itemIconSetCS->m_starSpt, !hide); }
void XwUICharacterBaseSlot::HideAdvance(bool hide) { SetActive(m_itemIconSetCS->m_awakeSprite, !hide); }
void XwUICharacterBaseSlot::HideImproveLv(bool hide) { SetActive(m_itemIconSetCS->m_imprSprite, !hide); }
void XwUICharacterBaseSlot::HideRankIcon(bool hide) { SetActive(m_itemIconSetCS->m_rankIcon, !hide); }
void XwUICharacterBaseSlot::HideTypeSprite(bool hide) { SetActive(m_itemIconSetCS->m_attrTypeSprite, !hide); }
void XwUICharacterBaseSlot::HideQualityFrame(bool hide) { SetActive(m_itemIconSetCS->m_qualityArrow, !hide); }
void XwUICharacterBaseSlot::HideIsNewSprite(bool hide) { SetActive(m_itemIconSetCS->m_isNewSprite, !hide); }
void XwUICharacterBaseSlot::HideMaskSprite(bool hide) { SetActive(m_itemIconSetCS->m_maskSprite, !hide); }
void XwUICharacterBaseSlot::HideAll() {
    HideNameLabel(true);
    HideLvLabel(true);
    HideStars(true);
    HideRankIcon(true);
    SetStatusSprite("");
    SetBG("");
}
void XwUICharacterBaseSlot::ActiveIconSet(bool active) { SetActive(m_itemIconSetCS, active && !IsEmpty()); }

void XwUICharacterBaseSlot::SetLvLabelText(int lv) { m_itemIconSetCS->SetLvLabel(lv); }
void XwUICharacterBaseSlot::UpdateLvLabelText() { SetLvLabelText(GetLv()); }
void XwUICharacterBaseSlot::SetStatusSprite(const std::string& spriteName) {
    m_itemIconSetCS->SetStatusSprite(spriteName);
}
void XwUICharacterBaseSlot::GrayIcon(bool isGray) { m_itemIconSetCS->m_iconSprite->SetGray(isGray); }

void XwUICharacterBaseSlot::GreyIconSet(bool grey) { GreyIconSet(GetItemSerId(), grey); }
void XwUICharacterBaseSlot::GreyIconSet(CreatureId serId, bool grey) {
    if (!IsEmpty() && serId == GetItemSerId()) HideMaskSprite(!grey);
}
void XwUICharacterBaseSlot::SetTranslucent(float alpha) {
    for (const Ref<KitSprite>& sprite : GetObject().GetAllBelow<KitSprite>(true)) sprite->SetAlpha(alpha);
}

// ---- Sorting

void XwUICharacterBaseSlot::SortSlotByQuality(Refs<XwUICharacterBaseSlot>& slots) {
    ExchangeSort(
        slots, [](const auto& slot) { return std::pair(slot->GetQuality(), slot->GetLv()); }, std::greater());
}
void XwUICharacterBaseSlot::SortSlotByLv(Refs<XwUICharacterBaseSlot>& slots) {
    ExchangeSort(
        slots, [](const auto& slot) { return std::tuple(slot->GetLv(), slot->GetQuality(), slot->GetStarLv()); },
        std::greater());
}
void XwUICharacterBaseSlot::SortSlotByStarLv(Refs<XwUICharacterBaseSlot>& slots) {
    ExchangeSort(
        slots, [](const auto& slot) { return std::tuple(slot->GetStarLv(), slot->GetLv(), slot->GetQuality()); },
        std::greater());
}

// ---- Input

void XwUICharacterBaseSlot::Clicked() {
    if (!IsEmpty()) m_OnClickCallback(m_itemData.m_pbCharacter, *this);
    if (IsAlive()) XwUIBaseSlot::Clicked();
}

void XwUICharacterBaseSlot::ClickHandler() {
    // In the window of bonds, opens the creature, or the page where it can be made.
    if (m_eSlotType != SlotType::E_TYPE_FETTER || IsEmpty()) return;
    if (XwCharacterDataMgr::GetPbCard(GetItemSerId())) return XwCharacterWindow::Create(GetItemSerId());
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_FAMILY, GetCardId());
}

void XwUICharacterBaseSlot::LongPressed(bool begins) {
    if (begins) XwUICursor::Set(GetObject());
    else XwUICursor::Clear();
}
