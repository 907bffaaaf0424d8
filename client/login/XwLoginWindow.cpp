#include "XwLoginWindow.h"

#include "CameraMgr.h"
#include "Device.h"
#include "Engine.h"
#include "Files.h"
#include "HttpMgr.h"
#include "KitWidgets.h"
#include "MainLoop.h"
#include "Messenger.h"
#include "Named.h"
#include "NetView.h"
#include "OnReply.h"
#include "ResourceMgr.h"
#include "Settings.h"
#include "Texts.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwAtlasResMgr.h"
#include "XwBigQueryWindow.h"
#include "XwCharacterDataMgr.h"
#include "XwConfig.h"
#include "XwFileUtils.h"
#include "XwGame.h"
#include "XwInstanceItem.h"
#include "XwInteractionDataMgr.h"
#include "XwIosSdkMgr.h"
#include "XwLocalization.h"
#include "XwLoginDialogPanel.h"
#include "XwLoginNotice.h"
#include "XwLoginPlayerAction.h"
#include "XwMainPlayerController.h"
#include "XwMarqueeWindow.h"
#include "XwNameRandom.h"
#include "XwPlatformDataMgr.h"
#include "XwPopupWindow.h"
#include "XwPrivacyWindow.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSdkMgr.h"
#include "XwSingleton.h"
#include "XwSoundMgr.h"
#include "XwTutorialMgr.h"
#include "XwUISystem.h"
#include "XwUnzipInnerResource.h"
#include "XwUpdateResPanel.h"
#include "XwUserAccount.h"
#include "XwUserDataMgr.h"
#include "XwWaitingWindow.h"
#include "XwWeakTutorialMgr.h"
#include "xwServerSelect.h"

XW_COMPONENT(XwLoginWindow)

static constexpr const char* UNPACKED_VERSION = "unzipInnerResVer";

void XwLoginWindow::Created() {
    if (!m_staIsBackFromFirstBattle) {
        accountId = 0;
        XwPlatformDataMgr::m_staIsOldAccount = m_createPlayer = m_staIsInCreatePlayerPanel = false;
        m_currSelectedServerInfo = {};
    }
    XwWaitingWindow::HideWaitingWindow();
    XwQueryWindow::HideWindowProc();                        // what the last session has asked
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);  // before what the windows show is forgotten
    ReleaseAllPbData();
    if (const auto eye = Engine::FindOne<CameraMgr>()) eye->ActiveSceneCamera(false);  // of a player who comes back

    m_loginUserNameInput->SetText(XwUserAccount::GetAccountId());
    m_loginPasswordInput->SetText(XwUserAccount::GetPassword());
    XwAppManager::SetCameraViewportRect(&GetObject(), true);
    ShowCover();
    const bool isReview = XwAppManager::IsApCheck();
    m_loginBgTex->SetEnabled(!isReview);
    SetActive(m_privacyRow, XwPlatformDataMgr::ShowPrivacy() && !isReview);
    m_versionLabel->SetText(XwPlatformDataMgr::GetGameVersion());
    m_ServerSelectSpr->m_screen = m_mainLogin;
    ListenToServers();
    if (std::exchange(XwGame::m_needAutoRelogin, false)) LoginAccountProc();
}

void XwLoginWindow::Update() {
    if (IsActive(m_mainLogin)) MainLoop::Doze();
}

// What belonged to the last player goes. The scripted first battle comes back here in the middle of a player's way in.
void XwLoginWindow::ReleaseAllPbData() {
    if (XwAppManager::m_staIsFirstBattle) return;
    XwAppManager::m_staHadLogined = false;
    if (XwMainPlayerController::m_self) Destroy(XwMainPlayerController::m_self->GetObject());
    XwInteractionDataMgr::ClearData();
    XwGame::BeginSession();
    *XwSceneDataMgr::Instance;  // hears which scene to load
    XwTutorialMgr::Release();
    XwWeakTutorialMgr::Release();
    XwMarqueeWindow::CloseMarqueeWindow();
    if (!XwUISystem::Instance) return;
    XwUISystem::Instance->ClearSystemData();
    XwUISystem::Instance->ResetData();
}

void XwLoginWindow::Started() {
    XwAppManager::ReleaseUnusedMem();
    if (std::exchange(m_staIsBackFromFirstBattle, false)) {
        XwAppManager::m_staIsFirstBattle = false;
        m_staIsInCreatePlayerPanel = true;
        return OpenCreateAniUI();
    }
    XwSoundMgr::PlayBgMsc(BgMusicType::E_LOGIN);
    XwSoundMgr::StopWeatherBgMusic();
    const bool isUnpacked = Device::GetKind() == Device::Kind::Desktop ||
                            Settings::GetText(UNPACKED_VERSION) == XwPlatformDataMgr::GetGameVersion();
    if (isUnpacked && Files::Exists(XwFileUtils::GetFilePath("/Xml/RC2/items.pb"))) {
        StartRoutine(&XwLoginWindow::ReadTablesSoon);
        ShowEntry();
        if (m_staIsFirstLogin) LoginAccountProc();
        return;
    }
    SetResVersion(0);
    m_loginBgTex->SetEnabled(false);
    XwAtlasResMgr::DeleteAllExternalAtlases();
    ResourceMgr::DeleteOutSideBundle();
    m_unzipInnerResCS->mOnUnzipFinished = Callback<>(this, &XwLoginWindow::UnzipInnerResFinished);
    SetActive(m_unzipInnerResCS, true);
}

