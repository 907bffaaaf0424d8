// What everybody asks of the running application: how it shows itself, whether the player is in the game, his settings.
#pragma once
#include <string>

#include "Object.h"

class KitCamera;

class XwAppManager {
public:
    // Cameras that see what 16:9 shows, more on other screens: one, some, or all below an object. Their makers call it.
    static void SetCameraViewportRect(const Ref<KitCamera>& camera);
    static void SetCameraViewportRect(const Refs<KitCamera>& cameras);
    static void SetCameraViewportRect(const Ref<Object>& root, bool includeHiden);

    // Store-review mode shows other pictures and hides some offers.
    static bool IsApCheck() { return m_staIsApCheck; }
    static void SetForApCheck(bool on) { m_staIsApCheck = on; }
    static std::string GetPrefabReviewAffix();  // for names of pictures; mostly empty
    static std::string GetUISpriteNameAffix();
    static std::string GetReviewPortrait() { return "6"; }

    static std::string GetLoginWindowSceneName();
    static void ReleaseUnusedMem();

    static inline bool m_staIsApCheck = false;
    static inline bool m_staHadLogined = false;             // the player is in the game
    static inline bool m_staIsFirstBattle = false;          // the prologue battle of a new account
    static inline bool m_isCheckingFunctionSwitch = false;  // the question before the login scene is under way
    static inline int m_staResVersion = 0;

    // The player's settings, read at the start. Whoever changes one of them stores it.
    static void ReadSettings();
    static void StoreSettings();
    static constexpr const char* CST_SHOW_PLAYER_AMOUNT_TAG = "ShowPlayerAmount";
    static constexpr int CST_MAX_PLAYER_AMOUNT = 30;
    static inline int m_musicSwitch = 0, m_soundSwitch = 0;  // 1 is off
    static inline float m_musicVolumeSize = 1, m_soundVolumeSize = 1;
    static inline int m_frameRankNum = 60;                 // frames a second
    static inline int m_tripleAttackShow = 0;              // 1: combined attacks without their animation
    static inline int m_actPushNum = 0, m_nolPushNum = 0;  // notices of activities, of routine things
};
