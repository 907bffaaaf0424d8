// How to get the pieces of a species, and ways there.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitGrid;

class XwUIGetFromFrame : public Component {
public:
    static void F_Create(const XwLocalCharacterInfo& species);  // the player is told when there is none

private:
    void OpenField() const;
    void CloseWindow();

    RowPtr<XwLocalCharacterInfo> m_currCharacterInfo;
    Ref<KitGrid> m_Grid;
    XW_TEMPLATE(XwUIGetFromFrame, Component, m_Grid, CloseWindow)
};
