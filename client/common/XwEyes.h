// The eyes of a creature that is seen from the front. They blink, and are closed while it sleeps.
#pragma once
#include <string>

#include "Component.h"
#include "Image.h"

class KitQuad;

class XwEyes : public Component {
public:
    void Begin(const std::string& picture);  // the one with open eyes; the other's name ends in "_shut"
    void SetAsleep(bool isAsleep) { m_isAsleep = isAsleep; }

protected:
    void Update() override;

private:
    Ref<KitQuad> m_figure;
    ImagePtr m_open, m_shut;
    float m_left = 0;  // seconds until they open or close
    bool m_isAsleep = false, m_isBlinking = true, m_areShut = false;
    XW_TEMPLATE(XwEyes, Component)
};

// For effects below a creature in battle: the creature's eyes are closed while the effect is active.
class XwSleep : public Component {
protected:
    void Enabled() override { Show(true); }
    void Disabled() override { Show(false); }

private:
    void Show(bool isAsleep);
    XW_TEMPLATE(XwSleep, Component)
};
