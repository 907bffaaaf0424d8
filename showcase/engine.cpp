// Aids for developers. Each component tries out one feature of the engine.
#include "KitLabel.h"
#include "KitMotion.h"
#include "KitTexture.h"
#include "KitWrap.h"
#include "Log.h"
#include "SampleBattle.h"
#include "Show.h"
#include "Showcase.h"
#include "Texts.h"
#include "Touch.h"
#include "XwFileUtils.h"
#include "XwParabolaMove.h"
#include "tile_map.h"

// Draws which tiles of the first town's map are walkable.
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

// Draws a black picture with a hole.
class TextureTest : public Component {
public:
    static Pixels SetPixelByRect(Size size, Rect rect) {  // rect.y is the upper edge, counted from below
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

// Logs the name of the object that was tapped.
class RaycastTest : public Component {
protected:
    void Update() override {
        if (!Touch::WentDown()) return;
        if (const Ref<KitBox> hit = Touch::FindAt(Touch::GetPosition()))
            Log::Info("click object name is " + hit->GetObject().GetName());
    }
    XW_TEMPLATE(RaycastTest, Component)
};

// A long list of numbers, with five in each row.
class XwEndlessScrollViewTest : public Component {
protected:
    void Created() override {
        m_uiWrapContentCS->SetRange(-24, 0);
        m_uiWrapContentCS->onRow = [](Object& row, int, int realIndex) {
            std::string numbers;
            for (int i = 0; i < 5; ++i) numbers += Format("{0}, ", 1 - 5 * realIndex + i);
            row.Get<KitLabel>()->SetText(numbers);
        };
    }
    Ref<KitWrap> m_uiWrapContentCS;
    XW_TEMPLATE(XwEndlessScrollViewTest, Component, m_uiWrapContentCS)
};

// Moves an object along an arc.
class XwParabolaMoveTest : public Component {
protected:
    void Started() override {
        const Vec3 from = GetObject().GetPosition();
        XwParabolaMove::Create(GetObject(), from, from + Vec3(5, 0, 0), speed, hight);
    }
    float speed = 1, hight = 2;
    XW_TEMPLATE(XwParabolaMoveTest, Component, speed, hight)
};

// Five paths of an effect: forwards and backwards, each nearer to the camera and farther away, and straight up and
// down.
class XwCurveMoveTest : public Component {
protected:
    void Started() override {
        const Vec3 from = GetObject().GetPosition();
        for (const Vec3 way : {Vec3(1.94f, 0, 3), Vec3(1.94f, 0, -3), Vec3(-1.94f, 0, 3), Vec3(-1.94f, 0, -3), Vec3()})
            Fly(from, from + way);
    }
    void Fly(Vec3 from, Vec3 to) const {
        const float ahead = to.x > from.x ? 1 : -1, deep = to.z > from.z ? 1 : -1;
        const Ref<Object> effect = Make("Effects/Common/Shot_5", GetObject().GetParent());
        effect->SetPosition(from);
        KitMotion::Path(effect,
                        {{(to.x - from.x) * ahead / 2, 1.5f, from.z - 3 * deep},
                         {to.x + 3 * ahead, from.y + 2.5f, from.z},
                         {to.x + 1.5f * ahead, from.y + 4, to.z - deep},
                         {to.x, from.y + 6, to.z},
                         {to.x - 1.5f * ahead, from.y + 3.5f, to.z},
                         to},
                        1.5f);
    }
    XW_TEMPLATE(XwCurveMoveTest, Component)
};

XW_COMPONENT(PixelMapTest)
XW_COMPONENT(TextureTest)
XW_COMPONENT(RaycastTest)
XW_COMPONENT(XwEndlessScrollViewTest)
XW_COMPONENT(XwParabolaMoveTest)
XW_COMPONENT(XwCurveMoveTest)

SHOWCASE("aids", "tests of the engine: walkable tiles, a painted texture, an endless list, taps") {
    show.Window("Showcase/Aids");
}
SHOWCASE("aids-flights", "tests of the engine: flying objects, and an effect in five variants") {
    Make("Showcase/Flights", SampleStage());
}
