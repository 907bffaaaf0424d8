// The guild's hall, on one of its pages.
#pragma once

class UnionHallWindow {
public:
    static void CreateUpPet();
    static void CreateJS();
};
