#include "Engine.h"
#include "Keys.h"
#include "KitArea.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitGrid.h"
#include "KitLabel.h"
#include "Template.h"
#include "Test.h"
#include "Touch.h"

namespace {

Strings s_heard;

class Walker : public Component {
protected:
    void ContactEnter(Component& area) override { s_heard.push_back("in " + area.GetObject().GetName()); }
    void ContactLeave(Component& area) override { s_heard.push_back("out " + area.GetObject().GetName()); }
    XW_TEMPLATE(Walker, Component)
};
XW_COMPONENT(Walker)

struct TouchTest {
    TouchTest() { s_heard.clear(); }
    ~TouchTest() { Engine::Reset(); }
    Strings Take() { return std::exchange(s_heard, {}); }
    void Tap(Vec2 at) {
        Touch::Down(at);
        Touch::Up(at);
        Engine::Frame(0.02f);
    }
};

Ref<Object> Window(const char* name, const char* content) {
    Templates::Add(name, std::string("<Node><KitRoot/><Camera name='Camera'>") + content + "</Camera></Node>");
    const Ref<Object> window = Make(name);
    window->SetPosition({0, 30000, 0});
    for (const auto& box : window->GetAllBelow<KitBox>())
        box->onClick = [](Object& o) { s_heard.push_back(o.GetName()); };
    return window;
}

}  // namespace

TEST("A quick second tap is ignored once the first was answered, except on boxes made for mashing") {
    TouchTest world;
    Window("Windows/Row", R"(<Node name="buy" size="50 50"><KitBox/></Node>
        <Node name="sew" at="100 0" size="50 50"><KitBox mashing="1"/></Node>)");
    const auto tapAfter = [&](float seconds, Vec2 at) {
        Engine::Frame(seconds);
        world.Tap(at);
    };
    const Vec2 buy{640, 360}, sew{740, 360};
    world.Tap(buy);
    Touch::OnRequestAnswered();
    tapAfter(0.1f, buy);
    CHECK_EQ(world.Take(), Strings{"buy"});
    // a tap on another button counts
    tapAfter(0, sew);
    Touch::OnRequestAnswered();
    tapAfter(0, sew);
    tapAfter(0, buy);
    Touch::OnRequestAnswered();
    tapAfter(0.3f, buy);
    CHECK_EQ(world.Take(), (Strings{"sew", "sew", "buy", "buy"}));
}

TEST("A double tap doesn't reach what the first tap has uncovered, but keys do") {
    TouchTest world;
    const Ref<Object> below = Window("Windows/Below", R"(<Node name="pay" size="50 50"><KitBox mashing="1"/></Node>)");
    const Vec2 middle{640, 360};
    for (const bool byKey : {false, true}) {
        const Ref<Object> above = Window("Windows/Above", R"(<Node name="agree" size="50 50"><KitBox/></Node>)");
        above->GetBelow<KitBox>()->onClick = [&](Object& o) {
            s_heard.push_back(o.GetName());
            Destroy(above);
        };
        Engine::Frame(0.3f);
        for (int tap = 0; tap < 2; ++tap)
            if (byKey) {
                Touch::Tap(middle);
                Engine::Frame(0.02f);
            } else world.Tap(middle);
        CHECK_EQ(world.Take(), (byKey ? Strings{"agree", "pay"} : Strings{"agree"}));
        Engine::Frame(0.3f);
        world.Tap(middle);
        CHECK_EQ(world.Take(), Strings{"pay"});
    }
}

TEST("A second tap at the same place reaches buttons that the first has unfolded only after a delay") {
    TouchTest world;
    Window("Windows/Below", R"(<Node name="throw" size="200 50"><KitBox/></Node>)");
    const Vec2 middle{640, 360}, beside{700, 360};
    for (const auto& [at, after, isHeard] :
         {std::tuple{middle, 0.33f, false}, {middle, 0.6f, true}, {beside, 0.33f, true}}) {
        const Ref<Object> above = Window("Windows/Above", R"(<Node name="bells" size="200 50"><KitBox/></Node>)");
        above->GetBelow<KitBox>()->onClick = [&](Object&) {
            Destroy(above);
            Touch::OnMenuOpened();
        };
        Engine::Frame(1);
        world.Tap(middle);
        Engine::Frame(after);
        world.Tap(at);
        CHECK_EQ(world.Take().size(), size_t(isHeard));
    }
}

