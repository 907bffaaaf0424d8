// Which wild creatures incense attracts. The others only come to a bell that the player rings in the grass.
#pragma once
#include "scene_npcs_creatures.h"

inline bool ComesToIncense(const XwLocalAppearPet& wild) { return wild.m_appearType != "bell"; }
