// Faces on the main screen: the one that is touched shows over the player's head, for all around.
#pragma once
#include "Component.h"

class KitGrid;

class XwEmoticonPanel : public Component {
public:
    static void Show();  // or puts it away
    static bool IsOpen();

protected:
    void Created() override;

private:
    void Hide();
    void OnClickFace(Object& face);
    void OnBubbling(const BubblingSC& bubble);

    static inline Ref<XwEmoticonPanel> m_self;
    Ref<Object> m_panel;
    Ref<KitGrid> itemGrid;
    XW_TEMPLATE(XwEmoticonPanel, Component, m_panel, itemGrid, Hide, OnClickFace)
};
