// The window of the lamps at the foot of the long stairs, "XwLightTower". It shows what each lamp does, which one
// burns, and for how long.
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
    void OnLamp();          // shows what the selected lamp does
    int GetChosen() const;  // number of the selected lamp, starting at 1

    Refs<KitToggle> m_lights;
    Ref<KitLabel> m_Tip;
    Ref<KitSprite> m_PutButton;
    Ref<XwCountdown> m_Time;
    XW_TEMPLATE(XwLightTower, Component, m_lights, m_Tip, m_PutButton, m_Time, OnLight, OnLamp)
};
