#include "VnVisitor.h"

#include "Keys.h"
#include "KitArea.h"
#include "SceneScan.h"
#include "Template.h"
#include "VnGrassAnimation.h"
#include "VnSpace.h"
#include "XwAvatarMgr.h"
#include "XwTagLayer.h"
#include "XwUIPixelAvatarAnimation.h"

XW_COMPONENT(VnVisitor)

using Walk = XwUIPixelAvatarAnimation;
constexpr float SPEED = 2.5f, PAUSE = 1.5f;  // units per second; seconds

Ref<VnVisitor> VnVisitor::Create(const Ref<VnSpace>& place, const std::string& modelName, Vec3 at) {
    const Ref<Object> visitor = place ? Make("VnMaps/Visitor", &place->GetObject()) : Ref<Object>();
    const Ref<Object> figure =
        visitor ? XwAvatarMgr::CreateAppearence(modelName, visitor->Find("Figure")) : Ref<Object>();
    if (!figure) return {};
    figure->Add<Walk>();
    visitor->SetLocalPosition(at);
    const Ref<VnVisitor> self = visitor->Get<VnVisitor>();
    self->m_place = place;
    self->Look({});
    place->Get<SceneScan>()->Follow(visitor);
    return self;
}

void VnVisitor::Update() {
    const Vec3 own = GetObject().GetLocalPosition();
    if (const Vec2 keys = Keys::GetDirection(); !(keys == Vec2())) {
        m_isThere = true;
        m_rest = PAUSE;
        return Step(own + Vec3(keys.x, 0, keys.y) * (SPEED * Time::Delta()));
    }
    if (!m_isThere) return Step(MoveTowards(own, m_target, SPEED * Time::Delta()));
    Look({});
    m_rest -= Time::Delta();
    if (m_rest > 0 || !m_place) return;
    m_rest = PAUSE;
    GoTo(m_place->GetObject().ToLocal(m_place->GetPatrolPoint()));
}

void VnVisitor::Step(Vec3 to) {
    m_before = GetObject().GetLocalPosition();
    Look(to - m_before);
    GetObject().SetLocalPosition(to);
    if (to == m_target) m_isThere = true;
}

void VnVisitor::Look(Vec3 way) {
    int walk = way.z > 0 ? Walk::MOVE_UP : Walk::MOVE_DOWN;
    if (std::abs(way.x) > std::abs(way.z)) walk = way.x < 0 ? Walk::MOVE_LEFT : Walk::MOVE_RIGHT;
    if (way == Vec3()) walk = m_walk < 0 ? int(Walk::IDLE_DOWN) : m_walk % Walk::MOVE_LEFT;
    if (std::exchange(m_walk, walk) != walk)
        GetObject().GetBelow<Walk>()->PlayAnimation(Walk::UvAnimationType(walk), false);
}

void VnVisitor::ContactEnter(Component& other) {
    const std::string& tag = other.GetObject().GetTag();
    if (tag == XwTagLayer::AirWallTag) {
        GetObject().SetLocalPosition(m_before);
        m_isThere = true;
    }
    if (const Ref<VnGrassAnimation> grass = other.GetObject().GetAbove<VnGrassAnimation>()) grass->Play();
}