void XwLoginWindow::SetResVersion(int version) {
    Settings::SetInt("ResVersion", version);
    XwAppManager::m_staResVersion = version;
}

void XwLoginWindow::ShowCover() {
    const ImagePtr cover = XwFileUtils::CreateTextureFromFile(XwSdkMgr::GetCoverFileName());
    if (cover) m_loginBgTex->SetMainTexture(cover);
}

void XwLoginWindow::UnzipInnerResFinished() {
    XwAtlasResMgr::LoadAllAtlasRes();
    ShowCover();  // it may have come just now
    m_loginBgTex->SetEnabled(!XwAppManager::IsApCheck());
    Settings::SetText(UNPACKED_VERSION, XwPlatformDataMgr::GetGameVersion());
    SetActive(m_unzipInnerResCS, false);
    ShowEntry();
    ReadTables();
    LoginAccountProc();
}

void XwLoginWindow::ShowEntry() {
    constexpr float FIRST = 1, EVERY = 30;  // seconds
    SetActive(XwPlatformDataMgr::IsUse3rdUserSystem() ? m_buttonPanel : m_loginPanel, true);
    const bool isKnown = !m_loginUserNameInput->GetText().empty();
    if (isKnown && m_loginPasswordInput->GetText().empty()) m_loginPasswordInput->Focus();  // no keyring has kept it
    Messenger::AddListener(XwMacro::CST_DOWNLOAD_FINISHED, this, &XwLoginWindow::UpdateResFinished);
    Messenger::AddListener(XwMacro::CST_3RD_PARTY_LOGIN_SUCC, this, &XwLoginWindow::Login3rdPartySucc);
    InvokeReal(&XwLoginWindow::RefreshGameServerList, FIRST, EVERY);
}

// ---- Config tables
Routine XwLoginWindow::ReadTablesSoon() {
    constexpr float MOST = 6;  // seconds
    XwWaitingWindow::ShowWaitingWindow(MOST);
    co_await NextFrame();  // it is seen first
    // Tables stay to the end of the run: those of the last session are as good, but for the names of new accounts.
    static bool s_areRead = false;
    if (!std::exchange(s_areRead, true) || XwPlatformDataMgr::IsFakeModel()) ReadTables();
    if (!NetView::IsWaiting()) XwWaitingWindow::HideWaitingWindow();
}

void XwLoginWindow::ReadTables() {
    ConfigTables::ReadAgain();
    XwLocalization::UpdateLanguage();
    ConfigTables::ReadAll();
    XwNameRandom::LoadData();
}

void XwLoginWindow::ChangeToFake() {
    if (XwPlatformDataMgr::IsFakeModel()) ReadTables();  // they take the other names as they are read
}

// ---- The ways to log in
void XwLoginWindow::LoginAccountProc() {
    m_staIsFirstLogin = false;
    if (!XwPlatformDataMgr::IsUse3rdUserSystem()) return SetActive(m_loginPanel, true);
    switch (Device::GetKind()) {
        case Device::Kind::Android:
            if (XwAndroidSdkMgr::m_haveLogined) return LoginLoginServerReq();
            // This channel logs in by itself.
            if (XwPlatformDataMgr::GetID() != PlatformID::E_YING_YONG_BAO) XwAndroidSdkMgr::SdkLogin();
            return;
        case Device::Kind::Iphone:
            if (XwIosSdkMgr::m_haveLogined) return LoginLoginServerReq();
            return XwIosSdkMgr::SdkLogin();
        default: return;
    }
}

void XwLoginWindow::Login3rdPartySucc() {
    m_ServerSelectSpr->OnClickCloseServer();
    SetActive(m_buttonPanel, true);
    LoginLoginServerReq();
}

void XwLoginWindow::LoginPanelConfirm() {
    isRegister = isQuickPlay = false;
    if (!m_loginUserNameInput->GetText().empty()) return LoginLoginServerReq();
    m_loginUserNameInput->Focus();
    XwPopupWindow::ShowPopupWindow(Text("LOGIN_ACCOUNT_EMPTY"));
}

void XwLoginWindow::EnterRegisterPanel() {
    SetActive(m_loginPanel, false);
    SetActive(m_registerPanel, true);
    m_registerUserNameInput->Focus();
}

void XwLoginWindow::RegisterBackBtnEvent() {
    for (const auto& input : {m_registerUserNameInput, m_registerPasswordInput, m_registerConfirmPwInput})
        input->SetText("");
    SetActive(m_loginPanel, true);
    SetActive(m_registerPanel, false);
}

