#include "Keys.h"
#include "KitWidgets.h"
#include "TestWindow.h"

namespace {

Strings s_heard;

class Listener : public Component {
public:
    void OnTab(Object& tab) { s_heard.push_back(tab.GetName() + (tab.Get<KitToggle>()->GetValue() ? " on" : " off")); }
    void OnClick2() { s_heard.push_back("click"); }
    XW_TEMPLATE(Listener, Component, OnTab, OnClick2)
};
XW_COMPONENT(Listener)

Strings Heard() { return std::exchange(s_heard, {}); }

}  // namespace

TEST("Toggles of a group switch each other off, and only actual changes are reported") {
    TestWindow w(R"(<Node><Listener/>
        <Toggle name="a" at="-100 0" size="80 80" group="1" page="A" change="OnTab" click="OnClick2" startsOn="1"/>
        <Toggle name="b" at="0 0" size="80 80" group="1" page="B" change="OnTab"/>
        <Toggle name="other" at="100 0" size="80 80" change="OnTab"><Node name="Tick" ref="mark"/></Toggle>
        <Node name="A"/><Node name="B"/></Node>)");
    const auto pages = [&] { return std::pair(w.Find("A").IsActive(), w.Find("B").IsActive()); };
    CHECK(pages() == std::pair(true, false));
    CHECK_EQ(Heard(), Strings{});
    w.Frames();
    CHECK_EQ(Heard(), Strings{"a on"});  // reported once, so that the handler can fill the first page
    w.Tap({0, 0});
    CHECK_EQ(Heard(), (Strings{"a off", "b on"}));
    CHECK(pages() == std::pair(false, true));
    w.Tap({0, 0});
    CHECK_EQ(Heard(), Strings{});
    w.Get<KitToggle>("a").SetValue(true);
    w.Get<KitToggle>("a").SetValue(true);
    CHECK_EQ(Heard(), (Strings{"b off", "a on"}));  // changes by code aren't clicks
    w.Tap({100, 0});
    CHECK(w.Find("Tick").IsActive());
    w.Get<KitToggle>("other").SetEnabled(false);
    w.Tap({100, 0});
    CHECK_EQ(Heard(), Strings{"other on"});  // ignores taps once it is disabled
    w.Tap({-100, 0});
    CHECK_EQ(Heard(), Strings{"click"});
}

TEST("The initial value of a toggle can be changed before its first frame") {
    for (const bool later : {false, true}) {
        TestWindow w(
            R"(<Node><Listener/><Toggle name="a" group="1" change="OnTab" startsOn="1"/><Toggle name="b" group="1" change="OnTab"/></Node>)");
        auto& b = w.Get<KitToggle>("b");
        if (later) b.SetStartsOn(true);
        else b.SetValue(true);
        w.Frames();
        CHECK_EQ(Heard().back(), "b on");
        CHECK(!w.Get<KitToggle>("a").GetValue());
        w.Frames(2);
        CHECK_EQ(Heard(), Strings{});
    }
}

TEST("Sliders clamp, report only actual changes, and don't recurse if a handler sets the value") {
    TestWindow w(
        R"(<Slider size="200 20" value="0.5"><Sprite name="Bar" ref="bar" size="200 12"/><Sprite name="Thumb" ref="thumb" size="20 20"/></Slider>)");
    auto& slider = w.Get<KitSlider>();
    std::vector<float> told;
    slider.onChange = [&](float value) {
        told.push_back(value);
        slider.SetValue(std::round(value * 10) / 10);
    };
    CHECK_EQ(w.Get<KitSprite>("Bar").GetWidth(), 100);
    CHECK_EQ(w.Find("Thumb").GetLocalPosition().x, 0.0f);
    slider.SetValue(std::nanf(""));
    slider.SetValue(0);
    slider.SetValue(7);
    slider.SetValueQuietly(0.2f);
    CHECK_EQ(told, (std::vector<float>{0, 1}));
    told.clear();
    w.Drag({-10, 0}, {-300, 0});
    CHECK_EQ(told.back(), 0.0f);
    CHECK(!w.Get<KitSprite>("Bar").IsEnabled());
    w.Tap({56, 0});
    CHECK_EQ(slider.GetValue(), 0.8f);
    const Ref<Object> copy = Copy(slider.GetObject(), slider.GetObject().GetParent());
    copy->Get<KitSlider>()->SetValueQuietly(1);
    CHECK_EQ(copy->Find("Bar")->Get<KitSprite>()->GetWidth(), 200);
    CHECK_EQ(copy->Find("Bar")->GetLocalPosition().x, -100.0f);
}

