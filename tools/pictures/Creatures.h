// Creatures. Each has a recipe of about ten lines and a row with the name of its model. From these, the pictures that
// the game needs are made: Creatures/<model>_front, _back, _follow (a walking sheet) and Portraits/<model>.
//
//     static Creatures mine{{"VNP_Monster_1141_00", Teapot}};
#pragma once
#include "Crafts.h"

struct Creature {
    std::string model;
    void (*shape)(Clay&);
    float turn = 0.35f;    // how far it is turned to the side in a battle, in radians
    bool isWhole = false;  // the portrait shows all of it, since the previous stage has the same face
};

struct Creatures {
    Creatures(std::initializer_list<Creature>);
};
