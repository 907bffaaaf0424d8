#include "XwGame.h"

#include "Clock.h"
#include "Device.h"
#include "Engine.h"
#include "HttpMgr.h"
#include "KitBox.h"
#include "KitTexture.h"
#include "OnReply.h"
#include "Replies.h"
#include "Scenes.h"
#include "Settings.h"
#include "TcpLcMgr.h"
#include "Template.h"
#include "Texts.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwBattleManager.h"
#include "XwFileUtils.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGlobalConst.h"
#include "XwPlatformDataMgr.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSingleton.h"
#include "XwSoundMgr.h"
#include "XwSystemInfo.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "login_server.h"

XW_COMPONENT(XwGame)

namespace {

constexpr float REGISTRATION_DELAY = 0.1f, RETRY_AFTER = 5;  // seconds
constexpr const char *REGISTERED = "DeviceActiveFlag", *PHONE = XwGlobalConst::MOBA_PLYER_PHONENUMBER;

template <class T>
void CreatePersistent() {
    Object& object = Object::Create(T::TypeName());
    object.SurviveSceneLoads();
    object.Add<T>();
}

int DefaultPlayerAmount() { return Device::MemoryMb() <= 2048 ? 5 : Device::MemoryMb() <= 3096 ? 10 : 20; }

// For phones with a data package that pays for the game's downloads.
void SaveFreeDataPackageAndShowTip(const std::string& mobileNum) {
    if (mobileNum == Settings::GetText(PHONE)) return;
    Settings::SetText(PHONE, mobileNum);
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("MOBILE_DATA_PACKAGE_TIP"), Text("CONFIRM"), "", {}, {}, true);
}

}  // namespace

void XwGame::Create() {
    CreatePersistent<XwGame>();
    CreatePersistent<HttpMgr>();
    CreatePersistent<TcpLcMgr>();
    CreatePersistent<XwSoundMgr>();
    CreatePersistent<XwAndroidSdkMgr>();
    XwUIWindowMgr::Create();
    CreatePersistent<XwBattleManager>();
    Singletons::Begin();
}

void XwGame::Created() {
    m_self = this;
    XwAppManager::PlayerLoginTime = Time::Real();
    ListenStart();
    ListenSession();
    Replies::AddFeatures(GetObject());
    XwAppManager::ReadSettings();
    XwSceneDataMgr::playerDisplayCount = std::max(
        Settings::GetInt(XwAppManager::CST_SHOW_PLAYER_AMOUNT_TAG, DefaultPlayerAmount()), 0);  // -1 used to mean none
}

// ---- From the start to the login scene
void XwGame::ListenStart() {
    OnReplyFirst(
        [](const LoginWSC& reply) {
            HttpMgr::m_allServeCmdUrl = reply.allServerChatAdress;
            SetClosedFunctions(reply.shieldSys);
            if (reply.phoneNum != 0) SaveFreeDataPackageAndShowTip(std::to_string(reply.phoneNum));
        },
        QUIET);
    OnReplyFirst(CheckShieldSysWSC::MESSAGE, &XwGame::OnFunctionSwitches);
    OnReplyFirst(RegisterDeviceWCS::MESSAGE, [] { Settings::SetInt(REGISTERED, 1); });
}

void XwGame::Begin() {
    Device::KeepAwake();
    XwSystemInfo::GetInfo();  // writes it to the log
    const std::string phone = Settings::GetText(PHONE);
    if (XwUtils::ParseLong(phone) > 0) XwAndroidSdkMgr::SdkInitICG(phone);
    m_self->StartRoutine(&XwGame::CheckIfCanStart);
}

