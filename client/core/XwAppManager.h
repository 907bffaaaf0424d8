// The application: starts the game, keeps the session alive, and applies what a reply changes for the whole player
// before any feature hears it (its handlers stand by area in XwAppManager_*.cpp). One object, from the start to the
// end.
#pragma once
#include <string>

#include "Component.h"
#include "rec.h"

class KitCamera;
struct RspMsgCntx;

class XwAppManager : public Component {
public:
    // The objects that outlive all scenes: this one, network, sound, interface. Begin then leads to the login scene.
    static void Create();
    static void Begin();
    static void BeginSession();  // forgets the last player, and listens for the next one

    // The ways back to the login scene. Whoever goes there stops the heartbeat first.
    static void GobackToLoginWindow();
    static void GobackToLoginWindowAndLogoutSDK();  // the login scene then logs in again by itself
    static void CancelHeartBeat();                  // the player is no longer in the game
    static std::string GetLoginWindowSceneName();

    // Cameras that show 16:9 on every screen: one, some, or all below an object. Whoever makes a camera calls it.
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

protected:
    void Created() override;

private:
    // Start
    void GlobalNetworkProc(const RspMsgCntx& reply);
    void ReadSettings();
    Routine CheckIfCanStart();
    void DoCheckingFuncSwitchReq();
    void ActiveRetryCheckingFuncSwitchBtn();
    void OnFunctionSwitches(const RspMsgCntx& reply);
    void SendDeviceActiveMsg();
    static void SetClosedFunctions(const rec::List<int32_t>& types);

    // Session
    void EnterGame(const PlayerSC& player);
    void SendHeartBeat();
    void PreSendAllServeMsg();
    void OnServerTime(const SyncServerTimeSC& time);
    void SessionEnds(const char* reason);
    void OnServerStop(const RspMsgCntx& reply);
    void CallToLogin();

    // The ring: a server of its own, where rooms for fights stand
    void OnRingReply(const RspMsgCntx& reply);
    void OnRingState(bool isReady);
    void AskRingAgain();
    void GetCombatPlatformServerIsOk();
    void JoinHouseCallBack(int ringId, const std::string& password);
    void ShowJoinHouseResult(const PVPRingJoinSC& data);

    // What replies change before the features hear them, by area
    void ListenSession();
    void ListenSystem();
    void ListenRing();
    void ListenPlayer();
    void ListenWorld();
    void ListenSocial();

    Ref<Object> m_coverUIRoot;          // covers the question before the login scene
    bool isFirstEnterGame = true;       // the host hasn't been told of this entry into the game
    bool m_isShutDownStart = false;     // the server's last seconds are counted
    int64_t m_lastServerTimeTicks = 0;  // the server's time at its last word; 0 before
    float m_lastRealTimeSinceStartUp = 0;
    int m_combatPlatformCount = 0;  // how often the ring wasn't ready

    XW_TEMPLATE(XwAppManager, Component)
};
