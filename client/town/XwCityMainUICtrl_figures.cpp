// The main screen: the player's data, countdowns, and red dots.
#include "Engine.h"
#include "HttpMgr.h"
#include "JoystickCross.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "Texts.h"
#include "XwActiveRechargeData.h"
#include "XwAppManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCityLastChat.h"
#include "XwCityMainUICtrl.h"
#include "XwCommon.h"
#include "XwCountdown.h"
#include "XwFirstRechargeData.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGetTiredData.h"
#include "XwHeroesWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwMysticalShopData.h"
#include "XwNewFetterComingWindow.h"
#include "XwNoticesWindow.h"
#include "XwPlayer.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwServerTime.h"
#include "XwTaskCityShowPanel.h"
#include "XwTeamsData.h"
#include "XwUISystem.h"
#include "XwUIWindowMgr.h"
#include "XwUnasked.h"
#include "XwUserDataMgr.h"
#include "XwUtils.h"
#include "arena.h"
#include "friends.h"
#include "mines.h"
#include "named_places.h"
#include "stamina.h"

using Self = XwCityMainUICtrl;

void Self::Enabled() {
    UpdatePowerNumPve();
    UpdateTired();
    XwCityLastChat::Create();
    constexpr int NEWS_MIN_LEVEL = 5;
    if (XwPlayer::Instance->m_lv > NEWS_MIN_LEVEL && !XwActiveRechargeData::Instance->m_isShowActive &&
        !XwSceneDataMgr::IsCurScene(Named::LONG_STAIRS))
        XwUnasked::Open(XwUnasked::NEWS, &XwNoticesWindow::Create);
    CountDownMysticalShopTime();
    CountTiredTime();
    SetUiBySceneType();
    Show("RechargeBtn", !XwAppManager::IsApCheck() && XwFirstRechargeData::IsShowFirstBtn());
    ScheduleLayout();
}

void Self::LateUpdate() { XwUnasked::OpenNext(); }

void Self::Started() {
    HttpMgr::HttpCmdWaitingRequest(GetFriendListCS{});
    if (XwFunctionOpenDataMgr::IsLevelReachedById(int(OpenUIStyle::OPENUI_JMSH))) HttpMgr::HttpCmdRequest(GetMinesCS{});
    UpdatePlayerData();
    if (XwFunctionOpen::Instance->IsFunctionOpen(XwFunctionOpen::E_ARENA)) HttpMgr::HttpCmdRequest(ArenaInfoCS{});
    HttpMgr::HttpCmdWaitingRequest(GetLoginCountCS{});
    const auto& player = XwMainPlayerController::m_self;
    SetActive(JoystickCross::m_self, XwSceneDataMgr::Instance->GetIsJoystick() && !(player && player->IsTeamMember()));
    CheckAcitityBtns(XwLocalActivityDataMgr::Instance->m_activitySwitchInfo);
    XwTaskCityShowPanel::ShowTaskPanel();
    HttpMgr::HttpCmdWaitingRequest(GetActivityStateCS{});
}

// ---- Player data

void Self::UpdatePlayerData() {
    const XwPlayer& player = *XwPlayer::Instance;
    m_lvLabel->SetText(std::to_string(player.m_lv));
    m_nameLabel->SetText(player.m_name);
    m_vipLabel->SetText(std::to_string(player.GetVipLv()));
    XwCommon::ShowPortrait(m_portrait, player.GetPortrait());
    if (const auto frame = m_portrait->GetObject().GetParent()->Find("PortraitBtn"))
        XwCommon::ShowFrame(frame->Get<KitSprite>(), player.m_iconFrame);
    const int need = XwUserDataMgr::GetLvNeedExp(player.m_lv);
    const float share = need > 0 ? float(player.m_currExp) / float(need) : 0;
    m_palyerExpSprite->SetValue(share);
    m_playerExpLabel->SetText(std::to_string(int(share * 100)) + "%");
    Show("RankBtn", !XwAppManager::IsApCheck() && (player.m_lv >= XwUtils::ParseInt(Text("RANKING_OPEN_LV")) ||
                                                   XwFunctionOpen::IsLevelReached(XwFunctionOpen::E_System_RankList)));
}

void Self::UpdatePowerNumPve() {
    m_powerLabel->SetText(std::to_string(XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE)));
}

