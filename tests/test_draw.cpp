// Drawing, checked by reading pixels from a hidden canvas. Needs no display.
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "Canvas.h"
#include "Engine.h"
#include "Fade.h"
#include "KitPanel.h"
#include "KitSprite.h"
#include "KitTiles.h"
#include "Painter.h"
#include "Shape.h"
#include "Space3D.h"
#include "Template.h"
#include "Test.h"
#include "TestLog.h"
#include "TestWindow.h"
#include "TextLayout.h"
#include "Utf.h"

namespace {

constexpr uint32_t BLACK = 0x000000, WHITE = 0xFFFFFF, RED = 0xFF0000, GREEN = 0x00FF00, BLUE = 0x0000FF;

class TestCanvas {
public:
    explicit TestCanvas(Size size = {64, 64}) {
        CHECK(Canvas::Get().Open({.kind = Canvas::Hidden, .size = size}));
        Canvas::Get().Begin();
    }
    ~TestCanvas() { Canvas::Get().Close(); }
    void Next() {
        Canvas::Get().Begin();
        m_pixels = {};
    }
    // The colour of a pixel as 0xRRGGBB; (0, 0) is the lower left corner.
    uint32_t At(int x, int y) {
        if (m_pixels.rgba.empty()) m_pixels = Canvas::Get().ReadPixels();
        const uint8_t* p = m_pixels.At(x, m_pixels.size.height - 1 - y);
        return uint32_t(p[0]) << 16 | uint32_t(p[1]) << 8 | p[2];
    }
    bool IsAbout(int x, int y, uint32_t color) {
        const uint32_t seen = At(x, y);
        for (int shift : {0, 8, 16})
            if (std::abs(int(seen >> shift & 255) - int(color >> shift & 255)) > 3) return false;
        return true;
    }
    int Count(uint32_t color) {
        At(0, 0);
        int count = 0;
        for (int y = 0; y < m_pixels.size.height; ++y)
            for (int x = 0; x < m_pixels.size.width; ++x) count += At(x, y) == color;
        return count;
    }

private:
    Pixels m_pixels;
};

// An image from colours 0xAARRGGBB, row by row from the top.
Pixels MakePixels(int width, const std::vector<uint32_t>& colors) {
    Pixels pixels{{width, int(colors.size()) / width}, {}};
    for (uint32_t c : colors)
        pixels.rgba.insert(pixels.rgba.end(), {uint8_t(c >> 16), uint8_t(c >> 8), uint8_t(c), uint8_t(c >> 24)});
    return pixels;
}
// 2x2 pixels: red and green above, blue and white below.
Pixels MakeFourPixels() { return MakePixels(2, {0xFFFF0000, 0xFF00FF00, 0xFF0000FF, 0xFFFFFFFF}); }

}  // namespace

TEST("Quads snap to whole pixels, rotate with their frame and are clipped") {
    TestCanvas drawn;
    const ImagePtr four = Image::FromPixels(MakeFourPixels(), Image::Nearest);
    const Shape shape{.rect = {-2, -2, 4, 4}};
    shape.Draw({{1, 0}, {0, 1}, {10.4f, 10.4f}}, four);
    shape.Draw({{0, 1}, {-1, 0}, {30, 10}}, four);  // a quarter turn to the left
    Canvas::Get().SetClip({50, 8, 2, 2});
    FillRect({}, {40, 0, 20, 20}, Color::Rgb(WHITE));
    Canvas::Get().SetClip({0, 0, -1, -1});
    CHECK_EQ(drawn.At(8, 11), RED);
    CHECK_EQ(drawn.At(11, 11), GREEN);
    CHECK_EQ(drawn.At(8, 8), BLUE);
    CHECK_EQ(drawn.At(12, 11), BLACK);
    CHECK_EQ(drawn.At(28, 8), RED);
    CHECK_EQ(drawn.At(31, 8), BLUE);
    CHECK_EQ(drawn.At(28, 11), GREEN);
    CHECK_EQ(drawn.Count(WHITE), 4 + 4 + 4);
}

