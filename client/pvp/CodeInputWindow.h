// Asks for the code of a room.
#pragma once
#include <string>

#include "Callback.h"

class CodeInputWindow {
public:
    static void CreateCodeInputWindow(Callback<int, const std::string&> onCode, int ringId);
};