TEST("Two quick taps or Enters don't press a button that the first has brought or relabelled") {
    TouchTest world;
    Keys::looks = {.close = "btn_close", .main = {"btn_green"}};
    const Ref<Object> below = Window("Windows/Below", R"(<Sprite size="1800 1000"><KitBox/></Sprite>
        <Button name="sell" sprite="btn_green" size="200 50"/>)");
    for (const bool byKey : {false, true})
        for (const float after : {0.33f, 0.6f}) {
            const auto press = [&] {
                byKey ? Keys::Press("Enter") : world.Tap({640, 360});
                Engine::Frame(0.02f);
            };
            const Ref<Object> above = Window("Windows/Above", R"(<Sprite size="1800 1000"><KitBox/></Sprite>
                <Button name="next" sprite="btn_green" size="200 50"><Label text="on"/></Button>)");
            above->SetPosition({0, 40000, 0});
            const auto next = above->FindDeep("next");
            next->Get<KitBox>()->onClick = [&](Object& button) {
                if (button.GetBelow<KitLabel>()->GetText() == "forget") {
                    Destroy(above);
                    s_heard.push_back("forgotten");
                } else button.GetBelow<KitLabel>()->SetText("forget");
            };
            Engine::Frame(1);
            for (int i = 0; i < 2; ++i) {
                press();
                Engine::Frame(after);
            }
            if (after < 0.5f) {
                CHECK(world.Take().empty());
                Engine::Frame(1);
                press();
                Engine::Frame(after);
            }
            CHECK_EQ(world.Take(), Strings{"forgotten"});
            press();
            CHECK_EQ(world.Take(), (after < 0.5f ? Strings() : Strings{"sell"}));
        }
}

TEST("Two quick Enters don't close the small window that the first has opened, nor press what is below") {
    TouchTest world;
    Keys::looks = {.close = "btn_close", .main = {"btn_green"}};
    const Ref<Object> below = Window("Windows/Below", R"(<Sprite size="1800 1000"><KitBox/></Sprite>
        <Button name="open" sprite="btn_green" size="200 50"/>)");
    below->FindDeep("open")->Get<KitBox>()->onClick = [](Object&) {
        const Ref<Object> small = Window("Windows/Small", R"(<Sprite size="1800 1000"><KitBox/></Sprite>)");
        small->SetPosition({0, 40000, 0});
        small->GetBelow<KitBox>()->onClick = [small](Object&) {
            Destroy(small);
            s_heard.push_back("closed");
        };
        s_heard.push_back("opened");
    };
    Engine::Frame(1);
    const auto press = [&](float after) {
        Keys::Press("Enter");
        Engine::Frame(0.02f);
        Engine::Frame(after);
    };
    for (const char* heard : {"opened", "closed"}) {
        press(0.33f);
        press(0.6f);
        CHECK_EQ(world.Take(), Strings{heard});
    }
}

TEST("Repeated taps take one row after the other while the list moves up, but press no other button there") {
    TouchTest world;
    Keys::looks = {.close = "btn_close", .main = {"btn_green"}};
    constexpr const char* TAKE = R"(<Button sprite="btn_green" size="200 50"><Label text="take"/></Button>)";
    Templates::Add("Windows/Gift", TAKE);
    const auto list = Window("Windows/Gifts", R"(<Grid columns="1" cell="200 60"/>)")->GetBelow<KitGrid>();
    Strings gifts{"first", "second", "last"};
    Ref<Object> question;
    const std::function<void()> show = [&] {
        list->Fill<Object>("Windows/Gift", gifts, [&](Object& row, const std::string& gift) {
            if (gift == "journey") row.GetBelow<KitLabel>()->SetText("go");
            row.Get<KitBox>()->onClick = [&, gift](Object&) {
                Touch::OnCollected();
                s_heard.push_back(gift);
                gifts.erase(gifts.begin());
                show();
                if (gifts.empty()) (question = Window("Windows/Question", TAKE))->SetPosition({0, 40000, 0});
            };
        });
    };
    show();
    for (int tap = 0; tap < 4; ++tap) {
        world.Tap({640, 360});
        Engine::Frame(0.33f);
    }
    CHECK_EQ(world.Take(), (Strings{"first", "second", "last"}));

    Destroy(question);
    gifts = {"forgotten", "journey"};
    show();
    for (const Strings& heard : {Strings{"forgotten"}, Strings(), Strings{"journey"}}) {
        world.Tap({640, 360});
        CHECK_EQ(world.Take(), heard);
        Engine::Frame(1.4f);
    }
}

