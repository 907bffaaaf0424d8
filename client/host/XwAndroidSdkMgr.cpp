#include "XwAndroidSdkMgr.h"

#include <nlohmann/json.hpp>

#include "Device.h"
#include "Host.h"
#include "HttpMgr.h"
#include "Log.h"
#include "LoginServer.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Scenes.h"
#include "SdkFuncInfo.h"
#include "Texts.h"
#include "Touch.h"
#include "XwAppManager.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwIosSdkMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwQueryWindow.h"
#include "XwSdkMgr.h"
#include "XwStatisticsSdk.h"
#include "XwUserAccount.h"
#include "XwUtils.h"
#include "game_session.h"
#include "payment_orders.h"

XW_COMPONENT(XwAndroidSdkMgr)

namespace {

constexpr const char* UNKNOWN = "000000";  // returned without a host
constexpr const char* CALLBACKS[] = {
    "LoginNotify", "LogoutNotify", "ChargingNotify", "ResVersionNotify", "CustomerServiceRedPoint", "GetPushKeyNotify"};

std::string Ask(const char* method, const char* without) {
    return Host::IsInstalled() ? Host::Call<std::string>(method) : without;
}

// Returns the name of the host's picture if it contains `place`, otherwise that of the default picture.
std::string AskPicture(const char* method, const std::string& place) {
    const std::string name = Host::Call<std::string>(method);
    return name.find(place) == name.npos ? place + "_bg" : name;
}

bool IsInLoginScene() {
    return Scenes::GetActiveName() == XwAppManager::GetLoginWindowSceneName() &&
           !XwAppManager::m_staIsInCreatePlayerPanel;
}

// On this channel, the game must ask the server to confirm an order after the host has taken the payment.
bool NeedsConfirmation() { return XwPlatformDataMgr::GetID() == PlatformID::E_YING_YONG_BAO; }

}  // namespace

void XwAndroidSdkMgr::Created() {
    const auto on = [this](size_t callback, void (XwAndroidSdkMgr::*method)(const std::string&)) {
        Host::On(CALLBACKS[callback], [this, method](const std::string& param) { (this->*method)(param); });
    };
    on(0, &XwAndroidSdkMgr::LoginNotify);
    on(1, &XwAndroidSdkMgr::LogoutNotify);
    on(2, &XwAndroidSdkMgr::ChargingNotify);
    Host::On(CALLBACKS[3], [](const std::string& type) { XwAppManager::SetForApCheck(type == "0"); });
    Host::On(CALLBACKS[4], [](const std::string& count) { XwSdkMgr::SetCustomerServiceRP(XwUtils::ParseInt(count)); });
    on(5, &XwAndroidSdkMgr::GetPushKeyNotify);
    Host::On("unzip", &XwIosSdkMgr::unzip);
    Host::Call("Init", XwPlatformDataMgr::GetGameVersion());

    Messenger::AddListener(XwMacro::CST_PLAYER_LEVEL_UP, Callback<int>(this, [](int) { SdkRoleLevelUp(); }));
    OnReply(PlayerSC::MESSAGE, &XwAndroidSdkMgr::WatchPurchases, QUIET);
    OnReply(
        GetPlayerDataCS::MESSAGE, [] { m_isToldOfEntry = false; }, QUIET);
    OnReply(GetVipInfoSC::MESSAGE, &XwAndroidSdkMgr::SendLoginData, QUIET);
    OnReply(UpChannelIdCS::MESSAGE, &XwAndroidSdkMgr::OnPushKeySent, &XwAndroidSdkMgr::OnPushKeyRefused, QUIET);
    OnReply(&XwAndroidSdkMgr::OnOrder);
    OnReply(VerifyOrderCS::MESSAGE, &XwAndroidSdkMgr::OnVerified, &XwAndroidSdkMgr::OnNotVerified, OWN_WORDS);
}

void XwAndroidSdkMgr::Destroyed() {
    for (const char* callback : CALLBACKS) Host::On(callback, {});
}

void XwAndroidSdkMgr::Update() {
    if (Touch::WentDown(Touch::Back) || Touch::WentDown(Touch::Home)) Host::Call("ExitSDK");
}

// ---- The host's account
void XwAndroidSdkMgr::SdkLogin(const std::string& userName, const std::string& password) {
    Host::Call("Login", userName, password);
}

