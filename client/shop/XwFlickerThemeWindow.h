// Shining creatures of a theme.
#pragma once

class XwFlickerThemeWindow {
public:
    static void Create();
};