Routine XwGame::CheckIfCanStart() {
    if (Device::GetKind() == Device::Kind::Android) {
        XwPlatformDataMgr::ParseConfig(XwAndroidSdkMgr::SdkGetPlatformData());
        SendDeviceActiveMsg();
        co_await NextFrame();
    } else {
        XwPlatformDataMgr::LoadConfig();
        if (XwPlatformDataMgr::IsCheckServerSwitchOnLaunch()) {
            m_coverUIRoot = Make("Windows/StartCover");
            if (const ImagePtr cover = XwFileUtils::CreateTextureFromFile(XwPlatformDataMgr::GetInnerLoginBgName()))
                m_coverUIRoot->GetBelow<KitTexture>()->SetMainTexture(cover);
            KitBox::On(m_coverUIRoot->FindDeep("RetryButton")).onClick = [](Object&) {
                m_self->DoCheckingFuncSwitchReq();
            };
            InvokeReal(&XwGame::ActiveRetryCheckingFuncSwitchBtn, RETRY_AFTER);
            co_await NextFrame();
            XwAppManager::m_isCheckingFunctionSwitch = true;
            DoCheckingFuncSwitchReq();
            co_return;  // continues in OnFunctionSwitches
        }
        InvokeReal(&XwGame::SendDeviceActiveMsg, REGISTRATION_DELAY);
    }
    Scenes::Load(XwAppManager::GetLoginWindowSceneName());
}

void XwGame::DoCheckingFuncSwitchReq() {
    const CheckShieldSysWCS request{.version = XwPlatformDataMgr::GetGameVersion(),
                                    .subPlatform = XwPlatformDataMgr::GetSubPlatform()};
    HttpMgr::HttpCmdRequest(XwPlatformDataMgr::GetLoginUrl(), request, true);
}

void XwGame::ActiveRetryCheckingFuncSwitchBtn() {
    if (m_coverUIRoot) SetActive(m_coverUIRoot->FindDeep("RetryButton"), true);
}

void XwGame::OnFunctionSwitches(const RspMsgCntx& reply) {
    if (!XwAppManager::m_isCheckingFunctionSwitch) return;  // late reply to a retry; the login scene is already open
    XwAppManager::m_isCheckingFunctionSwitch = false;
    if (reply.code == 0) SetClosedFunctions(reply.Read<CheckShieldSysWSC>().shieldSys);
    InvokeReal(&XwGame::SendDeviceActiveMsg, REGISTRATION_DELAY);
    CancelInvoke(&XwGame::ActiveRetryCheckingFuncSwitchBtn);
    Scenes::Load(XwAppManager::GetLoginWindowSceneName());
}

void XwGame::SetClosedFunctions(const rec::List<int32_t>& types) {
    XwFunctionOpenDataMgr::m_unopenBtnList = types;
    if (!XwPlatformDataMgr::IsResSwitchBySDK())
        XwAppManager::m_staIsApCheck =
            !XwFunctionOpenDataMgr::IsFuncOpen(XwFunctionOpenDataMgr::FuncType::E_NOT_APPLE_REVIEW);
}

// Registers the device, once per installation.
void XwGame::SendDeviceActiveMsg() {
    if (Settings::GetInt(REGISTERED) != 0) return;
    const int64_t now = Clock::Now().Ticks();
    const std::string &info = XwSystemInfo::GetInfo(), &key = XwPlatformDataMgr::m_platformInfo.m_registerKey;
    const RegisterDeviceWCS request{.sys = info,
                                    .platform = XwPlatformDataMgr::GetName(),
                                    .regTime = now,
                                    .md5 = XwUtils::GetMD5(info + std::to_string(now) + key),
                                    .subPlatform = XwPlatformDataMgr::GetSubPlatform(),
                                    .games = XwPlatformDataMgr::GetOsName(),
                                    .adPlatform = XwPlatformDataMgr::GetAdPlatform(),
                                    .adSubPlatform = XwPlatformDataMgr::GetAdSubPlatform(),
                                    .adVersion = XwPlatformDataMgr::GetAdVersion(),
                                    .idfa = XwAndroidSdkMgr::SdkGetImei(),
                                    .imei = XwAndroidSdkMgr::SdkGetImei()};
    HttpMgr::HttpCmdRequest(XwPlatformDataMgr::GetLoginUrl(), request, false);
}
