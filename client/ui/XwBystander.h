// A figure as decoration for the empty corner of a window. If the object before it contains a list, the figure is only
// visible while the rows end above it.
#pragma once
#include "Component.h"

class XwBystander : public Component {
protected:
    void LateUpdate() override;

private:
    bool HasRoom() const;

    Ref<Object> m_figure;
    XW_TEMPLATE(XwBystander, Component, m_figure)
};
