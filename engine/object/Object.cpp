#include "Object.h"

#include "EngineState.h"
#include "Log.h"

namespace {
float Round360(float angle) {
    angle = std::fmod(angle, 360.0f);
    return angle < 0 ? angle + 360 : angle + 0.0f;
}
bool OnlyZ(Vec3 angles) { return angles.x == 0 && angles.y == 0; }

// The angles of a frame, whatever its scale.
Vec3 AnglesOf(const Frame& f) {
    constexpr float DEGREES = 180 / 3.14159265358979f;
    const Vec3 forward = f.forward.Length() > 0 ? f.forward.Normalized() : Cross(f.right, f.up).Normalized();
    const Vec3 right = f.right.Normalized(), up = f.up.Normalized();
    return {Round360(std::asin(std::clamp(-forward.y, -1.0f, 1.0f)) * DEGREES),
            Round360(std::atan2(forward.x, forward.z) * DEGREES), Round360(std::atan2(right.y, up.y) * DEGREES)};
}
}  // namespace

Object::Object(std::string name) : m_name(std::move(name)) { ++TheEngine().objects; }
Object::~Object() {
    --TheEngine().objects;
    for (Object* child : m_children) delete child;
}

Object& Object::CreateInactive(std::string name, Object* parent) {
    auto* object = new Object(std::move(name));
    if (parent) {
        object->m_layer = parent->m_layer;
        object->m_parent = parent;
        object->m_ticking = parent->m_ticking;
        parent->m_children.push_back(object);
    }
    return *object;
}

Object& Object::Create(std::string name, const Ref<Object>& parent) {
    Object& object = CreateInactive(std::move(name), parent.get());
    if (!parent) TheEngine().roots.push_back(&object);
    object.Refresh();
    return object;
}

// ---- Activity ----
void Object::SetActive(bool active) {
    m_selfActive = active;
    Refresh();
}

void Object::Refresh() {
    const bool active = m_selfActive && !m_dying && (m_parent ? m_parent->m_active : !m_asset);
    if (active == m_active) return;
    if (!active) return Deactivate();
    m_active = true;
    // The hooks may destroy objects, but memory isn't freed before the end of the frame, so plain pointers stay valid.
    std::vector<Component*> components;
    for (const auto& c : m_components) components.push_back(c.get());
    for (Component* c : components)
        if (m_active && c->IsAlive()) c->Activate();
    const std::vector<Object*> children = m_children;
    for (Object* child : children)
        if (m_active && child->IsAlive() && child->m_parent == this) child->Refresh();
}

void Object::Deactivate() {
    std::vector<Component*> components;
    std::vector<Object*> open{this};
    while (!open.empty()) {
        Object* o = open.back();
        open.pop_back();
        if (!o->m_active) continue;
        o->m_active = false;
        for (const auto& c : o->m_components) components.push_back(c.get());
        open.insert(open.end(), o->m_children.rbegin(), o->m_children.rend());
    }
    for (const auto& run : TheEngine().routines)
        if (Component* owner = run->owner.get(); owner && !owner->m_object->m_active) run->stopped = true;
    for (Component* c : components)
        if (!c->m_object->m_active) c->Deactivate();  // unless a hook has activated it again
}

void Object::RunDestroyed() {
    for (Component* c : Collect(Component::Own(), 1 << 20, true)) {
        if (!c->IsAlive() || !c->m_created) continue;
        c->m_created = false;
        Guard(*c, "Destroyed", [&] { c->Destroyed(); });
    }
}

void Object::MarkDestroyed() {
    for (const auto& c : m_components) c->Die();
    for (Object* child : m_children) child->MarkDestroyed();
    Die();
}

void Destroy(const Ref<Object>& ref) {
    Object* object = ref.get();
    if (!object || object->m_dying) return;
    object->m_dying = true;
    object->Refresh();
    object->RunDestroyed();
    object->Detach();
    object->MarkDestroyed();
    TheEngine().dead.emplace_back(object);
}

void Object::DestroyChildren() {
    const std::vector<Object*> children = m_children;
    for (Object* child : children)
        if (child->IsAlive()) Destroy(child);
}

