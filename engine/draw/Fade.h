// Fades out everything that is drawn near the edges of a region, instead of cutting it off sharply.
#pragma once
#include "Maths.h"

struct Fade {
    float left = 0, low = 0, right = 0, high = 0;  // width in pixels at each edge; 0 is a sharp edge
};

// Applies to everything that is drawn until the next call. The region is in pixels from the bottom left.
void SetFade(Rect region, const Fade& fade);
