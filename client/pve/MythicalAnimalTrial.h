// The trial of a legend, floor by floor.
#pragma once

class MythicalAnimalTrial {
public:
    static void CreatWindow();
};
