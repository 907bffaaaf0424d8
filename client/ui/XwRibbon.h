// The title of a window or a popup, or what stands beside it: it hides while a newer title lies across it.
#pragma once
#include "Component.h"

class XwRibbon : public Component {
protected:
    void Enabled() override;
    void Disabled() override;
    void Update() override;

    bool beside = false;  // is no title itself

private:
    Vec2 GetMiddle() const;  // in interface units
    void Show(bool on);

    static inline Refs<XwRibbon> s_shown;  // the newest last
    bool m_isHidden = false;
    XW_TEMPLATE(XwRibbon, Component, beside)
};
