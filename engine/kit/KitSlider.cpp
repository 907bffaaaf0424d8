#include "KitSlider.h"

#include "Engine.h"
#include "KitScroll.h"
#include "KitWidget.h"
#include "Template.h"
#include "Touch.h"

XW_COMPONENT(KitSlider)
XW_COMPONENT(KitScrollBar)
static const Templates::Tag s_slider("Slider", "KitSprite KitBox KitSlider"),
    s_bar("ScrollBar", "KitSprite KitBox KitScrollBar");

void KitSlider::Dragged(Vec2) {
    const Track track = GetTrack();
    if (track.length > 0) SetValue((Touch::GetPositionOn(GetObject()).x - track.from) / track.length);
}

Ref<KitScroll> KitScrollBar::FindList() {
    const Object* parent = GetObject().GetParent();
    for (int i = GetObject().GetSiblingIndex(); !m_list && parent && i-- > 0;)
        m_list = parent->GetChild(i).Get<KitScroll>();
    return m_list;
}

void KitScrollBar::LateUpdate() {
    const Ref<KitScroll> list = FindList();
    const Ref<KitWidget> track = Get<KitWidget>(), knob = thumb ? thumb->Get<KitWidget>() : nullptr;
    if (!list || !track || !knob) return;
    const float share = list->GetShare();
    thumb->SetActive(share < 1);
    track->SetAlpha(share < 1 ? 1 : 0);
    SetValue(list->GetProgress());
    const bool down = list->IsVertical();
    const int length = down ? track->GetHeight() : track->GetWidth(), minSize = std::min(24, length);
    const int size = std::max(minSize, int(float(length) * share));
    if (down) knob->SetHeight(size);
    else knob->SetWidth(size);
    const float room = float(length - size), at = room * (value - 0.5f);
    const Vec2 center = track->GetCenter() - knob->GetCenter();
    thumb->SetLocalPosition(down ? Vec3(center.x, center.y - at) : Vec3(center.x + at, center.y));
}

void KitScrollBar::Dragged(Vec2) {
    const Ref<KitScroll> list = FindList();
    const Ref<KitWidget> track = Get<KitWidget>(), knob = thumb ? thumb->Get<KitWidget>() : nullptr;
    if (!list || !track || !knob) return;
    const Vec2 at = Touch::GetPositionOn(GetObject()) - track->GetCenter();
    const float room = list->IsVertical() ? float(track->GetHeight() - knob->GetHeight())
                                          : float(track->GetWidth() - knob->GetWidth());
    if (room > 0) list->SetProgress(0.5f + (list->IsVertical() ? -at.y : at.x) / room);
}
