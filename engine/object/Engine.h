// The frame, the clocks and the free operations on objects. These accept none and do nothing with it.
#pragma once
#include <functional>
#include <string_view>

#include "Component.h"
#include "Object.h"

class Engine {
public:
    // One frame: input, started, delayed calls, routines, Update, LateUpdate, drawing, freeing.
    static void Frame(float realSeconds);
    static void Quit();  // every component hears QuitWanted first
    static bool IsQuitting();
    static void TellFocus(bool focused);
    static void Reset();  // destroys everything, for tests

    // Plain classes borrow this component, always active, for their routines and delayed calls.
    static Component& Host();

    // Parts of the engine that act once a frame. Step runs for each step of the clock, also for battle ticks.
    enum class Phase { Input, Step, Draw };
    static void Each(Phase phase, std::function<void()> act);

    // The whole scene, hidden objects included: by bare name or by full path (the first slash may be missing).
    static Ref<Object> Find(std::string_view nameOrPath);
    template <class T>
    static Ref<T> FindOne() {
        return static_cast<T*>(FindComponent(T::Own()));
    }
    template <class T>
    static Refs<T> FindAll(bool hidden = true) {
        return Object::Cast<T>(FindComponents(T::Own(), hidden));
    }
    static Refs<Object> FindByTag(std::string_view tag);  // active ones, in scene order
    static const std::vector<Object*>& GetRoots();
    static bool IsStepTicking();  // inside a battle tick

private:
    static void Step(bool ticking, float delta, float real);
    static void Free();
    static Component* FindComponent(const Type& type);
    static std::vector<Component*> FindComponents(const Type& type, bool hidden);
};

namespace Time {
float Delta();          // game time since the last frame; 1/120 in a battle tick
float UnscaledDelta();  // real time since the last frame
double Real();          // seconds since the start
double Game();          // sum of all deltas
uint64_t FrameCount();  // grows by exactly one every frame and never starts again
float GetScale();       // 0, 1, 1.5, 2 or 3
void SetScale(float scale);
int GetTargetRate();  // 30, 40 or 60
void SetTargetRate(int rate);
}  // namespace Time

void SetActive(const Ref<Object>& object, bool active);
bool IsActive(const Ref<Object>& object);
void Destroy(const Ref<Object>& object);
void Destroy(const Ref<Object>& object, float afterSeconds);
void SetLayer(const Ref<Object>& object, int layer);  // the whole subtree

// A copy with the present state of the original, named like it plus "(Clone)". Under a parent it stands at position 0
// without rotation; at the scene's root it keeps the original's place.
Ref<Object> Copy(const Ref<Object>& original);
Ref<Object> Copy(const Ref<Object>& original, const Ref<Object>& parent);
template <class T>
    requires std::is_base_of_v<Component, T>
Ref<T> Copy(const Ref<T>& original, const Ref<Object>& parent) {
    const Ref<Object> copy = Copy(Ref<Object>(original), parent);
    return copy ? copy->Get<T>() : Ref<T>();
}

// Calls what a template bound by name; the method takes nothing or the object. An empty name is nothing, one that
// nobody has an error in the log.
void CallMethod(const Ref<Object>& object, const MethodName& method);

// Runs a piece of game code; an error ends that piece alone, with a line in the log.
void Guarded(std::string_view where, const std::function<void()>& code);
template <class F>
void Guard(const Component& who, const char* what, F&& code);
void LogCaught(const std::string& where);  // inside a catch block

template <class F>
void Guard(const Component& who, const char* what, F&& code) {
    try {
        code();
    } catch (...) { LogCaught(who.GetType().name + "." + what); }
}
