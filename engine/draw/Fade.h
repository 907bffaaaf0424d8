// A soft end for what a clip region cuts off: towards its sides, all that is drawn fades out.
#pragma once
#include "Maths.h"

struct Fade {
    float left = 0, low = 0, right = 0, high = 0;  // pixels from each side inwards; 0 is a sharp edge
};

// For all that follows, until the next call. The region is in pixels from the bottom left.
void SetFade(Rect region, const Fade& fade);
