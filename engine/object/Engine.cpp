#include "Engine.h"

#include <cxxabi.h>

#include "EngineState.h"
#include "Log.h"

namespace {
constexpr float TICK = 1.0f / 120;
constexpr double ROUNDING = 1e-6;
constexpr double MAX_FRAME = 0.25;  // limits the game time of a frame, so that nothing jumps after a long hitch
}  // namespace

std::string NameOf(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    return name ? name.get() : type.name();
}

void ThrowEmptyRef(const std::type_info& type) { throw EmptyRef("call through an empty reference to " + NameOf(type)); }

void LogCaught(const std::string& where) {
    try {
        throw;
    } catch (const std::exception& e) { Log::Error(where + ": " + e.what()); } catch (...) {
        Log::Error(where + ": unknown error");
    }
}

void Guarded(std::string_view where, const std::function<void()>& code) {
    try {
        code();
    } catch (...) { LogCaught(std::string(where)); }
}

EngineState& TheEngine() {
    static auto* state = new EngineState;  // never destroyed, since static objects may still use it at exit
    return *state;
}

const std::vector<Object*>& Engine::GetRoots() { return TheEngine().roots; }
bool Engine::IsStepTicking() { return TheEngine().stepTicking; }

class EngineHost : public Component {
    XW_TEMPLATE(EngineHost, Component)
};
XW_COMPONENT(EngineHost)

Component& Engine::Host() {
    EngineState& s = TheEngine();
    if (!s.host) {
        Object& object = Object::Create("EngineHost");
        object.SurviveSceneLoads();
        s.host = &object.Add<EngineHost>();
    }
    return *s.host;
}

void Engine::RunEveryFrame(Phase phase, std::function<void()> act) {
    TheEngine().phases[int(phase)].push_back(std::move(act));
}

static void Act(std::string_view where, Engine::Phase first, Engine::Phase last) {
    for (int phase = int(first); phase <= int(last); ++phase)
        for (const auto& act : TheEngine().phases[phase]) Guarded(where, act);
}

void Engine::Frame(float realSeconds) {
    EngineState& s = TheEngine();
    const double seconds = std::clamp<double>(realSeconds, 0, MAX_FRAME);
    s.real += realSeconds;
    ++s.frame;  // before the input, so that its delayed calls and waits don't count the time that has already passed
    Act("input", Phase::Touch, Phase::Answers);
    Step(false, float(seconds * s.scale), float(seconds));
    for (s.tickRest += seconds * s.scale; s.tickRest > TICK - ROUNDING; s.tickRest -= TICK) {
        ++s.frame;
        Step(true, TICK, TICK);
        Free();
    }
    if (std::abs(s.tickRest) < ROUNDING) s.tickRest = 0;  // keeps rounding errors from adding up over days
    s.unscaled = float(seconds);
    Act("drawing", Phase::Draw, Phase::Draw);
    Free();
}

void Engine::Step(bool ticking, float delta, float real) {
    EngineState& s = TheEngine();
    s.stepTicking = ticking;
    s.delta = delta;
    s.unscaled = real;
    if (!ticking) s.game += delta;
    const auto isInThisStep = [&](const Component& c) { return c.m_object->m_ticking == ticking; };
    Act("step", Phase::Messages, Phase::Contacts);

    // New components
    std::vector<Component*> toStart;
    toStart.swap(s.toStart);
    for (Component* c : toStart) {
        if (!c->IsAlive() || c->m_started || !c->m_active) continue;  // an inactive one is added again by Activate
        if (!isInThisStep(*c)) {
            s.toStart.push_back(c);
            continue;
        }
        c->m_started = true;
        Guard(*c, "Started", [&] { c->Started(); });
    }

    // Delayed calls
    const auto passed = [&](bool inRealTime) { return inRealTime ? real : delta; };
    for (size_t i = 0, n = s.calls.size(); i < n; ++i) {
        if (Component* owner = s.calls[i].owner.get(); !owner || !isInThisStep(*owner) || s.calls[i].madeAt == s.frame)
            continue;
        if ((s.calls[i].remaining -= passed(s.calls[i].real)) > 1e-6) continue;
        while (s.calls[i].owner && s.calls[i].remaining <= 1e-6) {
            const Ref<Component> owner = s.calls[i].owner;
            const MethodKey key = s.calls[i].key;
            const auto caller = s.calls[i].caller;
            if (s.calls[i].every > 0) s.calls[i].remaining += s.calls[i].every;
            else s.calls[i].owner = nullptr;
            Guard(*owner, "delayed call", [&] { caller(*owner, key); });
        }
    }
    std::erase_if(s.calls, [](const DelayedCall& c) { return !c.owner; });

    // Objects whose delay before destruction is over
    if (!ticking) {
        std::vector<Ref<Object>> due;
        for (auto& [object, seconds] : s.doomed)
            if ((seconds -= delta) <= 0) due.push_back(object);
        std::erase_if(s.doomed, [](const auto& d) { return d.second <= 0; });
        for (const auto& object : due) Destroy(object);
    }

    // Routines whose wait is over
    for (size_t i = 0, n = s.routines.size(); i < n; ++i) {
        Component* owner = s.routines[i]->owner.get();
        if (owner && !isInThisStep(*owner)) continue;
        const std::shared_ptr<RoutineRun> run = s.routines[i];
        if (!owner) run->stopped = true;
        if (run->stopped || run->running || run->waitingSince == s.frame) continue;
        Wait& wait = run->wait;
        if (wait.kind == Wait::Game || wait.kind == Wait::Real) {
            if ((wait.seconds -= passed(wait.kind == Wait::Real)) > 1e-6) continue;
        } else if (wait.kind == Wait::Condition) {
            bool done = true;
            Guard(*owner, "wait", [&] { done = wait.done(); });
            if (!done) continue;
        }
        run->Resume();
    }
    std::erase_if(s.routines, [](const auto& run) { return run->stopped && !run->running; });

    // Update and LateUpdate
    for (size_t i = 0, n = s.updates.size(); i < n; ++i)
        if (Component* c = s.updates[i]; c->m_active && c->m_started && isInThisStep(*c))
            Guard(*c, "Update", [&] { c->Update(); });
    for (size_t i = 0, n = s.lateUpdates.size(); i < n; ++i)
        if (Component* c = s.lateUpdates[i]; c->m_active && c->m_started && isInThisStep(*c))
            Guard(*c, "LateUpdate", [&] { c->LateUpdate(); });
    s.stepTicking = false;
}

