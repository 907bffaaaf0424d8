#include "PixelSceneMgr.h"

#include <cmath>

#include "CameraMgr.h"
#include "Engine.h"
#include "GameTimeMgr.h"
#include "KitArea.h"
#include "KitCamera.h"
#include "Messenger.h"
#include "OnReply.h"
#include "ResourceMgr.h"
#include "SceneView.h"
#include "Template.h"
#include "Texts.h"
#include "TreasureHunt.h"
#include "XwLockScreenWindow.h"
#include "XwMainPlayerController.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwSoundMgr.h"
#include "XwTaskController.h"
#include "XwUtils.h"
#include "item_shops.h"
#include "treasure_hunt.h"
#include "weather_tables.h"

XW_COMPONENT(PixelSceneMgr)

void PixelSceneMgr::Created() {
    Instance = this;
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_DATA_FIN, this, &PixelSceneMgr::LoadMapDataFin);
    Messenger::AddListener(XwMacro::UNLOCK_BARRIER_SUCC, this, &PixelSceneMgr::UnlockBarrierSucc);
    Messenger::AddListener(XwMacro::CST_DISPATCH_TASK, this, &PixelSceneMgr::ActiveGatherItemByMainTask);
    Messenger::AddListener(XwMacro::E_GAME_TIME_REFRESH, this, &PixelSceneMgr::HandleTimeRefresh);
    Messenger::AddListener(XwMacro::E_WEATHER_CHANGE, this, &PixelSceneMgr::ShowWeather);
    Messenger::AddListener(XwMacro::CST_MAP_UPDATA_TREASURE_COLLIDER, this, &PixelSceneMgr::UpdataTreasureCollider);
    OnReplyFirst(TreasureEventSC::MESSAGE, &PixelSceneMgr::OnTreasure);  // the hunt may end before the reply
}

void PixelSceneMgr::Destroyed() { PixelSceneDataMgr::Instance->m_currNpcList.clear(); }

// ---- Changing the map. Its objects exist when the broadcast of E_PIXEL_MAP_LOAD_DATA_FIN returns
void PixelSceneMgr::LoadMapDataFin(const std::string& mapId, int switchType, int bornPointType) {
    if (const auto& scene = XwSceneMgr::Instance) {
        scene->SetCheckInfo(XwUtils::ParseInt(mapId));
        scene->PlayCurrentSceneBgmRes(true, false);
    }
    m_currMapId = mapId;
    if (switchType == PixelSceneDataMgr::SwitchMapType::E_NEW) CreateAllMapsGo();
    ActiveMapGo();
    m_loadMapFin = true;
    Messenger::Broadcast(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, mapId, switchType, bornPointType);
}

void PixelSceneMgr::ActiveMapGo() {
    for (auto& [id, map] : m_maps) SetActive(map.root, id == m_currMapId);
    MapObjects& map = m_maps[m_currMapId];
    PixelSceneDataMgr::Instance->m_currNpcList = map.npcs;
    for (const Ref<Object>& barrier : map.barriers) {
        if (!barrier) continue;  // already cleared
        const bool open = XwSceneDataMgr::Instance->IsBarrierUnlock(barrier->GetId());
        SetActive(barrier, !open);
        PixelSceneDataMgr::Instance->SetMapGridState(
            barrier->GetPosition(),
            open ? PixelSceneDataMgr::WalkableType::E_GROUND_WALKABLE : PixelSceneDataMgr::WalkableType::E_UNWALKABLE);
    }
    ActiveGatherItemByMainTask();
    GameTimeMgr::Instance->HandleSwitchSceneDayNight(m_currMapId);
}