void XwAndroidSdkMgr::LoginNotify(const std::string& param) {
    const std::vector<std::string> parts = SplitText(param, "|");
    const std::string result = parts.empty() ? "" : parts[0];
    if (result == "Failed") Messenger::Broadcast(XwMacro::CST_3RD_PARTY_LOGIN_FAIL);
    if (result != "Successful") return;
    m_haveLogined = true;
    if (parts.size() > 1) XwSdkMgr::m_staAdultState = parts[1];
    if (!IsInLoginScene()) {
        Log::Info("当前不在登录界面, 优先返回登录界面");
        Messenger::Broadcast(XwMacro::SESSION_ENDED);
    }
    StopRoutine(&XwAndroidSdkMgr::LoginSucceeded);
    StartRoutine(&XwAndroidSdkMgr::LoginSucceeded);
}

Routine XwAndroidSdkMgr::LoginSucceeded() {
    while (!IsInLoginScene()) co_await NextFrame();
    Messenger::Broadcast(XwMacro::CST_3RD_PARTY_LOGIN_SUCC);
}

void XwAndroidSdkMgr::SdkLogout() {
    m_haveLogined = false;
    if (!Host::IsInstalled()) return;
    if (XwPlatformDataMgr::IsSubmitDataWhenLogout()) SdkSubmitExtendData();
    Host::Call("Logout");
}

void XwAndroidSdkMgr::LogoutNotify(const std::string& param) {
    if (param == "Failed") {
        XwPopupWindow::ShowPopupWindow(Text("LOGOUT_FAILED"));
        Messenger::Broadcast(XwMacro::CST_3RD_PARTY_LOGOUT_FAIL);
    }
    if (param != "Successful") return;
    m_haveLogined = false;
    Log::Info("登出成功回调");
    XwAppManager::m_staHadLogined = false;  // which also ends the heartbeat
    const std::string& scene = Scenes::GetActiveName();
    if (scene == "main") return;
    if (scene != XwAppManager::GetLoginWindowSceneName()) SdkSubmitExtendData();
    Messenger::Broadcast(XwMacro::SESSION_ENDED);
}

void XwAndroidSdkMgr::SdkSetAccessToken(const std::string& accessToken) {
    m_staAccessToken = accessToken;
    if (XwPlatformDataMgr::IsSetAccessToken()) Host::Call("AccessToken", accessToken);
}
void XwAndroidSdkMgr::SdkLoginInfo(const std::string& account, const std::string& ext) {
    if (Device::GetKind() == Device::Kind::Android) Host::Call("setLoginInfo", account, ext);
}

// ---- Data from the host
std::string XwAndroidSdkMgr::SdkGetPlatformData() { return Ask("GetPlatformData", ""); }
std::string XwAndroidSdkMgr::SdkGetChannelId() { return XwPlatformDataMgr::GetSubPlatform(); }
std::string XwAndroidSdkMgr::SdkGetUid() { return Ask("GetUid", UNKNOWN); }
std::string XwAndroidSdkMgr::SdkGetUserName() { return Ask("GetUserName", UNKNOWN); }
std::string XwAndroidSdkMgr::SdkGetGameKey() { return Ask("GetGameKey", UNKNOWN); }
std::string XwAndroidSdkMgr::SdkGetSdkUid() { return Ask("GetSdkUid", UNKNOWN); }
std::string XwAndroidSdkMgr::SdkGetThirdPartyUid() { return Ask("GetThirdPartyUid", UNKNOWN); }
std::string XwAndroidSdkMgr::SdkGetToken() { return Ask("GetToken", UNKNOWN); }
std::string XwAndroidSdkMgr::SdkGetImei() { return Ask("GetImei", UNKNOWN); }
std::string XwAndroidSdkMgr::SdkGetMacAddress() { return Ask("GetMacAddress", XwUserAccount::GetDevice().c_str()); }
std::string XwAndroidSdkMgr::SdkGetCoverFileName() { return AskPicture("GetGetCoverFileName", "login"); }
std::string XwAndroidSdkMgr::SdkGetLoadingFileName() { return AskPicture("GetLoadingFileName", "loading"); }
std::optional<std::string> XwAndroidSdkMgr::SdkGetInnerAssetFile(const std::string& fileName) {
    return Host::Call<std::optional<std::string>>("GetInnerAssetFile", fileName);
}
bool XwAndroidSdkMgr::IsLikeIphoneX() { return Host::Call<bool>("SdkIsLikeIphoneX"); }

