// The window that shows where to get an item, and its recipe.
//
//     XwGainAndComposeWindow::Create(itemId, GainAndComposeType::ThroughType);   // without a recipe: only its sources
#pragma once
#include "Component.h"
#include "GainAndComposeType.h"

class ComposePanel;
class KitLabel;
class XwUIItemBaseSlot;
class XwWherePanel;

class XwGainAndComposeWindow : public Component {
public:
    static void Create(int itemId, GainAndComposeType type);
    static bool IsOpen() { return bool(m_self); }
    void ShowGains(int itemId);
    void ShowMaterial(int itemId);  // its recipe with a back button; its sources if it has none

protected:
    void Created() override;
    void CloseWindow();

private:
    void Show(int itemId, GainAndComposeType type);
    void HandleUpdateItem();
    void OnBack();

    static inline Ref<XwGainAndComposeWindow> m_self;
    int m_shownId = 0;       // the item whose sources are listed
    std::vector<int> m_way;  // items whose recipes the back button returns to
    Ref<Object> m_gain, m_back;
    Ref<XwWherePanel> ItemGainPanel;
    Ref<ComposePanel> ItemComposePanel;
    Ref<XwUIItemBaseSlot> m_ItemObj;
    Ref<KitLabel> m_itemName, m_ItemNum;
    XW_TEMPLATE(XwGainAndComposeWindow, Component, m_gain, m_back, ItemGainPanel, ItemComposePanel, m_ItemObj,
                m_itemName, m_ItemNum, CloseWindow, OnBack)
};
