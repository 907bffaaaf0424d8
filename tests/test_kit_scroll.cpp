#include "KitWidgets.h"
#include "TestWindow.h"

namespace {

// Five rows of 100 units in a visible region of 300.
constexpr const char* LIST = R"(<Scroll at="50 0" size="200 300"><Grid cell="200 100" columns="1"><Repeat count="5">
    <Node name="{n}" size="200 100"><KitBox/></Node></Repeat></Grid></Scroll>)";

struct List : TestWindow {
    explicit List(const std::string& content = LIST) : TestWindow(content) { Frames(); }
    KitScroll& scroll = Get<KitScroll>();
    int Top() { return int(std::lround(scroll.GetObject().GetLocalPosition().y)); }
    void CheckRegion(Vec2 at) {  // its place on the screen, which scrolling must not change
        const Rect r = scroll.GetPanel().GetClipRect();
        const Vec2 center = scroll.GetObject().GetLocalPosition().Flat() + Vec2{r.x + r.width / 2, r.y + r.height / 2};
        CHECK((center - at).Length() < 0.01f);
    }
};

}  // namespace

TEST("A list starts at its first row, follows the finger and springs back from its ends") {
    List w;
    CHECK_EQ(w.Top(), 100);  // row 0 at the upper edge, y = 150
    w.CheckRegion({50, 0});
    const int start = w.Top();
    w.Drag({0, 0}, {40, 80});  // starts on an entry; only the vertical part counts
    CHECK(w.Top() > start + 60 && w.Top() <= start + 80);
    CHECK_EQ(w.scroll.GetObject().GetLocalPosition().x, 50.0f);
    w.CheckRegion({50, 0});
    w.Drag({0, 0}, {0, -200});
    w.Frames(100);
    CHECK_EQ(w.Top(), start);
    w.Drag({0, -100}, {0, 300});
    w.Frames(100);
    CHECK_EQ(w.Top(), start + 200);
    w.CheckRegion({50, 0});
    w.scroll.ResetPosition();
    CHECK_EQ(w.Top(), start);
}

TEST("Reveal scrolls a list just as far as needed to show an entry") {
    List w;
    const int start = w.Top();
    w.scroll.Reveal(*w.scroll.GetObject().FindDeep("4"));
    CHECK_EQ(w.Top(), start + 200);
    w.scroll.Reveal(*w.scroll.GetObject().FindDeep("3"));
    CHECK_EQ(w.Top(), start + 200);
    w.scroll.Reveal(*w.scroll.GetObject().FindDeep("1"));
    CHECK_EQ(w.Top(), start + 100);
    w.Frames(30);
    CHECK_EQ(w.Top(), start + 100);
}

TEST("A flicked list glides equally far at any frame rate, and never past its end") {
    std::vector<float> ends;
    for (float seconds : {0.01f, 0.02f, 0.04f}) {
        List w(R"(<Scroll size="200 300"><Node size="200 5000"/></Scroll>)");
        Touch::Down(w.Pixel({0, 0}));
        w.Frames(1, seconds);
        for (int i = 1; i <= int(0.2f / seconds); ++i) {
            Touch::Move(w.Pixel({0, 1000 * seconds * float(i)}));  // 1000 units a second
            w.Frames(1, seconds);
        }
        Touch::Up(w.Pixel({0, 200}));
        const int before = w.Top();
        w.Frames(int(3 / seconds), seconds);
        ends.push_back(float(w.Top() - before));
    }
    CHECK_EQ(ends[0] > 200 && ends[0] < 300, true, ends);
    CHECK_EQ(std::abs(ends[0] - ends[2]) < 20, true, ends);
    List w;
    Touch::Down(w.Pixel({0, 0}));
    w.Frames();
    Touch::Move(w.Pixel({0, 100}));
    Touch::Up(w.Pixel({0, 200}));
    w.Frames(200);
    CHECK_EQ(w.Top(), 300);
}

