// Something that the finger carries from one place to another. While it is carried it hangs under the window's
// "Drag and Drop Root", above everything; then it goes to the container under the finger, else back to where it was.
#pragma once
#include "KitBox.h"

// Takes drag items in that are let go above it or above anything below it.
class KitDragTarget : public Component {
public:
    const Ref<Object>& GetInto() const { return into; }

protected:
    Ref<Object> into;  // where they go, such as a grid; none is this object
    XW_TEMPLATE(KitDragTarget, Component, into)
};

class KitDragItem : public KitTouched {
public:
    void SetInteractable(bool on) { interactable = on; }  // locked ones scroll the list instead
    void SetCloneOnDrag(bool on) { cloneOnDrag = on; }    // carries a copy, which ends with the drag
    static Object& GetDragRoot(Object& item);

protected:
    // The steps, which others may change; they run on what is carried. A way is in interface units.
    virtual void OnDrag(Vec2 delta);
    virtual void OnDragDropStart();
    virtual void OnDragDropMove(Vec2 delta);
    virtual void OnDragDropRelease(const Ref<Object>& surface);  // the touch area under the finger, or none
    virtual void OnDragDropEnd();

    bool TakesDrags() const override { return interactable; }
    void DragStarted() override;
    void Dragged(Vec2 delta) override;
    void DragEnded() override;

    bool interactable = true, cloneOnDrag = false;
    Ref<Object> m_home;  // the parent at the start

private:
    Ref<KitDragItem> m_carried;  // itself or its copy
    int m_place = 0;             // among the children there
    bool m_dragging = false;
    XW_TEMPLATE(KitDragItem, KitTouched, interactable, cloneOnDrag)
};
