// Tasks, scripted dialogues and tutorials: which ones a player has, their progress and their rewards.
#include "Tasks.h"

#include "Clock.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "Letters.h"
#include "PlayerLevels.h"
#include "Privileges.h"
#include "ProtocolId.h"
#include "Router.h"
#include "Scheduler.h"
#include "ShowType.h"
#include "Tables.h"
#include "Teams.h"
#include "World.h"
#include "areas.h"
#include "player_talent_tables.h"
#include "player_talents.h"
#include "property_root.h"
#include "task.h"
#include "task_tables.h"
#include "tutorials.h"

namespace {

// The client has the same numbers in XwTaskItem. BOUNTY is a notice, a task from the notice board.
enum Type { MAIN = 1, DAY, ACHIEVEMENT, BOUNTY, SIDE = 6, WORLD, AREA };
enum State { RUN, HANDED_IN, LOCKED, OFFERED };
constexpr size_t BOUNTIES = 4;                            // on the board
constexpr size_t DAILY_TASKS = 8, FIXED_DAILY_TASKS = 3;  // daily tasks, and how many of them are the same every day

struct Tasks {
    rec::List<TaskData> list;
    int dayCount = 0, dayIndex = 0;       // daily tasks handed in, rewards taken for them
    int points = 0, pointIndex = 0;       // achievement points, rewards taken for them
    int bounties = 0, refreshes = 0;      // today
    std::vector<int> dialogues;           // played
    std::vector<int> guides, guideSteps;  // tutorials
    bool noGuides = false;
    std::vector<int> given;     // given once: the first of each chain, tasks of places and NPCs
    std::map<int, int> done;    // number of times, by TaskKind
    int level = 0;              // the player's level when daily tasks were last given
    int story = 0;              // last task of the main line that was handed in
    bool isRenumbered = false;  // see RenumberStory
    int openStory = 0;          // last task of the main line that needs no level, since an older version had opened it
    SAVED("tasks", list, dayCount, dayIndex, points, pointIndex, bounties, refreshes, dialogues, guides, guideSteps,
          noGuides, given, done, level, story, isRenumbered, openStory)
};

const XwLocalQuestCntx& Quests() { return GetTable<XwLocalQuestCntx>("allQuest"); }
RowPtr<XwLocalTaskInfo> FindQuest(int id) { return FindRow(Quests().m_taskList, &XwLocalTaskInfo::questId, id); }
int KindOf(const XwLocalTaskInfo& quest) {
    constexpr std::string_view PREFIX = "QuestType_";
    return quest.conditionType.starts_with(PREFIX) ? std::atoi(quest.conditionType.c_str() + PREFIX.size()) : 0;
}

bool SetProgress(TaskData& task, int progress) {  // returns whether it has changed
    const int before = std::exchange(task.progress, std::min(progress, int(task.target)));
    return before != task.progress;
}

// The number of creatures that the player can give to an NPC. The client doesn't offer members of these two teams.
int CountSpare(const Player& player, SpeciesId species) {
    const auto main = player.GetTeam(), sparring = player.GetTeam(TeamType::E_TYPE_REAL_PVP);
    return int(std::ranges::count_if(player.cards, [&](const Card& card) {
        return card.cardId == species && !std::ranges::count(main, &card) && !std::ranges::count(sparring, &card);
    }));
}

// Updates a task that counts what the player owns. Returns whether its progress has changed.
bool Measure(Player& player, const XwLocalTaskInfo& quest, TaskData& task) {
    const int kind = KindOf(quest);
    if (kind != TaskKind::OWN && kind != TaskKind::CHOOSE) return false;
    if (kind == TaskKind::CHOOSE) return SetProgress(task, HasStarter(player));
    const auto& known = GetKnownSpecies(player);
    if (!quest.conditionArgs) return SetProgress(task, int(known.size()));
    const SpeciesId species(quest.conditionArgs);
    if (quest.completeNpc) return SetProgress(task, CountSpare(player, species));
    const int owned = int(std::ranges::count(std::as_const(player).cards, species, &Card::cardId));
    return SetProgress(task, std::max({owned, int(known.count(species)), int(task.progress)}));
}

bool IsReady(Player& player, const XwLocalTaskInfo& quest) {
    if (quest.questType == MAIN && quest.questId <= std::as_const(player).Get<Tasks>().openStory) return true;
    return quest.systemType ? HasFeature(player, SystemType(quest.systemType)) : player.info.level >= quest.questNeedLv;
}

// Tasks are locked until the player reaches their level. Side tasks and notices then have to be accepted.
int FirstState(Player& player, const XwLocalTaskInfo& quest) {
    const bool isOffered = quest.questType == SIDE || quest.questType == BOUNTY;
    return !IsReady(player, quest) ? LOCKED : isOffered ? OFFERED : RUN;
}
TaskData Begin(Player& player, const XwLocalTaskInfo& quest) {
    TaskData task{.id = quest.questId,
                  .type = quest.questType,
                  .taskId = quest.questId,
                  .state = FirstState(player, quest),
                  .target = std::max(1, int(quest.conditionArgsNum)),
                  .targetId = KindOf(quest) == TaskKind::OWN ? quest.conditionArgs : quest.completeNpc};
    if (quest.questType == ACHIEVEMENT) SetProgress(task, CountDone(player, quest));  // earlier actions count
    Measure(player, quest, task);
    return task;
}

// At the end of 2026, tasks were added in the middle of the main line, so the later ones got other ids. Players who had
// just reached a place where tasks were added, and done nothing for their task yet, get the added ones first.
void RenumberStory(Player& player) {
    constexpr int BASE = 200100000;
    constexpr int ADDED[] = {16, 17, 18, 19, 20, 22, 24, 26, 28, 30, 33,  // new ids, without BASE
                             36, 39, 41, 44, 46, 48, 50, 52, 54, 57};
    if (std::as_const(player).Get<Tasks>().isRenumbered) return;
    const auto renumber = [&](int id) {
        for (const int added : ADDED) id += id >= BASE + added;
        return id;
    };
    Tasks& tasks = player.Get<Tasks>();
    tasks.isRenumbered = true;
    for (TaskData& task : tasks.list) {
        if (task.type != MAIN) continue;
        task.id = task.taskId = renumber(task.taskId);
        if (task.state == RUN) tasks.openStory = task.taskId;
        int first = task.taskId;
        while (!task.progress && std::ranges::count(ADDED, first - 1 - BASE)) --first;
        if (first != task.taskId) task = Begin(player, *FindQuest(first));
    }
    tasks.story = renumber(tasks.story);
}

// Continues the main line for players who reached its end before more of it was added.
void ContinueStory(Player& player) {
    constexpr int FORMER_END = 200100010;
    Tasks& tasks = player.Get<Tasks>();
    if (std::ranges::count(tasks.list, MAIN, &TaskData::type)) return;
    const auto last = FindQuest(tasks.story ? tasks.story : FORMER_END);
    if (const auto next = last ? FindQuest(last->nextQuestId) : nullptr) tasks.list.push_back(Begin(player, *next));
}

// Gives the player all new tasks that are given once: the first of each chain, side tasks, and those of places.
// Achievements aren't listed before the player's level is high enough for them.
void GiveNew(Player& player) {
    RenumberStory(player);
    Tasks& tasks = player.Get<Tasks>();
    // In the oldest saved games `given` is empty although there are tasks. Those players already got the main line and
    // the achievements. The other kinds were added later, all at the same time: players who have one of them already
    // got all.
    const bool isOld = tasks.given.empty() && !tasks.list.empty();
    const bool hadAll =
        isOld && std::ranges::any_of(tasks.list, [](const TaskData& task) { return task.type >= SIDE; });
    for (const XwLocalTaskInfo& quest : Quests().m_taskList) {
        const int type = quest.questType;
        const bool isOfPlace = (type == WORLD || type == AREA) && quest.questBlockId;
        const bool isFirst = !quest.preQuestId && (type == MAIN || type == ACHIEVEMENT || type == SIDE || isOfPlace);
        const bool isEarly = type == ACHIEVEMENT && !isOld && !IsReady(player, quest);
        if (!isFirst || isEarly || std::ranges::count(tasks.given, quest.questId)) continue;
        tasks.given.push_back(quest.questId);
        const bool wasGiven = hadAll || (isOld && type < SIDE);
        if (!wasGiven) tasks.list.push_back(Begin(player, quest));
    }
    // Tasks that are no longer in the table can't be done. One of the main line would stop the story.
    std::erase_if(tasks.list, [](const TaskData& task) { return !FindQuest(task.taskId); });
    for (TaskData& task : tasks.list) {  // a new version may ask for less
        task.target = std::min(int(task.target), std::max(1, int(FindQuest(task.taskId)->conditionArgsNum)));
        SetProgress(task, task.progress);
    }
    ContinueStory(player);
}

bool MayLearn(Player& player) {  // false once the player knows all talents at their highest grade
    const auto& known = player.Get<TalentsSC>().talents;
    const auto& all = GetTable<XwPropertyInfo>("Property").m_PlayerSkillSysList;
    return std::ranges::any_of(all, [&](const XwPlayerSkillSysData& skill) {
        const auto learned = FindRow(known, &Talent::skillId, skill.m_playerSkillId);
        return !learned || learned->grade < skill.m_playerSkillMax;
    });
}

// Adds tasks of this type that the player is ready for, until there are `limit`. The first `fixedCount` of the table
// are always among them, the others take turns.
void Fill(Player& player, Type type, size_t limit, int64_t turn, size_t fixedCount = 0) {
    rec::List<TaskData>& list = player.Get<Tasks>().list;
    const auto mayBegin = [&](const XwLocalTaskInfo& quest) {
        return IsReady(player, quest) && IsOpen(player, quest.questBlockId) &&
               (KindOf(quest) != TaskKind::LEARN || MayLearn(player));
    };
    std::vector<const XwLocalTaskInfo*> all;
    for (const XwLocalTaskInfo& quest : Quests().m_taskList)
        if (quest.questType == type && (all.size() < fixedCount || mayBegin(quest))) all.push_back(&quest);
    const auto others = all.begin() + int64_t(std::min(fixedCount, all.size()));
    if (others != all.end())
        std::rotate(others, others + turn * int64_t(limit - fixedCount) % (all.end() - others), all.end());
    auto count = size_t(std::ranges::count(list, type, &TaskData::type));
    for (const XwLocalTaskInfo* quest : all) {
        if (count >= limit) break;
        if (!mayBegin(*quest) || std::ranges::count(list, quest->questId, &TaskData::id)) continue;
        list.push_back(Begin(player, *quest));
        ++count;
    }
}
// The board has other notices every day, and whenever the player pays for new ones.
void FillBoard(Player& player) { Fill(player, BOUNTY, BOUNTIES, Days::Today() + player.Get<Tasks>().refreshes); }
void ClearBoard(Player& player) {  // an accepted one stays until it is handed in
    std::erase_if(player.Get<Tasks>().list,
                  [](const TaskData& task) { return task.type == BOUNTY && task.state != RUN; });
}
void UnlockTasks(Player& player) {  // those for which the player's level is now high enough
    for (TaskData& task : player.Get<Tasks>().list)
        if (const auto quest = task.state == LOCKED ? FindQuest(task.taskId) : nullptr;
            quest && IsReady(player, *quest))
            task = Begin(player, *quest);
}
// Gives daily tasks and notices, and unlocks tasks for which the player's level is now high enough. Runs every day, and
// again after each new level, which may bring more of them.
void GiveForToday(Player& player) {
    GiveNew(player);
    Tasks& tasks = player.Get<Tasks>();
    tasks.level = player.info.level;
    UnlockTasks(player);
    Fill(player, DAY, DAILY_TASKS, Days::Today(), FIXED_DAILY_TASKS);
    FillBoard(player);
}

// Several daily tasks together bring a further reward. Returns its drop list, 0 if too few are handed in.
int TakeDailyDrop(Tasks& tasks) {
    const XwLocalDailyQuestInfo& daily = Quests().m_dailyList.at(0);
    if (tasks.dayCount < daily.dailyQuestTotalCount) return 0;
    const int drops[] = {daily.dailyQuestSpeDrop_1, daily.dailyQuestSpeDrop_2, daily.dailyQuestSpeDrop_3};
    tasks.dayCount -= daily.dailyQuestTotalCount;
    return drops[std::min(tasks.dayIndex++, 2)];
}
void MailForgottenRewards(Session& session) {
    if (!HasFeature(session.player, SystemType::E_DAYTASK)) return;  // the client doesn't show daily tasks yet
    Tasks& tasks = session.player.Get<Tasks>();
    rec::List<ItemMsg> rest;
    for (const TaskData& task : tasks.list) {
        const auto quest = task.type == DAY ? FindQuest(task.taskId) : nullptr;
        if (!quest || task.state != RUN || task.progress < task.target) continue;
        AddItems(rest, RollDrop(session.server, quest->questDrop));
        ++tasks.dayCount;
    }
    while (const int drop = TakeDailyDrop(tasks)) AddItems(rest, RollDrop(session.server, drop));
    if (!rest.empty())
        SendMail(session.server, session.player, "上回落下的", "差事都办好了，忘了拿。没丢，都在这儿。", rest);
}
void BeginDay(Player& player) {
    Tasks& tasks = player.Get<Tasks>();
    tasks.dayCount = tasks.dayIndex = tasks.bounties = tasks.refreshes = 0;
    std::erase_if(tasks.list, [](const TaskData& task) { return task.type == DAY; });
    ClearBoard(player);
    GiveForToday(player);
}

GetTaskListSC DescribeTasks(Player& player, const rec::List<TaskData>& list, int64_t now = Clock::UnixMs()) {
    const Tasks& tasks = player.Get<Tasks>();
    return {.taskList = list,
            .taskCount = tasks.dayCount,
            .taskIndex = tasks.dayIndex,
            .achCount = tasks.points,
            .achIndex = tasks.pointIndex,
            .serverTime = now,
            .optionalCount = tasks.bounties,
            .optionalRefreshCount = tasks.refreshes};
}
void PushChanges(Player& player, const rec::List<TaskData>& changed) {
    constexpr int64_t NO_TIME = 0;  // the record may arrive hours later, and the client would set its clock by it
    if (!changed.empty()) player.Push(ProtocolId::E_UPDATE_TASKLIST_8003, DescribeTasks(player, changed, NO_TIME));
}

std::vector<ExternalTasks>& GetExternalTasks() {  // the tasks of other features
    static std::vector<ExternalTasks> features;
    return features;
}

// Calls `change` for all running tasks. Tells the client about those for which it returns true.
template <class F>
void Change(Player& player, F change) {
    RenumberStory(player);  // a new day or a team may be counted before the player has entered the valley
    const auto changeAll = [&](rec::List<TaskData>& list, rec::List<TaskData>& changed) {
        for (TaskData& task : list)
            if (const auto quest = task.state == RUN ? FindQuest(task.taskId) : nullptr)
                if (change(*quest, task)) changed.push_back(task);
    };
    rec::List<TaskData> changed;
    changeAll(player.Get<Tasks>().list, changed);
    PushChanges(player, changed);
    for (const ExternalTasks& feature : GetExternalTasks()) {
        rec::List<TaskData> others;
        for (auto* list : feature.lists(player)) changeAll(*list, others);
        if (feature.tell && !others.empty()) feature.tell(player, others);
    }
}

// Hands in a task of another feature. Returns false if no other feature has it, or if it isn't done.
bool HandInElsewhere(Session& session, int id) {
    for (const ExternalTasks& feature : GetExternalTasks())
        for (auto* list : feature.lists(session.player))
            for (TaskData& task : *list) {
                if (!feature.pay || task.id != id || task.state != RUN || task.progress < task.target) continue;
                task.state = HANDED_IN;
                feature.pay(session, task);
                session.Reply(CompleteTaskSC{});
                return true;
            }
    return false;
}

TaskData* FindTask(Player& player, int id) { return FindRow(player.Get<Tasks>().list, &TaskData::id, id); }

// Takes the things or creatures that the task asked for. Returns false if the request was refused.
bool HandOver(Session& session, const XwLocalTaskInfo& quest, const TaskData& task,
              const rec::List<CreatureId>& chosen) {
    Player& player = session.player;
    if (KindOf(quest) == TaskKind::GATHER)
        session.Give({{.itemId = quest.conditionArgs,
                       .itemCount = -std::min(player.CountItem(quest.conditionArgs), int(task.target))}},
                     SHOWN_ELSEWHERE);
    if (KindOf(quest) != TaskKind::OWN || !quest.completeNpc) return true;
    // Other clients don't name any creatures, and wouldn't notice that the server took some. Their players keep them.
    if (chosen.empty()) return true;
    for (const CreatureId id : chosen)
        if (const Card* card = player.FindCard(id); card && card->cardId != quest.conditionArgs) {
            session.Error("要的不是它。");
            return false;
        }
    if (int(chosen.size()) != task.target) {
        session.Error("还没到齐。");
        return false;
    }
    return RemoveCreatures(session, chosen, LEAVE_TEAMS);
}

// Gives the reward for a task, and begins the next one of its chain.
rec::List<ItemMsg> Finish(Session& session, const XwLocalTaskInfo& quest, TaskData task) {
    Player& player = session.player;
    Tasks& tasks = player.Get<Tasks>();
    task.state = HANDED_IN;
    rec::List<TaskData> changed{task};
    if (task.type == DAY) ++tasks.dayCount;
    if (task.type == BOUNTY) ++tasks.bounties;
    tasks.points += quest.questAchivementPoint;
    if (task.type == DAY || task.type == BOUNTY || task.type == ACHIEVEMENT) *FindTask(player, task.id) = task;
    else std::erase_if(tasks.list, [&](const TaskData& other) { return other.id == task.id; });
    if (task.type == MAIN) tasks.story = quest.questId;
    if (const auto next = FindQuest(quest.nextQuestId)) {
        tasks.list.push_back(Begin(player, *next));
        changed.push_back(tasks.list.back());
    }
    const rec::List<ItemMsg> award = RollDrop(session.server, quest.questDrop);
    session.Give(award, task.type == MAIN ? SHOWN_ELSEWHERE : SHOW_NOW);  // a dialogue shows a main task's reward
    PushChanges(player, changed);
    if (task.type == BOUNTY) CountTask(player, TaskKind::BOUNTY);
    RecountCreatures(player);
    return award;
}

TaskData* FindBounty(Player& player) {
    auto& list = player.Get<Tasks>().list;
    const auto found = std::ranges::find_if(list, [](const TaskData& t) { return t.type == BOUNTY && t.state == RUN; });
    return found == list.end() ? nullptr : &*found;
}
void FinishBounty(Session& session) {
    const TaskData* task = FindBounty(session.player);
    const auto quest = task ? FindQuest(task->taskId) : nullptr;
    if (!quest || task->progress < task->target) return session.Error("还差一点。");
    session.Reply(CompleteOptionalTaskSC{.award = Finish(session, *quest, *task)});
}

}  // namespace

