// The tasks at hand on the main screen.
#pragma once

class XwTaskCityShowPanel {
public:
    static void ShowTaskPanel();
};
