// Some places leave creatures as a fight has left them, until one goes. There copies of them fight, and those that the
// player owns stay well.
#pragma once
#include <vector>

#include "CardPtr.h"

namespace TeamCopies {

using Cards = std::vector<CardPtr>;
void Update(Cards& copies, const Cards& team);  // copies that are there already keep their wounds
inline Cards ofSafari;

}  // namespace TeamCopies
