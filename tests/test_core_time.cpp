// Everything that depends on time: timers, the server's clock, delayed messages, states, motion. Also pools and
// singletons.
#include "BaseGameEntity.h"
#include "Engine.h"
#include "EntityMessageManager.h"
#include "StateMachine.h"
#include "Test.h"
#include "TestLog.h"
#include "XwEventQueue.h"
#include "XwGOKillSelf.h"
#include "XwMoveTowards.h"
#include "XwObjectPoolMgr.h"
#include "XwServerTime.h"
#include "XwSingleton.h"
#include "XwTimerMgr.h"

namespace {

std::string s_said;
void Say(const std::string& what) { s_said += what; }
std::string Said() { return std::exchange(s_said, {}); }

struct Stage {
    ~Stage() {
        Engine::Reset();
        Singletons::DestroyAll();
        s_said.clear();
    }
    static std::string Frames(int count, float seconds = 0.1f) {
        while (count--) Engine::Frame(seconds);
        return Said();
    }
};

constexpr auto ONE = XwTimerID::E_UNKOWN_1, TWO = XwTimerID::E_UNKOWN_2;

}  // namespace

TEST("Timers replace those with the same id, count game time, and can start others") {
    const Stage stage;
    XwTimerMgr::StartTimer(ONE, 0.05f, [] { Say("a"); });
    XwTimerMgr::StartTimer(ONE, 0.25f, [] { Say("b"); });
    CHECK_EQ(stage.Frames(2), "");
    CHECK_EQ(stage.Frames(3), "b");

    XwTimerMgr::StartTimer(
        ONE, 0.25f, [] { Say("c"); }, true);
    CHECK_EQ(stage.Frames(7), "cc");  // fires once a frame at most; the next interval begins in that frame
    Time::SetScale(0);
    XwTimerMgr::StartTimer(TWO, 0, [] { Say("d"); });
    CHECK_EQ(stage.Frames(5), "");
    Time::SetScale(2);
    CHECK_EQ(stage.Frames(2), "cd");
    Time::SetScale(1);
    XwTimerMgr::StopTimer(ONE);

    // A timer that restarts itself without delay must not run twice in a frame, or the frame would never end.
    static int s_left = 3;
    struct Again {
        static void Run() {
            Say("e");
            if (--s_left) XwTimerMgr::StartTimer(TWO, 0, &Run);
        }
    };
    XwTimerMgr::StartTimer(TWO, 0, &Again::Run);
    CHECK_EQ(stage.Frames(1), "e");
    CHECK_EQ(stage.Frames(5), "ee");

    TestLog log;
    XwTimerMgr::StartTimer(ONE, 0, [] { throw std::runtime_error("broken"); });
    XwTimerMgr::StartTimer(TWO, 0, [] { Say("f"); });
    CHECK_EQ(stage.Frames(1), "f");
    CHECK_EQ(log.Errors(), 1);
}

TEST("The server's clock goes on from the last time that it was set to") {
    Clock::Set(DateTime(2030, 5, 1, 12));
    XwServerTime::SetServerTime(Clock::UnixMs() + 5000);
    XwServerTime::SetServerTime(0);
    XwServerTime::SetServerTime(INT64_MIN);
    Clock::Set(DateTime(2030, 5, 1, 12, 0, 1));
    CHECK_EQ(XwServerTime::GetServerTime() - Clock::UnixMs(), 5000);
    const DateTime shown = XwServerTime::ToDateTime(XwServerTime::GetServerTime());
    CHECK_EQ(XwServerTime::ToEpochTime(shown), XwServerTime::GetServerTime());
    XwServerTime::SetServerTime(Clock::UnixMs());
    Clock::Release();
}

TEST("Queued actions run one after another") {
    XwEventQueue queue;
    CHECK_EQ(queue.Push({}), 0);
    CHECK_EQ(queue.Push([] { Say("a"); }), 1);
    CHECK_EQ(queue.Push([] { Say("b"); }), 2);
    CHECK_EQ(Said(), "a");
    CHECK(queue.FinishToNext() && queue.FinishToNext() && !queue.FinishToNext());
    CHECK_EQ(Said(), "b");
}

namespace {

class Figure : public BaseGameEntity {
public:
    StateMachine<Figure> m_machine{*this};
    bool HandleMessage(const Telegram& telegram) override { return m_machine.HandleMessage(telegram); }
    void Enter() { Say("<"); }
    void Execute() { Say("."); }
    void Exit() { Say(">"); }
    bool Hear(const Telegram& telegram) {
        Say(std::to_string(telegram.mMsgId) + std::any_cast<std::string>(telegram.mUserData));
        return true;
    }
    bool Refuse(const Telegram&) { return false; }
    XW_TEMPLATE(Figure, BaseGameEntity)
};
XW_COMPONENT(Figure)

const State<Figure> s_walk{&Figure::Enter, &Figure::Execute, &Figure::Exit, &Figure::Refuse};
const State<Figure> s_hear{.OnMessage = &Figure::Hear};

}  // namespace

