// A shared pointer to a creature that the player owns. XwCharacterDataMgr has the only copy of its data.
#pragma once
#include "CheckedPtr.h"

using CardPtr = CheckedPtr<Card>;
