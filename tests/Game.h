// The fixture with which tests play the game; see Driver.h, and Walks.h for walking and talking to NPCs. A tap that
// misses and a text that isn't shown are failures, and so is any difference between the client's and the server's data
// at the end of the test.
#pragma once
#include <exception>

#include "Driver.h"
#include "SyncCheck.h"
#include "Test.h"
#include "Texts.h"
#include "Walks.h"

struct Game : SyncCheck, Driver {
    using Driver::Driver;
    ~Game() {
        if (!skipsSyncCheck && !std::uncaught_exceptions()) Check(*this);
    }
    // Skips the comparison: the test has changed data of the client or the server directly.
    bool skipsSyncCheck = false;
};
