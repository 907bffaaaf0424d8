// A label for objects that are shown at several sizes: its text stays readable when the object shrinks.
#pragma once
#include "KitLabel.h"

class KitNumber : public KitLabel {
protected:
    void Draw(Painter& painter) override;
    XW_TEMPLATE(KitNumber, KitLabel)
};
