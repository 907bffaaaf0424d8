// What battles share.
#pragma once
#include <string>
#include "Ref.h"

class XwGameUtils {
public:
    static void CreateGameRandom(int64_t seed);  // the draws of the next battle
    static void ReplacePetball(const Ref<Object>& go, const std::string& ballResPath);
};
