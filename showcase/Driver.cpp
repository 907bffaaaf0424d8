#include "Driver.h"

#include "Clock.h"
#include "Drops.h"
#include "Engine.h"
#include "HttpMgr.h"
#include "Interruption.h"
#include "KitButton.h"
#include "KitCamera.h"
#include "KitInput.h"
#include "KitLabel.h"
#include "LoginData.h"
#include "LoginServer.h"
#include "Package.h"
#include "PetHomeLandSysMgr.h"
#include "Platform.h"
#include "Scenes.h"
#include "Secrets.h"
#include "Settings.h"
#include "Tasks.h"
#include "TcpLcMgr.h"
#include "Texts.h"
#include "Touch.h"
#include "Transfer.h"
#include "World.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGame.h"
#include "XwItemDataMgr.h"
#include "XwLoginWindow.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwSingleton.h"
#include "XwUISystem.h"
#include "XwUIWindowMgr.h"
#include "game_session.h"

namespace {

constexpr float FRAME = 1 / 60.0f;

void Fail(const std::string& what) {
    if (Driver::fail) Driver::fail(what);
}

bool Matches(const Object* object, std::string_view pattern) {
    while (object) {
        const size_t slash = pattern.rfind('/');
        const std::string_view name = slash == pattern.npos ? pattern : pattern.substr(slash + 1);
        if (name != "*" && name != object->GetName()) return false;
        if (slash == pattern.npos) return true;
        pattern = pattern.substr(0, slash);
        object = object->GetParent();
    }
    return false;
}

void Collect(const std::vector<Object*>& objects, const std::function<bool(Object&)>& wanted, Refs<Object>& found) {
    for (Object* object : objects) {
        if (!object->IsActive()) continue;
        if (wanted(*object)) found.push_back(object);
        Collect(object->GetChildren(), wanted, found);
    }
}

Refs<Object> All(const std::function<bool(Object&)>& wanted) {
    Refs<Object> found;
    Collect(Engine::GetRoots(), wanted, found);
    return found;
}

Refs<Object> Showing(const std::string& text) {
    return All([&](Object& object) {
        const auto label = object.Get<KitLabel>();
        return label && label->GetText() == text;
    });
}

// Returns the smallest part of the window that has the object and a touch area: the button that a text is on, or the
// row of a list in which the touch area is beside the text.
const Object& TouchablePartOf(const Object& object) {
    const Object* part = &object;
    while (!part->GetBelow<KitBox>() && part->GetParent()) part = part->GetParent();
    return *part;
}

// Returns why a touch on the middle of the widget would miss it; empty if it wouldn't. `pixel` is set to the middle.
std::string WhyUntouchable(Object& object, Vec2& pixel) {
    const auto camera = object.GetAbove<KitCamera>();
    if (!camera) return "is in no window";
    const auto widget = object.Get<KitWidget>();
    const Vec2 center = widget ? widget->GetCenter() : Vec2();
    const Vec3 point = camera->WorldToScreen(object.ToWorld({center.x, center.y, 0}));
    pixel = {point.x, point.y};
    const auto touched = Touch::FindAt(pixel);
    if (!touched) return "can't be touched";
    const Object& hit = touched->GetObject();
    if (!object.IsChildOf(hit) && !hit.IsChildOf(TouchablePartOf(object)))
        return "is hidden or covered: a tap there touches " + hit.GetPath();
    return "";
}

void Press(const Refs<Object>& found, const std::string& what) {
    std::string why = "doesn't exist";
    for (const Ref<Object>& object : found) {
        Vec2 pixel;
        why = WhyUntouchable(*object, pixel);
        if (!why.empty()) continue;
        Touch::Down(pixel);
        Touch::Up(pixel);
        return;
    }
    Fail("\"" + what + "\" " + why);
}

}  // namespace

Driver::Driver(Where where) {
    const char* const seed = std::getenv("SEED");
    GetDice(server).Seed(seed ? std::atoi(seed) : 7);
    UseNewFolder();
    Settings::DeleteAll();
    Secrets::KeepInMemory();
    const std::string url = otherServer.empty() ? server.Url("") : otherServer;
    XwPlatformDataMgr::m_platformInfo = {.m_domain = url};
    HttpMgr::m_staCmdUrl = url + "/";
    HttpMgr::m_allServeCmdUrl = url + "/chat";
    HttpMgr::m_staSessionId = Frames::NO_SESSION;
    XwFunctionOpenDataMgr::m_unopenBtnList = server.Get<LoginData>().closedFunctions;
    XwGame::Create();
    server.player.Get<World>().isAway = where == IN_THE_GAME;
    EndGuides(server.player);  // as for a player who has played before
    if (where == AT_THE_START) Begin();
    else if (otherServer.empty()) LogIn();
}

Driver::~Driver() {
    End();
    XwPlatformDataMgr::m_platformInfo = {};
}

void Driver::Begin() {
    Scenes::Load("main");
    XwGame::Begin();
    Frames(3);
    Settle();
}

void Driver::End() {
    Engine::Reset();
    PetHomeLandSysMgr::ClearHomeLandData();
    Singletons::DestroyAll();
    Platform::Stop();
    XwAppManager::m_staHadLogined = XwAndroidSdkMgr::m_haveLogined = false;
    LoginServer::m_currSelectedServerInfo = {};
    XwLoginWindow::m_staIsFirstLogin = true;
}

void Driver::StartAgain(Where where) {
    End();
    HttpMgr::m_staSessionId = Frames::NO_SESSION;
    XwGame::Create();
    where == AT_THE_START ? Begin() : LogIn();
}

