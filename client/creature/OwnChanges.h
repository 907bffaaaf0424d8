// Sends a request that changes what a creature wears: equipment, a fruit, a carried item, or stones. Shows the waiting
// window. `dressed` is the creature as it will be once the server has accepted. It is needed for servers that don't
// send the changed creature: the request only names the things, and they may have left the bag by then.
#pragma once
#include "AnyRequest.h"
#include "creature.h"

void RequestDressing(const AnyRequest& request, const Card& dressed);
