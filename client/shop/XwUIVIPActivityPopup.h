// What regular guests get.
#pragma once

class XwUIVIPActivityPopup {
public:
    static void F_Create();
};
