// Settings and the player's own panels.
#pragma once
#include <string>

class XwSystemSettingWindow {
public:
    static inline std::string m_portraitName;  // the one chosen there
    static void Create();
    static void CreateSettingPanel();  // over a battle
    static void CreateCharacterPanel();
    static void CreateMountPanel();
    static void CreateBadgerPanel();
    static bool IsNewMusic() { return false; }  // areas play their classic music
};
