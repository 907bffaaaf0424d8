// A creature in a few words, over the present screen.
#pragma once

class XwCharacterInfoShortcutShowWindow {
public:
    static void Create(const Card& card);
};
