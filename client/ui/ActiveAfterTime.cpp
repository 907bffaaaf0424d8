#include "ActiveAfterTime.h"

#include "KitClips.h"
#include "KitTween.h"

XW_COMPONENT(ActiveAfterTime)
XW_COMPONENT(UnactiveAfterTime)
XW_COMPONENT(XwTeXiaoOver)
XW_COMPONENT(DelayToPlayAnimEx)
XW_COMPONENT(XwTweenScaleInOut)
XW_COMPONENT(XwLoopFlying)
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

void XwTweenScaleInOut::Enabled() {
    constexpr float SMALL = 0.2f, LARGE = 1.2f;
    const float in = (LARGE - SMALL) / m_zoomInSpeed, out = (LARGE - 1) / m_zoomOutSpeed;
    const auto tween = KitTweenScale::Start(GetObject(), {SMALL, SMALL, 1}, {1, 1, 1}, in + out);
    tween->curve = {{0, 0}, {in / (in + out), (LARGE - SMALL) / (1 - SMALL)}, {1, 1}};
}

void XwLoopFlying::Update() {
    const Vec3 place = MoveTowards(GetObject().GetLocalPosition(), m_endPos, Time::Delta() * m_speed);
    GetObject().SetLocalPosition(place == m_endPos ? m_starPos : place);
}

void XwUIButtonFold::OnClick() {
    m_foldOn = !m_foldOn;
    const Vec3 straight, turned{0, 0, -45};
    KitTweenRotation::Start(GetObject(), m_foldOn ? straight : turned, m_foldOn ? turned : straight, 1 / 6.f);
}
