// Shows how much the player has of a currency or item, with its picture and a button to get more. It updates itself.
//
//     <Purse item="100000001" click="OnClickBuyGoldBtn"/>
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwPurse : public Component {
public:
    void Show(int itemId);  // switches to another item
    int GetItem() const { return item; }
    void SetText(const std::string& text);  // instead of the amount, until the next Show()
    Ref<Object> m_plus;

protected:
    void Created() override;
    void Enabled() override;

private:
    static constexpr int UNKNOWN = -1;
    void ShowAmount();
    void ShowNumber(int amount);

    int item = 0, m_shown = UNKNOWN;
    bool m_isAmountShown = true;
    Ref<KitSprite> m_icon;
    Ref<KitLabel> m_amount;
    XW_TEMPLATE(XwPurse, Component, item, m_plus, m_icon, m_amount)
};
