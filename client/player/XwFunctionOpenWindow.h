// Announces features that have been unlocked, on top of the main screen. A tap anywhere closes it.
#pragma once
#include <vector>

#include "Component.h"

class KitLabel;
class KitSprite;

class XwFunctionOpenWindow : public Component {
public:
    static void Create(const std::vector<int>& types);  // of SystemType

protected:
    void Created() override;
    void Destroyed() override;

private:
    void CoverBGListen();

    Ref<KitLabel> m_openNameLabel, m_openContentLabel;
    Ref<KitSprite> m_openBuildName;
    XW_TEMPLATE(XwFunctionOpenWindow, Component, m_openNameLabel, m_openContentLabel, m_openBuildName, CoverBGListen)
};
