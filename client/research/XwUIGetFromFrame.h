// How to get the pieces of a species, and ways there.
#pragma once
#include "Component.h"

class KitGrid;

class XwUIGetFromFrame : public Component {
public:
    static void F_Create(const XwLocalCharacterInfo& species);  // the player is told when there is none

private:
    void OpenField() const;
    void CloseWindow();

    const XwLocalCharacterInfo* m_currCharacterInfo = nullptr;
    Ref<KitGrid> m_Grid;
    XW_TEMPLATE(XwUIGetFromFrame, Component, m_Grid, CloseWindow)
};
