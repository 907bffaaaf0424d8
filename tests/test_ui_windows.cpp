// The window stack, the named UIs and their popups.
#include "Engine.h"
#include "KitBox.h"
#include "Messenger.h"
#include "Scenes.h"
#include "Template.h"
#include "Test.h"
#include "XwSingleton.h"
#include "XwUISystem.h"
#include "XwUIWindowMgr.h"

using enum XwWindowID;

namespace {

Strings s_heard;
Strings Take() { return std::exchange(s_heard, {}); }

// Records the messages that it gets from the window stack.
class TestStacked : public XwUIWindow {
    void MsgProc(int msg) override { s_heard.push_back(GetObject().GetName()[0] + std::to_string(msg)); }
    XW_TEMPLATE(TestStacked, XwUIWindow)
};
XW_COMPONENT(TestStacked)

class TestUIMgr : public XwBaseUIMgr {
public:
    TestUIMgr() : XwBaseUIMgr("TestB") {}
    void Init() override { s_heard.push_back("init"); }
    void Open() override { s_heard.push_back("open"); }
    void Close() override { s_heard.push_back("close"); }
};
XW_UI_MANAGER(TestUIMgr)

struct Interface {
    Interface() {
        XwUIWindowMgr::Create();
        for (const char* name : {"A", "B", "C"})
            Templates::Add("Windows/Test" + std::string(name),
                           "<Node name='" + std::string(name) + "'><TestStacked/></Node>");
        Take();
    }
    ~Interface() {
        Engine::Reset();
        Singletons::DestroyAll();
    }
    static bool Push(XwWindowID id, const char* name) {
        return XwUIWindowMgr::CreateWindow(id, Make("Windows/Test" + std::string(name)));
    }
    static Strings Shown() {
        Strings names;
        for (Object* child : XwUISystem::Instance->parentTran->GetChildren())
            if (child->IsActive() && child->GetName() != "XwUISystem")
                names.push_back(child->GetName().substr(0, child->GetName().find("(Clone)")));
        return names;
    }
};

}  // namespace

TEST("Only the top window is visible, and each window is told about its changes of state") {
    Interface interface;
    Interface::Push(E_WINDOW_ID_TASK, "A");
    Interface::Push(E_WINDOW_ID_SHOP, "B");
    CHECK_EQ(Take(), (Strings{"A1", "A3", "A4", "B1", "B3"}));
    Interface::Push(E_WINDOW_ID_SHOP, "C");  // has the same id as B, so B is closed first
    CHECK_EQ(Take(), (Strings{"B5", "A3", "A4", "C1", "C3"}));
    CHECK_EQ(Interface::Shown(), Strings{"C"});

    XwUIWindowMgr::CloseWindow(E_WINDOW_ID_TASK);  // this window is below the top one
    CHECK_EQ(Take(), Strings{"A5"});
    CHECK_EQ(XwUIWindowMgr::m_staCurrWindowId, E_WINDOW_ID_SHOP);
    XwUIWindowMgr::CloseWindow(E_WINDOW_ID_SHOP);
    CHECK(XwUIWindowMgr::m_self->IsEmpty() && Interface::Shown().empty());
    CHECK_EQ(XwUIWindowMgr::m_staCurrWindowId, E_WINDOW_ID_MAX);
    Take();

    Interface::Push(E_WINDOW_ID_TASK, "A");
    Interface::Push(E_WINDOW_ID_SHOP, "B");
    Destroy(Engine::Find("B(Clone)"));  // destroyed without telling the window stack
    XwUIWindowMgr::CloseWindow(E_WINDOW_ID_MAP);
    CHECK_EQ(Interface::Shown(), Strings{"A"});
    CHECK(!XwUIWindowMgr::CreateWindow(E_WINDOW_ID_MAP, nullptr));
    Scenes::Load("City");  // the root survives scene loads and keeps this path
    CHECK(Engine::Find("/UIWindowRoot/Camera/ChildRoot/XwUISystem") && !XwUIWindowMgr::m_self->IsEmpty());
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    CHECK(Interface::Shown().empty());
}

