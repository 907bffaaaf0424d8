// What guild members do together: lanterns, the tree, the guild task, sciences, notes, skills, donated creatures,
// guardians and the shop.
#include "BonusType.h"
#include "Bots.h"
#include "CreatureRemoval.h"
#include "Days.h"
#include "Drops.h"
#include "Guilds.h"
#include "Letters.h"
#include "PendingPushes.h"
#include "Privileges.h"
#include "ProtocolId.h"
#include "RedPointKind.h"
#include "RedPoints.h"
#include "Router.h"
#include "Server.h"
#include "Shops.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "elf_center_root.h"
#include "guild_guardians.h"
#include "guild_prayer.h"
#include "guild_science.h"
#include "guild_shop.h"
#include "guild_skills.h"
#include "guild_tree.h"
#include "named_currencies.h"
#include "named_items.h"
#include "send_task_root.h"
#include "species_tables.h"
#include "task_tables.h"

namespace {

using enum ProtocolId;

const XwElfCenterInfo& Center() { return GetTable<XwElfCenterInfo>("ElfCenter"); }
const XwSendInfo& Sendings() { return GetTable<XwSendInfo>("SendTask"); }
RowPtr<XwLocalCharacterInfo> SpeciesOf(Player& player, CreatureId id) {
    const Card* card = player.FindCard(id);
    return card ? FindSpecies(card->cardId) : nullptr;
}
bool IsOf(const XwLocalCharacterInfo& species, const auto& elements) {
    return std::ranges::count(elements, species.m_elementType1) || std::ranges::count(elements, species.m_elementType2);
}

const BusyCheck s_guard(
    "它在行会大院的木架子上看门，先换它下来。",
    [](Session& session, CreatureId creature) { return session.player.Get<GuildDay>().guardian == creature; },
    [](Session& session, CreatureId) { session.player.Get<GuildDay>().guardian = 0; });

// ---- Lanterns
constexpr int LANTERNS_PER_DAY = 3;

AllianceBlessOnceSC Lanterns(Server& server, Player& player, const Guild& guild) {
    AllianceBlessOnceSC reply{.allianceInfoSC = Describe(server, guild),
                              .allianceBlessNumPerson = LANTERNS_PER_DAY - Today(player).lanterns};
    for (const auto& reward : Center().m_guildBuildingRewardData)
        reply.allianceBlessAward.push_back(
            {.awardId = reward.m_rewardId,
             .isGetAward = std::ranges::count(Today(player).baskets, reward.m_rewardId) > 0});
    return reply;
}
void SendLanterns(Session& session) {
    if (const Guild* guild = FindGuild(session.server, session.player.info.id))
        session.Push(AllianceBlessInfoCS::MESSAGE, Lanterns(session.server, session.player, *guild));
}
void LightOne(Session& session, const AllianceBlessOnceCS& request) {
    Guild* guild = EditGuildOf(session);
    if (!guild) return;
    const auto& kinds = Center().m_guildBuildingData;
    GuildDay& today = Today(session.player);
    if (request.type < 1 || request.type > int(kinds.size())) return session.Error("没有这种灯。");
    if (today.lanterns >= LANTERNS_PER_DAY) return session.Error("今天点够了，明天还有天黑。");
    const auto& kind = kinds[size_t(request.type) - 1];
    if (!session.Pay(kind.m_costItemId, kind.m_itemNum)) return;
    ++today.lanterns;
    ++guild->lanterns;
    guild->active += kind.m_guildActive;
    session.Give({{.itemId = Named::JAM, .itemCount = kind.m_guildTrickValue}}, SHOWN_ELSEWHERE);
    guild->Earn(session, kind.m_guildContribution, "点了一盏灯", kind.m_guildExp);
    session.Reply(Lanterns(session.server, session.player, *guild));
    for (const Guild::Member& member : guild->members)  // the lantern counts for all members' baskets
        if (Player* other = session.server.FindPlayer(member.id);
            other && other != &session.player && other->IsOnline())
            other->Get<PendingPushes>().tell.insert(&SendLanterns);
}
bool IsFull(const Guild& guild, const XwGuildBuildingRewardData& basket) {
    return guild.lanterns >= basket.m_buildingTime;
}
const RedPoint s_basket(WAITS_BASKET, [](Session& session) {
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    return guild && std::ranges::any_of(Center().m_guildBuildingRewardData, [&](const auto& basket) {
               return IsFull(*guild, basket) && !std::ranges::count(Today(session.player).baskets, basket.m_rewardId);
           });
});
void TakeBasket(Session& session, const AllianceBlessGetAwardCS& request) {
    Guild* guild = EditGuildOf(session);
    const auto reward =
        FindRow(Center().m_guildBuildingRewardData, &XwGuildBuildingRewardData::m_rewardId, request.awardId);
    auto& taken = Today(session.player).baskets;
    if (!guild) return;
    if (!reward || !IsFull(*guild, *reward)) return session.Error("院里还不够亮。");
    if (std::ranges::count(taken, request.awardId)) return session.Error("这篮拿过了。");
    taken.push_back(request.awardId);
    session.Give(RollDrop(session.server, reward->m_buildingReward));
    const AllianceBlessOnceSC now = Lanterns(session.server, session.player, *guild);
    session.Reply(
        AllianceBlessGetAwardSC{.allianceInfoSC = now.allianceInfoSC, .allianceBlessAward = now.allianceBlessAward});
}

// ---- The tree
enum Stage { GROWS = 1, FLOWERS, RIPE };
// How long each stage lasts, in ms. A ripe tree waits for the first member who picks; then the others have an hour.
constexpr int64_t STAGE_DURATIONS[] = {0, 30 * 60'000, 20 * 60'000, 60 * 60'000};

const XwGuildScienceData& TreeRow(const Guild& guild) {
    const XwGuildScienceData& manure = GetScience(&guild, GuildScience::MANURE);
    return manure.m_scienceLv ? manure : Center().m_GuildScienceList.front();
}
bool IsResting(const Guild& guild) {  // no more growth before midnight
    return guild.treeStage != RIPE && guild.ripenedToday >= TreeRow(guild).m_fruitTreeMatureFrequency;
}
void ResetTree(Guild& guild, int64_t since) {
    guild.treeStage = GROWS;
    guild.treeSince = since;
    guild.fruit = 0;
    guild.pickers.clear();
}
void Grow(Guild& guild) {
    const int64_t now = Clock::UnixMs();
    guild.treeSince = std::min(guild.treeSince, now);  // the clock may have been set back
    if (guild.treeStage != RIPE && (!guild.treeSince || IsResting(guild))) guild.treeSince = now;
    while (guild.treeSince && !IsResting(guild) && now - guild.treeSince >= STAGE_DURATIONS[guild.treeStage]) {
        const int64_t since = guild.treeSince + STAGE_DURATIONS[guild.treeStage];
        if (guild.treeStage == RIPE) ResetTree(guild, since);
        else if (guild.treeSince = since; ++guild.treeStage == RIPE) {
            guild.treeSince = 0;
            guild.fruit = TreeRow(guild).m_fruitTreeNumber;
            ++guild.ripenedToday;
        }
    }
}
// Whether Grow would change the tree. After a rest, the tree grows from the last call of Grow on, so that has to be
// repeated meanwhile, but not with every request.
bool IsGrowthDue(const Guild& guild) {
    constexpr int64_t MINUTE = 60'000;
    const int64_t passed = Clock::UnixMs() - guild.treeSince;
    const bool waitsForPicker = guild.treeStage == RIPE && !guild.treeSince;
    return !waitsForPicker && (passed < 0 || passed >= (IsResting(guild) ? MINUTE : STAGE_DURATIONS[guild.treeStage]));
}
bool HasPicked(const Guild& guild, PlayerId who) { return std::ranges::count(guild.pickers, who) > 0; }
PlayerAllianceTreeInfoSC Tree(Session& session, Guild& guild) {
    Grow(guild);
    const GuildDay& today = Today(session.player);
    return {.maturityNum = guild.ripenedToday,
            .curTreeStatus = guild.treeStage,
            .goldBuyTimes = today.watered,
            .diamondBuyTimes = today.fed,
            .pickedTimes = guild.fruit,
            .nextStageTime = IsResting(guild)  ? Days::SecondsToMidnight() * 1000LL
                             : guild.treeSince ? STAGE_DURATIONS[guild.treeStage] - (Clock::UnixMs() - guild.treeSince)
                                               : 0,
            .treeLevel = TreeRow(guild).m_scienceLv,
            .curhasPicked = HasPicked(guild, session.player.info.id)};
}
void CareForTree(Session& session, const AllianceWateringCS& request) {
    Guild* guild = EditGuildOf(session);
    if (!guild) return;
    const XwFruitTreeData& care = Center().m_FruitTreeList.back();
    GuildDay& today = Today(session.player);
    enum { WATER = 1, FERTILIZE };
    const bool water = request.useType == WATER;
    int& done = water ? today.watered : today.fed;
    Grow(*guild);
    if (guild->treeStage == RIPE) return session.Error("它熟了，不用管。");
    if (IsResting(*guild)) return session.Error("它今天结够了，让它歇歇。");
    if (done >= (water ? care.m_waterNumer : care.m_fertilizerNumber)) return session.Error("今天够了。");
    if (!session.Pay(water ? care.m_waterPropId : care.m_fertilizerPropId,
                     water ? care.m_waterPropNumber : care.m_fertilizerPropNumber))
        return;
    ++done;
    guild->treeSince -= 60'000LL * (water ? care.m_waterReduceTime : care.m_fertilizerReduceTime);
    guild->Earn(session, water ? care.m_waterContribution : care.m_fertilizerFertilizer,
                water ? "给树浇了水" : "给树施了肥");
    session.Reply();
}
const RedPoint s_tree(WAITS_TREE, [](Session& session) {
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    if (guild && IsGrowthDue(*guild)) Grow(*EditGuild(session.server, session.player.info.id));
    return guild && guild->treeStage == RIPE && guild->fruit > 0 && !HasPicked(*guild, session.player.info.id);
});
void Pick(Session& session) {
    Guild* guild = EditGuildOf(session);
    if (!guild) return;
    Grow(*guild);
    if (guild->treeStage != RIPE || guild->fruit < 1) return session.Error("树上没有了。");
    if (HasPicked(*guild, session.player.info.id)) return session.Error("你摘过了，留给别人。");
    guild->pickers.push_back(session.player.info.id);
    --guild->fruit;
    const bool isWanted = std::ranges::any_of(guild->members, [&](const Guild::Member& member) {
        return session.server.FindPlayer(member.id) && !HasPicked(*guild, member.id);
    });
    if (!guild->treeSince) guild->treeSince = Clock::UnixMs();
    if (guild->fruit < 1 || !isWanted) ResetTree(*guild, Clock::UnixMs());  // bots take the rest
    constexpr int FRUIT[] = {Named::MULBERRY, Named::KUMQUAT, Named::SNOWBERRY, Named::GREEN_APRICOT};
    session.Give({{.itemId = FRUIT[GetDice(session.server).Range(0, 4)], .itemCount = 1}});
    guild->AddToLog(session.player.info.name, "摘了一颗果子");
    session.Reply();
}

// ---- The guild task: members bring creatures of a species, or win fights. The day after it is done, a new one begins.
RowPtr<XwLocalTaskInfo> TaskRow(int id) {
    return FindRow(GetTable<XwLocalQuestCntx>("allQuest").m_taskList, &XwLocalTaskInfo::questId, id);
}
int GetNextErrand(int before) {  // 0 returns the first one
    constexpr int OF_GUILDS = 5;
    int first = 0;
    bool isNext = false;
    for (const XwLocalTaskInfo& row : GetTable<XwLocalQuestCntx>("allQuest").m_taskList) {
        if (row.questType != OF_GUILDS) continue;
        if (isNext) return row.questId;
        if (!first) first = row.questId;
        isNext = row.questId == before;
    }
    return first;
}
GetAllianceTaskInfoSC Begin(int errand) {
    const auto row = TaskRow(errand);
    if (!row) return {};
    return {.id = row->questId, .taskId = row->questId, .target = row->conditionArgsNum};
}
GetAllianceTaskInfoSC TaskOf(const Guild& guild) {  // new guilds have the first one
    return guild.task.taskId ? guild.task : Begin(GetNextErrand(0));
}
void AdvanceErrand(Server& server, Guild& guild, const XwLocalTaskInfo& row, PlayerId who, int count,
                   const std::string& what, int64_t day = Days::Today()) {
    GetAllianceTaskInfoSC& task = guild.task = TaskOf(guild);
    task.progress = std::min(task.target, task.progress + count);
    AllianceTaskLog line{.playerId = who, .logTime = Clock::UnixMs() / 1000 - (Days::Today() - day) * Days::LENGTH};
    line.content = NameOf(server, who) + what;
    task.log.push_back(line);
    if (task.progress < task.target) return;
    for (const Guild::Member& member : guild.members)
        if (Player* player = server.FindPlayer(member.id))
            SendMail(server, *player, "院里的差事做完了", "大家都出了力，人人有份。", RollDrop(server, row.questDrop));
}
// Replaces guild tasks that are done, and adds what bots do for the others: each wins some fights every other day or
// so. They bring creatures less often, since those tasks are smaller.
void ChangeErrands(Server& server, int days) {
    constexpr int A_CREATURE = 1, SOME_FIGHTS = 3;
    constexpr int DAYS_FOR_A_CREATURE = 6, DAYS_FOR_FIGHTS = 2;
    for (Guild& guild : EditGuilds(server)) {
        GetAllianceTaskInfoSC& task = guild.task = TaskOf(guild);
        if (task.progress >= task.target) task = Begin(GetNextErrand(task.taskId));
        const auto row = TaskRow(task.taskId);
        const bool isBringing = row && row->conditionArgs;
        ForEachBot(guild, days, [&](PlayerId who, int64_t day) {
            if (!row || task.progress >= task.target ||
                SeededRandom(who, day, row->questId, isBringing ? DAYS_FOR_A_CREATURE : DAYS_FOR_FIGHTS))
                return;
            AdvanceErrand(server, guild, *row, who, isBringing ? A_CREATURE : SOME_FIGHTS,
                          isBringing ? "送来1只" : "打赢了几场", day);
        });
    }
}
std::optional<GetAllianceTaskInfoSC> DescribeTask(Session& session) {
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    if (!guild) return {};
    GetAllianceTaskInfoSC task = TaskOf(*guild);
    for (AllianceTaskLog& line : task.log) line.content += "\n";  // clients show them one after the other
    return task;
}
void BringCreatures(Session& session, const SubmitAllianceTaskCS& request) {
    Guild* guild = EditGuildOf(session);
    if (!guild) return;
    const GetAllianceTaskInfoSC task = TaskOf(*guild);
    const auto row = TaskRow(task.taskId);
    if (!row || !row->conditionArgs || task.progress >= task.target) return session.Error("这件做完了。");
    const std::set<CreatureId> given(request.usingIds.begin(), request.usingIds.end());
    for (const CreatureId id : given) {
        const auto species = SpeciesOf(session.player, id);
        if (!species || species->m_id != row->conditionArgs) return session.Error("这次要的不是它。");
    }
    const int brought = int(given.size());
    if (!RemoveCreatures(session, {given.begin(), given.end()})) return;
    guild->Earn(session, brought * row->contribution, "送来了铃兽");
    CountTask(session.player, TaskKind::GIVE_GUILD, 0, brought);
    AdvanceErrand(session.server, *guild, *row, session.player.info.id, brought,
                  "送来" + std::to_string(brought) + "只");
    session.Reply(SubmitAllianceTaskSC{});
}

// ---- Sciences and notes
int GetFirstLevel(const XwGuildSUnlockData& science) { return science.iconPosX == 1; }  // 1 in the top row, else 0
AllianceTecInfoSC Sciences(const Guild& guild) {
    AllianceTecInfoSC all = guild.sciences;
    for (const auto& science : Center().m_XwGuildSUnlockDataList)
        if (!FindRow(all.tecs, &AllianceTecItem::tecId, science.m_scienceId))
            all.tecs.push_back({.tecId = science.m_scienceId, .level = GetFirstLevel(science)});
    all.resNums.assign(guild.stores.begin(), guild.stores.end());
    return all;
}
// Raises a science by one level and pays from the guild's stores. Returns null, or the text of the refusal.
const char* Raise(Guild& guild, int id) {
    guild.sciences = Sciences(guild);
    const auto science = std::ranges::find(guild.sciences.tecs, id, &AllianceTecItem::tecId);
    const auto cost = science == guild.sciences.tecs.end()
                          ? nullptr
                          : FindRow(Center().m_XwGuildSConditionDataList, &XwGuildSConditionData::m_updataId,
                                    std::max(1, science->level));
    if (!cost || science->level >= int(Center().m_GuildScienceList.size())) return "琢磨不下去了。";
    const auto row = [](int id) {
        const auto unlock = FindRow(Center().m_XwGuildSUnlockDataList, &XwGuildSUnlockData::m_scienceId, id);
        return unlock ? int(unlock->iconPosX) : -1;  // from a newer version
    };
    const auto first = FindRow(Center().m_XwGuildSUnlockDataList, &XwGuildSUnlockData::iconPosX, row(science->tecId));
    if (!first) return "琢磨不下去了。";
    const auto opens =
        FindRow(Center().m_XwGuildSConditionDataList, &XwGuildSConditionData::m_exclusiveScienceId, first->m_scienceId);
    if (!science->level && opens && guild.level < opens->m_unlockCondition) return "行会再大些才琢磨这个。";
    for (const AllianceTecItem& other : guild.sciences.tecs)
        if (!other.level && row(other.tecId) == row(science->tecId) - 1) return "先琢磨上面那些。";
    const int needs[] = {cost->m_item_1, cost->m_item_2, cost->m_item_3, cost->m_item_4};
    for (size_t i = 0; i < std::size(needs); ++i)
        if (guild.stores.at(i) < needs[i]) return "院里存的不够。";
    for (size_t i = 0; i < std::size(needs); ++i) guild.stores[i] -= needs[i];
    ++science->level;
    return nullptr;
}
void RaiseScience(Session& session, const UnlockAllianceTecCS& request) {
    Guild* guild = EditGuildOf(session);
    if (!guild) return;
    if (guild->Find(session.player.info.id)->post != Guild::PRESIDENT) return session.Error("会长说了才动工。");
    const auto known = Sciences(*guild).tecs;
    const auto science = FindRow(known, &AllianceTecItem::tecId, request.tecId);
    if (!science || request.level != science->level + 1) return session.Error("琢磨不下去了。");
    if (const char* refusal = Raise(*guild, request.tecId)) return session.Error(refusal);
    guild->AddToLog(session.player.info.name, "带大家琢磨出了点东西");
    session.Reply();
}
// Once a day, a president who is a bot raises one science: the lowest one that can be raised.
void LetLeadersStudy(Server& server, int) {
    for (Guild& guild : EditGuilds(server)) {
        const auto leader = std::ranges::find(guild.members, int(Guild::PRESIDENT), &Guild::Member::post);
        if (leader == guild.members.end() || !FindBot(leader->id)) continue;
        auto sciences = Sciences(guild).tecs;
        std::ranges::stable_sort(sciences, {}, &AllianceTecItem::level);
        if (std::ranges::any_of(sciences, [&](const auto& science) { return !Raise(guild, science.tecId); }))
            guild.AddToLog(NameOf(server, leader->id), "带大家琢磨出了点东西");
    }
}

AllianceResearchInfoSC Studies(const Guild& guild) {
    constexpr int FIRST = 500400001, COUNT = 3, LEVELS_PER_CHAPTER = 2;
    AllianceResearchInfoSC info = guild.studies;
    for (int id = FIRST; id < FIRST + COUNT; ++id)
        if (!FindRow(info.attrs, &AllianceResearchAttr::attrId, id)) info.attrs.push_back({.attrId = id, .level = 1});
    info.unlockIds.clear();
    std::map<int, int> chapters;
    for (const auto& chapter : Center().m_XwPResarchScienceData) {
        const int needed = LEVELS_PER_CHAPTER * ++chapters[chapter.m_researchTypeId];
        if (FindRow(info.attrs, &AllianceResearchAttr::attrId, chapter.m_researchTypeId)->level >= needed)
            info.unlockIds.push_back(chapter.m_researchId);
    }
    return info;
}
void Study(Session& session, const UpgradeAllianceResearchAttrCS& request) {
    Guild* guild = EditGuildOf(session);
    if (!guild) return;
    guild->studies = Studies(*guild);
    const auto study = std::ranges::find(guild->studies.attrs, request.attrId, &AllianceResearchAttr::attrId);
    if (study == guild->studies.attrs.end()) return session.Error("没有这本。");
    int merit = 0, learned = 0;
    std::vector<int> elements;
    for (const auto& row : Center().m_XwResearchAttributeData)
        if (row.m_researchTypeId == request.attrId) elements.push_back(row.m_petAttribute);
    for (const CreatureId id : request.usingIds) {
        const auto species = SpeciesOf(session.player, id);
        const auto worth =
            species ? FindRow(Center().m_XwResearchSysDatalist, &XwResearchSysData::m_petRarity, species->m_petRank)
                    : nullptr;
        if (!worth || !IsOf(*species, elements)) return session.Error("它不肯。");
        learned += worth->m_getPetExp;
        merit += worth->m_getContributionDegree;
    }
    if (!RemoveCreatures(session, request.usingIds)) return;
    study->exp += learned;
    for (RowPtr<XwPetResarchData> grade;
         (grade = FindRow(Center().m_XwPetResarchData, &XwPetResarchData::m_researchGrade, study->level)) &&
         grade->m_researchGradeExp && study->exp >= grade->m_researchGradeExp;
         ++study->level)
        study->exp -= grade->m_researchGradeExp;
    guild->Earn(session, merit, "请铃兽来院里住下");
    CountTask(session.player, TaskKind::GIVE_GUILD, 0, int(request.usingIds.size()));
    session.Reply();
}

// ---- Skills
struct JamJar {
    int jam = 0;  // at the last check
    SAVED("jamJar", jam)
};
RowPtr<XwGuildTrickLevelUpData> SkillRow(int skill, int level) {
    for (const auto& row : Sendings().m_GuildTrickLevelUpList)
        if (row.m_guildTrickLevelUpId == skill && row.m_guildTrickLevel == level) return &row;
    return nullptr;
}
void LearnSkill(Session& session, const GuildTrickUpgradeCS& request) {
    const Guild* guild = GuildOf(session);
    if (!guild) return;
    int& level = Today(session.player).skills[request.guildTrickId];
    const auto now = SkillRow(request.guildTrickId, level), next = SkillRow(request.guildTrickId, level + 1);
    if (!now || !next) return session.Error("没什么可教了。");
    if (next->m_trickUnlockLevel > guild->level) return session.Error("行会的等级还不够。");
    if (!session.Pay({{now->m_costItemId_1, now->m_costNum_1}, {now->m_costItemId_2, now->m_costNum_2}})) return;
    ++level;
    session.Reply(GuildTrickUpgradeSC{.guildTrickData = GuildTrickData{request.guildTrickId, level}});
}
// Returns the row of a skill's current effect, null if it has none. If the guild's level is too low for the skill's
// level, a lower one applies.
RowPtr<XwGuildTrickLevelUpData> GetSkill(const Guild& guild, int skill, int level) {
    auto row = SkillRow(skill, level);
    while (row && row->m_trickUnlockLevel > guild.level) row = SkillRow(skill, --level);
    return row && level > 0 ? row : nullptr;
}
GuildTrickAttrSC SumOfSkills(Session& session) {
    GuildTrickAttrSC sum;
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    for (const auto& [skill, level] : Today(session.player).skills) {
        const auto row = guild ? GetSkill(*guild, skill, level) : nullptr;
        if (!row) continue;
        sum.guildTrickAttr.push_back({.addType = skill,
                                      .vorlElement = XwVNElementType::E_ALL,
                                      .addValue = row->m_guildTrcikNum,
                                      .valueType = row->m_valueType});
    }
    return sum;
}
void AddSkills(Session& session, std::vector<Bonus>& all) {
    for (const GuildTrickAttr& skill : SumOfSkills(session).guildTrickAttr)
        all.push_back({skill.addType, skill.addValue, skill.valueType == BonusValue::FACTOR, skill.vorlElement});
}
void SendSkillEffects(Session& session) {
    GuildTrickAttrSC sum = SumOfSkills(session);
    std::vector<Bonus> skills;
    AddSkills(session, skills);
    for (const Card* card : session.player.GetTeam()) sum.FightingCapacity += float(GetBonusPower(skills, *card));
    session.Reply(sum);
}
std::vector<const XwPResarchScienceData*> GetNotes(Session& session) {
    std::vector<const XwPResarchScienceData*> all;
    if (const Guild* guild = FindGuild(session.server, session.player.info.id))
        for (const int id : Studies(*guild).unlockIds)
            if (const auto note = FindRow(Center().m_XwPResarchScienceData, &XwPResarchScienceData::m_researchId, id))
                all.push_back(&*note);
    return all;
}
const Bonuses s_guild([](Session& session, std::vector<Bonus>& all) {
    AddSkills(session, all);
    using enum BonusType;
    constexpr int STAT_OF_NOTES[] = {0,       0,  // by m_effectType; GuildHelp has the first two
                                     DEFENCE, ATTACK, SPECIAL_DEFENCE, SPECIAL_ATTACK};
    for (const auto* notes : GetNotes(session))
        if (notes->m_effectType >= 1 && notes->m_effectType <= int(std::size(STAT_OF_NOTES)) &&
            STAT_OF_NOTES[notes->m_effectType - 1])
            all.push_back({STAT_OF_NOTES[notes->m_effectType - 1], notes->m_researchEffect});
});

// ---- Donated creatures
constexpr int DONATION_VALUE_PER_DAY = 20, ELEMENTS = 18;

// Returns the elements that the guild accepts today: two that change every day, and always the plain one.
GuildPetElementSC GetAcceptedElements(Player& player) {
    constexpr int PLAIN = 0, OTHERS = ELEMENTS - 1;
    const int day = int(Days::Today()), first = day % OTHERS, second = (first + 1 + day * 5 % (OTHERS - 1)) % OTHERS;
    return {.petElement = {first + 1, second + 1, PLAIN},
            .donateValue = Today(player).given,
            .donateMaxValue = DONATION_VALUE_PER_DAY};
}
void GiveCreatures(Session& session, const GuildPetDonateCS& request) {
    Guild* guild = EditGuildOf(session);
    if (!guild) return;
    int& given = Today(session.player).given;
    if (given >= DONATION_VALUE_PER_DAY) return session.Error("后院今天够热闹了，明天再来。");
    std::set<std::tuple<int, int, CreatureId>> offered;  // value, level and id
    for (const CreatureId id : request.pIds) {
        const auto species = SpeciesOf(session.player, id);
        const auto value = species ? FindRow(Sendings().m_GuildPetDonateThemeList,
                                             &XwGuildPetDonateThemeData::m_petRankShow, species->m_rare)
                                   : nullptr;
        if (!value || !IsOf(*species, GetAcceptedElements(session.player).petElement))
            return session.Error("它不肯去。");
        offered.emplace(value->m_petValue, std::as_const(session.player).FindCard(id)->level, id);
    }
    // Clients may offer more than there is room for. Then the most valuable ones stay with the player.
    int worth = 0;
    rec::List<CreatureId> taken;
    for (const auto& [value, level, id] : offered) {
        if (given + worth >= DONATION_VALUE_PER_DAY) break;
        taken.push_back(id);
        worth += value;
    }
    if (!RemoveCreatures(session, taken)) return;
    given += worth;
    session.Give({{.itemId = Named::JAM, .itemCount = 5 * worth}});
    guild->Earn(session, worth, "送来几只铃兽");
    CountTask(session.player, TaskKind::GIVE_GUILD, 0, int(taken.size()));
    session.Reply();
    GetCardsSC kept;  // the client removes all that it has offered
    for (const auto& [value, level, id] : offered)
        if (const Card* card = std::as_const(session.player).FindCard(id)) kept.cards.push_back(*card);
    if (!kept.cards.empty()) session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, kept);
    session.Push(GetAcceptedElements(session.player));  // other clients then list the remaining creatures
}

// ---- Guardians
ListGuardianCardSC ListGuardians(Session& session, const Guild& guild) {
    ListGuardianCardSC list;
    for (const Guild::Member& member : guild.members) {
        GuardianCardInfo who{.playerId = member.id};
        who.playerName = NameOf(session.server, member.id);
        if (const Bot* bot = FindBot(member.id)) who.guardian = GetBotTeam(*bot).front();
        else if (Player* player = session.server.FindPlayer(member.id))
            if (const Card* card = player->FindCard(player->Get<GuildDay>().guardian)) who.guardian = *card;
        if (who.guardian) list.guardians.push_back(who);
    }
    return list;
}

// ---- The shop
constexpr int64_t SHOP_INTERVAL = 6 * 3600;  // seconds

std::vector<Shop::Ware> GetWaresOf(Player& player) {  // those that are sold out have the count 0
    constexpr int OF_GUILDS = 11;
    const Shop& shop = GetShop(OF_GUILDS);
    const GuildDay& today = Today(player);
    const size_t shift = size_t(Clock::UnixMs() / 1000 / SHOP_INTERVAL * shop.shown + today.shopRenewals * 5);
    std::vector<Shop::Ware> wares;
    for (size_t i = 0; i < size_t(shop.shown); ++i) {
        Shop::Ware& ware = wares.emplace_back(shop.wares.at((shift + i) % shop.wares.size()));
        if (std::ranges::count(today.sold, ware.itemId)) ware.count = 0;
    }
    return wares;
}

}  // namespace

