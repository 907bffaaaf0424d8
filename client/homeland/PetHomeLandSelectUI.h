// Moves and sells furniture.
#pragma once

class PetHomeLandSelectUI {
public:
    static void Create(int index, int type);
};
