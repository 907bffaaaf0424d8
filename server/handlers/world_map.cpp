// The world map: legendary creatures that can still be met, and rewards for knowing all species of an area.
#include "Creatures.h"
#include "Drops.h"
#include "Router.h"
#include "Server.h"
#include "Tables.h"
#include "World.h"
#include "areas.h"
#include "incense_lures.h"
#include "named_creatures.h"
#include "pets_root.h"
#include "scene_root.h"

namespace {

SpeciesId SpeciesOf(int enemyId) {
    const auto& enemies = GetTable<XwLocalCharacterList>("pets").m_enemyList;
    const auto enemy = std::ranges::find(enemies, enemyId, &XwLocalEnemyInfo::m_id);
    return enemy == enemies.end() ? SpeciesId() : enemy->m_petId;
}
bool Has(const Player& player, SpeciesId species) {
    return std::ranges::count(player.cards, species, &Card::cardId) > 0;
}

std::vector<int> ListLegends() {
    std::vector<int> legends;
    for (const auto& wild : GetTable<XwLocalSceneInfo>("scene").m_AppearPetList)
        if (SpeciesOf(wild.m_id) == Named::BELLWHALE) legends.push_back(wild.m_id);
    return legends;
}

}  // namespace

std::vector<int> ListUnavailable(const Player& player) {
    return Has(player, Named::BELLWHALE) ? ListLegends() : std::vector<int>();
}

SERVER_HANDLERS(world_map) {
    router.PushOnChange<DisappearSC>(
        [](Session& session) { return std::optional(DisappearSC{.petIds = ListUnavailable(session.player)}); });
    router.On<CatchRemainCS>([](Session& session) {
        CatchRemainSC left;
        for (const int legend : ListLegends())
            left.infos.push_back({.petId = legend, .remain = !Has(session.player, Named::BELLWHALE)});
        session.Reply(left);
    });
    router.On<ReceiveAreaRewardCS>([](Session& session, const ReceiveAreaRewardCS& request) {
        const XwLocalSceneInfo& scene = GetTable<XwLocalSceneInfo>("scene");
        const auto area = std::ranges::find(scene.m_VNAreaInfoList, request.sceneId, &XwLocalVNAreaInfo::m_id);
        auto& rewarded = session.player.Get<World>().rewarded;
        if (area == scene.m_VNAreaInfoList.end() || !area->m_AtlasRewardId) return session.Error("这儿没有见面礼。");
        if (std::ranges::count(rewarded, request.sceneId)) return session.Error("收过了。");
        for (const auto& wild : scene.m_AppearPetList)
            if (wild.m_areaId == request.sceneId && !GetKnownSpecies(session.player).contains(SpeciesOf(wild.m_id)))
                return session.Error("还没认全呢。");
        rewarded.push_back(request.sceneId);
        session.Give(RollDrop(session.server, area->m_AtlasRewardId));
        session.Reply(ReceiveAreaRewardSC{.areaReceivedRewards = ListRewarded(session.player)});
    });
}

std::string ListRewarded(Player& player) {
    std::string ids;
    for (const int id : player.Get<World>().rewarded) ids += (ids.empty() ? "" : "_") + std::to_string(id);
    return ids;
}
