// The creatures of the opening: each stands in its place, and comes forward at its step.
#pragma once
#include "Component.h"

class XwLoginOpenMouldLoding : public Component {
protected:
    void Created() override;

private:
    void LodingMoulders();
    void PlayMouldAni(int index);

    std::vector<std::string> models;
    Refs<Object> MonsterRoot;
    XW_TEMPLATE(XwLoginOpenMouldLoding, Component, models, MonsterRoot)
};