TEST("A faded region fades evenly towards its soft sides, whatever the size of a shape") {
    TestCanvas drawn;
    SetFade({0, 0, 40, 40}, {.low = 20, .right = 10});
    FillRect({}, {0, 0, 60, 60}, Color::Rgb(WHITE));
    SetFade({}, {});
    FillRect({}, {50, 0, 10, 10}, Color::Rgb(WHITE));
    CHECK(drawn.IsAbout(10, 39, WHITE) && drawn.IsAbout(10, 22, WHITE));
    CHECK(drawn.IsAbout(10, 10, 0x868686) && drawn.IsAbout(10, 5, 0x464646));
    CHECK(drawn.IsAbout(35, 30, 0x737373));
    CHECK_EQ(drawn.At(45, 30), BLACK);
    CHECK_EQ(drawn.At(55, 5), WHITE);
}

TEST("Half-transparent colours blend the same directly and through a render target") {
    TestCanvas drawn;
    const ImagePtr target = Image::Target({10, 10});
    Canvas& canvas = Canvas::Get();
    const auto mix = [](Affine frame) {
        FillRect(frame, {0, 0, 10, 10}, {1, 0, 0, 0.5f});
        FillRect(frame, {5, 0, 5, 10}, {0, 0, 1, 0.5f});
    };
    canvas.SetTarget(target);
    canvas.Clear({0, 0, 0, 0});
    CHECK(canvas.GetSize() == Size{10, 10});
    mix({});
    canvas.SetTarget({});
    FillRect({}, {0, 0, 64, 64}, Color::Rgb(0x808080));
    mix({});
    Shape{.rect = {20, 0, 10, 10}}.Draw({}, target);
    Shape{.rect = {40, 0, 10, 10}, .color = {0.5f, 0, 0, 1}, .blend = Canvas::Additive}.Draw({}, Image::WhitePixel());
    for (int x : {2, 7}) CHECK_EQ(drawn.IsAbout(x + 20, 5, drawn.At(x, 5)), true, x);
    CHECK(drawn.IsAbout(2, 5, 0xC04040));
    CHECK(drawn.IsAbout(45, 5, 0xFF8080));
}

TEST("Gray, white and hue variants of images are cached, and colours above 1 saturate") {
    TestCanvas drawn;
    const ImagePtr image = Image::FromPixels(MakePixels(1, {0xFF804000}), Image::Nearest);
    int x = 0;
    const auto show = [&](const ImagePtr& i, Color color = {}) {
        Shape{.rect = {float(x++ * 8), 0, 8, 8}, .color = color}.Draw({}, i);
    };
    show(image->With(Image::Gray));
    show(image->With(Image::White));
    show(image->With(Image::Hue, 120));
    show(image->With(Image::Hue, 360));
    show(image, {1.5f, 1.5f, 1.5f, 1});
    show(image, {20, 20, 20, 1});
    x = 0;
    for (uint32_t color : {0x4C4C4Cu, WHITE, 0x008040u, 0x804000u, 0xC06000u, WHITE})
        CHECK_EQ(drawn.IsAbout(x++ * 8 + 4, 4, color), true, x);
    CHECK(image->With(Image::Gray) == image->With(Image::Gray));
    // Updating an image also updates its variants.
    image->Update(MakePixels(1, {0xFF0000FF}));
    drawn.Next();
    Shape{.rect = {0, 0, 8, 8}}.Draw({}, image->With(Image::Hue, 120));
    CHECK(drawn.IsAbout(4, 4, RED));
}

