// The window of set dew: the player puts it into trays of three colours, where it strengthens all creatures.
#pragma once

#include "XwUIItemBaseSlot.h"

class KitGrid;
class KitLabel;
class KitScroll;
class KitSprite;
class KitToggle;
class XwWherePanel;

class XwZCrystalPanel : public Component {
public:
    static void Create(int crystalId = 0);                         // opens the tab of this item's colour
    static std::string Describe(const std::vector<int>& itemIds);  // the sum of their effects, one per line

    void SetHaveZCrystalType(int colour);  // lists the player's set dew, or where to get some
    void PutOn(int itemId);
    void TakeOff(int colour, int position);

protected:
    void Created() override;
    void CloseWindow();

private:
    static std::vector<int> GetPlaced();
    void OnTab();
    void OnMortar();
    void OnPutOn();
    void OnTakenOff();
    void OnChanged(const char* text);
    void Refresh();
    int GetFreeZCrystalSlotPos(int colour) const;

    int m_zCrystalType = 1, m_oldFight = 0;
    std::pair<int, int> m_emptied;  // colour and position of the place that the player empties
    Refs<KitToggle> m_tabs;
    Ref<KitGrid> m_trays, m_haveZCrystalItemNode;
    Ref<KitScroll> m_scroll;
    Ref<XwWherePanel> m_dropZCrystalNode;
    Ref<KitLabel> m_property;
    XW_TEMPLATE(XwZCrystalPanel, Component, m_tabs, m_trays, m_haveZCrystalItemNode, m_scroll, m_dropZCrystalNode,
                m_property, CloseWindow, OnTab, OnMortar)
};

// A place in a tray. A tap takes its set dew out.
class XwZCrystalItem : public XwUIItemBaseSlot {
public:
    enum StateType { E_NEXTLOCK, E_LOCK, E_INSETZCrystal, E_NONEINSET };
    void Show(int colour, int position);
    void Show();  // updates it
    StateType GetState() const { return m_stateType; }
    bool IsAt(int colour) const { return m_currCrystalType == colour; }
    int GetPosition() const { return m_currCrystalPos; }

protected:
    void ClickHandler() override;

private:
    void TakeOff();

    int m_currCrystalType = 0, m_currCrystalPos = 0;
    StateType m_stateType = E_LOCK;
    Ref<KitLabel> m_nextLockNeedLv;
    XW_TEMPLATE(XwZCrystalItem, XwUIItemBaseSlot, m_nextLockNeedLv)
};

// The row of a kind of set dew, with its effects and the number that the player has.
class XwHaveZCrystalItem : public Component {
public:
    void Show(int itemId);

protected:
    int m_currZCrystalItemId = 0;

private:
    void OnClick();
    Ref<XwUIItemBaseSlot> m_slot;
    Ref<KitLabel> m_ZCrystalNameLabel, m_property, m_haveZCrystalNum;
    XW_TEMPLATE(XwHaveZCrystalItem, Component, m_slot, m_ZCrystalNameLabel, m_property, m_haveZCrystalNum, OnClick)
};
