// Drawing a window with many elements, compared with passing the same quads directly to SDL.
#include "Bench.h"
#include "Shape.h"
#include "Straight.h"
#include "TextLayout.h"

namespace {

struct BusyWindow {
    std::vector<ImagePtr> pictures;
    std::vector<std::shared_ptr<const TextLayout>> labels;

    BusyWindow() {
        for (int i = 0; i < 12; ++i) {
            Pixels pixels{{48, 48}, std::vector<uint8_t>(48 * 48 * 4, uint8_t(255 - i * 10))};
            for (int y = 0; y < 48; ++y) pixels.At(y, y)[i % 3] = 0;
            pictures.push_back(Image::FromPixels(std::move(pixels)));
        }
        for (int i = 0; i < 100; ++i)
            labels.push_back(TextLayout::Make("领取奖励 " + std::to_string(i * 37), {.size = 20 + i % 3 * 4}));
    }
    void Sprite(int i, Vec2 at) const {
        const bool isSliced = i % 4 == 0;
        Shape{
            .rect = {at.x, at.y, 60, 44}, .kind = isSliced ? Shape::Sliced : Shape::Simple, .border = {10, 10, 10, 10}}
            .Draw({}, pictures[size_t(i % 12)]);
    }
    void Label(int i, Vec2 at) const {
        labels[size_t(i)]->Draw({}, at, {.effect = i % 2 ? TextLook::Outline : TextLook::None, .distance = {2, 2}});
    }

    void Draw() {
        Canvas& canvas = Canvas::Get();
        canvas.Begin();
        for (int i = 0; i < 250; ++i) Sprite(i, {float(i % 25) * 50, float(i / 25) * 70});
        for (int i = 0; i < 70; ++i) Label(i, {float(i % 7) * 180, float(i / 7) * 70});
        for (int list = 0; list < 3; ++list) {
            const float left = 40 + float(list) * 400;
            canvas.SetClip({left, 100, 350, 500});
            for (int i = 0; i < 50; ++i) Sprite(i, {left + float(i % 5) * 70, 60 + float(i / 5) * 60});
            for (int i = 0; i < 10; ++i) Label(70 + list * 10 + i, {left, 60 + float(i) * 60});
        }
        canvas.SetClip({0, 0, -1, -1});
        Graphics::device.isStale = true;  // otherwise unchanged frames are skipped
        canvas.Present();
        Straight::Finish();
    }
};

}  // namespace

MEASURE("drawing a busy window", 1.15) {
    if (!Canvas::Get().IsDrawing()) Canvas::Get().Open({.kind = Canvas::Hidden});
    const auto window = std::make_shared<BusyWindow>();
    window->Draw();
    return {[=] { window->Draw(); }, [straight = Straight()] { straight.Draw(); }};
}
