// The touch area of an object, and the handlers of its touches. An object without one doesn't block touches.
#pragma once
#include <functional>

#include "Component.h"

class KitScroll;

// Base of components that react to touches of their object. They are notified before the handlers.
class KitTouched : public Component {
protected:
    friend class KitBox;
    virtual void Pressed(bool /*down*/) {}
    virtual void Clicked() {}
    virtual void DoubleClicked() {}                    // after the second Clicked
    virtual bool TakesDrags() const { return false; }  // if false, drags scroll the enclosing list
    virtual void DragStarted() {}
    virtual void Dragged(Vec2 /*delta*/) {}
    virtual void DragEnded() {}
    virtual void Dropped(Object& /*dragged*/) {}  // `dragged` was dropped on this object
    XW_TEMPLATE(KitTouched, Component)
};

// Each event has one handler, which receives the touched object. Copies of an object have the `click` of its template,
// but no handlers that were set by code.
class KitBox : public Component {
public:
    static constexpr uint8_t TRAITS = IS_BOX;
    using Handler = std::function<void(Object&)>;
    Handler onClick, onDoubleClick;
    std::function<void(Object&, bool down)> onPress;
    std::function<void(Object&)> onDragStart, onDragEnd;
    std::function<void(Object&, Vec2 delta)> onDrag;       // in interface units
    std::function<void(Object&, Object& dragged)> onDrop;  // `dragged` was dropped on this object

    Rect GetArea() const;  // see `area`
    void SetArea(Vec2 center, Vec2 size);
    bool HasListener() const;
    bool IsForMashing() const { return mashing; }

    // Called for touches. Code may also call these to simulate a touch. They are no-ops if there are no handlers.
    void Click();
    void DoubleClick();
    void Press(bool down);
    void StartDrag(Vec2 way = {});
    void Drag(Vec2 delta);
    void EndDrag();
    void Drop(Object& dragged);

    // Whether a drag that starts here scrolls the enclosing list, or the one that was set by SetList. Objects that
    // react to long presses turn it off during these.
    void SetDragScroll(bool on) { dragScroll = on; }
    void SetList(const Ref<KitScroll>& list) { m_list = list; }

    static KitBox& On(const Ref<Object>& object);  // finds or adds the object's KitBox

protected:
    MethodName click;
    Rect area;  // centre and size; if the size is 0, that of the widget or the clip area of the panel
    bool dragScroll = true;
    bool mashing = false;  // every tap of a quick series counts, even while the server is answering

private:
    template <class F>
    void NotifyComponents(F&& tell, bool asleepToo = false);
    template <class F, class... A>
    void CallHandler(const F& handler, A&&... args);
    Ref<KitScroll> FindList(Vec2 way = {}) const;
    Ref<KitScroll> m_list, m_scrolled;  // set by SetList; scrolled by the current drag

    XW_TEMPLATE(KitBox, Component, click, area, dragScroll, mashing)
};
