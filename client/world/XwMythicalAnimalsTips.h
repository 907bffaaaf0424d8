// On a map: the rare creatures of a place that may still be caught. A touch tells more about them and leads there.
#pragma once
#include <vector>

#include "Object.h"
#include "incense_lures.h"

class XwMythicalAnimalsTips {
public:
    static void Create(const std::vector<CatchRemainInfo>& creatures, Vec3 place, const Ref<Object>& parent);
};
