// Details of the item that is selected in the bag: description, price, what the player can do with it, and its sources.
#pragma once
#include "Component.h"
#include "ItemPtr.h"

class KitLabel;
class KitScroll;
class KitSprite;
class XwWherePanel;

class XwItemAttrShowPanel : public Component {
public:
    void ShowItemAttr(const ItemPtr& item);  // null if none is selected
    static void UseChestListen(int itemId);  // opens a chest of any kind

protected:
    void Created() override;
    void UsingItem();
    void OnClickResolveButton();
    void GoSellPanel();
    void ShowItemListen();
    void SelectTap1Click();
    void SelectTap2Click();

private:
    ItemPtr m_item;
    int m_shownItem = 0;  // its item ID when it was shown; a server may have changed the item since then
    Ref<Object> InfoObj, m_useBtn, m_ResolveButton, m_sellBtn, m_priceSet;
    Ref<XwWherePanel> WherePanel;
    Ref<KitSprite> m_icon, m_priceIcon;
    Ref<KitLabel> m_nextNameLabel, m_itemAmountLabel, m_itemDescLabel, m_itemPriceLabel;
    Ref<KitScroll> m_descScroll;
    XW_TEMPLATE(XwItemAttrShowPanel, Component, InfoObj, m_useBtn, m_ResolveButton, m_sellBtn, m_priceSet, WherePanel,
                m_icon, m_priceIcon, m_nextNameLabel, m_itemAmountLabel, m_itemDescLabel, m_itemPriceLabel,
                m_descScroll, UsingItem, OnClickResolveButton, GoSellPanel, ShowItemListen, SelectTap1Click,
                SelectTap2Click)
};
