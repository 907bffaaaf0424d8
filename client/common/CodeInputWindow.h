// Asks the player for the password of a room, and passes it to `onCode` together with `ringId`.
#pragma once
#include <string>

#include "Callback.h"

class CodeInputWindow {
public:
    static void CreateCodeInputWindow(Callback<int, const std::string&> onCode, int ringId);
};
