#include "KitNumber.h"

#include <algorithm>

#include "KitRoot.h"
#include "Painter.h"
#include "Screen.h"
#include "Template.h"

XW_COMPONENT(KitNumber)
static const Templates::Tag s_number("Number", "KitNumber");

void KitNumber::Draw(Painter& painter) {
    // What grows out of a point takes its letters with it.
    const Size screen = Screen::GetSize();
    const float unit = std::min(float(screen.width) / KitRoot::WIDTH, float(screen.height) / KitRoot::HEIGHT);
    const float larger = std::clamp(unit / std::max(painter.frame.right.Length(), 0.01f), 1.0f, 1.7f);
    Painter own = painter;
    own.frame = own.frame * Affine{{larger, 0}, {0, larger}, {}};
    KitLabel::Draw(own);
}
