#include "XwSpeedUpBtn.h"

#include "Engine.h"
#include "KitLabel.h"

XW_COMPONENT(XwSpeedUpBtn)

void XwSpeedUpBtn::OnClick() {
    m_speed = m_speed % 3 + 1;
    Time::SetScale(float(m_speed));
    m_btnLabel->SetText("Sp X" + std::to_string(m_speed));
}
void XwSpeedUpBtn::Disabled() { Time::SetScale(1); }
