// Records that aren't computed, but sent as they are stored with the player. Tests and the showcase change them with
// server.player.Get<GetVipInfoSC>().
#include "Activities.h"
#include "Router.h"
#include "balance_battle.h"
#include "collection_titles_skins_badges.h"
#include "guild_membership.h"
#include "mall_catalogue.h"
#include "sign_in_online_gifts_notices.h"
#include "story_levels_sweeps.h"
#include "team_party.h"
#include "treasure_exploration.h"
#include "vip.h"

namespace {

template <class T>
void Show(Session& session) {
    session.Reply(session.player.Get<T>());
}
template <class T, class Request>
void ShowTo(Session& session, const Request&) {
    Show<T>(session);
}

}  // namespace

SERVER_HANDLERS(ui) {
    using enum ProtocolId;
    router.On(E_EGG_FRIEND_251028, Show<GetSceneVisiblePlayersSC>);
    router.On(E_JDLS_PVP_251124, Show<BalanceBattleInfoSC>);
    router.On(E_RECHARGE_REGN_MSG_6301, Show<GetLoginCountSC>);
    router.On(E_RECHARGE_Vip_MSG_7401, Show<GetVipInfoSC>);

    router.On(E_RECHARGE_SHOPDATE_MSG_7100, ShowTo<MallInfoSC, MallInfoCS>);

    router.OnNewDay(
        [](Session& session, int) { session.Push(E_RECHARGE_SHOPDATE_MSG_7100, session.player.Get<MallInfoSC>()); });
    router.OnEnter([](Session& session) {
        session.Push(E_SHOP_VIP_PACKAGE_6303, session.player.Get<VipAwardSC>());
        SendActivities(session);
    });
}
