#include "KitClips.h"
#include "KitQuad.h"
#include "KitWidgets.h"
#include "TestWindow.h"

namespace {

struct Thing {
    Object& object = Object::Create("thing");
    ~Thing() { Engine::Reset(); }
    float X() { return object.GetLocalPosition().x; }
    void Frames(int count = 1) {
        while (count-- > 0) Engine::Frame(0.1f);
    }
};

}  // namespace

TEST("A tween applies its start value immediately and ends exactly at its end value") {
    Thing t;
    int ended = 0;
    KitTweenPosition::Start(t.object, {10, 0}, {20, 0}, 0.3f)->onFinished = [&] { ++ended; };
    CHECK_EQ(t.X(), 10.0f);
    t.Frames();
    CHECK(std::abs(t.X() - 13.333f) < 0.01f);
    t.Frames(5);
    CHECK_EQ(t.X(), 20.0f);
    CHECK_EQ(ended, 1);
    // A new tween of the same kind immediately replaces the old one.
    KitTweenPosition::Start(t.object, {0, 0}, {100, 0}, 1);
    KitTweenPosition::Start(t.object, {5, 0}, {6, 0}, 1);
    CHECK_EQ(t.object.GetAll<KitTweenPosition>().size(), 1u);
    t.Frames();
    CHECK(t.X() < 7);
    CHECK(!KitTweenPosition::Start({}, {}, {}, 1));
    KitTweenPosition::Start(t.object, {1, 0}, {2, 0}, 0);
    CHECK_EQ(t.X(), 2.0f);
}

TEST("A tween changes nothing during its delay") {
    TestWindow w(R"(<Node name="Box" scale="5"><KitTweenScale from="0.5 0.5" to="1.2 1.2" time="0.2"/>
        <KitTweenScale from="1.2 1.2" to="0.9 0.9" time="0.2" delay="0.3"/><KitTweenScale from="0.9 0.9" to="1 1" time="0.2" delay="0.7"/></Node>)");
    const auto scale = [&] { return w.Find("Box").GetLocalScale().x; };
    CHECK_EQ(scale(), 0.5f);
    w.Frames(2, 0.1f);
    CHECK_EQ(scale(), 1.2f);
    w.Frames(4, 0.1f);
    CHECK_EQ(scale(), 0.9f);
    w.Frames(5, 0.1f);
    CHECK_EQ(scale(), 1.0f);
}

TEST("Playing a tween continues from its current value, also after it was disabled") {
    Thing t;
    auto& tween = *KitTweenPosition::Start(t.object, {0, 0}, {10, 0}, 1);
    int ended = 0;
    tween.onFinished = [&] { ++ended; };
    const auto check = [&](float x, int ends) {
        CHECK(std::abs(t.X() - x) < 0.01f);
        CHECK_EQ(ended, ends, t.X());
    };
    t.Frames(4);
    tween.PlayReverse();
    t.Frames(1);
    check(3, 0);
    t.Frames(5);
    check(0, 1);  // onFinished is called for this direction, too
    tween.PlayForward();
    t.Frames(12);
    check(10, 2);
    tween.SetEnabled(true);
    tween.PlayReverse();  // doesn't jump back to the start
    check(10, 2);
    t.Frames(3);
    check(7, 2);
    tween.SetEnabled(false);
    t.Frames(3);
    check(7, 2);
    tween.SetEnabled(true);
    t.Frames(1);
    check(6, 2);
    tween.PlayForward();
    t.Frames(9);
    check(10, 3);
    tween.SetEnabled(true);  // a finished tween starts over
    t.Frames(2);
    check(2, 3);
    tween.Reset();
    check(0, 3);
    tween.PlayReverse();  // from the end value, where the reverse direction starts
    check(10, 3);
    t.Frames(1);
    check(9, 3);
}

TEST("A template's tween that is first played in reverse starts at its end value") {
    TestWindow w(R"(<Node name="Tip" at="300 0"><KitTweenPosition off="1" from="0 0" to="300 0" time="1"/></Node>)");
    w.Frames(3);
    CHECK_EQ(w.Find("Tip").GetLocalPosition().x, 300.0f);
    w.Get<KitTweenPosition>().PlayReverse();
    w.Frames(5, 0.1f);
    CHECK(std::abs(w.Find("Tip").GetLocalPosition().x - 150) < 1);
}

TEST("In a paused battle, tweens of the interface run and tweens of the battle stop") {
    Thing t;
    Time::SetScale(0);
    KitTweenPosition::Start(t.object, {0, 0}, {10, 0}, 1);
    const auto battle = KitTweenScale::Start(t.object, {2, 2, 2}, {1, 1, 1}, 1);
    battle->realTime = false;
    t.Frames(5);
    CHECK(std::abs(t.X() - 5) < 0.01f);
    CHECK_EQ(t.object.GetLocalScale().x, 2.0f);
    Time::SetScale(2);
    t.Frames(2);
    CHECK(std::abs(t.object.GetLocalScale().x - 1.6f) < 0.01f);
}

TEST("Tweens can ping-pong, rotate by several turns, and be replayed or destroyed by their handlers") {
    Thing t;
    const auto tween = KitTweenPosition::Start(t.object, {0, 0}, {10, 0}, 0.4f);
    tween->style = KitTween::PingPong;
    t.Frames(6);
    CHECK(std::abs(t.X() - 5) < 0.01f);
    t.Frames(4);
    CHECK(std::abs(t.X() - 5) < 0.01f);
    KitTweenRotation::Start(t.object, {0, 0, 0}, {0, 0, 1440}, 1.6f);
    t.Frames(1);
    CHECK(std::abs(t.object.GetLocalAngles().z - 90) < 0.1f);
    const auto scale = KitTweenScale::Start(t.object, {1, 1, 1}, {2, 2, 2}, 0.1f);
    scale->onFinished = [&] { scale->PlayReverse(); };
    t.Frames(2);
    CHECK_EQ(t.object.GetLocalScale().x, 1.0f);
    scale->onFinished = [&] { Destroy(t.object); };
    scale->PlayForward();
    t.Frames(2);
    CHECK(!scale);
}