TEST("Shapes can be sliced, tiled, or filled in part") {
    TestCanvas drawn({200, 40});
    // A red border, 1 pixel wide, around a column of white and one of blue.
    const ImagePtr frame = Image::FromPixels(
        MakePixels(4, {0xFFFF0000, 0xFFFF0000, 0xFFFF0000, 0xFFFF0000, 0xFFFF0000, 0xFFFFFFFF, 0xFF0000FF, 0xFFFF0000,
                       0xFFFF0000, 0xFFFFFFFF, 0xFF0000FF, 0xFFFF0000, 0xFFFF0000, 0xFFFF0000, 0xFFFF0000, 0xFFFF0000}),
        Image::Nearest);
    const auto draw = [&](float x, Shape shape, const ImagePtr& image) {
        shape.rect = {x, 0, 20, 20};
        shape.border = {1, 1, 1, 1};
        shape.Draw({}, image);
    };
    draw(0, {.kind = Shape::Sliced}, frame);
    CHECK_EQ(drawn.Count(RED), 20 * 4 - 4);
    CHECK(drawn.At(9, 10) == WHITE && drawn.At(10, 10) == BLUE);
    drawn.Next();
    draw(0, {.kind = Shape::Tiled}, frame);  // repeats only the area inside the border
    CHECK_EQ(drawn.Count(WHITE), 200);
    CHECK(drawn.At(0, 0) == WHITE && drawn.At(1, 0) == BLUE && drawn.At(2, 0) == WHITE);
    struct Row {
        Shape::Fill fill;
        float amount;
        bool invert;
        int count;
        Vec2 seen, unseen;
    };
    for (const Row& r : {Row{Shape::Horizontal, 0.25f, false, 100, {2, 10}, {7, 10}},
                         {Shape::Horizontal, 0.25f, true, 100, {17, 10}, {12, 10}},
                         {Shape::Vertical, 0.5f, false, 200, {10, 2}, {10, 12}},
                         {Shape::Radial90, 0.5f, false, 200, {2, 17}, {17, 2}},
                         {Shape::Radial180, 0.5f, false, 200, {2, 10}, {17, 10}},
                         {Shape::Radial360, 0.25f, false, 100, {17, 17}, {2, 2}},
                         {Shape::Radial360, 0.75f, true, 300, {2, 2}, {17, 17}},
                         {Shape::Radial360, 2, false, 400, {2, 2}, {30, 30}},
                         {Shape::Radial360, 0, false, 0, {30, 30}, {2, 2}}}) {
        drawn.Next();
        draw(0, {.kind = Shape::Filled, .fill = r.fill, .amount = r.amount, .invert = r.invert}, Image::WhitePixel());
        CHECK_EQ(std::abs(drawn.Count(WHITE) - r.count) <= 10, true, drawn.Count(WHITE));
        CHECK_EQ(drawn.At(int(r.unseen.x), int(r.unseen.y)), BLACK, int(r.fill));
        if (r.count > 0) CHECK_EQ(drawn.At(int(r.seen.x), int(r.seen.y)), WHITE, int(r.fill));
    }
}

TEST("Icons, items and portraits stay sharp at every size that windows use") {
    const struct {
        const char *atlas, *name;
        float size, scale;  // of the sprite in pixels; of the slot that contains it
    } rows[] = {{"Common", "coin", 40, 1},
                {"Common", "coin", 28, 1},
                {"Common", "hp", 30, 1},
                {"Common", "question", 48, 1},
                {"Common", "hud_bag", 44, 1},
                {"Signs", "element_type_1", 30, 1},
                {"Common", "slot_3", 96, 0.8f},
                {"ItemAtlas_01", "100000001", 64, 1},
                {"ItemAtlas_01", "100000001", 64, 0.8f},
                {"ItemAtlas_01", "100000001", 28, 1},
                {"CharacterPortrait_01_Atlas", "Npc_Ji", 64, 1},
                {"CharacterPortrait_01_Atlas", "VNP_Monster_1011_00", 42, 1}};
    TestCanvas drawn({1280, 720});
    for (const auto& row : rows) {
        drawn.Next();
        KitSprite& sprite = Object::Create("Sprite").Add<KitSprite>();
        sprite.SetSprite(row.atlas, row.name);
        sprite.SetSize(row.size, row.size);
        Painter painter;
        painter.frame = {{row.scale, 0}, {0, row.scale}, {100.3f, 100.7f}};
        sprite.DrawWith(painter);
        std::set<uint32_t> colours;  // a blurred sprite has hundreds
        int covered = 0;
        for (int y = 40; y < 160; ++y)
            for (int x = 40; x < 160; ++x) {
                colours.insert(drawn.At(x, y));
                covered += drawn.At(x, y) != BLACK;
            }
        CHECK(covered > 200);
        CHECK(colours.size() < 50);
    }
    Engine::Reset();
}

TEST("Nothing is seen of a panel that has faded out") {
    TestCanvas drawn;
    TestWindow w(R"(<Panel name="P"><Sprite sprite="Common/white" size="2000 2000"/></Panel>)");
    for (const auto& [alpha, color] : {std::pair(1.0f, WHITE), {0.01f, BLACK}}) {
        w.Get<KitPanel>("P").SetAlpha(alpha);
        drawn.Next();
        w.Frames();
        CHECK_EQ(drawn.Count(color), 64 * 64);
    }
}

