// Base of all behaviour. Constructors do nothing: work begins in Created.
#pragma once
#include "Routine.h"
#include "Type.h"

class Component : public Living {
public:
    virtual ~Component() = default;

    Object& GetObject() const { return *m_object; }
    void DrawWith(Painter& painter);  // the Draw hook, an error ends it alone
    template <class T>
    Ref<T> Get() const;  // another component of the same object
    bool IsEnabled() const { return m_enabled; }
    void SetEnabled(bool enabled);  // this component alone
    bool IsActiveAndEnabled() const { return m_awake; }

    // Calls a method later, never inside this call; `every` repeats it. Such calls outlive deactivation.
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

    // On an inactive object a start does nothing.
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
    // Hooks, in the order of a life.
    virtual void Created() {}  // once, when the object is first active
    virtual void Enabled() {}
    virtual void Started() {}     // once, on the next frame
    virtual void Update() {}      // each frame
    virtual void LateUpdate() {}  // after all Updates
    virtual void Disabled() {}
    virtual void Draw(Painter&) {}  // for each camera that sees it
    virtual void Destroyed() {}
    // Touch areas met or left each other; the other area's component.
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
    void Wake();        // Created when due, then Enabled
    void FallAsleep();  // Disabled

    Object* m_object = nullptr;
    bool m_enabled = true, m_created = false, m_awake = false, m_started = false, m_listed = false;
};

#include "Object.h"
