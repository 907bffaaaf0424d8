#include "Engine.h"
#include "Log.h"
#include "Template.h"
#include "Test.h"

namespace {

Strings s_log;

class Tracer : public Component {
public:
    std::string m_word;
    bool m_hideSelf = false;
    Ref<Object> m_friend;
    Refs<Tracer> m_others;
    void Note(const char* what) { s_log.push_back(m_word + " " + what); }
    void Call() { Note("call"); }
    void Pick(int id) { s_log.push_back("picked " + std::to_string(id)); }
    Routine Count(int times) {
        for (int i = 0; i < times; ++i) {
            Note("count");
            co_await Seconds(0.1f);
        }
        co_await Inner();
        Note("end");
    }
    Routine Inner() {
        Note("inner");
        co_await NextFrame();
        GetObject().SetActive(false);
        Note("last act");
    }

protected:
    void Created() override {
        Note("created");
        if (m_hideSelf) GetObject().SetActive(false);
    }
    void Enabled() override { Note("enabled"); }
    void Started() override { Note("started"); }
    void Update() override { Note("update"); }
    void Disabled() override { Note("disabled"); }
    void Destroyed() override { Note(m_friend ? "destroyed with friend" : "destroyed"); }
    XW_TEMPLATE(Tracer, Component, m_word, m_hideSelf, m_friend, m_others, Call, Pick)
};
XW_COMPONENT(Tracer)

struct World {
    World() { s_log.clear(); }
    ~World() { Engine::Reset(); }
    Strings Take() { return std::exchange(s_log, {}); }
};

Tracer& NewTracer(const char* word, Object* parent = nullptr) {
    Object& o = Object::Create(word, parent);
    o.SetActive(false);
    Tracer& t = o.Add<Tracer>();
    t.m_word = word;
    return t;
}

}  // namespace

TEST("The hooks of components run in a fixed order, and only on active objects") {
    World world;
    Tracer& parent = NewTracer("parent");
    Tracer& child = NewTracer("child", &parent.GetObject());
    child.GetObject().SetActive(true);
    CHECK_EQ(world.Take(), Strings{});
    parent.GetObject().SetActive(true);
    CHECK_EQ(world.Take(), (Strings{"parent created", "parent enabled", "child created", "child enabled"}));
    Engine::Frame(0.02f);
    CHECK_EQ(world.Take(), (Strings{"parent started", "child started", "parent update", "child update"}));
    child.m_friend = parent.GetObject();
    const Ref<Tracer> ref = child;
    Destroy(parent);
    CHECK_EQ(world.Take(),
             (Strings{"parent disabled", "child disabled", "parent destroyed", "child destroyed with friend"}));
    CHECK(!ref);
    CHECK_THROWS(ref->Note("x"));
    CHECK(!Engine::Find("child"));
    Engine::Frame(0.02f);
    CHECK_EQ(world.Take(), Strings{});
}

TEST("An object that hides itself when created is enabled and started when it is shown") {
    World world;
    Tracer& t = NewTracer("t");
    t.m_hideSelf = true;
    t.GetObject().SetActive(true);
    Engine::Frame(0.02f);
    CHECK_EQ(world.Take(), Strings{"t created"});
    t.GetObject().SetActive(true);
    Engine::Frame(0.02f);
    CHECK_EQ(world.Take(), (Strings{"t enabled", "t started", "t update"}));
}

