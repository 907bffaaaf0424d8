// The login scene's requests to the login server and to the game server, and the handling of their replies.
#include "Device.h"
#include "HttpMgr.h"
#include "KitInput.h"
#include "Limits.h"
#include "Log.h"
#include "LoginExt.h"
#include "LoginServer.h"
#include "Messenger.h"
#include "OnReply.h"
#include "ProtocolId.h"
#include "Secrets.h"
#include "Texts.h"
#include "Utf.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwBigQueryWindow.h"
#include "XwCharacterDataMgr.h"
#include "XwIosSdkMgr.h"
#include "XwLoginWindow.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwPrivacyWindow.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwSdkMgr.h"
#include "XwStatisticsSdk.h"
#include "XwSystemInfo.h"
#include "XwUpdateResPanel.h"
#include "XwUserAccount.h"
#include "XwUserCertificationWindow.h"
#include "XwUserDataMgr.h"
#include "game_session.h"

using Platform = XwPlatformDataMgr;

namespace {

constexpr int LOGGED_OUT = -1000;  // error code: the player must log in again

void SendRequest(const AnyRequest& request, bool wait = true) {
    HttpMgr::HttpCmdRequest(Platform::GetLoginUrl(), request, wait);
}

// Adds the data about this build and device that requests to the login server contain.
template <class T>
T WithDeviceData(T request) {
    request.version = Platform::GetGameVersion();
    request.subPlatform = Platform::GetSubPlatform();
    request.games = Platform::GetOsName();
    request.adPlatform = Platform::GetAdPlatform();
    request.adSubPlatform = Platform::GetAdSubPlatform();
    request.adVersion = Platform::GetAdVersion();
    request.idfa = XwSdkMgr::GetIdfa();
    request.imei = XwSdkMgr::GetImei();
    return request;
}

void ShowMessage(const std::string& text, Callback<> read = {}) {
    XwQueryWindow::ShowQueryWindow(Text("TIP"), text, "", "", read, {}, true);
}

bool Has(const std::string& text, const char* part) { return text.find(part) != text.npos; }

}  // namespace

void XwLoginWindow::ListenToServers() {
    OnReply(&XwLoginWindow::OnLogin, &XwLoginWindow::OnLoginRefused, OWN_WORDS);
    OnReply(ProtocolId::E_LOGIN_LOGIN_SERVER_10003, [] {});  // only so that refusals are shown
    OnReply(RegisterCS::MESSAGE, &XwLoginWindow::OnRegistered);
    OnReply(&XwLoginWindow::OnQuickRegister);
    OnReply(BindAccountCS::MESSAGE, &XwLoginWindow::OnBound);
    OnReply(&XwLoginWindow::OnServerList);
    OnReply(&XwLoginWindow::OnVersion);
    OnReply(&XwLoginWindow::OnGameServer, &XwLoginWindow::OnGameServerRefused);
    OnReply(&XwLoginWindow::OnPlayer, QUIET);
    Messenger::AddListener(XwMacro::BIND_ACCOUNT, this, &XwLoginWindow::DoBindAccount);
}

// ---- Accounts
void XwLoginWindow::SendAccountRequest(const AnyRequest& request) {
    ++m_accountRequests;
    SendRequest(request);
}
// A login may read all tables again and open windows. A server that sends thousands of logins could fill the memory.
bool XwLoginWindow::TakeAccountRequest() { return m_accountRequests > 0 && m_accountRequests-- > 0; }

