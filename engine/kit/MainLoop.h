// The main loop of a program with a window: handles events and runs frames at the target rate until Engine::Quit.
#pragma once

namespace MainLoop {
constexpr const char* FULL_SCREEN = "FullScreen";  // setting; see Canvas::Options
void Run();
// Call this in frames that only wait for the player. It reduces the frame rate until there is an input.
void ReduceFrameRate();
}  // namespace MainLoop
