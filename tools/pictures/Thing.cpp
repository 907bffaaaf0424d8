#include "Thing.h"

std::function<float(Vec)> Grain(float step) {
    return [=](Vec p) { return std::fmod(p.x + 100 * step, step) < 1 ? -0.25f : 0.f; };
}

Picture Shadowed(const Picture& thing, float half) {
    if (half == 0) return thing;
    int left = thing.Width(), right = 0, top = thing.Height(), foot = 0;
    for (int y = 0; y < thing.Height(); ++y)
        for (int x = 0; x < thing.Width(); ++x)
            if (thing.At(x, y).a) {
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                foot = std::max(foot, y);
            }
    int width = right - left + 1, height = foot - top + 1;
    if (half < 0) half = width * 0.48f;
    int aside = std::max(0, int(half * 1.25f - width / 2.f));
    Picture p(width + 2 * aside, height + 3);
    p.Draw(thing.Cut(left, top, width, height), aside, 0);
    return p.Shadow(p.Width() / 2.f + half * 0.2f, height - 1, half, std::clamp(half / 3, 2.f, 3.9f));
}

void AddFound(Set& set, const std::string& item, const Clay& clay) {
    set.AddTo("World", item,
              [=] { return clay.Draw(clay.Filling({.turn = .25f, .tilt = .3f, .size = 24})).Shadow(12, 22, 8, 2); });
}

Picture Drawn(const Thing& thing) {
    Clay clay;
    thing.shape(clay);
    int size = std::max(thing.width, thing.height) + 8;
    const View view{.turn = thing.turn, .tilt = thing.tilt, .scale = thing.scale, .size = size, .foot = 7};
    return Shadowed(clay.Draw(view).Cut((size - thing.width) / 2, size - thing.height, thing.width, thing.height),
                    thing.shadow);
}

void AddThings(Set& set, std::span<const Thing> things) {
    for (const Thing& thing : things) set.AddTo("World", thing.name, [&thing] { return Drawn(thing); });
}
