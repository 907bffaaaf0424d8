// The world and the main screen: chapters, lures, features that open, offers and events; and what a battle begins with.
#include "OnReply.h"
#include "PetHomeLandDataMgr.h"
#include "ProtocolId.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwCityMainUICtrl.h"
#include "XwFirstRechargeData.h"
#include "XwFlickerBtn.h"
#include "XwFunctionOpen.h"
#include "XwGetHeroData.h"
#include "XwGetTiredData.h"
#include "XwInscenseWin.h"
#include "XwInstanceDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwMysticalShopData.h"
#include "XwNoticeWindowData.h"
#include "XwQueryWindow.h"
#include "XwRealPvpDataMgr.h"
#include "XwSceneDataMgr.h"
#include "XwTeamDataMgr.h"
#include "beast_trial_catching_zone.h"
#include "feature_opening.h"
#include "home_land_login_boss.h"
#include "incense_lures.h"
#include "item_shops.h"
#include "player_account.h"
#include "realtime_pvp_fight.h"
#include "secret_gifts_theme_creatures_privileges.h"
#include "sign_in_online_gifts_notices.h"
#include "team_party.h"
#include "two_player_team_pvp.h"

namespace {

void TellFightersWhy(const std::string& content) {
    XwQueryWindow::ShowQueryWindow(Text("TIP"), content, Text("CONFIRM"), "", {}, {}, true);
}

void OnLure(const IncenseInfoSC& lure) {
    if (XwInscenseWin::instance) return;
    rec::List<GrassInfo> grass;
    for (const int id : lure.grassIds) grass.push_back({.grassId = id});
    XwInscenseWin::Create(grass);
}

void OnTravellingShop(const GetBlackMarketStateSC& shop) {
    if (shop.remaining < 1) return;
    XwMysticalShopData::GetMysticalRemainTime(shop.remaining);
    if (!XwBattleEntityManager::m_self && XwCityMainUICtrl::m_self)
        XwCityMainUICtrl::m_self->CountDownMysticalShopTime();
}

}  // namespace

// clang-format off
void XwAppManager::ListenWorld() {
    OnReplyFirst(ProtocolId::E_GET_CHAPTERS_1201, [](GetChaptersSC chapters) {
        XwInstanceDataMgr::m_pbChapterList = std::move(chapters);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_RECEIVE_CHAPTER_REWARD_1211, [](const ReceiveChapterRewardSC& reply) {
        XwItemDataMgr::Instance->UpdatePbItemList(reply.reward);
    });
    OnReplyFirst(ProtocolId::E_INSCENSE_INFO_1461, &OnLure);
    OnReplyFirst(ProtocolId::E_INSCENSE_DIS_APPEAR_1468, [](const DisappearSC& reply) {
        XwSceneDataMgr::UnCatchPetList = reply.petIds;
    });
    OnReplyFirst(ProtocolId::E_SAFARI_MYTHICAL_APPEAR_LIST_251210, [](const MythicalAppearSC& reply) {
        XwSceneDataMgr::MythicalAppearList = reply.enemyIdList;
    });
    OnReplyFirst(ProtocolId::E_HOMELAND_BOSS_INFO_5271, &PetHomeLandDataMgr::SetHomelandBossInfo, QUIET);
    OnReplyFirst(ProtocolId::E_TEAM_BE_INVITE_251019, [](const TeamHasInvitedSC& reply) {
        XwCityMainUICtrl::m_isHaveTeamInvite = reply.hasInvited;
        if (XwCityMainUICtrl::m_self) XwCityMainUICtrl::m_self->ShowTeamInviteFlag();
    });

    OnReplyFirst(ProtocolId::E_TEAM_INFO_251012, [](const TeamInfoSC& team) {
        XwTeamDataMgr::Instance->InitTeamData(team);
    }, QUIET);

    OnReplyFirst(ProtocolId::E_GET_MODULE_MSG_6701, [](const GetModuleInfoSC& info) {
        XwFunctionOpen::Instance->GetIsOpenParam(info);
    });
    OnReplyFirst(ProtocolId::E_OPEN_MODULE_MSG_6702, [](const OpenModuleSC& opened) {
        XwFunctionOpen::Instance->StartFunctionOpen(opened);
    });
    OnReplyFirst(ProtocolId::E_GET_TIRED_DATA_9102, [](const RecoverFatigueSC& reply) {
        XwGetTiredData::SetTiredRemainTime(reply.remainingRecoverTime);
    });

    OnReplyFirst(ProtocolId::E_MYSTICAL_SHOP_OPEN_MSG_1221, &OnTravellingShop);
    OnReplyFirst(ProtocolId::E_GET_NOIICE_MSG_6507, [](const OpenAdvertisementSC& reply) {
        XwNoticeWindowData::SetNoticeList(reply.adtList);
    });
    OnReplyFirst(ProtocolId::E_GETHERO_STATE_MSG_6508, [](const HeroGetStateSC& state) {
        XwGetHeroData::SetTime(state.playerGetTime, state.id);
    });
    OnReplyFirst(ProtocolId::E_FIRST_PAY_MSG_7108, [](const FristPayEventSC& event) {
        XwFirstRechargeData::Instance->SetFirstPay(event);
    });
    OnReplyFirst(ProtocolId::E_FLICKER_ACTIVITY_MSG_7110, [](const AccPaGetEventSC& event) {
        XwFlickerData::Instance->Set(event);
    });
    OnReplyFirst(ProtocolId::E_ACTIVITY_SWITCH_7140, [](ActSwitchSC switches) {
        XwLocalActivityDataMgr::Instance->m_activitySwitchInfo = std::move(switches);
    }, QUIET);
    OnReplyFirst(ProtocolId::E_FLICKER_ACTIVITY_THEME_7420, [] {});  // a refusal is told

    OnReplyFirst(ProtocolId::E_START_BATTLE_1202, [](const StartLevelSC& reply) {
        XwBattleDataMgr::m_battleRewardList = reply.reward;
    });
    OnReplyFirst(ProtocolId::E_REAL_PVP_GET_INFO_1911, [](PVPBattleSC info) {
        XwRealPvpDataMgr::Instance->m_infos = std::move(info);
    });
    OnReplyFirst(ProtocolId::E_BATTLE_ERROR_EXIT_22008, [](const FightError& error) { TellFightersWhy(error.content); });
    OnReplyFirst(ProtocolId::E_BATTLE_EXIT_251049, [](const FightAlterSC& alert) { TellFightersWhy(alert.content); });
}
// clang-format on
