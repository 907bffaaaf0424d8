// Shows a larger copy of a slot under the finger while it is dragged. The next click ends it.
#pragma once
#include "Component.h"

class XwUICursor : public Component {
public:
    static void Set(const Ref<Object>& slot);
    static void Clear();

protected:
    void Created() override;
    void LateUpdate() override { Follow(); }

private:
    void Follow();

    static inline Ref<XwUICursor> instance;
    Ref<Object> m_place;
    XW_TEMPLATE(XwUICursor, Component, m_place)
};
