// Base class of all slots that show an item or a creature. Interprets touches.
//
// Holding a slot becomes a long press, unless the finger moves first, which scrolls the surrounding list. A long press
// disables scrolling, and its release doesn't count as a click. Only one finger counts at a time, even on different
// slots.
#pragma once
#include "KitBox.h"

class XwUIBaseSlot : public KitTouched {
public:
    virtual bool IsEmpty() const = 0;
    void Lock() { m_lock = true; }  // a locked slot can only be clicked
    bool isLock() const { return m_lock; }
    void SetLongPressable(bool enable) { m_longPressable = enable; }

    bool isInvisible = false;        // ignores touches
    bool mCannotReplace = false;     // nothing can be dropped on it
    bool m_isEmptyCanClick = false;  // can be clicked while empty, unless locked
    int m_slotIndex = 0;             // index in the list of its owner

    // Unused: never called, but part of the game's design.
    void Unlock() { m_lock = false; }
    bool GetLongPressable() const { return m_longPressable; }

protected:
    virtual void Init() {}    // called once, before the slot shows anything
    virtual void Deinit() {}  // called when the slot is destroyed
    virtual void ClickHandler() {}
    virtual void DoubleClickHandler() {}
    virtual void LongPressed(bool /*begins*/) {}  // false when it ends
    virtual void Replace(XwUIBaseSlot& /*dropped*/) {}
    virtual float GetLongPressTime() const { return 0.25f; }
    static bool IsLongPress();  // whether the current touch is one

    void Created() override;
    void Disabled() override;
    void Destroyed() override { Deinit(); }
    void Pressed(bool down) override;
    void Clicked() override;
    void DoubleClicked() override;
    void DragStarted() override;
    void Dropped(Object& dragged) override;

    bool m_lock = false, m_longPressable = true;

private:
    void BeginLongPress();
    XW_TEMPLATE(XwUIBaseSlot, KitTouched, isInvisible, mCannotReplace, m_isEmptyCanClick, m_slotIndex, m_lock,
                m_longPressable)
};