void CountTask(Player& player, int kind, int what, int count, int where) {
    player.Get<Tasks>().done[kind] += count;
    if (!where) where = player.Get<World>().area;
    Change(player, [=](const XwLocalTaskInfo& quest, TaskData& task) {
        if (KindOf(quest) != kind || (quest.conditionArgs && quest.conditionArgs != what)) return false;
        const int place = task.type == MAIN ? 0 : int(quest.questBlockId);
        if (place && place != where) return false;
        return SetProgress(task, task.progress + count);
    });
}

int CountDone(Player& player, int kind) { return player.Get<Tasks>().done[kind]; }
int CountDone(Player& player, const XwLocalTaskInfo& quest) { return CountDone(player, KindOf(quest)); }

KeepTasks::KeepTasks(const ExternalTasks& feature) { GetExternalTasks().push_back(feature); }

void MeasureTask(Player& player, int kind, int has) {
    Change(player, [=](const XwLocalTaskInfo& quest, TaskData& task) {
        return KindOf(quest) == kind && SetProgress(task, has);
    });
}
void RecountCreatures(Player& player) {
    Change(player, [&](const XwLocalTaskInfo& quest, TaskData& task) { return Measure(player, quest, task); });
}

void EndGuides(Player& player) { player.Get<Tasks>().noGuides = true; }
void EndStory(Player& player) {
    GiveNew(player);
    Tasks& tasks = player.Get<Tasks>();
    std::erase_if(tasks.list, [](const TaskData& task) { return task.type == MAIN; });
    for (const XwLocalTaskInfo& quest : Quests().m_taskList)
        if (quest.questType == MAIN) tasks.story = std::max(tasks.story, int(quest.questId));
}

