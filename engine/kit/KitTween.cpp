#include "KitTween.h"

#include "Engine.h"
#include "KitPanel.h"
#include "KitQuad.h"
#include "KitWidget.h"

XW_COMPONENT(KitTween)
XW_COMPONENT(KitTweenPosition)
XW_COMPONENT(KitTweenScale)
XW_COMPONENT(KitTweenRotation)
XW_COMPONENT(KitTweenColor)
XW_COMPONENT(KitTweenAlpha)
XW_COMPONENT(KitTweenHeight)

namespace {

// A smooth curve through the points, which are sorted by x.
float Along(const std::vector<Vec2>& points, float x) {
    size_t i = 1;
    while (i + 1 < points.size() && points[i].x < x) ++i;
    const Vec2 a = points[i - 1], b = points[i];
    const float width = b.x - a.x;
    if (width <= 0) return b.y;
    const auto slope = [&](size_t at) {
        const Vec2 left = points[at > 0 ? at - 1 : at], right = points[std::min(at + 1, points.size() - 1)];
        return right.x > left.x ? (right.y - left.y) / (right.x - left.x) : 0;
    };
    const float t = Clamp01((x - a.x) / width), rest = 1 - t;
    return a.y * rest * rest * (1 + 2 * t) + b.y * t * t * (1 + 2 * rest) +
           width * t * rest * (slope(i - 1) * rest - slope(i) * t);
}

}  // namespace

void KitTween::Show() { Apply(curve.size() > 1 ? Along(curve, m_share) : Eased(ease, m_share)); }

// Sets the start value, so that it is there before the object is first drawn. Does nothing until the delay has passed.
void KitTween::Begin() {
    if (m_waited < delay) return;
    m_atStart = false;
    m_share = m_forward == (time > 0) ? 0.0f : 1.0f;
    Show();
}

void KitTween::Enabled() {
    if (m_atStart && !m_finished && HasRange()) Begin();
}

void KitTween::Play(bool forward) {
    m_forward = forward;
    m_finished = false;
    m_waited = 0;
    SetEnabled(true);
    if (m_atStart) Begin();
}

void KitTween::Reset() {
    m_share = 0;
    m_waited = 0;
    m_finished = false;
    Show();
    m_atStart = true;
}

void KitTween::Update() {
    float seconds = realTime ? Time::UnscaledDelta() : Time::Delta();
    if (m_finished) {  // enabled again
        m_finished = false;
        m_atStart = true;
        m_waited = 0;
    }
    if (m_waited < delay) {
        if ((m_waited += seconds) < delay) return;
        seconds = m_waited - delay;
    }
    if (m_atStart) Begin();
    Advance(seconds);
}

void KitTween::Advance(float seconds) {
    const float way = time > 0 ? seconds / time : 1;
    m_share += m_forward ? way : -way;
    const bool over = m_forward ? m_share >= 1 : m_share <= 0;
    if (time > 0 && style == Loop) {
        m_share -= std::floor(m_share);
    } else if (time > 0 && style == PingPong) {
        for (; m_share < 0 || m_share > 1; m_forward = !m_forward) m_share = (m_share > 1 ? 2 : 0) - m_share;
    } else if (over) {
        m_share = m_forward ? 1.0f : 0.0f;
        Show();
        m_finished = true;
        SetEnabled(false);
        const auto handler = onFinished;  // the handler may restart or destroy the tween
        if (handler) Guard(*this, "onFinished", handler);
        if (IsAlive()) CallMethod(GetObject(), finished);
        return;
    }
    Show();
}

void KitTweenColor::Apply(float share) {
    const Color color = At(share);
    if (const Ref<KitWidget> widget = Get<KitWidget>()) {
        widget->SetColor(color);
        widget->SetAlpha(color.a);
    } else {
        for (const auto& quad : GetObject().GetAllBelow<KitQuad>(true)) quad->SetColor(color);
    }
}

void KitTweenAlpha::Apply(float share) {
    const float alpha = At(share);
    if (const Ref<KitPanel> panel = Get<KitPanel>()) return panel->SetAlpha(alpha);
    if (const Ref<KitWidget> widget = Get<KitWidget>()) return widget->SetAlpha(alpha);
    for (const auto& quad : GetObject().GetAllBelow<KitQuad>(true)) {
        Color color = quad->GetColor();
        color.a = alpha;
        quad->SetColor(color);
    }
}

void KitTweenHeight::Apply(float share) {
    if (const Ref<KitWidget> widget = Get<KitWidget>()) widget->SetHeight(int(At(share)));
}
