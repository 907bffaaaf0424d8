// Getting ready for a fight of the story.
#pragma once

class XwPvePrePareWindow {
public:
    static void Create();
};
