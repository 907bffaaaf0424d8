// For developers: runs everything at normal, double or triple speed, whatever the speed of the battle is.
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
