// A badge that has just been earned.
#pragma once

class XwUIGetBadgeAnimationPanel {
public:
    static void Create();
};
