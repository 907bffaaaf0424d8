#include "Contrast.h"

#include "KitSprite.h"
#include "KitTexture.h"

float GetContrast(Color a, Color b) {
    const auto light = [](Color c) {
        const auto part = [](float v) { return v <= 0.04045f ? v / 12.92f : std::pow((v + 0.055f) / 1.055f, 2.4f); };
        return 0.2126f * part(c.r) + 0.7152f * part(c.g) + 0.0722f * part(c.b) + 0.05f;
    };
    return std::max(light(a), light(b)) / std::min(light(a), light(b));
}

namespace {

Color GetPixel(const ImagePtr& image, int x, int y) {
    static std::map<ImagePtr, Pixels> known;
    Pixels& pixels = known[image];
    if (pixels.rgba.empty()) pixels = image->Read();
    if (pixels.rgba.empty()) return {0, 0, 0, 0};
    const uint8_t* p = pixels.At(std::clamp(x, 0, pixels.size.width - 1), std::clamp(y, 0, pixels.size.height - 1));
    return {float(p[0]) / 255, float(p[1]) / 255, float(p[2]) / 255, float(p[3]) / 255};
}

// Maps a position in a widget to a pixel of its image, both measured from the left or top edge. In nine-slice images
// the borders keep their size, and every position between them maps to the middle pixel.
int ToPicture(float at, float length, int picture, int low, int high) {
    if (!low && !high) return int(at / length * float(picture));
    if (at < float(low)) return int(at);
    return at >= length - float(high) ? picture - int(length - at) - 1 : (low + picture - high) / 2;
}

// The colour of a sprite or texture at a pixel, with its transparency; empty if it isn't there.
std::optional<Color> GetColor(const SceneView& drawn, const SceneItem& item, Vec2 pixel) {
    const auto* widget = dynamic_cast<const KitWidget*>(item.component);
    if (!widget || item.frame.right.Length() == 0 || (item.clip.width >= 0 && !item.clip.Contains(pixel))) return {};
    const Rect rect = widget->GetRect();
    const Vec2 at = drawn.ToItem(item, pixel) - Vec2{rect.x, rect.y};
    if (at.x < 0 || at.y < 0 || at.x >= rect.width || at.y >= rect.height) return {};
    Color color;
    if (const auto* sprite = dynamic_cast<const KitSprite*>(widget)) {
        KitAtlas* atlas = sprite->GetSpriteName().empty() ? nullptr : sprite->GetAtlas();
        const KitAtlas::Entry* entry = atlas ? atlas->Get(sprite->GetSpriteName()) : nullptr;
        if (!entry || sprite->GetFillAmount() < 1) return {};
        const auto& b = entry->border;
        const Size size = entry->image->GetSize();
        color = GetPixel(entry->image, ToPicture(at.x, rect.width, size.width, b.left, b.right),
                         ToPicture(rect.height - at.y, rect.height, size.height, b.top, b.bottom));
    } else if (const auto* texture = dynamic_cast<const KitTexture*>(widget)) {
        if (!texture->GetMainTexture()) return {};
        const Size size = texture->GetMainTexture()->GetSize();
        const Rect part = texture->GetUvRect();
        color = GetPixel(texture->GetMainTexture(), int((part.x + at.x / rect.width * part.width) * float(size.width)),
                         int((1 - part.y - at.y / rect.height * part.height) * float(size.height)));
    } else {
        return {};
    }
    color = color * widget->GetColor();
    color.a *= item.alpha;
    return color;
}

}  // namespace

std::optional<Color> GetBackground(const SceneView& drawn, const SceneItem& below, Vec2 pixel) {
    std::optional<Color> ground;
    for (const SceneItem& item : drawn.GetItems()) {
        if (&item == &below) break;
        const std::optional<Color> color = GetColor(drawn, item, pixel);
        if (!color) continue;
        const float alpha = color->a;
        if (alpha > 0.9f || (!ground && alpha > 0.4f)) ground = color;  // half transparent over the 3D world
        else if (ground) ground = *ground * (1 - alpha) + *color * alpha;
    }
    return ground;
}
bool IsCovered(const SceneView& drawn, const SceneItem& below, Vec2 pixel) {
    return std::any_of(&below + 1, drawn.GetItems().data() + drawn.GetItems().size(), [&](const SceneItem& item) {
        const std::optional<Color> color = GetColor(drawn, item, pixel);
        return color && color->a > 0.9f;
    });
}
