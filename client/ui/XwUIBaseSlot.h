// Base of all squares that show an item or a creature: what a touch of them means.
//
// A press that lasts becomes a long press, unless a drag comes first, which scrolls the list around. A long press holds
// the list still, and the touch that ends it is no click. One finger counts at a time, whatever the slots are.
#pragma once
#include "KitBox.h"

class XwUIBaseSlot : public KitTouched {
public:
    virtual bool IsEmpty() const = 0;
    void Lock() { m_lock = true; }  // a locked one only clicks
    void Unlock() { m_lock = false; }
    bool isLock() const { return m_lock; }
    void SetLongPressable(bool enable) { m_longPressable = enable; }
    bool GetLongPressable() const { return m_longPressable; }

    bool isInvisible = false;        // hears no touches
    bool mCannotReplace = false;     // nothing can be dropped on it
    bool m_isEmptyCanClick = false;  // it clicks without anything in it, unless locked
    int m_slotIndex = 0;             // its place in the list of its owner

protected:
    virtual void Init() {}    // once, before it first shows something
    virtual void Deinit() {}  // the end
    virtual void ClickHandler() {}
    virtual void DoubleClickHandler() {}
    virtual void LongPressed(bool /*begins*/) {}  // or ends
    virtual void Replace(XwUIBaseSlot& /*dropped*/) {}
    virtual float GetLongPressTime() const { return 0.25f; }
    static bool IsLongPress();  // of the touch under way

    void Created() override;
    void Destroyed() override;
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