float GetResearchBonus(Session& session, GuildHelp what) {
    float factor = 1;
    for (const auto* notes : GetNotes(session))
        if (notes->m_effectType == what) factor *= notes->m_researchEffect;
    const float science =
        GetScience(FindGuild(session.server, session.player.info.id), GuildScience::NOTES).m_petResearch;
    return what == LEARNING && science > 0 ? factor * science : factor;
}

const XwGuildScienceData& GetScience(const Guild* guild, GuildScience science) {
    static const XwGuildScienceData s_none;
    if (!guild) return s_none;
    const auto unlock = FindRow(Center().m_XwGuildSUnlockDataList, &XwGuildSUnlockData::m_scienceId, int(science));
    const auto item = FindRow(guild->sciences.tecs, &AllianceTecItem::tecId, int(science));
    const int level = item ? item->level : unlock ? GetFirstLevel(*unlock) : 0;
    const auto row = FindRow(Center().m_GuildScienceList, &XwGuildScienceData::m_scienceLv, level);
    return row ? *row : s_none;
}

void CountGuildFights(Server& server, PlayerId playerId, int won) {
    const Guild* guild = FindGuild(server, playerId);
    if (!guild) return;
    const GetAllianceTaskInfoSC task = TaskOf(*guild);
    const auto row = TaskRow(task.taskId);
    if (row && !row->conditionArgs && task.progress < task.target)
        AdvanceErrand(server, *EditGuild(server, playerId), *row, playerId, won, won > 1 ? "打赢了几场" : "打赢了一场");
}

