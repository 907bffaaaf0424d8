// The player's profile and settings, with pages for the account, the settings, titles and badges. It can be opened on
// top of everything else, even in battles.
#pragma once
#include <string>

#include "XwPersonRow.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSlider;
class KitSprite;
class KitTexture;
class KitToggle;
class XwInputWindow;

class XwSystemSettingWindow : public Component {
public:
    static void Create() { Open(ACCOUNT); }
    static void CreateSettingPanel() { Open(SETTING); }
    static void CreateCharacterPanel() { Open(TITLES); }
    static void CreateMountPanel();
    static void CreateBadgerPanel() { Open(BADGES); }
    static void CreateBadgePanel(int badgeId);  // opens the page that has this badge

    static inline Ref<XwSystemSettingWindow> m_self;  // null while it is closed
    static inline std::string m_portraitName;         // the portrait selected last

protected:
    void Created() override;
    void Destroyed() override;

private:
    enum Page { ACCOUNT, SETTING, TITLES, BADGES };
    static void Open(Page page);
    void ShowPage(int page);
    void CloseWindow();
    void CloseSmall();

    // The account
    void ShowAccount();
    void OnPersonal(const PersonalInfoSC& info);
    void OnGuild(const AllianceInfoSC& guild);
    void ShowTitle();
    void renameListen();
    void ConfirmRename(const std::string& name);
    void OnRenameCost(const GetResetNameConsumeSC& cost);
    void OnRenamed(const ResetNameSC& reply);
    void ModifyPortraitListen();
    void OnClickPortrait(int number);
    void OnClickFrame(int frame);
    void OnFrame();
    void OnPortrait();

    // The settings
    void SettingListen();
    void MusicListen();
    void SoundListen();
    void MusicSide();
    void SoundSide();
    void OnFrames(int rate);
    void OnMusicStyle(Object& button);
    void PlayerAmountSlider();
    void OnPush();

    // Service
    void ExchangeCDkeyListen();
    void ConfirmExchange(const std::string& code);
    void OnExchanged(const SendCDKeySC& reply);
    void OnNewCreatures(const GetCardsSC& reply);
    void BugFeedbackListen();
    void SubmitBug(const std::string& text);
    void OnSubmitted();
    void BlackListListen();
    void OnBlackList(const GetBlacklistListSC& reply);
    void ServiceListen();
    void JumpGameListen();
    void OnPrivacyBtnEvent();
    void OnAgreement();
    void LogoutListen();
    static void DoLogoutProc();

    int m_oldPlayerCount = 0;
    SpeciesId m_newCard;         // species from a gift code that isn't presented yet; 0 if none
    rec::List<Card> m_newCards;  // those received last
    Ref<XwInputWindow> m_input;

    Refs<KitToggle> m_tabs, m_frames, m_musicStyles;  // m_musicStyles: old, new
    Refs<Object> m_pages;
    Ref<KitTexture> m_playerTexture;
    Ref<KitSprite> m_playerPortrait, m_playerFrame;
    int m_frameUrl = 1;  // the requested one
    Ref<KitLabel> m_accountName, m_accountLevel, m_playerExp, m_versionNumLabel, m_playerAmountLabel;
    Ref<KitLabel> m_accountId, m_fightLabel, m_unionName, m_badgeLabel, m_handbookLabel, m_pvpWinLabel, m_gameTimeLabel,
        m_titleLabel;
    Ref<KitProgress> m_expProgress;
    Ref<KitToggle> m_musicBtn, m_soundBtn, m_guildSelect, m_shieldTransmitToggle, m_activityPush, m_routinePush;
    Ref<KitSlider> m_musicRegulation, m_soundRegulation, m_playerAmountSlider;
    Ref<Object> m_modifyPortraitPannel, m_blackListPannel, m_BlackTipsObj;
    Ref<KitGrid> m_portraitNode, m_frameNode, m_blackListNode;
    Ref<Object> m_exchangeCDkeyBtn, m_bugFeedbackBtn, m_serviceBtn, m_jumpGameUrlBtn, m_blackListBtn, m_privacyBtn,
        m_agreementBtn, m_logOutBtn, m_modifyPortraitBtn;

    XW_TEMPLATE(XwSystemSettingWindow, Component, m_tabs, m_frames, m_musicStyles, m_pages, m_playerTexture,
                m_playerPortrait, m_playerFrame, m_accountName, m_accountLevel, m_playerExp, m_versionNumLabel,
                m_playerAmountLabel, m_accountId, m_fightLabel, m_unionName, m_badgeLabel, m_handbookLabel,
                m_pvpWinLabel, m_gameTimeLabel, m_titleLabel, m_expProgress, m_musicBtn, m_soundBtn, m_guildSelect,
                m_shieldTransmitToggle, m_activityPush, m_routinePush, m_musicRegulation, m_soundRegulation,
                m_playerAmountSlider, m_modifyPortraitPannel, m_blackListPannel, m_BlackTipsObj, m_portraitNode,
                m_frameNode, m_blackListNode, m_exchangeCDkeyBtn, m_bugFeedbackBtn, m_serviceBtn, m_jumpGameUrlBtn,
                m_blackListBtn, m_privacyBtn, m_agreementBtn, m_logOutBtn, m_modifyPortraitBtn, OnAgreement, ShowPage,
                CloseWindow, CloseSmall, renameListen, ModifyPortraitListen, OnClickPortrait, OnClickFrame, MusicListen,
                SoundListen, MusicSide, SoundSide, OnFrames, OnMusicStyle, PlayerAmountSlider, OnPush,
                ExchangeCDkeyListen, BugFeedbackListen, BlackListListen, ServiceListen, JumpGameListen,
                OnPrivacyBtnEvent, LogoutListen)
};

// A row of the blacklist.
class XwBlackListItem : public XwPersonRow {
    void RemoveBlackListListen();
    XW_TEMPLATE(XwBlackListItem, XwPersonRow, RemoveBlackListListen)
};
