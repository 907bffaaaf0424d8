// A bar whose value the finger sets. KitBox's onPress tells when it is held and let go.
#pragma once
#include "KitProgress.h"

class KitScroll;

class KitSlider : public KitProgress {
protected:
    void Pressed(bool down) override {
        if (down) Dragged({});
    }
    bool TakesDrags() const override { return true; }
    void Dragged(Vec2 delta) override;
    XW_TEMPLATE(KitSlider, KitProgress)
};

// Shows where a list stands, and moves it: the one that stands before it below the same parent, or any other.
// Can't be seen while all of the list is in sight.
class KitScrollBar : public KitSlider {
public:
    void SetList(const Ref<KitScroll>& newList) { m_list = newList; }

protected:
    void LateUpdate() override;
    void Show() override {}
    void Dragged(Vec2 delta) override;

private:
    Ref<KitScroll> FindList();
    Ref<KitScroll> m_list;
    XW_TEMPLATE(KitScrollBar, KitSlider)
};
