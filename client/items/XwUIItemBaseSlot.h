// An item in a square of 96 units: bag, rewards, prices, goods.
//
//     m_price->Create(itemId);                                        // <ItemSlot ref="m_price"/> in a template
//     m_grid->Fill<XwUIItemBaseSlot>("Backpack/UIItemSlot", XwItemDataMgr::GetPbItemList(),
//         [](XwUIItemBaseSlot& slot, const ItemPtr& item) { slot.Create(item); });
//     XwUIItemBaseSlot::Create(ItemMsg{.itemId = id, .itemCount = 5}, m_root)->HideNameLabel(false);
//
// Holding one tells about the item. What a click does is up to the kind of slot or to m_OnClickCallback.
#pragma once
#include "Callback.h"
#include "XwUIBaseSlot.h"
#include "XwUIItemBaseItem.h"
#include "XwUIItemIconSet.h"

class XwUIItemBaseSlot : public XwUIBaseSlot {
public:
    static Ref<XwUIItemBaseSlot> Create(const ItemMsg& item, const Ref<Object>& parent);

    // Shows a stack of the player and its changes, an amount of something, or an item by itself. Unknown items and
    // none change nothing.
    void Create(const ItemPtr& item);
    void Create(const ItemMsg& item);
    void Create(int itemId);
    void Create(const XwUIItemBaseItem& item);
    void UpdateIconSet();  // the stack has changed
    void Clear();

    const XwUIItemBaseItem& GetItem() const { return m_itemData; }
    bool IsEmpty() const override { return m_itemData.IsEmpty(); }
    int GetItemSerId() const;  // the item id in spite of its name; -1 when empty
    int GetItemAmount() const;
    int GetItemQuality() const;  // -1 when empty

    // Marks; they hold until it shows another item.
    void SetAmountLabelText(const std::string& text);
    void SetAmountLabelText(int amount);
    void HideAmountLabel(bool hide);
    void HideNameLabel(bool hide);  // below the slot, hidden at first
    void HideIsNewSprite(bool hide);
    void HideStrengthenLabel(bool hide);
    void SetMaskSprite(const std::string& spriteName);  // over the picture: "lock"
    void HideMaskSprite(bool hide);
    void GreyIconSet(bool grey);  // the picture in half light
    void SetIconToBW(bool yes);   // picture and frame without colour
    void ActiveIconSet(bool active);
    void SetBgSprite(const std::string& spriteName);
    const Ref<XwUIItemIconSet>& GetIconSetCS() const { return m_itemIconSetCS; }

    void Select();  // takes the selection frame from every other slot

    Callback<XwUIItemBaseSlot&> m_OnClickCallback;  // hears every click of one that isn't empty
    bool m_hideAmountLabel = false;
    bool m_isHideItemShortcut = false;  // holding it tells nothing
    bool m_isShortcutOnly = false;      // holding a chest or a creature's card doesn't open it

protected:
    void Init() override;
    void Clicked() override;
    void ClickHandler() override;
    void LongPressed(bool begins) override;

    XwUIItemBaseItem m_itemData;
    Ref<KitSprite> bg, m_selectedSprite;
    Ref<XwUIItemIconSet> m_itemIconSetCS;

private:
    void OnItemsUpdate();
    void UpdateSlot(int64_t itemId);
    void HideSelectedFrame(XwUIItemBaseSlot& selected);
    int m_shownAmount = 0;

    XW_TEMPLATE(XwUIItemBaseSlot, XwUIBaseSlot, m_hideAmountLabel, m_isHideItemShortcut, m_isShortcutOnly, bg,
                m_selectedSprite, m_itemIconSetCS)
};