int GetStory(Player& player) {
    RenumberStory(player);  // areas may be asked for before the player has entered the valley
    const rec::List<TaskData>& list = player.Get<Tasks>().list;
    const auto now = std::ranges::find(list, MAIN, &TaskData::type);
    return now == list.end() ? 0 : int(now->taskId);
}

static bool AsksFor(const XwLocalTaskInfo& quest, SpeciesId species) {
    return KindOf(quest) == TaskKind::OWN && quest.completeNpc && quest.conditionArgs == species;
}
bool IsNeededForStory(Player& player, SpeciesId species) {
    for (auto quest = FindQuest(GetStory(player)); quest; quest = FindQuest(quest->nextQuestId))
        if (AsksFor(*quest, species)) return true;
    return false;
}
bool IsNeededNow(Player& player, SpeciesId species) {
    const auto quest = FindQuest(GetStory(player));
    return quest && AsksFor(*quest, species) && !CountSpare(player, species);
}

void SendTasks(Session& session) {
    Transaction::Snapshot(session.player.outbox);
    std::erase_if(session.player.outbox,  // these updates are older than the list, but would arrive after it
                  [](const Frames::Record& record) { return record.msgId == ProtocolId::E_UPDATE_TASKLIST_8003; });
    session.Push(ProtocolId::E_GET_TASKLIST_8001, DescribeTasks(session.player, session.player.Get<Tasks>().list));
}

