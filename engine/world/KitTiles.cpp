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
    const auto draw = [&](int row, int column) {
        const int cell = cells[size_t(row * columns + column)];
        if (cell < 0) return;
        painter.Quad(m_image, {float(column), float(-1 - row), 1, 1},
                     {float(cell % across) * width, 1 - float(cell / across + 1) * height, width, height}, color);
    };
    // Maps are far larger than the screen: unless they are turned, only what it shows is looked at.
    const Affine& frame = painter.frame;
    const Size size = GetSize();
    int left = 0, top = 0, right = size.width, bottom = size.height;
    if (!painter.space && frame.right.x > 0 && frame.up.y > 0 && frame.right.y == 0 && frame.up.x == 0) {
        left = std::max(left, int(-frame.origin.x / frame.right.x));
        right = std::min(right, int((float(screen.width) - frame.origin.x) / frame.right.x) + 1);
        top = std::max(top, int((frame.origin.y - float(screen.height)) / frame.up.y));
        bottom = std::min(bottom, int(frame.origin.y / frame.up.y) + 1);
    }
    for (int row = top; row < bottom; ++row)
        for (int column = left; column < right; ++column) draw(row, column);
}
