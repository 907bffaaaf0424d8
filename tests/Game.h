// The fixture with which tests play the game: Driver.h tells all of it. A tap that misses, or a text that isn't there,
// is a failure, and so is what client and server know differently in the end.
#pragma once
#include <exception>

#include "Driver.h"
#include "SyncCheck.h"
#include "Test.h"
#include "Texts.h"

struct Game : SyncCheck, Driver {
    using Driver::Driver;
    ~Game() {
        if (!isMadeUp && !std::uncaught_exceptions()) Check(*this);
    }
    bool isMadeUp = false;  // the test has written into the game's stores or the server's what the other can't know
};
