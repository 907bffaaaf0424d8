// The texts of Texts.h.
#pragma once

class XwLocalization {
public:
    static void UpdateLanguage();  // reads the table, at the start and after new files have come
};
