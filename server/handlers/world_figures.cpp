// On the maps: the creature that follows the player, items to pick up, barriers, and the nap pavilions.
#include <optional>
#include <utility>

#include "Battles.h"
#include "Clock.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Drops.h"
#include "ProtocolId.h"
#include "Router.h"
#include "Tables.h"
#include "Tasks.h"
#include "World.h"
#include "areas.h"
#include "named_items.h"
#include "nap_pavilion_tables.h"
#include "nap_pavilions.h"
#include "scene_players.h"
#include "scene_root.h"
#include "tile_map.h"
#include "user_data_root.h"

namespace {

const XwLocalSceneInfo& Scene() { return GetTable<XwLocalSceneInfo>("scene"); }

// ---- Nap pavilions
struct Naps {
    int taken = 0;  // naps today
    int buff = 0;
    int64_t until = 0;  // end of the buff, milliseconds
    static constexpr int NAPS_PER_DAY = 3;
    SAVED("naps", taken, buff, until)
};

const auto& GetBuffs() { return GetTable<XwLocalUserData>("userData").m_petCenterRewardbuff->m_petCenterBuffList; }
int64_t GetLength(int buff) {  // milliseconds
    const auto row = FindRow(GetBuffs(), &XwPetCenterBuff::m_buffId, buff);
    return row ? int64_t(row->m_buffLastTime) * 60'000 : 0;
}

VorlCenterInfoSC DescribeNaps(const Naps& naps) {
    const int64_t left = naps.until - Clock::UnixMs();
    VorlCenterInfoSC info{.receiveNum = Naps::NAPS_PER_DAY - naps.taken};
    if (left > 0 && left <= GetLength(naps.buff))  // more is left only if the clock was set back
        info.buff = VorlCenterBuff{.buffId = naps.buff, .buffTime = int(left / 1000)};
    return info;
}

void WalkAlone(Session& session) {
    session.player.Get<World>().following = 0;
    const ChangeFollowingPetSC none{.playerId = session.player.info.id};
    session.Push(none);
    SendToArea(session, ChangeFollowingPetSC::MESSAGE, none);
}
const RemovalHook s_follower([](Session& session, const Card& gone) {
    if (gone.following) WalkAlone(session);
});

// A creature that has left the main team no longer follows the player.
void LeaveAtHome(Session& session) {
    if (!session.player.Get<World>().following) return;
    const std::vector<Card*> team = session.player.GetTeam();
    for (const Card& card : std::as_const(session.player).cards) {
        if (!card.following || std::ranges::count(team, card.id, &Card::id)) continue;
        Card& left = *session.player.FindCard(card.id);
        left.following = false;
        SendCard(session, left);
        return WalkAlone(session);
    }
}

}  // namespace

SERVER_HANDLERS(world_figures) {
    router.OnEnter([](Session& session) { session.Push(DescribeNaps(session.player.Get<Naps>())); });
    router.OnNewDay([](Session& session, int) {
        Naps& naps = session.player.Get<Naps>();
        naps.taken = 0;
        session.Push(DescribeNaps(naps));
    });

    // ---- The creature that follows the player
    router.AfterRequest(&LeaveAtHome);
    router.On<ChangeFollowingPetCS>([](Session& session, const ChangeFollowingPetCS& request) {
        const Card* card = session.player.FindCard(request.cardId);
        if (request.cardId && !card) return session.Error("它不在这儿。");
        GetCardsSC changed;
        for (Card& other : session.player.cards) {
            const bool follows = &other == card;
            if (std::exchange(other.following, follows) != follows) changed.cards.push_back(other);
        }
        const SpeciesId following = session.player.Get<World>().following = card ? card->cardId : SpeciesId();
        ReplyToArea(session, ChangeFollowingPetSC::MESSAGE,
                    ChangeFollowingPetSC{.playerId = session.player.info.id, .followingPetId = following});
        // Other clients repeat this request each time the creature window closes, and find the creature by its record.
        // SendCard would make some of their windows show it as new or just trained.
        if (!changed.cards.empty()) session.Push(ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108, changed);
    });

    // ---- Things on the map
    router.On<PickupItemCS>([](Session& session, const PickupItemCS& request) {
        World& world = session.player.Get<World>();
        const auto& places = GetMap(world.area).m_PickUpItemInfoList;
        const auto place = std::ranges::find(places, request.id, &PixelMapObjectInfo::m_id);
        if (place == places.end() || std::ranges::count(world.found, request.id))
            return session.Error("这儿什么也没有。");
        world.found.push_back(request.id);
        const ItemMsg item{.itemId = place->m_value, .itemCount = place->m_extValue};
        session.Give({item});
        session.Reply(PickupItemSC{.itemMsg = item});
    });
    router.On<UnlockBarrierCS>([](Session& session, const UnlockBarrierCS& request) {
        enum { BY_LEVEL = 1, BY_STORY };
        World& world = session.player.Get<World>();
        const auto& barriers = Scene().m_barrierInfoList;
        const auto barrier = std::ranges::find(barriers, request.barrierId, &XwLocalBarrierInfo::m_id);
        if (barrier == barriers.end() || barrier->m_areaId != world.area) return session.Error("这儿没什么挡着。");
        const int task = GetStory(session.player);
        if ((barrier->m_unlockType == BY_LEVEL && session.player.info.level < barrier->m_unlockParam) ||
            (barrier->m_unlockType == BY_STORY && task && task <= barrier->m_unlockParam))
            return session.Error("还搬不动。");
        if (!std::ranges::count(world.barriers, request.barrierId)) world.barriers.push_back(request.barrierId);
        session.Reply();
    });

    // ---- A nap: gives a buff for a while, or an item
    router.On<ReceiveVorlCenterRewardCS>([](Session& session) {
        enum { ITEMS = 1, BUFF };
        const ItemMsg DREAMT{.itemId = Named::BIG_JUICE, .itemCount = 1};
        Naps& naps = session.player.Get<Naps>();
        const VorlCenterInfoSC before = DescribeNaps(naps);
        if (before.receiveNum <= 0) return session.Error("今天睡够了。");
        if (before.buff && before.buff->buffTime > 0) return session.Error("上一觉还管用呢。");
        ++naps.taken;
        const auto& buffs = GetBuffs();
        RandomStream& dice = GetDice(session.server);
        ReceiveVorlCenterRewardSC reward{.rewardType = dice.Chance(0.3f) || buffs.empty() ? ITEMS : BUFF};
        if (reward.rewardType == ITEMS) {
            reward.items = {DREAMT};
            session.Give(reward.items, SHOWN_ELSEWHERE);
        } else {
            reward.buffId = naps.buff = buffs[size_t(dice.Range(0, int(buffs.size())))].m_buffId;
            naps.until = Clock::UnixMs() + GetLength(naps.buff);
        }
        const VorlCenterInfoSC info = DescribeNaps(naps);
        reward.receiveNum = info.receiveNum;
        session.Push(info);
        session.Reply(reward);
    });
}
