// Records that aren't computed, but sent as they are stored with the player. Tests and the showcase change them with
// server.player.Get<GetVipInfoSC>().
#include "Activities.h"
#include "Router.h"
#include "balance_battle.h"
#include "daily_sign_in.h"
#include "mall_catalogue.h"
#include "scene_players.h"
#include "vip.h"

namespace {

template <class T>
void Show(Session& session) {
    session.Reply(session.player.Get<T>());
}

}  // namespace

SERVER_HANDLERS(ui) {
    router.On<VisiblePlayersCS>(Show<GetSceneVisiblePlayersSC>);
    router.On<BalanceBattleInfoCS>(Show<BalanceBattleInfoSC>);
    router.On<GetLoginCountCS>(Show<GetLoginCountSC>);
    router.On<GetVipInfoCS>(Show<GetVipInfoSC>);
    router.On<MallInfoCS>(Show<MallInfoSC>);

    router.OnNewDay([](Session& session, int) { session.Push(session.player.Get<MallInfoSC>()); });
    router.OnEnter([](Session& session) {
        session.Push(session.player.Get<VipAwardSC>());
        SendActivities(session);
    });
}
