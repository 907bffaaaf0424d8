// Whoever drags the picture of a figure turns it round:
//     <Texture ref="m_playerTexture"><KitBox/><XwAvatarRoation/></Texture>
#pragma once
#include "KitBox.h"

class XwAvatarRoation : public KitTouched {
protected:
    bool TakesDrags() const override { return true; }
    void Dragged(Vec2 delta) override;

private:
    float m_way = 0;     // of the finger since the last turn
    size_t m_turns = 0;  // quarters, from the front on
    XW_TEMPLATE(XwAvatarRoation, KitTouched)
};
