// The four masters: one of them is at home, and takes so many a day.
#pragma once
#include "Session.h"

namespace Raids {
bool Begin(Session& session, int person);  // counts it and takes the price, or he reads why not; true for anybody else
}
