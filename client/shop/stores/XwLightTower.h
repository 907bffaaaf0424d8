// The lamps at the foot of the long stairs, the UI "XwLightTower": which of them burns, how long yet, and what it does.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;
class KitToggle;
class XwCountdown;

class XwLightTower : public Component {
protected:
    void Created() override;

private:
    void Ask();
    void Show(const VorlCenterBuff& light);
    void OnLight();
    void OnLamp();          // another one is looked at
    int GetChosen() const;  // from 1

    Refs<KitToggle> m_lights;
    Ref<KitLabel> m_Tip;
    Ref<KitSprite> m_PutButton;
    Ref<XwCountdown> m_Time;
    XW_TEMPLATE(XwLightTower, Component, m_lights, m_Tip, m_PutButton, m_Time, OnLight, OnLamp)
};
