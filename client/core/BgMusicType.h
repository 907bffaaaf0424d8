// The occasions that have music of their own.
#pragma once

enum class BgMusicType {
#define MUSIC(name, piece, fakePiece) name,
#include "BgMusicType.inc"
#undef MUSIC
};
