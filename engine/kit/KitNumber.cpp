#include "KitNumber.h"

#include <algorithm>

#include "Painter.h"
#include "Screen.h"
#include "Template.h"
#include "TextLayout.h"

XW_COMPONENT(KitNumber)
static const Templates::Tag s_number("Number", "KitNumber");

void KitNumber::Draw(Painter& painter) {
    // The text is enlarged by a limited factor, so that it still grows together with an object that pops up.
    const float unit = Screen::GetUnit();
    const float room = size.width > 0 ? float(size.width) / float(std::max(GetLayout().size.width, 1)) : 1.7f;
    const float larger = std::clamp(unit / std::max(painter.frame.right.Length(), 0.01f), 1.0f,
                                    std::clamp(room, 1.0f, 1.7f));  // long numbers must fit into the label
    Painter own = painter;
    own.frame = own.frame * Affine{{larger, 0}, {0, larger}, {}};
    KitLabel::Draw(own);
}
