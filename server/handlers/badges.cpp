// Badges and titles. Badges are won from bell-keepers, or earned by counts such as fights won. Players wear one badge
// and one title at a time.
#include "badges.h"

#include "Battles.h"
#include "Creatures.h"
#include "Days.h"
#include "Roof.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "Titles.h"
#include "World.h"
#include "badge_tables.h"
#include "personality_root.h"
#include "player_titles.h"
#include "title_tables.h"

namespace {

enum Condition { SPECIES = 1, FIGHTS_WON, BELL_KEEPER = 11, ROOF, DEEDS };

struct Badges {
    int worn = 0, title = TitleId::NEWCOMER;
    // Progress of each badge as last sent to the client; empty before the player has entered.
    std::vector<int> sentProgress;
    std::map<int, int64_t> ends;  // when temporary titles end, in seconds as in Days::Now()
    SAVED("badges", worn, title, ends)
};

const XwPersonalityInfo& Tables() { return GetTable<XwPersonalityInfo>("Personality"); }

int Measure(Player& player, const XwBadgeConditionInfo& condition) {
    const auto& wins = player.Get<Battles>().wins;
    int count = 0;
    switch (condition.m_unLockType) {
        case ROOF: return player.Get<Roof>().level;
        case BELL_KEEPER: return wins.contains(condition.m_unLockArges_2);
        case FIGHTS_WON:
            for (const auto& [npc, times] : wins) count += times;
            return count;
        case SPECIES: return int(GetKnownSpecies(player).size());
        case DEEDS: return CountDone(player, condition.m_unLockArges_2);
        default: return 0;
    }
}

RowPtr<XwBadgeConditionInfo> FindCondition(int id) {
    const auto& conditions = Tables().m_badgeConditonList;
    const auto condition = std::ranges::find(conditions, id, &XwBadgeConditionInfo::m_unLockId);
    return condition == conditions.end() ? nullptr : &*condition;
}

rec::List<BadgeInfo> Count(Player& player) {
    rec::List<BadgeInfo> badges;
    for (const XwBadgeInfo& badge : Tables().m_badgeInfoList) {
        const auto condition = FindCondition(badge.m_badgeUnlockId);
        if (!condition) continue;
        const int wanted = std::max(1, int(condition->m_unLockArges_1));
        badges.push_back({badge.m_badgeId, std::min(Measure(player, *condition), wanted), wanted});
    }
    return badges;
}

std::vector<int> GetProgress(const rec::List<BadgeInfo>& badges) {
    std::vector<int> progress;
    for (const BadgeInfo& badge : badges) progress.push_back(badge.progress);
    return progress;
}

void SendChanges(Session& session) {
    Badges& mine = session.player.Get<Badges>();
    if (mine.sentProgress.empty()) return;  // the player hasn't entered the game yet
    const rec::List<BadgeInfo> badges = Count(session.player);
    const auto isWon = [](const BadgeInfo& badge) { return badge.progress >= badge.needCount; };
    MeasureTask(session.player, TaskKind::BADGES, int(std::ranges::count_if(badges, isWon)));
    const std::vector<int> before = std::exchange(mine.sentProgress, GetProgress(badges));
    BadgeInfoSyncS changes{.badgeInfoSync = 1, .useBadgeId = mine.worn};
    for (size_t i = 0; i < badges.size(); ++i)
        if (mine.sentProgress[i] != before[i]) changes.badgeInfo.push_back(badges[i]);
    if (changes.badgeInfo.empty()) return;
    session.Push(changes);
    if (std::ranges::any_of(changes.badgeInfo, isWon)) StrengthenAll(session);
}

// A badge strengthens creatures permanently once earned, and some more while worn.
void AddBadges(Player& player, const Card& card, Strength::Sum& sum) {
    constexpr int EVERYBODY = 99;
    const auto add = [&](int additionId) {
        const auto& all = Tables().m_XwBadgeAdditionInfo;
        const auto addition = std::ranges::find(all, additionId, &XwBadgeAdditionInfo::m_additionId);
        if (addition == all.end()) return;
        const int pets[] = {addition->m_additionPet1, addition->m_additionPet2};
        if (std::ranges::count(pets, EVERYBODY) || std::ranges::count(pets, card.cardId))
            sum.Add(addition->m_additionType, addition->m_additionValue, false);
    };
    for (const BadgeInfo& badge : Count(player)) {
        const auto info = std::ranges::find(Tables().m_badgeInfoList, badge.badgeId, &XwBadgeInfo::m_badgeId);
        if (badge.progress >= badge.needCount) add(info->m_foreverAdditionId);
        if (badge.badgeId == player.Get<Badges>().worn) add(info->m_wearAdditionId);
    }
}
const Strength s_badges(&AddBadges);

TitleInfoSyncS CountTitles(Session& session) {
    Player& player = session.player;
    const Badges& mine = player.Get<Badges>();
    TitleInfoSyncS titles{.titleInfo = {{.titleId = TitleId::NEWCOMER}}};
    for (const XwTitleInfo& title : Tables().m_TitleList)
        if (const auto condition = FindCondition(title.m_titleUnlockCodition);
            condition && Measure(player, *condition) >= std::max(1, int(condition->m_unLockArges_1)))
            titles.titleInfo.push_back({.titleId = title.m_titleID});
    for (const auto& [title, end] : mine.ends) {
        constexpr int64_t HOUR = 3600;  // rounded up to hours: every change is pushed to the client
        const int64_t hours = (end - Days::Now() + HOUR - 1) / HOUR;
        if (hours > 0) titles.titleInfo.push_back({.titleId = title, .titleTimeLimit = hours * HOUR});
    }
    if (std::ranges::count(titles.titleInfo, mine.title, &TitleInfo::titleId)) titles.titleId = mine.title;
    return titles;
}

}  // namespace

