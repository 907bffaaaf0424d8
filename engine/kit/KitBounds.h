// How much room a part of the tree takes.
#pragma once
#include "Object.h"

// Around all widgets at and below an object, in its own units. Hidden ones take no room, panels that clip count with
// their region. A negative width is nothing at all.
Rect GetBounds(const Object& object);
