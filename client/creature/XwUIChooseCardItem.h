// A creature in a team or in the storage: it can be chosen, ticked, and carried to another place of its list.
//
//     const auto item = XwUIChooseCardItem::CreateChoosetItem(card, m_grid);       // none: an empty place
//     item->m_OnClickCallback = Callback<XwUIChooseCardItem&>(this, &XwTower::OnItem);
//     item->DragFinishCallback = Callback<>(this, &XwTower::Save);                 // read the grid's children
//
// It follows what its creature goes through.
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

    void Create(const CardPtr& card);  // none: an empty place, which nobody can carry. Named by its serial id
    const CardPtr& GetCardInfo() const { return m_cardInfo; }
    int64_t GetItemSerId() const;  // 0 for an empty place

    void ChooseState(bool chosen);
    void SetCheckActive(bool active);
    void SetAcross(bool across) { m_isAcross = across; }  // its list runs across, not down
    void ShowBars(bool show);                             // health and experience
    void ShowAsSign();                                    // the face alone, for small sizes
    void ShowRedPoint(bool show);                         // while something can be done for it

    static void EndDrags(Object& list);  // who is still being carried is back in it, and nobody is told

    Callback<XwUIChooseCardItem&> m_OnClickCallback;
    Callback<> DragFinishCallback;

protected:
    void Created() override;
    void Clicked() override;
    void OnDragDropRelease(const Ref<Object>& surface) override;

private:
    void OnCardChanged(int64_t serId);
    void OnCardUpdated(const Card& card);
    void Refresh();

    CardPtr m_cardInfo;
    bool m_showsRedPoint = false;
    Ref<KitSprite> depthBg;
    Ref<XwUICharacterIconSet> m_itemIconSetCS;
    Ref<Object> m_UnChoose, m_checkSprite, m_redPoint;
    Ref<KitProgress> HpSlider, m_expProgress;
    XW_TEMPLATE(XwUIChooseCardItem, KitListItem, depthBg, m_itemIconSetCS, m_UnChoose, m_checkSprite, m_redPoint,
                HpSlider, m_expProgress)
};
