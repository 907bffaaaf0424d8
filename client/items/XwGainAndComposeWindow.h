// Where an item comes from, and what it is made of.
//
//     XwGainAndComposeWindow::Create(itemId, GainAndComposeType::ThroughType);   // made of nothing: its sources alone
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
    void ShowMaterial(int itemId);  // what it is made of, if anything, and a way back

protected:
    void Created() override;
    void CloseWindow();

private:
    void Show(int itemId, GainAndComposeType type);
    void HandleUpdateItem();
    void OnBack();

    static inline Ref<XwGainAndComposeWindow> m_self;
    int m_shownId = 0;       // whose sources are listed
    std::vector<int> m_way;  // the recipes before this one
    Ref<Object> m_gain, m_back;
    Ref<XwWherePanel> ItemGainPanel;
    Ref<ComposePanel> ItemComposePanel;
    Ref<XwUIItemBaseSlot> m_ItemObj;
    Ref<KitLabel> m_itemName, m_ItemNum;
    XW_TEMPLATE(XwGainAndComposeWindow, Component, m_gain, m_back, ItemGainPanel, ItemComposePanel, m_ItemObj,
                m_itemName, m_ItemNum, CloseWindow, OnBack)
};