TEST("Tweens of colour, alpha and height work on widgets, panels and all quads of a model") {
    TestWindow w(
        R"(<Panel name="P"/><Sprite name="S" size="10 10"/><Node name="Model"><Node><KitQuad/></Node><KitQuad/></Node>)");
    const Color faint{0.5f, 0, 0, 0.25f};
    for (const char* name : {"S", "Model"}) KitTweenColor::Start(w.Find(name), {}, faint, 0);
    for (const char* name : {"P", "S"}) KitTweenAlpha::Start(w.Find(name), 1, 0.75f, 0);
    KitTweenHeight::Start(w.Find("S"), 40, 90, 0);
    CHECK(w.Get<KitSprite>().GetColor() == Color{0.5f, 0, 0, 0.75f});
    CHECK_EQ(w.Get<KitSprite>().GetHeight(), 90);
    CHECK_EQ(w.Get<KitPanel>("P").GetAlpha(), 0.75f);
    for (const auto& quad : w.Find("Model").GetAllBelow<KitQuad>()) CHECK(quad->GetColor() == faint);
}

TEST("Easings and curves end exactly at their end value, and curves pass through their points") {
    for (Ease ease : {Ease::Linear, Ease::In, Ease::Out, Ease::InOut, Ease::Back, Ease::Bounce}) {
        CHECK_EQ(Eased(ease, 0), 0.0f);
        CHECK_EQ(Eased(ease, 1), 1.0f);
        for (float t = 0; t < 1; t += 0.01f)
            CHECK(std::abs(Eased(ease, t + 0.01f) - Eased(ease, t)) < 0.08f);  // no jumps
    }
    CHECK(Eased(Ease::Back, 0.8f) > 1);
    TestWindow w(R"(<Node name="N"><KitTweenPosition from="0 0" to="10 0" time="1" curve="0 0, 0.5 2, 1 1"/></Node>)");
    w.Frames(5, 0.1f);
    CHECK(std::abs(w.Find("N").GetLocalPosition().x - 20) < 0.01f);
    w.Frames(6, 0.1f);
    CHECK_EQ(w.Find("N").GetLocalPosition().x, 10.0f);
}

TEST("KitMotion runs on game time and ends exactly at its target") {
    Thing t;
    t.object.SetLocalScale(2);
    KitMotion::ScaleFrom(t.object, 0.2f, 1, Ease::Linear);
    CHECK_EQ(t.object.GetLocalScale().x, 0.4f);
    t.Frames(5);
    KitMotion::ScaleFrom(t.object, 0.5f, 1);  // relative to the target size of the first one, 2
    CHECK_EQ(t.object.GetLocalScale().x, 1.0f);
    t.Frames(11);
    CHECK_EQ(t.object.GetLocalScale().x, 2.0f);

    t.object.SetLocalPosition({3, 4});
    KitMotion::Shake(t.object, {1, 1}, 1);
    t.Frames(3);
    CHECK(!(t.object.GetLocalPosition() == Vec3(3, 4)));
    KitMotion::Shake(t.object, {1, 1}, 1);
    t.Frames(11);
    CHECK(t.object.GetLocalPosition() == Vec3(3, 4));

    std::vector<float> values;
    KitMotion::Value(t.object, 5, 7, 0.2f, [&](float v) { values.push_back(v); });
    Time::SetScale(0);
    t.Frames(3);
    Time::SetScale(1);
    t.Frames(5);
    CHECK_EQ(values.front(), 5.0f);
    CHECK_EQ(values.back(), 7.0f);
    KitMotion::Value(t.object, 0, 1, 1, [&](float) { values.clear(); });
    values.push_back(1);
    KitMotion::Stop(t.object);
    t.Frames(3);
    CHECK_EQ(values.size(), 1u);
}

TEST("KitMotion::Path passes through its points at an even speed, facing ahead") {
    Thing t;
    bool arrived = false;
    KitMotion::Path(t.object, {{0, 0, 10}, {0, 0, 11}, {10, 0, 30}}, 1, Ease::Linear, true, [&] { arrived = true; });
    float least = 1e9f, most = 0, near = 1e9f;
    Vec3 last = t.object.GetPosition();
    for (int i = 0; i < 99; ++i) {
        Engine::Frame(0.01f);
        const Vec3 at = t.object.GetPosition();
        least = std::min(least, Distance(at, last));
        most = std::max(most, Distance(at, last));
        near = std::min(near, Distance(at, {0, 0, 11}));
        last = at;
        if (i == 10) CHECK(std::abs(t.object.GetAngles().y) < 5 || std::abs(t.object.GetAngles().y) > 355);
    }
    CHECK_EQ(most < 1.2f * least, true, std::vector{least, most});
    CHECK(near < 0.3f);
    Engine::Frame(0.02f);
    CHECK(arrived && t.object.GetPosition() == Vec3(10, 0, 30));
}

TEST("Idle animations still advance after half a year of running time") {
    Thing t;
    KitClips& clips = t.object.Add<KitClips>();
    clips.Play("idle");
    clips.SetTime(1 << 24);
    t.Frames(2);
    const float before = clips.GetTime();
    t.Frames();
    CHECK(clips.GetTime() != before);
}
