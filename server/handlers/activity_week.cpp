// Targets for a player's first seven days. Their tasks have the ids FIRST to LAST, spread evenly over the days.
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "Letters.h"
#include "LiveEvents.h"
#include "Router.h"
#include "Tables.h"
#include "Tasks.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "seven_day_targets.h"
#include "task_tables.h"

namespace {

constexpr int DAYS = 7, DAYS_TO_TAKE_REWARDS = 3, FIRST = 200800001, LAST = 200899999;
constexpr int CREATURE_ITEM = Named::NIGHTCUP - 69000000;  // the item that brings the creature
enum Step { NOT_YET, MET, TAKEN };

rec::List<ItemMsg> Things(std::initializer_list<std::pair<int, int>> items) {
    rec::List<ItemMsg> list;
    for (const auto& [id, count] : items) list.push_back({.itemId = id, .itemCount = count});
    return list;
}

void Begin(Session& session, TargetActivityInfoSC& info) {
    std::vector<const XwLocalTaskInfo*> deeds;
    for (const XwLocalTaskInfo& quest : GetTable<XwLocalQuestCntx>("allQuest").m_taskList)
        if (quest.questId >= FIRST && quest.questId <= LAST) deeds.push_back(&quest);
    info.title = "ribbon_gold";  // sprite behind the window's title
    info.tasks.resize(DAYS);
    for (size_t i = 0; i < deeds.size(); ++i) {
        info.tasks[i % DAYS].day = int(i % DAYS) + 1;
        TaskData task{.id = deeds[i]->questId,
                      .taskId = deeds[i]->questId,
                      .target = std::max(1, int(deeds[i]->conditionArgsNum))};
        task.item = DropItems{.rewardItems = RollDrop(session.server, deeds[i]->questDrop)};
        info.tasks[i % DAYS].tasks.push_back(task);
    }
    TargetActivityTopRewardInfo& top = info.topRewardInfo.make();
    top.desc = "七天里做完这些事，夜盏虫就提着灯来你家。它说路黑，其实是想蹭饭。";
    top.petId = Named::NIGHTCUP;
    const rec::List<ItemMsg> gifts[] = {Things({{Named::COPPER_BELL, 3}}), Things({{Named::DEW, 50}}),
                                        Things({{Named::HEART_BELL, 1}})};
    int count = 0;
    for (const auto& gift : gifts) top.rewards.push_back({.count = count += 4, .item = DropItems{.rewardItems = gift}});
}

TargetActivityInfoSC& Info(Session& session) {
    TargetActivityInfoSC& info = session.player.Get<TargetActivityInfoSC>();
    const int64_t lastDay = Days::Today() + DAYS - info.date;
    info.remainTime = std::max(0, Days::SecondsUntil(lastDay + DAYS_TO_TAKE_REWARDS + 1));
    if (info.topRewardInfo) info.topRewardInfo->rewardRemainTime = std::max(0, Days::SecondsUntil(lastDay + 1));
    return info;
}

bool IsDone(const TaskData& task) { return !task.state && task.progress >= task.target; }
void MarkDone(TargetActivityTopRewardInfo& top, TaskData& task) {
    constexpr int HANDED_IN = 1;
    task.state = HANDED_IN;
    ++top.currentCount;
    for (TargetActivityReward& step : top.rewards)
        if (step.state == NOT_YET && top.currentCount >= step.count) step.state = MET;
}
// Sends the rewards that were earned but not taken in time.
void SendUntakenRewards(Session& session, TargetActivityInfoSC& info) {
    TargetActivityTopRewardInfo& top = *info.topRewardInfo;
    rec::List<ItemMsg> rest;
    for (TargetActivityTask& day : info.tasks)
        for (TaskData& task : day.tasks)
            if (IsDone(task)) {
                MarkDone(top, task);
                if (task.item) AddItems(rest, task.item->rewardItems);
            }
    for (TargetActivityReward& step : top.rewards) {
        if (step.state != MET) continue;
        step.state = TAKEN;
        if (step.item) AddItems(rest, step.item->rewardItems);
        if (&step == &top.rewards.back()) rest.push_back({.itemId = CREATURE_ITEM, .itemCount = 1});
    }
    if (!rest.empty())
        SendMail(session.server, session.player, "头七天落下的", "夜盏虫提着灯等过你。没拿的都在这儿。", rest);
}
bool IsOn(Player& player) { return player.Get<TargetActivityInfoSC>().date <= DAYS + DAYS_TO_TAKE_REWARDS; }
void BeginDay(Session& session, int days) {
    TargetActivityInfoSC& info = session.player.Get<TargetActivityInfoSC>();
    const bool isFirst = info.tasks.empty();
    info.date = isFirst ? 1 : info.date + days;
    if (!IsOn(session.player)) SendUntakenRewards(session, info);
    if (isFirst) {
        Begin(session, info);
        RecountCreatures(session.player);
    }
    session.Push(Info(session));
}

std::vector<rec::List<TaskData>*> TasksOf(Player& player) {
    std::vector<rec::List<TaskData>*> lists;
    if (!IsOn(player)) return lists;  // tasks done now don't count any more
    for (TargetActivityTask& day : player.Get<TargetActivityInfoSC>().tasks) lists.push_back(&day.tasks);
    return lists;
}
void SendChanges(Player& player, const rec::List<TaskData>& changed) {
    player.Push(TargetActivityTaskUpdateSC{.tasks = changed});
}

void TakeTask(Session& session, const TargetActivityGetTaskRewardCS& request) {
    TargetActivityInfoSC& info = Info(session);
    for (auto* list : TasksOf(session.player))
        for (TaskData& task : *list) {
            if (task.id != request.taskId || !IsDone(task)) continue;
            TargetActivityTopRewardInfo& top = *info.topRewardInfo;
            MarkDone(top, task);
            if (task.item) session.Give(task.item->rewardItems);
            SendChanges(session.player, {task});
            return session.Reply(
                TargetActivityGetTaskRewardSC{.currentCount = top.currentCount, .rewards = top.rewards});
        }
    session.Error("还差一点。");
}

void TakeSteps(Session& session, const TargetActivityGetRewardCS&) {
    TargetActivityTopRewardInfo& top = *Info(session).topRewardInfo;
    if (top.rewardRemainTime > 0) return session.Error("还没到开箱子的时候。");
    for (TargetActivityReward& step : top.rewards) {
        if (step.state != MET) continue;
        step.state = TAKEN;
        if (step.item) session.Give(step.item->rewardItems);
        if (&step == &top.rewards.back() && top.petId)
            GiveCreature(session, MakeCreature(session.server, top.petId, 10));
    }
    session.Reply(TargetActivityGetRewardSC{.rewards = top.rewards});
}

TargetActivityRedPointSC GetRedPoint(Session& session) {
    const TargetActivityInfoSC& info = session.player.Get<TargetActivityInfoSC>();
    bool hasReward = info.topRewardInfo && info.date > DAYS &&
                     std::ranges::count(info.topRewardInfo->rewards, MET, &TargetActivityReward::state);
    for (const TargetActivityTask& day : info.tasks)
        for (const TaskData& task : day.tasks) hasReward |= day.day <= info.date && IsDone(task);
    return {.show = hasReward};
}

}  // namespace

// The last of the features that its tasks ask for.
static const LiveEvent s_event(ActivityType::E_SEVEN_TARGET, SystemType::E_BATTLE_CENTER,
                               [](Session& session) { return IsOn(session.player); });
static const KeepTasks s_tasks({.lists = &TasksOf, .tell = &SendChanges});

SERVER_HANDLERS(activity_week) {
    router.On<TargetActivityInfoCS>([](Session& session) { session.Reply(Info(session)); });
    router.On(&TakeSteps);
    router.On(&TakeTask);
    router.On<TargetActivityRedPointCS>([](Session& session) { session.Reply(GetRedPoint(session)); });
    router.PushOnChange<TargetActivityRedPointSC>(TargetActivityRedPointCS::MESSAGE, &GetRedPoint);
    router.OnNewDay(&BeginDay);
}
