#include "KitProgress.h"

#include "Engine.h"
#include "KitSprite.h"
#include "Template.h"

XW_COMPONENT(KitProgress)
static const Templates::Tag s_progress("Progress", "KitSprite KitProgress");

void KitProgress::SetValueQuietly(float newValue) {
    value = Clamp01(newValue);
    Show();
}

void KitProgress::SetValue(float newValue) {
    if (Clamp01(newValue) == value) return;
    SetValueQuietly(newValue);
    const auto handler = onChange;
    if (handler) Guard(*this, "onChange", [&] { handler(value); });
    if (IsAlive()) CallMethod(GetObject(), change);
}

KitProgress::Track KitProgress::GetTrack() {
    if (bar) {
        if (m_full == 0) {
            const Ref<KitWidget> frame = Get<KitWidget>();
            if (frame && bar->GetWidth() == 0)
                bar->SetSize(frame->GetWidth() - 2 * inset, frame->GetHeight() - 2 * inset);
            m_full = bar->GetWidth();
            // The bar grows from its left edge, whatever pivot the template has given it.
            Vec3 place = bar->GetObject().GetLocalPosition();
            place.x += bar->GetRect().x;
            bar->SetPivot(Pivot(bar->GetPivot() / 3 * 3));
            bar->GetObject().SetLocalPosition(place);
        }
        return {bar->GetObject().GetLocalPosition().x, float(m_full)};
    }
    const Ref<KitWidget> widget = Get<KitWidget>();
    const Rect rect = widget ? widget->GetRect() : Rect();
    return {rect.x, rect.width};
}

void KitProgress::Show() {
    const Track track = GetTrack();
    if (bar) {
        auto* sprite = dynamic_cast<KitSprite*>(bar.get());
        bar->SetEnabled(value > 0);
        if (sprite && sprite->GetKind() == KitSprite::Filled) sprite->SetFillAmount(value);
        else bar->SetWidth(std::max(1, int(std::nearbyint(track.length * value))));
    }
    if (!thumb) return;
    Vec3 place = thumb->GetLocalPosition();
    place.x = track.from + track.length * value;
    thumb->SetLocalPosition(place);
    // The touch area includes the parts of the thumb that are outside the bar.
    const Ref<KitBox> box = Get<KitBox>();
    const Ref<KitWidget> frame = Get<KitWidget>(), knob = thumb->Get<KitWidget>();
    if (!box || !frame || !knob) return;
    const Rect rect = frame->GetRect(), own = knob->GetRect();
    const float left = std::min(rect.x, own.x + place.x), low = std::min(rect.y, own.y + place.y);
    const float right = std::max(rect.x + rect.width, own.x + own.width + place.x);
    const float top = std::max(rect.y + rect.height, own.y + own.height + place.y);
    box->SetArea({(left + right) / 2, (low + top) / 2}, {right - left, top - low});
}
