// The engine's state between frames. Internal to engine/object.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "Engine.h"

struct DelayedCall {
    Ref<Component> owner;  // null if cancelled
    MethodKey key;
    void (*caller)(Component&, const MethodKey&);
    double remaining;
    double every;
    bool real;
    uint64_t madeAt;  // frame number
};

struct EngineState {
    std::vector<Object*> roots;
    int objects = 0;  // number of objects in memory; destroyed ones are freed at the end of the frame
    std::vector<Component*> toStart, updates, lateUpdates;
    std::vector<DelayedCall> calls;
    std::vector<std::shared_ptr<RoutineRun>> routines;
    std::vector<std::pair<Ref<Object>, double>> doomed;  // to be destroyed, with the remaining seconds
    std::vector<std::unique_ptr<Object>> dead;
    std::vector<std::unique_ptr<Component>> deadComponents;
    std::vector<std::function<void()>> phases[int(Engine::Phase::Draw) + 1];
    Ref<Component> host;
    bool quitting = false, stepTicking = false;
    float delta = 0, unscaled = 0, scale = 1;
    double real = 0, game = 0, tickRest = 0;
    uint64_t frame = 0;
    int targetRate = 40;
};
EngineState& TheEngine();
