#include "XwAppManager.h"

#include <malloc.h>

#include "Clock.h"
#include "Device.h"
#include "Engine.h"
#include "Files.h"
#include "HttpMgr.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitTexture.h"
#include "Messenger.h"
#include "OnReply.h"
#include "Scenes.h"
#include "Settings.h"
#include "TcpLcMgr.h"
#include "Template.h"
#include "UnionDataLogic.h"
#include "XwAndroidSdkMgr.h"
#include "XwBattleManager.h"
#include "XwDefendCrystalMgr.h"
#include "XwFileUtils.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGameUtils.h"
#include "XwPlatformDataMgr.h"
#include "XwProtocol.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"
#include "XwSystemInfo.h"
#include "XwTaskController.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "login_server.h"

XW_COMPONENT(XwAppManager)

namespace {

constexpr float SOON = 0.1f, RETRY_AFTER = 5;  // seconds
constexpr const char* REGISTERED = "DeviceActiveFlag";

template <class T>
void MakeLasting() {
    Object& object = Object::Create(T::TypeName());
    object.SurviveSceneLoads();
    object.Add<T>();
}

int DefaultPlayerAmount() { return Device::MemoryMb() <= 2048 ? 5 : Device::MemoryMb() <= 3096 ? 10 : 20; }

}  // namespace

void XwAppManager::Create() {
    MakeLasting<XwAppManager>();
    MakeLasting<HttpMgr>();
    MakeLasting<TcpLcMgr>();
    MakeLasting<XwSoundMgr>();
    MakeLasting<XwAndroidSdkMgr>();
    XwUIWindowMgr::Create();
    MakeLasting<XwBattleManager>();
    BeginSession();
}

void XwAppManager::BeginSession() {
    Singletons::Forget();
    // These hear the server from the beginning.
    *UnionDataLogic::Instance;
    *XwDefendCrystalMgr::Instance;
    *XwTaskController::Instance;
}

void XwAppManager::Created() {
    m_self = this;
    PlayerLoginTime = Time::Real();
    Messenger::AddListener(XwMacro::CST_NETWORK_CMD_GLOBAL, this, &XwAppManager::GlobalNetworkProc);
    ListenSession();
    ListenSystem();
    ListenRing();
    ListenPlayer();
    ListenWorld();
    ListenSocial();
    ReadSettings();
}

void XwAppManager::GlobalNetworkProc(const RspMsgCntx& reply) { Replies::Tell(Replies::HTTP_FIRST, reply); }

void XwAppManager::ReadSettings() {
    const int amount = Settings::GetInt(CST_SHOW_PLAYER_AMOUNT_TAG);
    XwSceneDataMgr::playerDisplayCount = amount == 0 ? DefaultPlayerAmount() : amount == -1 ? 0 : amount;
    m_musicSwitch = Settings::GetInt("m_musicOpenOrClose");
    m_soundSwitch = Settings::GetInt("m_soundOpenOrClose");
    const auto volume = [](const char* key) {
        const float stored = Settings::GetFloat(key);
        return stored == 0 ? 1 : stored;
    };
    m_musicVolumeSize = volume("m_musicSize");
    m_soundVolumeSize = volume("m_soundSize");
    m_frameRankNum = Settings::GetInt("m_framesRank");
    if (m_frameRankNum < 20) m_frameRankNum = 60;
    Time::SetTargetRate(m_frameRankNum);
    m_tripleAttackShow = Settings::GetInt("m_tripleAttackShow");
    m_actPushNum = Settings::GetInt("m_activityPush");
    m_nolPushNum = Settings::GetInt("m_routinePush");
    m_staResVersion = std::max(Settings::GetInt("ResVersion"), 0);
}

// ---- From the start to the login scene
void XwAppManager::Begin() {
    Device::KeepAwake();
    XwSystemInfo::GetInfo();  // into the log
    const std::string phone = Settings::GetText("plyerPhoneNumber");
    if (XwUtils::ParseLong(phone) > 0) XwAndroidSdkMgr::SdkInitICG(phone);
    m_self->StartRoutine(&XwAppManager::CheckIfCanStart);
}

