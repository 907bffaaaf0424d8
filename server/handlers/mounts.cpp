// Mounts: unlocked with items or by a creature that they like, and upgraded with items.
#include "mounts.h"

#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "World.h"
#include "mount_tables.h"
#include "personality_root.h"
#include "species_tables.h"

namespace {

const XwPersonalityInfo& Rules() { return GetTable<XwPersonalityInfo>("Personality"); }

Mount* Find(Session& session, int mountId) {
    return FindRow(session.player.Get<MountListSC>().mounts, &Mount::mountId, mountId);
}
RowPtr<XwMountInfo> FindInfo(int mountId) { return FindRow(Rules().m_MountList, &XwMountInfo::m_mountId, mountId); }
RowPtr<XwMountAttributeInfo> FindLevel(int id, int level) {
    for (const auto& row : Rules().m_mountAttributeList)
        if (row.m_attributeId == id && row.m_mountLevel == level) return &row;
    return nullptr;
}
// Each level of each mount strengthens all creatures.
const Strength s_mounts([](Player& player, const Card&, Strength::Sum& sum) {
    for (const Mount& mount : player.Get<MountListSC>().mounts)
        if (const auto info = FindInfo(mount.mountId))
            for (int level = 0; level <= mount.level; ++level)
                if (const auto row = FindLevel(info->m_mountAttributeId, level))
                    sum.Add(row->m_attributeType,
                            row->m_isFixation ? row->m_attributeValue : 1 + row->m_attributeValue / 100,
                            !row->m_isFixation);
});

// Whether the creature is of the family that the mount wants, and far enough developed.
bool MeetsCondition(const Card& card, const XwMountConditionInfo& condition) {
    const auto own = FindSpecies(card.cardId), least = FindSpecies(condition.m_petId);
    return own && least && own->m_serise == least->m_serise && own->m_petRank >= least->m_petRank &&
           card.level >= condition.m_petLevelRequire && card.quality >= condition.m_petQualityRequire &&
           (card.awakenAgain ||
            (card.awakenLevel >= condition.m_petAwakenRequire && card.star >= condition.m_petStarRequire));
}

// The mounts that the player can unlock now.
MountRedPointSC GetUnlockable(Session& session) {
    const Player& player = session.player;
    MountRedPointSC willing;
    for (const XwMountInfo& info : Rules().m_MountList) {
        const auto holds = [&](const auto& condition) {
            if (condition.m_unlockConditionId != info.m_mountCondition) return true;
            const bool isSeen =
                std::ranges::any_of(player.cards, [&](const Card& card) { return MeetsCondition(card, condition); });
            return (!condition.m_petId || isSeen) && player.CountItem(condition.m_itemId) >= condition.m_itemAmount;
        };
        if (!Find(session, info.m_mountId) && std::ranges::all_of(Rules().m_MountConditionList, holds))
            willing.mountId.push_back(info.m_mountId);
    }
    return willing;
}

void SendMounts(Session& session) { session.Push(session.player.Get<MountListSC>()); }

}  // namespace

SERVER_HANDLERS(mounts) {
    router.OnEnter(&SendMounts);
    router.PushOnChange<MountRedPointSC>(&GetUnlockable);
    router.On<MountListCS>([](Session& session) { session.Reply(session.player.Get<MountListSC>()); });
    router.On<MountCS>([](Session& session, const MountCS& request) {
        if (request.mountId && !Find(session, request.mountId)) return session.Error("它不认识你。");
        for (Mount& mount : session.player.Get<MountListSC>().mounts) mount.mounting = mount.mountId == request.mountId;
        SendMounts(session);
        ReplyToArea(session, MountSC::MESSAGE,
                    MountSC{.playerId = session.player.info.id, .mountingPetId = request.mountId});
    });
    router.On<MountUnlockCS>([](Session& session, const MountUnlockCS& request) {
        const auto info = FindInfo(request.mountId);
        if (!info || Find(session, request.mountId)) return session.Error("它已经跟着你了。");
        for (const auto& condition : Rules().m_MountConditionList) {
            if (condition.m_unlockConditionId != info->m_mountCondition) continue;
            const Card* card = session.player.FindCard(request.cardId);
            if (condition.m_petId && (!card || !MeetsCondition(*card, condition)))
                return session.Error("它还想再看看你的铃兽。");
            if (!session.Pay(condition.m_itemId, condition.m_itemAmount)) return;
        }
        session.player.Get<MountListSC>().mounts.push_back({.mountId = request.mountId});
        StrengthenAll(session);
        session.Reply(MountUnlockSC{.mountId = request.mountId});
        SendMounts(session);
    });
    router.On<MountUpgradeCS>([](Session& session, const MountUpgradeCS& request) {
        Mount* mount = Find(session, request.mountId);
        const auto info = FindInfo(request.mountId);
        const auto now = mount && info ? FindLevel(info->m_mountAttributeId, mount->level) : nullptr;
        const auto next = now ? FindLevel(info->m_mountAttributeId, mount->level + 1) : nullptr;
        if (!next) return session.Error("不能再长了。");
        if (!session.Pay({{now->m_Item1Id, now->m_Item1Amount},
                          {now->m_Item2Id, now->m_Item2Amount},
                          {now->m_Item3Id, now->m_Item3Amount}}))
            return;
        ++mount->level;
        StrengthenAll(session);
        session.Reply(MountUpgradeSC{.isUpdateState = now->m_stage != next->m_stage});
        SendMounts(session);
    });
}
