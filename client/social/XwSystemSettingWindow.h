// Settings and the player's own panels.
#pragma once

class XwSystemSettingWindow {
public:
    static void Create();
    static void CreateCharacterPanel();
    static void CreateMountPanel();
    static void CreateBadgerPanel();
    static bool IsNewMusic() { return false; }  // areas play their classic music
};