// ---- Small ones around the screen
void XwLoginWindow::OnPrivacyBtnEvent() { XwPrivacyWindow::Create({}, XwPrivacyWindow::POLICY); }
void XwLoginWindow::OnPrivacyBtn1Event() { XwPrivacyWindow::Create({}, XwPrivacyWindow::AGREEMENT); }
void XwLoginWindow::OnAgeTipBtnEvent() {
    XwBigQueryWindow::ShowQueryWindow("", XwFileUtils::ReadXmlFile("/Xml/RC2/age_tip_text.rc2", false), Text("I_KNOW"),
                                      "", {}, {}, true);
}
void XwLoginWindow::OnClickServerBtn() { m_ServerSelectSpr->InitDateHttp(); }

// ---- Privacy and news, once somebody has logged in
void XwLoginWindow::ProcessNotice() {
    if (m_currLoginInfo.notice.empty()) return;
    if (CheckIfCanShowNotice(m_currLoginInfo)) XwLoginNotice::Create(m_currLoginInfo, {});
    else m_needPopupNoticeAfterResUpdate = true;  // which brings its pictures
}

bool XwLoginWindow::CheckIfCanShowNotice(const LoginWSC& reply) {
    return std::ranges::all_of(reply.noticeImgs,
                               [](const std::string& name) { return XwFileUtils::IsTextureFileExist(name + ".png"); });
}

// ---- From the start button into the game
void XwLoginWindow::StartGame() {
    if (XwPlatformDataMgr::IsUse3rdUserSystem() && !XwAndroidSdkMgr::m_haveLogined) return LoginAccountProc();
    if (!m_currSelectedServerInfo) return OnClickServerBtn();
    CheckVersionAndRes();
}

void XwLoginWindow::UpdateResFinished() {
    SetActive(m_updateResPanel, false);
    SetActive(m_buttonPanel, true);
    XwAtlasResMgr::LoadAllAtlasRes();
    ResourceMgr::FindOutSideTemplates();
    ReadTables();
    if (!std::exchange(m_needPopupNoticeAfterResUpdate, false)) return PreLoginGameServer();
    XwLoginNotice::Create(m_currLoginInfo, Callback<>(this, &XwLoginWindow::PreLoginGameServer));
}

void XwLoginWindow::PreLoginGameServer() {
    if (!m_isPreserve) return LoginGameServerReq();
    XwQueryWindow::ShowQueryWindow(Text("TIP"), m_PreserveText, Text("CONFIRM"), "", {}, {}, true);
}

// ---- A new player's way: the opening, somebody who asks for his name, and the choice of a figure
void XwLoginWindow::PlayOpening() {
    if (XwPlatformDataMgr::AutoLoginGSForAppView()) return OpenCreateAniUI();
    SetActive(m_mainLogin, false);
    SetActive(m_OpenAnimation, true);
    m_dialogPanel->FirstStepOver = Callback<>(this, &XwLoginWindow::MeetSomebody);
    m_dialogPanel->SecondStepOver = Callback<>(this, &XwLoginWindow::StartFirstBattle);
}

void XwLoginWindow::MeetSomebody() {
    Destroy(m_OpenAnimation);  // and its steps to come
    SetActive(m_playerAction, true);
    m_playerAction->Init();
}

// Somebody lends the new player a creature, and wants to know his name afterwards.
void XwLoginWindow::StartFirstBattle() {
    const auto make = [](int species, int level) {
        return XwCharacterDataMgr::CreateCardInfo(
            Enemy{.id = species, .gender = 1, .petId = species, .level = level, .star = 1, .quality = 1});
    };
    XwInstanceItem::Info info;
    info.m_id = XwInstanceItem::Info::NO_LEVEL;
    info.m_type = XwInstanceType::E_FIRST_BATTLE;
    info.m_isFullHpAndState = true;
    info.m_playerCardList = {std::make_shared<Card>(make(Named::LEAFWRAP, 8))};
    info.AddEnemy(make(Named::BURRBALL, 4));
    info.m_npcInfo = XwSceneDataMgr::GetNpcInfo(Named::OLD_JI);
    info.m_startDialog = 500020001, info.m_endDialog = 500020007;
    info.m_ground = "map_08_01";
    for (const auto& picture : {Ref<Object>(m_playerAction ? &m_playerAction->GetObject() : nullptr), m_mainLogin})
        SetActive(picture, false);
    SetActive(m_backgroundEye, false);
    XwAppManager::m_staIsFirstBattle = true;
    XwInstanceItem::GoBattle(info);
}

void XwLoginWindow::OpenCreateAniUI() {
    SetActive(m_mainLogin, false);
    SetActive(m_blackPanel2, true);
    StartRoutine(&XwLoginWindow::EnterLoginPlayerSelect);
}

Routine XwLoginWindow::EnterLoginPlayerSelect() {
    for (float alpha = 0; alpha <= 1; alpha += Time::Delta()) {  // a second
        m_blackPanel2->SetAlpha(alpha);
        co_await NextFrame();
    }
    SetActive(m_playerAction, false);
    SetActive(m_playerCreatorPanel, true);
    KitTweenAlpha::Start(m_blackPanel2, 1, 0, 0.5f)->onFinished = [this] { SetActive(m_blackPanel2, false); };
}
