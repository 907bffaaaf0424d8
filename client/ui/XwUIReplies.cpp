// Replies that concern no single window: what they tell is kept for those that open later, and the red dots of the main
// screen follow.
#include "ActivityAward.h"
#include "Errands.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "TreasureHunt.h"
#include "UnionDataLogic.h"
#include "XwActivityMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwFetterDataMgr.h"
#include "XwJdlsWindow.h"
#include "XwLightTempleMgr.h"
#include "XwLocalActivityDataMgr.h"
#include "XwPlayer.h"
#include "XwRealPvpDataMgr.h"
#include "XwRechargeShopDataMgr.h"
#include "XwSceneDataMgr.h"
#include "XwSetRedPoint.h"
#include "XwShopMgr.h"
#include "XwTeamsData.h"
#include "XwUIResearch.h"
#include "XwUISystem.h"
#include "XwluckWheel.h"
#include "battle_pass.h"
#include "chat.h"
#include "dispatch_tasks.h"
#include "game_session.h"
#include "mail.h"

using enum RenPointStyle;

namespace {

constexpr int MAIL_UNLISTED = 8;
constexpr int NO_ACTIVITY = 888881;                          // a state that belongs to none
constexpr int ALL_DAY = 12, CLAIMS_LEFT = 14, REDRAWN = 13;  // types of activity
constexpr int WHEEL_WIN = 100;

XwUISystem& System() { return *XwUISystem::Instance; }

void AskQuietly(ProtocolId id) { HttpMgr::HttpCmdRequest(id, 0); }

void ShowVipGiftDot() {
    if (XwShopMgr::VipGiftIsGet()) XwSetRedPoint::ShowCityRedPoint(E_REDPOINT_VIPGIFT);
}

// A reward of an activity waits.
void ShowActivityDot(const ActivityState& state) {
    if (!state.isOpen || state.activityId == NO_ACTIVITY) return;
    const Activity* activity = XwLocalActivityDataMgr::Instance->GetActivity(state.activityId);
    if (!activity || activity->activityType == CLAIMS_LEFT) return;
    const bool counts =
        activity->activityType == ALL_DAY || activity->activityType == XwLocalActivityDataMgr::E_LOOP_CHARGING;
    const auto waits = [counts](int award) { return counts ? award >= 1 : award == 1; };
    if (std::ranges::none_of(state.awardState, waits)) return;
    if (activity->activityClass == 0) XwSetRedPoint::ShowCityRedPoint(E_REDPOINT_ACTIVITYING);
    if (activity->activityClass == 1) XwSetRedPoint::ShowCityRedPoint(E_REDPOINT_WEAR);
}

// The newest `most` of a list.
void Keep(std::vector<std::string>& lines, std::string line, size_t most) {
    if (lines.size() >= most) lines.erase(lines.begin());
    lines.push_back(std::move(line));
}

}  // namespace

