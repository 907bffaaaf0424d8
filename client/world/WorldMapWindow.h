// The world map.
#pragma once

class WorldMapWindow {
public:
    static void Create(int areaId);  // 0: where the player is
    static void Close();
};
