// Announces a feature that has just opened, over the whole screen. Several wait for each other.
#pragma once
#include <deque>

#include "Component.h"

class KitLabel;
class KitTexture;

class XwFunctionOpenWindow : public Component {
public:
    static void Create(int openType);  // XwFunctionOpen::SystemType; shown when the main screen has nothing above it
    static void ShowNext();            // the first of those that wait, if any
    static bool IsWaiting() { return !m_waiting.empty(); }

protected:
    void Destroyed() override;

private:
    void CoverBGListen();
    static inline std::deque<int> m_waiting;
    Ref<KitLabel> m_openNameLabel, m_openContentLabel;
    Ref<KitTexture> m_openBuildName;
    XW_TEMPLATE(XwFunctionOpenWindow, Component, m_openNameLabel, m_openContentLabel, m_openBuildName, CoverBGListen)
};
