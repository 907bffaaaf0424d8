// Routines are coroutines that belong to a component:
//
//     Routine XwFlow::ShowStart(int seconds) {        // pass parameters by value; no lambda with captures
//         co_await Seconds(0.2f);
//         co_await FadeIn();                          // another routine
//     }
//     StartRoutine(&XwFlow::ShowStart, 3);
//
// StartRoutine runs the code up to the first wait. A wait lasts at least one frame. If a routine stops itself, it still
// continues until its next wait.
//
// A routine is stopped when its object is deactivated. To remove something in any case, such as a speech bubble, use
// Invoke or Destroy(object, seconds), which also work while the object is inactive.
#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <vector>

#include "Ref.h"
#include "Type.h"

struct RoutineRun;

class Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;
    struct promise_type {
        RoutineRun* run = nullptr;
        std::exception_ptr error;
        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };

    explicit Routine(Handle handle) : m_handle(handle) {}
    Routine(Routine&& o) noexcept : m_handle(std::exchange(o.m_handle, nullptr)) {}
    Routine& operator=(Routine&& o) noexcept {
        std::swap(m_handle, o.m_handle);
        return *this;
    }
    ~Routine() {
        if (m_handle) m_handle.destroy();
    }

    // An awaited routine runs as a part of the outer one.
    bool await_ready() const { return false; }
    void await_suspend(Handle outer);
    void await_resume() const {}

private:
    friend struct RoutineRun;
    Handle m_handle;
};

struct Wait {
    enum Kind { Frame, Game, Real, Condition } kind = Frame;
    double seconds = 0;
    std::function<bool()> done;
    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle handle);
    void await_resume() const {}
};
inline Wait NextFrame() { return {}; }
inline Wait Seconds(float seconds) { return {Wait::Game, seconds, {}}; }
inline Wait RealSeconds(float seconds) { return {Wait::Real, seconds, {}}; }
// Waits until `done` returns true. It is called once per frame, and may capture only plain values, references and
// `this`, because GCC 12 destroys closures in a co_await twice.
template <class F>
    requires std::is_trivially_destructible_v<F>
Wait Until(F done) {
    return {Wait::Condition, 0, std::move(done)};
}

// A running routine with the routines that it awaits.
struct RoutineRun {
    std::vector<Routine> stack;  // innermost last
    Wait wait;
    Ref<Component> owner;
    MethodKey key;
    uint64_t waitingSince = 0;  // frame number
    bool running = false, stopped = false;

    void Resume();
};
using RoutineHandle = std::weak_ptr<RoutineRun>;
