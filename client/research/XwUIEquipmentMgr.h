// The page of the smith, who makes, strengthens and dismantles items that creatures can carry. It has four tabs.
#pragma once
#include "ItemPtr.h"
#include "RowPtr.h"
#include "XwUIResearchBase.h"
#include "equipment.h"

class KitDropDown;
class KitGrid;
class KitLabel;
class KitProgress;
class KitToggle;
class PieceList;
class XwUIExpPotionSlot;
class XwUIItemBaseSlot;

class XwUIEquipmentMgr : public XwUIResearchBase {
public:
    void F_Open() override;  // selects the item for which the page was opened, if any
    const char* GetRuleKey() const override { return "Smith_Rule"; }
    void Craft(const EquipmentForgingCS& wish);  // also shows the result

protected:
    void Created() override;
    void Enabled() override;

private:
    void OnPropertyBreakResp(const EquipmentForgingSC& reply);
    Routine TXAwaitTime();
    void ShowMade();
    void OnClickBackBtn();
    void OnClickWearBtn();

    int m_craftedId = 0;        // id of the item that is being made
    EquipmentForgingSC m_made;  // the last result
    Refs<KitToggle> m_tabs;     // forge, strengthen, resolve, recipes
    Ref<Object> m_AwardPanel, m_told, m_wear;
    Ref<XwUIItemBaseSlot> m_AwardItem;
    Ref<KitLabel> m_outcome, m_ItemNameLabel, m_DescribeLabel;
    XW_TEMPLATE(XwUIEquipmentMgr, XwUIResearchBase, m_tabs, m_AwardPanel, m_told, m_wear, m_AwardItem, m_outcome,
                m_ItemNameLabel, m_DescribeLabel, OnClickBackBtn, OnClickWearBtn)
};

// Makes an item from a drawing. The player can add materials that increase the chance of success.
class XwUIEquipmentForge : public Component {
public:
    void F_SetOpen(int drawingId);                                // 0 keeps the current one
    static int GetChance(const XwLocalForging& row, int points);  // percent

protected:
    void Created() override;
    void Enabled() override;

private:
    void ForgeItemData();
    void OnClickRightObj(int drawingId);
    void SetMaterialsItem();
    int GetPoints() const;
    void UpdateMatExp();
    bool MayAdd() const;
    void OnPressSubBtn(bool down);
    void OnClickSubBtn();
    void OnClickKeyAddBtn();
    void OnClickKeyRemoveBtn();
    void OnClickFrigeBtn();

    int m_EquipId = 0;  // item id of the drawing
    RowPtr<XwLocalForging> m_matScore;
    Refs<XwUIExpPotionSlot> m_matItems;
    Ref<XwUIExpPotionSlot> m_decreasing;  // the slot whose minus button is held
    Ref<KitGrid> m_drawings, m_BasicsList, m_MaterialsNodeTrans;
    Ref<XwUIItemBaseSlot> m_LeftEquipObj;
    Ref<KitLabel> m_NameLabel, m_DescribeLabel, m_WinProLabel, m_MaterialsLabel;
    Ref<KitProgress> m_MaterialsSlider;
    Ref<KitDropDown> m_sort;
    XW_TEMPLATE(XwUIEquipmentForge, Component, m_sort, m_drawings, m_BasicsList, m_MaterialsNodeTrans, m_LeftEquipObj,
                m_NameLabel, m_DescribeLabel, m_WinProLabel, m_MaterialsLabel, m_MaterialsSlider, OnClickKeyAddBtn,
                OnClickKeyRemoveBtn, OnClickFrigeBtn)
};

// Strengthens an item by consuming others, until it becomes a better one. A creature can keep carrying it meanwhile.
class XwUIEquipmentStrengthen : public Component {
protected:
    void Created() override;
    void Enabled() override;

private:
    void Show();
    void ClickStrengthenItemSlot();
    void SetSliderValue();
    int GetValue() const;  // progress, including the selected materials
    bool MayAdd() const;
    void AddBtnListen();
    void ClearBtnListen();
    void StrengthenBtnListen();
    void OnDone();

    ItemPtr m_curr;
    RowPtr<XwItemStrengthenInfo> m_currItemStrengthenInfo;  // null at its maximum
    Ref<PieceList> m_list, m_materials;
    Ref<XwUIItemBaseSlot> m_currSlot, m_nextSlot;
    Ref<KitLabel> m_currNameLabel, m_currDesLabel, m_nextNameLabel, m_nextDesLabel, m_sliderValueLabel;
    Ref<KitProgress> m_slider, m_promoteSlider;
    Ref<Object> m_detail, m_noneMaxStrengthenState, m_maxStrengthenState;
    XW_TEMPLATE(XwUIEquipmentStrengthen, Component, m_list, m_materials, m_currSlot, m_nextSlot, m_currNameLabel,
                m_currDesLabel, m_nextNameLabel, m_nextDesLabel, m_sliderValueLabel, m_slider, m_promoteSlider,
                m_detail, m_noneMaxStrengthenState, m_maxStrengthenState, AddBtnListen, ClearBtnListen,
                StrengthenBtnListen)
};

// Dismantles items into materials.
class XwUIEquipmentResolve : public Component {
public:
    void Choose(const ItemPtr& piece);

protected:
    void Created() override;
    void Enabled() override;

private:
    void ResolveItemData();
    void Refresh();
    void onClickDecomposeBtn();

    Ref<PieceList> m_list;
    Ref<KitGrid> m_MatGrid;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwUIEquipmentResolve, Component, m_list, m_MatGrid, m_nothing, onClickDecomposeBtn)
};

// Makes an item from several others. This needs no drawing and always succeeds.
class XwCompoundPanel : public Component {
protected:
    void Created() override;

private:
    void Init(const XwLocalEquipmentDecompose& recipe);
    void CompoundBtnClick();

    RowPtr<XwLocalEquipmentDecompose> m_data;
    Ref<KitGrid> m_recipes, MatSlots;
    Ref<XwUIItemBaseSlot> CompoundSlot;
    Ref<KitLabel> Name, Desc;
    XW_TEMPLATE(XwCompoundPanel, Component, m_recipes, MatSlots, CompoundSlot, Name, Desc, CompoundBtnClick)
};
