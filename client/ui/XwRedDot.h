// The component of <RedDot>, a red dot that appears and disappears by itself. XwSetRedPoint.h describes the conditions.
//
//     <RedDot when="GuildApplications" at="58 18"/>
#pragma once
#include "Component.h"
#include "XwSetRedPoint.h"

class XwRedDot : public Component {
public:
    RedPointName when;  // if empty, the dot stays hidden

protected:
    void Created() override;

private:
    void Check();
    XW_TEMPLATE(XwRedDot, Component, when)
};
