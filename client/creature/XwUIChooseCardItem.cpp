#include "XwUIChooseCardItem.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Template.h"
#include "XwCharacterDataMgr.h"
#include "XwUICharacterBaseItem.h"
#include "XwUICharacterIconSet.h"

XW_COMPONENT(XwUIChooseCardItem)

Ref<XwUIChooseCardItem> XwUIChooseCardItem::CreateChoosetItem(const CardPtr& card, const Ref<Object>& parent) {
    const Ref<Object> made = Make("Characters/CharacterChooseCardItem", parent);
    if (!made) return {};
    const auto item = made->Get<XwUIChooseCardItem>();
    item->Create(card);
    return item;
}

void XwUIChooseCardItem::Created() {
    KitBox::On(GetObject());
    SetActive(m_itemIconSetCS->m_nameLabel, false);
    Messenger::AddListener(XwMacro::CST_CHARACTER_CHANGE_SUCC, this, &XwUIChooseCardItem::OnCardChanged);
    Messenger::AddListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED, this, &XwUIChooseCardItem::OnCardUpdated);
    Messenger::AddListener(XwMacro::CST_CHARACTER_UPDATE_RED_POINT,
                           Callback<>(this, [this] { ShowRedPoint(m_waits); }));
}

CreatureId XwUIChooseCardItem::GetItemSerId() const { return m_cardInfo ? m_cardInfo->id : CreatureId(); }

void XwUIChooseCardItem::Create(const CardPtr& card) {
    m_cardInfo = card;
    GetObject().SetName(std::to_string(GetItemSerId()));
    if (!card) SetInteractable(false);
    Refresh();
}

void XwUIChooseCardItem::Refresh() {
    SetActive(m_itemIconSetCS, m_cardInfo != nullptr);
    const int band = m_cardInfo ? std::max(1, XwCharacterDataMgr::GetQualityFrameIndex(m_cardInfo->quality)) : 0;
    depthBg->SetSpriteName("quality_bg_" + std::to_string(band));
    if (!m_cardInfo) return;
    m_itemIconSetCS->SetData(XwUICharacterBaseItem(m_cardInfo), XwUICharacterIconSet::SlotType::E_TYPE_STORAGE);
    XwCharacterDataMgr::SetSmallHpSlider(HpSlider, XwCharacterDataMgr::GetCurrCardHpPercent(*m_cardInfo));
    const int needed = XwCharacterDataMgr::GetCurrLvNeedExp(m_cardInfo->level);
    m_expProgress->SetValue(needed > 0 ? float(m_cardInfo->exp) / float(needed) : 1);
    ShowRedPoint(m_waits);
}
// Any creature may have used up materials that this one needs.
void XwUIChooseCardItem::OnCardChanged(CreatureId) { Refresh(); }
void XwUIChooseCardItem::OnCardUpdated(const Card& card) {
    if (card.id == GetItemSerId()) Refresh();
}

void XwUIChooseCardItem::ChooseState(bool chosen) { SetActive(m_UnChoose, chosen); }
void XwUIChooseCardItem::SetCheckActive(bool active) { SetActive(m_checkSprite, active); }
void XwUIChooseCardItem::ShowBars(bool show) {
    SetActive(HpSlider, show && m_cardInfo);
    SetActive(m_expProgress, show && m_cardInfo);
}
void XwUIChooseCardItem::ShowAsSign() {
    const XwUICharacterIconSet& marks = *m_itemIconSetCS;
    for (const Ref<KitSprite>& mark : {marks.m_rankIcon, marks.m_imprSprite, marks.m_qualityArrow,
                                       marks.m_attrTypeSprite, marks.m_awakeSprite, marks.m_starSpt})
        SetActive(mark, false);
    SetActive(marks.m_lvLabel, false);
    depthBg->SetAlpha(m_cardInfo ? 1 : 0.4f);
}
void XwUIChooseCardItem::ShowRedPoint(bool (*waits)(const Card&)) {
    m_waits = waits;
    SetActive(m_redPoint, waits && m_cardInfo && waits(*m_cardInfo));
}

void XwUIChooseCardItem::Clicked() {
    if (m_cardInfo) m_OnClickCallback(*this);
}

// ---- Dragging

void XwUIChooseCardItem::EndDrags(Object& list) {
    for (const auto& carried : GetDragRoot(list).GetOfChildren<XwUIChooseCardItem>()) {
        carried->DragFinishCallback = {};
        KitBox::On(carried->GetObject()).EndDrag();
    }
}

void XwUIChooseCardItem::OnDragDropRelease(const Ref<Object>& surface) {
    KitListItem::OnDragDropRelease(surface);
    DragFinishCallback();
}
