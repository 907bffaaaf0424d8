// Popups of the page with treasure boxes: see XwUIResearchStudy.h.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "RowPtr.h"
#include "treasure_boxes.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwAmountPicker;
class XwUIItemBaseSlot;

// Asks whether the player wants to choose wishes first, or to open the box without them.
class UIStudyTipPopup : public Component {
public:
    static void F_Create(const std::string& text, Callback<> choose, Callback<> open);

private:
    void OnClickMiddleBtn();
    void OnClickRightBtn();
    void CloseWindow();
    Callback<> m_choose, m_open;
    Ref<KitLabel> v_Label;
    XW_TEMPLATE(UIStudyTipPopup, Component, v_Label, OnClickMiddleBtn, OnClickRightBtn, CloseWindow)
};

// The player's wishes: up to three items that are then found more often.
class UIStudySetPopup : public Component {
public:
    static void F_Create(const XwLocalTreasureSys& box, const rec::List<int32_t>& chosen);

private:
    void Refresh();
    void Toggle(int itemId);
    void OnClickConfirm();
    void CloseWindow();

    RowPtr<XwLocalTreasureSys> m_Mode;
    std::array<int, 3> m_chosen{};  // item ids; 0 if not chosen
    Ref<KitGrid> m_AllItemGrid;
    Refs<XwUIItemBaseSlot> m_AllSelectItemSlot;
    XW_TEMPLATE(UIStudySetPopup, Component, m_AllItemGrid, m_AllSelectItemSlot, OnClickConfirm, CloseWindow)
};

// Shows what the opened boxes contained.
class UIStudyBuyResultPopup : public Component {
public:
    static void F_Create(const XwLocalTreasureSys& box, int count, const BuyTreasureSC& found, Callback<> again);

private:
    Routine Unpack();
    void ShowInside();
    void OnClickBugAgain();
    void CloseWindow();

    Callback<> m_OnClickBuyOnceMore;
    Ref<Object> m_EffectObj, m_inside;  // the closed box; its contents
    Ref<KitGrid> m_Grid;
    Ref<KitLabel> m_cost;
    Ref<KitSprite> m_icon, m_BoxIcon;
    XW_TEMPLATE(UIStudyBuyResultPopup, Component, m_EffectObj, m_inside, m_Grid, m_cost, m_icon, m_BoxIcon,
                OnClickBugAgain, CloseWindow)
};

// Dismantles books. Each click selects one more book from the bag, or returns one.
class UIStudyDecomposePopup : public Component {
public:
    static void F_Create();

protected:
    void Created() override;

private:
    void F_Update();
    void Again();  // clears the selection
    void Refresh();
    void Move(int itemId, int count);
    void OnClickDecompose();
    void OnClickSortBtn();
    void CloseWindow();

    std::vector<ItemMsg> m_bag, m_ready;
    bool m_LowToHight = true;
    Ref<KitGrid> m_BackpackGrid, m_ReadyGrid, m_WatchGrid;
    Ref<Object> m_nothing;
    XW_TEMPLATE(UIStudyDecomposePopup, Component, m_BackpackGrid, m_ReadyGrid, m_WatchGrid, m_nothing, OnClickDecompose,
                OnClickSortBtn, CloseWindow)
};

// Exchanges items at fixed rates.
class UIStudyExchangePopup : public Component {
public:
    static void F_Create(int wanted = 0);  // id of the item to receive; 0 selects the first one

protected:
    void Created() override;

private:
    void OnClickBtn(int row);
    void ShowAmount(int count);
    void Count(int amount);  // sets the amount, and its limit to what the player can pay
    void Recount();
    void Again();
    void OnClickExchange();
    void CloseWindow();

    int m_CurrentType = 0;
    Ref<KitGrid> m_Grid;
    Ref<XwUIItemBaseSlot> m_LeftItem, m_RightItem;
    Ref<KitLabel> m_ExchangeTips, m_left, m_right;
    Ref<XwAmountPicker> m_amount;
    Ref<Object> m_exchange;
    XW_TEMPLATE(UIStudyExchangePopup, Component, m_Grid, m_LeftItem, m_RightItem, m_ExchangeTips, m_left, m_right,
                m_amount, m_exchange, OnClickExchange, CloseWindow)
};