TEST("The top window controls currency bar and scene camera; an empty stack is reported later") {
    Interface interface;
    struct Listener {
        void Bar(bool hide) { s_heard.push_back(hide ? "no bar" : "bar"); }
        void Scene(bool on) { s_heard.push_back(on ? "scene" : "no scene"); }
        void Empty() { s_heard.push_back("empty"); }
        Listener() {
            Messenger::AddListener(XwMacro::CST_HIDE_CURRENCY_PANEL, this, &Listener::Bar);
            Messenger::AddListener(XwMacro::E_ACTIVE_SCENE_CAMERA, this, &Listener::Scene);
            Messenger::AddListener(XwMacro::CST_UIWINDOW_EMPTY_BY_CLOSE, this, &Listener::Empty);
        }
        ~Listener() {
            Messenger::RemoveListener(XwMacro::CST_HIDE_CURRENCY_PANEL, this, &Listener::Bar);
            Messenger::RemoveListener(XwMacro::E_ACTIVE_SCENE_CAMERA, this, &Listener::Scene);
            Messenger::RemoveListener(XwMacro::CST_UIWINDOW_EMPTY_BY_CLOSE, this, &Listener::Empty);
        }
    } listener;
    const auto told = [](XwWindowID id) {
        XwUIWindowMgr::CreateWindow(id, Object::Create("window"));
        const Strings heard = Take();
        return Strings(heard.end() - 2, heard.end());
    };
    CHECK_EQ(told(E_WINDOW_ID_CHATTING), (Strings{"no bar", "scene"}));
    CHECK_EQ(told(E_WINDOW_ID_RECHARGESHOP), (Strings{"bar", "scene"}));
    CHECK_EQ(told(E_WINDOW_ID_REAL_PVP), (Strings{"no bar", "no scene"}));
    CHECK_EQ(told(E_WINDOW_ID_TASK), (Strings{"bar", "no scene"}));
    for (const XwWindowID id : {E_WINDOW_ID_CHATTING, E_WINDOW_ID_RECHARGESHOP, E_WINDOW_ID_REAL_PVP})
        XwUIWindowMgr::CloseWindow(id);
    Take();
    XwUIWindowMgr::CloseWindow(E_WINDOW_ID_TASK);
    CHECK_EQ(Take(), (Strings{"no bar", "scene"}));
    Engine::Frame(0.02f);
    CHECK_EQ(Take(), Strings{"empty"});
}

TEST("A named UI opens only once, can be hidden and closed, and its manager is told") {
    Interface interface;
    XwUISystem& ui = *XwUISystem::Instance;
    ui.ShowUI("TestB");
    ui.ShowUI("TestB");
    CHECK_EQ(Take(), (Strings{"init", "open"}));
    ui.CloseUI("TestB");
    CHECK(!ui.IsOpen("TestB") && ui.GetUI("TestB") && Interface::Shown().empty());
    ui.ShowUI("TestB");
    CHECK(ui.IsOpen("TestB"));
    ui.DelUI("TestB");
    CHECK(!ui.GetUI("TestB"));
    CHECK_EQ(Take(), (Strings{"close", "open", "close"}));

    ui.ShowUI("TestB");
    Destroy(ui.GetUI("TestB"));
    CHECK(!ui.IsOpen("TestB"));
    ui.ShowUI("TestB");  // opens anew, as its window was destroyed
    CHECK_EQ(Take(), (Strings{"init", "open", "close", "init", "open"}));
    ui.ShowUI("Nobody");
    CHECK(!ui.IsOpen("Nobody"));

    ui.GetUI("TestB")->SetActive(false);  // covered by another window
    ui.ShowUI("TestB");
    CHECK(ui.GetUI("TestB")->IsActive());
}

TEST("The close button closes a window that has no handler for it") {
    Interface interface;
    Templates::Add("Windows/TestB", "<Window title=''/>");
    const auto tap = [] { Engine::Find("CloseButton")->Get<KitBox>()->Click(); };
    XwUISystem::Instance->ShowUI("TestB");
    tap();
    CHECK(!XwUISystem::Instance->GetUI("TestB"));
    CHECK_EQ(Take().back(), "close");
    Interface::Push(E_WINDOW_ID_TASK, "B");
    tap();
    CHECK(XwUIWindowMgr::m_self->IsEmpty() && Interface::Shown().empty());
}

TEST("Named UIs with the same window id close each other; closing the old one keeps the new one") {
    Interface interface;
    XwUISystem& ui = *XwUISystem::Instance;
    for (const char* name : {"XwGuildFruittree", "XwGuildGxRank"})
        Templates::Add("Windows/" + std::string(name), "<Node/>");
    ui.ShowUI("XwGuildFruittree");
    ui.ShowUI("XwGuildGxRank");
    CHECK_EQ(Interface::Shown(), Strings{"XwGuildGxRank"});
    ui.DelUI("XwGuildFruittree");
    CHECK_EQ(Interface::Shown(), Strings{"XwGuildGxRank"});
}

TEST("Only the newest popup is visible, whichever one is closed") {
    Interface interface;
    XwUISystem& ui = *XwUISystem::Instance;
    const auto open = [&] {
        for (const char* name : {"TestA", "TestB", "TestC"}) ui.ShowPopUpWindow(name, ui.parentTran);
    };
    struct Case {
        const char* closed;
        Strings shown;
    };
    for (const Case& c :
         {Case{"TestC", {"TestB"}}, Case{"TestA", {"TestC"}}, Case{"TestB", {"TestC"}}, Case{"none", {"TestC"}}}) {
        open();
        CHECK(!ui.ShowPopUpWindow("Nobody", ui.parentTran));
        ui.ClosePopUpWindow(c.closed);
        CHECK_EQ(Interface::Shown(), c.shown, c.closed);
        for (const char* name : {"TestA", "TestB", "TestC"}) ui.ClosePopUpWindow(name);
    }
    open();
    ui.ClearSystemData();  // the next player must not see them
    CHECK_EQ(Interface::Shown(), Strings());
}
