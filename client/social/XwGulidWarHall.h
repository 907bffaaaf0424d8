// The hall of the guild war.
#pragma once

class XwGulidWarHall {
public:
    static void CreatWindow();
};
