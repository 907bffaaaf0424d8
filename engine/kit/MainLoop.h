// The loop of a program with a window: events, frames at the target rate, until somebody quits.
#pragma once

namespace MainLoop {
void Run();
// Said in a frame: what it shows only waits for the player. Until he stirs, a few frames a second will do.
void Doze();
}  // namespace MainLoop
