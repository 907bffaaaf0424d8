// The start of the game, up to the login screen.
#include "Bench.h"
#include "Screen.h"
#include "XwLoginWindow.h"

MEASURE("start: reading all config tables", 100) {
    TheShow();
    return {[] { XwLoginWindow::ReadTables(); }};
}
MEASURE("start: opening the login screen", 300) {
    return {[] { TheShow().StartAgain(); }};
}
