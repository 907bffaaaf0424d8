// An object that the player can drag to another place. While it is dragged, it belongs to the window's "Drag and Drop
// Root" and is above everything. Then it moves to the KitDragTarget under the finger, or back if there is none.
#pragma once
#include "KitBox.h"

// Accepts items that are dropped on its object or on a descendant.
class KitDragTarget : public Component {
public:
    const Ref<Object>& GetInto() const { return into; }

protected:
    Ref<Object> into;  // their new parent, such as a grid; null: this object
    XW_TEMPLATE(KitDragTarget, Component, into)
};

class KitDragItem : public KitTouched {
public:
    void SetInteractable(bool on) { interactable = on; }  // if off, drags scroll the list
    void SetCloneOnDrag(bool on) { cloneOnDrag = on; }    // drags a copy, which is destroyed afterwards
    static Object& GetDragRoot(Object& item);

protected:
    // The steps of a drag, for subclasses. They are called on the object that is dragged, which may be a copy. `delta`
    // is in interface units.
    virtual void OnDrag(Vec2 delta);
    virtual void OnDragDropStart();
    virtual void OnDragDropMove(Vec2 delta);
    virtual void OnDragDropRelease(const Ref<Object>& surface);  // the touch area under the finger, or null
    virtual void OnDragDropEnd();

    bool TakesDrags() const override { return interactable; }
    void DragStarted() override;
    void Dragged(Vec2 delta) override;
    void DragEnded() override;

    bool interactable = true, cloneOnDrag = false;
    Ref<Object> m_home;  // parent before the drag

private:
    Ref<KitDragItem> m_dragged;  // this item or its copy; null when there is no drag
    int m_place = 0;             // position among the siblings before the drag
    bool m_dragging = false;
    XW_TEMPLATE(KitDragItem, KitTouched, interactable, cloneOnDrag)
};
