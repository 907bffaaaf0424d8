// A figure that walks across the login screen again and again.
#pragma once
#include "Component.h"

class LoginStroller : public Component {
protected:
    void Update() override;

private:
    float speed = 40;  // units per second, to the right
    XW_TEMPLATE(LoginStroller, Component, speed)
};
