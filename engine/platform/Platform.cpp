#include "Platform.h"

#include <condition_variable>
#include <mutex>

#include "Engine.h"
#include "Sound.h"
#include "Transfer.h"

namespace Platform {
namespace {

std::mutex s_lock;
std::vector<std::function<void()>> s_calls;
double s_time = 0;
std::condition_variable s_wake;
bool s_woken = false;

[[maybe_unused]] const bool s_registered = (Engine::RunEveryFrame(Engine::Phase::Answers, Pump), true);

}  // namespace

void RunOnMainThread(std::function<void()> call) {
    std::lock_guard guard(s_lock);
    s_calls.push_back(std::move(call));
    s_woken = true;
    s_wake.notify_one();
}

void Wake() {
    std::lock_guard guard(s_lock);
    s_woken = true;
    s_wake.notify_one();
}

void Wait(float seconds) {
    std::unique_lock guard(s_lock);
    s_wake.wait_for(guard, std::chrono::duration<float>(seconds), [] { return s_woken; });
    s_woken = false;
}

void Pump() {
    std::vector<std::function<void()>> calls;
    {
        std::lock_guard guard(s_lock);
        calls.swap(s_calls);
    }
    for (const auto& call : calls) Guarded("call from another thread", call);
    Transfer::Pump(1);
    constexpr double MAX_SECONDS = 1;  // seconds; the machine may have been suspended
    Sound::Step(std::min(Time::Real() - std::exchange(s_time, Time::Real()), MAX_SECONDS), false);
}

void Stop() {
    Transfer::CancelAll();
    std::vector<std::function<void()>> calls;  // destroyed after the lock is released
    std::lock_guard guard(s_lock);
    calls.swap(s_calls);
}

}  // namespace Platform
