// The title of a window or a popup: it hides while a newer one lies across it.
#pragma once
#include "Component.h"

class XwRibbon : public Component {
protected:
    void Enabled() override;
    void Disabled() override;
    void Update() override;

private:
    Vec2 GetMiddle() const;  // in interface units
    void Show(bool on);

    static inline Refs<XwRibbon> s_shown;  // the newest last
    bool m_isHidden = false;
    XW_TEMPLATE(XwRibbon, Component)
};