TEST("Dragging a slider inside a list doesn't scroll the list") {
    TestWindow w(R"(<Scroll size="300 100"><Slider size="200 50"/><Node at="0 -300" size="10 10"/></Scroll>)");
    w.Frames();
    const float before = w.Find("Scroll").GetLocalPosition().y;
    w.Drag({0, 30}, {60, 48});
    CHECK_EQ(w.Find("Scroll").GetLocalPosition().y, before);
    CHECK(std::abs(w.Get<KitSlider>().GetValue() - 0.8f) < 0.01f);
}

TEST("Text fields insert typed text at the caret, up to their limit") {
    TestWindow w(
        R"(<Input name="One" size="300 50" limit="8" placeholder="your name"><Label inside="10" ref="label"/></Input>
        <Input name="Two" at="0 100" size="300 50" lines="1" secret="1"><Label inside="10" ref="label"/></Input>)");
    auto& one = w.Get<KitInput>("One");
    auto& label = w.Get<KitLabel>("One");
    Strings sent;
    one.onSubmit = [&](const std::string& text) { sent.push_back(text); };
    KitInput::TypeText("nobody listens");
    CHECK_EQ(label.GetText(), "your name");
    w.Tap({0, 0});
    CHECK(one.HasFocus());
    KitInput::TypeText("铃野\n[b]\x01");
    KitInput::Key(KitInput::Left);
    KitInput::Key(KitInput::Backspace);
    KitInput::TypeText("12345");
    KitInput::Key(KitInput::Enter);
    CHECK_EQ(sent, Strings{"铃野[1234]"});
    CHECK_EQ(label.GetText(), "铃野[1234]");
    KitInput::Key(KitInput::Home);
    KitInput::Key(KitInput::Delete);
    CHECK_EQ(one.GetText(), "野[1234]");
    KitInput::Compose("lin");
    CHECK_EQ(label.GetText(), "lin野[1234]");
    CHECK_EQ(one.GetText(), "野[1234]");
    w.Frames(1, 1);
    w.Tap({140, 0});  // doesn't move the unfinished input
    KitInput::TypeText("铃");
    CHECK_EQ(label.GetText(), "铃野[1234]");
    one.SelectAll();
    KitInput::Compose("ye");
    CHECK_EQ(label.GetText(), "ye");
    w.Tap({0, 100});
    auto& two = w.Get<KitInput>("Two");
    CHECK(two.HasFocus() && !one.HasFocus());
    KitInput::TypeText("a");
    KitInput::Key(KitInput::Enter);
    KitInput::TypeText("b");
    CHECK_EQ(two.GetText(), "a\nb");
    CHECK_EQ(w.Get<KitLabel>("Two").GetText(), "•••");
    w.Tap({0, 100});  // the second tap selects only short texts
    KitInput::TypeText("c");
    CHECK_EQ(two.GetText().size(), 4u);
    w.Tap({0, -200});
    CHECK(!KitInput::GetFocused());
    one.SetText("");
    one.Append("more than eight");
    CHECK_EQ(one.GetText(), "more tha");
    for (const bool isSent : {true, false}) {  // phone keyboards add blanks, which are removed
        w.Tap({0, 0});
        one.SetText("");
        KitInput::TypeText(" bell 9 ");
        isSent ? KitInput::Key(KitInput::Enter) : w.Tap({0, -200});
        CHECK_EQ(one.GetText(), "bell 9", isSent);
    }
    CHECK_EQ(sent.back(), "bell 9");
}

TEST("Text fields cut, copy and paste the selected text, up to their limit; passwords can't be copied") {
    TestWindow w(
        R"(<Input name="One" size="300 50" limit="8"><Label inside="10" align="0" ref="label"/></Input>
        <Input name="Two" at="0 100" size="300 50" secret="1"><Label inside="10" ref="label"/></Input>)");
    const auto press = [&](std::initializer_list<const char*> keys) {
        w.Frames();  // keys are ignored during a touch
        for (const char* key : keys) Keys::Press(key);
    };
    const std::string& text = w.Get<KitInput>("One").GetText();
    w.Tap({0, 0});
    KitInput::TypeText("晚饭bell");
    Keys::Hold("Shift", true);
    press({"Left", "Left"});
    Keys::ReleaseAll();
    press({"Cut", "Home", "Paste"});
    CHECK_EQ(text, "ll晚饭be");
    press({"Paste", "Paste"});
    CHECK_EQ(text, "llll晚饭be");
    w.Drag({-140, 0}, {140, 0});
    press({"Copy", "Right", "Backspace", "All", "Paste"});
    CHECK_EQ(text, "llll晚饭be");
    w.Tap({0, 100});
    KitInput::TypeText("secret");
    press({"All", "Copy", "Cut", "Paste"});
    CHECK_EQ(w.Get<KitInput>("Two").GetText(), "llll晚饭be");
    w.Tap({0, -200});
    w.Drag({0, 100}, {-20, 100});  // a tap with a finger that slips
    KitInput::TypeText("new");
    CHECK_EQ(w.Get<KitInput>("Two").GetText(), "new");
}

