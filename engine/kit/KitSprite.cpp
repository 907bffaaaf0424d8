#include "KitSprite.h"

#include "Painter.h"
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

void KitSprite::SetAtlas(const std::string& atlasName) { sprite.atlas = atlasName; }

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

void KitSprite::Draw(Painter& painter) {
    if (sprite.entry.empty() || color.a <= 0) return;
    KitAtlas* atlas = GetAtlas();
    const KitAtlas::Entry* entry = atlas ? atlas->Get(sprite.entry) : nullptr;
    if (!entry) return;
    const std::string stand = gray && grayRule ? grayRule(sprite.entry) : "";
    if (!stand.empty())
        if (const KitAtlas::Entry* other = atlas->Get(stand)) entry = other;
    const Shape::Border& b = entry->border;
    const bool sliced = kind == Simple && (b.left || b.right || b.top || b.bottom);
    painter.Draw({.rect = GetRect(),
                  .color = color,
                  .kind = sliced ? Shape::Sliced : Shape::Kind(kind),
                  .border = b,
                  .fill = Shape::Fill(fillKind),
                  .amount = fill,
                  .invert = invert,
                  .flipX = flipX,
                  .flipY = flipY},
                 gray && stand.empty() ? entry->image->With(Image::Gray) : entry->image);
}
