#include "KitQuad.h"

#include "Files.h"
#include "KitAtlas.h"
#include "Painter.h"
#include "Template.h"
#include "Utf.h"

XW_COMPONENT(KitQuad)
static const Templates::Tag s_quad("Quad", "KitQuad");

ImagePtr KitQuad::LoadAsset(const std::string& asset) {
    constexpr size_t MAX_NAME = 255;  // bytes; no file has a longer name
    if (asset.size() > MAX_NAME) return nullptr;
    if (const size_t slash = asset.find('/'); slash != std::string::npos) {
        KitAtlas* atlas = KitAtlas::Find(asset.substr(0, slash));
        const KitAtlas::Entry* entry = atlas ? atlas->Get(asset.substr(slash + 1)) : nullptr;
        if (!entry) return nullptr;
        entry->image->SetFilter(Image::Nearest);  // enlarged pixels keep hard edges
        return entry->image;
    }
    const std::string name = Utf::Lower(asset);
    for (size_t end = name.size(); end != std::string::npos && end > 0; end = name.rfind('_', end - 1))
        if (const auto file = Files::Find("/AssetBundles/AllBundles/" + name.substr(0, end) + "/" + name + ".png"))
            return Image::Load(*file, Image::Nearest);
    const auto ground = Files::Find("/AssetBundles/Textures/" + asset);
    return ground ? Image::Load(*ground, Image::Nearest) : nullptr;
}

void KitQuad::Load(const std::string& asset) { m_image = LoadAsset(asset); }

void KitQuad::Created() {
    if (!m_image && !texture.empty()) Load(texture);
}

void KitQuad::Draw(Painter& painter) {
    if (!m_image || color.a <= 0) return;
    Painter own = painter;
    if (billboard) own.FaceCamera();
    const ImagePtr image = white      ? m_image->With(Image::White)
                           : hue != 0 ? m_image->With(Image::Hue, int(hue))
                                      : m_image;
    const Rect rect{-size.x * pivot.x, -size.y * pivot.y, size.x, size.y};
    own.Quad(image, rect, part, color, additive ? Canvas::Additive : Canvas::Normal);
    if (shine >= 0 && !own.space) Shape{.rect = rect, .uv = part, .color = color}.DrawShine(own.frame, image, shine);
}
