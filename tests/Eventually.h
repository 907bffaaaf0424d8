#pragma once
#include <chrono>
#include <functional>
#include <thread>

// Waits until `holds` returns true, and calls `step` before each check. Returns false after two minutes: with
// sanitizers on a busy machine, a fight takes one.
inline bool Eventually(const std::function<bool()>& holds, const std::function<void()>& step = {}) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(2);
    while (std::chrono::steady_clock::now() < end) {
        if (step) step();
        if (holds()) return true;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return false;
}
