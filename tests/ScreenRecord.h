// Compares what the screen shows with a text file in tests/screens/. One line of it is one entry of a list, or the
// texts next to each other in one object. Names in brackets are pictures, for example of an item: [100300004]. Left out
// are backgrounds, everything below a dialog, the entries of a list that are out of sight, and people on maps.
//
// CONFIRM=1 updates the files to what the screen shows now.
#pragma once
#include <string>
#include <vector>

class Object;

// Returns what the screen shows, in the form of these files.
std::vector<std::string> ReadScreen(bool withMainScreen);
// Fails and prints the differences. `name` is the name of the file. The main screen is only included if the name begins
// with "main-screen".
void CompareScreen(const std::string& name);
// Fails for each file that has no showcase row.
void FindUnusedScreens();
// Returns the entry of a list to which the object belongs, null if there is none.
const Object* FindEntry(const Object* object);