TEST("A touch goes to what is drawn on top: by camera, panel, distance, widget, then tree order") {
    TouchTest world;
    // The middle of the screen is (640, 360); one pixel is one unit.
    const Ref<Object> low = Window("Windows/Low", R"(
        <Panel depth="1"><Node name="a" size="100 100"><KitBox/></Node><Node name="b" size="50 50"><KitBox/></Node></Panel>
        <Panel depth="0"><Node name="c" size="200 200" depth="9"><KitBox/></Node></Panel>
        <Panel depth="0" clip="300 0 40 40"><Node name="d" at="300 0" size="100 100"><KitBox/></Node></Panel>)");
    world.Tap({640, 360});
    world.Tap({640 + 40, 360});
    world.Tap({640 + 90, 360});
    world.Tap({640 + 315, 360});
    world.Tap({640 + 330, 360});
    CHECK_EQ(world.Take(), (Strings{"b", "a", "c", "d"}));
    // While a window grows at its opening, touches hit it where it is drawn.
    low->Find("Camera")->SetLocalScale(0.5f);
    world.Tap({640 + 40, 360});
    CHECK_EQ(world.Take(), Strings{"c"});
    Window("Windows/High", R"(<Node name="top" size="10 10"><KitBox/></Node>)");
    world.Tap({640, 360});
    CHECK_EQ(world.Take(), Strings{"top"});
}

TEST("A panel is above its parent panel, whatever the parent's depth, and gets the touch") {
    TouchTest world;
    Window("Windows/Popup", R"(<Panel depth="100"><Node name="sheet" size="400 400"><KitBox/></Node>
        <Panel><Node name="row" size="100 100"><KitBox/></Node></Panel></Panel>)");
    world.Tap({640, 360});
    CHECK_EQ(world.Take(), Strings{"row"});
}

TEST("A click attribute and a KitBox with a touch area make up a single touch box") {
    TouchTest world;
    const Ref<Object> window = Window("Windows/Once", "<Node click=''><KitBox area='100 0 80 80'/></Node>");
    CHECK_EQ(window->GetAllBelow<KitBox>().size(), size_t(1));
    world.Tap({740, 360});
    CHECK_EQ(world.Take(), Strings{"Node"});
}

TEST("A drag past the threshold is no click, and a drop reaches what is under the finger") {
    TouchTest world;
    const Ref<Object> window = Window("Windows/Drag", R"(
        <Node name="from" at="-100 0" size="80 80"><KitBox/></Node><Node name="to" at="100 0" size="80 80"><KitBox/></Node>)");
    Vec2 way;
    KitBox& from = *window->Find("Camera/from")->Get<KitBox>();
    from.onDrag = [&](Object&, Vec2 delta) { way = way + delta; };
    from.onPress = [](Object&, bool down) { s_heard.push_back(down ? "press" : "release"); };
    from.onDragEnd = [](Object&) { s_heard.push_back("end"); };
    window->Find("Camera/to")->Get<KitBox>()->onDrop = [](Object&, Object& o) {
        s_heard.push_back("got " + o.GetName());
    };
    Touch::Down({540, 360});
    Engine::Frame(0.02f);
    Touch::Move({700, 360});
    Touch::Up({740, 360});
    Engine::Frame(0.02f);
    CHECK_EQ(world.Take(), (Strings{"press", "release", "got from", "end"}));
    CHECK(way == Vec2(200, 0));
}

TEST("Touching areas report enter and leave, also when one is hidden or switched off and on") {
    TouchTest world;
    Object& player = Object::Create("player");
    player.Add<Walker>();
    Templates::Add("Prefabs/Mover", "<Node><KitArea moves='1' radius='0.45'/><Walker/></Node>");
    const Ref<Object> mover = Make("Prefabs/Mover");
    Object& grass = Object::Create("grass");
    grass.Add<KitArea>();
    grass.SetPosition({1, 0, 40});
    Engine::Frame(0.02f);
    CHECK_EQ(world.Take(), Strings{});  // half a tile plus 0.45 is less than one tile
    mover->SetPosition({0.2f, 0, 0});
    Engine::Frame(0.02f);
    Engine::Frame(0.02f);
    CHECK_EQ(world.Take(), Strings{"in grass"});
    grass.SetActive(false);
    grass.SetActive(true);
    Engine::Frame(0.02f);
    CHECK_EQ(world.Take(), (Strings{"out grass", "in grass"}));
    Destroy(grass);
    CHECK_EQ(world.Take(), Strings{"out grass"});
    CHECK(!KitArea::Cast({1, 0, -100}, {0, 0, 1}, 1000, ~0u));
}
