// The hand-over between worker threads, the host and the game.
#pragma once
#include <functional>

namespace Platform {

// Any thread: leaves a call for the main thread, which runs it in the next Pump.
void Later(std::function<void()> call);

// Main thread, once a frame: runs the calls left for it, hands over at most one finished transfer, steps the sound.
void Pump();

// At the end of the program or of a test: cancels transfers, drops calls, silences the sound.
void Stop();

}  // namespace Platform
