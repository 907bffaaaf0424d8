// Takes the player to other maps: requests teleports, and loads the map when the server has replied with its scene
// record. Points are column, row, PXDirection.
//
//     Travel::TransmitToArea(110600002);
//     XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_AREA, 110600002);  // for lower folders
#pragma once
#include "Maths.h"
#include "RowPtr.h"
#include "XwSingleton.h"

struct RspMsgCntx;

class Travel : public XwSingleton<Travel> {
public:
    // All ways to other maps lead through this or EnterHomeLand. Returns false if the player has to stay.
    static bool SendTransmitMessage(int sceneId, Vec3 point, int checkPointId);
    static void TransmitToTargetForSceneId(int checkPointId);  // closes all windows
    static bool TransmitToTargetScene(int sceneId);            // or to an open neighbour; asks first
    // To the place where visitors arrive. Returns false if the area is closed, and tells the player.
    static bool TransmitToArea(int areaId);
    static void TransmitNearByTown();
    void ShowTransmit();                       // asks whether to go to targetAreaInfo
    RowPtr<XwLocalVNAreaInfo> targetAreaInfo;  // destination in the question before a teleport

    static bool ShowLockConditionTips(const XwLocalVNAreaInfo& area);  // whether it is open; if not, shows why
    static bool ShowLockConditionForCheckPoint(int checkPointId);
    // Whether the player can't go to this scene, since they have to stay with a teammate in the valley for two. If so,
    // a notice says why. Only the valley's own exit and leaving the team part them, after a question.
    static bool StaysWithTeam(int sceneId);

    // ---- The home land
    // To a district, or to the place in front of a house. Closes all windows.
    static void EnterHomeLand(int areaId, int houseId = 0);
    static void LeaveHomeLand();  // to where the player came from
    static void SendHomeLandTransmitMessage(int areaId, int houseId, int checkPointId, Vec3 point);  // within it

    static void SendInfo(const SceneSC& scene);  // when the player enters a scene

private:
    friend XwSingleton;
    Travel();
    static void OnScene(const SceneSC& scene);
    static void OnTransmit(const RspMsgCntx& reply);
    static void HomeLandSwitchMap(const HomelandEnterSceneSC& scene);
    static void EnterMap();
    void TransmitToTarget();
    void CancelTransmit();
};