class XwUIReplies : public Component {
    void Created() override {
        using enum ProtocolId;
        OnReply(E_GET_FORMATIONS_1501, &XwUIReplies::OnFormations);
        OnReply(E_FETTERS_MSG_1741, &XwUIReplies::OnBonds);
        OnReply(E_EGG_FRIEND_251028, &XwUIReplies::OnVisiblePlayers);
        OnReply(E_SEND_TASK_251144, &XwUIReplies::OnErrands);
        OnReply(E_TREASURE_MSG_252050, &XwUIReplies::OnTreasureHunt);

        OnReply(E_RECHARGE_MAILBOX_MSG_5101, &XwUIReplies::OnMails);
        OnReply(E_RECHARGE_MAILBOX_MSG_5106, &XwUIReplies::OnNewMail);
        OnReply(E_RECHARGE_REGN_MSG_6301, &XwUIReplies::OnSignIn);
        OnReply(E_RECHARGE_REGN_MSG_6302, &XwUIReplies::OnSignedIn);
        OnReply(E_DEVICE_POTENTIA_22004, &XwUIReplies::OnStudyDots);
        OnReply(E_PASS_MSG_252074, &XwUIReplies::OnPassDot);

        OnReply(E_RECHARGE_SHOPDATE_MSG_7100, &XwUIReplies::OnMall);
        OnReply(E_SHOP_VIP_PACKAGE_6303, &XwUIReplies::OnVipRewards);
        OnReply(E_RECHARGE_Vip_MSG_7401, &XwUIReplies::OnVip);
        OnReply(E_RECHARGE_ACTIVITYING_MSG_6502, &XwUIReplies::OnActivities);
        OnReply(E_RECHARGE_ACTIVITYING_MSG_6503, &XwUIReplies::OnActivityState);
        OnReply(E_RECHARGE_ACTIVITYING_MSG_6506, &XwUIReplies::OnActivityStates);
        OnReply(E_RECHARGE_ACTIVITYING_MSG_6505, &XwUIReplies::OnAwardTaken);
        OnReply(E_RECHARGE_RECHARGERANK_MSG_7160, &XwUIReplies::OnPointsSpent);
        OnReply(E_MARQUEE_CONTENT_MSG_5006, &XwUIReplies::OnNotices);
        OnReply(E_RECHARGE_LUCKWHEEL_MSG_7120, &XwUIReplies::OnWheel);
        OnReply(E_RECHARGE_RECHARGERANK_MSG_7156, &XwUIReplies::OnRechargeWheel);

        OnReply(E_RECHARGE_GUILD_MSG_9016, &XwUIReplies::OnGuildNotice);
        OnReply(E_RECHARGE_GUILD_MSG_9028, &XwUIReplies::OnGuildStudy);
        OnReply(E_UNION_SKILL_9049, &XwUIReplies::OnGuildSkill);
        OnReply(E_RECHARGE_ACTIVITY_MSG_1241, &XwUIReplies::OnRaid);
        OnReply(E_JDLS_PVP_251124, &XwUIReplies::OnBalanceBattle);
        OnReply(E_JDLS_PVP_251125, &XwUIReplies::OnBalanceNotice);
    }

    // ---- Creatures and the player

    void OnFormations(const GetFormationsSC& reply) {
        for (const Formation& formation : reply.formations) {
            const Formationtype type = Formationinfo::FromServer(formation.type);
            if (type == Formationtype::MAX) continue;
            XwTeamsData::SetFormation(type, formation.info);
            if (type == Formationtype::FORMATION_PVE) Messenger::Broadcast(XwMacro::CST_UPDATE_TEAM_FORMATION);
            if (type == Formationtype::FORMATION_PVP_GULIDWAR) DefendGuild(formation);
        }
    }
    // Who has never chosen a defender for the guild gets one, once a run.
    void DefendGuild(Formation formation) {
        const std::vector<CardPtr> able = XwTeamsData::GetCardsPVEWar();
        if (m_defended || formation.info != "0,0,0,0,0,0" || able.empty()) return;
        m_defended = true;
        formation.info = std::to_string(able[0]->id) + ",0,0,0,0,0";
        HttpMgr::HttpCmdRequest(ProtocolId::E_UPDATE_FORMATION_1502, UpdateFormationCS{.formations = {formation}});
    }

    void OnBonds(const GroupsInfoSC& reply) { XwFetterDataMgr::UpdateFetters(reply.groups); }

    void OnVisiblePlayers(const GetSceneVisiblePlayersSC& reply) {
        XwSceneDataMgr::Instance->m_alwaySeeGuild = reply.alwaySeeGuild;
    }

    void OnErrands(const requestSendTaskInfoSC& reply) {
        auto& away = Errands::Instance->m_sendCards;
        away.clear();
        for (const SendTaskInfo& errand : reply.sendTaskInfos)
            for (const Card& card : errand.cards) away.insert(card.id);
    }

