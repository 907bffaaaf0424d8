#include "XwSystemSettingWindow.h"

#include <numeric>

#include "Limits.h"
#include "MountWindow.h"
#include "ProtocolId.h"
#include "SdkFuncInfo.h"
#include "Settings.h"
#include "Utf.h"
#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwAvatarMgr.h"
#include "XwBadgeDataMgr.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwInputWindow.h"
#include "XwNameRandom.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSdkMgr.h"
#include "XwSingleton.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUserDataMgr.h"
#include "chat.h"
#include "game_session.h"
#include "guild.h"
#include "personality_root.h"
#include "scene_players.h"
#include "title_tables.h"

static const Singletons::ResetAtLogin s_reset(XwSystemSettingWindow::m_portraitName);

XW_COMPONENT(XwSystemSettingWindow)

using Self = XwSystemSettingWindow;

void Self::Open(Page page) {
    if (!m_self) Make("Windows/SystemSetting_Root");
    if (m_self) m_self->ShowPage(page);
}
void Self::CreateMountPanel() { MountWindow::CreateMountWindow(); }
void Self::CreateBadgePanel(int badgeId) {
    XwBadgeDataMgr::JumpCurrBadgeType(badgeId);
    Open(BADGES);
}

void Self::Created() {
    m_self = this;
    m_oldPlayerCount = XwSceneDataMgr::playerDisplayCount;
    using enum ProtocolId;
    OnReply(&Self::OnPersonal, QUIET);
    OnReply(AllianceInfoCS::MESSAGE, &Self::OnGuild, QUIET);
    OnReply(TitleInfoSyncS::MESSAGE, &Self::ShowTitle, QUIET);
    OnReply(&Self::OnRenameCost);
    OnReply(&Self::OnRenamed);
    OnReply(ResetIconCS::MESSAGE, &Self::OnPortrait, QUIET);  // the main screen shows refusals
    OnReply(ResetIconFrameCS::MESSAGE, &Self::OnFrame);
    OnReply(E_GET_CHARACTER_LIST_1401, &Self::OnNewCreatures, QUIET);
    OnReply(&Self::OnExchanged);
    OnReply(SendBugMsgCS::MESSAGE, &Self::OnSubmitted);
    OnReply(&Self::OnBlackList);
    OnReply(CloseAccountCS::MESSAGE, &Self::DoLogoutProc);
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, this, &Self::CloseWindow);
    ShowAccount();
    SettingListen();
}

void Self::ShowPage(int page) {
    m_tabs.at(size_t(page))->SetValue(true);
    for (size_t i = 0; i < m_pages.size(); ++i) SetActive(m_pages[i], int(i) == page);
    // The player may have put on a badge, which changes the combat power.
    m_fightLabel->SetText(std::to_string(XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE)));
}

// Sends those settings that the server needs.
void Self::CloseWindow() {
    HttpMgr::HttpCmdRequest(SettingCS{.actPush = XwAppManager::m_actPushNum, .nolPush = XwAppManager::m_nolPushNum});
    bool& seesGuild = XwSceneDataMgr::Instance->m_alwaySeeGuild;
    const int count = XwSceneDataMgr::playerDisplayCount;
    if (count != m_oldPlayerCount || m_guildSelect->GetValue() != seesGuild) {
        seesGuild = m_guildSelect->GetValue();
        HttpMgr::HttpCmdRequest(SetSceneVisiblePlayersCS{.n = count, .alwaySeeGuild = seesGuild});
    }
    Destroy(GetObject());
}
void Self::CloseSmall() {
    SetActive(m_modifyPortraitPannel, false);
    SetActive(m_blackListPannel, false);
}
void Self::Destroyed() { XwSceneDataMgr::Instance->CheckNoLongerDisplay(m_shieldTransmitToggle->GetValue()); }

// ---- The account

