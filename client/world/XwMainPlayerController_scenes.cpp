// The player's position on the server: sends it, passes through portals, and places the avatar on new maps.
#include "HttpMgr.h"
#include "JoystickCross.h"
#include "Keys.h"
#include "Log.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "PixelSceneDataMgr.h"
#include "Travel.h"
#include "XwFollowerController.h"
#include "XwLockScreenWindow.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwUtils.h"
#include "home_land_scene.h"
#include "named_places.h"

using Main = XwMainPlayerController;
using Map = PixelSceneDataMgr;

// ---- Positions

void Main::UpLoadPosTimer() {
    if (m_told != TilePos{m_currRow, m_currCol}) UpLoadPosInfo();
}

bool Main::CanUploadPos() const { return m_finishTransmit && !m_isInNpcBlock && (m_currRow || m_currCol); }

void Main::UpLoadPosInfo() { SendTile({m_currRow, m_currCol}); }
void Main::SendTile(TilePos tile) {
    if (!CanUploadPos()) return;
    const int checkPoint = XwSceneDataMgr::Instance->m_currentCheckPointId;
    if (!checkPoint) return Log::Info("没有检测到据点 : 0");
    m_told = tile;
    const float x = float(tile.col), y = float(tile.row), facing = float(m_currDirection);
    if (PetHomeLandSysMgr::m_inHomeLandSys)
        HttpMgr::HttpHomaLandNoWaitRequest(HomelandMoveCS{.x = x, .y = y, .z = facing, .dir = facing});
    else HttpMgr::HttpCmdRequest(MoveCS{.x = x, .y = y, .z = facing, .dir = facing, .checkPointId = checkPoint});
}

// ---- Portals

void Main::TriggerTransmit(const std::string& portalName) {
    const XwSceneDataMgr& scene = *XwSceneDataMgr::Instance;
    const std::vector<std::string> parts = SplitText(portalName, "_");
    if (parts.size() == 3) {
        if (JoystickCross::m_self) JoystickCross::m_self->StopHolding();
        m_lastPortalName = portalName;
        m_targetPortalName = XwSceneDataMgr::GetTargetPortalNameByEnterPortal(scene.m_CurrentSceneId, portalName);
        SwitchState(CharacterState::IDLE);
    } else {
        Log::Error("传送门命名错误: " + portalName);
    }
    const auto portal = XwSceneDataMgr::GetAreaPortalInfo(portalName);
    if (!portal) return Log::Warning("传送门信息没有找到 传送门 = " + portalName);
    const auto area = XwSceneDataMgr::GetAreaInfo(portal->m_areaId);
    if (!area) return Log::Warning("没有找到据点信息 据点id = " + std::to_string(portal->m_areaId));
    SwitchState(CharacterState::TRANSMIT);
    if (!PetHomeLandSysMgr::m_inHomeLandSys)
        Travel::SendTransmitMessage(area->m_id, Map::Instance->GetPortalBornPoint(m_targetPortalName), area->m_id);
    else if (parts.size() > 1) TriggerHomeLandTransmit(XwUtils::ParseInt(parts[1]));
}

void Main::TriggerHomeLandTransmit(int checkPointId) {
    using Home = PetHomeLandSysMgr;
    Home::m_goal = {};
    const int bigArea = PetHomeLandDataMgr::GetBigAreaSceneId(Home::m_homeLandAreaId);
    int house = Home::m_homeLandHouseId;
    Vec3 point;
    if (Home::MHomeLandPosState == HomeLandPosState::E_In_Big_Area) {
        house = Home::m_homeLandHouseId =
            XwUtils::ParseInt(SplitText(m_lastPortalName, "_").back());  // doors are numbered by house
        point = Map::GetTargetSceneBornPoint(PetHomeLandDataMgr::GetRealSceneIdByAreaId(Home::m_homeLandAreaId, house));
        const TilePos tile = Map::GetTileRowCol(point);
        point = {float(tile.col), float(tile.row)};
        Home::m_homeLandHousePortalName = m_lastPortalName;
    } else if (Home::MHomeLandPosState == HomeLandPosState::E_In_Out_House && checkPointId == bigArea) {
        m_lastPortalName = m_targetPortalName = Home::m_homeLandHousePortalName;
        if (!m_targetPortalName.empty())  // empty if the player didn't enter from the street
            point = Map::GetTargetScenePortalPoint(bigArea, m_targetPortalName);
        house = 0;
    } else {
        point = Map::Instance->GetPortalBornPoint(m_targetPortalName);
    }
    Travel::SendHomeLandTransmitMessage(Home::m_homeLandAreaId, house, checkPointId, point);
}

void Main::OnHandleSwitchScene() {
    PlayIdleAnimation();
    SwitchState(CharacterState::TRANSMIT);
    XwLockScreenWindow::Hide();  // locked by an NPC who was walking up to the player
}

// ---- After another map has been loaded

void Main::LoadMapPrefabFin(const std::string& mapId, int /*switchType*/, int bornPointType) {
    StopRoutine(&Main::DoTriggerGrassProc);
    StopRoutine(&Main::DoBlockByNpc);
    StopRoutine(&Main::DoScene);
    m_isInNpcBlock = false;  // the player has left that NPC
    m_finishTransmit = true;
    XwSceneDataMgr::Instance->m_CurrentSceneId = XwUtils::ParseInt(mapId);
    if (bornPointType == Map::BornPointType::E_SERVER) return SwitchState(CharacterState::IDLE);

    Vec3 place = XwSceneDataMgr::Instance->m_firstEnterScenePos;
    if (bornPointType == Map::BornPointType::E_PORTAL) place = Map::Instance->GetPortalBornPoint(m_targetPortalName);
    const auto born = Map::Instance->GetBornPoint();
    if (place == Vec3() && born) place = Vec3(float(born->m_col), float(born->m_row), PXDirection::E_DOWN);
    SetBornPos(int(place.y), int(place.x), PXDirection(int(place.z)));
    SwitchState(CharacterState::IDLE);
    PlaceCamera();
    DoAppear();
    if (std::exchange(m_finishInit, true)) ResetPosition();
    HideDigButton();
    m_holdsKeyAtDoor = bornPointType == Map::BornPointType::E_PORTAL && Keys::GetDirection() != Vec2();
    m_seek.ExecuteSeek();
}

bool Main::ResetPosition() {
    if (XwSceneDataMgr::IsCurScene(Named::LONG_STAIRS)) return false;
    UpLoadPosInfo();
    XwSceneMgr::PlayTransferEff();
    return true;
}

// ---- Returning from an arena

bool Main::BackToLastPos() {
    const TransmitSpot spot = m_pvpTransmit;
    if (spot.sceneId <= 0 || spot.checkPointId <= 0) return true;
    const bool isHere = XwSceneDataMgr::IsCurScene(spot.sceneId);
    if (!isHere && !Travel::SendTransmitMessage(spot.sceneId, spot.point, spot.checkPointId)) return false;
    m_pvpTransmit = {};
    ClearSeek();
    if (!isHere) return true;
    SwitchState(CharacterState::IDLE);
    SetBornPos(int(spot.point.y), int(spot.point.x), PXDirection(int(spot.point.z)));
    PlaceCamera();
    DoAppear();
    ResetPosition();
    return true;
}
