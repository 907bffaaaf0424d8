#include "KitTexture.h"

#include "Files.h"
#include "Painter.h"
#include "Template.h"

XW_COMPONENT(KitTexture)
static const Templates::Tag s_texture("Texture", "KitTexture");

void KitTexture::Created() {
    if (!m_image && !texture.empty()) Load(texture);
    if (size.width == 0) MakePixelPerfect();
}

void KitTexture::Load(const std::string& path) {
    const std::string name = "/AssetBundles/Textures/" + path.substr(0, path.find('.'));
    const auto file = Files::Find(name);
    m_image = Image::Load(file ? *file : name, Image::Nearest);
}

void KitTexture::MakePixelPerfect() {
    if (m_image) SetSize(m_image->GetSize().width, m_image->GetSize().height);
}

void KitTexture::SetShader(const std::string& name) {
    look = name.ends_with("_White") ? Image::White : name.ends_with("GrayColored") ? Image::Gray : Image::Plain;
}

void KitTexture::Draw(Painter& painter) {
    if (!m_image) return;
    painter.Draw({.rect = GetRect(),
                  .uv = part,
                  .color = color,
                  .kind = fill < 1 ? Shape::Filled : Shape::Simple,
                  .amount = fill,
                  .flipX = flipX},
                 look == Image::Plain ? m_image : m_image->With(look));
}