namespace {

void GiveForNewLevel(Session& session) {
    const Tasks& tasks = session.player.Get<Tasks>();
    if (tasks.given.empty()) return;  // the player hasn't entered the valley yet
    if (tasks.level == session.player.info.level) return;
    const rec::List<TaskData> before = tasks.list;
    GiveForToday(session.player);
    if (tasks.list != before)
        session.player.Push(ProtocolId::E_GET_TASKLIST_8001, DescribeTasks(session.player, tasks.list));
}
void ChangeList(Session& session, int) {
    MailForgottenRewards(session);
    BeginDay(session.player);
    SendTasks(session);
}
void SendAll(Session& session) {
    Player& player = session.player;
    GiveNew(player);
    UnlockTasks(player);       // a new version can lower the level of a task
    RecountCreatures(player);  // or count others
    SendTasks(session);
    const Tasks& tasks = player.Get<Tasks>();
    session.Push(UnlockSceneDialogSC{.ids = tasks.dialogues});
    session.Push(GuideInfoSC{.guideIds = tasks.guides, .setpIds = tasks.guideSteps, .skipGuide = tasks.noGuides});
}
// The client sends this for NPCs and for things to gather.
void Visit(Session& session, const VisitNPCCS& request) {
    bool isGathered = false;
    for (const TaskData& task : session.player.Get<Tasks>().list) {
        const auto quest = task.state == RUN ? FindQuest(task.taskId) : nullptr;
        isGathered |= quest && KindOf(*quest) == TaskKind::GATHER && quest->conditionArgs == request.npcId &&
                      task.progress < task.target;
    }
    if (isGathered) session.Give({{.itemId = request.npcId, .itemCount = 1}});
    CountTask(session.player, isGathered ? TaskKind::GATHER : TaskKind::TALK, request.npcId);
    // What NPCs say depends on the progress that the client knows. Other clients may have lost an earlier update.
    if (const TaskData* story = FindTask(session.player, GetStory(session.player)))
        PushChanges(session.player, {*story});
    session.Reply();
}
void HandIn(Session& session, const CompleteTaskCS& request) {
    session.KeepReply();
    const TaskData* task = FindTask(session.player, request.id);
    const auto quest = task ? FindQuest(task->taskId) : nullptr;
    if (!task && HandInElsewhere(session, request.id)) return;
    if (!quest || task->state != RUN || task->progress < task->target) return session.Error("还差一点。");
    if (!HandOver(session, *quest, *task, request.usingIds)) return;
    session.Reply(CompleteTaskSC{.award = Finish(session, *quest, *task)});
}
void TakeOn(Session& session, const AcquireTaskCS& request) {
    TaskData* task = FindTask(session.player, request.taskId);
    const bool isOffered = task && task->state == OFFERED && task->type != BOUNTY;  // for notices see TakeNotice
    if (!isOffered) return session.Error("这件事已经有人做了。");
    task->state = RUN;
    PushChanges(session.player, {*task});
    session.Reply(AcquireTaskSC{.taskId = request.taskId, .acquire = request.acquire});
}

// ---- Rewards for several tasks together

void TakeForWholeDay(Session& session) {
    Tasks& tasks = session.player.Get<Tasks>();
    const int drop = TakeDailyDrop(tasks);
    if (!drop) return session.Error("还差一点。");
    session.Give(RollDrop(session.server, drop));
    CountTask(session.player, TaskKind::WHOLE_DAY);
    // The reply has no field for the index.
    session.Push(ProtocolId::E_UPDATE_TASKLIST_8003, DescribeTasks(session.player, {}));
    session.Reply(GetTaskTotalAwardSC{.taskCount = tasks.dayCount});
}
void TakeForPoints(Session& session) {
    Tasks& tasks = session.player.Get<Tasks>();
    const auto& tiers = Quests().m_achievementList;
    if (tasks.pointIndex >= int(tiers.size()) || tasks.points < tiers[size_t(tasks.pointIndex)].achievementPoint)
        return session.Error("还差一点。");
    session.Give(RollDrop(session.server, tiers[size_t(tasks.pointIndex++)].achivementSpeDrop));
    session.Reply(GetAchTotalAwardSC{.achCount = tasks.points, .achIndex = tasks.pointIndex});
}

// ---- The notice board: a player has one notice at a time; taking another one puts the first back

void TakeNotice(Session& session, const AcquireOptionalTaskCS& request) {
    TaskData* held = FindBounty(session.player);
    TaskData* wanted = request.index ? FindTask(session.player, request.index) : held;
    if (!wanted || (request.index && (wanted->type != BOUNTY || wanted->state != OFFERED)))
        return session.Error("这张刚被揭走。");
    if (held && held->progress >= held->target) return session.Error("手上那张办好了，先把那份领了。");
    rec::List<TaskData> changed;
    for (TaskData* notice : {held, request.index ? wanted : nullptr}) {
        if (!notice) continue;
        notice->state = notice == held ? OFFERED : RUN;
        notice->progress = 0;
        changed.push_back(*notice);
    }
    PushChanges(session.player, changed);
    session.Reply();
}
void ChangeNotices(Session& session) {
    Player& player = session.player;
    Tasks& tasks = player.Get<Tasks>();
    if (!session.Pay(Player::CRYSTAL, GetPrices(tasks.refreshes + 1).m_rewardQuestPrice)) return;
    ++tasks.refreshes;
    ClearBoard(player);
    FillBoard(player);
    SendTasks(session);
    session.Reply();
}
void PayBounty(Session& session, const FastFinishOptionalTaskCS&) {
    TaskData* task = FindBounty(session.player);
    if (!task) return session.Error("手上没有悬赏。");
    const auto quest = FindQuest(task->taskId);
    if (!session.Pay(Player::CRYSTAL, GetPrices(quest ? quest->questQuality : 1).m_fastfFinishStarPrice)) return;
    task->progress = task->target;
    FinishBounty(session);
}

// ---- Dialogues and tutorials, which are only played once

void Remember(std::vector<int>& played, int id) {
    constexpr size_t MAX_PLAYED = 5000;  // far more than there are; clients could send any number
    if (played.size() < MAX_PLAYED && !std::ranges::count(played, id)) played.push_back(id);
}
void RememberDialogue(Session& session, const UnlockSceneDialogCS& request) {
    std::vector<int>& played = session.player.Get<Tasks>().dialogues;
    Remember(played, request.sceneDialogId);
    session.Reply(UnlockSceneDialogSC{.ids = played});
}
void EndGuide(Session& session, const GuideCompleteCS& request) {
    session.Reply();
    if (request.guideId >= 0) return Remember(session.player.Get<Tasks>().guides, request.guideId);
    EndGuides(session.player);
    session.Push(GuideInfoSC{.skipGuide = true});  // other clients go on starting tutorials until they receive this
}
void RememberStep(Session& session, const GuideStepCompleteCS& request) {
    Remember(session.player.Get<Tasks>().guideSteps, request.stepId);
    session.Reply();
}

}  // namespace

SERVER_HANDLERS(tasks) {
    router.AfterRequest(&GiveForNewLevel);
    router.OnNewDay(&ChangeList);
    router.OnEnter(&SendAll);
    router.On<GetTaskListCS>(
        [](Session& session) { session.Reply(DescribeTasks(session.player, session.player.Get<Tasks>().list)); });

    router.On(&Visit);
    router.On(&HandIn);
    router.On(&TakeOn);

    // ---- Rewards for several tasks together
    router.On<GetTaskTotalAwardCS>(&TakeForWholeDay);
    router.On<GetAchTotalAwardCS>(&TakeForPoints);

    // ---- The notice board
    router.On(&TakeNotice);
    router.On<CompleteOptionalTaskCS>(&FinishBounty);
    router.On<RefreshOptionalTasksCS>(&ChangeNotices);
    router.On(&PayBounty);

    // ---- Dialogues and tutorials
    router.On(&RememberDialogue);
    router.On(&EndGuide);
    router.On(&RememberStep);
    router.On<GuideStepLogCS>([](Session& session) { session.Reply(); });
}
