// Compares what the screen shows with a text file in tests/screens/. One line of it is one entry of a list, or the
// texts beside each other in one object. Names in brackets are pictures, for example of an item: [100300004]. Left out
// are backgrounds, everything below a dialog, and the entries of a list that are out of sight.
//
// CONFIRM=1 replaces the files by what the screen shows now.
#pragma once
#include <string>

// Fails with the differences. `name` is that of the file and, except for "main-screen…", leaves out the main screen.
void CompareScreen(const std::string& name);
// Fails for each file without a showcase row.
void FindUnusedScreens();
