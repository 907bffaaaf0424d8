// The bag window: tabs with the player's items, and details of the selected one.
#pragma once
#include "ItemPtr.h"
#include "XwUIWindow.h"

class KitScrollBar;
class XwEndlessScrollView;
class XwItemAttrShowPanel;
class XwUIItemBaseSlot;

class XwBackpackWindow : public XwUIWindow {
public:
    static void Create();
    static Ref<XwBackpackWindow> GetInstance() { return m_self; }

protected:
    void Created() override;
    void OnTab();

private:
    Ref<Object> MakeSlot(Object& row, int index);
    void ShowItemAttr(XwUIItemBaseSlot& slot);
    void UpdateAllItems() { ShowList(-1); }
    void ShowList(int startLine);

    static inline Ref<XwBackpackWindow> m_self;
    std::vector<ItemPtr> PresentList;
    int m_presentKind = 0;  // index of the current tab
    ItemPtr m_shown;
    int m_shownIndex = 0;  // the item at this index is selected when m_shown is used up

    Refs<Object> m_tabs;
    Ref<Object> m_listRoot;
    Ref<KitScrollBar> m_bar;
    Ref<XwEndlessScrollView> m_endlessView;
    Ref<XwItemAttrShowPanel> m_showAttrPanel;
    XW_TEMPLATE(XwBackpackWindow, XwUIWindow, m_tabs, m_listRoot, m_bar, m_showAttrPanel, OnTab)
};
