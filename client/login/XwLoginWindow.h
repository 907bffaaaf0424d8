// The login scene: it reads the tables, logs in through the host or with the player's own account, keeps the list of
// game servers, lets resources be updated, and opens the chosen server's door. A new account chooses its role here.
// What it learns outlives the scene.
#pragma once
#include "Component.h"
#include "login_server.h"

class KitInput;
class KitLabel;
class KitTexture;
class XwLoginDialogPanel;
class XwLoginPlayerAction;
class XwUnzipInnerResource;
class XwUpdateResPanel;
class xwServerSelect;

class XwLoginWindow : public Component {
public:
    static std::string GetSeverNameById(int id);  // empty: it isn't in the list
    void ChooseServer(const ServerItem& server);  // the player's choice
    static void ReadTables();                     // all config tables, at once
    static void StartFirstBattle();               // the scripted one; the login scene comes back after it

    static inline int64_t accountId = 0;    // of the login server; 0 before the login
    static inline std::string accountName;  // the same
    static inline std::string serverName;   // of the server that is offered or chosen
    static inline rec::List<ServerItem> m_staServerList;
    static inline rec::Maybe<ServerItem> m_currSelectedServerInfo;  // the game server that the player chose
    static inline bool m_staIsOldAccount = true;                    // the account existed before this login
    static inline bool m_staIsInCreatePlayerPanel = false;          // a role is being created

    void StartGame();
    void LoginPanelConfirm();
    void LoginQuickPlay();
    void OnQuickRegisterEvent();
    void EnterRegisterPanel();
    void RegisterBackBtnEvent();
    void RegisterConfirmBtnEvent();
    void OnClickServerBtn();
    void ClearDataEvent();
    void OnPrivacyBtnEvent();
    void OnPrivacyBtn1Event();
    void OnAgeTipBtnEvent();

protected:
    void Created() override;
    void Started() override;
    void Destroyed() override;

private:
    // The road
    void LoginAccountProc();
    void OpenLoginPanel();
    void ShowEntry();
    void Listen();
    void UnzipInnerResFinished();
    void UpdateResFinished();
    void Login3rdPartySucc();
    void ProcessNotice();
    static bool CheckIfCanShowNotice(const LoginWSC& reply);
    void PreLoginGameServer();
    void ChangeToFake();
    void PlayOpening();
    void OpenCreateAniUI();
    Routine EnterLoginPlayerSelect();
    Routine LoadAllLocalDataProc(bool firstTime);
    static void ReleaseAllPbData();

    // Requests and their replies
    void LoginLoginServerReq();
    void DoQuickReg();
    void RefreshGameServerList();
    void CheckVersionAndRes();
    void DoBindAccount(const std::string& param);
    void LoginGameServerReq();
    void OnLogin(const LoginWSC& reply);
    void OnLoginRefused(const ErrSC& error);
    void OnQuickRegister(const AutoRegisterWSC& reply);
    void OnServerList(const ServerListWSC& reply);
    void OnVersion(const VersionWSC& reply);
    void OnGameServer(const LoginSC& reply);
    void OnPlayer(const PlayerSC& player);
    void OnBound();
    void UpdateGameServerItemList(const rec::List<ServerItem>& srvList, const rec::List<ServerSection>& sectionList,
                                  int prevSrvId);
    void SetServerName(const ServerItem& server, bool needRewrite);

    static inline int m_preSrvId = 0;             // the server that the account used last
    static inline bool m_createPlayer = false;    // the next player record is a new role's
    static inline bool m_staIsFirstLogin = true;  // the first scene of a run logs in by itself

    LoginWSC m_currLoginInfo;
    VersionWSC m_currVersionInfo;
    std::string m_PreserveText;  // why the server that was used last is closed
    bool isRegister = false, isQuickPlay = false, m_needPopupNoticeAfterResUpdate = false;

    Ref<xwServerSelect> m_ServerSelectSpr;
    Ref<Object> m_buttonPanel, m_loginPanel, m_registerPanel, m_mainLogin, m_OpenAnimation, m_MakePlayer,
        m_playerCreatorPanel, m_blackPanel2, m_clearDataBtn;
    Ref<KitInput> m_loginUserNameInput, m_loginPasswordInput, m_registerUserNameInput, m_registerPasswordInput,
        m_registerConfirmPwInput, m_registerActivationInput;
    Ref<KitLabel> m_serverLabel;
    Refs<Object> m_privacyBtn;
    Ref<KitTexture> m_loginBgTex;
    Ref<XwUnzipInnerResource> m_unzipInnerResCS;
    Ref<XwUpdateResPanel> m_updateResPanel;
    Ref<XwLoginDialogPanel> m_dialogPanel;
    Ref<XwLoginPlayerAction> m_playerAction;
    XW_TEMPLATE(XwLoginWindow, Component, m_ServerSelectSpr, m_buttonPanel, m_loginPanel, m_registerPanel, m_mainLogin,
                m_OpenAnimation, m_MakePlayer, m_playerCreatorPanel, m_blackPanel2, m_clearDataBtn,
                m_loginUserNameInput, m_loginPasswordInput, m_registerUserNameInput, m_registerPasswordInput,
                m_registerConfirmPwInput, m_registerActivationInput, m_serverLabel, m_privacyBtn, m_loginBgTex,
                m_unzipInnerResCS, m_updateResPanel, m_dialogPanel, m_playerAction, StartGame, LoginPanelConfirm,
                LoginQuickPlay, OnQuickRegisterEvent, EnterRegisterPanel, RegisterBackBtnEvent, RegisterConfirmBtnEvent,
                OnClickServerBtn, ClearDataEvent, OnPrivacyBtnEvent, OnPrivacyBtn1Event, OnAgeTipBtnEvent)
};