TEST("A text that is longer than its field scrolls with the caret") {
    TestWindow w(R"(<Input size="120 50"><Label inside="10" align="0" ref="label"/></Input>)");
    auto& label = w.Get<KitLabel>();
    w.Tap({0, 0});
    KitInput::TypeText("abcdefghijklmnopqrstuvwxyz");
    CHECK(label.GetText().ends_with("xyz") && label.GetText().size() < 20);
    for (int i = 0; i < 26; ++i) KitInput::Key(KitInput::Left);
    CHECK(label.GetText().starts_with("abc") && label.GetText().size() < 20);
    KitInput::Key(KitInput::End);
    w.Frames(1, 1);   // a double click would select the text
    w.Tap({-45, 0});  // between the first visible letters
    KitInput::TypeText("!");
    const size_t at = w.Get<KitInput>().GetText().find('!');
    CHECK_EQ(at > 8 && at < 24, true, at);
}

TEST("The typewriter effect reports its end once, also if it is disabled early") {
    TestWindow w(R"(<Label text="[ff0000]hello[-]"><KitTypewriter off="1" speed="10"/></Label>)");
    auto& writer = w.Get<KitTypewriter>();
    Strings heard;
    const int first = writer.AddFinished([&] {
        heard.push_back("one");
        writer.SetEnabled(false);
    });
    const int second = writer.AddFinished([&] { heard.push_back("two"); });
    writer.SetEnabled(true);
    w.Frames(4, 0.1f);
    CHECK_EQ(heard, Strings{});
    w.Frames(2, 0.1f);
    CHECK_EQ(heard, (Strings{"one", "two"}));
    writer.RemoveFinished(second);
    writer.SetEnabled(true);
    w.Frames(2, 0.1f);
    writer.SetEnabled(false);
    writer.SetEnabled(false);
    CHECK_EQ(heard, (Strings{"one", "two", "one"}));
    writer.RemoveFinished(first);
    // A text that is set later is typed, too.
    w.Get<KitLabel>().SetText("");
    writer.SetEnabled(true);
    w.Frames(9, 0.1f);
    int ends = 0;
    writer.AddFinished([&] { ++ends; });
    w.Get<KitLabel>().SetText("late");
    w.Frames(2, 0.1f);
    CHECK_EQ(ends, 0);
    w.Frames(3, 0.1f);
    CHECK_EQ(ends, 1);
}

TEST("A drop-down opens its list and reports what was chosen") {
    TestWindow w(R"(<Choice size="100 30" items="one,two,three"><Label ref="label"/>
        <Panel at="0 -30"><Grid ref="list" columns="1" cell="100 30"><Button ref="row" hidden="1" size="100 30"><Label/></Button></Grid></Panel></Choice>)");
    auto& choice = w.Get<KitDropDown>();
    Strings heard;
    choice.onChange = [&](const std::string& text) { heard.push_back(text); };
    CHECK_EQ(choice.GetText(), "one");
    w.Tap({0, 0});
    w.Tap({0, -90});
    CHECK_EQ(heard, Strings{"three"});
    CHECK(!w.Find("Grid").IsActive());
    w.Tap({0, 0});
    CHECK(w.Find("Grid").IsActive());
    w.Tap({300, 300});
    CHECK(!w.Find("Grid").IsActive());
    w.Tap({0, 0});
    w.Frames();
    Keys::Press("Escape");
    w.Frames(2);
    CHECK(!w.Find("Grid").IsActive());
    CHECK_EQ(heard.size(), 1u);
}

TEST("Floating texts appear above their target, push each other up and disappear") {
    TestWindow w(R"(<Node name="Over"><KitFollow/><KitFloatingText font="20"/></Node>)");
    Object& eye = Object::Create("eye");
    eye.SetLocalPosition({0, 0, -10});
    eye.Add<KitCamera>().SetOrthoSize(5);
    Object& target = Object::Create("target");
    target.SetPosition({1, 1, 0});
    w.Get<KitFollow>().SetTarget(target, {0, 1, 0});
    auto& texts = w.Get<KitFloatingText>();
    texts.Add("12");
    w.Frames();
    CHECK(Distance(w.Find("Over").GetLocalPosition(), {72, 144, 0}) < 0.1f);
    texts.Add("34", {}, 1);
    w.Frames();
    Object& over = w.Find("Over");
    CHECK(over.GetChild(0).GetLocalPosition().y >= over.GetChild(1).GetLocalPosition().y + 20);
    w.Frames(10, 0.1f);
    CHECK_EQ(over.GetChildCount(), 1);
    w.Frames(10, 0.1f);
    CHECK_EQ(over.GetChildCount(), 0);
}
