#include "XwPickUpItemMgr.h"

#include "Engine.h"
#include "HttpMgr.h"
#include "KitQuad.h"
#include "Messenger.h"
#include "PixelSceneDataMgr.h"
#include "PixelSceneMgr.h"
#include "ResourceMgr.h"
#include "XwAppManager.h"
#include "XwConfig.h"
#include "XwMainPlayerController.h"
#include "XwPlatformDataMgr.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"
#include "XwTagLayer.h"
#include "areas.h"

XW_COMPONENT(XwPickUpItemMgr)
XW_COMPONENT(XwPickItemInfo)

using Map = PixelSceneDataMgr;
enum Box { BOX, BALL };  // XwLocalPickItemInfo::m_boxWalk

void XwPickUpItemMgr::Created() {
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &XwPickUpItemMgr::UpdatePickUpItem);
    Messenger::AddListener(XwMacro::Destory_PickUpSecene, this, &XwPickUpItemMgr::DestoryPickItem);
}

void XwPickUpItemMgr::UpdatePickUpItem(const std::string&, int, int) {
    if (XwAppManager::IsApCheck()) return;
    for (const auto& [id, item] : m_PickUpItemDict) Destroy(item);
    m_PickUpItemDict.clear();
    const XwSceneDataMgr& scene = *XwSceneDataMgr::Instance;
    const auto& places = PixelSceneMgr::Instance->F_GetGridModeByMapId(std::to_string(scene.m_CurrentSceneId));
    // Free all tiles, including those of items that were picked up just before the player left.
    for (const PixelMapObjectInfo& place : places)
        Map::Instance->SetMapGridState(place.m_row, place.m_col, Map::WalkableType::E_GROUND_WALKABLE);
    for (const PickupItem& found : scene.m_PickUpList) {
        const auto place = FindRow(places, &PixelMapObjectInfo::m_id, found.id);
        const Ref<Object> item = place ? Make("Prefabs/PickUpItem/PickUpItem", &GetObject()) : Ref<Object>();
        if (!item) continue;
        item->SetId(found.id);
        item->SetPosition({place->m_x, place->m_y});
        item->Get<XwPickItemInfo>()->SetPickItemInfo(*place);
        Map::Instance->SetMapGridState(place->m_row, place->m_col, Map::WalkableType::E_UNWALKABLE);
        m_PickUpItemDict[found.id] = item;
    }
}

void XwPickUpItemMgr::DestoryPickItem(const PixelMapObjectInfo& place) {
    const auto found = m_PickUpItemDict.find(place.m_id);
    if (found == m_PickUpItemDict.end()) return;
    Destroy(found->second);
    m_PickUpItemDict.erase(found);
}

// ---- A single item
void XwPickItemInfo::Created() {
    Messenger::AddListener(XwMacro::Update_ScenePickUp, this, &XwPickItemInfo::UpdateScenePickUp);
    Messenger::AddListener(XwMacro::Finding_PickUpItem, this, &XwPickItemInfo::OnClickPickUpItem);
}

void XwPickItemInfo::SetPickItemInfo(const PixelMapObjectInfo& place) {
    m_ItemInfo = place;
    m_pickItem = XwSceneDataMgr::GetScenePickItemInfo(place.m_id);
    if (!m_pickItem) return Log::Error("没有拾取物配置: " + std::to_string(place.m_id));
    Make("Effects/Common/" + m_pickItem->m_boxOpenEff, m_openEff);
    SetActive(m_boxEff, m_pickItem->m_boxWalk == BOX);
    SetActive(m_ball, m_pickItem->m_boxWalk == BALL);
    if (m_pickItem->m_boxWalk == BOX) Make("Effects/Common/" + m_pickItem->m_boxExhibition, m_boxEff);
    if (m_pickItem->m_boxWalk == BALL) m_ball->Load("Effects/" + m_pickItem->m_boxExhibition);
    for (const auto& picture : GetObject().GetAllBelow<KitVisual>(true))
        picture->SetOrder(place.m_row * 10 + Map::CST_CHARACTER_ORDER_MIN);
}

void XwPickItemInfo::OnClickPickUpItem(int id) {
    if (id == m_ItemInfo.m_id && XwMainPlayerController::m_self)
        XwMainPlayerController::m_self->MoveToTarget(&GetObject(), Callback(this, &XwPickItemInfo::CallbackItem),
                                                     Map::BlockRangeType::E_1_TILE);
}

void XwPickItemInfo::CallbackItem() {
    const auto& player = XwMainPlayerController::m_self;
    const int down = std::abs(player->GetCurrRow() - m_ItemInfo.m_row),
              right = std::abs(player->GetCurrCol() - m_ItemInfo.m_col);
    if (down + right > 1) return;
    Messenger::Broadcast(XwMacro::Main_Interaction_Btn, SceneObjInteractType::E_PICKUP_ITEM, false, &m_ItemInfo);
    HttpMgr::HttpCmdWaitingRequest(PickupItemCS{.id = m_ItemInfo.m_id});
}

void XwPickItemInfo::UpdateScenePickUp(const PixelMapObjectInfo& place) {
    if (place.m_id != m_ItemInfo.m_id) return;
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_PickUpItem);
    StopRoutine(&XwPickItemInfo::LongAddPress);
    StartRoutine(&XwPickItemInfo::LongAddPress);
}

Routine XwPickItemInfo::LongAddPress() {
    constexpr float OPENS = 0.5f;  // seconds
    SetActive(m_openEff, true);
    co_await Seconds(OPENS);
    Map::Instance->SetMapGridState(m_ItemInfo.m_row, m_ItemInfo.m_col, Map::WalkableType::E_GROUND_WALKABLE);
    std::erase_if(XwSceneDataMgr::Instance->m_PickUpList,
                  [&](const PickupItem& item) { return item.id == m_ItemInfo.m_id; });
    Messenger::Broadcast(XwMacro::Destory_PickUpSecene, m_ItemInfo);
}
