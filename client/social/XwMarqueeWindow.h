// News that scroll across the screen, one line after the other.
#pragma once
#include <deque>
#include <string>

#include "Component.h"

class KitCamera;
class KitLabel;

class XwMarqueeWindow : public Component {
public:
    static void Create(const std::string& content, int repeat);  // repeat: 0 means once, below 0 never
    static void CloseMarqueeWindow();

protected:
    void Created() override;
    void Update() override;

private:
    void HideForBattle();
    void ShowAfterBattle();

    static inline Ref<XwMarqueeWindow> m_self;
    struct Content {
        std::string text;
        int repeat;
    };
    std::deque<Content> m_marqueeContentList;
    bool m_isRunning = false;
    float m_barWidth = 800;
    Ref<Object> m_marqueeBackGround;
    Ref<KitLabel> m_marqueeItem;
    Ref<KitCamera> m_camera;
    XW_TEMPLATE(XwMarqueeWindow, Component, m_barWidth, m_marqueeBackGround, m_marqueeItem, m_camera)
};
