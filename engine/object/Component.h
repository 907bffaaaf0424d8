// Base of all components, which give objects their behaviour. Initialize in Created: constructors must do nothing.
#pragma once
#include "Routine.h"
#include "Type.h"

class Component : public RefTarget {
public:
    virtual ~Component() = default;

    Object& GetObject() const { return *m_object; }
    void DrawWith(Painter& painter);  // calls the Draw hook and logs its exceptions
    template <class T>
    Ref<T> Get() const;  // another component of the same object
    bool IsEnabled() const { return m_enabled; }
    void SetEnabled(bool enabled);  // only this component, not its object
    bool IsActiveAndEnabled() const { return m_active; }

    // Calls a method after `delay` seconds, at the earliest in the next frame, and then repeats it every `every`
    // seconds if that isn't 0. The calls also happen while the object is inactive. InvokeReal uses real time.
    template <class S>
    void Invoke(void (S::*method)(), float delay, float every = 0) {
        Schedule(method, Caller<S>, delay, every, false);
    }
    template <class S>
    void InvokeReal(void (S::*method)(), float delay, float every = 0) {
        Schedule(method, Caller<S>, delay, every, true);
    }
    template <class S>
    void CancelInvoke(void (S::*method)()) {
        CancelScheduled(method);
    }
    template <class S>
    bool IsInvoking(void (S::*method)()) const {
        return IsScheduled(method);
    }
    void CancelInvokes();

    // Starts a coroutine. Does nothing if the object is inactive.
    template <class S, class... P, class... A>
    RoutineHandle StartRoutine(Routine (S::*method)(P...), A&&... args) {
        if (!CanRun()) return {};
        return Run((static_cast<S*>(this)->*method)(std::forward<A>(args)...), method);
    }
    RoutineHandle StartRoutine(Routine routine) { return CanRun() ? Run(std::move(routine), {}) : RoutineHandle(); }
    template <class S, class... P>
    void StopRoutine(Routine (S::*method)(P...)) {
        StopRoutines(MethodKey(method));
    }
    void StopRoutine(const RoutineHandle& handle);
    void StopRoutines();

    static constexpr uint8_t TRAITS = 0;
    static const Type& Own();
    static const char* TypeName() { return "Component"; }
    static const Type* BaseType() { return nullptr; }
    virtual const Type& GetType() const { return Own(); }
    template <class V>
    static void Members(V&) {}

protected:
    // Hooks, in the order in which they are called.
    virtual void Created() {}  // once, when the object is first active
    virtual void Enabled() {}
    virtual void Started() {}     // once, in the next frame
    virtual void Update() {}      // in every frame
    virtual void LateUpdate() {}  // after all Updates
    virtual void Disabled() {}
    virtual void Draw(Painter&) {}  // for each camera that shows the object
    virtual void Destroyed() {}
    // This object's KitArea has entered or left another one, which is the argument.
    virtual void ContactEnter(Component&) {}
    virtual void ContactLeave(Component&) {}
    virtual void FocusChanged(bool /*focused*/) {}
    virtual void QuitWanted() {}

private:
    friend class Object;
    friend class Engine;
    friend class Copier;
    friend class TemplateBuilder;
    friend class Contacts;
    friend class SceneView;
    friend void Destroy(const Ref<Object>& object);
    template <class>
    friend struct TypeMaker;

    template <class S>
    static void Caller(Component& self, const MethodKey& key) {
        (static_cast<S&>(self).*key.As<void (S::*)()>())();
    }
    using CallerType = void (*)(Component&, const MethodKey&);
    void Schedule(MethodKey key, CallerType caller, float delay, float every, bool real);
    void CancelScheduled(const MethodKey& key);
    bool IsScheduled(const MethodKey& key) const;
    bool CanRun() const;
    RoutineHandle Run(Routine routine, MethodKey key);
    void StopRoutines(const MethodKey& key);
    void Activate();    // calls Created, if that hasn't happened yet, and Enabled
    void Deactivate();  // calls Disabled

    Object* m_object = nullptr;
    bool m_enabled = true, m_created = false, m_active = false, m_started = false, m_listed = false;
};

#include "Object.h"