    void OnTreasureHunt(const GetTreasureInfoSC& reply) {
        TreasureHunt::Instance->m_treasureInfoData = reply.info ? *reply.info : TreasureInfo();
    }

    // ---- Red dots

    void OnMails(const GetMailSC& reply) {
        if (!std::exchange(System().m_isRedTip, false)) return;
        for (const MailMsg& mail : reply.mailList)
            if (mail.mailType != MAIL_UNLISTED) return XwSetRedPoint::ShowCityRedPoint(E_REDPOINT_MAILBOX);
    }
    void OnNewMail(const NewMailSC& reply) {
        if (reply.mail && reply.mail->mailType != MAIL_UNLISTED) XwSetRedPoint::ShowCityRedPoint(E_REDPOINT_MAILBOX);
    }
    void OnSignIn(const GetLoginCountSC& reply) {
        XwLocalActivityDataMgr::Instance->m_signIn = reply;
        if (reply.getState == 0) XwSetRedPoint::ShowCityRedPoint(E_REDPOINT_WEAR);
    }
    void OnSignedIn(const GetLoginAwardSC& reply) {
        XwLocalActivityDataMgr::Instance->m_signIn.getState = reply.getState;
    }
    void OnStudyDots(const CommonRedPointSC& reply) {
        for (const int type : reply.typeList) {
            if (type == 1) XwUIResearch::Waiting::Instance->m_talents = true;
            else if (type == 3) XwUIResearch::Waiting::Instance->m_equipment = true;
            else continue;
            XwSetRedPoint::ShowCityRedPoint(E_REDPOINT_CITYPLAYER);
        }
    }
    void OnPassDot(const BattlePassRedPointSC& reply) {
        Messenger::Broadcast(XwMacro::CAST_SHOW_QUARTERLY_RED, reply.show);
    }

    // ---- Mall, VIP and activities

    void OnMall(MallInfoSC reply) {
        using enum ProtocolId;
        AskQuietly(E_EGG_FRIEND_251028);
        AskQuietly(E_GULID_WAR_251110);
        XwUISystem::SetResp(6);
        for (const ProtocolId id :
             {E_JDLS_PVP_251124, E_SEND_TASK_251144, E_TREASURE_MSG_252050, E_PASS_MSG_252074, E_CRYSTAL_MSG_9601})
            AskQuietly(id);

        auto& summons = XwUISystem::Mgr<XwLightTempleMgr>();
        summons.m_prices = std::move(reply.expendList);
        summons.m_ShowItemListModel = std::move(reply.showItemList);
        XwUISystem::Mgr<XwShopMgr>().SetMall(std::move(reply));
        ShowVipGiftDot();
    }

    void OnVipRewards(const VipAwardSC& reply) {
        for (const VipReward& reward : reply.vipReward)
            if (reward.state == 0 && reward.vipId <= XwPlayer::Instance->GetVipLv())
                XwSetRedPoint::ShowCityRedPoint(E_REDPOINT_ACTIVITYING);
    }

    void OnVip() { ShowVipGiftDot(); }  // the player's record has heard it before

    void OnActivities(const GetActivityListSC& reply) {
        XwLocalActivityDataMgr::Instance->SetActivityListData(reply);
        XwUISystem::SetResp(3);
    }

    void OnActivityState(const UpdateActivityStateSC& reply) {
        if (!reply.activityState) return;
        const ActivityState& state = *reply.activityState;
        auto& known = XwLocalActivityDataMgr::Instance->m_activityStateDatas.activityState;
        std::erase_if(known, [&](const ActivityState& old) { return old.activityId == state.activityId; });
        known.push_back(state);
        ShowActivityDot(state);
        const auto& all = XwLocalActivityDataMgr::Instance->m_activityListData.activityList;
        if (state.isOpen && std::ranges::count(all, REDRAWN, &Activity::activityType))
            Messenger::Broadcast(XwMacro::E_ACTIVE_UPDATE_STATE, REDRAWN);
    }

