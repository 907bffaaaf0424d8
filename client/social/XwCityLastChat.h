// The last lines of the chat on the main screen.
#pragma once

class XwCityLastChat {
public:
    static void Create();
    static void SetShown(bool shown);
};
