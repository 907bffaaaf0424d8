#include "KitTiles.h"

#include "Engine.h"
#include "KitQuad.h"
#include "Painter.h"
#include "Template.h"

XW_COMPONENT(KitTiles)
static const Templates::Tag s_tiles("Tiles", "KitTiles");

void KitTiles::Created() {
    m_image = KitQuad::LoadAsset(texture);
    if (m_image) m_image->SetFilter(Image::Nearest);
}

static bool Moves(int tile, const std::vector<int>& moving) {
    return moving.size() == 2 && tile >= moving[0] && tile < moving[0] + 3 * moving[1];
}
static int Turn(int tile, const std::vector<int>& moving, int picture) {
    return moving[0] + (tile - moving[0]) % moving[1] + picture * moving[1];
}

// Returns the current picture of a swaying tile: 1 is bent by a gust of wind, 2 swings back. It depends only on time
// and position, so all tiles at the same place move together.
static int Gust(int row, int column) {
    const float now = float(std::fmod(Time::Game(), 2000 * std::numbers::pi)), x = float(column), y = float(row);
    const float own = float(std::abs(row * 7 + column * 3) % 5) / 5;  // gives gusts an irregular front
    const float wind =
        std::sin(now * 2 - x * 0.4f - y * 0.2f) + 0.6f * std::sin(now * 0.7f - x * 0.1f + y * 0.5f) - 0.6f * own;
    return wind > 0.6f ? 1 : wind < -1.4f ? 2 : 0;
}

void KitTiles::Draw(Painter& painter) {
    if (!m_image || columns <= 0) return;
    const Size sheet = m_image->GetSize(), screen = Canvas::Get().GetSize();
    const int across = std::max(1, sheet.width / pixels);
    const float width = float(pixels) / float(sheet.width), height = float(pixels) / float(sheet.height);
    // Omits the very edge of a tile. If it is exactly at the centre of a screen pixel, that pixel would show the
    // neighbouring tile of the texture.
    constexpr float EDGE_INSET = 1 / 64.0f;  // in pixels of the texture
    const float x = EDGE_INSET / float(sheet.width), y = EDGE_INSET / float(sheet.height);
    const int flow = int(std::fmod(Time::Game() * 8, 3));
    const Vec3 place = GetObject().GetLocalPosition();
    const auto draw = [&](int row, int column) {
        int cell = cells[size_t(row * columns + column)];
        if (cell < 0) return;
        if (Moves(cell, flowing)) cell = Turn(cell, flowing, flow);
        if (Moves(cell, swaying)) cell = Turn(cell, swaying, Gust(row - int(place.y), column + int(place.x)));
        painter.Quad(m_image, {float(column), float(-1 - row), 1, 1},
                     {float(cell % across) * width + x, 1 - float(cell / across + 1) * height + y, width - 2 * x,
                      height - 2 * y},
                     color);
    };
    // Maps are much larger than the screen. Unless a map is rotated, only its visible part is drawn.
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
