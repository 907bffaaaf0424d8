// Tells about an item beside the finger that holds it.
#pragma once
#include "Ref.h"

class XwItemShortcutShowWindow {
public:
    static void Create(int itemId, const Ref<Object>& beside);
    static void Close();
};
