#include "XwLoginWindow.h"

#include "CameraMgr.h"
#include "Device.h"
#include "Engine.h"
#include "Files.h"
#include "HttpMgr.h"
#include "KitWidgets.h"
#include "LoginServer.h"
#include "MainLoop.h"
#include "Messenger.h"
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
#include "named_creatures.h"
#include "named_people.h"
#include "xwServerSelect.h"

XW_COMPONENT(XwLoginWindow)

static constexpr const char* UNPACKED_VERSION = "unzipInnerResVer";

void XwLoginWindow::Created() {
    if (!m_staIsBackFromFirstBattle) {
        LoginServer::accountId = 0;
        XwPlatformDataMgr::m_staIsOldAccount = m_createPlayer = XwAppManager::m_staIsInCreatePlayerPanel = false;
        LoginServer::m_currSelectedServerInfo = {};
    }
    XwWaitingWindow::HideWaitingWindow();
    XwQueryWindow::HideWindowProc();                        // closes a question from the last session
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);  // before the data that they show is destroyed
    ReleaseAllPbData();
    // The scene camera is still on when the player returns from the game.
    if (const auto eye = Engine::FindOne<CameraMgr>()) eye->ActiveSceneCamera(false);

    m_loginUserNameInput->SetText(XwUserAccount::GetAccountId());
    m_loginPasswordInput->SetText(XwUserAccount::GetPassword());
    // Players without an account may think that their avatar is lost when they see the form.
    const std::string guest = XwUserAccount::GetGuestName();
    m_guestBtn->GetBelow<KitLabel>()->SetText(Text("LOGIN_AS_GUEST", guest));
    SetActive(m_guestBtn, !guest.empty());
    SetActive(m_quickPlayBtn, guest.empty());
    XwAppManager::SetCameraViewportRect(&GetObject(), true);
    ShowCover();
    const bool isReview = XwAppManager::IsApCheck();
    m_loginBgTex->SetEnabled(!isReview);
    SetActive(m_privacyRow, XwPlatformDataMgr::ShowPrivacy() && !isReview);
    SetActive(m_ageTipBtn, !XwPlatformDataMgr::HasOwnServer());
    m_versionLabel->SetText(XwPlatformDataMgr::GetGameVersion());
    m_ServerSelectSpr->m_screen = m_mainLogin;
    ListenToServers();
}

void XwLoginWindow::Destroyed() { XwAppManager::m_staIsInCreatePlayerPanel = false; }

void XwLoginWindow::Update() {
    if (IsActive(m_mainLogin)) MainLoop::ReduceFrameRate();
}

// Discards everything that belongs to the last player. Does nothing after a new player's first battle, which returns to
// this scene before the avatar is created.
void XwLoginWindow::ReleaseAllPbData() {
    if (m_staIsBackFromFirstBattle) return;
    XwAppManager::m_staHadLogined = XwAppManager::m_staIsFirstBattle = false;
    if (XwMainPlayerController::m_self) Destroy(XwMainPlayerController::m_self->GetObject());
    XwInteractionDataMgr::ClearData();
    Singletons::Begin();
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
        XwAppManager::m_staIsInCreatePlayerPanel = true;
        m_openingSeenBy = LoginServer::accountId;
        return OpenCreateAniUI();
    }
    XwSoundMgr::PlayBgMsc(BgMusicType::E_LOGIN);
    XwSoundMgr::StopWeatherBgMusic();
    const bool isAutomatic = std::exchange(XwAppManager::m_needAutoRelogin, false) || m_staIsFirstLogin;
    const bool isUnpacked = Device::GetKind() == Device::Kind::Desktop ||
                            Settings::GetText(UNPACKED_VERSION) == XwPlatformDataMgr::GetGameVersion();
    if (isUnpacked && Files::Exists(XwFileUtils::GetFilePath("/Xml/RC2/items.pb"))) {
        StartRoutine(&XwLoginWindow::ReadTablesNextFrame);
        ShowEntry();
        if (isAutomatic) LoginAccountProc();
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
    Settings::SetInt("ResVersion", version, Settings::EVERYWHERE);
    XwAppManager::m_staResVersion = version;
}

