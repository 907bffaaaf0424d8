// Contrast between text and its background, computed from the images below the text without rendering.
#pragma once
#include <optional>

#include "KitLabel.h"
#include "SceneView.h"

// 1 for equal colours, 21 for black on white.
float GetContrast(Color a, Color b);

// The colour visible at a pixel below an item; empty if all images there are mostly transparent.
std::optional<Color> GetBackground(const SceneView& drawn, const SceneItem& below, Vec2 pixel);
// Whether a picture that is drawn later covers an item at a pixel.
bool IsCovered(const SceneView& drawn, const SceneItem& below, Vec2 pixel);
