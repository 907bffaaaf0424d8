// The look and the sound of a pressed button. Its KitBox handles the touches.
#pragma once
#include <functional>

#include "KitBox.h"

class KitButton : public KitTouched {
public:
    // Disables the button: turns it gray and disables its touch area. KitSprite::SetGray alone doesn't block touches.
    static void SetUIButtonUsable(const Ref<Object>& button, bool usable);
    void SetNormalSprite(const std::string& name);
    static inline std::function<void(const std::string&)> playSound;

    Vec3 GetRestScale() const { return m_pressed ? m_scale : GetObject().GetLocalScale(); }

protected:
    void Pressed(bool down) override;
    void Clicked() override;
    void Disabled() override { Pressed(false); }

    bool dontAutoChangeColor = false, dontScale = false;
    std::string sound = "click";

private:
    bool m_pressed = false;
    Vec3 m_scale;
    Color m_color;
    XW_TEMPLATE(KitButton, KitTouched, dontAutoChangeColor, dontScale, sound)
};
