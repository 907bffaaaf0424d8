// The look and the sound of a pressed button. Its KitBox handles the touches.
#pragma once
#include <functional>

#include "KitBox.h"

class KitButton : public KitTouched {
public:
    // Enables or disables the button. A disabled button is gray, and its touch area is off. KitSprite::SetGray alone
    // doesn't block touches.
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
