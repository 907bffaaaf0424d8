// The mortar: grinds set dew to splinters, and makes other set dew from splinters.
#pragma once
#include "XwZCrystalPanel.h"

class XwZCrystalCompoundSmeltPanel : public Component {
public:
    static void Create(int crystalId = 0);  // opens the level of this item
    enum ZCrystalCompoundType { E_ALL = 1, E_OUTPUT, E_SURVIVE, E_FUNCTION };
    static bool IsOf(const XwLocalItemInfo& crystal, int category);  // if any effect belongs to the category

    void AskCompound(int itemId);
    void AskSmelt(int itemId);

protected:
    void Created() override;
    void CloseWindow();

private:
    void SetRightZCrystalItem();
    void OnFilter();
    void OnOneKey();
    void Compound(int amount);
    void Smelt(int amount);
    void OnCompounded();
    void OnSmelted();
    void OnAllSmelted();
    void OnDone(const char* text);

    int m_currZCrystalLv = 1, m_currZCrystalType = E_ALL, m_compoundSmeltZCrystalItemId = 0;
    Refs<KitToggle> m_levels, m_categories;
    Ref<KitGrid> m_rightZCrystalItemNode;
    Ref<KitScroll> m_scroll;
    Ref<KitLabel> m_haveZCrystalDustLabel;
    Ref<KitSprite> m_dustIcon;
    XW_TEMPLATE(XwZCrystalCompoundSmeltPanel, Component, m_levels, m_categories, m_rightZCrystalItemNode, m_scroll,
                m_haveZCrystalDustLabel, m_dustIcon, CloseWindow, OnFilter, OnOneKey)
};

class XwZCrystalSmeltItem : public XwHaveZCrystalItem {
public:
    void Show(int itemId);

private:
    void OnCompound();
    void OnSmelt();
    Ref<KitLabel> m_compoundNeedNumLabel, m_smeltGetNumLabel;
    Ref<KitSprite> m_smelt;
    XW_TEMPLATE(XwZCrystalSmeltItem, XwHaveZCrystalItem, m_compoundNeedNumLabel, m_smeltGetNumLabel, m_smelt,
                OnCompound, OnSmelt)
};

// Grinds all set dew of the chosen levels at once.
class XwOneKeySmeltPanel : public Component {
public:
    static void Create();

protected:
    void Created() override;
    void CloseWindow();

private:
    struct Heap {
        int level = 0, count = 0, dust = 0;
    };
    std::vector<Heap> GetChosen() const;
    void ShowSum();
    void OnSmelt();
    void Smelt();

    std::vector<Heap> m_heaps;
    Ref<KitGrid> m_ZCrystalTypeNode;
    Ref<KitLabel> m_getZCrystalDustNum;
    Ref<KitSprite> m_smelt;
    XW_TEMPLATE(XwOneKeySmeltPanel, Component, m_ZCrystalTypeNode, m_getZCrystalDustNum, m_smelt, CloseWindow, OnSmelt)
};
