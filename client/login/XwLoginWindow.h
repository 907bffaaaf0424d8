// The login scene: it reads the tables, logs in through the host or with the player's own account, keeps the list of
// game servers, lets resources be updated, and opens the chosen server's door. A new account chooses its role here.
// What it learns outlives the scene.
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
struct RspMsgCntx;

class XwLoginWindow : public Component {
public:
    static std::string GetSeverNameById(int id);    // "Valley-12"; empty: it isn't in the list
    static std::string GetShortServerName(int id);  // "Valley"; 0: where the player is
    void ChooseServer(const ServerItem& server);    // as the player wants
    static void ReadTables();                       // all config tables and texts, at once

    static inline int64_t accountId = 0;    // of the login server; 0 before the login
    static inline std::string accountName;  // the same
    static inline std::string serverName;   // of the server on the button
    static inline rec::List<ServerItem> m_staServerList;
    static inline rec::Maybe<ServerItem> m_currSelectedServerInfo;  // the game server on the button
    static inline bool m_staIsBackFromFirstBattle = false;          // role creation comes next
    static inline bool m_staIsInCreatePlayerPanel = false;          // a role is being created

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
    void Destroyed() override { m_staIsInCreatePlayerPanel = false; }

private:
    // The road
    static void ReleaseAllPbData();
    void SetResVersion(int version);
    void UnzipInnerResFinished();
    void ShowCover();  // a picture of the host's, when there is one
    void ShowEntry();
    Routine ReadTablesSoon();
    void ChangeToFake();
    void LoginAccountProc();
    void Login3rdPartySucc();
    void ProcessNotice();
    static bool CheckIfCanShowNotice(const LoginWSC& reply);
    void UpdateResFinished();
    void PreLoginGameServer();
    void PlayOpening();
    void MeetSomebody();
    void StartFirstBattle();
    void OpenCreateAniUI();
    Routine EnterLoginPlayerSelect();

    // Requests and their answers
    void ListenToServers();
    void LoginLoginServerReq();
    void DoQuickReg();
    void RefreshGameServerList();
    void CheckVersionAndRes();
    void DoBindAccount(const std::string& param);
    void LoginGameServerReq();
    void OnLogin(const LoginWSC& reply);
    void OnLoginRefused(const ErrSC& error);
    void OnRegistered(const RspMsgCntx& reply);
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

    static inline int m_preSrvId = 0;             // the server that the account used last
    static inline bool m_createPlayer = false;    // the next player record is a new role's
    static inline bool m_staIsFirstLogin = true;  // the first scene of a run logs in by itself

    LoginWSC m_currLoginInfo;
    bool isRegister = false, isQuickPlay = false;  // what the last request for an account was
    std::string m_askedAccount, m_askedPassword;   // its own, whatever has been typed since
    bool m_isPreserve = false;                     // the server on the button is closed, for this reason:
    std::string m_PreserveText;
    bool m_needPopupNoticeAfterResUpdate = false;

    Ref<xwServerSelect> m_ServerSelectSpr;
    Ref<Object> m_mainLogin, m_buttonPanel, m_loginPanel, m_registerPanel, m_privacyRow, m_OpenAnimation,
        m_playerCreatorPanel;
    Ref<KitPanel> m_blackPanel2;
    Ref<KitInput> m_loginUserNameInput, m_loginPasswordInput, m_registerUserNameInput, m_registerPasswordInput,
        m_registerConfirmPwInput, m_registerActivationInput;
    Ref<KitLabel> m_serverLabel, m_versionLabel;
    Ref<KitTexture> m_loginBgTex;
    Ref<KitCamera> m_backgroundEye;
    Ref<XwUnzipInnerResource> m_unzipInnerResCS;
    Ref<XwUpdateResPanel> m_updateResPanel;
    Ref<XwLoginDialogPanel> m_dialogPanel;
    Ref<XwLoginPlayerAction> m_playerAction;
    XW_TEMPLATE(XwLoginWindow, Component, m_ServerSelectSpr, m_mainLogin, m_buttonPanel, m_loginPanel, m_registerPanel,
                m_privacyRow, m_OpenAnimation, m_playerCreatorPanel, m_blackPanel2, m_loginUserNameInput,
                m_loginPasswordInput, m_registerUserNameInput, m_registerPasswordInput, m_registerConfirmPwInput,
                m_registerActivationInput, m_serverLabel, m_versionLabel, m_loginBgTex, m_backgroundEye,
                m_unzipInnerResCS, m_updateResPanel, m_dialogPanel, m_playerAction, StartGame, LoginPanelConfirm,
                LoginQuickPlay, OnQuickRegisterEvent, EnterRegisterPanel, RegisterBackBtnEvent, RegisterConfirmBtnEvent,
                OnClickServerBtn, OnPrivacyBtnEvent, OnPrivacyBtn1Event, OnAgeTipBtnEvent)
};