// Lights the red dot of the skills if the player has got more jam, or a guild, and can afford a skill.
static void UpdateSkillRedPoint(Session& session) {
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    const int jam = guild ? session.player.CountItem(Named::JAM) : 0;
    if (std::exchange(session.player.Get<JamJar>().jam, jam) >= jam) return;
    for (const auto& skill : Sendings().m_GuildTricklList) {
        const int level = Today(session.player).skills[skill.m_guildTrickId];
        const auto now = SkillRow(skill.m_guildTrickId, level), next = SkillRow(skill.m_guildTrickId, level + 1);
        if (now && next && next->m_trickUnlockLevel <= guild->level && jam >= now->m_costNum_1 &&
            session.player.CountItem(now->m_costItemId_2) >= now->m_costNum_2)
            return session.Push(E_UNION_SKILL_9049);
    }
}

namespace {

void ReplantTree(Session& session) {
    Guild* guild = EditGuildOf(session);
    if (!guild) return;
    if (guild->Find(session.player.info.id)->post != Guild::PRESIDENT) return session.Error("这事得会长来。");
    if (guild->treeStage == RIPE) ResetTree(*guild, Clock::UnixMs());
    session.Reply();
}
std::optional<AllianceTecInfoSC> DescribeSciences(Session& session) {
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    return guild ? Sciences(*guild) : AllianceTecInfoSC();  // some sciences let members walk further
}
std::optional<AllianceResearchInfoSC> DescribeStudies(Session& session) {
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    return guild ? std::optional(Studies(*guild)) : std::nullopt;
}
void ShowSkills(Session& session) {
    const Guild* guild = GuildOf(session);
    if (!guild) return;
    GuildTrickInfoSC info;
    for (const auto& skill : Sendings().m_GuildTricklList)
        info.guildTrickData.push_back({skill.m_guildTrickId, Today(session.player).skills[skill.m_guildTrickId]});
    session.Reply(info);
}
void ChooseGuardian(Session& session, const SubmitGuardianCardCS& request) {
    if (!GuildOf(session)) return;  // expelled meanwhile: the guardian could never be taken back
    if (request.guardianId && !session.player.FindCard(request.guardianId)) return session.Error("它不在你这儿。");
    session.player.Get<GuildDay>().guardian = request.guardianId;
    session.Reply();
}
void ShowGoods(Session& session) {
    AllianceShopSC list{.refreshTimes = Today(session.player).refreshed,
                        .remainingRefreshTime = int(SHOP_INTERVAL - Clock::UnixMs() / 1000 % SHOP_INTERVAL)};
    for (const Shop::Ware& ware : GetWaresOf(session.player)) list.itmes.push_back(ShowWare(session, ware));
    session.Push(list);
}
// Items that were sold out are available again once the shop has new goods.
void FillShop(Session& session, int hours) {
    const int64_t now = Clock::UnixMs() / 1000;
    if ((now - hours * 3600) / SHOP_INTERVAL != now / SHOP_INTERVAL) Today(session.player).sold.clear();
}
void ChangeGoods(Session& session) {
    GuildDay& today = Today(session.player);
    const auto price = FindPrices(today.refreshed + 1);
    if (!price || today.refreshed >= GetPrivileges(session.player).mGuildShopRefreshTimes)
        return session.Error("今天不换了。");
    if (!session.Pay(Player::CRYSTAL, price->m_guildPathPrice)) return;
    ++today.refreshed;
    ++today.shopRenewals;
    today.sold.clear();
    session.Reply();
    ShowGoods(session);  // other clients don't ask for them
}
void Buy(Session& session, const AllianceShopBuyItemCS& request) {
    const std::vector<Shop::Ware> wares = GetWaresOf(session.player);
    const auto ware = FindRow(wares, &Shop::Ware::itemId, request.itemId);
    if (!ware || ware->count < 1) return session.Error("卖完了。");
    if (!Sell(session, *ware, {{ware->itemId, ware->count}}, 1, &ShowGoods)) return;
    Today(session.player).sold.push_back(request.itemId);
    session.Reply(request);
}

}  // namespace

