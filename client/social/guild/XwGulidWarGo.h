// Windows of the guild war that the map opens.
#pragma once
#include "Object.h"

class XwGulidWarGo {  // a place to fight for
public:
    static void CreatWindow(const Ref<Object>& parent, int pointId);
};
class XwGulidWarHall {
public:
    static void CreatWindow();
};
class XwGulidWarGxAll {  // who did what for the guild
public:
    static void CreatWindow(const Ref<Object>& parent);
};
