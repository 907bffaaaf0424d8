// The season pass. Its tasks have the ids FIRST to LAST. Players who have bought the pass also get the rewards of the
// second row.
#include "Days.h"
#include "Drops.h"
#include "Letters.h"
#include "LiveEvents.h"
#include "Payments.h"
#include "Router.h"
#include "Tables.h"
#include "Tasks.h"
#include "battle_pass.h"
#include "named_currencies.h"
#include "named_items.h"
#include "send_task_root.h"
#include "task_tables.h"

namespace {

constexpr int SEASON_DAYS = 28, TASKS_PER_DAY = 4, FIRST = 200900001, LAST = 200909999;
enum Reward { CLOSED, OPEN, TAKEN };

const auto& Levels() { return GetTable<XwSendInfo>("SendTask").m_QuarterlyPasslList; }

ItemMsg GetReward(int level, bool pass) {
    if (pass)
        return level % 10 == 0 ? ItemMsg{.itemId = Named::HEART_BELL, .itemCount = 1}
               : level % 2     ? ItemMsg{.itemId = Named::DEW, .itemCount = 10 + level}
                               : ItemMsg{.itemId = Named::COPPER_BELL, .itemCount = 2};
    return level % 5 == 0 ? ItemMsg{.itemId = Named::MEAT_BUN, .itemCount = 2}
           : level % 2    ? ItemMsg{.itemId = Named::GOLD, .itemCount = 200 + 20 * level}
                          : ItemMsg{.itemId = Named::BIG_JUICE, .itemCount = 1};
}

BattlePassInfoSC& Pass(Player& player) {
    BattlePassInfoSC& pass = player.Get<BattlePassInfoSC>();
    const int64_t today = Days::Today(), season = today / SEASON_DAYS;
    if (!pass.info) {
        constexpr const char* NAMES[] = {"收麦", "腌菜", "点灯", "开河"};
        BattlePassInfo& info = pass.info.make();
        pass.maxLevel = int(Levels().size());
        pass.tips = "这一季叫「" + std::string(NAMES[season % 4]) + "」。慢慢来，麦子也不是一天黄的。";
        for (int level = 1; level <= pass.maxLevel; ++level) {
            info.rewards.push_back({.level = level, .item = GetReward(level, false)});
            info.passRewards.push_back({.level = level, .item = GetReward(level, true)});
        }
        std::vector<const XwLocalTaskInfo*> deeds;
        for (const XwLocalTaskInfo& quest : GetTable<XwLocalQuestCntx>("allQuest").m_taskList)
            if (quest.questId >= FIRST && quest.questId <= LAST) deeds.push_back(&quest);
        for (int day = 1; day <= SEASON_DAYS && !deeds.empty(); ++day) {
            BattlePassTaskInfo tasks{.missionDate = day};
            for (int i = 0; i < TASKS_PER_DAY; ++i) {
                const XwLocalTaskInfo& deed = *deeds[size_t((season + day) * TASKS_PER_DAY + i) % deeds.size()];
                TaskData task{.id = deed.questId + day * 1000, .taskId = deed.questId, .target = deed.conditionArgsNum};
                task.item = DropItems{.rewardItems = {{.itemId = Player::EXPERIENCE, .itemCount = 120}}};
                tasks.tasks.push_back(task);
            }
            pass.taskInfos.push_back(tasks);
        }
    }
    if (pass.totalMissionDate == 0) {  // seasons of SEASON_DAYS days follow each other
        pass.missionDate = int(today % SEASON_DAYS) + 1;
        pass.remainTime = Days::SecondsUntil((season + 1) * SEASON_DAYS);
    }
    return pass;
}

// While payments are closed, only players who own the pass see the second row.
BattlePassInfoSC Show(Session& session) {
    BattlePassInfoSC pass = Pass(session.player);
    if (!pass.info->isBuyPass && !ArePaymentsOpen(session)) pass.info->passRewards.clear();
    return pass;
}

// The tasks of this season's days up to today. Later ones don't count yet.
std::vector<rec::List<TaskData>*> TasksOf(Player& player) {
    BattlePassInfoSC& pass = player.Get<BattlePassInfoSC>();
    std::vector<rec::List<TaskData>*> lists;
    for (BattlePassTaskInfo& day : pass.taskInfos)
        if (day.missionDate <= pass.missionDate) lists.push_back(&day.tasks);
    return lists;
}

void UnlockRewards(BattlePassInfo& info) {  // makes the rewards of all levels reached available
    for (auto* track : {&info.rewards, &info.passRewards})
        for (BattlePassReward& reward : *track)
            if (reward.level <= info.level && reward.state == CLOSED && (track == &info.rewards || info.isBuyPass))
                reward.state = OPEN;
}
void AddExperience(Player& player, int experience) {
    BattlePassInfoSC& pass = Pass(player);
    BattlePassInfo& info = *pass.info;
    info.exp += experience;
    while (info.level < pass.maxLevel && info.exp >= Levels()[size_t(info.level)].m_levelExp)
        info.exp -= Levels()[size_t(info.level++)].m_levelExp;
    UnlockRewards(info);
}
void PayExperience(Session& session, const TaskData& task) {
    if (task.item && !task.item->rewardItems.empty())
        AddExperience(session.player, task.item->rewardItems[0].itemCount);
}

// ---- For real money: the pass itself, and bags of experience

enum CostType { FOR_PASS = 9, FOR_EXPERIENCE };
struct Offer {
    const char* name;
    CostType type;
    int price, experience, drop;  // price in cents; the drop list only shows the contents in the shop
};
constexpr int FIRST_GOODS = 200100071;
constexpr Offer OFFERS[] = {{"这一季的季票", FOR_PASS, 3000, 0, 0},
                            {"一小袋季票分", FOR_EXPERIENCE, 600, 300, 650221},
                            {"一大袋季票分", FOR_EXPERIENCE, 1800, 1000, 650222},
                            {"一麻袋季票分", FOR_EXPERIENCE, 3000, 2000, 650223}};

BattlePassMallInfoSC Describe(Session& session, int type) {
    BattlePassMallInfoSC reply;
    for (size_t i = 0; i < std::size(OFFERS); ++i)
        if (OFFERS[i].type == type && ArePaymentsOpen(session))
            reply.pageList.push_back({.mallGoodsId = FIRST_GOODS + int(i),
                                      .orderId = int(reply.pageList.size()) + 1,
                                      .titleContent = OFFERS[i].name,
                                      .costType = type,
                                      .costCount = OFFERS[i].price,
                                      .dropId = OFFERS[i].drop});
    return reply;
}

// Returns 0 while the goods would have no effect: the pass is bought already, or the highest level is reached. The
// order then waits for the next season.
const Goods s_goods([](Session& session, int goodsId) {
    const size_t place = size_t(goodsId - FIRST_GOODS);
    if (place >= std::size(OFFERS)) return 0;
    const Offer& offer = OFFERS[place];
    BattlePassInfoSC& pass = Pass(session.player);
    BattlePassInfo& info = *pass.info;
    if (offer.type == FOR_PASS ? info.isBuyPass : info.level >= pass.maxLevel) return 0;
    if (offer.type == FOR_PASS) {
        info.isBuyPass = true;
        UnlockRewards(info);
        session.Push(BattlePassStateSC{.isBuyPass = true});
    } else {
        AddExperience(session.player, offer.experience);
    }
    return offer.price;
});

rec::List<ItemMsg> TakeRewards(BattlePassInfo& info) {
    rec::List<ItemMsg> gifts;
    for (auto* track : {&info.rewards, &info.passRewards})
        for (BattlePassReward& reward : *track)
            if (reward.state == OPEN) {
                AddItems(gifts, {*reward.item});
                reward.state = TAKEN;
            }
    return gifts;
}

// Opens the tasks of the new day. When a season has ended, untaken rewards are mailed, and a new season begins.
void BeginDay(Session& session, int days) {
    BattlePassInfoSC& pass = session.player.Get<BattlePassInfoSC>();
    const int64_t today = Days::Today();
    if (pass.info && today / SEASON_DAYS != (today - days) / SEASON_DAYS) {
        for (auto* list : TasksOf(session.player))
            for (const TaskData& task : *list)
                if (!task.state && task.progress >= task.target) PayExperience(session, task);
        if (const auto gifts = TakeRewards(*pass.info); !gifts.empty())
            SendMail(session.server, session.player, "上一季落下的", "一季过完了，没拿的都在这儿。新的一季已经开头了。",
                     gifts);
        pass = {};
    }
    Pass(session.player);
    RecountCreatures(session.player);  // for tasks that count what the player owns
    session.Push(Show(session));
}

BattlePassRedPointSC GetRedPoint(Session& session) {
    const BattlePassInfoSC& pass = session.player.Get<BattlePassInfoSC>();
    bool waits = pass.info && (std::ranges::count(pass.info->rewards, OPEN, &BattlePassReward::state) ||
                               std::ranges::count(pass.info->passRewards, OPEN, &BattlePassReward::state));
    if (pass.info && pass.info->level < pass.maxLevel)  // at the highest level, tasks bring nothing any more
        for (auto* list : TasksOf(session.player))
            for (const TaskData& task : *list) waits |= !task.state && task.progress >= task.target;
    return {.show = waits};
}

}  // namespace

// The last of the features that its tasks ask for.
static const LiveEvent s_event(ActivityType::E_QUARTERLYPASS, SystemType::E_CHAMPION_ROAD);
static const KeepTasks s_tasks({.lists = &TasksOf, .pay = &PayExperience});

SERVER_HANDLERS(activity_pass) {
    router.On<BattlePassInfoCS>([](Session& session) { session.Reply(Show(session)); });
    router.On<GetBattlePassRewardsCS>([](Session& session) {
        const rec::List<ItemMsg> gifts = TakeRewards(*Pass(session.player).info);
        if (gifts.empty()) return session.Error("还没有能领的。");
        session.Give(gifts);
        session.Reply();
    });
    router.On<BattlePassMallInfoCS>([](Session& session, const BattlePassMallInfoCS& request) {
        session.Reply(Describe(session, request.costType));
    });
    router.On<BattlePassRedPointCS>([](Session& session) { session.Reply(GetRedPoint(session)); });
    router.PushOnChange<BattlePassRedPointSC>(&GetRedPoint);
    router.OnNewDay(&BeginDay);
}
