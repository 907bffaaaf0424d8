// The window in which the player exchanges items. The player's items are on the left, those to receive on the right.
// The rate depends on the qualities of both.
//
//     XwExChange::CreatWindow(itemId);
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitDropDown;
class KitGrid;
class KitLabel;
class KitSprite;
class XwAmountPicker;
class XwUIItemBaseSlot;

class XwExChange : public Component {
public:
    static void CreatWindow(int wanted = 0);  // id of the item to receive; 0 selects the first one

protected:
    void Created() override;

private:
    void ShowLeft(int amount = 1);
    void ShowRight();
    void DetectData(int amount = 1);  // updates the rate and the limit, and selects this amount
    void ShowAmount(int times);
    void OnClickExchangeButton();
    void OnExchangeResp();
    void CloseWindow();

    int m_leftSelectId = 0, m_rightSelectId = 0;
    RowPtr<XwCoinExchangeData> m_coinData;  // null if these two items can't be exchanged
    Ref<KitDropDown> m_leftQuality, m_rightQuality;
    Ref<KitGrid> m_left, m_right;
    Ref<XwUIItemBaseSlot> m_from, m_to;
    Ref<KitLabel> m_LessNum, m_GetNum, m_goldNum;
    Ref<KitSprite> m_coin;
    Ref<XwAmountPicker> m_amount;
    Ref<Object> m_tipNoItem, m_shopObj;
    XW_TEMPLATE(XwExChange, Component, m_leftQuality, m_rightQuality, m_left, m_right, m_from, m_to, m_LessNum,
                m_GetNum, m_goldNum, m_coin, m_amount, m_tipNoItem, m_shopObj, OnClickExchangeButton, CloseWindow)
};