void Self::UpdateTired() {
    m_tiredLabel->SetText(std::to_string(XwPlayer::Instance->m_tired) + "/" +
                          std::to_string(XwUserDataMgr::GetMaxTired()));
    // The reply contains the recovered stamina and starts the countdown to the next point.
    if (XwPlayer::Instance->m_tired < XwUserDataMgr::GetMaxTired() && XwGetTiredData::Instance->m_tiredRemainTime <= 0)
        HttpMgr::HttpCmdRequest(RecoverFatigueCS{});
}

// ---- Clock and countdowns

Routine Self::BeiJingTimeRun() {
    for (;;) {
        const std::string time = XwServerTime::GetServerDateTime().ToString("yyyy.MM.dd  HH:mm:ss");
        m_beiJingTimeLab->SetText(Text("TIME_ZONE_TEXT", "", time));
        // anything may have changed
        ShowRedPoints();
        UpdatePowerNumPve();
        co_await RealSeconds(1);
    }
}

std::string Self::TimeLabel(float seconds) {
    const int whole = int(seconds);
    return Format("{0:D2}:{1:D2}", whole / 60 % 60, whole % 60);
}

void Self::CountTiredTime() {
    StopRoutine(&Self::CountDownTiredTime);
    if (XwGetTiredData::Instance->m_tiredRemainTime > 0) StartRoutine(&Self::CountDownTiredTime);
}

Routine Self::CountDownTiredTime() {
    while (XwPlayer::Instance->m_tired < XwUserDataMgr::GetMaxTired()) {
        const float left = XwGetTiredData::Instance->GetLeft();
        if (left <= 0) {
            HttpMgr::HttpCmdRequest(RecoverFatigueCS{}, true);
            break;
        }
        m_remainTiredLabel->SetText(TimeLabel(left));
        co_await NextFrame();
    }
    XwGetTiredData::Instance->m_tiredRemainTime = 0;
    m_remainTiredLabel->SetText("");
}

void Self::CountDownMysticalShopTime() {
    const bool open = XwMysticalShopData::GetLeft() > 0;
    Show("MysticalShopBtn", open);
    if (!open) return;
    Button("MysticalShopBtn")->GetBelow<XwCountdown>(true)->SetLeft(XwMysticalShopData::GetLeft());
    ScheduleLayout();
    StopRoutine(&Self::CountDownShopTime);
    StartRoutine(&Self::CountDownShopTime);
}

Routine Self::CountDownShopTime() {
    while (XwMysticalShopData::GetLeft() > 0) co_await NextFrame();
    Show("MysticalShopBtn", false);
    ScheduleLayout();
}

// ---- Invitations

void Self::ShowTeamInviteFlag() {
    constexpr float INVITATION_DELAY = 3;                     // seconds, since a team may withdraw the invitation
    SetActive(TmInviteBtn, XwInteractionDataMgr::IsAsked());  // at once, since a notice points to this button
    if (m_isHaveTeamInvite) Invoke(&Self::TeamInviteAppears, INVITATION_DELAY);
}
void Self::TeamInviteAppears() { SetActive(TmInviteBtn, m_isHaveTeamInvite || XwInteractionDataMgr::IsAsked()); }

// ---- Windows that open once nothing else is on the screen

void Self::UIWindowEmpty() {
    auto& bonds = XwCharacterDataMgr::Instance->m_newFetterComingList;
    if (!bonds.empty())
        XwUnasked::Open(XwUnasked::CREATURES,
                        Callback<>([found = std::exchange(bonds, {})] { XwNewFetterComingWindow::Create(found); }));
    if (std::exchange(XwCharacterDataMgr::m_staHaveNewSummonCharacter, false))
        XwUnasked::Open(XwUnasked::CREATURES, Callback<>([] {
                            if (!XwCharacterDataMgr::CheckIfCharacterCanSummon()) return;  // already summoned
                            XwQueryWindow::ShowQueryWindow(
                                Text("TIP"), Text("NEW_SUMMON_CHARACTER_TIP"), Text("NEW_SUMMON_CHARACTER_GO"),
                                Text("CANCEL"), Callback<>([] { XwHeroesWindow::CreateAndShowSummonWindow(); }), {});
                        }));
}

void Self::ActiveSurfingEff(bool active) { SetActive(m_surfingEff, active); }
