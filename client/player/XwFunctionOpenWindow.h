// Announces a feature that has just been unlocked, on top of the main screen. A tap anywhere closes it.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwFunctionOpenWindow : public Component {
public:
    static void Create(int openType);  // a SystemType

protected:
    void Created() override;
    void Destroyed() override;

private:
    void CoverBGListen();

    Ref<KitLabel> m_openNameLabel, m_openContentLabel;
    Ref<KitSprite> m_openBuildName;
    XW_TEMPLATE(XwFunctionOpenWindow, Component, m_openNameLabel, m_openContentLabel, m_openBuildName, CoverBGListen)
};
