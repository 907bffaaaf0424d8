// The creatures of the opening animation. Each one appears at its step and plays its clip.
#pragma once
#include "Component.h"

class XwLoginOpenMouldLoding : public Component {
protected:
    void Created() override;

private:
    void PlayMouldAni(int index);

    std::vector<std::string> clips;
    Refs<Object> MonsterRoot;
    XW_TEMPLATE(XwLoginOpenMouldLoding, Component, clips, MonsterRoot)
};
