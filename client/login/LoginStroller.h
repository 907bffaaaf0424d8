// Somebody who walks by on the login screen, over and over.
#pragma once
#include "Component.h"

class LoginStroller : public Component {
protected:
    void Update() override;

private:
    float speed = 40;  // units a second, to the right
    XW_TEMPLATE(LoginStroller, Component, speed)
};
