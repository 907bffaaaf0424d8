#include "KitTiles.h"

#include "KitQuad.h"
#include "Painter.h"
#include "Template.h"

XW_COMPONENT(KitTiles)
static const Templates::Tag s_tiles("Tiles", "KitTiles");

void KitTiles::Created() {
    m_image = KitQuad::LoadAsset(texture);
    if (m_image) m_image->SetFilter(Image::Nearest);
}

void KitTiles::Draw(Painter& painter) {
    if (!m_image || columns <= 0) return;
    const Size sheet = m_image->GetSize(), screen = Canvas::Get().GetSize();
    const int across = std::max(1, sheet.width / pixels);
    const float width = float(pixels) / float(sheet.width), height = float(pixels) / float(sheet.height);
    const float edge = painter.frame.right.Length() + painter.frame.up.Length();
    for (int i = 0; i < int(cells.size()); ++i) {
        if (cells[i] < 0) continue;
        const Rect place{float(i % columns), float(-1 - i / columns), 1, 1};
        const Vec2 at = painter.frame * Vec2{place.x, place.y};
        if (!painter.space &&
            (at.x < -edge || at.y < -edge || at.x > float(screen.width) + edge || at.y > float(screen.height) + edge))
            continue;
        painter.Quad(m_image, place,
                     {float(cells[i] % across) * width, 1 - float(cells[i] / across + 1) * height, width, height},
                     color);
    }
}
