// The loop of a program with a window: events, frames at the target rate, until somebody quits.
#pragma once

namespace Program {
void Run();
}
