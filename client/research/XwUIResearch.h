// The research window.
#pragma once

class XwUIResearch {
public:
    enum Page : int { SYNTHESIS = 1, TAKE_ITEM = 10 };  // how a species is put together; the smith of carried things
    static void OpenPage(int openPage, int id = 0);  // the species, creature or item that it is about
};
