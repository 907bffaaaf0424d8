// The training rooms.
#pragma once

class PetHomeTrainCabinWindow {
public:
    static void CreatWindow();
};