TEST("Ground tiles don't show pixels of their neighbours on the texture sheet") {
    TestCanvas drawn({64, 160});
    Templates::Add("Tried/Ground", "<Tiles texture='Tiles/world' cells='0,6,12,18'/>");
    const Ref<KitTiles> ground = Make("Tried/Ground")->Get<KitTiles>();
    const auto colours = [&](float x, float y) {
        drawn.Next();
        Painter painter;
        painter.frame = {{30, 0}, {0, 30}, {x, y}};
        ground->DrawWith(painter);
        std::set<uint32_t> seen;
        for (int i = 0; i < 64 * 160; ++i) seen.insert(drawn.At(i % 64, i / 64));
        return seen;
    };
    CHECK(colours(8, 128).size() > 2);
    CHECK(colours(7.5f, 127.5f) == colours(8, 128));  // tile borders at half pixels
    Engine::Reset();
}

TEST("Texture coordinates beyond 0 and 1 repeat the image or clamp to its edge pixels") {
    TestCanvas drawn;
    const ImagePtr four = Image::FromPixels(MakeFourPixels(), Image::Nearest);
    const Shape twice{.rect = {0, 0, 8, 8}, .uv = {0.5f, 0, 2, 2}};  // starts at the middle: right half, left half, ...
    four->SetEdge(Image::Repeat);
    twice.Draw({}, four);
    CHECK(drawn.At(0, 0) == WHITE && drawn.At(2, 0) == BLUE && drawn.At(4, 0) == WHITE && drawn.At(0, 7) == GREEN &&
          drawn.At(0, 4) == WHITE);
    drawn.Next();
    four->SetEdge(Image::Clamp);
    twice.Draw({}, four);
    CHECK(drawn.At(0, 0) == WHITE && drawn.At(7, 0) == WHITE && drawn.At(0, 7) == GREEN);
}

TEST("Texture pages reuse freed space without changing what was drawn from it before") {
    TestCanvas drawn;
    const auto make = [](uint32_t color) {
        return Image::FromPixels(MakePixels(600, std::vector<uint32_t>(600 * 600, 0xFF000000 | color)));
    };
    for (int i = 0; i < 40; ++i) {
        const uint32_t color = i % 2 ? RED : BLUE;
        Shape{.rect = {float(i), 0, 1, 1}}.Draw({}, make(color));
    }
    for (int i = 0; i < 40; ++i) CHECK_EQ(drawn.At(i, 0), i % 2 ? RED : BLUE, i);
    Canvas::Get().Present();
    CHECK_EQ(Canvas::Get().GetCounts().pages, 1);
    std::vector<ImagePtr> many;
    for (int i = 0; i < 10; ++i) {
        many.push_back(make(GREEN));
        Shape{.rect = {0, 0, 1, 1}}.Draw({}, many.back());
    }
    Canvas::Get().Present();
    CHECK_EQ(Canvas::Get().GetCounts().pages, 2);
}

