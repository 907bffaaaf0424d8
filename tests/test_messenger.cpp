#include "Engine.h"
#include "Log.h"
#include "Messenger.h"
#include "Test.h"

namespace {

std::string s_heard;  // "a1 b1"
void Hear(const std::string& what) { s_heard += (s_heard.empty() ? "" : " ") + what; }

class EventListener : public Component {
public:
    std::string m_name;
    Callback<> m_also;  // called by OnTurn
    void OnTurn(int turn) {
        Hear(m_name + std::to_string(turn));
        m_also();
    }
    void OnAny() { Hear(m_name); }
    void Fail(int) { Ref<Object>()->GetName(); }
    XW_TEMPLATE(EventListener, Component, m_name)
};
XW_COMPONENT(EventListener)

struct Bus {
    ~Bus() {
        Messenger::Cleanup();
        Engine::Reset();
        s_heard.clear();
    }
    EventListener& New(const char* name) {
        EventListener& listener = Object::Create(name).Add<EventListener>();
        listener.m_name = name;
        return listener;
    }
    std::string Turn(int turn) {
        s_heard.clear();
        Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_START, turn);
        return std::exchange(s_heard, {});
    }
};

constexpr auto& TURN = XwMacro::CST_BATTLE_TURN_START;

}  // namespace

TEST("Listeners are called in the order in which they were added, and as often") {
    Bus bus;
    EventListener &a = bus.New("a"), &b = bus.New("b"), &c = bus.New("c");
    Messenger::AddListener(TURN, &a, &EventListener::OnTurn);
    Messenger::AddListener(TURN, &b, &EventListener::OnTurn);
    Messenger::AddListener(TURN, &a, &EventListener::OnTurn);
    Messenger::AddListener(TURN, &c, &EventListener::OnAny);  // doesn't take the number
    CHECK_EQ(bus.Turn(1), "a1 b1 a1 c");
    Messenger::RemoveListener(TURN, &a, &EventListener::OnTurn);
    CHECK_EQ(bus.Turn(2), "b2 a2 c");
    Messenger::RemoveListener(TURN, &b, &EventListener::OnAny);  // was never added
    Destroy(b.GetObject());
    CHECK_EQ(bus.Turn(3), "a3 c");
}

TEST("A listener that throws is logged, and the others are still called") {
    Bus bus;
    EventListener &a = bus.New("a"), &b = bus.New("b");
    Messenger::AddListener(TURN, &a, &EventListener::Fail);
    Messenger::AddListener(TURN, &b, &EventListener::OnTurn);
    Strings lines;
    Log::Listen([&](Log::Level level, const std::string& line) {
        if (level == Log::Level::Error) lines.push_back(line);
    });
    Log::Show(Log::Level(3));
    CHECK_EQ(bus.Turn(1), "b1");
    Log::Show(Log::Level::Info);
    Log::Listen({});
    CHECK_EQ(lines.size(), 1u);
    CHECK(!lines.empty() && lines[0].find("CST_BATTLE_TURN_START") != std::string::npos &&
          lines[0].find("EventListener") != std::string::npos);
}

TEST("During an event, listeners can be added and removed, and can send further events") {
    Bus bus;
    EventListener &a = bus.New("a"), &b = bus.New("b"), &c = bus.New("c"), &d = bus.New("d");
    for (EventListener* listener : {&a, &b, &c}) Messenger::AddListener(TURN, listener, &EventListener::OnTurn);
    a.m_also = [&] {
        a.m_also = {};
        Messenger::RemoveListener(TURN, &a, &EventListener::OnTurn);
        Messenger::RemoveListener(TURN, &b, &EventListener::OnTurn);
        for (int i = 0; i < 100; ++i) Messenger::AddListener(TURN, &d, &EventListener::OnAny);  // the list has to grow
        Messenger::AddListener(TURN, &a, &EventListener::OnTurn);
    };
    CHECK_EQ(bus.Turn(1), "a1 c1");
    for (int i = 0; i < 100; ++i) Messenger::RemoveListener(TURN, &d, &EventListener::OnAny);
    CHECK_EQ(bus.Turn(2), "c2 a2");
    c.m_also = [&] {  // sends an event within the event, then destroys the next listener
        c.m_also = {};
        Messenger::Broadcast(TURN, 30);
        Destroy(a.GetObject());
    };
    CHECK_EQ(bus.Turn(3), "c3 c30 a30");
    CHECK_EQ(bus.Turn(4), "c4");
}

TEST("Messenger::Cleanup keeps the listeners of permanent events") {
    Bus bus;
    EventListener& a = bus.New("a");
    Messenger::AddListener(TURN, &a, &EventListener::OnTurn);
    Messenger::AddListener(XwMacro::CST_UIWINDOW_CLOSE_ALL, &a, &EventListener::OnAny);
    Messenger::MarkAsPermanent(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    Messenger::Cleanup();
    CHECK_EQ(bus.Turn(1), "");
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    CHECK_EQ(s_heard, "a");
}

TEST("Callbacks can be copied and compared, and do nothing once their component is gone") {
    Bus bus;
    EventListener &a = bus.New("a"), &b = bus.New("b");
    const Callback<int> turn(&a, &EventListener::OnTurn);
    CHECK(turn == Callback<int>(&a, &EventListener::OnTurn));
    CHECK(turn != Callback<int>(&b, &EventListener::OnTurn));
    CHECK(turn != Callback<int>(&a, &EventListener::OnAny));
    CHECK(!Callback<int>() && !Callback<int>(nullptr));
    Callback<int>()(1);

    const Callback<> owned(&b, [] { Hear("function"); });
    std::optional<Callback<>> closing;
    closing = [&, word = std::string("a text too long to stand inside the function")] {
        closing.reset();  // like a dialog that closes when it is answered
        Hear(word.substr(0, 6));
    };
    const Callback<int> any = Callback(&a, &EventListener::OnAny);  // takes no argument, but is called with one
    turn(7);
    owned();
    (*closing)();
    any(1);
    CHECK_EQ(s_heard, "a7 function a text a");
    s_heard.clear();
    Destroy(a.GetObject());
    Destroy(b.GetObject());
    turn(8);
    owned();
    any(2);
    CHECK(any.IsGone());
    CHECK_EQ(s_heard, "");

    // Arguments aren't converted: a 64 bit id would lose its upper half, and a number isn't a flag.
    static_assert(Callback<int64_t>::Takes<int64_t>() && Callback<int>::Takes<int64_t>() && Callback<int>::Takes<>());
    static_assert(!Callback<int64_t>::Takes<int>() && !Callback<int>::Takes<bool>() &&
                  !Callback<int>::Takes<int, int>());
}