void Engine::Free() {
    EngineState& s = TheEngine();
    if (s.dead.empty() && s.deadComponents.empty()) return;
    for (auto* list : {&s.toStart, &s.updates, &s.lateUpdates})
        std::erase_if(*list, [](const Component* c) { return !c->IsAlive(); });
    std::erase_if(s.routines, [](const auto& run) { return !run->owner && !run->running; });
    const auto dead = std::move(s.dead);  // destructors may destroy more objects
    const auto components = std::move(s.deadComponents);
    s.dead.clear();
    s.deadComponents.clear();
}

void Engine::Quit() {
    TheEngine().quitting = true;
    for (Component* c : FindComponents(Component::Own(), true))
        if (c->IsAlive() && c->m_created) Guard(*c, "QuitWanted", [&] { c->QuitWanted(); });
}
bool Engine::IsQuitting() { return TheEngine().quitting; }

void Engine::NotifyFocus(bool focused) {
    for (Component* c : FindComponents(Component::Own(), true))
        if (c->IsAlive() && c->m_active) Guard(*c, "FocusChanged", [&] { c->FocusChanged(focused); });
}

void Engine::Reset() {
    EngineState& s = TheEngine();
    while (!s.roots.empty()) Destroy(s.roots.back());
    s.calls.clear();
    s.doomed.clear();
    Free();
    Free();
    s.quitting = false;
    s.scale = 1;
    s.tickRest = 0;
}

// ---- Look-ups ----
Ref<Object> Engine::Find(std::string_view path) {
    if (path.starts_with('/')) path.remove_prefix(1);
    const size_t end = path.find('/');
    for (Object* root : TheEngine().roots) {
        if (end == std::string_view::npos) {
            if (const Ref<Object> found = root->FindDeep(path)) return found;
        } else if (root->GetName() == path.substr(0, end)) {
            if (const Ref<Object> found = root->Find(path.substr(end + 1))) return found;
        }
    }
    return {};
}

Component* Engine::FindComponent(const Type& type) {
    for (Object* root : TheEngine().roots)
        if (Component* found = root->FindBelow(type, true)) return found;
    return nullptr;
}

std::vector<Component*> Engine::FindComponents(const Type& type, bool hidden) {
    std::vector<Component*> found;
    for (Object* root : TheEngine().roots)
        if (hidden || root->m_selfActive) root->Collect(type, 1 << 20, hidden, found);
    return found;
}

Refs<Object> Engine::FindByTag(std::string_view tag) {
    Refs<Object> found;
    const std::function<void(Object&)> walk = [&](Object& o) {
        if (!o.IsActive()) return;
        if (o.GetTag() == tag) found.push_back(o);
        for (Object* child : o.GetChildren()) walk(*child);
    };
    for (Object* root : TheEngine().roots) walk(*root);
    return found;
}

// ---- Clocks ----
namespace Time {
float Delta() { return TheEngine().delta; }
float UnscaledDelta() { return TheEngine().unscaled; }
double Real() { return TheEngine().real; }
double Game() { return TheEngine().game; }
uint64_t FrameCount() { return TheEngine().frame; }
float GetScale() { return TheEngine().scale; }
void SetScale(float scale) { TheEngine().scale = scale; }
int GetTargetRate() { return TheEngine().targetRate; }
void SetTargetRate(int rate) { TheEngine().targetRate = rate < 20 ? 60 : rate; }
}  // namespace Time

// ---- Free operations ----
void SetActive(const Ref<Object>& object, bool active) {
    if (object) object->SetActive(active);
}
bool IsActive(const Ref<Object>& object) { return object && object->IsActive(); }
void SetLayer(const Ref<Object>& object, int layer) {
    if (!object) return;
    object->SetLayer(layer);
    for (Object* child : object->GetChildren()) SetLayer(child, layer);
}

void CallMethod(const Ref<Object>& object, const MethodName& named) {
    if (named.name.empty() || !object) return;
    for (Object* o = object.get(); o; o = o->GetParent())
        for (const auto& c : o->GetComponents())
            if (const Method* method = c->GetType().FindMethod(named.name)) {
                Component& target = *c;
                return Guard(target, method->name.c_str(), [&] { (*method)(target, *object); });
            }
    Log::Error(object->GetPath() + ": no component here or above has the handler " + named.name);
}

void Destroy(const Ref<Object>& object, float afterSeconds) {
    if (object) TheEngine().doomed.emplace_back(object, afterSeconds);
}
