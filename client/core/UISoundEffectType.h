// Sound effects of the user interface.
#pragma once

enum class UISoundEffectType {
#define SOUND(name, file) name,
#include "UISoundEffectType.inc"
#undef SOUND
    E_MAX
};
