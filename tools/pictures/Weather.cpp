// Falling and drifting things for the weather in front of the world: in the world's pixel size, without an outline.
#include "Sets.h"

namespace {

// A bank of mist: three flat ellipses, each denser towards its centre.
Picture Mist() {
    constexpr int WIDTH = 128, HEIGHT = 44;
    constexpr struct {
        float x, y, halfWidth, halfHeight;
    } banks[] = {{34, 26, 33, 12}, {62, 18, 34, 15}, {92, 27, 35, 13}};
    Picture pic(WIDTH, HEIGHT);
    for (int y = 0; y < HEIGHT; ++y)
        for (int x = 0; x < WIDTH; ++x) {
            float depth = 0;
            for (const auto& bank : banks)
                depth = std::max(
                    depth, 1 - std::hypot((x + 0.5f - bank.x) / bank.halfWidth, (y + 0.5f - bank.y) / bank.halfHeight));
            if (depth > 0) pic.Dot(x, y, Rgb(0xF0F4F8, depth > 0.35f ? 84 : depth > 0.12f ? 56 : 28));
        }
    return pic;
}

Set weather("Weather", [](Set& set) {
    const auto add = [&](const char* name, int width, int height, void (*draw)(Picture&)) {
        set.AddTo("Effects", name, [=] {
            Picture pic(width, height);
            draw(pic);
            return pic;
        });
    };
    add("rain", 4, 10, [](Picture& p) { p.Line(3, 0, 0, 9, Rgb(0xD0E8FF, 150)); });
    add("drip", 5, 3, [](Picture& p) { p.Dots({{0, 1}, {1, 0}, {3, 0}, {4, 1}, {2, 2}}, Rgb(0xE8F4FF, 170)); });
    add("hail", 3, 3, [](Picture& p) { p.Fill(0, 0, 3, 3, Rgb(0xC8DCF0)).Fill(0, 0, 2, 2, White); });
    add("sand", 8, 2, [](Picture& p) { p.Line(0, 1, 7, 1, Rgb(0xF0D090, 120)).Line(3, 0, 6, 0, Rgb(0xFFE8B8, 160)); });
    add("ray", 72, 180, [](Picture& p) { p.Shape({{44, 0}, {72, 0}, {28, 180}, {0, 180}}, Rgb(0xFFE8A0, 34)); });
    set.AddTo("Effects", "mist", Mist);
});

}  // namespace
