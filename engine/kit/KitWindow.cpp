#include "KitWindow.h"

#include "KitPanel.h"
#include "KitRoot.h"

// The windows of a stack share one root. Each of them is a panel below it.
const Object& KitWindow::Of(const Object& object) {
    const Object* window = nullptr;
    for (const Object* o = &object;; o = o->GetParent()) {
        if (o->Get<KitPanel>()) window = o;
        if (!o->GetParent() || o->Get<KitRoot>()) return window ? *window : *o;
    }
}

bool KitWindow::AreInSameWindow(const Component& one, const Component& other) {
    return &Of(one.GetObject()) == &Of(other.GetObject());
}
