// Singletons, created on first use. They contain the state of the player's session: the login scene destroys them all,
// which also removes their event listeners.
//     class XwFriendDataManager : public XwSingleton<XwFriendDataManager> {...};
//     XwFriendDataManager::Instance->m_waitReceiveFriendList
// Static members that belong to the session must be listed in their source, to be reset as well:
//     static const Singletons::ResetAtLogin s_reset(XwJdlsWindow::m_iSJdlsBattle);
// tools/lint reports all others, unless a comment beside them says why they outlive the session.
// For a component, Instance is the one in the scene. If there is none, it is created and exists until the next login:
//     class GameTimeMgr : public XwMonoSingleton<GameTimeMgr> {... XW_TEMPLATE(GameTimeMgr, Component)};
#pragma once
#include <functional>
#include <memory>

#include "Engine.h"

namespace Singletons {
void DestroyAll();  // destroys all singletons; each is created again on next use
void Begin();       // the same, then creates those declared with XW_EARLY
void OnNextDestroy(std::function<void()> forget);
void OnEveryDestroy(std::function<void()> forget);  // calls `forget` in every DestroyAll()
struct Early {
    explicit Early(void (*make)());
};
struct ResetAtLogin {
    template <class... T>
    explicit ResetAtLogin(T&... members) {
        (OnEveryDestroy([&members, first = members] { members = first; }), ...);
    }
};
}  // namespace Singletons

// For singletons that must receive server messages from the start of a session. To be used in the source of T.
#define XW_EARLY(T) static const Singletons::Early s_early##T([] { *T::Instance; });

template <class T>
class XwSingleton : public RefTarget {
public:
    struct Accessor {
        T& operator*() const {
            if (!s_instance) {
                s_instance.reset(new T);
                Singletons::OnNextDestroy([] { s_instance.reset(); });
            }
            return *s_instance;
        }
        T* operator->() const { return &**this; }
    };
    static constexpr Accessor Instance{};
    static void Release() { s_instance.reset(); }  // destroys it; the next use creates a new one

private:
    static inline std::unique_ptr<T> s_instance;  // never outlives the session
};

template <class T>
class XwMonoSingleton : public Component {
public:
    struct Accessor {
        T& operator*() const {
            if (!m_Instance) m_Instance = Engine::FindOne<T>();
            if (!m_Instance) {
                Object& object = Object::Create(T::TypeName());
                object.SurviveSceneLoads();
                m_Instance = &object.Add<T>();
                Singletons::OnNextDestroy([] { Destroy(m_Instance); });
            }
            return *m_Instance;
        }
        T* operator->() const { return &**this; }
    };
    static constexpr Accessor Instance{};

private:
    static inline Ref<T> m_Instance;
};
