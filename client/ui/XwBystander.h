// Looks on where a window has room to spare. Below a list it stands next to, it makes way once that grows.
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
