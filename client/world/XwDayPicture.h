// A picture in the world that changes daily, here from World/scarecrow_0 to _4:
//     <Quad ...><XwDayPicture m_picture="World/scarecrow" m_count="5"/></Quad>
#pragma once
#include "Component.h"

class XwDayPicture : public Component {
protected:
    void Enabled() override;

private:
    std::string m_picture;
    int m_count = 1;
    XW_TEMPLATE(XwDayPicture, Component, m_picture, m_count)
};