    void OnActivityStates(const GetActivityStateSC& reply) {
        XwLocalActivityDataMgr::Instance->m_activityStateDatas = reply;
        for (const ActivityState& state : reply.activityState) ShowActivityDot(state);
    }

    template <class F>
    void ChangeAwarded(F change) {
        const auto [id, award] = std::exchange(XwLocalActivityDataMgr::Instance->m_askedAward, {});
        const Activity* activity = XwLocalActivityDataMgr::Instance->GetActivity(id);
        for (ActivityState& state : XwLocalActivityDataMgr::Instance->m_activityStateDatas.activityState)
            if (activity && state.activityId == id) change(*activity, state, award);
    }
    void OnAwardTaken() { ChangeAwarded(&ActivityAward::Take); }
    void OnPointsSpent(const IntegrationExchangeSC& reply) {
        ChangeAwarded([&](const Activity&, ActivityState& state, int award) {
            if (award >= int(state.hasaAwardTimes.size())) state.hasaAwardTimes.resize(size_t(award) + 1);
            ++state.hasaAwardTimes[size_t(award)];
            state.ext = reply.integration;
        });
    }

    // "name,what he won"
    void OnNotices(const GetNoticeSC& reply) {
        for (const NoticeMsg& notice : reply.noticeMsgs) {
            if (notice.msgType != WHEEL_WIN || notice.msg.empty()) continue;
            const size_t comma = notice.msg.find(',');
            const std::string name = notice.msg.substr(0, comma);
            const std::string rest = comma == std::string::npos ? "" : notice.msg.substr(comma + 1);
            const std::string line = "[89FC75]" + name + "[-]" + rest.substr(0, rest.find(','));
            const bool mine = name == XwPlayer::Instance->m_name && System().IsOpen("XwluckWheel");
            if (mine) Keep(XwluckWheel::News::Instance->m_ownMesg, line, 10);
            else Keep(XwluckWheel::News::Instance->m_WheelMesg, line, 27);
        }
    }
    void OnWheel(const TurntableInfoSC& reply) { XwluckWheel::News::Instance->m_TurntableInfoSC = reply; }
    void OnRechargeWheel(const RebatingRotaryTableSC& reply) { XwRechargeShopDataMgr::SetRechargeData(reply); }

    // ---- Guild and fights

    void OnGuildNotice(const AllianceNoticeSC& reply) {
        if (reply.noticeType == 1 && UnionDataLogic::Instance->m_AllianceInfo.postion >= 1)
            XwSetRedPoint::ShowCityRedPoint(E_REDPOINT_GUILD);
        if (reply.noticeType == 2) UnionDataLogic::Instance->m_AllianceInfo.allianceId = reply.targetId;
    }
    void OnGuildStudy(const AllianceResearchInfoSC& reply) {
        UnionDataLogic::Instance->m_AllianceResearchInfoSC = reply;
    }
    void OnGuildSkill() {
        UnionDataLogic::Instance->m_unionSkillRed = true;
        Messenger::Broadcast(XwMacro::CAST_GUILD_SKILL_RED, true);
        Messenger::Broadcast(XwMacro::Msg_Update_RedPoint);
    }

    void OnRaid(const GetQuadrelRaidInfoSC& reply) { XwUISystem::Mgr<XwActivityMgr>().m_DragonDate1 = reply; }

    void OnBalanceBattle(const BalanceBattleInfoSC& reply) {
        XwRealPvpDataMgr::Instance->m_jdlsData = reply.info ? *reply.info : BalanceBattleInfo();
        if (std::exchange(m_openBalanceBattle, false)) XwJdlsWindow::CreatWindow();
    }
    void OnBalanceNotice() {
        m_openBalanceBattle = true;
        HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_JDLS_PVP_251124, 0);
    }

    bool m_defended = false, m_openBalanceBattle = false;

    XW_TEMPLATE(XwUIReplies, Component)
};
XW_COMPONENT(XwUIReplies)
