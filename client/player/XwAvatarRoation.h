// Lets the player turn the picture of a figure by dragging it:
//     <Texture ref="m_playerTexture"><KitBox/><XwAvatarRoation/></Texture>
#pragma once
#include "KitBox.h"

class XwAvatarRoation : public KitTouched {
protected:
    bool TakesDrags() const override { return true; }
    void Dragged(Vec2 delta) override;

private:
    float m_way = 0;     // distance dragged since the last turn
    size_t m_turns = 0;  // quarter turns from the front view
    XW_TEMPLATE(XwAvatarRoation, KitTouched)
};