// ---- Notifications for the host
void XwAndroidSdkMgr::SdkInitICG(const std::string& mobileNum) { Host::Call("InitICG", mobileNum); }
void XwAndroidSdkMgr::SdkCreateRole() { Host::Call("CreateRole", SdkFuncCreateRoleInfo::Create()); }
void XwAndroidSdkMgr::SdkRoleLevelUp() { Host::Call("RoleLevelUp", SdkFuncRoleLvUpInfo::Create()); }
void XwAndroidSdkMgr::SdkOnPurchaseSucc(int recvCrystal) {
    Host::Call("OnPurchaseSucc", SdkFuncSubmitDataInfo::Create(std::to_string(recvCrystal)));
}
void XwAndroidSdkMgr::SubmitEvent(const std::string& eventName, const std::string& eventParam) {
    Host::Call("SdkSubmitEvent", SdkFuncSubmitEvent::Create(eventName, eventParam));
}
void XwAndroidSdkMgr::SdkSubmitExtendData() {
    if (!Host::IsInstalled()) return;
    const XwPlayer& player = *XwPlayer::Instance;
    const auto& server = LoginServer::m_currSelectedServerInfo;
    Log::Warning(Format("SdkSubmitExtendData, playerId={0}, name={1}, lv={2}, serverZone={3}, serverName={4}",
                        player.GetId(), player.m_name, player.m_lv, server ? std::to_string(server->section) : "",
                        server ? std::string(server->srvName) : ""));
    Host::Call("SendPlayerExtendData", SdkFuncSubmitDataInfo::Create());
}

void XwAndroidSdkMgr::SdkEnterBBS() { Host::Call("EnterBBS"); }
void XwAndroidSdkMgr::EnterCustomerService() { Host::Call("EnterCustomerService"); }

void XwAndroidSdkMgr::SdkQuickLogin() { Host::Call("QuickLogin"); }
void XwAndroidSdkMgr::SdkSwitchAccount() { Host::Call("SwitchAccount"); }
void XwAndroidSdkMgr::TencentLogin(bool isQQ) { Host::Call("TencentLogin", isQQ); }
std::string XwAndroidSdkMgr::GetSubPlatform() { return Ask("GetSubPlatform", "Quarle_Simu"); }
int XwAndroidSdkMgr::SdkGetSplashType() { return Host::Call<int>("GetSplashType"); }
void XwAndroidSdkMgr::OpenUrl(const std::string& url) { Host::Call("OpenUrl", url); }
void XwAndroidSdkMgr::SdkStatisticsStartLevel(const std::string& level) { Host::Call("StatisticsStartLevel", level); }
void XwAndroidSdkMgr::SdkStatisticsPassLevel(const std::string& level) { Host::Call("StatisticsPassLevel", level); }
void XwAndroidSdkMgr::SdkStatisticsFailLevel(const std::string& level) { Host::Call("StatisticsFailLevel", level); }
void XwAndroidSdkMgr::SdkStatisticsProfileSignIn(const std::string& channel, const std::string& userId) {
    Host::Call("StatisticsProfileSignIn", channel, userId);
}
void XwAndroidSdkMgr::SdkStatisticsPlayerLv(int level) { Host::Call("StatisticsPlayerLv", level); }
void XwAndroidSdkMgr::SdkStatisticsCustomEvent(const std::string& eventId, const std::string& param) {
    Host::Call("StatisticsCustomEvent", eventId, param);
}

// Sends the player's data to the host once per login, as soon as the VIP level is known.
void XwAndroidSdkMgr::SendLoginData() {
    if (!std::exchange(m_isToldOfEntry, true)) SdkSubmitExtendData();
}

// ---- Purchases
void XwAndroidSdkMgr::GetOrderId(int goodId, int price, const std::string& goodName, bool isFirstPay) {
    m_currPurchaseGoodId = goodId;
    m_currPurchasePrice = price;
    m_currGoodName = goodName;
    m_isFirstPay = isFirstPay;
    Log::Info(Format("GetOrderId = {0}, price={1}, goodName={2}, firstPay={3}", goodId, price, goodName,
                     isFirstPay ? "true" : "false"));
    const std::string& channel = XwPlatformDataMgr::GetName();
    std::string ext = m_staAccessToken.empty() ? XwPlatformDataMgr::GetGameVersion() : m_staAccessToken;
    if (XwPlatformDataMgr::NeedHFP() && XwFunctionOpenDataMgr::IsFuncOpen(XwFunctionOpenDataMgr::FuncType::E_ABP))
        ext = "h5";
    if (channel == "tolbrin" || channel == "zudivarivir" || channel == "devazadozuroror")
        ext = Ask("GetPayInfo", UNKNOWN) + std::to_string(XwPlayer::Instance->GetId());
    HttpMgr::HttpCmdWaitingRequest(CreateOrderCS{.goodsId = goodId, .ext = ext});
}

