#include "LoginStroller.h"

#include "Engine.h"

XW_COMPONENT(LoginStroller)

void LoginStroller::Update() {
    constexpr float EDGE = 930;  // outside the screen
    Vec3 place = GetObject().GetLocalPosition();
    place.x += speed * Time::UnscaledDelta();
    if (std::abs(place.x) > EDGE) place.x = place.x > 0 ? -EDGE : EDGE;
    GetObject().SetLocalPosition(place);
}
