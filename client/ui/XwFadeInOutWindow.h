// Fades the whole screen to or from white or black, in real time. The cover disappears at the end, whatever its last
// alpha.
#pragma once
#include "Component.h"

class KitSprite;

class XwFadeInOutWindow : public Component {
public:
    enum ColorType { E_WHITE, E_BLACK };
    static void Create(ColorType colorType, float fromAlpha, float toAlpha, float duration);
    static void CreateDefaultFadeIn(ColorType colorType) { Create(colorType, 0, 0.5f, 0.5f); }
    static void CreateDefaultFadeOut(ColorType colorType) { Create(colorType, 0.5f, 0, 0.5f); }

protected:
    void Created() override;

private:
    static inline Ref<XwFadeInOutWindow> m_self;
    Ref<KitSprite> m_bgSprite;
    XW_TEMPLATE(XwFadeInOutWindow, Component, m_bgSprite)
};
