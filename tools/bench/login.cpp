// The start of the game, up to the login screen.
#include "Bench.h"
#include "Screen.h"
#include "XwLoginWindow.h"

MEASURE("start: all config tables", 100) {
    TheShow();
    return {[] { XwLoginWindow::ReadTables(); }};
}
MEASURE("start: until the login screen is drawn", 300) {
    return {[] { TheShow().StartAgain(); }};
}
