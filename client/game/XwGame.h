// The game from the start of the program to its end: what outlives all scenes, the way to the login scene, the session
// from the login to the way back. It knows the features; they ask it to go back to the login.
#pragma once
#include <string>

#include "Component.h"
#include "rec.h"

struct RspMsgCntx;

class XwGame : public Component {
public:
    // The objects that outlive all scenes: this one, network, sound, interface. Begin then leads to the login scene.
    static void Create();
    static void Begin();
    static void BeginSession();  // forgets the last player, and listens for the next one

    // The ways back to the login scene. Whoever goes there stops the heartbeat first.
    static void GobackToLoginWindow();
    static void GobackToLoginWindowAndLogoutSDK();  // the login scene then logs in again by itself
    static void CancelHeartBeat();                  // the player is no longer in the game
    static inline bool m_needAutoRelogin = false;   // the login scene logs in again at once

    static int GetPlayGameTime();  // seconds since the player entered the game

protected:
    void Created() override;

private:
    // Start
    void ListenStart();
    Routine CheckIfCanStart();
    Routine AskForTheRest();
    void DoCheckingFuncSwitchReq();
    void ActiveRetryCheckingFuncSwitchBtn();
    void OnFunctionSwitches(const RspMsgCntx& reply);
    void SendDeviceActiveMsg();
    static void SetClosedFunctions(const rec::List<int32_t>& types);

    // Session
    void ListenSession();
    void EnterGame(const PlayerSC& player);
    void SendHeartBeat();
    void PreSendAllServeMsg();
    void OnServerTime(const SyncServerTimeSC& time);
    void SessionEnds(const char* reason);
    void OnServerStop(const RspMsgCntx& reply);

    static inline Ref<XwGame> m_self;
    static inline double PlayerLoginTime = 0;  // real seconds since the start
    Ref<Object> m_coverUIRoot;                 // covers the question before the login scene
    bool m_isShutDownStart = false;            // the server's last seconds are counted
    int64_t m_lastServerTimeTicks = 0;         // the server's time at its last word; 0 before
    double m_lastRealTimeSinceStartUp = 0;

    XW_TEMPLATE(XwGame, Component)
};
