// Popups of the page with the player's clothes: see xwEquipmentRun.h.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class KitProgress;
class XwEndlessScrollView;
class XwUIItemBaseSlot;
class xwEquipmentRun;

// Raises the level of the place where a piece is worn.
class WornLevelPopup : public Component {
public:
    static void Create(xwEquipmentRun& page, int itemId);

protected:
    void Created() override;

private:
    void Show();
    void OnClickEqLvButton();
    void CloseWindow();

    Ref<xwEquipmentRun> m_page;
    int m_upEqId = 0, m_shownLv = 0;
    Ref<XwUIItemBaseSlot> m_slot;
    Ref<KitLabel> m_name, m_desc, m_now, m_next, m_btnLabel;
    Ref<KitGrid> m_costs;
    Ref<Object> m_equipLvTip, m_equipLvMaxTip;
    XW_TEMPLATE(WornLevelPopup, Component, m_slot, m_name, m_desc, m_now, m_next, m_btnLabel, m_costs, m_equipLvTip,
                m_equipLvMaxTip, OnClickEqLvButton, CloseWindow)
};

// Compares a piece from the bag with the one that is worn in its place, and puts it on.
class WornChoicePopup : public Component {
public:
    static void Create(xwEquipmentRun& page, int itemId);

private:
    void OnClickEqUpButton();
    void CloseWindow();

    Ref<xwEquipmentRun> m_page;
    int m_upEqId = 0;
    bool m_isTaken = false;
    Ref<Object> m_cards;
    XW_TEMPLATE(WornChoicePopup, Component, m_cards, OnClickEqUpButton, CloseWindow)
};

// Melts three pieces into a new one.
class WornMeltPopup : public Component {
public:
    static void Create(xwEquipmentRun& page);

protected:
    void Created() override;

private:
    void SetEqSmeltData();
    void Refresh();
    Ref<Object> MakePiece(Object& row, int piece);
    void OnClickSmeltRightBtn(int piece);
    void OnClickSmeltUpButton();
    void OnClickSmeltButton();
    void OnSmelted(const EquipmentExchangeSC& reply);
    Routine Melt(EquipmentExchangeSC reply);
    void CloseWindow();

    Ref<xwEquipmentRun> m_page;
    std::vector<int> m_pieces;                // item ids
    std::array<int, 3> m_inputs{-1, -1, -1};  // indices into m_pieces; -1 if empty
    Ref<XwEndlessScrollView> m_list;
    Refs<XwUIItemBaseSlot> m_eqSmeltObj;
    Ref<KitProgress> m_luckBar;
    Ref<KitLabel> m_luckShow;
    Ref<Object> m_listRoot, m_noEquipmenSmentTip;
    XW_TEMPLATE(WornMeltPopup, Component, m_listRoot, m_eqSmeltObj, m_luckBar, m_luckShow, m_noEquipmenSmentTip,
                OnClickSmeltUpButton, OnClickSmeltButton, CloseWindow)
};