void XwLoginWindow::LoginLoginServerReq() {
    const std::string &platform = Platform::GetName(), account = m_loginUserNameInput->GetText(),
                      password = m_loginPasswordInput->GetText();
    m_sentAccount = account;
    m_sentPassword = password;
    LoginWCS request = WithDeviceData(LoginWCS{.systemInfo = XwSystemInfo::GetInfo()});
    if (const auto ext = ChannelLoginExt(platform, account, password)) request.ext = *ext;
    else {
        request.account = account;
        request.password = password;
        request.platform = platform;
        request.ext = Format("pt={0}&account={1}&password={2}", platform, account, password) +
                      Format("&subPt={0}&uid={1}&token={2}", XwAndroidSdkMgr::SdkGetChannelId(),
                             XwAndroidSdkMgr::SdkGetSdkUid(), XwAndroidSdkMgr::SdkGetToken());
    }
    if (Platform::IsUse3rdUserSystem() && !Has(request.ext, "&subPt"))
        request.ext += "&subPt=" + XwAndroidSdkMgr::SdkGetChannelId();
    request.ext += "&adult=" + XwSdkMgr::m_staAdultState;
    Log::Info(Format("E_LOGIN_LOGIN_SERVER_10002, version={0}, pt={1}, subPlatform={2}, url={3}", request.version,
                     request.platform, request.subPlatform, Platform::GetLoginUrl()));
    SendAccountRequest(request);
}

void XwLoginWindow::LoginQuickPlay() {
    isQuickPlay = true;
    isRegister = false;
    // The player's own server needs no secret. To store one, some desktops first ask for the password of a keyring.
    const std::string secret = Platform::HasOwnServer() ? "" : Secrets::GetOrCreate("QuickPlay");
    SendAccountRequest(LoginWCS{
        .account = XwAndroidSdkMgr::SdkGetMacAddress(), .password = secret, .platform = "Quarle", .rapid = true});
}

// The form then shows the new account instead of the last one. The player has to confirm that, since they may have
// forgotten the last one's name.
void XwLoginWindow::OnQuickRegisterEvent() {
    const std::string account = XwUserAccount::GetAccountId();
    if (account.empty()) return DoQuickReg();
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("QUICK_REG_AGAIN_ASK", account), Text("CONTINUE"), "",
                                   Callback<>(this, &XwLoginWindow::DoQuickReg), {});
}
void XwLoginWindow::DoQuickReg() {
    SendAccountRequest(WithDeviceData(AutoRegisterWCS{.platform = Platform::GetName()}));
}
void XwLoginWindow::OnQuickRegister(const AutoRegisterWSC& reply) {
    if (!TakeAccountRequest()) return;
    m_loginUserNameInput->SetText(reply.account);
    m_loginPasswordInput->SetText(reply.password);
    XwSdkMgr::SubmitEvent("RegSucc", reply.account + "|");  // without the password, which the host must not get
    LoginPanelConfirm();
    ShowMessage(Text(Secrets::ArePersistent() ? "QUICK_REG_MADE" : "QUICK_REG_MADE_UNKEPT", std::string(reply.account),
                     std::string(reply.password)));
}

void XwLoginWindow::RegisterConfirmBtnEvent() {
    constexpr int MAX_CODE_LENGTH = 16;
    const std::string &account = m_registerUserNameInput->GetText(), password = m_registerPasswordInput->GetText(),
                      again = m_registerConfirmPwInput->GetText(), code = m_registerActivationInput->GetText();
    const auto refuse = [](const Ref<KitInput>& wrong, const char* key, int limit = 0) {
        wrong->SelectAll();
        XwPopupWindow::ShowPopupWindow(Text(key, limit));
    };
    if (Utf::Length(account) > Limits::ACCOUNT)
        return refuse(m_registerUserNameInput, "LOGIN_ACCOUNT_TOO_LONG", Limits::ACCOUNT);
    if (std::max(Utf::Length(password), Utf::Length(again)) > Limits::PASSWORD)
        return refuse(m_registerPasswordInput, "LOGIN_PASSWORD_TOO_LONG", Limits::PASSWORD);
    if (Utf::Length(code) > MAX_CODE_LENGTH)
        return refuse(m_registerActivationInput, "LOGIN_ACTIVATION_TOO_LONG", MAX_CODE_LENGTH);
    if (again.empty() && !password.empty()) return refuse(m_registerConfirmPwInput, "LOGIN_PASSWORD_AGAIN");
    if (password != again) {
        m_registerConfirmPwInput->SetText("");  // the player can't see which of them is wrong
        return refuse(m_registerPasswordInput, "PASSWORDS_DIFFER");
    }
    isRegister = true;
    isQuickPlay = false;
    m_sentAccount = account;
    m_sentPassword = again;
    SendAccountRequest(WithDeviceData(
        RegisterCS{.account = account, .platform = Platform::GetName(), .password = again, .activationCode = code}));
}