TEST("Dragging scrolls a list, unless the entry or the list forbids it or a long press has begun") {
    List w;
    const int start = w.Top();
    KitBox& entry = w.Get<KitBox>("1");
    entry.SetDragScroll(false);
    w.Drag({0, 0}, {0, 100});
    CHECK_EQ(w.Top(), start);
    entry.SetDragScroll(true);
    w.scroll.SetEnabled(false);
    w.Drag({0, 0}, {0, 100});
    CHECK_EQ(w.Top(), start);
    w.scroll.SetEnabled(true);

    Strings heard;
    w.scroll.onDragStart = [&] { heard.push_back("start"); };
    w.scroll.onDragEnd = [&] { heard.push_back("end"); };
    Touch::Down(w.Pixel({0, 0}));
    Touch::Move(w.Pixel({0, 50}));
    w.Frames();
    entry.SetDragScroll(false);  // a long press has begun
    Touch::Move(w.Pixel({0, 150}));
    w.Frames();
    CHECK_EQ(heard, (Strings{"start", "end"}));
    Touch::Up(w.Pixel({0, 150}));
    w.Frames();
    // Destroying the entry under the finger ends the drag.
    heard.clear();
    Touch::Down(w.Pixel({0, -90}));
    Touch::Move(w.Pixel({0, -50}));
    w.Frames();
    for (int i = 0; i < 5; ++i) Destroy(w.Find(std::to_string(i)));
    w.Frames();
    CHECK_EQ(heard, (Strings{"start", "end"}));
    Touch::Up({0, 0});
    w.Frames();
}

TEST("Nested lists: vertical drags scroll the outer list, horizontal drags the inner one") {
    List w(
        R"(<Scroll size="200 300"><Grid cell="200 100" columns="1"><Repeat count="5"><Scroll name="{n}" size="200 100" across="1">
        <Node size="400 100"/></Scroll></Repeat></Grid></Scroll>)");
    const auto getLeft = [&] { return int(std::lround(w.Find("1").GetLocalPosition().x)); };
    const int start = w.Top(), left = getLeft();
    w.Drag({0, 0}, {20, 100});
    CHECK_EQ(w.Top(), start + 100);
    CHECK_EQ(getLeft(), left);
    w.Drag({0, 100}, {-100, 120});
    CHECK_EQ(w.Top(), start + 100);
    CHECK_EQ(getLeft(), left - 100);
}

TEST("A touch stops a gliding list, also on an inner list that is too short to scroll") {
    List w(
        R"(<Scroll size="200 300"><Grid cell="200 100" columns="1"><Repeat count="50"><Scroll size="200 100" across="1">
        <Node size="50 100"/></Scroll></Repeat></Grid></Scroll>)");
    Touch::Down(w.Pixel({0, -100}));
    w.Frames();
    for (int y = -100; y < 100; y += 20) {
        Touch::Move(w.Pixel({0, float(y)}));
        w.Frames();
    }
    Touch::Up(w.Pixel({0, 100}));
    w.Frames(5);
    const int gliding = w.Top();
    w.Frames();
    CHECK(w.Top() > gliding);
    Touch::Down(w.Pixel({0, 0}));
    w.Frames();
    const int held = w.Top();
    w.Frames(10);
    CHECK_EQ(w.Top(), held);
    Touch::Up(w.Pixel({0, 0}));
    w.Frames();
}

TEST("A refilled list keeps its position if it is still long enough; one that fits can't be scrolled") {
    List w;
    auto& grid = w.Get<KitGrid>();
    const int start = w.Top();
    w.scroll.SetProgress(1);
    CHECK_EQ(w.Top(), start + 200);
    CHECK_EQ(w.scroll.GetProgress(), 1.0f);
    Destroy(w.Find("4"));
    grid.Layout();
    w.Frames();
    CHECK_EQ(w.Top(), start + 100);
    Destroy(w.Find("3"));
    Destroy(w.Find("2"));
    grid.Layout();
    w.Frames();
    CHECK_EQ(w.Top(), start);
    CHECK_EQ(w.scroll.GetShare(), 1.0f);
    w.Drag({0, 100}, {0, 0});
    CHECK_EQ(w.Top(), start);
}