void Self::ShowTitle() {
    const auto title = FindRow(XwPersonalityDataMgr::m_data->m_TitleList, &XwTitleInfo::m_titleID,
                               XwPersonalityDataMgr::Instance->m_titles.titleId);
    m_titleLabel->SetText(title ? std::string(title->m_titleName) : Text("NONE"));
}
void Self::ShowAccount() {
    const XwPlayer& me = *XwPlayer::Instance;
    m_accountName->SetMarkup(false);
    m_accountName->SetText(me.m_name);
    m_accountLevel->SetText(Text("LEVEL", me.m_lv) + (me.GetVipLv() ? "  " + Text("VIP_LV", me.GetVipLv()) : ""));
    const int need = XwUserDataMgr::GetLvNeedExp(me.m_lv);
    m_playerExp->SetText(Format("{0}/{1}", me.m_currExp, need));
    m_expProgress->SetValue(need > 0 ? float(me.m_currExp) / float(need) : 1);
    XwCommon::ShowPortrait(m_playerPortrait, me.GetPortrait());
    XwCommon::ShowFrame(m_playerFrame, me.m_iconFrame);
    XwAvatarMgr::CreateHeroUiAvatar(me.m_avatarName, m_playerTexture);
    m_accountId->SetText(std::to_string(me.GetId()));
    m_unionName->SetText(me.m_guildName.empty() ? Text("NONE") : me.m_guildName);
    m_badgeLabel->SetText(std::to_string(XwBadgeDataMgr::GetFinishBadgeCount()));
    ShowTitle();
    m_versionNumLabel->SetText(Text("GAME_VERSION", XwPlatformDataMgr::GetGameVersion()));

    using FuncType = XwFunctionOpenDataMgr::FuncType;
    const bool isReview = XwAppManager::IsApCheck();
    const auto show = [&](const Ref<Object>& button, bool isOpen) { SetActive(button, isOpen && !isReview); };
    show(m_exchangeCDkeyBtn, XwFunctionOpenDataMgr::IsFuncOpen(FuncType::E_EXCHANGE_CODE));
    show(m_serviceBtn, XwFunctionOpenDataMgr::IsFuncOpen(FuncType::E_SERVICE_CENTER));
    show(m_bugFeedbackBtn, XwFunctionOpenDataMgr::IsFuncOpen(FuncType::E_SERVICE_CENTER));
    show(m_jumpGameUrlBtn, XwFunctionOpenDataMgr::IsFuncOpen(FuncType::E_OFFICE_WEBSITE));
    show(m_privacyBtn, XwPlatformDataMgr::ShowPrivacy());
    show(m_agreementBtn, XwPlatformDataMgr::ShowPrivacy());
    show(m_blackListBtn, true);
    show(m_modifyPortraitBtn, true);
    SetActive(m_logOutBtn, XwPlatformDataMgr::IsExistLogout());

    HttpMgr::HttpCmdRequest(PersonalInfoCS{});
    if (!me.m_guildName.empty()) HttpMgr::HttpCmdRequest(AllianceInfoCS{});
}
void Self::OnPersonal(const PersonalInfoSC& info) {
    m_handbookLabel->SetText(std::to_string(info.vorldexCount));
    m_pvpWinLabel->SetText(std::to_string(info.pvpWinCount));
    m_gameTimeLabel->SetText(Text("GAME_TIME", info.totalOnlineTime));
}
void Self::OnGuild(const AllianceInfoSC& guild) {
    m_unionName->SetText(guild.name.empty() ? Text("NONE") : std::string(guild.name));
}

void Self::renameListen() {
    HttpMgr::HttpCmdWaitingRequest(GetResetNameConsumeCS{});
    m_input = XwInputWindow::Create({.title = Text("RENAME_TITLE"),
                                     .limit = Limits::NAME,
                                     .suggest = [] { return XwNameRandom::GetRandName(XwPlayer::Instance->m_name); }},
                                    Callback(this, &Self::ConfirmRename));
}
void Self::OnRenameCost(const GetResetNameConsumeSC& cost) {
    if (m_input) m_input->SetNote(cost.num ? Text("RENAME_COST", cost.num) : Text("RENAME_FREE"));
}
void Self::ConfirmRename(const std::string& name) {
    if (name.empty()) return XwPopupWindow::ShowPopupWindow(Text("PLEASE_INPUT_RENAME"));
    if (Utf::Weight(name) > Limits::NAME) return XwPopupWindow::ShowPopupWindow(Text("NAME_TOO_LONG"));
    HttpMgr::HttpCmdWaitingRequest(ResetNameCS{.resetName = name});
}
void Self::OnRenamed(const ResetNameSC& reply) {
    if (reply.playerId != XwPlayer::Instance->GetId()) return;  // another player nearby
    const std::string& name = XwPlayer::Instance->m_name;
    m_accountName->SetText(name);
    Messenger::Broadcast(XwMacro::CST_UPDATE_PLAYER_DATA);
    XwSdkMgr::SubmitEvent("Rename", SdkFuncSubmitDataInfo::Create(name));
    if (m_input) m_input->CloseWindow();
    XwPopupWindow::ShowPopupWindow(Text("RENAME_SUCCEFUL"));
}

void Self::ModifyPortraitListen() {
    constexpr int PORTRAITS = 15;
    std::vector<int> numbers(PORTRAITS);
    std::iota(numbers.begin(), numbers.end(), 1);
    m_portraitNode->Fill<Object>("Windows/HeroPortrait", numbers, [](Object& row, int number) {
        row.SetId(number);
        XwCommon::ShowPortrait(row.Find("Portrait")->Get<KitSprite>(), std::to_string(number));
    });
    constexpr int FRAMES[] = {1, 2, 3, 4};
    m_frameNode->Fill<Object>("Windows/HeroFrame", FRAMES, [](Object& row, int frame) {
        row.SetId(frame);
        XwCommon::ShowPortrait(row.Find("Picture")->Get<KitSprite>(), XwPlayer::Instance->GetPortrait());
        XwCommon::ShowFrame(row.Find("Frame")->Get<KitSprite>(), frame);
    });
    SetActive(m_modifyPortraitPannel, true);
}
void Self::OnClickPortrait(int number) {
    SetActive(m_modifyPortraitPannel, false);
    m_portraitName = std::to_string(number);
    HttpMgr::HttpCmdWaitingRequest(ResetIconCS{.iconUrl = m_portraitName});
}
void Self::OnClickFrame(int frame) {
    SetActive(m_modifyPortraitPannel, false);
    m_frameUrl = frame;
    HttpMgr::HttpCmdWaitingRequest(ResetIconFrameCS{.iconFrame = m_frameUrl});
}
void Self::OnFrame() {
    XwPlayer::Instance->m_iconFrame = m_frameUrl;
    XwCommon::ShowFrame(m_playerFrame, m_frameUrl);
    Messenger::Broadcast(XwMacro::CST_UPDATE_PLAYER_DATA);
    XwPopupWindow::ShowPopupWindow(Text("MODIFY_PORTRAIT_SUCC"));
}
void Self::OnPortrait() { XwCommon::ShowPortrait(m_playerPortrait, m_portraitName); }

