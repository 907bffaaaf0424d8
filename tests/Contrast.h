// How well letters stand out, reckoned from the pictures below them without drawing.
#pragma once
#include <optional>

#include "KitLabel.h"
#include "SceneView.h"

// 1 for the same, 21 for black on white.
float GetContrast(Color a, Color b);

// The colour that is seen at a pixel below an item; none when nothing opaque lies there.
std::optional<Color> GetGround(const SceneView& drawn, const Seen& below, Vec2 pixel);
