// Moves and sells furniture.
#pragma once
#include "Object.h"

class PetHomeLandSelectUI {
public:
    static void Create(const Ref<Object>& piece);
};
