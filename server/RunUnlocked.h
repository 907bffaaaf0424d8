// Runs slow work without the server's lock, so that other requests are handled meanwhile. Only one such work runs at a
// time. A handler has to call this before it changes anything, and must look up again afterwards what it had looked up
// before, also the time.
#pragma once
#include <functional>

class Session;

void RunUnlocked(Session& session, const std::function<void()>& work);