void XwLoginWindow::ShowCover() {
    const ImagePtr cover = XwFileUtils::CreateTextureFromFile(XwSdkMgr::GetCoverFileName());
    if (cover) m_loginBgTex->SetMainTexture(cover);
}

void XwLoginWindow::UnzipInnerResFinished() {
    XwAtlasResMgr::LoadAllAtlasRes();
    ShowCover();  // it may have been unpacked just now
    m_loginBgTex->SetEnabled(!XwAppManager::IsApCheck());
    Settings::SetText(UNPACKED_VERSION, XwPlatformDataMgr::GetGameVersion(), Settings::EVERYWHERE);
    SetActive(m_unzipInnerResCS, false);
    ShowEntry();
    ReadTables();
    LoginAccountProc();
}

void XwLoginWindow::ShowEntry() {
    constexpr float FIRST = 1, REFRESH_INTERVAL = 30;  // seconds
    SetActive(XwPlatformDataMgr::IsUse3rdUserSystem() ? m_buttonPanel : m_loginPanel, true);
    const bool isKnown = !m_loginUserNameInput->GetText().empty();
    // Without a keyring, the password isn't stored.
    if (isKnown && m_loginPasswordInput->GetText().empty()) m_loginPasswordInput->Focus();
    Messenger::AddListener(XwMacro::CST_DOWNLOAD_FINISHED, this, &XwLoginWindow::UpdateResFinished);
    Messenger::AddListener(XwMacro::CST_3RD_PARTY_LOGIN_SUCC, this, &XwLoginWindow::Login3rdPartySucc);
    InvokeReal(&XwLoginWindow::RefreshGameServerList, FIRST, REFRESH_INTERVAL);
}

// ---- Config tables
Routine XwLoginWindow::ReadTablesNextFrame() {
    constexpr float TIMEOUT = 6;  // seconds
    XwWaitingWindow::ShowWaitingWindow(TIMEOUT);
    co_await NextFrame();  // so that the waiting window is drawn before the tables block this thread
    // Tables outlive the session, so reading them once is enough, unless new accounts see other names than old ones.
    static bool s_areRead = false;
    if (!std::exchange(s_areRead, true) || XwPlatformDataMgr::IsFakeModel()) ReadTables();
    XwWaitingWindow::HideWaitingWindow();  // including its timeout, which isn't meant for logins
    if (NetView::IsWaiting()) XwWaitingWindow::ShowWaitingWindow();
}

void XwLoginWindow::ReadTables() {
    ConfigTables::InvalidateAll();
    XwLocalization::UpdateLanguage();
    ConfigTables::ReadAll();
    XwNameRandom::LoadData();
}

void XwLoginWindow::ChangeToFake() {
    if (XwPlatformDataMgr::IsFakeModel()) ReadTables();  // the other names are applied while reading
}

// ---- The ways to log in
void XwLoginWindow::LoginAccountProc() {
    m_staIsFirstLogin = false;
    if (XwPlatformDataMgr::HasOwnServer()) return LoginToOwnServer();
    if (!XwPlatformDataMgr::IsUse3rdUserSystem()) return SetActive(m_loginPanel, true);
    switch (Device::GetKind()) {
        case Device::Kind::Android:
            if (XwAndroidSdkMgr::m_haveLogined) return LoginLoginServerReq();
            // On this channel, the host starts the login by itself.
            if (XwPlatformDataMgr::GetID() != PlatformID::E_YING_YONG_BAO) XwAndroidSdkMgr::SdkLogin();
            return;
        case Device::Kind::Iphone:
            if (XwIosSdkMgr::m_haveLogined) return LoginLoginServerReq();
            return XwIosSdkMgr::SdkLogin();
        default: return;
    }
}

// Logs in the player who played last, or a new one. The form is shown only if the password isn't known, the server
// refuses the login, or the account has no avatar yet.
void XwLoginWindow::LoginToOwnServer() {
    if (m_loginUserNameInput->GetText().empty() || XwUserAccount::IsGuest()) LoginQuickPlay();
    else if (!m_loginPasswordInput->GetText().empty()) LoginPanelConfirm();
    SetActive(m_loginPanel, !NetView::IsWaiting());
}

