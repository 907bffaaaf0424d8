#include "KitBounds.h"

#include "KitButton.h"
#include "KitPanel.h"
#include "KitWidget.h"
#include "KitWrap.h"

namespace {

struct Bounds {
    float left = 1e9f, low = 1e9f, right = -1e9f, top = -1e9f;

    void Add(const Frame& frame, Rect r) {
        for (const Vec3 corner : {Vec3(r.x, r.y), Vec3(r.x + r.width, r.y), Vec3(r.x, r.y + r.height),
                                  Vec3(r.x + r.width, r.y + r.height)}) {
            const Vec3 p = frame * corner;
            left = std::min(left, p.x);
            right = std::max(right, p.x);
            low = std::min(low, p.y);
            top = std::max(top, p.y);
        }
    }

    void Add(const Object& object, const Frame& frame, bool first) {
        bool isWhole = false;  // only the button's own image counts, not the red dot on its corner
        for (const auto& c : object.GetComponents()) {
            if (!c->IsEnabled()) continue;
            const uint8_t traits = c->GetType().hooks;
            if (traits & IS_WIDGET) {
                const Rect rect = static_cast<const KitWidget&>(*c).GetRect();
                if (rect.width <= 0 && rect.height <= 0) continue;
                Add(frame, rect);
                isWhole = isWhole || object.Get<KitButton>();
            } else if (traits & IS_PANEL && !first) {
                const auto& panel = static_cast<const KitPanel&>(*c);
                if (panel.IsClipping()) return Add(frame, panel.GetClipRect());
            } else if (c->GetType().Is(KitWrap::Own())) {
                return Add(frame, static_cast<const KitWrap&>(*c).GetRoom(OfChildren(object)));
            }
        }
        if (!isWhole) AddChildren(object, frame);
    }

    void AddChildren(const Object& object, const Frame& frame) {
        for (const Object* child : object.GetChildren()) {
            if (!child->IsSelfActive()) continue;
            const Ref<KitButton> button = child->Get<KitButton>();
            // A pressed button is smaller, but must not move others.
            const Vec3 scale = button ? button->GetRestScale() : child->GetLocalScale();
            Add(*child, frame * Frame::Make(child->GetLocalPosition(), child->GetLocalAngles(), scale), false);
        }
    }

    static Rect OfChildren(const Object& object) {
        Bounds b;
        b.AddChildren(object, {});
        return b.Get();
    }

    Rect Get() const { return left > right ? Rect{0, 0, -1, -1} : Rect{left, low, right - left, top - low}; }
};

}  // namespace

Rect GetBounds(const Object& object) {
    Bounds b;
    b.Add(object, {}, true);
    return b.Get();
}