void XwLoginWindow::OnRegistered(const RspMsgCntx& reply) {
    const bool needsPassword = !m_sentAccount.empty() && m_sentPassword.empty();
    if (reply.code) (needsPassword ? m_registerPasswordInput : m_registerUserNameInput)->SelectAll();
}

void XwLoginWindow::DoBindAccount(const std::string& param) {
    const std::vector<std::string> accounts = SplitText(param, "|");
    if (accounts.size() != 2) return;
    const BindAccountCS request{.oldAccount = accounts[0],
                                .bindAccount = accounts[1],
                                .platform = Platform::GetName(),
                                .subPlatform = XwSdkMgr::GetSubChannelId(),
                                .version = Platform::GetGameVersion(),
                                .systemInfo = XwSystemInfo::GetInfo()};
    Log::Info(Format("Bind: old={0}, new={1}, subPt={2}", accounts[0], accounts[1], std::string(request.subPlatform)));
    SendRequest(request);
}
void XwLoginWindow::OnBound() {
    XwIosSdkMgr::m_haveLogined = XwAndroidSdkMgr::m_haveLogined = true;
    Login3rdPartySucc();
}

void XwLoginWindow::OnLogin(const LoginWSC& reply) {
    if (!TakeAccountRequest()) return;
    m_currLoginInfo = reply;
    Platform::m_staIsOldAccount = reply.isOldAccount;
    XwAndroidSdkMgr::m_haveLogined = true;
    XwAndroidSdkMgr::SdkSetAccessToken(reply.ext);
    RememberAccount();
    if (XwAppManager::IsApCheck()) ReadTables();  // those for store-review mode
    else ChangeToFake();
    XwCharacterDataMgr::ResetLocalCharacterNames();
    if (Platform::ShowUserCert() && XwUserAccount::friendsServer.empty()) AskForRealName(reply);

    if (std::exchange(LoginServer::accountId, reply.accountId) != reply.accountId)
        LoginServer::m_currSelectedServerInfo = {};  // it was selected with another account
    LoginServer::accountName = reply.accountName;
    const int channel = Platform::GetID();
    if (channel == PlatformID::E_360 || channel == PlatformID::E_KU_PAI)
        XwAndroidSdkMgr::SdkLoginInfo(LoginServer::accountName, reply.ext);
    if (channel == PlatformID::E_LIE_BAO)
        XwAndroidSdkMgr::SdkLoginInfo(std::to_string(LoginServer::accountId), reply.ext);
    XwPlayer::m_staAccountName = reply.code;

    const bool hasAvatar = std::ranges::any_of(reply.srvList, [](const auto& s) { return bool(s.playerInfo); });
    // If the last player has created an account, but no avatar, the next player may be another one. Therefore the
    // automatic login to such an account leads to the form.
    const bool isAutomatic = Platform::HasOwnServer() && !IsActive(m_loginPanel) && !IsActive(m_registerPanel);
    const bool asksWho = isAutomatic && !isQuickPlay && !hasAvatar;
    SetActive(m_buttonPanel, !asksWho);
    SetActive(m_loginPanel, asksWho);
    SetActive(m_registerPanel, false);
    m_preSrvId = reply.prevSrvId;
    UpdateGameServerItemList(reply.srvList, reply.sectionList, m_preSrvId);
    if (XwAppManager::IsApCheck()) {
        if (Platform::AutoLoginGSForAppView()) StartGame();
        return;
    }
    if (!reply.csIndo.empty()) XwSdkMgr::m_serviceContent = reply.csIndo;
    if (isQuickPlay && !hasAvatar) AskBeforeNewGuest();
    else AskForConsent();
}

