#include "MythicalAnimalTrial.h"
#include "Pending.h"

// clang-format off
[[gnu::weak]] void MythicalAnimalTrial::CreatWindow() { PENDING(); }
