// The title of a window or popup, or an object next to a title. It is hidden while a newer title overlaps it.
#pragma once
#include "Component.h"

class XwRibbon : public Component {
protected:
    void Enabled() override;
    void Disabled() override;
    void Update() override;

    bool beside = false;  // an object next to the title

private:
    Vec2 GetMiddle() const;  // in interface units
    void Show(bool on);

    static inline Refs<XwRibbon> s_visible;  // newest last
    bool m_isHidden = false;
    XW_TEMPLATE(XwRibbon, Component, beside)
};