TEST("A copy keeps its template members, and references inside it lead to the copies") {
    World world;
    Tracer& a = NewTracer("a");
    Tracer& b = NewTracer("b", &a.GetObject());
    Object& outside = Object::Create("outside");
    a.m_friend = b.GetObject();
    a.m_others = {b};
    b.m_friend = outside;
    a.GetObject().SetLocalPosition({1, 2, 3});
    a.GetObject().SetLocalScale({2, 2, 0});
    const Ref<Object> copy = Copy(a.GetObject());
    CHECK_EQ(copy->GetName(), "a(Clone)");
    CHECK(copy->GetLocalPosition() == Vec3(1, 2, 3));
    CHECK(copy->Get<Tracer>()->m_friend == copy->Find("b"));
    CHECK(copy->Get<Tracer>()->m_others[0] == copy->Find("b")->Get<Tracer>());
    CHECK(copy->Find("b")->Get<Tracer>()->m_friend == &outside);
    CHECK_THROWS(copy->Get<Tracer>()->m_others[1]);
    const Ref<Tracer> below = Copy(Ref<Tracer>(a), outside);
    CHECK(below->GetObject().GetLocalPosition() == Vec3());
    CHECK(below->GetObject().GetLocalScale() == Vec3(2, 2, 0));
}

TEST("Delayed calls make up for slow frames, also on hidden objects, and can be cancelled") {
    World world;
    Tracer& t = NewTracer("t");
    t.Invoke(&Tracer::Call, 0.2f, 0.05f);
    CHECK(t.IsInvoking(&Tracer::Call));
    for (int i = 0; i < 2; ++i) Engine::Frame(0.16f);
    CHECK_EQ(world.Take().size(), 3u);
    t.CancelInvoke(&Tracer::Call);
    Engine::Frame(0.2f);
    CHECK_EQ(world.Take(), Strings{});
    Time::SetScale(0);
    t.Invoke(&Tracer::Call, 0.001f);
    t.InvokeReal(&Tracer::Call, 0.001f);
    Engine::Frame(0.1f);
    CHECK_EQ(world.Take(), Strings{"t call"});
    Time::SetScale(1);
}

TEST("Routines start at once, can await each other, and end when their object is hidden") {
    World world;
    Tracer& t = NewTracer("t");
    t.SetEnabled(false);  // no Update lines
    t.StartRoutine(&Tracer::Count, 1);
    t.GetObject().SetActive(true);
    CHECK_EQ(world.Take(), Strings{"t created"});
    t.StartRoutine(&Tracer::Count, 2);
    CHECK_EQ(world.Take(), Strings{"t count"});
    for (int i = 0; i < 4; ++i) Engine::Frame(0.1f);
    CHECK_EQ(world.Take(), (Strings{"t count", "t inner", "t last act"}));
    t.GetObject().SetActive(true);
    t.StartRoutine(&Tracer::Count, 5);
    t.StopRoutine(&Tracer::Count);
    Engine::Frame(0.2f);
    CHECK_EQ(world.Take(), Strings{"t count"});
}

TEST("Angles read back exactly, and a new parent doesn't change the position in the world") {
    World world;
    Object& a = Object::Create("a");
    a.SetLocalAngles({0, 0, -45});
    CHECK_EQ(a.GetLocalAngles().z, 315.0f);
    a.SetLocalPosition({3, 4});
    a.SetLocalScale({0.8f, 0.8f, 0});
    Object& b = Object::Create("b");
    b.SetLocalPosition({10, 0, 5});
    b.SetParent(a);
    CHECK(Distance(b.GetPosition(), {10, 0, 4}) < 6);
    CHECK(std::abs(b.GetPosition().x - 10) < 0.001f && std::abs(b.GetPosition().y) < 0.001f);
    CHECK_EQ(b.GetAngles().z, 0.0f);
    Object& turned = Object::Create("turned");
    turned.SetLocalAngles({0, 90, 0});
    CHECK(turned.ToWorld({0, 0, 1}) == Vec3(1, 0, 0));
}

TEST("Battle ticks do not depend on the frame rate") {
    World world;
    Tracer& t = NewTracer("t");
    t.GetObject().SetTicking(true);
    t.GetObject().SetActive(true);
    world.Take();
    for (int i = 0; i < 10; ++i) Engine::Frame(0.025f);  // 0.25 s are 30 ticks
    const auto slow = std::count(s_log.begin(), s_log.end(), "t update");
    CHECK(std::abs(int(slow) - 30) <= 1);
}

