// The game instance that all benchmarks with windows share.
#pragma once
#include "Canvas.h"
#include "Show.h"

inline Show& TheShow() {
    if (!Canvas::Get().IsDrawing()) Canvas::Get().Open({.kind = Canvas::Hidden});
    static Show& show = *new Show;  // never destroyed
    return show;
}
