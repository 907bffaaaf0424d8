// Creatures: a recipe each, about ten lines, and a row that names its model. From them come the pictures that the game
// looks up: Creatures/<model>_front, _back, _follow (a walking sheet) and Portraits/<model>.
//
//     static Creatures mine{{"VNP_Monster_1141_00", Teapot}};
#pragma once
#include "Crafts.h"

struct Creature {
    std::string model;
    void (*shape)(Clay&);
    float turn = 0.35f;    // how far it looks to the side in a battle
    bool isWhole = false;  // also in its portrait, since its face is that of the form before
};

struct Creatures {
    Creatures(std::initializer_list<Creature>);
};
