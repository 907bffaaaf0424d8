#include "Chapters.h"

#include "Activities.h"
#include "Battles.h"
#include "Drops.h"
#include "NpcType.h"
#include "PlayerLevels.h"
#include "Privileges.h"
#include "Router.h"
#include "Tables.h"
#include "World.h"
#include "area_tables.h"
#include "masters.h"
#include "scene_root.h"

namespace {

struct ChapterProgress {
    std::map<int, int> stars;           // best result by NPC
    std::map<int, int> fought, bought;  // today, by NPC: wins and sweeps; refills bought
    std::map<int, int> chests;          // bit mask of the opened ones, by area
    std::vector<int> reached;           // areas
    int sweeps = 0;                     // today, in total
    SAVED("road", stars, fought, bought, chests, reached, sweeps)
};

const XwLocalSceneInfo& Scene() { return GetTable<XwLocalSceneInfo>("scene"); }
RowPtr<XwLocalNpc> FindNpc(int id) { return FindRow(Scene().m_NpcList, &XwLocalNpc::m_id, id); }
bool IsBeaten(Player& player, int person) { return player.Get<Battles>().wins.contains(person); }
int CountStars(Player& player, int person) {
    const auto& stars = player.Get<ChapterProgress>().stars;
    const auto kept = stars.find(person);
    return kept != stars.end() ? kept->second : IsBeaten(player, person) ? 3 : 0;  // beaten before stars were kept
}
int Count(const std::map<int, int>& counts, int id) {
    const auto count = counts.find(id);
    return count == counts.end() ? 0 : count->second;
}
int CountLeft(Player& player, const XwLocalNpc& person) {  // fights left today; negative: no limit
    const ChapterProgress& progress = player.Get<ChapterProgress>();
    const int daily = person.m_ChallengeTimesPerDay;
    return daily < 0
               ? -1
               : std::max(0, daily * (1 + Count(progress.bought, person.m_id)) - Count(progress.fought, person.m_id));
}

GetChaptersSC Describe(Session& session) {
    Player& player = session.player;
    ChapterProgress& progress = player.Get<ChapterProgress>();
    const int here = player.Get<World>().area;
    if (here && !player.Get<World>().isAway && !std::ranges::count(progress.reached, here))
        progress.reached.push_back(here);
    GetChaptersSC all;
    for (const XwLocalNpc& person : Scene().m_NpcList) {
        const bool isBeaten = IsBeaten(player, person.m_id);
        const bool isReached =
            person.m_type == NpcType::NpcType_Battle && std::ranges::count(progress.reached, person.m_areaId);
        if (isBeaten || isReached)
            all.levels.push_back({.id = person.m_id,
                                  .star = CountStars(player, person.m_id),
                                  .passed = isBeaten,
                                  .attackTimes = Count(progress.fought, person.m_id),
                                  .boughtTimes = Count(progress.bought, person.m_id)});
        if (person.m_type == NpcType::NpcType_Battle && (isBeaten || isReached) &&
            !std::ranges::count(all.chapters, person.m_areaId, &Chapter::id)) {
            const int taken = Count(progress.chests, person.m_areaId);
            all.chapters.push_back({.id = person.m_areaId,
                                    .receivedReward1 = bool(taken & 1),
                                    .receivedReward2 = bool(taken & 2),
                                    .receivedReward3 = bool(taken & 4)});
        }
    }
    return all;
}

// Adds a chest's contents to `reward`. Returns null, or the reason why the player can't open the chest.
const char* OpenChest(Session& session, int areaId, size_t place, rec::List<ItemMsg>& reward) {
    const auto area = FindRow(Scene().m_VNAreaInfoList, &XwLocalVNAreaInfo::m_id, areaId);
    const auto list =
        area ? FindRow(Scene().m_areaRewardList, &XwLocalVNAreaRewardInfo::m_areaRewardId, area->m_AreaRewardId)
             : nullptr;
    if (!list || place >= list->m_resetItemList.size()) return "这里没有箱子。";
    int stars = 0;
    for (const XwLocalNpc& person : Scene().m_NpcList)
        if (person.m_areaId == areaId && person.m_type == NpcType::NpcType_Battle)
            stars += CountStars(session.player, person.m_id);
    if (stars < list->m_resetItemList[place].m_needStars) return "星还差几颗。";
    int& taken = session.player.Get<ChapterProgress>().chests[areaId];
    if (taken & 1 << place) return "箱子空了。";
    taken |= 1 << place;
    AddItems(reward, RollDrop(session.server, list->m_resetItemList[place].m_rewardDropId));
    return nullptr;
}
// Also opens all other chests that the player has earned. The client shows received items one by one, which would take
// long if each chest were opened by a request of its own.
void OpenChests(Session& session, const ReceiveChapterRewardCS& request) {
    rec::List<ItemMsg> reward;
    if (const char* reason = OpenChest(session, request.chapterId, size_t(request.step) - 1, reward))
        return session.Error(reason);
    for (const XwLocalVNAreaInfo& area : Scene().m_VNAreaInfoList)
        for (const size_t place : {0, 1, 2}) OpenChest(session, area.m_id, place, reward);
    session.Give(reward);
    session.Reply(ReceiveChapterRewardSC());  // Give has sent the contents already
}

void Sweep(Session& session, const StartWipeCS& request) {
    constexpr int MAX_SWEEPS_AT_ONCE = 10;
    ChapterProgress& progress = session.player.Get<ChapterProgress>();
    const auto person = FindNpc(request.levelId);
    if (!person || person->m_type != NpcType::NpcType_Battle || !IsBeaten(session.player, request.levelId))
        return session.Error("先正经比一场。");
    const int sweepsLeft = GetPrivileges(session.player).m_wipeTimes - progress.sweeps;
    if (sweepsLeft < 1) return session.Error("今天路过够了，明天再来。");
    // Other clients ask for all fights that are left against this NPC, whatever the other limits are.
    const int times = std::min({request.n, MAX_SWEEPS_AT_ONCE, sweepsLeft});
    if (times < 1) return session.Error("一次跑不了这么多。");
    if (const int left = CountLeft(session.player, *person); left >= 0 && left < times)
        return session.Error("他今天比不动了。");
    RegenEnergy(session);
    if (!session.Pay({{Player::ACTION_POINTS, person->m_apCost}}, times)) return;
    progress.sweeps += times;
    progress.fought[person->m_id] += times;
    CountWin(session.server, session.player, {.kind = XwInstanceType::E_TYPE_NPC, .opponent = person->m_id}, times,
             person->m_areaId);
    StartWipeSC result;
    for (int i = 0; i < times; ++i) {
        constexpr int EXPERIENCE = 5;  // a third of what a real fight gives
        auto reward = RollDrop(session.server, person->m_dropListId);
        for (ItemMsg& item : reward)
            if (item.itemId == Player::EXPERIENCE) item.itemCount = EXPERIENCE;
        result.wipeResults.push_back({.reward = DoubleIfOn(reward, ActivityType::E_MORE_ON_THE_ROAD)});
        session.Give(result.wipeResults.back().reward, SHOWN_ELSEWHERE);
    }
    session.Reply(result);
}

void BuyMore(Session& session, const BuyLevelAttackTimesCS& request) {
    const auto person = FindNpc(request.levelId);
    if (!person || person->m_ChallengeTimesPerDay < 1) return session.Error("他随时都肯比。");
    int& bought = session.player.Get<ChapterProgress>().bought[request.levelId];
    const auto price = FindPrices(bought + 1);
    if (!price || bought >= GetPrivileges(session.player).m_vnHardNpcTimes)
        return session.Error("今天买不动了，明天再说。");
    if (!session.Pay(Player::CRYSTAL, price->m_hardNpcPrice)) return;
    ++bought;
    session.Reply();
}

}  // namespace

