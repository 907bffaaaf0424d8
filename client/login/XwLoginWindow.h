// The login scene: reads the config tables, logs in through the host or with the player's own account, keeps the list
// of game servers up to date, updates the resources, and logs in to the selected game server. New players create their
// avatar here. The static members outlive the scene.
#pragma once
#include "Component.h"
#include "login_server.h"

class KitCamera;
class KitInput;
class KitLabel;
class KitPanel;
class KitTexture;
class XwLoginDialogPanel;
class XwLoginPlayerAction;
class XwUnzipInnerResource;
class XwUpdateResPanel;
class xwServerSelect;
struct AnyRequest;
struct RspMsgCntx;

class XwLoginWindow : public Component {
public:
    void ChooseServer(const ServerItem& server);  // when the player has selected it in the list
    static void ReadTables();                     // reads all config tables and texts, which takes a while

    static inline bool m_staIsBackFromFirstBattle = false;  // avatar creation is next
    static inline bool m_staIsFirstLogin = true;  // the first login scene after the start logs in automatically

    void StartGame();
    void LoginPanelConfirm();
    void LoginQuickPlay();
    void OnQuickRegisterEvent();
    void EnterRegisterPanel();
    void RegisterBackBtnEvent();
    void RegisterConfirmBtnEvent();
    void OnClickServerBtn();
    void OnPrivacyBtnEvent();
    void OnPrivacyBtn1Event();
    void OnAgeTipBtnEvent();

protected:
    void Created() override;
    void Started() override;
    void Update() override;
    void Destroyed() override;

private:
    // Steps of the login
    static void ReleaseAllPbData();
    void SetResVersion(int version);
    void UnzipInnerResFinished();
    void ShowCover();  // the host's picture, if there is one
    void ShowEntry();
    Routine ReadTablesNextFrame();
    void ChangeToFake();
    void LoginAccountProc();
    void LoginToOwnServer();
    void Login3rdPartySucc();
    void ProcessNotice();
    static bool CheckIfCanShowNotice(const LoginWSC& reply);
    void UpdateResFinished();
    void PreLoginGameServer();
    void PlayOpening();
    void PlayDialogue();
    void StartFirstBattle();
    void OpenCreateAniUI();
    Routine EnterLoginPlayerSelect();

    // Requests and replies
    void ListenToServers();
    void SendAccountRequest(const AnyRequest& request);
    bool TakeAccountRequest();  // returns false if the player hasn't asked for the reply
    void LoginLoginServerReq();
    void DoQuickReg();
    void RefreshGameServerList();
    void CheckVersionAndRes();
    void DoBindAccount(const std::string& param);
    void LoginGameServerReq();
    void OnLogin(const LoginWSC& reply);
    void OnLoginRefused(const ErrSC& error);
    void OnRegistered(const RspMsgCntx& reply);
    void AskForConsent();
    void AskBeforeNewGuest();
    void RememberAccount();
    void AskForRealName(const LoginWSC& reply);
    void OnQuickRegister(const AutoRegisterWSC& reply);
    void OnBound();
    void OnServerList(const ServerListWSC& reply);
    void OnVersion(const VersionWSC& reply);
    void OnGameServer(const LoginSC& reply);
    void OnGameServerRefused(const ErrSC& error);
    void OnPlayer(const PlayerSC& player);
    void UpdateGameServerItemList(const rec::List<ServerItem>& srvList, const rec::List<ServerSection>& sectionList,
                                  int prevSrvId);
    void ShowServer(const ServerItem& server);

    static inline int m_preSrvId = 0;           // the server that the account used last
    static inline bool m_createPlayer = false;  // the next PlayerSC belongs to a new avatar
    // The account that has seen the opening, but has no avatar yet; -1 if none. There are no heartbeats before the
    // avatar is created, so some servers may end the session during the opening.
    static inline int64_t m_openingSeenBy = -1;

    LoginWSC m_currLoginInfo;
    int m_accountRequests = 0;                     // those that the server hasn't granted yet
    bool isRegister = false, isQuickPlay = false;  // kind of the last account request; both false for a normal login
    std::string m_sentAccount, m_sentPassword;     // sent with that request; the inputs may have changed since
    bool m_isPreserve = false;                     // the selected server is closed; m_PreserveText is the reason
    std::string m_PreserveText;
    bool m_needPopupNoticeAfterResUpdate = false;

    Ref<xwServerSelect> m_ServerSelectSpr;
    Ref<Object> m_mainLogin, m_buttonPanel, m_serverButton, m_avatarPanel, m_loginPanel, m_registerPanel, m_privacyRow,
        m_ageTipBtn, m_OpenAnimation, m_playerCreatorPanel, m_quickPlayBtn, m_guestBtn;
    Ref<KitPanel> m_blackPanel2;
    Ref<KitInput> m_loginUserNameInput, m_loginPasswordInput, m_registerUserNameInput, m_registerPasswordInput,
        m_registerConfirmPwInput, m_registerActivationInput;
    Ref<KitLabel> m_serverLabel, m_avatarLabel, m_versionLabel;
    Ref<KitTexture> m_loginBgTex;
    Ref<KitCamera> m_backgroundEye;
    Ref<XwUnzipInnerResource> m_unzipInnerResCS;
    Ref<XwUpdateResPanel> m_updateResPanel;
    Ref<XwLoginDialogPanel> m_dialogPanel;
    Ref<XwLoginPlayerAction> m_playerAction;
    XW_TEMPLATE(XwLoginWindow, Component, m_ServerSelectSpr, m_mainLogin, m_buttonPanel, m_serverButton, m_avatarPanel,
                m_loginPanel, m_registerPanel, m_privacyRow, m_ageTipBtn, m_OpenAnimation, m_playerCreatorPanel,
                m_blackPanel2, m_loginUserNameInput, m_loginPasswordInput, m_registerUserNameInput,
                m_registerPasswordInput, m_registerConfirmPwInput, m_registerActivationInput, m_serverLabel,
                m_avatarLabel, m_versionLabel, m_loginBgTex, m_backgroundEye, m_unzipInnerResCS, m_updateResPanel,
                m_dialogPanel, m_playerAction, m_quickPlayBtn, m_guestBtn, StartGame, LoginPanelConfirm, LoginQuickPlay,
                OnQuickRegisterEvent, EnterRegisterPanel, RegisterBackBtnEvent, RegisterConfirmBtnEvent,
                OnClickServerBtn, OnPrivacyBtnEvent, OnPrivacyBtn1Event, OnAgeTipBtnEvent)
};
