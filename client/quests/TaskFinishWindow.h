// What a finished task brings.
#pragma once
#include "Callback.h"

class TaskFinishWindow {
public:
    static void Create(Callback<> closed, int dropId);
};
