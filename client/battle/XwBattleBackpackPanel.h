// The player's bag in a battle: kinds of things, then the things of one kind.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class KitScroll;
class XwUIBattleUsingItemSlot;

class XwBattleBackpackPanel : public Component {
public:
    Ref<Object> m_itemBackBtn;    // the bar's; shown with the items
    bool ShowItemList(int type);  // XwItem::BattleUseType; false: there is none
    void BackToMenu();
    void SetBackToTop(bool backToTop) { m_backToTop = backToTop; }  // false: the next opening stays with the list

protected:
    void Created() override;
    void Enabled() override;
    void OnClickType(Object& button);  // called as its type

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
