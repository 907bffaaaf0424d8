// Digging, gathering and chests, and the choice of the first creature.
#include "Engine.h"
#include "FindBeast.h"
#include "HttpMgr.h"
#include "KitClips.h"
#include "KitQuad.h"
#include "Log.h"
#include "Messenger.h"
#include "PetSelectWindow.h"
#include "PixelSceneMgr.h"
#include "PixelSceneUtils.h"
#include "ResourceMgr.h"
#include "Texts.h"
#include "TreasureHunt.h"
#include "XwBattleDataMgr.h"
#include "XwBattleManager.h"
#include "XwChampionChest.h"
#include "XwCharacterControllerMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwMainPlayerController.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwShowTitleBarController.h"
#include "XwSoundMgr.h"
#include "XwTagLayer.h"
#include "XwTreasureShop.h"
#include "XwUtils.h"
#include "long_stairs.h"
#include "valley_for_two.h"

using Main = XwMainPlayerController;
using Map = PixelSceneDataMgr;

void Main::OnClickTarget(const Ref<Object>& target) {
    if (!target) return;
    LookAtTarget(target);
    Messenger::Broadcast(XwMacro::ON_CLICK_TARGET, *target);
}

// ---- Digging

void Main::OnTreasureDigEvent() {
    if (!IsInTreasureArea() || !XwShowTitleBarController::Instance) return;
    XwLockScreenWindow::Create(6);
    XwShowTitleBarController::Instance->Show(&GetObject(), Callback(this, &Main::OnHandleDigTreasureFinish),
                                             Text("DIG_NOW"), Text("DIG_FINISH"), true);
}

enum EventType { CHEST = 1, BATTLE, SHOP };

void Main::OnHandleDigTreasureFinish() {
    XwLockScreenWindow::Create(1);
    const auto point = Map::Instance->GetCurrTreasurePointInfo(TreasureHunt::GetCurrTreasurePointId());
    if (!point || XwBattleDataMgr::IsInBattleScene()) return;  // a friend may have accepted a fight meanwhile
    const int rows = std::abs(m_currRow - point->m_row), columns = std::abs(m_currCol - point->m_col);
    const int distance = std::max(rows, columns);
    if (distance < 2) {
        HideDigTreasureShadow();
        const auto event = XwSceneDataMgr::GetTreasureEventInfo(TreasureHunt::GetCurrTreasureEventId());
        if (event && event->m_eventType == BATTLE && !XwBattleManager::CanTeamFight()) return;  // it stays buried
        return HttpMgr::HttpCmdWaitingRequest(TreasureEventCS{});
    }
    ShowDigTreasureShadow(
        PixelSceneUtils::GetPointToPointDirection({m_currRow, m_currCol}, {point->m_row, point->m_col}), distance);
}

void Main::ShowDigTreasureShadow(PXDirection direction, int distance) {
    constexpr float ANGLES[] = {270, 180, 90, 0};
    constexpr Color NEAR = Color::Rgb(0x7BD85A), MIDDLE = Color::Rgb(0xF6C544), FAR = Color::Rgb(0xE8553A);
    SetActive(m_digTreasureShadow, true);
    SetActive(m_digTreasureArrow, true);
    m_digTreasureArrow->GetBelow<KitQuad>()->SetColor(distance <= 2 ? NEAR : distance <= 4 ? MIDDLE : FAR);
    if (direction >= PXDirection::E_DOWN) m_digTreasureArrow->SetLocalAngles({0, 0, ANGLES[direction]});
}

void Main::HideDigTreasureShadow() {
    SetActive(m_digTreasureShadow, false);
    SetActive(m_digTreasureArrow, false);
}

void Main::HideDigButton() {
    HideDigTreasureShadow();
    m_currTreasureAreaId = 0;
    Messenger::Broadcast(XwMacro::Main_Interaction_Btn, SceneObjInteractType::E_TREASURE, false,
                         SceneObjInteractTarget());
}

void Main::DoTreasureEvent(const rec::List<ShopItem>& items) {
    const auto event = XwSceneDataMgr::GetTreasureEventInfo(TreasureHunt::GetCurrTreasureEventId());
    const auto point = Map::Instance->GetCurrTreasurePointInfo(TreasureHunt::GetCurrTreasurePointId());
    if (!event || !point) return;
    HideDigButton();
    TilePos place{point->m_row, point->m_col};
    if (place == TilePos{m_currRow, m_currCol}) ++place.col;  // beside the player
    if (event->m_eventType == SHOP) XwTreasureShop::CreatWindow(items);
    if (event->m_eventType == BATTLE) StartRoutine(&Main::DoTreasureBattle, event->m_enemyId, place);
    if (event->m_eventType == CHEST)
        if (const Ref<Object> chest = Make("Prefabs/Item/vnp_treasure_chest")) {
            chest->SetPosition(Map::GetTilePosition(place.row, place.col));
            Destroy(chest, 2);
        }
    TreasureHunt::Instance->m_treasureInfoData = {};
}

