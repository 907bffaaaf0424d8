// The hand-over between worker threads, the host and the game.
#pragma once
#include <functional>

namespace Platform {

// Any thread: leaves a call for the main thread, which runs it in the next Pump.
void RunOnMainThread(std::function<void()> call);

// Runs the calls left for the main thread, hands over at most one finished transfer, steps the sound. Every frame of
// the engine begins with it.
void Pump();

// For loops without a screen, that would else spin: sleeps until there is something for Pump, or bytes on a long
// socket, and not longer than this.
void Wait(float seconds);
void Wake();  // any thread: ends that sleep, or the next one

// At the end of the program or of a test: cancels transfers, drops calls, silences the sound.
void Stop();

}  // namespace Platform
