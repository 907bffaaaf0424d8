#include "EngineState.h"

// Copies an object with its descendants without activating them, then the members that are listed in XW_TEMPLATE.
// References within the original are changed to refer to the copies.
class Copier {
public:
    static Object& Copy(const Object& original) {
        // Huge lists from a server would use up all memory. The limit is ten times the largest scene, since a window
        // that is rebuilt several times in a frame also counts several times.
        constexpr int MAX_OBJECTS = 200'000;
        if (TheEngine().objects > MAX_OBJECTS) throw std::length_error("there are too many objects");
        Copier copier;
        Object& copy = copier.Tree(original, nullptr);
        for (const auto& [from, to] : copier.m_components)
            for (const Member& m : from->GetType().members) m.type->copy(m.In(*to), m.In(*from), copier.m_copies);
        copy.m_name += "(Clone)";
        return copy;
    }

    static Ref<Object> Place(Object& copy, Object* parent) {
        copy.Attach(parent);
        copy.Refresh();
        return copy;
    }

private:
    Object& Tree(const Object& from, Object* parent) {
        Object& to = Object::CreateInactive(from.m_name, parent);
        m_copies[&from] = &to;
        to.m_id = from.m_id;
        to.m_tag = from.m_tag;
        to.m_layer = from.m_layer;
        to.m_position = from.m_position;
        to.m_angles = from.m_angles;
        to.m_scale = from.m_scale;
        to.m_selfActive = from.m_selfActive;
        to.m_ownTicking = from.m_ownTicking;
        for (const auto& c : from.m_components) {
            Component& component = to.AddInactive(c->GetType());
            component.m_enabled = c->m_enabled;
            m_copies[c.get()] = &component;
            m_components.emplace_back(c.get(), &component);
        }
        for (const Object* child : from.m_children) Tree(*child, &to);
        return to;
    }

    Copies m_copies;
    std::vector<std::pair<Component*, Component*>> m_components;
};

Ref<Object> Copy(const Ref<Object>& original) {
    return original ? Copier::Place(Copier::Copy(*original), nullptr) : Ref<Object>();
}

Ref<Object> Copy(const Ref<Object>& original, const Ref<Object>& parent) {
    if (!original) return {};
    Object& copy = Copier::Copy(*original);
    copy.SetLocalPosition({});
    copy.SetLocalAngles({});
    return Copier::Place(copy, parent.get());
}
