#include "KitSprite.h"

#include "Painter.h"
#include "Screen.h"
#include "Template.h"

XW_COMPONENT(KitSprite)
static const Templates::Tag s_sprite("Sprite", "KitSprite");

bool FromText(const std::string& text, SpriteName& name) {
    const size_t slash = text.rfind('/');
    name = slash == std::string::npos ? SpriteName{"Common", text}
                                      : SpriteName{text.substr(0, slash), text.substr(slash + 1)};
    return true;
}

void KitSprite::Created() {
    if (size.width == 0) MakePixelPerfect();
}

KitAtlas* KitSprite::GetAtlas() const { return KitAtlas::Find(sprite.atlas); }

void KitSprite::SetSpriteName(const std::string& name) {
    if (name == sprite.entry) return;
    KitAtlas* atlas = nameRule && !name.empty() ? GetAtlas() : nullptr;
    sprite.entry = atlas ? nameRule(*atlas, name) : name;
    if (m_isAutoSnap && sprite.entry != name) MakePixelPerfect();
}

void KitSprite::SetSprite(const std::string& atlasName, const std::string& name) {
    sprite.atlas = atlasName;
    SetSpriteName(name);
}

void KitSprite::MakePixelPerfect() {
    KitAtlas* atlas = GetAtlas();
    if (const KitAtlas::Entry* entry = atlas ? atlas->Get(sprite.entry) : nullptr)
        SetSize(entry->size.width, entry->size.height);
}

void KitSprite::SetGray(bool newGray) { gray = newGray; }

// Scaling down blurs pixel art. Images that are shown at several sizes therefore have a version for each width
// ("coin@28"). This returns the one that fits best, and its width in interface units. If there is none, an image of
// about twice the size is shown at exactly half its size, which is sharp because its pixels are doubled. Otherwise
// returns null.
static std::pair<const KitAtlas::Entry*, float> FindSmallerVersion(KitAtlas& atlas, const std::string& name, float own,
                                                                   float shown) {
    const int near = 4 * int(std::lround(shown / 4));
    for (const int width : {near, near - 4})
        if (const KitAtlas::Entry* entry = atlas.Get(name + "@" + std::to_string(width))) return {entry, float(width)};
    if (own >= 40 && own > shown * 1.7f && own < shown * 2.3f) return {atlas.Get(name), own / 2};
    return {};
}

void KitSprite::Draw(Painter& painter) {
    if (sprite.entry.empty() || color.a <= 0) return;
    KitAtlas* atlas = GetAtlas();
    const KitAtlas::Entry* entry = atlas ? atlas->Get(sprite.entry) : nullptr;
    if (!entry) return;
    const std::string replacement = gray && grayRule ? grayRule(sprite.entry) : "";
    if (!replacement.empty())
        if (const KitAtlas::Entry* other = atlas->Get(replacement)) entry = other;
    const Shape::Border& b = entry->border;
    const bool sliced = kind == Simple && (b.left || b.right || b.top || b.bottom);
    Rect rect = GetRect();
    Painter whole = painter;
    const float unit = Screen::GetUnit();
    const float scale = painter.frame.right.Length() / unit, own = float(entry->size.width);
    const auto unscale = [&] {  // the same rectangle in interface units
        whole.frame.right = painter.frame.right * (1 / scale);
        whole.frame.up = painter.frame.up * (1 / scale);
        rect = {rect.x * scale, rect.y * scale, rect.width * scale, rect.height * scale};
    };
    if (painter.space || scale <= 0) {
    } else if (sliced) {
        if (scale > 0.6f && scale < 0.99f) unscale();  // keeps the lines of a frame sharp
    } else if (kind == Simple && rect.width == rect.height && std::abs(rect.width * scale - own) > 1) {
        if (const auto [smaller, width] = FindSmallerVersion(*atlas, sprite.entry, own, rect.width * scale); smaller) {
            entry = smaller;
            unscale();
            rect = {rect.x + (rect.width - width) / 2, rect.y + (rect.height - width) / 2, width, width};
        }
    }
    whole.Draw({.rect = rect,
                .color = color,
                .kind = sliced ? Shape::Sliced : Shape::Kind(kind),
                .border = b,
                .fill = Shape::Fill(fillKind),
                .amount = fill,
                .invert = invert,
                .flipX = flipX,
                .flipY = flipY},
               gray && replacement.empty() ? entry->image->With(Image::Gray) : entry->image);
}
