// <XwMapBoard/> on a FreeWindow beside the main screen hides the window during talks and battles, and while a creature
// shows its animations on a stage.
#pragma once
#include "Component.h"

class XwMapBoard : public Component {
    bool m_isTalk = false, m_isBattle = false, m_isStage = false;

protected:
    void Created() override;
    XW_TEMPLATE(XwMapBoard, Component)
};
