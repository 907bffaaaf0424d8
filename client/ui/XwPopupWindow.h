// A one-line message that pops up, stays for a moment and fades. A new message replaces the current one.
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
    Ref<Object> m_camera;  // scaled by the pop
    float m_age = 0;       // seconds of real time since the message appeared

    XW_TEMPLATE(XwPopupWindow, Component, m_contentLabel, m_panelRootCS, m_camera)
};
