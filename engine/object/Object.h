// A node of the scene: name, position, children and components. Engine.h has free functions that also accept null.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Component.h"
#include "Maths.h"
#include "Ref.h"

class Object : public RefTarget {
public:
    // Without a parent, the object is at the root of the scene.
    static Object& Create(std::string name, const Ref<Object>& parent = {});

    const std::string& GetName() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }
    // The id of what the object shows, such as a row of a config table; 0 if it has none. Setting it also names the
    // object after it. Handlers in templates may take it as their argument.
    int GetId() const { return m_id.value_or(0); }
    void SetId(int id) {
        m_id = id;
        m_name = std::to_string(id);
    }
    int GetLayer() const { return m_layer; }
    void SetLayer(int layer) { m_layer = layer; }  // without its descendants; SetLayer(ref, layer) includes them
    const std::string& GetTag() const { return m_tag; }
    void SetTag(std::string tag) { m_tag = std::move(tag); }

    // IsSelfActive returns the object's own state. IsActive is also false if an ancestor is inactive.
    void SetActive(bool active);
    bool IsSelfActive() const { return m_selfActive; }
    bool IsActive() const { return m_active; }

    // Children are in the order of drawing and layout.
    Object* GetParent() const;  // null at the root of the scene
    void SetParent(const Ref<Object>& parent, bool keepWorldPlace = true);
    int GetChildCount() const { return int(m_children.size()); }
    Object& GetChild(int index) const;
    const std::vector<Object*>& GetChildren() const { return m_children; }
    int GetSiblingIndex() const;
    void SetSiblingIndex(int index);
    template <class Less>
    void SortChildren(Less less) {
        std::stable_sort(m_children.begin(), m_children.end(), less);
    }
    bool IsChildOf(const Object& ancestor) const;  // or the object itself
    void DestroyChildren();

    // These also find hidden objects. If there is none, they return null and log nothing.
    Ref<Object> Find(std::string_view path) const;      // such as "Anchor-TopLeft/Portrait"
    Ref<Object> Find(int id) const;                     // the child with this id
    Ref<Object> FindDeep(std::string_view name) const;  // by name, depth first, beginning with this object
    std::string GetPath() const;

    // Components. Subclasses of T match, too.
    template <class T>
    T& Add() {
        return static_cast<T&>(AddComponent(CheckedType<T>()));
    }
    Component& AddComponent(const Type& type);
    template <class T>
    Ref<T> Get() const {
        return static_cast<T*>(FindFirst(T::Own()));
    }
    template <class T>
    T& GetOrAdd() {
        T* found = static_cast<T*>(FindFirst(T::Own()));
        return found ? *found : Add<T>();
    }
    template <class T>
    Refs<T> GetAll() const {
        return Cast<T>(Collect(T::Own(), 0, true));
    }
    // Searches this object and its descendants, including hidden ones only if `hidden` is set.
    template <class T>
    Ref<T> GetBelow(bool hidden = false) const {
        return static_cast<T*>(FindBelow(T::Own(), hidden));
    }
    template <class T>
    Refs<T> GetAllBelow(bool hidden = false) const {
        return Cast<T>(Collect(T::Own(), 1 << 20, hidden));
    }
    template <class T>
    Refs<T> GetOfChildren(bool hidden = false) const {  // direct children only
        Refs<T> all;
        for (Object* child : m_children)
            if (T* found = hidden || child->m_selfActive ? static_cast<T*>(child->FindFirst(T::Own())) : nullptr)
                all.push_back(found);
        return all;
    }
    template <class T>
    Ref<T> GetAbove() const {  // of this object or its nearest ancestor that has one
        for (const Object* o = this; o; o = o->m_parent)
            if (Component* found = o->FindFirst(T::Own())) return static_cast<T*>(found);
        return {};
    }
    const std::vector<std::unique_ptr<Component>>& GetComponents() const { return m_components; }
    static void Remove(const Ref<Component>& component);  // destroys a component, but not its object

    // Relative to the parent. Angles are normalized to 0 to below 360.
    Vec3 GetLocalPosition() const { return m_position; }
    Vec3 GetLocalAngles() const { return m_angles; }
    Vec3 GetLocalScale() const { return m_scale; }
    void SetLocalPosition(Vec3 position);
    void SetLocalAngles(Vec3 angles);
    void SetLocalScale(Vec3 scale);
    void SetLocalScale(float scale) { SetLocalScale({scale, scale, scale}); }
    // In world units.
    const Frame& GetWorld() const;
    Vec3 GetPosition() const { return GetWorld().origin; }
    Vec3 GetAngles() const;
    Vec3 GetScale() const;
    void SetPosition(Vec3 position);
    void SetAngles(Vec3 angles);
    Vec3 ToWorld(Vec3 point) const { return GetWorld() * point; }
    Vec3 ToLocal(Vec3 point) const { return GetWorld().Inverse(point); }
    uint32_t GetMoves() const { return m_moves; }  // incremented when the world position may have changed

    void SurviveSceneLoads();  // with all descendants; moves the object to the root of the scene
    bool SurvivesSceneLoads() const { return m_survivesSceneLoads; }
    // A ticking object and its descendants are updated in fixed ticks of 1/120 s, so that results don't depend on the
    // frame rate.
    void SetTicking(bool ticking);
    bool IsTicking() const { return m_ticking; }

    ~Object();

private:
    friend class Engine;
    friend class Component;
    friend class Copier;
    friend class TemplateBuilder;
    friend class Contacts;
    friend class SceneView;
    friend void Destroy(const Ref<Object>& object);
    friend int FindId(const Object& object);

    explicit Object(std::string name);
    static Object& CreateInactive(std::string name, Object* parent);
    Component& AddInactive(const Type& type);
    template <class T>
    static const Type& CheckedType() {
        static_assert(std::is_same_v<typename T::Self, T>, "the class lacks its XW_TEMPLATE list");
        return T::Own();
    }
    template <class T>
    static Refs<T> Cast(const std::vector<Component*>& found) {
        Refs<T> all;
        for (Component* c : found) all.push_back(static_cast<T*>(c));
        return all;
    }
    Component* FindFirst(const Type& type) const;
    Component* FindBelow(const Type& type, bool hidden) const;
    std::vector<Component*> Collect(const Type& type, int depth, bool hidden) const;
    void Collect(const Type& type, int depth, bool hidden, std::vector<Component*>& found) const;
    void Refresh();  // updates m_active after a change of m_selfActive or of the parent
    void Deactivate();
    void RunDestroyed();
    void MarkDestroyed();
    void Attach(Object* parent, int index = -1);
    void Detach();
    void Moved();
    void InheritTicking();

    std::string m_name, m_tag;
    std::optional<int> m_id;
    Object* m_parent = nullptr;
    std::vector<Object*> m_children;
    std::vector<std::unique_ptr<Component>> m_components;
    Vec3 m_position, m_angles, m_scale{1, 1, 1};
    mutable Frame m_world;
    mutable bool m_worldKnown = false;
    uint32_t m_moves = 0;
    int m_layer = 0;
    bool m_selfActive = true, m_active = false, m_survivesSceneLoads = false, m_ticking = false, m_ownTicking = false,
         m_dying = false, m_asset = false;
};

template <class T>
Ref<T> Component::Get() const {
    return m_object->Get<T>();
}
