// The touch area of an object, and what is told when it is touched. Without one the touch goes to what lies behind.
#pragma once
#include <functional>

#include "Component.h"

class KitScroll;

// A component that acts on the touches of its object by itself, before the handlers hear of them.
class KitTouched : public Component {
protected:
    friend class KitBox;
    virtual void Pressed(bool /*down*/) {}
    virtual void Clicked() {}
    virtual void DoubleClicked() {}                    // after the second click
    virtual bool TakesDrags() const { return false; }  // else a drag scrolls the list above
    virtual void DragStarted() {}
    virtual void Dragged(Vec2 /*delta*/) {}
    virtual void DragEnded() {}
    virtual void Dropped(Object& /*dragged*/) {}  // let go above this object
    XW_TEMPLATE(KitTouched, Component)
};

// Handlers get the touched object. Setting one replaces the old one, setting none clears it. Handlers set by code are
// not copied; a `click` of the template is.
class KitBox : public Component {
public:
    static constexpr uint8_t TRAITS = IS_BOX;
    using Handler = std::function<void(Object&)>;
    Handler onClick, onDoubleClick;
    std::function<void(Object&, bool down)> onPress;
    std::function<void(Object&)> onDragStart, onDragEnd;
    std::function<void(Object&, Vec2 delta)> onDrag;       // interface units, the same on every screen
    std::function<void(Object&, Object& dragged)> onDrop;  // something was let go above this object

    Rect GetArea() const;  // follows the widget of the object, or the box set by hand
    void SetArea(Vec2 center, Vec2 size);
    bool HasListener() const;
    bool IsForMashing() const { return mashing; }

    // What a touch does; code may call these too, as if the object were touched. Nobody listening: nothing happens.
    void Click();
    void DoubleClick();
    void Press(bool down);
    void StartDrag(Vec2 way = {});
    void Drag(Vec2 delta);
    void EndDrag();
    void Drop(Object& dragged);

    // A drag that begins here scrolls the list above, or another one. Long presses switch it off until the release.
    void SetDragScroll(bool on) { dragScroll = on; }
    void SetList(const Ref<KitScroll>& list) { m_list = list; }

    static KitBox& On(const Ref<Object>& object);  // the object's area, added when it has none

protected:
    MethodName click;
    Rect area;  // centre and size; a size of 0 follows the widget, or the clip region of a panel
    bool dragScroll = true;
    bool mashing = false;  // each of many quick touches is meant, though the server has to answer them

private:
    template <class F>
    void ForTouched(F&& tell, bool asleepToo = false);
    template <class F, class... A>
    void Tell(const F& handler, A&&... args);
    Ref<KitScroll> FindList(Vec2 way = {}) const;
    Ref<KitScroll> m_list, m_scrolled;  // the list under the finger

    XW_TEMPLATE(KitBox, Component, click, area, dragScroll, mashing)
};
