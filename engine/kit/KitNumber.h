// A label on something that is shown at several sizes: its letters don't shrink with it.
#pragma once
#include "KitLabel.h"

class KitNumber : public KitLabel {
protected:
    void Draw(Painter& painter) override;
    XW_TEMPLATE(KitNumber, KitLabel)
};
