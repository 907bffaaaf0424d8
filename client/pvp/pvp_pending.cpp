#include "Pending.h"
#include "SafariWin.h"

[[gnu::weak]] void SafariWin::Create() { PENDING(); }
