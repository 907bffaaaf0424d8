// The frame loop, the clocks, and free functions for objects. These functions accept null and then do nothing.
#pragma once
#include <functional>
#include <string_view>

#include "Component.h"
#include "Object.h"

class Engine {
public:
    // Runs one frame: input, Started, delayed calls, routines, Update, LateUpdate, drawing, freeing destroyed objects.
    static void Frame(float realSeconds);
    static void Quit();  // calls QuitWanted of all components; the main loop then ends
    static bool IsQuitting();
    static void NotifyFocus(bool focused);
    static void Reset();  // destroys everything, for tests

    // A component that is always active, for the routines and delayed calls of classes that aren't components.
    static Component& Host();

    // Registers a function that is called in every frame, in the order of the phases. Those from Messages to Contacts
    // are also called in every battle tick.
    enum class Phase { Touch, Answers, Messages, Timers, Contacts, Draw };
    static void RunEveryFrame(Phase phase, std::function<void()> act);

    // Searches the whole scene, including hidden objects, by name or by full path (the leading slash is optional).
    static Ref<Object> Find(std::string_view nameOrPath);
    template <class T>
    static Ref<T> FindOne() {
        return static_cast<T*>(FindComponent(T::Own()));
    }
    template <class T>
    static Refs<T> FindAll(bool hidden = true) {
        return Object::Cast<T>(FindComponents(T::Own(), hidden));
    }
    static Refs<Object> FindByTag(std::string_view tag);  // only active objects, in scene order
    static const std::vector<Object*>& GetRoots();
    static bool IsStepTicking();  // true during a battle tick

private:
    static void Step(bool ticking, float delta, float real);
    static void Free();
    static Component* FindComponent(const Type& type);
    static std::vector<Component*> FindComponents(const Type& type, bool hidden);
};

namespace Time {
float Delta();          // game time since the last frame; 1/120 in a battle tick
float UnscaledDelta();  // real time since the last frame
double Real();          // real seconds since the start
double Game();          // game time since the start
uint64_t FrameCount();  // incremented in every frame and every battle tick, never reset
float GetScale();       // speed of the game time: 0, 1, 1.5, 2 or 3
void SetScale(float scale);
int GetTargetRate();  // frames per second: 30, 40 or 60
void SetTargetRate(int rate);
}  // namespace Time

void SetActive(const Ref<Object>& object, bool active);
bool IsActive(const Ref<Object>& object);
void Destroy(const Ref<Object>& object);
void Destroy(const Ref<Object>& object, float afterSeconds);
void SetLayer(const Ref<Object>& object, int layer);  // also of all descendants

// Copies an object in its current state and appends "(Clone)" to its name. With a parent, the copy is at position 0
// without rotation. Otherwise it is at the root of the scene and keeps the original's local position and rotation.
Ref<Object> Copy(const Ref<Object>& original);
Ref<Object> Copy(const Ref<Object>& original, const Ref<Object>& parent);
template <class T>
    requires std::is_base_of_v<Component, T>
Ref<T> Copy(const Ref<T>& original, const Ref<Object>& parent) {
    const Ref<Object> copy = Copy(Ref<Object>(original), parent);
    return copy ? copy->Get<T>() : Ref<T>();
}

// Calls a method that a template refers to by name: of the object, or of its nearest ancestor that has it. The method
// may take the object, or the id of the object or its nearest ancestor that has one. An empty name does nothing, an
// unknown one logs an error.
void CallMethod(const Ref<Object>& object, const MethodName& method);

// Runs a piece of game code. An exception ends only this piece, and is logged.
void Guarded(std::string_view where, const std::function<void()>& code);
template <class F>
void Guard(const Component& who, const char* what, F&& code);
void LogCaught(const std::string& where);  // only inside a catch block

template <class F>
void Guard(const Component& who, const char* what, F&& code) {
    try {
        code();
    } catch (...) { LogCaught(who.GetType().name + "." + what); }
}
