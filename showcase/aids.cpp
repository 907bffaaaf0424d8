// Aids for developers, each trying out one thing.
#include "KitTexture.h"
#include "Log.h"
#include "Show.h"
#include "Showcase.h"
#include "Texts.h"
#include "Touch.h"
#include "XwFileUtils.h"
#include "tile_map.h"

// Where one can walk on the first town's map.
class PixelMapTest : public Component {
protected:
    void Started() override {
        const auto map = XwFileUtils::ReadPbFile<PixelMapContext>("/Xml/MapsPb/110600001.pb");
        if (!map) return;
        Log::Info(Format("Map's row={0}, col={1}", map->m_maxRow, map->m_maxCol));
        Pixels grid{{map->m_maxCol, map->m_maxRow},
                    std::vector<uint8_t>(size_t(4 * map->m_maxCol * map->m_maxRow), 255)};
        for (int row = 0; row < map->m_maxRow; ++row)
            for (int column = 0; column < map->m_maxCol; ++column) {
                const size_t tile = size_t(row * map->m_maxCol + column);
                const int kind = tile < map->m_walkableInfoList.size() ? map->m_walkableInfoList[tile].m_value : 0;
                const Color color = kind == 0   ? Color::Rgb(0x3c5a3c)
                                    : kind == 1 ? Color::Rgb(0xe8dcb0)
                                                : Color::Rgb(0x6cb4e8);
                const float parts[] = {color.r, color.g, color.b};
                std::ranges::transform(parts, grid.At(column, row), [](float part) { return uint8_t(part * 255); });
            }
        Get<KitTexture>()->SetMainTexture(Image::FromPixels(std::move(grid), Image::Nearest));
    }
    XW_TEMPLATE(PixelMapTest, Component)
};

// A black picture with a hole.
class TextureTest : public Component {
public:
    static Pixels SetPixelByRect(Size size, Rect rect) {  // its y is the upper edge, counted from below
        Pixels pixels{size, std::vector<uint8_t>(size_t(4 * size.width * size.height))};
        for (int y = 0; y < size.height; ++y)
            for (int x = 0; x < size.width; ++x) {
                const float above = float(size.height - 1 - y);
                const bool isHole = float(x) >= rect.x && float(x) <= rect.x + rect.width && above < rect.y &&
                                    above > rect.y - rect.height;
                pixels.At(x, y)[3] = isHole ? 0 : 255;
            }
        return pixels;
    }

protected:
    void Started() override {
        Get<KitTexture>()->SetMainTexture(Image::FromPixels(SetPixelByRect({320, 180}, {120, 60, 40, 20})));
    }
    XW_TEMPLATE(TextureTest, Component)
};

// Tells what a tap has met.
class RaycastTest : public Component {
protected:
    void Update() override {
        if (!Touch::WentDown()) return;
        if (const Ref<KitBox> hit = Touch::FindAt(Touch::GetPosition()))
            Log::Info("click object name is " + hit->GetObject().GetName());
    }
    XW_TEMPLATE(RaycastTest, Component)
};

XW_COMPONENT(PixelMapTest)
XW_COMPONENT(TextureTest)
XW_COMPONENT(RaycastTest)

SHOWCASE("aids", "a map's walkable tiles, a painted picture, the name of what is touched") {
    show.Window("Showcase/Aids");
}
