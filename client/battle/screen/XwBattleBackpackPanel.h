// The player's bag in battle: a menu of item types, then a list of the items of one type.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class KitScroll;
class XwUIBattleUsingItemSlot;

class XwBattleBackpackPanel : public Component {
public:
    Ref<Object> m_itemBackBtn;    // of XwBattleBottomRightBarPanel; visible with the list
    bool ShowItemList(int type);  // XwItem::BattleUseType; returns false if the list is empty
    void BackToMenu();
    void SetBackToTop(bool backToTop) { m_backToTop = backToTop; }  // false: the list is still open next time

protected:
    void Created() override;
    void Enabled() override;
    void OnClickType(int type);

private:
    void PreUsingItem(XwUIBattleUsingItemSlot& slot);

    Ref<Object> m_typesMenuRoot, m_safariMenuRoot, m_itemListRoot;
    Ref<KitLabel> m_emptyTip;
    Ref<KitGrid> m_itemGrisCS;
    Ref<KitScroll> m_itemScroll;
    bool m_backToTop = true;
    XW_TEMPLATE(XwBattleBackpackPanel, Component, m_typesMenuRoot, m_safariMenuRoot, m_itemListRoot, m_emptyTip,
                m_itemGrisCS, m_itemScroll, OnClickType)
};
