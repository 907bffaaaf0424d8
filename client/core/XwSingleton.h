// Objects of which there is one, made when first asked for. They hold what belongs to the player's session: the login
// scene forgets them all, and what they listen to ends with them.
//     class XwFriendDataManager : public XwSingleton<XwFriendDataManager> {...};
//     XwFriendDataManager::Instance->m_waitReceiveFriendList
// Static members that belong to the session begin again, too, where their source says so:
//     static const Singletons::ResetAtLogin s_reset(XwFourkingsMgr::m_fourKingFight);
// A component is the one that stands in the scene, or a new one that outlives scenes:
//     class GameTimeMgr : public XwMonoSingleton<GameTimeMgr> {... XW_TEMPLATE(GameTimeMgr, Component)};
#pragma once
#include <functional>
#include <memory>

#include "Engine.h"

namespace Singletons {
void Forget();  // each is made anew when next asked for
void Begin();   // the same, but those that hear the server from the beginning are made at once
void Made(std::function<void()> forget);
void Always(std::function<void()> forget);  // each time
struct Early {
    explicit Early(void (*make)());
};
struct ResetAtLogin {
    template <class... T>
    explicit ResetAtLogin(T&... members) {
        (Always([&members, first = members] { members = first; }), ...);
    }
};
}  // namespace Singletons

// In the source of a singleton that hears the server from the beginning of a session.
#define XW_EARLY(T) static const Singletons::Early s_early##T([] { *T::Instance; });

template <class T>
class XwSingleton : public Living {
public:
    struct One {
        T& operator*() const {
            if (!s_instance) {
                s_instance.reset(new T);
                Singletons::Made([] { s_instance.reset(); });
            }
            return *s_instance;
        }
        T* operator->() const { return &**this; }
    };
    static constexpr One Instance{};
    static void Release() { s_instance.reset(); }  // made anew when next asked for

private:
    static inline std::unique_ptr<T> s_instance;
};

template <class T>
class XwMonoSingleton : public Component {
public:
    struct One {
        T& operator*() const {
            if (!m_Instance) m_Instance = Engine::FindOne<T>();
            if (!m_Instance) {
                Object& object = Object::Create(T::TypeName());
                object.SurviveSceneLoads();
                m_Instance = &object.Add<T>();
            }
            return *m_Instance;
        }
        T* operator->() const { return &**this; }
    };
    static constexpr One Instance{};

private:
    static inline Ref<T> m_Instance;
};