void XwLoginWindow::Login3rdPartySucc() {
    m_ServerSelectSpr->OnClickCloseServer();
    SetActive(m_buttonPanel, true);
    LoginLoginServerReq();
}

void XwLoginWindow::LoginPanelConfirm() {
    isRegister = isQuickPlay = false;
    const std::string& account = m_loginUserNameInput->GetText();
    // The form still has the password of the account that played last.
    if (account != XwUserAccount::GetAccountId() && m_loginPasswordInput->GetText() == XwUserAccount::GetPassword())
        if (const std::string own = XwUserAccount::GetPassword(account); !own.empty())
            m_loginPasswordInput->SetText(own);
    if (!account.empty()) return LoginLoginServerReq();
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

// ---- Small buttons
void XwLoginWindow::OnPrivacyBtnEvent() { XwPrivacyWindow::Create({}, XwPrivacyWindow::POLICY); }
void XwLoginWindow::OnPrivacyBtn1Event() { XwPrivacyWindow::Create({}, XwPrivacyWindow::AGREEMENT); }
void XwLoginWindow::OnAgeTipBtnEvent() {
    XwBigQueryWindow::ShowQueryWindow("", XwFileUtils::ReadXmlFile("/Xml/RC2/age_tip_text.rc2", false), Text("I_KNOW"),
                                      "", {}, {}, true);
}
void XwLoginWindow::OnClickServerBtn() { m_ServerSelectSpr->InitDateHttp(); }

// ---- The notice after the login
void XwLoginWindow::ProcessNotice() {
    if (m_currLoginInfo.notice.empty()) return;
    if (CheckIfCanShowNotice(m_currLoginInfo)) XwLoginNotice::Create(m_currLoginInfo, {});
    else m_needPopupNoticeAfterResUpdate = true;  // the update contains its pictures
}

bool XwLoginWindow::CheckIfCanShowNotice(const LoginWSC& reply) {
    return std::ranges::all_of(reply.noticeImgs,
                               [](const std::string& name) { return XwFileUtils::IsTextureFileExist(name + ".png"); });
}

// ---- From the start button to the game server
void XwLoginWindow::StartGame() {
    if (XwPlatformDataMgr::IsUse3rdUserSystem() && !XwAndroidSdkMgr::m_haveLogined) return LoginAccountProc();
    if (!LoginServer::m_currSelectedServerInfo) return OnClickServerBtn();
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

// ---- New players: opening animation, dialogue, first battle, avatar creation
void XwLoginWindow::PlayOpening() {
    if (XwPlatformDataMgr::AutoLoginGSForAppView() || m_openingSeenBy == LoginServer::accountId)
        return OpenCreateAniUI();
    SetActive(m_mainLogin, false);
    SetActive(m_OpenAnimation, true);
    m_dialogPanel->FirstStepOver = Callback<>(this, &XwLoginWindow::PlayDialogue);
    m_dialogPanel->SecondStepOver = Callback<>(this, &XwLoginWindow::StartFirstBattle);
}

void XwLoginWindow::PlayDialogue() {
    Destroy(m_OpenAnimation);  // including its remaining steps
    SetActive(m_playerAction, true);
    m_playerAction->Init();
}

// An NPC lends the new player a creature for the first battle. Avatar creation follows.
void XwLoginWindow::StartFirstBattle() {
    const auto make = [](SpeciesId species, int level) {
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
    info.m_startDialog = 500020001;
    info.m_endDialog = 500020007;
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
    for (float alpha = 0; alpha <= 1; alpha += Time::Delta()) {  // takes one second
        m_blackPanel2->SetAlpha(alpha);
        co_await NextFrame();
    }
    SetActive(m_playerAction, false);
    SetActive(m_playerCreatorPanel, true);
    KitTweenAlpha::Start(m_blackPanel2, 1, 0, 0.5f)->onFinished = [this] { SetActive(m_blackPanel2, false); };
}
