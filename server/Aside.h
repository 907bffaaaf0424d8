// Work that takes so long that others are served meanwhile, one at a time. A row does it before it changes anything,
// and looks up anew whatever it has looked up before.
#pragma once
#include <functional>

class Session;

void Aside(Session& session, const std::function<void()>& work);
