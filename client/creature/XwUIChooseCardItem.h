// A creature in a team or in the storage. It can be chosen, ticked, and dragged to another place of its list.
//
//     const auto item = XwUIChooseCardItem::CreateChoosetItem(card, m_grid);       // null: an empty place
//     item->m_OnClickCallback = Callback<XwUIChooseCardItem&>(this, &XwTower::OnItem);
//     item->DragFinishCallback = Callback<>(this, &XwTower::Save);                 // order: see the grid's children
//
// It is updated when its creature changes.
#pragma once
#include "Callback.h"
#include "CardPtr.h"
#include "KitListItem.h"

class KitProgress;
class KitSprite;
class XwUICharacterIconSet;

class XwUIChooseCardItem : public KitListItem {
public:
    static Ref<XwUIChooseCardItem> CreateChoosetItem(const CardPtr& card, const Ref<Object>& parent);

    void Create(const CardPtr& card);  // null: an empty place. Names the object by the creature's id
    const CardPtr& GetCardInfo() const { return m_cardInfo; }
    CreatureId GetItemSerId() const;  // 0 for an empty place

    void ChooseState(bool chosen);
    void SetCheckActive(bool active);
    void SetAcross(bool across) { m_isAcross = across; }  // whether its list is horizontal
    void ShowBars(bool show);                             // health and experience
    void ShowAsSign();                                    // only the portrait, for small sizes
    void ShowRedPoint(bool (*waits)(const Card&));        // on while this is true for the creature

    // Drops the creatures that are being dragged, and removes their DragFinishCallback, so that it isn't called.
    static void EndDrags(Object& list);

    Callback<XwUIChooseCardItem&> m_OnClickCallback;
    Callback<> DragFinishCallback;

protected:
    void Created() override;
    void Clicked() override;
    void OnDragDropRelease(const Ref<Object>& surface) override;

private:
    void OnCardChanged(CreatureId serId);
    void OnCardUpdated(const Card& card);
    void Refresh();

    CardPtr m_cardInfo;
    bool (*m_waits)(const Card&) = nullptr;
    Ref<KitSprite> depthBg;
    Ref<XwUICharacterIconSet> m_itemIconSetCS;
    Ref<Object> m_UnChoose, m_checkSprite, m_redPoint;
    Ref<KitProgress> HpSlider, m_expProgress;
    XW_TEMPLATE(XwUIChooseCardItem, KitListItem, depthBg, m_itemIconSetCS, m_UnChoose, m_checkSprite, m_redPoint,
                HpSlider, m_expProgress)
};
