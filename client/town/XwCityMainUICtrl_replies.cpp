// The replies that the main screen handles, and the requests that follow from them.
#include "HttpMgr.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PetHomeLandAreaListWindow.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandFarmWindow.h"
#include "PetHomeLandSysMgr.h"
#include "Texts.h"
#include "XwBattleEntityManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterGetPetEffWindow.h"
#include "XwCityMainUICtrl.h"
#include "XwCommon.h"
#include "XwFirstRechargeData.h"
#include "XwFollowerController.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwMythicalAnimalsWindow.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSystemSettingWindow.h"
#include "XwTeamPvpUIWindow.h"
#include "XwTeamsData.h"
#include "action_points.h"
#include "areas.h"
#include "backpack.h"
#include "chat.h"
#include "creature.h"
#include "friends.h"
#include "home_land_scene.h"
#include "home_land_training.h"
#include "item_shops.h"
#include "item_tables.h"
#include "payment_rewards.h"
#include "player_account.h"
#include "scene_players.h"
#include "stamina.h"

using Self = XwCityMainUICtrl;

static void ShowNotice(const char* text) { XwPopupWindow::ShowPopupWindow(Text(text)); }

void Self::ListenToReplies() {
    // ---- On the map
    OnReply([](const ChangeFollowingPetSC& change) {
        if (change.playerId != XwPlayer::Instance->GetId()) {
            if (XwSceneMgr::Instance) XwSceneMgr::Instance->ChangeOtherFollowPet(change);
            return;
        }
        XwPlayer::Instance->m_petId = change.followingPetId;
        if (XwMainPlayerController::m_self) XwMainPlayerController::m_self->ChangeFollowPet(change.followingPetId);
    });
    OnReply(&Self::OnPickUp);
    OnReply(UnlockBarrierCS::MESSAGE, &Self::OnBarrier);
    OnReply(CardResumeCS::MESSAGE, [] {
        for (const CardPtr& card : XwTeamsData::GetPveTeamCardList()) XwCharacterDataMgr::SetPbCardRecover(*card);
    });

    // ---- Friends and teams
    OnReply(SetBlacklistCS::MESSAGE, [] { ShowNotice("LIST_SUCCEED"); });
    OnReply([](const ApplyFriendSC& sent) {
        XwPopupWindow::ShowPopupWindow(sent.areFriends    ? Text("ADD_FRIEND_MUTUAL")
                                       : sent.visibleFrom ? Text("ADD_FRIEND_EARLY", sent.visibleFrom)
                                                          : Text("ADD_FRIEND_SUCCESS"));
    });
    OnReply(
        [](const Team2PJoinSC& join) {
            // A captain has closed the window meanwhile. It shouldn't open again.
            const bool isCaptain = join.playerId == XwPlayer::Instance->GetId();
            if (!XwTeamPvpUIWindow::IsOpen() && !isCaptain) XwTeamPvpUIWindow::TeamMateCreate(join);
        },
        &Self::OnInviteGone);
    OnReply([](const Team2PInfoSC& info) { XwTeamPvpUIWindow::Create(info); });

    // ---- The player
    OnReply(ResetIconCS::MESSAGE, &Self::OnPortrait);
    OnReply(UpdataItemMsgSC::MESSAGE, &Self::UpdatePlayerData);
    OnReply(GetVipInfoSC::MESSAGE, [] { HttpMgr::HttpCmdRequest(GetBugPowerInfoCS{}); });
    OnReply(RecoverFatigueSC::MESSAGE, &Self::CountTiredTime);

    // ---- Activities
    OnReply(&Self::CheckAcitityBtns, QUIET);
    OnReply(&Self::OnTravellingShop);
    OnReply(FristPayEventSC::MESSAGE, &Self::OnFirstPay);
    OnReply([](const CrInfoSC& info) { XwMythicalAnimalsWindow::CreateWindow(info); });

    // ---- Entering the home land, step by step
    OnReply([](const HomelandLoginSC& login) {
        if (login.code) return ShowNotice("HOMELAND_TIPS_SESSION_ERROR");
        PetHomeLandSysMgr::m_homeLandPlayerId = login.id;
        HttpMgr::HttpHomaLandWaitRequest(HomelandLoadCS{}, true);
    });
    OnReply(&Self::OnHomeLandReady);
    OnReply(&Self::OnDistricts);
    OnReplyFirst([](const HomelandMyHouseSC& mine) {  // the list of streets shows it, too
        PetHomeLandSysMgr::m_myHousesInfo = mine.myHouses;
        PetHomeLandSysMgr::m_knowsMyHouses = true;
        HttpMgr::HttpHomaLandWaitRequest(GetAllTrainingListInfoCS{});
    });
    OnReply([](const GetFarmInfoSC& info) {
        PetHomeLandDataMgr::m_houseFarmInfo = info.farm;
        PetHomeLandFarmWindow::CreateWindow(info.farm);
    });
    OnReply([](const GetAllTrainingListInfoSC& info) {
        using Home = PetHomeLandSysMgr;
        if (!info.infos.empty() || Home::m_myHousesInfo.empty()) Home::m_TrainingInfoData = info.infos;
    });
}

