#include "ActiveAfterTime.h"

#include "KitClips.h"
#include "KitTween.h"

XW_COMPONENT(ActiveAfterTime)
XW_COMPONENT(UnactiveAfterTime)
XW_COMPONENT(XwTeXiaoOver)
XW_COMPONENT(DelayToPlayAnimEx)
XW_COMPONENT(XwUIButtonFold)

void ActiveAfterTime::Enabled() {
    SetActive(m_whichOne, false);
    Invoke(&ActiveAfterTime::Show, delay);
}

void ActiveAfterTime::Disabled() {
    CancelInvokes();
    SetActive(m_whichOne, false);
}

void DelayToPlayAnimEx::Started() { Invoke(&DelayToPlayAnimEx::Play, m_delay); }

void DelayToPlayAnimEx::Play() {
    if (const auto clips = Get<KitClips>()) clips->CrossFade(m_animName, 0.2f, m_isLoop);
}

void XwUIButtonFold::OnClick() {
    m_foldOn = !m_foldOn;
    const Vec3 straight, turned{0, 0, -45};
    KitTweenRotation::Start(GetObject(), m_foldOn ? straight : turned, m_foldOn ? turned : straight, 1 / 6.f);
}
