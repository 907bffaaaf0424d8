// Easing curves of animations. Names in templates: linear in out inout back bounce.
#pragma once
#include <string>

enum class Ease : int { Linear, In, Out, InOut, Back, Bounce };  // Back overshoots the end and returns

float Eased(Ease ease, float share);  // `share` is 0 to 1; the result is exactly 0 and 1 at the ends
bool FromText(const std::string& text, Ease& ease);