void Driver::LogIn() { LogIn(server.MakeLoginCode(server.player)); }
void Driver::LogIn(const std::string& code) {
    // data of the previous player
    XwPlayer::Release();
    XwItemDataMgr::ClearPbItemList();
    HttpMgr::HttpCmdRequest(LoginCS{.account = code});
    Settle();
}

// Before each frame, waits until the server has replied. That takes no game time, so the game is the same on every
// machine.
void Driver::Frame(float seconds) {
    using enum TcpSocket::State;
    constexpr float TOO_LONG = 30;
    const double end = Clock::SinceStart() + TOO_LONG;
    const auto isFighting = [this](const TcpSocket* line) {
        if (!line || (line->GetState() != Connecting && line->GetState() != Connected)) return false;
        const auto [port, sent, received] = line->GetTraffic();
        return port == server.GetFightPort() && !server.IsIdle(sent, received);
    };
    const auto isAsking = [&, url = server.Url("")] { return Transfer::CountRunning(url) > server.CountHanging(); };
    do {
        while (isAsking() || isFighting(TcpLcMgr::GetSocket())) {
            if (Clock::SinceStart() > end) return Fail("the server doesn't answer");
            Platform::Wait(isAsking() ? 0.002f : 0.0001f);  // only replies end the wait early
        }
    } while (Transfer::StartNext());
    if (interrupt) interrupt(*this);
    Engine::Frame(seconds);
}

void Driver::Frames(int count) {
    for (int i = 0; i < count; ++i) Frame(FRAME);
}

void Driver::Wait(float seconds) { Frames(int(std::ceil(seconds / FRAME))); }

void Driver::Settle() {
    constexpr float TOO_LONG = 30;
    const double end = Clock::SinceStart() + TOO_LONG;
    // Windows may send requests after their first reply, or one frame after they were created.
    for (int quiet = 0; quiet < 2;) {
        const int requests = HttpMgr::CountRequests();
        const bool busy = requests > server.CountHanging();
        Frame(busy ? 0 : FRAME);  // game time stands still while the server is working
        quiet = busy ? 0 : quiet + 1;
        if (Clock::SinceStart() > end) return Fail("a request takes too long");
        if (busy && HttpMgr::CountRequests() == requests) Platform::Wait(0.001f);  // for a server in another process
    }
}

bool Driver::Until(const std::function<bool()>& condition) {
    constexpr float TOO_LONG = 60;
    const double end = Clock::SinceStart() + TOO_LONG;
    while (!condition()) {
        if (Clock::SinceStart() > end) return false;
        Frames();
        Platform::Wait(0.001f);  // files and transfers need real time
    }
    return true;
}

void Driver::WaitFor(const std::string& text) {
    Until([&] { return Shows(text); });
    ExpectShown(text);
}

void Driver::Poll() {
    HttpMgr::HttpCmdRequest(HeartBeatCS{});
    Settle();
}

void Driver::Open(const std::string& uiName) {
    XwUISystem::Instance->ShowUI(uiName);
    Settle();
}

Refs<Object> Driver::Find(const std::string& pattern) {
    return All([&](Object& object) { return Matches(&object, pattern); });
}

Strings Driver::Texts(const std::string& pattern) {
    Strings texts;
    for (const auto& object : Find(pattern))
        if (const auto label = object->Get<KitLabel>()) texts.push_back(label->GetText());
    return texts;
}

std::string Driver::Text(const std::string& pattern) {
    const Strings texts = Texts(pattern);
    if (texts.size() != 1) Fail(std::to_string(texts.size()) + " texts instead of one at " + pattern);
    return texts.empty() ? "" : texts[0];
}

bool Driver::ReactsToTouch(const KitBox& box) {
    const Object& object = box.GetObject();
    return box.HasListener() || object.GetAll<KitTouched>().size() > object.GetAll<KitButton>().size();
}
bool Driver::Shows(const std::string& text) { return !Showing(text).empty(); }

bool Driver::ShowsText(const std::string& key) { return Shows(::Text(key)); }

void Driver::ExpectShown(const std::string& text) {
    if (!Shows(text)) Fail("no label shows \"" + text + "\"");
}
void Driver::ExpectTextShown(const std::string& key) { ExpectShown(::Text(key)); }

void Driver::WaitUntilTouchable() {
    // opening windows, and those below the waiting window, can't be touched yet
    Wait(0.3f);
    Settle();
    constexpr double TIME_TO_SEE = 0.5;  // seconds to notice a button that appeared with the last tap
    while (m_lastTap >= 0 && Time::Real() - m_lastTap < TIME_TO_SEE) Frames();
}

void Driver::Tap(const std::string& text) {
    WaitUntilTouchable();
    Press(Showing(text), text);
    Settle();
    m_lastTap = Time::Real();
}

void Driver::TapText(const std::string& key) { Tap(::Text(key)); }

void Driver::TapAt(const std::string& pattern) {
    WaitUntilTouchable();
    Press(Find(pattern), pattern);
    Settle();
    m_lastTap = Time::Real();
}

void Driver::TapAway(const std::string& pattern) {
    constexpr int MAX_TAPS = 20;  // if something covers it, it never goes away
    for (int taps = 0; Visible(pattern); Wait(0.3f)) {
        if (++taps > MAX_TAPS) return Fail("\"" + pattern + "\" doesn't close");
        TapAt(pattern);
    }
}

void Driver::Type(const std::string& pattern, const std::string& text) {
    TapAt(pattern);
    const Ref<KitInput> input = KitInput::GetFocused();
    if (!input) return Fail("\"" + pattern + "\" isn't an input field");
    input->SetText("");
    KitInput::TypeText(text);
}
