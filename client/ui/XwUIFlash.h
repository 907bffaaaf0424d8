// Frame animation of a sprite: shows a picture of its atlas, then those with the same name followed by _1, _2 and so
// on.
//
//     face->Play("face_3", 5);  // face_3, face_3_1, face_3_2 ..., five times
#pragma once
#include <string>

#include "Component.h"

class XwUIFlash : public Component {
public:
    float Play(const std::string& first, int rounds);  // returns how many seconds it takes

protected:
    void Update() override;

private:
    std::string m_first;
    int m_pictures = 0;
    float m_since = 0, m_left = 0;  // seconds
    int m_Times = 8;                // pictures per second
    XW_TEMPLATE(XwUIFlash, Component, m_Times)
};
