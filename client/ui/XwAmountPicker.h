// Lets the player choose an amount: a slider between minus and plus buttons. Holding a button keeps changing the
// amount.
//
//     <AmountPicker ref="m_amount" at="0 -40"/>
//     m_amount->onChange = [this](int amount) { m_price->SetText(std::to_string(amount * m_unitPrice)); };
//     m_amount->SetLimit(owned);
#pragma once
#include <functional>

#include "Component.h"

class KitLabel;
class KitSlider;

class XwAmountPicker : public Component {
public:
    void SetLimit(int most, int amount = 1);  // amounts start at 1; calls onChange
    int GetAmount() const { return m_amount; }
    std::function<void(int amount)> onChange;

protected:
    void Created() override;

private:
    void Set(int amount);
    void Press(int step, bool down);
    void Step() { Set(m_amount + m_step); }
    void OnSlide();
    void OnMost() { Set(m_most); }

    int m_amount = 1, m_most = 1, m_step = 0;
    Ref<Object> m_minus, m_plus;
    Ref<KitSlider> m_slider;
    Ref<KitLabel> m_label;
    XW_TEMPLATE(XwAmountPicker, Component, m_minus, m_plus, m_slider, m_label, OnSlide, OnMost)
};