TEST("Entities get messages at once or after a delay, which battles count in ticks") {
    const Stage stage;
    Figure &a = Object::Create("a").Add<Figure>(), &b = Object::Create("b").Add<Figure>();
    for (Figure* figure : {&a, &b}) {
        figure->SetId();
        figure->m_machine.SetCurrState(&s_hear);
    }
    CHECK(a.GetId() > 0 && b.GetId() == a.GetId() + 1);
    const auto send = [&](const Figure& to, int id, float delay) {
        EntityMessageManager::SendMsg(1, to.GetId(), id, std::string(";"), delay);
    };
    send(a, 1, 0);
    CHECK_EQ(Said(), "1;");
    send(a, 3, 0.25f);
    send(a, 2, 0.15f);
    CHECK_EQ(stage.Frames(1), "");
    CHECK_EQ(stage.Frames(2), "2;3;");

    b.GetObject().SetTicking(true);
    Time::SetScale(2);  // makes the battle faster, but not real time
    send(a, 4, 0.95f);
    send(b, 5, 0.95f);
    CHECK_EQ(stage.Frames(5), "5;");
    CHECK_EQ(stage.Frames(5), "4;");

    send(b, 6, 0.05f);
    const int64_t gone = b.GetId();
    Destroy(b);
    CHECK_EQ(stage.Frames(3), "");
    EntityMessageManager::SendMsg(1, gone, 7);
}

TEST("States can change to the next or previous one; messages they refuse go to the global state") {
    const Stage stage;
    Figure& figure = Object::Create("figure").Add<Figure>();
    StateMachine<Figure>& machine = figure.m_machine;
    machine.SetCurrState(&s_walk);
    TestLog log;
    machine.ChangeToPrevState();
    CHECK_EQ(log.Take(), Strings{"ChangeState, state==null"});
    CHECK(machine.CurrStateEquals(&s_walk));
    machine.ChangeState(&s_walk);
    CHECK_EQ(Said(), "<><");
    machine.SMUpdate();
    CHECK(!machine.HandleMessage({}));
    machine.SetGlobalState(&s_hear);
    CHECK(machine.HandleMessage({.mMsgId = 8, .mUserData = std::string("!")}));
    CHECK_EQ(Said(), ".8!");
    machine.ChangeState(&s_hear);
    machine.ChangeToPrevState();
    CHECK_EQ(Said(), "><");
}

TEST("XwMoveTowards speeds up, ends exactly on its target and calls back; a new one replaces it") {
    const Stage stage;
    Object& object = Object::Create("tip");
    const auto x = [&] { return object.GetLocalPosition().x; };
    Engine::Frame(0.01f);
    object.SetActive(false);
    XwMoveTowards::Create(object, 0, 2, {5, 0, 0}, [](Object& who) { Say(who.GetName()); });
    stage.Frames(100, 0.01f);
    CHECK(object.IsActive() && std::abs(x() - 1) < 0.05f);
    XwMoveTowards::Create(object, 10, 0, {2, 0, 0}, [] { Say("there"); });
    CHECK_EQ(stage.Frames(20, 0.01f), "there");
    CHECK_EQ(x(), 2.f);
    CHECK_EQ(stage.Frames(300, 0.01f), "");

    XwGOKillSelf::Create(object, 0.5f);
    stage.Frames(4);
    const Ref<Object> ref = object;
    CHECK(ref);
    stage.Frames(3);
    CHECK(!ref);
}

TEST("The object pool returns matching objects and keeps at most 20 of a kind") {
    const Stage stage;
    constexpr auto KIND = ObjectPoolType::Grass1;
    CHECK(!XwObjectPoolMgr::GetObject(KIND) && XwObjectPoolMgr::GetObjectList(KIND, 5).empty());
    for (int i = 0; i < 23; ++i) XwObjectPoolMgr::SaveObject(KIND, Object::Create(std::to_string(i)));
    CHECK(!Engine::Find("7")->IsActive());
    XwObjectPoolMgr::CheckReachMax();
    CHECK(!XwObjectPoolMgr::GetObject(KIND, "20"));
    const Ref<Object> taken = XwObjectPoolMgr::GetObject(KIND, "7");
    CHECK(taken && taken->IsActive());
    Destroy(Engine::Find("8"));  // not by the pool
    CHECK_EQ(XwObjectPoolMgr::GetObjectList(KIND, 2).size(), 2u);
    XwObjectPoolMgr::ClearPool(KIND, 5);
    CHECK_EQ(XwObjectPoolMgr::GetObjectList(KIND, 99).size(), 5u);
}

namespace {

struct Plain : XwSingleton<Plain> {
    Plain() { Say("+"); }
    ~Plain() { Say("-"); }
    int m_value = 1;
};
class Keeper : public XwMonoSingleton<Keeper> {
    XW_TEMPLATE(Keeper, Component)
};
XW_COMPONENT(Keeper)

}  // namespace

TEST("A singleton is created on first use, or is the one that the scene has") {
    const Stage stage;
    CHECK_EQ(Plain::Instance->m_value + Plain::Instance->m_value, 2);
    Plain::Release();
    Plain::Release();
    CHECK_EQ(Plain::Instance->m_value, 1);
    CHECK_EQ(Said(), "+-+");

    Object& scene = Object::Create("scene");
    Keeper& placed = scene.Add<Keeper>();
    CHECK(&*Keeper::Instance == &placed);
    Destroy(scene);
    const Object& made = Keeper::Instance->GetObject();
    CHECK(made.GetName() == "Keeper" && made.SurvivesSceneLoads() && &made == &Keeper::Instance->GetObject());
}
