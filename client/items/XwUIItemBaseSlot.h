// An item in a square of 96 units: bag, rewards, prices, goods.
//
//     m_grid->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", XwItemDataMgr::GetPbItemList(),
//         [](XwUIItemBaseSlot& slot, const ItemPtr& item) { slot.Create(item); });
//     XwUIItemBaseSlot::Create({.itemId = id, .itemCount = 5}, m_root)->HideNameLabel(false);
//
// In a template: <Use template="Windows/XwItemIcon" ref="m_price"/>. Holding a slot tells about its item; what a click
// does is up to the kind of slot or to m_OnClickCallback.
#pragma once
#include "Callback.h"
#include "XwUIBaseSlot.h"
#include "XwUIItemBaseItem.h"
#include "XwUIItemIconSet.h"

class XwUIItemBaseSlot : public XwUIBaseSlot {
public:
    static Ref<XwUIItemBaseSlot> Create(const ItemMsg& item, const Ref<Object>& parent);

    // Shows a stack of the player, whose amount it follows; an amount of something; or an item by itself, without an
    // amount. None and unknown items change nothing.
    void Create(const ItemPtr& item);
    void Create(const ItemMsg& item);
    void Create(int itemId);
    void UpdateIconSet();  // the item has changed
    void Clear();

    const XwUIItemBaseItem& GetItem() const { return m_itemData; }
    bool IsEmpty() const override { return m_itemData.IsEmpty(); }
    int GetItemSerId() const;  // its id in the tables; -1 when empty
    int GetItemAmount() const;
    int GetItemQuality() const;  // -1 when empty

    // Marks; they hold until it shows another item.
    void SetAmountLabelText(const std::string& text);  // in place of the amount
    void HideAmountLabel(bool hide);
    void HideNameLabel(bool hide);  // below the slot; hidden at first
    void HideIsNewSprite(bool hide);
    void GreyIconSet(bool grey);  // not enough, or not now
    void SetIconToBW(bool yes);   // without colours
    // These stay.
    void SetMaskSprite(const std::string& spriteName);  // over the slot, also an empty one: "lock"; "" for none
    void SetBgSprite(const std::string& spriteName);
    void Select();  // every other slot loses its frame
    void HideSelectedFrame();
    const Ref<XwUIItemIconSet>& GetIconSetCS() const { return m_itemIconSetCS; }

    Callback<XwUIItemBaseSlot&> m_OnClickCallback;  // hears every click of one that isn't empty
    bool m_isHideItemShortcut = false;              // holding it tells nothing
    bool m_isShortcutOnly = false;  // holding a chest or the card of a creature doesn't open what is in it

protected:
    void Init() override;
    void Clicked() override;
    void ClickHandler() override;
    void LongPressed(bool begins) override;

private:
    void OnItemsUpdate();
    void OnSelected(XwUIItemBaseSlot& selected);

    XwUIItemBaseItem m_itemData;
    int m_shownAmount = 0;
    bool m_isAmountShown = true;  // and no other text in its place
    Ref<KitSprite> bg, m_maskSprite;
    Ref<Object> m_selectedSprite;
    Ref<XwUIItemIconSet> m_itemIconSetCS;

    XW_TEMPLATE(XwUIItemBaseSlot, XwUIBaseSlot, m_isHideItemShortcut, m_isShortcutOnly, bg, m_maskSprite,
                m_selectedSprite, m_itemIconSetCS)
};
