// Announces features that have been unlocked, on top of the main screen. A tap anywhere closes it.
#pragma once
#include <vector>

#include "Component.h"

class KitLabel;
class KitSprite;

class XwFunctionOpenWindow : public Component {
public:
    // Types are of SystemType.
    static void Create(const std::vector<int>& types);
    static void Announce(const std::vector<int>& types);  // as soon as the player isn't busy, unless they are known
    static void GoTo(int type);                           // opens the feature's window or page
    static bool IsInResearch(int type);  // whether players reach it through the button of the research window

protected:
    void Created() override;
    void Destroyed() override;

private:
    void CoverBGListen();

    Ref<KitLabel> m_openNameLabel, m_openContentLabel;
    Ref<KitSprite> m_openBuildName;
    XW_TEMPLATE(XwFunctionOpenWindow, Component, m_openNameLabel, m_openContentLabel, m_openBuildName, CoverBGListen)
};