void XwAndroidSdkMgr::OnOrder(const CreateOrderSC& order) {
    m_currOrderId = order.orderId;
    Log::Info(Format("XwAndroidSdkMgr, orderId={0}, price={1}", order.orderId, m_currPurchasePrice));
    if (!Host::IsInstalled())
        return XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("PAYMENT_NOT_HERE"), "", "", {}, {}, true);
    Host::Call("AsyncRecharge", SdkFuncPurchaseParamInfo::Create(
                                    std::to_string(m_currPurchaseGoodId), std::to_string(order.orderId),
                                    std::to_string(m_currPurchasePrice), order.ext, m_currGoodName, m_isFirstPay));
    XwStatisticsSdk::PayStart(m_currPurchasePrice, std::to_string(m_currPurchaseGoodId));
}

void XwAndroidSdkMgr::ChargingNotify(const std::string& param) {
    if (param == "Failed") Messenger::Broadcast(XwMacro::CST_3RD_PARTY_CHARGING_FAIL);
    if (param != "Successful") return;
    Messenger::Broadcast(XwMacro::CST_3RD_PARTY_CHARGING_SUCC);
    if (NeedsConfirmation()) VerifyOrder(m_currOrderId, Ask("SdkGetChargingAuthParam", UNKNOWN));
}

void XwAndroidSdkMgr::VerifyOrder(int64_t orderId, const std::string& param) {
    constexpr float CONFIRM_TIMEOUT = 60;  // seconds
    Log::Info(Format("VerifyOrder!, id={0}, orderId={1}", XwPlatformDataMgr::GetID(), orderId));
    if (!NeedsConfirmation() || Time::Real() < m_confirmDeadline) return;
    m_verifiedOrderId = orderId;
    m_confirmDeadline = Time::Real() + CONFIRM_TIMEOUT;
    HttpMgr::HttpCmdWaitingRequest(VerifyOrderCS{.orderId = orderId, .ext = param});
}
void XwAndroidSdkMgr::OnVerified() {
    m_confirmDeadline = 0;
    if (m_haveLogined) Host::Call("deleteFromlocal", std::to_string(m_verifiedOrderId));
}
void XwAndroidSdkMgr::OnNotVerified() { m_confirmDeadline = 0; }  // the host keeps the record for the next check

void XwAndroidSdkMgr::WatchPurchases() {
    constexpr float FIRST = 30, CHECK_INTERVAL = 20;  // seconds
    CancelInvoke(&XwAndroidSdkMgr::CheckPurchaseRecord);
    if (NeedsConfirmation()) InvokeReal(&XwAndroidSdkMgr::CheckPurchaseRecord, FIRST, CHECK_INTERVAL);
}

void XwAndroidSdkMgr::CheckPurchaseRecord() {
    if (!m_haveLogined || !XwAppManager::m_staHadLogined) return;
    const auto record = nlohmann::json::parse(Host::Call<std::string>("GetRecordOrderInfo"), nullptr, false);
    if (!record.is_object()) return;
    const auto text = [&](const char* key) {
        const auto found = record.find(key);
        return found != record.end() && found->is_string() ? found->get<std::string>() : "";
    };
    VerifyOrder(XwUtils::ParseLong(text("order")), Format("{0}|{1}|{2}|{3}|{4}", text("openId"), text("openKey"),
                                                          text("payToken"), text("pf"), text("pfKey")));
}

// ---- The key for push messages. It is sent to the game server repeatedly until accepted.
void XwAndroidSdkMgr::SendPushKeyEvery(float seconds) {
    constexpr float FIRST = 10;
    CancelInvoke(&XwAndroidSdkMgr::SendPushKey);
    InvokeReal(&XwAndroidSdkMgr::SendPushKey, FIRST, seconds);
}
void XwAndroidSdkMgr::GetPushKeyNotify(const std::string& pushKey) {
    m_pushKey = pushKey;
    SendPushKeyEvery(15);
}
void XwAndroidSdkMgr::SendPushKey() {
    if (!m_pushKey.empty() && XwAppManager::m_staHadLogined)
        HttpMgr::HttpCmdRequest(UpChannelIdCS{.channelId = m_pushKey});
}
void XwAndroidSdkMgr::OnPushKeySent() { CancelInvoke(&XwAndroidSdkMgr::SendPushKey); }
void XwAndroidSdkMgr::OnPushKeyRefused() { SendPushKeyEvery(30); }