SERVER_HANDLERS(guild_yard) {
    // So that UpdateSkillRedPoint checks again.
    router.OnEnter([](Session& session) { session.player.Get<JamJar>().jam = 0; });
    router.AfterRequest(&UpdateSkillRedPoint);
    router.OnNewDay(&ChangeErrands);
    router.OnNewDay(&LetLeadersStudy);
    router.OnNewHour(&FillShop);
    router.On<AllianceBlessInfoCS>([](Session& session) {
        if (const Guild* guild = GuildOf(session)) session.Reply(Lanterns(session.server, session.player, *guild));
    });
    router.On<AllianceBlessOnceCS>(LightOne);
    router.On<AllianceBlessGetAwardCS>(TakeBasket);

    router.On<PlayerAllianceTreeInfoCS>([](Session& session) {
        if (Guild* guild = EditGuildOf(session)) session.Reply(Tree(session, *guild));
    });
    router.On<AllianceWateringCS>(CareForTree);
    router.On<AllianceTreePickCS>(Pick);
    router.On<AllianceTreeReplantCS>(&ReplantTree);

    router.On<GetAllianceTaskInfoCS>([](Session& session) {
        if (GuildOf(session)) session.Reply(*DescribeTask(session));
    });
    router.PushOnChange<GetAllianceTaskInfoSC>(&DescribeTask);
    router.On<SubmitAllianceTaskCS>(BringCreatures);

    router.On<AllianceTecInfoCS>([](Session& session) {
        if (const Guild* guild = GuildOf(session)) session.Reply(Sciences(*guild));
    });
    router.PushOnChange<AllianceTecInfoSC>(&DescribeSciences);
    router.On<UnlockAllianceTecCS>(RaiseScience);
    router.On<AllianceResearchInfoCS>([](Session& session) {
        if (const Guild* guild = GuildOf(session)) session.Reply(Studies(*guild));
    });
    router.PushOnChange<AllianceResearchInfoSC>(&DescribeStudies);
    router.On<UpgradeAllianceResearchAttrCS>(Study);

    router.On<GuildTrickInfoCS>(&ShowSkills);
    router.On<GuildTrickUpgradeCS>(LearnSkill);
    router.On<GuildTrickAttrCS>(&SendSkillEffects);
    router.On<GuildPetElementCS>([](Session& session) { session.Reply(GetAcceptedElements(session.player)); });
    router.On<GuildPetDonateCS>(GiveCreatures);

    router.On<ListGuardianCardCS>([](Session& session) {
        if (const Guild* guild = GuildOf(session)) session.Reply(ListGuardians(session, *guild));
    });
    router.On(&ChooseGuardian);

    router.On<AllianceShopCS>(&ShowGoods);
    router.On<RefreshAllianceShopCS>(&ChangeGoods);
    router.On(&Buy);
}
