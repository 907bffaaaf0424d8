// For developers: everything once, twice or three times as fast, whatever the battle says.
#pragma once
#include "Component.h"

class KitLabel;

class XwSpeedUpBtn : public Component {
protected:
    void Disabled() override;

private:
    void OnClick();

    int m_speed = 1;
    Ref<KitLabel> m_btnLabel;
    XW_TEMPLATE(XwSpeedUpBtn, Component, m_btnLabel, OnClick)
};