void XwLoginWindow::AskForConsent() {
    if (!Platform::ShowPrivacy() || XwUserDataMgr::IsConfirmPrivacy()) return ProcessNotice();
    XwPrivacyWindow::Create(Callback<>(this, &XwLoginWindow::ProcessNotice), XwPrivacyWindow::BOTH);
}

// Players who have an account may expect to find their avatar without logging in to it.
void XwLoginWindow::AskBeforeNewGuest() {
    const std::string account = XwUserAccount::GetAccountId();
    if (account.empty()) return AskForConsent();
    const auto showForm = [this] {
        XwUserAccount::SetGuest(false);
        SetActive(m_buttonPanel, false);
        SetActive(m_loginPanel, true);
    };
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("GUEST_IS_NEW_ASK", account), Text("GUEST_BEGIN"),
                                   Text("GUEST_USE_ACCOUNT"), Callback<>(this, &XwLoginWindow::AskForConsent),
                                   Callback<>(this, showForm));
}

void XwLoginWindow::RememberAccount() {
    const bool fromRegister = std::exchange(isRegister, false);
    XwUserAccount::SetGuest(isQuickPlay);
    if (isQuickPlay || Platform::IsUse3rdUserSystem()) return;
    m_loginUserNameInput->SetText(m_sentAccount);  // the panel shows it when the player comes back
    m_loginPasswordInput->SetText(m_sentPassword);
    XwUserAccount::SetAccountId(m_sentAccount);
    XwUserAccount::SetPassword(m_sentPassword);
    if (fromRegister) XwSdkMgr::SubmitEvent("RegSucc", m_sentAccount + "|");
}

void XwLoginWindow::AskForRealName(const LoginWSC& reply) {
    XwUserCertificationWindow::m_haveCertificated = reply.isAuthentication;
    XwUserCertificationWindow::m_isNoTime = reply.isNoTime;
    if (!reply.isAuthentication) XwUserCertificationWindow::Create();
    if (!reply.isMinor) return;
    XwBigQueryWindow::ShowQueryWindow(Text("ANTI_ADDICTION_SYSTEM"), Text("CERT_UNDER_AGE"), "", "",
                                      &XwBigQueryWindow::SetContentCenterAlign, {}, true);
    XwBigQueryWindow::SetContentLeftAlign();
}

void XwLoginWindow::OnLoginRefused(const ErrSC& error) {
    constexpr int CLOSED = -9999;
    constexpr float RETRY_DELAY = 0.3f;
    Log::Error(Format("E_LOGIN_LOGIN_SERVER_10002  ERROR......errSC.code = {0}", error.code));
    isRegister = false;
    if (error.code == LOGGED_OUT) {
        XwAndroidSdkMgr::SdkLogout();
        return InvokeReal(&XwLoginWindow::LoginAccountProc, RETRY_DELAY);
    }
    // Lets the player type another password. Called before and after the message is shown, as some players start typing
    // before they close it. What they have typed by then is kept.
    const auto retypePassword = [this] {
        const std::string& now = m_loginPasswordInput->GetText();
        const bool isForNote = now.find_first_not_of(' ') == now.npos;  // spaces were meant to close the message
        const bool isOld = isForNote || now.starts_with(m_sentPassword);
        isOld ? m_loginPasswordInput->SelectAll() : m_loginPasswordInput->Focus();
    };
    if (Platform::HasOwnServer()) SetActive(m_loginPanel, true);
    if (m_loginPasswordInput->HasFocus()) retypePassword();
    ShowMessage(error.msg, error.code == CLOSED ? Callback<>(&Engine::Quit) : Callback<>(this, retypePassword));
}