void GiveTitle(Player& player, int titleId) {
    const auto title = std::ranges::find(Tables().m_TitleList, titleId, &XwTitleInfo::m_titleID);
    if (title != Tables().m_TitleList.end())
        player.Get<Badges>().ends[titleId] = Days::Now() + title->m_titlePrescription * Days::LENGTH;
}
int GetWornBadge(Player& player) { return player.Get<Badges>().worn; }

SERVER_HANDLERS(badges) {
    router.On<ChooseTitleIdCS>([](Session& session, const ChooseTitleIdCS& request) {
        const auto titles = CountTitles(session).titleInfo;
        if (request.titleId && !std::ranges::count(titles, request.titleId, &TitleInfo::titleId))
            return session.Error("还没人这么叫你。");
        session.player.Get<Badges>().title = request.titleId;
        session.Reply(request);
    });

    router.PushOnChange<TitleInfoSyncS>(&CountTitles);
    router.OnEnter([](Session& session) {
        Badges& mine = session.player.Get<Badges>();
        const rec::List<BadgeInfo> badges = Count(session.player);
        mine.sentProgress = GetProgress(badges);
        session.Push(BadgeInfoSyncS{.badgeInfo = badges, .useBadgeId = mine.worn});
    });
    router.AfterRequest(&SendChanges);
    router.On<ChooseBadgeIdCS>([](Session& session, const ChooseBadgeIdCS& request) {
        const auto badges = Count(session.player);
        const auto badge = std::ranges::find(badges, request.badgeId, &BadgeInfo::badgeId);
        if (badge == badges.end() || badge->progress < badge->needCount) return session.Error("这枚还不是你的。");
        session.player.Get<Badges>().worn = request.badgeId;
        StrengthenAll(session);
        session.Reply();
        session.Push(BadgeInfoSyncS{.badgeInfoSync = 1, .useBadgeId = request.badgeId});
        SendToArea(
            session, BadgeInfoSyncS::MESSAGE,
            BadgeInfoSyncS{.badgeInfoSync = 1, .useBadgeId = request.badgeId, .playerId = session.player.info.id});
    });
}
