// How a movement spreads over its time. In templates: linear in out inout back bounce.
#pragma once
#include <string>

enum class Ease : int { Linear, In, Out, InOut, Back, Bounce };  // Back shoots past the end and returns

float Eased(Ease ease, float share);  // 0 to 1 in; exactly 0 and 1 at the ends
bool FromText(const std::string& text, Ease& ease);
