#include "XwFadeInOutWindow.h"

#include "KitWidgets.h"
#include "Template.h"

XW_COMPONENT(XwFadeInOutWindow)

void XwFadeInOutWindow::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
}

void XwFadeInOutWindow::Create(ColorType colorType, float fromAlpha, float toAlpha, float duration) {
    if (!m_self) {
        const Ref<Object> made = Make("CommonWindows/FadeInOut_UI Root");
        if (!made) return;
        made->SetPosition({1000, 2000, 3000});
    }
    SetActive(m_self, true);
    const Ref<KitSprite>& cover = m_self->m_bgSprite;
    cover->SetColor(colorType == E_WHITE ? Color() : Color::Rgb(0));
    KitTweenAlpha::Start(cover, fromAlpha, toAlpha, duration)->onFinished = [] { SetActive(m_self, false); };
}
