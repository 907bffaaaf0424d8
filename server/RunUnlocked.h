// Work that takes so long that others are served meanwhile, one at a time. A handler does it before it changes
// anything, and looks up anew whatever it has looked up before.
#pragma once
#include <functional>

class Session;

void RunUnlocked(Session& session, const std::function<void()>& work);
