// Servers, host, dialogues, tutorials, the world's clock.
#include "DialogueMgr.h"
#include "Engine.h"
#include "GameTimeMgr.h"
#include "HttpMgr.h"
#include "OnReply.h"
#include "PetCenterBuffMgr.h"
#include "PetCenterRewardWindow.h"
#include "Settings.h"
#include "Texts.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwCityMainUICtrl.h"
#include "XwInstanceItem.h"
#include "XwPlatformDataMgr.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwTutorialDataMgr.h"
#include "friend_fight_rings.h"
#include "home_land_login_boss.h"
#include "login_server.h"
#include "mall_catalogue.h"
#include "payment_orders.h"
#include "realtime_pvp_matching.h"
#include "tutorial_guide.h"
#include "world_clock_weather.h"
#include "world_encounters.h"

namespace {

constexpr const char* PHONE = "plyerPhoneNumber";

// A phone whose data package pays for what the game downloads.
void SaveFreeDataPackageAndShowTip(const std::string& mobileNum) {
    if (mobileNum == Settings::GetText(PHONE)) return;
    Settings::SetText(PHONE, mobileNum);
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("MOBILE_DATA_PACKAGE_TIP"), Text("CONFIRM"), "", {}, {}, true);
}

}  // namespace

// clang-format off
void XwAppManager::ListenSystem() {
    OnReplyFirst(ProtocolId::E_LOGIN_LOGIN_SERVER_10002, [](const LoginWSC& reply) {
        HttpMgr::m_allServeCmdUrl = reply.allServerChatAdress;
        SetClosedFunctions(reply.shieldSys);
        if (reply.phoneNum != 0) SaveFreeDataPackageAndShowTip(std::to_string(reply.phoneNum));
    }, QUIET);
    OnReplyFirst(ProtocolId::E_GET_SERVER_FUNC_SWITCH_10009, &XwAppManager::OnFunctionSwitches);
    OnReplyFirst(ProtocolId::E_DEVICE_ACTIVE_21000, [] { Settings::SetInt("DeviceActiveFlag", 1); });
    OnReplyFirst(ProtocolId::E_COMBATPLATFORM_GET_SERVERADD_5241, [](const PVPRingServerAddressSC& address) {
        HttpMgr::m_pvpRingServerInfo = address;
    }, QUIET);
    OnReplyFirst(ProtocolId::E_HOMELAND_GET_SERVERADDRESS_5270, [](const HomelandServerAddressSC& address) {
        HttpMgr::m_homaLandServerInfo = address;
    });

    OnReplyFirst(ProtocolId::E_READ_PLAYER_ALL_DATA_1005, [] {  // all that the player has is there
        m_self->isFirstEnterGame = true;
        PlayerLoginTime = Time::Real();
        HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_RECHARGE_SHOPDATE_MSG_7100,
                                       MallInfoCS{.goodIdPlatform = XwPlatformDataMgr::GetGoodIdPlatform()});
    }, QUIET);
    OnReplyFirst(ProtocolId::E_CHARGING_NOTIFY_1804, [](const OrderFinishSC& order) {
        XwAndroidSdkMgr::SubmitEvent("PurchaseNofity", Format("{0}|{1}|{2}|{3}|{4}", order.goodsId, order.price,
                                                              order.amount, order.pType, order.ext));
    });
    OnReplyFirst(ProtocolId::E_REAL_PVP_MATCH_RESULT_1902, [](const PVPMatchResultSC& match) {
        XwInstanceItem::m_matchSeed = match.randomSeed;
    }, QUIET);

    OnReplyFirst(ProtocolId::E_DIALOGUE_2017, [](const UnlockSceneDialogSC& reply) {
        DialogueMgr::F_SetHaveUnlockId(reply.ids);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_ALL_FINISHED_GUIDE_LIST_6603, &XwTutorialDataMgr::UpdateFinishedList, QUIET);
    OnReplyFirst(ProtocolId::E_GameTime_2081, [](const GetGameTimeSC& time) {
        GameTimeMgr::Instance->SetGameTime(time);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_GameWeather_2091, [](const GetWeatherSC& reply) {
        GameTimeMgr::Instance->SetCurrentWeather(reply.weathers);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_PETCENTER_REWARD_3000, &PetCenterBuffMgr::SetPetCenterInfo, QUIET);
    OnReplyFirst(ProtocolId::E_PETCENTER_REWARD_3001, [](const RspMsgCntx& reply) {
        if (reply.code == 0) return PetCenterRewardWindow::ShowReward(reply.Read<ReceiveVorlCenterRewardSC>());
        if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->ClearPetCenterBall();
        reply.ShowError();
    });
}
// clang-format on
