#include "KitWidget.h"

#include "Template.h"

XW_COMPONENT(KitWidget)

void KitWidget::SetSize(int newWidth, int newHeight) { size = {newWidth, newHeight}; }

Rect KitWidget::GetRect() const {
    const auto w = float(GetWidth()), h = float(GetHeight());
    return {-w * float(pivot % 3) / 2, -h * float(2 - pivot / 3) / 2, w, h};
}

Vec2 KitWidget::GetCenter() const {
    const Rect r = GetRect();
    return {r.x + r.width / 2, r.y + r.height / 2};
}
