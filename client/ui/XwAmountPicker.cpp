#include "XwAmountPicker.h"

#include "KitWidgets.h"
#include "Limits.h"
#include "Texts.h"

XW_COMPONENT(XwAmountPicker)

constexpr float HOLD = 0.5f, REPEAT = 0.05f;  // seconds

void XwAmountPicker::Created() {
    KitBox::On(m_minus).onPress = [this](Object&, bool down) { Press(-1, down); };
    KitBox::On(m_plus).onPress = [this](Object&, bool down) { Press(1, down); };
}

void XwAmountPicker::SetLimit(int most, int amount) {
    m_most = std::clamp(most, 1, Limits::MAX_TRADE_AMOUNT);
    Set(amount);
}

void XwAmountPicker::Press(int step, bool down) {
    CancelInvoke(&XwAmountPicker::Step);
    if (!down) return;
    m_step = step;
    Step();
    Invoke(&XwAmountPicker::Step, HOLD, REPEAT);
}

void XwAmountPicker::OnSlide() { Set(int(m_slider->GetValue() * float(m_most) + 0.5f)); }

void XwAmountPicker::Set(int amount) {
    m_amount = std::clamp(amount, 1, m_most);
    m_slider->SetValueQuietly(float(m_amount) / float(m_most));
    m_label->SetText(Format("{0}/{1}", m_amount, m_most));
    if (onChange) onChange(m_amount);
}
