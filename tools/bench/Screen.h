// The one game that measures of windows draw in.
#pragma once
#include "Canvas.h"
#include "Show.h"

inline Show& TheShow() {
    if (!Canvas::Get().IsDrawing()) Canvas::Get().Open({.kind = Canvas::Hidden});
    static Show& show = *new Show;  // lives as long as the program
    return show;
}
