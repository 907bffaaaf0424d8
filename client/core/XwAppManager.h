// State of the running application: the shape of its cameras, store-review mode, whether the player is in the game,
// settings.
#pragma once
#include <string>

#include "Object.h"

class KitCamera;

class XwAppManager {
public:
    // Makes cameras show everything that a 16:9 screen would, and more on screens of other shapes. To be called by the
    // code that creates the cameras.
    static void SetCameraViewportRect(const Ref<KitCamera>& camera);
    static void SetCameraViewportRect(const Refs<KitCamera>& cameras);
    static void SetCameraViewportRect(const Ref<Object>& root, bool includeHiden);

    // Store-review mode shows other pictures and hides some offers.
    static bool IsApCheck() { return m_staIsApCheck; }
    static void SetForApCheck(bool on) { m_staIsApCheck = on; }
    static std::string GetPrefabReviewAffix();  // suffix for the names of pictures; usually empty
    static std::string GetUISpriteNameAffix();
    static std::string GetReviewPortrait() { return "6"; }

    static std::string GetLoginWindowSceneName();
    static void ReleaseUnusedMem();

    // The state of the program and of the login scene, which outlives the session.
    static inline bool m_staIsApCheck = false;
    static inline bool m_staHadLogined = false;             // whether the player is in the game
    static inline bool m_needAutoRelogin = false;           // whether the login scene logs in again immediately
    static inline bool m_staIsFirstBattle = false;          // whether this is the prologue battle of a new account
    static inline bool m_staIsInCreatePlayerPanel = false;  // an avatar is being created
    static inline bool m_isCheckingFunctionSwitch = false;  // waits for the reply that opens the login scene
    static inline int m_staResVersion = 0;
    static inline double PlayerLoginTime = 0;  // when the player entered the game, in Time::Real()
    static int GetPlayGameTime();              // seconds since then

    // Settings, which outlive the session. They are read at the start. Call StoreSettings() after changing one.
    static void ReadSettings();
    static void StoreSettings();
    static constexpr const char* CST_SHOW_PLAYER_AMOUNT_TAG = "ShowPlayerAmount";
    static constexpr int CST_MAX_PLAYER_AMOUNT = 30;
    static inline int m_musicSwitch = 0, m_soundSwitch = 0;  // 1 means off
    static inline float m_musicVolumeSize = 1, m_soundVolumeSize = 1;
    enum MusicStyle { CLASSIC = -1, NEW };  // which version of their music areas play
    static inline int m_musicStyle = CLASSIC;
    static bool IsNewMusic() { return m_musicStyle == NEW; }
    static inline int m_frameRankNum = 60;                 // frames per second
    static inline int m_tripleAttackShow = 0;              // 1: no animation for combined attacks
    static inline int m_actPushNum = 0, m_nolPushNum = 0;  // push notices: of activities, of daily routines
};
