// The application: starts the game, keeps the session alive, and applies what a reply changes for the whole player
// before any feature hears it (the rows stand in XwAppManager_*.cpp, one file an area). One object, from the start to
// the end.
#pragma once
#include <string>

#include "Component.h"

class KitCamera;

class XwAppManager : public Component {
public:
    // The ways back to the login scene. Whoever goes there stops the heartbeat first.
    static void GobackToLoginWindow();
    static void GobackToLoginWindowAndLogoutSDK();  // the login scene then logs in again by itself
    static void CancelHeartBeat();                  // the player is no longer in the game
    static std::string GetLoginWindowSceneName();

    // Fits cameras to the screen: one, some, or all below an object. Whoever makes a camera calls it.
    static void SetCameraViewportRect(const Ref<KitCamera>& camera);
    static void SetCameraViewportRect(const Refs<KitCamera>& cameras);
    static void SetCameraViewportRect(const Ref<Object>& root, bool includeHiden);

    // Store-review mode shows other pictures and hides some offers.
    static bool IsApCheck() { return m_staIsApCheck; }
    static void SetForApCheck(bool on) { m_staIsApCheck = on; }
    static std::string GetPrefabReviewAffix();  // for names of pictures; mostly empty
    static std::string GetUISpriteNameAffix();
    static std::string GetReviewPortrait() { return "6"; }
    static void SetBallTexForReview(const Ref<Object>& ball);

    static std::string GetDataPath();  // the writable folder; the functions of Files.h need no root
    static int GetPlayGameTime();      // seconds since the player entered the game
    static void ReleaseUnusedMem();

    static inline Ref<XwAppManager> m_self;
    static inline bool m_staIsApCheck = false;
    static inline bool m_staHadLogined = false;             // the player is in the game
    static inline bool m_staIsFirstBattle = false;          // the prologue battle of a new account
    static inline bool m_needAutoRelogin = false;           // the login scene logs in again at once
    static inline bool m_isCheckingFunctionSwitch = false;  // the question before the login scene is under way
    static inline int m_staResVersion = 0;
    static inline std::string m_serviceContent;  // how to reach the customer service
    static inline float PlayerLoginTime = 0;     // real seconds since the start

    // The player's settings, read at the start; the settings window changes and stores them.
    static constexpr const char* CST_SHOW_PLAYER_AMOUNT_TAG = "ShowPlayerAmount";
    static constexpr int CST_MAX_PLAYER_AMOUNT = 30;
    static inline int m_musicSwitch = 0, m_soundSwitch = 0;  // 1 is off
    static inline float m_musicVolumeSize = 1, m_soundVolumeSize = 1;
    static inline int m_frameRankNum = 60;                 // frames a second
    static inline int m_tripleAttackShow = 0;              // 1: combined attacks without their animation
    static inline int m_actPushNum = 0, m_nolPushNum = 0;  // notices of activities, of routine things

    XW_TEMPLATE(XwAppManager, Component)
};
