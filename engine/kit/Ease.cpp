#include "Ease.h"

float Eased(Ease ease, float t) {
    if (t <= 0 || t >= 1) return t <= 0 ? 0.0f : 1.0f;
    const float rest = 1 - t;
    switch (ease) {
        case Ease::Linear: return t;
        case Ease::In: return t * t;
        case Ease::Out: return 1 - rest * rest;
        case Ease::InOut: return t * t * (3 - 2 * t);
        case Ease::Back: return 1 - rest * rest * (2.7f * rest - 1.7f);
        case Ease::Bounce: {
            // A fall and three bounces, each lower than the last.
            for (const auto& [end, top, height] :
                 {std::array{0.364f, 0.0f, 1.0f}, {0.727f, 0.545f, 0.25f}, {0.909f, 0.818f, 0.0625f}})
                if (t < end) return 1 - height + 7.5625f * (t - top) * (t - top);
            return 1 - 0.0156f + 7.5625f * (t - 0.9545f) * (t - 0.9545f);
        }
    }
    return t;
}

bool FromText(const std::string& text, Ease& ease) {
    static const char* const names[] = {"linear", "in", "out", "inout", "back", "bounce"};
    const auto found = std::find(std::begin(names), std::end(names), text);
    ease = Ease(found - std::begin(names));
    return found != std::end(names);
}
