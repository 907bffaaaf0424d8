// Windows for stones: equip a creature with one, strengthen a waking stone, melt five plain ones into a better one.
#pragma once
#include "CardPtr.h"
#include "XwItemChooser.h"

class KitGrid;
class XwUIItemRewardSlot;

class XwPetStoneAddItemPanel : public XwItemChooser {
public:
    static void Create(const CardPtr& card, int place);

protected:
    void Created() override;
    void OnConfirm() override;
    std::string Describe(const ItemPtr& stone) const override;

private:
    void ShowStones();
    void InSetPStone(const SetPStoneCS& reply);
    CardPtr m_card;
    int m_stoneIndex = 0;
    int m_oldPowerValue = 0;
    XW_TEMPLATE(XwPetStoneAddItemPanel, XwItemChooser)
};

class XwPetStoneStrengthenPanel : public XwItemChooser {
public:
    static void Create();

protected:
    void Created() override;
    void OnConfirm() override;
    void OnChosen() override;
    std::string Describe(const ItemPtr& stone) const override;

private:
    void ShowStones();
    void StrengthenSucc();
    void OnRule();
    Ref<KitGrid> m_costItemNode;
    XW_TEMPLATE(XwPetStoneStrengthenPanel, XwItemChooser, m_costItemNode, OnRule)
};

class XwPetStoneSmeltPanel : public Component {
public:
    static void Create();

protected:
    void Created() override;
    void SmeltBtnListen();
    void CloseWindow();
    void OnRule();

private:
    void LoadPStone();
    void SmeltSucc();
    void OnCheck(XwUIItemRewardSlot& slot, bool on);
    void ShowCount();

    std::vector<ItemPtr> m_chosen;
    Ref<Object> m_nullState;
    Ref<KitScroll> m_scroll;
    Ref<KitGrid> m_stones, m_costItemNode;
    Ref<KitLabel> m_count;
    Ref<KitDropDown> m_sort;
    XW_TEMPLATE(XwPetStoneSmeltPanel, Component, m_nullState, m_scroll, m_stones, m_costItemNode, m_count, m_sort,
                SmeltBtnListen, CloseWindow, OnRule)
};