Routine Main::DoTreasureBattle(int enemyId, TilePos place) {
    const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(enemyId);
    if (!enemy) co_return;
    const Ref<Object> figure = XwCharacterControllerMgr::CreateBattlePetEntity(enemy->m_petId, place.row, place.col);
    Make("Effects/Common/VN_Eff_sence_boxOpen", figure);
    Destroy(figure, 3);
    XwLockScreenWindow::Create(3);
    co_await Seconds(2);
    XwLockScreenWindow::Hide();
    FindBeast::Create(*enemy, [enemy] { FindBeast::OnTreasureBattle(*enemy); });
}

// ---- Gathering

void Main::PickUpGatherItem(const Ref<Object>& item) {
    if (!item || !XwShowTitleBarController::Instance) return;
    XwLockScreenWindow::Create(6);
    LookAtTarget(item);
    m_followTarget = item;
    if (!m_isRide) Play(&GetObject(), "pickup");
    XwShowTitleBarController::Instance->Show(item, Callback(this, &Main::OnHandleProgressFinish), {}, {}, false);
}

void Main::OnHandleProgressFinish() {
    const Ref<Object> item = std::exchange(m_followTarget, {});
    if (!item) return;
    XwSceneDataMgr::SendVisitNpcMessage(item->GetId(), true);
    Messenger::Broadcast(XwMacro::Main_Interaction_Btn, SceneObjInteractType::E_GATHER_ITEM, false,
                         SceneObjInteractTarget());
    XwLockScreenWindow::CreateListening(1);
    m_gathered = item;
}

void Main::OnVisited(const RspMsgCntx& reply) {
    const Ref<Object> item = std::exchange(m_gathered, {});
    if (item && !reply.code) Destroy(item);  // the changed task then leads to the next one, which is elsewhere
}

// ---- Chests

void Main::OnHandleChestPickUpItem(const Ref<XwChampionChest>& chest) {
    XwLockScreenWindow::Create(30);
    if (!m_isRide) Play(&GetObject(), "pickup");
    StartRoutine(&Main::DestroyChestPickUpItem, chest);
}

Routine Main::DestroyChestPickUpItem(Ref<XwChampionChest> chest) {
    if (!m_isRide) co_await Seconds(0.8f);
    if (chest) {
        if (XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Duplicate))
            HttpMgr::HttpCmdWaitingRequest(DoubleZoneBoxRewardCS{.id = chest->GetObject().GetId()});
        else HttpMgr::HttpCmdWaitingRequest(GetChampionChestsCS{.chestId = chest->m_index});
        chest->PlayChestAnimation();
        co_await Seconds(1.5f);
        XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_ITEM_PICK_UP);
        Destroy(chest);
        co_await Seconds(0.5f);
    }
    XwLockScreenWindow::Hide();
}

// ---- The first creature: the player walks to the bench, chooses one of three bells, and goes to the next NPC

void Main::DoSelectPet() {
    constexpr int BENCH_ROW = 7, BENCH_COL = 13;
    XwLockScreenWindow::Create(5);
    MoveToTarget(BENCH_ROW, BENCH_COL, Callback(this, &Main::FinishMoveToBall));
}

void Main::FinishMoveToBall() {
    XwLockScreenWindow::Create(1.7f);  // so that the player can't do anything else meanwhile
    m_currDirection = PXDirection::E_UP;
    PlayIdleAnimation();
    Invoke(&Main::CreateSelectBallPro, 0.5f);
}

void Main::CreateSelectBallPro() {
    if (PixelSceneMgr::Instance) PixelSceneMgr::Instance->CreateSelectBall();
    Invoke(&Main::CreateSelectPetWin, 1.1f);
}

void Main::CreateSelectPetWin() { PetSelectWindow::CreatePetSelectWindow(Callback(this, &Main::FinishSelectPet)); }

void Main::FinishSelectPet() {
    if (PixelSceneMgr::Instance) PixelSceneMgr::Instance->ClearSelectBall();
    XwLockScreenWindow::Create(4);
    SeekNpc(XwUtils::ParseInt(Text("SELECT_PET_DLG_NPC_ID")));
}