TEST("A refilled list keeps its position, even with nested layouts or if it was empty in between") {
    List w(
        R"(<Scroll size="200 300"><Grid name="Rows" cell="200 100" columns="1"/></Scroll><Node name="Row" size="200 100">
        <Grid name="Parts" cell="50 50"/><Row><Sprite size="40 40"/></Row></Node><Sprite name="Part" size="40 40"/>)");
    const std::vector<int> rows(9);
    const Ref<Object> row = w.Find("Row"), part = w.Find("Part");
    const auto fill = [&] {
        w.Get<KitGrid>("Rows").Fill<KitGrid>(
            row, rows, [&](KitGrid& parts, int) { parts.Fill<Object>(part, rows, [](Object&, int) {}); });
        w.Frames();
    };
    fill();
    w.scroll.SetProgress(0.5f);
    const int middle = w.Top();
    fill();
    CHECK_EQ(w.Top(), middle);
    w.Get<KitGrid>("Rows").DestroyChildren();
    w.Frames(3);
    fill();
    CHECK_EQ(w.Top(), middle);
}

TEST("A list at its start stays there when its content grows or is pressed") {
    List w(
        R"(<Scroll size="200 300"><Button name="First" size="200 100"/><Label at="0 -100" text="" size="180 0"/></Scroll>)");
    CHECK_EQ(w.Top(), 100);
    w.Get<KitLabel>().SetText(
        "a text that comes with a late reply and needs some lines, and some more of them than one");
    KitTweenScale::Start(w.Find("First"), {0.2f, 0.2f}, {1, 1}, 0.1f);
    w.Frames(10);
    CHECK_EQ(w.Top(), 100);
    Touch::Down(w.Pixel({0, 100}));
    w.Frames(2);
    CHECK(w.Find("First").GetLocalScale().x < 1);
    CHECK_EQ(w.Top(), 100);
    Touch::Up(w.Pixel({0, 100}));
    w.Frames();
    w.Get<KitWidget>("First").SetHeight(900);
    w.Frames();
    w.scroll.SetProgress(0.5f);
    const int middle = w.Top();
    w.Get<KitWidget>("First").SetHeight(910);
    w.Frames(2);
    CHECK_EQ(w.Top(), middle);
}

TEST("A list in a scaled-down window follows the finger exactly") {
    List w(std::string("<Node name='Small' scale='0.5'>") + LIST + "</Node>");
    const int start = w.Top();
    w.Drag({0, 0}, {0, 50});
    CHECK(std::abs(w.Top() - start - 100) < 25);
}

TEST("Springs end exactly at their target, replace older ones and keep a list's visible region in place") {
    for (float strength : {8.0f, 13.0f, 1300.0f})
        for (float seconds : {0.01f, 0.1f, 0.25f}) {
            List w;
            Object& panel = w.scroll.GetObject();
            KitSpring::Start(panel, {0, 9, 0}, strength);
            KitSpring::Start(panel, {-12, 30, 0}, strength);
            w.Frames(int(2 / seconds), seconds);
            CHECK_EQ(panel.GetLocalPosition(), Vec3(-12, 30, 0), strength);
            CHECK(!panel.Get<KitSpring>());
            w.CheckRegion({50, 0});
        }
    KitSpring::Start({}, {});
    KitSpring::Stop({});
}

