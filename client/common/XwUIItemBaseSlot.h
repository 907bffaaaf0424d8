// A slot of 96x96 units that shows an item, for bags, rewards, prices and goods.
//
//     m_grid->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", XwItemDataMgr::GetPbItemList(),
//         [](XwUIItemBaseSlot& slot, const ItemPtr& item) { slot.Create(item); });
//     XwUIItemBaseSlot::Create({.itemId = id, .itemCount = 5}, m_root)->HideNameLabel(false);
//
// In a template: <Use template="Windows/XwItemIcon" ref="m_price"/>. Holding a slot shows details of its item. What a
// click does depends on the subclass and on m_OnClickCallback.
#pragma once
#include "Callback.h"
#include "XwUIBaseSlot.h"
#include "XwUIItemBaseItem.h"
#include "XwUIItemIconSet.h"

class XwUIItemBaseSlot : public XwUIBaseSlot {
public:
    static Ref<XwUIItemBaseSlot> Create(const ItemMsg& item, const Ref<Object>& parent);

    // Shows a stack of the player and keeps its amount up to date; or a fixed amount of an item; or an item without an
    // amount. No-op if the item is null or unknown.
    void Create(const ItemPtr& item);
    void Create(const ItemMsg& item);
    void Create(int itemId);
    void UpdateIconSet();  // after the item has changed
    void Clear();

    const XwUIItemBaseItem& GetItem() const { return m_itemData; }
    bool IsEmpty() const override { return m_itemData.IsEmpty(); }
    int GetItemSerId() const;  // the item id, not the serial id of a stack; -1 if empty
    int GetItemAmount() const;
    int GetItemQuality() const;  // -1 if empty

    // Marks that are reset when the slot shows another item.
    void SetAmountLabelText(const std::string& text);  // instead of the amount
    void HideAmountLabel(bool hide);
    void HideNameLabel(bool hide);  // below the slot; hidden by default
    void HideIsNewSprite(bool hide);
    void GreyIconSet(bool grey);  // darkens the picture
    void SetIconToBW(bool yes);   // without colours
    // These aren't reset.
    void SetMaskSprite(const std::string& spriteName);  // on top of the slot, even if empty: "lock"; "" for none
    void SetBgSprite(const std::string& spriteName);
    void Select();  // shows the frame, and hides that of all other slots in the same window
    void HideSelectedFrame();
    const Ref<XwUIItemIconSet>& GetIconSetCS() const { return m_itemIconSetCS; }

    Callback<XwUIItemBaseSlot&> m_OnClickCallback;  // called for each click, unless the slot is empty
    bool m_isHideItemShortcut = false;              // no tooltip when the slot is held
    bool m_isShortcutOnly = false;  // holding shows the tooltip even for chests and creatures, not their contents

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
    bool m_isAmountShown = true;  // false if SetAmountLabelText() has replaced it
    Ref<KitSprite> bg, m_maskSprite;
    Ref<Object> m_selectedSprite;
    Ref<XwUIItemIconSet> m_itemIconSetCS;

    XW_TEMPLATE(XwUIItemBaseSlot, XwUIBaseSlot, m_isHideItemShortcut, m_isShortcutOnly, bg, m_maskSprite,
                m_selectedSprite, m_itemIconSetCS)
};
