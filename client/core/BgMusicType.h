// Situations with background music.
#pragma once

enum class BgMusicType {
#define MUSIC(name, piece, fakePiece) name,
#include "BgMusicType.inc"
#undef MUSIC
};