TEST("After a month of running, Time::Real is still precise enough for single frames") {
    constexpr float MONTH = 30 * 86400, FRAME = 0.025f;
    Engine::Frame(MONTH);
    const double before = Time::Real();
    Engine::Frame(FRAME);
    CHECK(std::abs(Time::Real() - before - FRAME) < 0.001, Time::Real() - before);
}

TEST("An exception in a hook is caught and logged") {
    World world;
    struct Quiet {
        int errors = 0;
        Quiet() {
            Log::Listen([this](Log::Level level, const std::string&) { errors += level == Log::Level::Error; });
            Log::Show(Log::Level(3));
        }
        ~Quiet() {
            Log::Listen({});
            Log::Show(Log::Level::Info);
        }
    } quiet;
    Guarded("test", [] { Ref<Object>()->GetName(); });
    CHECK_EQ(quiet.errors, 1);
}

TEST("Templates set references, repeat nodes, use each other, and report their errors") {
    World world;
    Templates::Add(
        "Common/Card",
        R"(<Node word="a"><Tracer m_word="{word} {0}" m_friend="." m_others="none"/><Node name="Inside"><Children/></Node></Node>)");
    Templates::Add("Windows/Good", R"(<Card word="b" at="1 2">
        <Tracer m_word="own"/>
        <Node ref="m_friend" name="Friend"/>
        <Repeat count="2" step="0 -40" from="5"><Node name="slot_{n}" at="3 1"><Tracer ref="m_others" m_friend="none" m_others="none"/></Node></Repeat></Card>)");
    CHECK_EQ(Templates::Check("windows/good"), Strings{});
    const Ref<Object> made = Make("Windows/Good");
    CHECK_EQ(made->GetName(), "Good(Clone)");
    const auto tracers = made->GetAll<Tracer>();
    CHECK_EQ(tracers.size(), 2u);
    CHECK_EQ(tracers[0]->m_word, "b {0}");
    CHECK(tracers[1]->m_friend == made->Find("Inside/Friend"));
    CHECK(tracers[1]->m_others[1]->GetObject().GetLocalPosition() == Vec3(3, -39));
    CHECK_EQ(tracers[1]->m_others[0]->GetObject().GetName(), "slot_5");

    Log::Show(Log::Level(3));
    Templates::Add("Windows/Bad",
                   "<Node>\n<Tracer m_word='x' m_other='1' m_friend='none' m_others='none'/>\n<Nod/>\n<Node "
                   "ref='m_nothing' color='1'/>\n<Card colour='1'/><Node click='OnNothing'/></Node>");
    const Strings problems = Templates::Check("Windows/Bad");
    CHECK_EQ(problems.size(), 6u, problems);
    CHECK(problems.at(0).starts_with("Bad.xml:2: <Tracer>"));
    CHECK_EQ(problems.at(3), "Bad.xml:5: <Card> has no attribute colour");  // where Card is used, not its own file
    CHECK_EQ(problems.at(4), "Bad.xml:5: <Node> click: no class has a handler OnNothing");
    Log::Show(Log::Level::Info);
}

TEST("A handler can take the id of the touched object, or of the row around it") {
    World world;
    Templates::Add("Windows/Rows", R"(<Node><Tracer m_friend="none" m_others="none"/>
        <Node id="7"/><Node id="0" name="First"><Node name="Buy"/></Node></Node>)");
    CHECK_EQ(Templates::Check("Windows/Rows"), Strings{});
    const Ref<Object> made = Make("Windows/Rows");
    CHECK(made->Find(0) == made->Find("First") && made->Find(7) == made->Find("7") && !made->Find(1));
    world.Take();
    CallMethod(made->Find(7), {"Pick"});
    CallMethod(made->Find("First/Buy"), {"Pick"});
    Log::Show(Log::Level(3));
    CallMethod(made, {"Pick"});  // has no id, which is an error
    Log::Show(Log::Level::Info);
    CHECK_EQ(world.Take(), (Strings{"picked 7", "picked 0"}));
}
