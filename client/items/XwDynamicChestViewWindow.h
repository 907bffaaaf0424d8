// The window of a chest that the server has defined. It shows the possible contents. The player chooses how many chests
// to open and, for some types, which items to take.
#pragma once
#include "Component.h"
#include "Enum.h"
#include "chests.h"

class KitGrid;
class KitLabel;
class XwAmountPicker;
class XwShowBoxReward;
class XwUIItemBaseSlot;
class XwUIItemRewardSlot;

class XwDynamicChestViewWindow : public Component {
public:
    XW_ENUM(ChestType, E_TYPE_STATIC_RANDOM = 1, E_TYPE_SELECTABLE, E_TYPE_DYNAMIC_RANDOM, E_TYPE_STATIC_RANDOM_NEW,
            E_TYPE_SELECTABLE_NEW, E_MAX);
    static void Create(int chestId, bool toOpen = true);  // false: only to look at the contents

protected:
    void Created() override;
    void CloseWindow();
    void OnConfirm();

private:
    void Show(const Chest2& chest, bool toOpen);
    void OnChests(const ChestListSC& chests);
    void OnCheck(XwUIItemRewardSlot& slot, bool on);
    void OnOpened(const OpenChest2SC& reply);
    void OnNewCreatures(const GetCardsSC& reply);

    Chest2 m_currChest;
    Refs<XwUIItemRewardSlot> m_selectedItemList;  // in the order in which they were chosen
    Ref<Object> m_chestPanel, m_openSet;
    Ref<XwShowBoxReward> m_showPanel;
    Ref<XwUIItemBaseSlot> m_currShowSlot;
    Ref<KitGrid> m_gridCS;
    Ref<KitLabel> m_titleLabel, hint;
    Ref<XwAmountPicker> m_amount;
    XW_TEMPLATE(XwDynamicChestViewWindow, Component, m_chestPanel, m_openSet, m_showPanel, m_currShowSlot, m_gridCS,
                m_titleLabel, hint, m_amount, CloseWindow, OnConfirm)
};
