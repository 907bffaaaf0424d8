// The four masters. One of them can be fought each day, a limited number of times.
#pragma once
#include "Session.h"

namespace FourMasters {
// Counts a fight with a master and takes its price, or refuses the request. No-op for other NPCs, returns true.
bool Begin(Session& session, int person);
}  // namespace FourMasters
