// A bar whose value the player can change. KitBox::onPress is called when it is pressed and released.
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

// Scrolls a list: the one set by SetList, or by default the list before it in the same parent. Hidden while the whole
// list is visible.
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
