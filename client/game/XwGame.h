// Controls the game from start to end: creates the objects that survive all scenes, opens the login scene, and runs the
// session until the player returns there. Features end it by the event SESSION_ENDED.
#pragma once
#include <string>

#include "Component.h"
#include "rec.h"

struct RspMsgCntx;

class XwGame : public Component {
public:
    // Create() makes the objects that survive all scenes: this one, network, sound, interface. Begin() then opens the
    // login scene.
    static void Create();
    static void Begin();

    // These return to the login scene. Call CancelHeartBeat() first.
    static void GobackToLoginWindow();
    static void GobackToLoginWindowAndLogoutSDK();  // the login scene then logs in again
    static void CancelHeartBeat();                  // when the player has left the game

protected:
    void Created() override;

private:
    // Start
    void ListenStart();
    Routine CheckIfCanStart();
    Routine RequestRedDotData();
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
    void EndSession(const char* reason);
    void OnServerStop(const RspMsgCntx& reply);

    static inline Ref<XwGame> m_self;
    Ref<Object> m_coverUIRoot;       // shown while waiting for the reply before the login scene
    bool m_isShutDownStart = false;  // the countdown to the server's shutdown is running

    XW_TEMPLATE(XwGame, Component)
};