TEST("Centring reports the page at once; releasing a drag centres the nearest page") {
    List w(
        R"(<Scroll size="400 300" across="1"><Grid cell="400 100"><KitCenterOnChild/><Repeat count="4"><Node name="{n}" size="400 300"/></Repeat></Grid></Scroll>)");
    auto& pages = w.Get<KitCenterOnChild>();
    CHECK(!pages.GetCenteredObject());
    Strings heard;
    pages.onCenter = [&](Object& page) { heard.push_back(page.GetName()); };
    pages.CenterOn({});
    CHECK_EQ(heard, Strings{});
    pages.CenterOn(w.Find("2"));
    CHECK_EQ(heard, Strings{"2"});
    CHECK_EQ(w.scroll.GetObject().GetLocalPosition().x, 0.0f);
    w.Frames(100);
    CHECK_EQ(w.scroll.GetObject().GetLocalPosition().x, -800.0f);
    w.Drag({100, 0}, {-130, 0});
    w.Frames(100);
    CHECK_EQ(heard, (Strings{"2", "3"}));
    CHECK_EQ(w.scroll.GetObject().GetLocalPosition().x, -1200.0f);
    w.Tap({0, 0});  // moves nothing and reports nothing
    CHECK_EQ(heard.size(), 2u);
    // A spring that the handler starts takes precedence.
    pages.onCenter = [&](Object&) { KitSpring::Start(w.scroll.GetObject(), {-7, 0, 0}); };
    pages.CenterOn(w.Find("0"));
    w.Frames(100);
    CHECK_EQ(w.scroll.GetObject().GetLocalPosition().x, -7.0f);
}

TEST("A recycling list shows any number of entries with a few rows") {
    // The rows start in reverse order, at 0, +100, +200, and are still placed one below the other.
    List w(
        R"(<Scroll size="200 300"><Node name="Rows" at="0 100"><KitWrap item="100" low="-9" high="0" m_dontResetChildPos="1"/>
        <Repeat count="4" step="0 100"><Node name="{n}" size="200 100"/></Repeat></Node></Scroll>)");
    auto& list = w.Get<KitWrap>();
    std::map<int, std::string> shown;
    int calls = 0;
    list.onRow = [&](Object& row, int index, int real) {
        CHECK_EQ(row.GetName(), std::to_string(index));
        std::erase_if(shown, [&](const auto& s) { return s.second == row.GetName(); });
        shown[real] = row.GetName();
        ++calls;
    };
    w.Frames(2);
    CHECK_EQ(calls, 4);
    const auto indices = [&] {
        std::vector<int> all;
        for (const auto& [real, name] : shown) all.insert(all.begin(), real);
        return all;
    };
    w.Frames(3);
    CHECK_EQ(calls, 4);
    w.scroll.SetProgress(0.5f);
    w.Frames();
    CHECK_EQ(indices(), (std::vector<int>{-3, -4, -5, -6}));
    w.scroll.SetProgress(1);
    w.Frames();
    CHECK_EQ(indices(), (std::vector<int>{-6, -7, -8, -9}));
    w.Drag({0, 0}, {0, 100});
    w.Frames(100);
    CHECK_EQ(w.scroll.GetProgress(), 1.0f);  // stops at the lowest index
    calls = 0;
    list.GetObject().SetActive(false);
    list.GetObject().SetActive(true);
    w.Frames();
    CHECK_EQ(calls, 4);
    list.SetRange(0, 0);  // no limit
    w.Drag({0, 0}, {0, 300});
    CHECK_EQ(indices().back(), -12);
}

TEST("A scroll bar shows the position of the list and moves it") {
    List w(std::string(LIST) +
           R"(<ScrollBar at="200 0" size="10 300"><Sprite name="Knob" ref="thumb" size="10 10"/></ScrollBar>)");
    Object& knob = w.Find("Knob");
    w.Frames();
    CHECK_EQ(w.Get<KitSprite>("Knob").GetHeight(), 180);
    CHECK_EQ(knob.GetLocalPosition().y, 60.0f);
    w.Drag({200, 60}, {200, -60});
    CHECK_EQ(w.scroll.GetProgress(), 1.0f);
    CHECK_EQ(knob.GetLocalPosition().y, -60.0f);
}
