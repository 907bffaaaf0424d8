#include "Component.h"

#include "EngineState.h"

XW_COMPONENT(Component)

Object* ObjectOf(const Component* component) { return component ? &component->GetObject() : nullptr; }

void Component::DrawWith(Painter& painter) {
    Guard(*this, "Draw", [&] { Draw(painter); });
}

void Component::SetEnabled(bool enabled) {
    if (m_enabled == enabled) return;
    m_enabled = enabled;
    if (!enabled) Deactivate();
    else if (m_object->IsActive()) Activate();
}

void Component::Activate() {
    if (!m_created) {
        m_created = true;
        Guard(*this, "Created", [&] { Created(); });
    }
    if (m_active || !m_enabled || !IsAlive() || !m_object->IsActive()) return;
    m_active = true;
    EngineState& engine = TheEngine();
    if (!m_started) engine.toStart.push_back(this);
    if (!m_listed && (GetType().hooks & (HOOK_UPDATE | HOOK_LATE_UPDATE))) {
        m_listed = true;
        if (GetType().hooks & HOOK_UPDATE) engine.updates.push_back(this);
        if (GetType().hooks & HOOK_LATE_UPDATE) engine.lateUpdates.push_back(this);
    }
    Guard(*this, "Enabled", [&] { Enabled(); });
}

void Component::Deactivate() {
    if (!m_active) return;
    m_active = false;
    Guard(*this, "Disabled", [&] { Disabled(); });
}

// ---- Delayed calls ----
void Component::Schedule(MethodKey key, CallerType caller, float delay, float every, bool real) {
    TheEngine().calls.push_back({this, key, caller, delay, every, real, Time::FrameCount()});
}

void Component::CancelScheduled(const MethodKey& key) {
    for (DelayedCall& call : TheEngine().calls)
        if (call.owner == this && call.key == key) call.owner = nullptr;
}

bool Component::IsScheduled(const MethodKey& key) const {
    const auto& calls = TheEngine().calls;
    return std::any_of(calls.begin(), calls.end(),
                       [&](const DelayedCall& c) { return c.owner == this && c.key == key; });
}

void Component::CancelInvokes() {
    for (DelayedCall& call : TheEngine().calls)
        if (call.owner == this) call.owner = nullptr;
}

// ---- Routines ----
bool Component::CanRun() const { return IsAlive() && m_object->IsActive(); }

RoutineHandle Component::Run(Routine routine, MethodKey key) {
    auto run = std::make_shared<RoutineRun>();
    run->stack.push_back(std::move(routine));
    run->owner = this;
    run->key = key;
    TheEngine().routines.push_back(run);
    run->Resume();
    return run;
}

void Component::StopRoutines(const MethodKey& key) {
    for (const auto& run : TheEngine().routines)
        if (run->owner == this && run->key == key) run->stopped = true;
}

void Component::StopRoutine(const RoutineHandle& handle) {
    if (const auto run = handle.lock()) run->stopped = true;
}

void Component::StopRoutines() {
    for (const auto& run : TheEngine().routines)
        if (run->owner == this) run->stopped = true;
}

void RoutineRun::Resume() {
    running = true;
    while (!stack.empty() && !stopped) {
        const Routine::Handle handle = stack.back().m_handle;
        handle.promise().run = this;
        wait = {};
        waitingSince = Time::FrameCount();
        const size_t depth = stack.size();
        handle.resume();
        if (stack.size() > depth) continue;  // it awaits another routine, which starts immediately
        if (!handle.done()) break;           // it waits for a later frame
        const std::exception_ptr error = handle.promise().error;
        stack.pop_back();
        if (!error) continue;
        try {
            std::rethrow_exception(error);
        } catch (...) { LogCaught(owner ? owner->GetType().name + " routine" : "routine"); }
        stopped = true;
    }
    running = false;
    if (stack.empty()) stopped = true;
}

void Routine::await_suspend(Handle outer) {
    RoutineRun& run = *outer.promise().run;
    run.stack.push_back(std::move(*this));
}

void Wait::await_suspend(Routine::Handle handle) { handle.promise().run->wait = std::move(*this); }