// ---- Versions
void XwLoginWindow::CheckVersionAndRes() {
    Log::Info(
        Format("Check version, GameVer={0}, resVer={1}", Platform::GetGameVersion(), XwAppManager::m_staResVersion));
    SendRequest(VersionWCS{.version = Platform::GetGameVersion(),
                           .resversion = std::to_string(XwAppManager::m_staResVersion),
                           .platform = Platform::GetSubPlatform(),
                           .resplatform = Platform::GetOsName()});
}

void XwLoginWindow::OnVersion(const VersionWSC& reply) {
    if (reply.ver && reply.ver->version != Platform::GetGameVersion()) {
        // No link from a friend's server, which can't be trusted. Players know where they got the game.
        const std::string url = XwUserAccount::friendsServer.empty() ? std::string(reply.ver->url) : "";
        return XwQueryWindow::ShowQueryWindow(
            Text("TIP"), reply.ver->notice, Text(url.empty() ? "CONFIRM" : "UPDATE"), "",
            url.empty() ? Callback<>() : Callback<>(this, [url] { Device::OpenInBrowser(url); }), {}, true);
    }
    if (XwAppManager::IsApCheck() || !XwUpdateResPanel::IsUpdate(reply.res)) return PreLoginGameServer();
    SetActive(m_buttonPanel, false);
    m_updateResPanel->StartUpdateRes(reply.res);
}

// ---- The game server
void XwLoginWindow::LoginGameServerReq() {
    HttpMgr::m_staCmdUrl = LoginServer::m_currSelectedServerInfo->srvUrl;
    HttpMgr::HttpCmdRequest(
        LoginCS{.account = XwPlayer::m_staAccountName, .srvId = LoginServer::m_currSelectedServerInfo->srvId}, true);
}

void XwLoginWindow::OnGameServer(const LoginSC& reply) {
    // NEW_ELSEWHERE: has no avatar yet, either, but creates it elsewhere.
    enum UserState { NEW = 1, NEW_ELSEWHERE = 2 };
    m_createPlayer = XwAppManager::m_staIsInCreatePlayerPanel =
        reply.userState == NEW || reply.userState == NEW_ELSEWHERE;
    if (reply.userState == NEW) PlayOpening();
}

void XwLoginWindow::OnGameServerRefused(const ErrSC& error) {
    if (error.code != LOGGED_OUT) return;
    SetActive(m_buttonPanel, Platform::IsUse3rdUserSystem());
    LoginAccountProc();
}

void XwLoginWindow::OnPlayer(const PlayerSC& player) {
    if (std::exchange(m_createPlayer, false)) XwAndroidSdkMgr::SdkCreateRole();
    m_openingSeenBy = -1;
    XwUserAccount::SetGuestName(player.name);
    constexpr int CHANNEL_OFFSET = 1000000;  // added to server ids of this channel, which has servers of its own
    const int server = LoginServer::m_currSelectedServerInfo ? LoginServer::m_currSelectedServerInfo->srvId : 0;
    XwStatisticsSdk::Login(player.id, player.name,
                           server + (Platform::GetID() == PlatformID::E_YING_YONG_BAO ? CHANNEL_OFFSET : 0),
                           Platform::GetName(), player.level);
}

// ---- The list of game servers
void XwLoginWindow::RefreshGameServerList() {
    if (!XwAndroidSdkMgr::m_haveLogined || m_createPlayer || LoginServer::accountId <= 0) return;
    SendRequest(ServerListWCS{.accountId = LoginServer::accountId,
                              .platform = Platform::GetName(),
                              .version = Platform::GetGameVersion(),
                              .subPlatform = Platform::GetSubPlatform(),
                              .games = XwSystemInfo::GetInfo(),
                              .idfa = XwSdkMgr::GetIdfa(),
                              .imei = XwSdkMgr::GetImei()},
                false);
}
void XwLoginWindow::OnServerList(const ServerListWSC& reply) {
    UpdateGameServerItemList(reply.srvList, reply.sectionList, m_preSrvId);
}
