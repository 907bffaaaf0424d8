// A list of the ways to get a creature of a species. A click leads there.
#pragma once
#include "Component.h"
#include "RowPtr.h"

class KitGrid;

class XwUIGetFromFrame : public Component {
public:
    static void F_Create(const XwLocalCharacterInfo& species);  // only shows a message if there is no way

private:
    void OpenField() const;
    void CloseWindow();

    RowPtr<XwLocalCharacterInfo> m_currCharacterInfo;
    Ref<KitGrid> m_Grid;
    XW_TEMPLATE(XwUIGetFromFrame, Component, m_Grid, CloseWindow)
};
