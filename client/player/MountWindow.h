// The player's mounts.
#pragma once

class MountWindow {
public:
    static void CreateMountWindow();
};
