// What stands and walks in the world scene.
#pragma once

class XwSceneMgr {
public:
    static void ClearAllObjects();  // before a scene load: people, players, grass and the map
};
