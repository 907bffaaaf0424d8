#include "KitDragItem.h"

#include "Engine.h"
#include "KitCamera.h"
#include "KitGrid.h"
#include "KitPanel.h"
#include "KitRoot.h"
#include "KitSpring.h"
#include "Touch.h"

XW_COMPONENT(KitDragTarget)
XW_COMPONENT(KitDragItem)

static void LayoutGridOf(const Ref<Object>& parent) {
    if (const Ref<KitGrid> grid = parent ? parent->Get<KitGrid>() : nullptr) grid->Layout();
}

Object& KitDragItem::GetDragRoot(Object& item) {
    constexpr const char* NAME = "Drag and Drop Root";
    constexpr int TOP = 1000;
    Object* window = &item;
    while (window->GetParent() && !window->Get<KitRoot>()) window = window->GetParent();
    if (const Ref<Object> root = window->FindDeep(NAME)) return *root;
    const Ref<KitCamera> camera = window->GetBelow<KitCamera>();
    Object& root = Object::Create(NAME, camera ? camera->GetObject() : *window);
    root.Add<KitPanel>().SetDepth(TOP);
    return root;
}

void KitDragItem::DragStarted() {
    if (!interactable || m_dragged) return;
    m_dragged = this;
    if (cloneOnDrag) {
        Object& own = GetObject();
        const Ref<Object> copy = Copy(own, own.GetParent());
        copy->SetLocalPosition(own.GetLocalPosition());
        copy->SetLocalAngles(own.GetLocalAngles());
        m_dragged = copy->Get<KitDragItem>();
    }
    m_dragged->OnDragDropStart();
}

void KitDragItem::Dragged(Vec2 delta) {
    if (m_dragged) m_dragged->OnDrag(delta);
}

void KitDragItem::DragEnded() {
    const Ref<KitDragItem> item = std::exchange(m_dragged, {});
    if (!item) return;
    const Ref<KitBox> under = Touch::FindAt(Touch::GetPosition());
    item->OnDragDropRelease(under ? Ref<Object>(under) : Ref<Object>());
    if (item) item->OnDragDropEnd();
}

void KitDragItem::OnDragDropStart() {
    Object& own = GetObject();
    m_dragging = true;
    m_home = own.GetParent();
    m_place = own.GetSiblingIndex();
    KitSpring::Stop(own);
    if (const Ref<KitBox> box = Get<KitBox>()) box->SetEnabled(false);  // so that touches find what is below it
    own.SetParent(GetDragRoot(own));
    LayoutGridOf(m_home);
}

void KitDragItem::OnDrag(Vec2 delta) {
    if (m_dragging) OnDragDropMove(delta);
}

void KitDragItem::OnDragDropMove(Vec2 delta) {
    Object& own = GetObject();
    own.SetLocalPosition(own.GetLocalPosition() + KitRoot::ToUnits(own.GetParent(), delta));
}

void KitDragItem::OnDragDropRelease(const Ref<Object>& surface) {
    Object& own = GetObject();
    m_dragging = false;
    const Ref<KitDragTarget> target = surface ? surface->GetAbove<KitDragTarget>() : nullptr;
    Ref<Object> parent = !target ? m_home : target->GetInto() ? target->GetInto() : Ref<Object>(target);
    if (cloneOnDrag || !parent) return Destroy(own);
    if (const Ref<KitBox> box = Get<KitBox>()) box->SetEnabled(true);
    own.SetParent(parent);
    if (!target) own.SetSiblingIndex(m_place);
    const Vec3 place = own.GetLocalPosition();
    own.SetLocalPosition({place.x, place.y, 0});
    LayoutGridOf(parent);
}

void KitDragItem::OnDragDropEnd() {}