bool Chapters::MayFight(Player& player, const XwLocalNpc& person) {
    return person.m_type != NpcType::NpcType_Battle || !IsBeaten(player, person.m_id) || CountLeft(player, person) != 0;
}
void Chapters::RecordWin(Player& player, const XwLocalNpc& person, int stars) {
    ChapterProgress& progress = player.Get<ChapterProgress>();
    progress.stars[person.m_id] = std::max(progress.stars[person.m_id], stars);
    ++progress.fought[person.m_id];
}

SERVER_HANDLERS(chapters) {
    router.OnNewDay([](Session& session, int) {
        ChapterProgress& progress = session.player.Get<ChapterProgress>();
        progress.fought.clear();
        progress.bought.clear();
        progress.sweeps = 0;
    });
    router.PushOnChange<GetChaptersSC>([](Session& session) { return std::optional(Describe(session)); });
    router.On<ReceiveChapterRewardCS>(&OpenChests);
    router.On<BuyLevelAttackTimesCS>(&BuyMore);
    router.On<WipeInfoCS>([](Session& session) {
        session.Reply(WipeInfoSC{.wipeTimes = session.player.Get<ChapterProgress>().sweeps});
        session.Push(Describe(session));  // other clients add their last sweeps to it when they get this reply
    });
    router.On<StartWipeCS>(&Sweep);
}