void Self::OnPickUp(const PickupItemSC& reply) {
    UpdateInteractionBtn(SceneObjInteractType::E_PICKUP_ITEM, false, {});
    const auto item = reply.itemMsg ? XwItemDataMgr::GetLocalItemInfo(reply.itemMsg->itemId) : nullptr;
    if (item && XwCharacterDataMgr::GetLocalCharacter(item->m_characterId))
        XwCharacterGetPetEffWindow::Create(item->m_characterId, {}, false);
    Messenger::Broadcast(XwMacro::Update_ScenePickUp, m_pickUpPlace);
}

void Self::OnBarrier() {
    UpdateInteractionBtn(SceneObjInteractType::E_BARRIER, false, {});
    if (m_barrier) Messenger::Broadcast(XwMacro::UNLOCK_BARRIER_SUCC, *m_barrier);
}

void Self::OnHomeLandReady(const HomelandLoadSC& load) {
    if (!load.isServerReady) return ShowNotice("HOMELAND_TIPS_DATA_IS_NOTREADY");
    m_isGoingHome = true;
    PetHomeLandSysMgr::m_knowsMyHouses = false;
    HttpMgr::HttpHomaLandWaitRequest(GetHomelandAreasCS{}, true);
}
void Self::OnDistricts(const GetHomelandAreasSC& districts) {
    const bool isThere = PetHomeLandSysMgr::m_inHomeLandSys;
    if (!std::exchange(m_isGoingHome, false) && !isThere) return;  // some servers send this after the player has left
    PetHomeLandDataMgr::UpdateSeverHomeLandAreaInfo(districts.areas);
    if (!isThere) PetHomeLandAreaListWindow::CreateWindow(districts.areas);
}

void Self::OnInviteGone() {
    m_isHaveTeamInvite = false;
    ShowTeamInviteFlag();
}

void Self::OnPortrait() {
    XwPlayer::Instance->m_portrait = XwSystemSettingWindow::m_portraitName;
    XwCommon::ShowPortrait(m_portrait, XwPlayer::Instance->GetPortrait());
    ShowNotice("MODIFY_PORTRAIT_SUCC");
}

// ---- Activities

void Self::OnTravellingShop(const GetBlackMarketStateSC& shop) {
    if (shop.remaining > 0 && !XwBattleEntityManager::m_self) CountDownMysticalShopTime();
}

void Self::OnFirstPay() {
    XwFirstRechargeData::Instance->OnFirstPay();
    const bool isOffered = XwFirstRechargeData::IsShowFirstBtn();
    if (Button("RechargeBtn")->IsSelfActive() == isOffered) return;
    Show("RechargeBtn", isOffered);
    ScheduleLayout();
}