Routine XwAppManager::CheckIfCanStart() {
    if (Device::GetKind() == Device::Kind::Android) {
        XwPlatformDataMgr::ParseConfig(XwAndroidSdkMgr::SdkGetPlatformData());
        SendDeviceActiveMsg();
        co_await NextFrame();
    } else {
        XwPlatformDataMgr::LoadConfig();
        if (XwPlatformDataMgr::IsCheckServerSwitchOnLaunch()) {
            m_coverUIRoot = Make("Windows/StartCover");
            if (const ImagePtr own = XwFileUtils::CreateTextureFromFile(XwPlatformDataMgr::GetInnerLoginBgName()))
                m_coverUIRoot->GetBelow<KitTexture>()->SetMainTexture(own);
            KitBox::On(m_coverUIRoot->FindDeep("RetryButton")).onClick = [](Object&) {
                m_self->DoCheckingFuncSwitchReq();
            };
            InvokeReal(&XwAppManager::ActiveRetryCheckingFuncSwitchBtn, RETRY_AFTER);
            co_await NextFrame();
            m_isCheckingFunctionSwitch = true;
            DoCheckingFuncSwitchReq();
            co_return;  // OnFunctionSwitches goes on
        }
        InvokeReal(&XwAppManager::SendDeviceActiveMsg, SOON);
    }
    Scenes::Load(GetLoginWindowSceneName());
}

void XwAppManager::DoCheckingFuncSwitchReq() {
    const CheckShieldSysWCS request{.version = XwPlatformDataMgr::GetGameVersion(),
                                    .subPlatform = XwPlatformDataMgr::GetSubPlatform()};
    HttpMgr::HttpCmdRequest(XwPlatformDataMgr::GetLoginUrl(), ProtocolId::E_GET_SERVER_FUNC_SWITCH_10009, request,
                            true);
}

void XwAppManager::ActiveRetryCheckingFuncSwitchBtn() {
    if (m_coverUIRoot) SetActive(m_coverUIRoot->FindDeep("RetryButton"), true);
}

void XwAppManager::OnFunctionSwitches(const RspMsgCntx& reply) {
    if (!m_isCheckingFunctionSwitch) return;  // an answer to a retry; the game has gone on
    m_isCheckingFunctionSwitch = false;
    if (reply.code == 0) SetClosedFunctions(reply.Read<CheckShieldSysWSC>().shieldSys);
    else reply.ShowError();
    InvokeReal(&XwAppManager::SendDeviceActiveMsg, SOON);
    CancelInvoke(&XwAppManager::ActiveRetryCheckingFuncSwitchBtn);
    Scenes::Load(GetLoginWindowSceneName());
}

void XwAppManager::SetClosedFunctions(const rec::List<int32_t>& types) {
    XwFunctionOpenDataMgr::m_unopenBtnList = types;
    if (!XwPlatformDataMgr::IsResSwitchBySDK())
        m_staIsApCheck = !XwFunctionOpenDataMgr::IsFuncOpen(XwFunctionOpenDataMgr::FuncType::E_NOT_APPLE_REVIEW);
}

// Once for each installation.
void XwAppManager::SendDeviceActiveMsg() {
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
    HttpMgr::HttpCmdRequest(XwPlatformDataMgr::GetLoginUrl(), ProtocolId::E_DEVICE_ACTIVE_21000, request, false);
}

// ---- Small ones
void XwAppManager::SetCameraViewportRect(const Ref<KitCamera>& camera) {
    if (camera) camera->SetAspect(16.f / 9);
}
void XwAppManager::SetCameraViewportRect(const Refs<KitCamera>& cameras) {
    for (const auto& camera : cameras) SetCameraViewportRect(camera);
}
void XwAppManager::SetCameraViewportRect(const Ref<Object>& root, bool includeHiden) {
    if (root) SetCameraViewportRect(root->GetAllBelow<KitCamera>(includeHiden));
}

std::string XwAppManager::GetLoginWindowSceneName() {
    return XwPlatformDataMgr::UseSingleGame() ? "LoginWindow_1" : "LoginWindow";
}

std::string XwAppManager::GetPrefabReviewAffix() {
    const int type = XwPlatformDataMgr::GetReviewUiType();
    if (IsApCheck() && type != 0) return "_" + std::to_string(type);
    return XwPlatformDataMgr::IsFakeModel() ? "_2" : "";
}
std::string XwAppManager::GetUISpriteNameAffix() { return XwPlatformDataMgr::GetReviewUiType() == 0 ? "_old" : ""; }
void XwAppManager::SetBallTexForReview(const Ref<Object>& ball) {
    XwGameUtils::ReplacePetball(ball, "Texture/Character/VN_Other_VorlBall_01");
}

std::string XwAppManager::GetDataPath() { return Files::GetWritableRoot(); }
int XwAppManager::GetPlayGameTime() { return int(Time::Real() - PlayerLoginTime); }
// Objects free theirs at once; what they emptied goes back to the system.
void XwAppManager::ReleaseUnusedMem() { malloc_trim(0); }