// ---- Lookups
Ref<Object> PixelSceneMgr::GetMapGo() const {
    const auto map = m_maps.find(m_currMapId);
    return map == m_maps.end() ? Ref<Object>() : map->second.root;
}
XwSceneNpcInfo* PixelSceneMgr::GetSceneNpcInfo(int npcId) const {
    for (const auto& [id, map] : m_maps)
        for (const auto& npc : map.npcs)
            if (npc->CheckSelf(npcId)) return npc.get();
    return nullptr;
}
Ref<Object> PixelSceneMgr::GetGatherItemGo(const std::string& mapId, int gatherId) const {
    const auto map = m_maps.find(mapId);
    const auto& player = XwMainPlayerController::m_self;
    const auto measure = [&](const Object& item) {  // on foot, since an item nearby may be behind a cliff
        if (!player) return 0.f;
        const float away = player->CheckTargetDistance(item.GetPosition());
        const TilePos tile = PixelSceneDataMgr::GetTileRowCol(item.GetPosition());
        const size_t steps = GridManager::FindPathByIndex(player->GetCurrRow(), player->GetCurrCol(), tile.row,
                                                          tile.col, PixelSceneDataMgr::AStarIgnoreType::E_NONE, player)
                                 .size();
        constexpr float UNREACHED = 1000;
        return steps ? float(steps) : away < 1 ? 0 : UNREACHED + away;
    };
    Ref<Object> nearest;
    float least = INFINITY;
    if (map != m_maps.end() && IsActive(map->second.root))
        for (const Ref<Object>& item : map->second.gatherItems)
            if (item && item->GetId() == gatherId)
                if (const float far = measure(*item); far < least) {
                    least = far;
                    nearest = item;
                }
    return nearest;
}
const rec::List<PixelMapObjectInfo>& PixelSceneMgr::F_GetGridModeByMapId(const std::string& mapId) const {
    static const rec::List<PixelMapObjectInfo> none;
    const auto map = m_maps.find(mapId);
    return map == m_maps.end() || !map->second.data ? none : map->second.data->m_PickUpItemInfoList;
}

// ---- Objects that appear and disappear
void PixelSceneMgr::ActiveGatherItemByMainTask() {
    for (auto& [id, map] : m_maps)
        for (const Ref<Object>& item : map.gatherItems)
            if (item) SetActive(item, XwTaskController::IsGatherItemInCurrMainTask(item->GetId()));
}
void PixelSceneMgr::ActiveNightItemByMainTask(bool active) {
    for (auto& [id, map] : m_maps)
        for (const Ref<Object>& item : map.nightItems) SetActive(item, active);
}

// ---- Time and weather
void PixelSceneMgr::HandleTimeRefresh(int /*hour*/, int /*minute*/) {
    // Tints the camera, so the objects needn't change their own colours.
    if (const auto eye = CameraMgr::SharedInstance(); eye && eye->Camera())
        eye->Camera()->SetTint(GameTimeMgr::Instance->GetColorOfScene());
    ActiveNightItemByMainTask(GameTimeMgr::Instance->IsDark());
    PlayAmbience();
}
void PixelSceneMgr::ShowWeather() {
    const auto weather = GameTimeMgr::Instance->GetCurrentWeather();
    if (const auto eye = CameraMgr::SharedInstance())
        eye->CreateWeatherEffect(weather ? weather->m_WeatherCommonBuffName : "");
    PlayAmbience();
}

// Plays the background sounds: those of the weather, or else those of the area, which are named after its music.
void PixelSceneMgr::PlayAmbience() {
    constexpr std::string_view TUNE = "VN_Music_", AIR = "VN_Air_";
    const auto weather = GameTimeMgr::Instance->GetCurrentWeather();
    const auto area = XwSceneDataMgr::GetAreaInfo(XwSceneDataMgr::Instance->m_CurrentSceneId);
    std::string air = weather ? weather->m_weatherMusic : area ? area->m_bgmRes : "";
    if (air.starts_with(TUNE)) air.replace(0, TUNE.size(), AIR);
    if (air.empty()) return XwSoundMgr::StopWeatherBgMusic();
    if (GameTimeMgr::IsNight(GameTimeMgr::Instance->GetCurrentHour())) air += XwSoundMgr::NIGHT_SUFFIX;
    XwSoundMgr::PlayWeatherBgMsc(air);
}

void PixelSceneMgr::UpdataTreasureCollider() {
    for (auto& [id, map] : m_maps)
        for (const Ref<Object>& field : map.treasureAreas)
            for (const bool on : {false, true}) field->Get<KitArea>()->SetEnabled(on);
}

void PixelSceneMgr::OnTreasure(const RspMsgCntx& reply) {
    constexpr int SHOP = 3;  // XwLocalTreasureCntx::EventInfo::m_eventType
    if (reply.code != 0) return;
    const auto event = XwSceneDataMgr::GetTreasureEventInfo(TreasureHunt::GetCurrTreasureEventId());
    const bool sells = event && event->m_eventType == SHOP;
    if (const auto& player = XwMainPlayerController::m_self)
        player->DoTreasureEvent(sells ? reply.Read<TreasureEventSC>().items : rec::List<ShopItem>());
}

