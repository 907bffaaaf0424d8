// The connection between the game's main thread and other threads, including those of the host.
#pragma once
#include <functional>

namespace Platform {

// Runs a function on the main thread, in the next Pump. Can be called by any thread.
void RunOnMainThread(std::function<void()> call);

// Runs the functions for the main thread, completes at most one transfer, and advances the sound. The engine calls this
// at the start of every frame.
void Pump();

// For loops without a screen, which would use the whole CPU otherwise. Sleeps until there is work for Pump or a
// TcpSocket has received something, but at most `seconds`.
void Wait(float seconds);
void Wake();  // ends the current or the next Wait; can be called by any thread

// At the end of the program or of a test: cancels all transfers and drops all waiting functions.
void Stop();

}  // namespace Platform
