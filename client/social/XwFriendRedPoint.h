// The red dot of whoever has news among his friends. Their window puts it out.
#pragma once
#include "Component.h"

class XwFriendRedPoint : public Component {
protected:
    void Created() override;

private:
    void HandleRedPointShow(int show);
    Ref<Object> m_redPoint;
    XW_TEMPLATE(XwFriendRedPoint, Component, m_redPoint)
};