// ---- The settings

void Self::SettingListen() {
    m_musicBtn->SetValue(XwAppManager::m_musicSwitch == 0);
    m_soundBtn->SetValue(XwAppManager::m_soundSwitch == 0);
    m_musicRegulation->SetValueQuietly(XwAppManager::m_musicVolumeSize);
    m_soundRegulation->SetValueQuietly(XwAppManager::m_soundVolumeSize);
    for (const auto& rate : m_frames) rate->SetValue(rate->GetObject().GetId() == XwAppManager::m_frameRankNum);
    m_musicStyles[XwAppManager::IsNewMusic()]->SetValue(true);
    m_playerAmountSlider->SetValueQuietly(float(XwSceneDataMgr::playerDisplayCount) /
                                          XwAppManager::CST_MAX_PLAYER_AMOUNT);
    m_playerAmountLabel->SetText(std::to_string(XwSceneDataMgr::playerDisplayCount));
    m_guildSelect->SetValue(XwSceneDataMgr::Instance->m_alwaySeeGuild);
    m_shieldTransmitToggle->SetValue(!XwSceneDataMgr::Instance->m_isShowTransmitTips);
    m_activityPush->SetValue(XwAppManager::m_actPushNum != 0);
    m_routinePush->SetValue(XwAppManager::m_nolPushNum != 0);
}

void Self::MusicListen() {
    XwAppManager::m_musicSwitch = !m_musicBtn->GetValue();
    XwAppManager::StoreSettings();
    XwSoundMgr::SetMusicMute(XwAppManager::m_musicSwitch);
}
void Self::SoundListen() {
    XwAppManager::m_soundSwitch = !m_soundBtn->GetValue();
    XwAppManager::StoreSettings();
    XwSoundMgr::SetSoundMute(XwAppManager::m_soundSwitch);
}

void Self::MusicSide() {
    XwAppManager::m_musicVolumeSize = m_musicRegulation->GetValue();
    XwAppManager::StoreSettings();
    XwSoundMgr::SetMusicVolume(XwAppManager::m_musicVolumeSize);
}
void Self::SoundSide() {
    XwAppManager::m_soundVolumeSize = m_soundRegulation->GetValue();
    XwAppManager::StoreSettings();
    XwSoundMgr::SetSoundVolume(XwAppManager::m_soundVolumeSize);
}

void Self::OnFrames(int rate) {
    Time::SetTargetRate(rate);
    XwAppManager::m_frameRankNum = Time::GetTargetRate();
    XwAppManager::StoreSettings();
}

void Self::OnMusicStyle(Object& button) {
    const bool isNew = &button == &m_musicStyles[true]->GetObject();
    XwAppManager::m_musicStyle = isNew ? XwAppManager::NEW : XwAppManager::CLASSIC;
    XwAppManager::StoreSettings();
    Messenger::Broadcast(XwMacro::E_SCENE_SWITCH_BG_MUSIC, true, false);
}

void Self::PlayerAmountSlider() {
    const int amount = int(m_playerAmountSlider->GetValue() * XwAppManager::CST_MAX_PLAYER_AMOUNT);
    XwSceneDataMgr::playerDisplayCount = amount;
    m_playerAmountLabel->SetText(std::to_string(amount));
    Settings::SetInt(XwAppManager::CST_SHOW_PLAYER_AMOUNT_TAG, amount, Settings::EVERYWHERE);
}

void Self::OnPush() {
    XwAppManager::m_actPushNum = m_activityPush->GetValue();
    XwAppManager::m_nolPushNum = m_routinePush->GetValue();
    XwAppManager::StoreSettings();
}

UI_ROUTE(OPENUI_SETTINGS) { XwSystemSettingWindow::CreateSettingPanel(); }
UI_ROUTE(OPENUI_BUY_HERO) { XwSystemSettingWindow::CreateCharacterPanel(); }
UI_ROUTE(OPENUI_BUY_ZQ) { XwSystemSettingWindow::CreateMountPanel(); }
UI_ROUTE(OPENUI_BUY_XZ) { XwSystemSettingWindow::CreateBadgerPanel(); }
