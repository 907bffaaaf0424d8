#pragma once
#include "Object.h"

// The bounding box of all visible widgets of an object and its descendants, in the object's units. A descendant that is
// a clipping panel counts with its clip area. If there are no widgets, the width is negative.
Rect GetBounds(const Object& object);