void Object::Remove(const Ref<Component>& ref) {
    Component* c = ref.get();
    if (!c) return;
    c->m_enabled = false;
    c->Deactivate();
    if (c->m_created) Guard(*c, "Destroyed", [&] { c->Destroyed(); });
    c->m_created = false;
    if (!c->IsAlive()) return;
    c->Die();
    auto& list = c->m_object->m_components;
    const auto at = std::find_if(list.begin(), list.end(), [&](const auto& own) { return own.get() == c; });
    TheEngine().deadComponents.push_back(std::move(*at));
    list.erase(at);
}

// ---- Family ----
Object* Object::GetParent() const { return m_parent; }

Object& Object::GetChild(int index) const { return *m_children.at(size_t(index)); }

void Object::Detach() {
    auto& siblings = m_parent ? m_parent->m_children : TheEngine().roots;
    std::erase(siblings, this);
    m_parent = nullptr;
}

void Object::Attach(Object* parent, int index) {
    auto& siblings = parent ? parent->m_children : TheEngine().roots;
    m_parent = parent;
    siblings.insert(index < 0 ? siblings.end() : siblings.begin() + std::min(size_t(index), siblings.size()), this);
    InheritTicking();
    Moved();
}

void Object::SetParent(const Ref<Object>& ref, bool keepWorldPlace) {
    Object* parent = ref.get();
    if (m_dying || parent == m_parent) return;
    if (parent && parent->IsChildOf(*this)) throw std::logic_error(m_name + " can't become a child of its own child");
    const Vec3 position = GetPosition(), angles = GetAngles(), scale = GetScale();
    Detach();
    Attach(parent);
    if (keepWorldPlace) {
        SetPosition(position);
        SetAngles(angles);
        const Vec3 outer = parent ? parent->GetScale() : Vec3(1, 1, 1);
        const auto part = [](float whole, float by, float old) { return by == 0 ? old : whole / by; };
        SetLocalScale(
            {part(scale.x, outer.x, m_scale.x), part(scale.y, outer.y, m_scale.y), part(scale.z, outer.z, m_scale.z)});
    }
    Refresh();
}

