// How a button looks when it is touched. The touch itself is its KitBox's.
#pragma once
#include <functional>

#include "Component.h"

class KitButton : public Component {
public:
    // Gray and without touch, or as it was. The look never blocks touches: only the touch area does.
    static void SetUIButtonUsable(const Ref<Object>& button, bool usable);
    void SetNormalSprite(const std::string& name);
    void SetSound(const std::string& name) { sound = name; }  // empty is silent: the handler plays its own
    void ShowPressed(bool pressed);
    void Clicked();
    static inline std::function<void(const std::string&)> playSound;

protected:
    bool dontAutoChangeColor = false, dontScale = false;
    std::string sound = "click";

private:
    bool m_pressed = false;
    Vec3 m_scale;
    Color m_color;
    XW_TEMPLATE(KitButton, Component, dontAutoChangeColor, dontScale, sound)
};