TEST("Missing, broken and oversized pictures show a placeholder and log one line with their name") {
    const auto folder = std::filesystem::temp_directory_path() / ("bellwild_pictures_" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    const std::string good = folder / "good.png", broken = folder / "broken.png", missing = folder / "missing.png";
    CHECK(MakeFourPixels().SavePng(good));
    std::ifstream file(good, std::ios::binary);
    std::string bytes{std::istreambuf_iterator<char>(file), {}};
    std::ofstream(broken, std::ios::binary) << bytes.substr(0, bytes.size() / 2);
    std::string huge = bytes;
    huge[16] = 1;  // 16 million pixels wide
    {
        TestLog log;
        CHECK(Image::Load(good)->GetSize() == Size{2, 2});  // works without a canvas
        TestCanvas drawn;
        const ImagePtr fine = Image::Load(good, Image::Nearest);
        for (const std::string& same : {good, folder.string() + "/.//good.png"})
            CHECK(Image::Load(same, Image::Nearest) == fine, same);
        for (int i = 0; i < 2; ++i) {
            int x = 0;
            for (const ImagePtr& image :
                 {fine, Image::Load(broken, Image::Nearest), Image::Load(missing), Image::FromBytes(huge, "huge"),
                  Image::FromBytes("GIF89a", "other"), ImagePtr()})
                Shape{.rect = {float(x++ * 8), 0, 8, 8}}.Draw({}, image);
            if (i == 0) {
                const Strings lines = log.Take();
                CHECK_EQ(lines.size(), 4u, lines);
                CHECK(lines.size() == 4 && lines[0].find(missing) != std::string::npos);
            }
        }
        CHECK_EQ(drawn.At(1, 7), RED);
        for (int x : {8, 16, 24, 32}) CHECK_EQ(drawn.At(x + 1, 1) != BLACK, true, x);
        CHECK_EQ(drawn.At(41, 1), BLACK);
        // Images that are still referenced survive closing and reopening the canvas.
        Canvas::Get().Close();
        Canvas::Get().Open({.kind = Canvas::Hidden, .size = {64, 64}});
        drawn.Next();
        Shape{.rect = {0, 0, 8, 8}}.Draw({}, fine);
        CHECK_EQ(drawn.At(1, 7), RED);
    }
    std::filesystem::remove_all(folder);
}

TEST("3D quads are sorted by order, then by distance; quads behind the camera are dropped") {
    TestCanvas drawn;
    Space3D space({.frame = Frame::Make({0, 0, -5}, {}, {1, 1, 1}), .fieldOfView = 90, .pixels = {0, 0, 64, 64}});
    const ImagePtr white = Image::WhitePixel();
    const auto add = [&](float z, uint32_t color, int order) {
        space.Quad(white, Frame::Make({0, 0, z}, {}, {1, 1, 1}), {-1, -1, 2, 2}, {0, 0, 1, 1}, Color::Rgb(color),
                   order);
    };
    add(0, GREEN, 0);
    add(5, RED, 0);
    add(-3, BLUE, -1);
    add(-6, WHITE, 5);
    // A floor that passes below the camera and continues far behind it.
    space.Quad(white, {{-50, -2, -60}, {50, -2, -60}, {50, -2, 60}, {-50, -2, 60}}, {0, 0, 1, 1}, Color::Rgb(0x00FFFF),
               -9);
    space.Draw();
    CHECK_EQ(drawn.At(32, 32), GREEN);
    CHECK_EQ(drawn.At(32, 44), BLUE);  // nearest and largest, but drawn first because of its lower order
    CHECK_EQ(drawn.At(0, 0), 0x00FFFFu);
    CHECK_EQ(drawn.At(63, 29), 0x00FFFFu);
    CHECK_EQ(drawn.At(5, 40), BLACK);
    CHECK_EQ(drawn.Count(WHITE), 0);
    const Vec3 seen = space.ToPixels({1, 1, 0});
    CHECK(seen == Vec3(32 + 6.4f, 32 + 6.4f, 5));
}

TEST("Texts can show only their first letters, and many labels are one batch") {
    TestCanvas drawn({640, 360});
    const auto layout = TextLayout::Make("[ff0000]中中[-]中中", {.size = 40});
    layout->Draw({}, {0, 0}, {.color = Color::Rgb(GREEN), .visible = 3});
    CHECK(drawn.Count(RED) > 50);
    CHECK(drawn.Count(GREEN) > 25);
    int beyond = 0;
    for (int y = 0; y < 40; ++y)
        for (int x = 120; x < 160; ++x) beyond += drawn.At(x, y) != BLACK;
    CHECK_EQ(beyond, 0);
    drawn.Next();
    std::vector<std::shared_ptr<const TextLayout>> labels;
    for (int i = 0; i < 100; ++i) {
        FillRect({}, {float(i % 10) * 60, float(i / 10) * 30, 50, 28}, Color::Rgb(BLUE));
        labels.push_back(TextLayout::Make(std::to_string(i), {.size = 20}));
        labels.back()->Draw({}, {float(i % 10) * 60, float(i / 10) * 30}, {.effect = TextLook::Outline});
    }
    Canvas::Get().Present();
    CHECK_EQ(Canvas::Get().GetCounts().batches, 1);
}

TEST("Letters are sharp and don't touch at any size that windows use") {
    constexpr Size SIZE{320, 80};
    TestCanvas canvas(SIZE);
    for (const float scale : {0.8f, 1.0f, 1366 / 1280.0f, 1.5f, 2.0f})
        for (const int size : {18, 20, 22, 24, 32}) {
            const std::string where = test::Show(size) + " at " + test::Show(scale);
            const auto layout = TextLayout::Make("0000", {.size = size});
            // Letters are rendered at exactly the shown size once their scale hasn't changed for three frames.
            for (int frame = 0; frame < 4; ++frame) {
                canvas.Next();
                layout->Draw({{scale, 0}, {0, scale}, {}}, {10, 4}, {});
            }
            CHECK_EQ(canvas.Count(BLACK) + canvas.Count(WHITE), SIZE.width * SIZE.height, where);
            int letters = 0;
            for (int x = 0, was = 0, is; x < SIZE.width; ++x, was = is) {
                is = 0;
                for (int y = 0; y < SIZE.height; ++y) is |= canvas.At(x, y) == WHITE;
                letters += is && !was;
            }
            CHECK_EQ(letters, 4, where);
        }
}

TEST("European letters are narrow, and those with diacritics look like the plain ones with something added") {
    TestCanvas canvas({80, 80});
    const std::u32string letters = U"äöüÄÖÜéèêñçşğőžåąęșțøđľơậєґѐ", plain = U"aouAOUeeencsgozaaestodloaсге";
    const auto draw = [&](char32_t c, int size) {
        const auto layout = TextLayout::Make(Utf::Encode({c}), {.size = size});
        for (int frame = 0; frame < 4; ++frame) {
            canvas.Next();
            layout->Draw({}, {20, 20}, {});
        }
        return layout->size.width;
    };
    for (const int size : {18, 20, 22, 24, 26, 28, 30, 32, 36}) {
        for (const char32_t c : {U'ß', U'г', U'ι'}) CHECK(draw(c, size) <= size * 3 / 4, Utf::Encode({c}));
        for (size_t i = 0; i < letters.size(); ++i) {
            const std::string where = Utf::Encode({letters[i]}) + " at " + test::Show(size);
            const int plainWidth = draw(plain[i], size);
            std::vector<std::pair<int, int>> ink;
            for (int y = 0; y < 80; ++y)
                for (int x = 0; x < 80; ++x)
                    if (canvas.At(x, y) == WHITE) ink.push_back({x, y});
            const int width = draw(letters[i], size);
            CHECK(width >= plainWidth && width <= plainWidth + size / 3, where);
            const auto isMissing = [&](const auto& dot) { return canvas.At(dot.first, dot.second) != WHITE; };
            // Strokes are less bold next to the diacritic. A wider letter is shifted.
            CHECK(width > plainWidth || std::ranges::count_if(ink, isMissing) <= int(ink.size()) / 8, where);
            CHECK(canvas.Count(WHITE) > int(ink.size()), where);
        }
    }
}

TEST("Letters are equally bold when their scales differ by a rounding error") {
    TestCanvas canvas({64, 64});
    const auto ink = [&](float scale) {
        const auto layout = TextLayout::Make("中", {.size = 24});
        for (int frame = 0; frame < 4; ++frame) {
            canvas.Next();
            layout->Draw({{scale, 0}, {0, scale}, {}}, {10, 4}, {});
        }
        return canvas.Count(WHITE);
    };
    CHECK_EQ(ink(0.999f * 0.75f), ink(0.75f));
}

TEST("Without a display, opening a window logs what to do, and drawing is a no-op") {
    const char* const before = getenv("SDL_VIDEODRIVER");
    const std::string kept = before ? before : "";
    setenv("SDL_VIDEODRIVER", "x11", 1);
    const char* const display = getenv("DISPLAY");
    const std::string keptDisplay = display ? display : "";
    setenv("DISPLAY", ":9876", 1);
    TestLog log;
    Canvas& canvas = Canvas::Get();
    CHECK(!canvas.Open({.kind = Canvas::Window}));
    const Strings lines = log.Take();
    CHECK(lines.size() == 1 && lines[0].find("Start the game from a desktop session") != std::string::npos);
    before ? setenv("SDL_VIDEODRIVER", kept.c_str(), 1) : unsetenv("SDL_VIDEODRIVER");
    display ? setenv("DISPLAY", keptDisplay.c_str(), 1) : unsetenv("DISPLAY");
    canvas.Begin();
    FillRect({}, {0, 0, 10, 10}, {});
    canvas.Present();
    CHECK(canvas.GetSize() == Size{1280, 720});
    CHECK(!canvas.SavePicture("/nowhere.png"));
}