int Object::GetSiblingIndex() const {
    const auto& siblings = m_parent ? m_parent->m_children : TheEngine().roots;
    return int(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
    auto& siblings = m_parent ? m_parent->m_children : TheEngine().roots;
    std::erase(siblings, this);
    siblings.insert(siblings.begin() + std::clamp(index, 0, int(siblings.size())), this);
}

bool Object::IsChildOf(const Object& ancestor) const {
    for (const Object* o = this; o; o = o->m_parent)
        if (o == &ancestor) return true;
    return false;
}

void Object::SurviveSceneLoads() {
    SetParent({});
    m_survivesSceneLoads = true;
}

void Object::SetTicking(bool ticking) {
    m_ownTicking = ticking;
    InheritTicking();
}

void Object::InheritTicking() {
    m_ticking = m_ownTicking || (m_parent && m_parent->m_ticking);
    for (Object* child : m_children) child->InheritTicking();
}

// ---- Look-ups ----
Ref<Object> Object::Find(std::string_view path) const {
    const Object* at = this;
    while (!path.empty()) {
        const size_t end = std::min(path.find('/'), path.size());
        const std::string_view step = path.substr(0, end);
        path.remove_prefix(std::min(end + 1, path.size()));
        const auto next =
            std::find_if(at->m_children.begin(), at->m_children.end(), [&](Object* o) { return o->m_name == step; });
        if (next == at->m_children.end()) return {};
        at = *next;
    }
    return const_cast<Object*>(at);
}

Ref<Object> Object::Find(int id) const {
    const auto child = std::ranges::find(m_children, id, &Object::m_id);
    return child == m_children.end() ? nullptr : *child;
}
Ref<Object> Object::FindDeep(std::string_view name) const {
    if (m_name == name) return const_cast<Object*>(this);
    for (Object* child : m_children)
        if (const Ref<Object> found = child->FindDeep(name)) return found;
    return {};
}

std::string Object::GetPath() const { return (m_parent ? m_parent->GetPath() : std::string()) + "/" + m_name; }

int FindId(const Object& object) {
    for (const Object* o = &object; o; o = o->m_parent)
        if (o->m_id) return *o->m_id;
    throw std::logic_error(object.GetPath() + " has no id");
}

// ---- Components ----
Component& Object::AddInactive(const Type& type) {
    if (!type.make) throw std::logic_error(type.name + " is abstract");
    Component* c = type.make();
    c->m_object = this;
    m_components.emplace_back(c);
    return *c;
}

Component& Object::AddComponent(const Type& type) {
    Component& c = AddInactive(type);
    if (m_active) c.Activate();
    return c;
}

Component* Object::FindFirst(const Type& type) const {
    for (const auto& c : m_components)
        if (c->GetType().Is(type)) return c.get();
    return nullptr;
}

Component* FindComponent(Object& object, const Type& type) {
    for (const auto& c : object.GetComponents())
        if (c->GetType().Is(type)) return c.get();
    return nullptr;
}

Component* Object::FindBelow(const Type& type, bool hidden) const {
    if (Component* own = FindFirst(type)) return own;
    for (const Object* child : m_children)
        if (hidden || child->m_selfActive)
            if (Component* found = child->FindBelow(type, hidden)) return found;
    return nullptr;
}

std::vector<Component*> Object::Collect(const Type& type, int depth, bool hidden) const {
    std::vector<Component*> found;
    Collect(type, depth, hidden, found);
    return found;
}

void Object::Collect(const Type& type, int depth, bool hidden, std::vector<Component*>& found) const {
    for (const auto& c : m_components)
        if (c->GetType().Is(type)) found.push_back(c.get());
    if (depth <= 0) return;
    for (const Object* child : m_children)
        if (hidden || child->m_selfActive) child->Collect(type, depth - 1, hidden, found);
}

// ---- Places ----
void Object::Moved() {
    if (!m_worldKnown) return;  // then the children's isn't cached either
    m_worldKnown = false;
    ++m_moves;
    for (Object* child : m_children) child->Moved();
}

const Frame& Object::GetWorld() const {
    if (!m_worldKnown) {
        const Frame own = Frame::Make(m_position, m_angles, m_scale);
        m_world = m_parent ? m_parent->GetWorld() * own : own;
        m_worldKnown = true;
    }
    return m_world;
}

void Object::SetLocalPosition(Vec3 position) {
    m_position = position;
    Moved();
}
void Object::SetLocalAngles(Vec3 angles) {
    m_angles = {Round360(angles.x), Round360(angles.y), Round360(angles.z)};
    Moved();
}
void Object::SetLocalScale(Vec3 scale) {
    m_scale = scale;
    Moved();
}

Vec3 Object::GetAngles() const {
    // Nearly everything is rotated only about z. Then the angles can be added, which is exact.
    float z = 0;
    for (const Object* o = this; o; o = o->m_parent) {
        if (!OnlyZ(o->m_angles)) return m_parent ? AnglesOf(GetWorld()) : m_angles;
        z += o->m_angles.z;
    }
    return {0, 0, Round360(z)};
}

Vec3 Object::GetScale() const {
    Vec3 scale = m_scale;
    for (const Object* o = m_parent; o; o = o->m_parent) scale = scale * o->m_scale;
    return scale;
}

void Object::SetPosition(Vec3 position) { SetLocalPosition(m_parent ? m_parent->ToLocal(position) : position); }

void Object::SetAngles(Vec3 angles) {
    const Vec3 outer = m_parent ? m_parent->GetAngles() : Vec3();
    if (OnlyZ(outer) && OnlyZ(angles)) return SetLocalAngles({0, 0, angles.z - outer.z});
    if (!m_parent || outer == Vec3()) return SetLocalAngles(angles);
    const Frame parent = Frame::Make({}, outer, {1, 1, 1}), world = Frame::Make({}, angles, {1, 1, 1});
    SetLocalAngles(
        AnglesOf({parent.Inverse(world.right), parent.Inverse(world.up), parent.Inverse(world.forward), {}}));
}
