#include "XwUIBaseSlot.h"

#include "Engine.h"
#include "XwSingleton.h"

XW_COMPONENT(XwUIBaseSlot)

static Ref<XwUIBaseSlot> s_pressed;  // the one under the finger
static bool s_isLongPress = false;   // until the next press, or the click that ends it
static const Singletons::ResetAtLogin s_reset(s_isLongPress);

bool XwUIBaseSlot::IsLongPress() { return s_isLongPress; }

void XwUIBaseSlot::Created() {
    KitBox::On(GetObject());
    Init();
}
void XwUIBaseSlot::Disabled() {
    if (s_pressed == this) Pressed(false);  // another window has opened, or this one is closing
}

void XwUIBaseSlot::Pressed(bool down) {
    CancelInvoke(&XwUIBaseSlot::BeginLongPress);
    if (down) {
        s_isLongPress = false;
        s_pressed = this;
        if (m_longPressable && !m_lock && !isInvisible && !IsEmpty())
            InvokeReal(&XwUIBaseSlot::BeginLongPress, GetLongPressTime());
    } else if (s_pressed == this) {
        s_pressed = {};
        if (s_isLongPress) {
            KitBox::On(GetObject()).SetDragScroll(true);
            LongPressed(false);
        }
    }
}
void XwUIBaseSlot::BeginLongPress() {
    if (s_pressed != this || !GetObject().IsActive()) return;
    s_isLongPress = true;
    KitBox::On(GetObject()).SetDragScroll(false);
    LongPressed(true);
}
void XwUIBaseSlot::DragStarted() { CancelInvoke(&XwUIBaseSlot::BeginLongPress); }

void XwUIBaseSlot::Clicked() {
    const bool isClick = !std::exchange(s_isLongPress, false) && !isInvisible;
    if (isClick && (!IsEmpty() || (m_isEmptyCanClick && !m_lock))) ClickHandler();
}
void XwUIBaseSlot::DoubleClicked() {
    if (!isInvisible) DoubleClickHandler();
}

void XwUIBaseSlot::Dropped(Object& dragged) {
    // Without a long press, the finger has only scrolled a list.
    if (!s_isLongPress || m_lock || mCannotReplace) return;
    if (const Ref<XwUIBaseSlot> slot = dragged.Get<XwUIBaseSlot>()) Replace(*slot);
}