void PixelSceneMgr::UnlockBarrierSucc(const XwLocalBarrierInfo& barrier) {
    StartRoutine(&PixelSceneMgr::DoUnlockBarrier, &barrier);
}
Routine PixelSceneMgr::DoUnlockBarrier(RowPtr<XwLocalBarrierInfo> barrier) {
    XwSceneDataMgr::Instance->AddUnlockBarrier(barrier->m_id);
    const auto map = m_maps.find(std::to_string(barrier->m_areaId));
    if (map == m_maps.end()) co_return;
    XwLockScreenWindow::CreateListening(1.5f);
    XwSoundMgr::PlaySeByAbName("base/vnp_se_clear_barrier");
    Refs<Object> opened;
    for (const Ref<Object>& part : map->second.barriers)
        if (part && part->GetId() == barrier->m_id) opened.push_back(part);
    const bool isTree = barrier->m_resName.find("tree") != std::string::npos;
    for (const Ref<Object>& part : opened) {
        PixelSceneDataMgr::Instance->SetMapGridState(part->GetPosition(),
                                                     PixelSceneDataMgr::WalkableType::E_GROUND_WALKABLE);
        Make(isTree ? "Effects/Common/VN_Eff_sence_cutTrees" : "Effects/Common/VN_Eff_sence_detritus", part);
    }
    co_await Seconds(0.3f);
    for (const Ref<Object>& part : opened) Destroy(part);
    XwLockScreenWindow::Hide();
}

void PixelSceneMgr::CreateTrigGrassEff(Vec3 position) {
    const Ref<Object> map = Instance ? Instance->GetMapGo() : Ref<Object>();
    const Ref<Object> blades = map ? map->Find("Rustle") : Ref<Object>();  // depends on the map's plants
    if (!blades) return;
    const Ref<Object> effect = Copy(blades);
    effect->SetPosition(position);
    // Drawn in front of a figure on the same tile, and behind one that walks on downwards.
    const int row = PixelSceneDataMgr::GetTileRowCol(position).row;
    effect->Get<KitVisual>()->SetOrder(PixelSceneDataMgr::CST_CHARACTER_ORDER_MIN + row * 10 + 3);
    effect->SetActive(true);
    Destroy(effect, 3);
}

// ---- Bells on the map

static Ref<Object> MakeBall(Vec3 place) {
    const Ref<Object> ball = Make("CityPrefab/Task/TaskSelectBall");
    if (!ball) return {};
    ball->SetPosition(place);
    const int row = PixelSceneDataMgr::GetTileRowCol(place).row;
    for (const auto& picture : ball->GetAllBelow<KitVisual>(true))
        picture->SetOrder(PixelSceneDataMgr::CST_CHARACTER_ORDER_MIN + row * 10 + 5);  // in front of what stands there
    return ball;
}

void PixelSceneMgr::CreateSelectBall() {
    ClearSelectBall();
    StartRoutine(&PixelSceneMgr::CreateThreeBall);
}
Routine PixelSceneMgr::CreateThreeBall() {
    for (const float x : {12.5f, 13.5f, 14.5f}) {
        mTaskBallList.push_back(MakeBall({x, -6.3f}));
        co_await Seconds(0.2f);
    }
}
void PixelSceneMgr::ClearSelectBall() {
    StopRoutine(&PixelSceneMgr::CreateThreeBall);
    XwUtils::DestroyGoList(mTaskBallList);
}

void PixelSceneMgr::CreatePetCenterBall(Vec3 counter) {
    ClearPetCenterBall();
    StartRoutine(&PixelSceneMgr::_CreatePetCenterBalls, counter);
}
Routine PixelSceneMgr::_CreatePetCenterBalls(Vec3 counter) {
    for (const float x : {-1.5f, -0.5f, 0.5f, 1.5f}) {
        mPetCenterBallList.push_back(MakeBall(counter + Vec3(x, 0)));
        co_await Seconds(0.2f);
    }
    for (const Ref<Object>& ball : mPetCenterBallList)
        ResourceMgr::CreateRes("Effects/Common/VN_Eff_UIEff_VorlCenterBall", ball);
}
void PixelSceneMgr::ClearPetCenterBall() {
    StopRoutine(&PixelSceneMgr::_CreatePetCenterBalls);
    XwUtils::DestroyGoList(mPetCenterBallList);
}

float PixelSceneMgr::GetStep() {
    constexpr float USUAL = 0.0225f;
    const float wanted = XwUtils::ParseFloat(Text("MOVE_SPEED"));
    const int rate = Time::GetTargetRate();
    const float factor = rate <= 20 ? 2 : rate <= 30 ? 1.5f : rate <= 40 ? 1 : rate <= 50 ? 0.85f : 0.75f;
    return (wanted > 0 ? wanted : USUAL) * factor;
}
