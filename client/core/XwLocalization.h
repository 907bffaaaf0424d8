// Loads the texts for Texts.h.
#pragma once

class XwLocalization {
public:
    static void UpdateLanguage();  // to be called when the game starts and after files have been updated
};
