#include "XwUIChooseCardItem.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Template.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRedPointDataMgr.h"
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
}

int64_t XwUIChooseCardItem::GetItemSerId() const { return m_cardInfo ? m_cardInfo->id : 0; }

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
    ShowRedPoint(m_showsRedPoint);
}
void XwUIChooseCardItem::OnCardChanged(int64_t) { Refresh(); }  // what one has used up, the others lack
void XwUIChooseCardItem::OnCardUpdated(const Card& card) {
    if (card.id == GetItemSerId()) Refresh();
}

void XwUIChooseCardItem::ChooseState(bool chosen) { SetActive(m_UnChoose, chosen); }
void XwUIChooseCardItem::SetCheckActive(bool active) { SetActive(m_checkSprite, active); }
void XwUIChooseCardItem::ShowHp(bool show) { SetActive(HpSlider, show); }
void XwUIChooseCardItem::ShowRedPoint(bool show) {
    m_showsRedPoint = show;
    SetActive(m_redPoint, show && m_cardInfo && XwCharacterRedPointDataMgr::CheckChooseCardItemRedPoint(*m_cardInfo));
}

void XwUIChooseCardItem::Clicked() {
    if (m_cardInfo) m_OnClickCallback(*this);
}

// ---- To another place: up and down

void XwUIChooseCardItem::OnDragDropMove(Vec2 delta) { KitDragItem::OnDragDropMove({0, delta.y}); }

void XwUIChooseCardItem::OnDragDropRelease(const Ref<Object>&) {
    const float y = GetObject().GetPosition().y;
    const Ref<Object> list = m_home;
    KitDragItem::OnDragDropRelease({});
    int place = 0;
    for (const auto& other : list->GetOfChildren<XwUIChooseCardItem>())
        if (other != this && other->m_cardInfo && other->GetObject().GetPosition().y > y) ++place;
    GetObject().SetSiblingIndex(place);
    if (const auto grid = list->Get<KitGrid>()) grid->Layout();
    DragFinishCallback();
}
