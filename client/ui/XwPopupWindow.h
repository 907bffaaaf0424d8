// A one-line message that pops up, stays for a moment and fades. The newest message replaces the one before.
#pragma once
#include "Component.h"

class KitLabel;
class KitPanel;

class XwPopupWindow : public Component {
public:
    static void ShowPopupWindow(const std::string& content);
    static void HidePopupWindow();

protected:
    void Created() override;
    void Update() override;

private:
    void Show();

    static inline Ref<XwPopupWindow> m_self;
    Ref<KitLabel> m_contentLabel;
    Ref<KitPanel> m_panelRootCS;
    Ref<Object> m_camera;  // what the pop scales
    float m_age = 0;       // seconds of game time since the message came

    XW_TEMPLATE(XwPopupWindow, Component, m_contentLabel, m_panelRootCS, m_camera)
};
