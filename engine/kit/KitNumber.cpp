#include "KitNumber.h"

#include <algorithm>

#include "KitRoot.h"
#include "Painter.h"
#include "Screen.h"
#include "Template.h"
#include "TextLayout.h"

XW_COMPONENT(KitNumber)
static const Templates::Tag s_number("Number", "KitNumber");

void KitNumber::Draw(Painter& painter) {
    // What grows out of a point takes its letters with it.
    const Size screen = Screen::GetSize();
    const float unit = std::min(float(screen.width) / KitRoot::WIDTH, float(screen.height) / KitRoot::HEIGHT);
    const float room = size.width > 0 ? float(size.width) / float(std::max(GetLayout().size.width, 1)) : 1.7f;
    const float larger = std::clamp(unit / std::max(painter.frame.right.Length(), 0.01f), 1.0f,
                                    std::clamp(room, 1.0f, 1.7f));  // amounts of six digits stay in their slot
    Painter own = painter;
    own.frame = own.frame * Affine{{larger, 0}, {0, larger}, {}};
    KitLabel::Draw(own);
}
