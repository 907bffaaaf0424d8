// The panel of faces on the main screen. The face that the player taps appears above their head, for everybody nearby.
#pragma once
#include <string>

#include "Component.h"

class KitGrid;

class XwEmoticonPanel : public Component {
public:
    static void Show();  // opens or closes it
    static void Close();
    static bool IsOpen();
    static std::string GetSprite(int number);  // of a face in a message, which counts them from 1; empty if unknown

protected:
    void Created() override;

private:
    void Hide();
    void OnClickFace(int number);

    static inline Ref<XwEmoticonPanel> m_self;
    Ref<Object> m_panel;
    Ref<KitGrid> itemGrid;
    XW_TEMPLATE(XwEmoticonPanel, Component, m_panel, itemGrid, Hide, OnClickFace)
};
