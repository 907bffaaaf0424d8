#include "XwQuarterlyPass.h"

#include "HasRoom.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "TaskKind.h"
#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwComePetShow.h"
#include "XwCountdown.h"
#include "XwItemDataMgr.h"
#include "XwSdkMgr.h"
#include "XwStringUtils.h"
#include "XwTaskDataMgr.h"
#include "XwTreasureItemShow.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUIWindowMgr.h"
#include "battle_pass_tables.h"
#include "drop_tables.h"
#include "gold.h"
#include "item_tables.h"
#include "send_task_root.h"

XW_COMPONENT(XwQuarterlyPass)
XW_COMPONENT(XwQuarterlyPageItem)
XW_COMPONENT(XwQuarterlyTask)
XW_COMPONENT(XwQuarterlyExpShopSan)

namespace {

constexpr int LEVELS_PER_PAGE = 7;
constexpr int SHOP_SLOTS = 19;
constexpr int PASS = 9, EXPERIENCE = 10;  // cost types of the offers
enum Reward : int { OPEN = 1, TAKEN };

int getMaxExp(int level) {  // experience needed to reach the level
    const auto row = FindRow(SharedTables::SendTask->m_QuarterlyPasslList, &XwQuarterlyPassData::m_levelId, level);
    return row ? row->m_levelExp : 0;
}

bool IsOpen(const BattlePassReward& reward) { return reward.state == OPEN && reward.item && reward.item->itemId; }
bool CanTakeLevels(const BattlePassInfoSC& data) {
    return data.info &&
           (std::ranges::any_of(data.info->rewards, IsOpen) || std::ranges::any_of(data.info->passRewards, IsOpen));
}
// Returns the first day with a claimable task, 0 if there is none.
int GetFirstClaimableDay(const BattlePassInfoSC& data) {
    int first = 0;
    for (const BattlePassTaskInfo& day : data.taskInfos)
        if (day.missionDate > 0 && day.missionDate <= data.missionDate && (!first || day.missionDate < first) &&
            std::ranges::any_of(day.tasks, &XwQuarterlyTask::IsReady))
            first = day.missionDate;
    return first;
}

}  // namespace

// ---- Levels

void XwQuarterlyPageItem::Init(const BattlePassInfo& info, int level) {
    m_lv->SetText(Text("LEVEL", level));
    SetActive(m_noLvTip, info.level < level);
    Fill(m_noPassTran, info.rewards, level, true);
    Fill(m_passTran, info.passRewards, level, info.isBuyPass);
    SetActive(m_passGround, !info.passRewards.empty());
    SetActive(m_passLock, !info.isBuyPass);
}

void XwQuarterlyPageItem::Fill(const Ref<KitGrid>& grid, const rec::List<BattlePassReward>& rewards, int level,
                               bool isOpen) {
    std::vector<BattlePassReward> shown;
    for (const BattlePassReward& reward : rewards)
        if (reward.level == level && reward.item && reward.item->itemId) shown.push_back(reward);
    grid->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", shown, [&](XwUIItemBaseSlot& slot, const auto& reward) {
        slot.Create(*reward.item);
        slot.GreyIconSet(!isOpen || reward.state == TAKEN);
        slot.SetMaskSprite(reward.state == TAKEN ? "check" : "");
    });
}

// ---- Tasks

bool XwQuarterlyTask::IsReady(const TaskData& task) {
    return task.state == TASK_STATE_RUN && GoalOf(task) >= 1 && task.progress >= GoalOf(task);
}

void XwQuarterlyTask::ChangeContext() {
    const bool isTaken = m_data.state == TASK_STATE_COMPLETE, isReady = !m_isLater && IsReady(m_data);
    m_TaskName->SetText(m_model->questTarget);
    m_progress->SetText(Format("({0}/{1})", m_data.progress, GoalOf(m_data)));
    if (m_data.item && !m_data.item->rewardItems.empty())
        m_expShow->SetText(Text("PASS_EXP", m_data.item->rewardItems[0].itemCount));
    using enum TaskKind;
    const int withoutWay[] = {19, 20, ARRIVE, BURN_INCENSE, 97, 107, 115};  // the game has no tasks of the other kinds
    const bool goes = !m_isLater && !XwAppManager::IsApCheck() &&
                      std::ranges::count(withoutWay, XwTaskDataMgr::GetConditionType(*m_model)) == 0;
    SetActive(m_button, isTaken || isReady || goes);
    XwCommon::SetButtonState(m_button,
                             isReady   ? XwCommon::BTN_STATE_CONFIRM
                             : isTaken ? XwCommon::BTN_STATE_GRAY
                                       : XwCommon::BTN_STATE_CANCEL,
                             Text(isTaken   ? "HAD_RECEIVED"
                                  : isReady ? "RECEIVE_REWARD"
                                            : "TASK_GO"),
                             isReady);
    KitButton::SetUIButtonUsable(&m_button->GetObject(), !isTaken);
}

// ---- The window

void XwQuarterlyPass::CreatWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_QUARTERLYPASS, Make("Windows/XwQuarterlyPass"));
}

void XwQuarterlyPass::Created() {
    m_self = this;
    OnReply(&XwQuarterlyPass::SetWebData);
    OnReply(GetBattlePassRewardsCS::MESSAGE, &XwQuarterlyPass::OnClaimed);
    OnReply(&XwQuarterlyPass::OnOffers);
    OnReply(&XwQuarterlyPass::OnBought);
    OnReply(CompleteTaskSC::MESSAGE, &XwQuarterlyPass::OnTaskDone);
    OnReply(BuyGoldCS::MESSAGE, &XwQuarterlyPass::Ask);
    SetActive(m_ruleBtn, !XwAppManager::IsApCheck());
    for (const int type : {PASS, EXPERIENCE}) HttpMgr::HttpCmdRequest(BattlePassMallInfoCS{.costType = type});
}

// Also called when the player returns from another window, where a task may have been completed.
void XwQuarterlyPass::Enabled() { Ask(); }
void XwQuarterlyPass::Ask() {
    if (!GetObject().IsActive()) return;  // another window covers this one
    HttpMgr::HttpCmdWaitingRequest(BattlePassInfoCS{});
}

int XwQuarterlyPass::GetPages() const {
    constexpr int MAX_LEVEL = 10'000;  // limit for wrong values from the server
    return (std::min(int(m_data.maxLevel), MAX_LEVEL) + LEVELS_PER_PAGE - 1) / LEVELS_PER_PAGE;
}

void XwQuarterlyPass::SetWebData(BattlePassInfoSC data) {
    m_data = std::move(data);
    m_time->SetLeft(m_data.remainTime);
    m_des->SetText(m_data.tips);
    if (!m_data.info) return;
    const BattlePassInfo& info = *m_data.info;
    const bool isTop = IsAtTop();
    const int need = getMaxExp(isTop ? info.level : info.level + 1), exp = isTop ? need : info.exp;
    m_nowLv->SetText(Text("LEVEL", info.level));
    m_expShow->SetText(Format("{0}/{1}", exp, need));
    m_expBar->SetValue(need > 0 ? float(exp) / float(need) : 1);
    m_state->SetText(Text(info.isBuyPass ? "ALREADY_OWNED" : "UN_FINISH"));
    SetActive(m_state, HasPassRewards());
    const bool isNew = !m_nowTaskPage || m_nowTaskPage > m_data.missionDate + 1;
    if (isNew) {  // the first reply, or a new season: select the current level and day
        m_nowPage = std::clamp(info.level / LEVELS_PER_PAGE + 1, 1, std::max(1, GetPages()));
        m_nowTaskPage = std::clamp(int(m_data.missionDate), 1, std::max(1, GetTaskDays()));
        m_seeksTasks = true;
    }
    // After opening, and after each claimed task, select the first day that has a claimable task.
    if (const int day = GetFirstClaimableDay(m_data); std::exchange(m_seeksTasks, false) && day) m_nowTaskPage = day;
    ShowPage(isNew);
    ShowTasks();
    ShowButtons();
}

void XwQuarterlyPass::ShowButtons() {
    const bool levels = CanTakeLevels(m_data), tasks = GetFirstClaimableDay(m_data) > 0;
    XwCommon::SetButtonState(m_getRewardBtn, levels ? XwCommon::BTN_STATE_CONFIRM : XwCommon::BTN_STATE_GRAY,
                             Text("PASS_TAKE_ALL"), levels);
    SetActive(m_levelRedBtn, levels);
    SetActive(m_taskRedBtn, tasks);
}

// `isOther`: this is another page than before, so the details show its first reward. Otherwise they stay as they are.
void XwQuarterlyPass::ShowPage(bool isOther) {
    m_nowPageShow->SetText(Format("{0}/{1}", m_nowPage, GetPages()));
    std::vector<int> levels;
    for (int level = (m_nowPage - 1) * LEVELS_PER_PAGE + 1;
         level <= std::min(m_nowPage * LEVELS_PER_PAGE, int(m_data.maxLevel)); ++level)
        levels.push_back(level);
    // Without rewards for owners of the pass, the other row is in the middle.
    constexpr float TWO_ROWS = -76, ONE_ROW = -158;
    Object& rows = m_levels->GetObject();
    rows.SetLocalPosition({rows.GetLocalPosition().x, HasPassRewards() ? TWO_ROWS : ONE_ROW});
    m_levels->Fill<XwQuarterlyPageItem>("Windows/XwQuarterlyPageItem", levels,
                                        [&](auto& cell, int level) { cell.Init(*m_data.info, level); });
    const auto slots = m_levels->GetObject().GetAllBelow<XwUIItemBaseSlot>(true);
    for (const auto& slot : slots) slot->m_OnClickCallback = Callback(this, &XwQuarterlyPass::OnClickItemShowBtn);
    if (isOther && !slots.empty()) OnClickItemShowBtn(*slots[0]);
}

void XwQuarterlyPass::OnClickPage(int step) {
    const int page = m_nowPage + step;
    if (page < 1 || page > GetPages() || !m_data.info) return;
    m_nowPage = page;
    ShowPage(true);
}

// Shows details of the tapped reward.
void XwQuarterlyPass::OnClickItemShowBtn(XwUIItemBaseSlot& slot) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(slot.GetItemSerId());
    if (!item) return;
    SetActive(m_petShowUI, item->m_type == ItemType::E_CARD);
    SetActive(m_itemShowUI, item->m_type != ItemType::E_CARD);
    if (item->m_type == ItemType::E_CARD) return m_petShowUI->InitPetData(item->m_characterId);
    m_itemShowUI->InitData(item->m_id);
}

void XwQuarterlyPass::OnClickkGetRewardButton() { HttpMgr::HttpCmdWaitingRequest(GetBattlePassRewardsCS{}); }
void XwQuarterlyPass::OnClaimed() {
    if (!m_data.info) return;
    for (auto* track : {&m_data.info->rewards, &m_data.info->passRewards})
        for (BattlePassReward& reward : *track)
            if (reward.state == OPEN) reward.state = TAKEN;
    ShowPage(false);
    ShowButtons();
}
void XwQuarterlyPass::OnBought(const BattlePassStateSC& state) {
    if (!state.isBuyPass || !m_data.info) return;
    XwPopupWindow::ShowPopupWindow(Text("PASS_BOUGHT"));
    Ask();
}
void XwQuarterlyPass::OnTaskDone() {
    if (!GetObject().IsActive()) return;
    XwPopupWindow::ShowPopupWindow(Text("REWARD_RECEIVED"));
    m_seeksTasks = true;
    Ask();
}

// ---- Tasks of each day, including tomorrow's

int XwQuarterlyPass::GetTaskDays() const {
    const auto shown = std::ranges::count_if(m_data.taskInfos, [](const auto& day) { return day.missionDate != -1; });
    return std::min(int(shown), m_data.missionDate + 1);
}

void XwQuarterlyPass::ShowTasks() {
    std::vector<TaskData> tasks;
    for (const BattlePassTaskInfo& day : m_data.taskInfos)
        if (day.missionDate == m_nowTaskPage)
            for (const TaskData& task : day.tasks)
                if (XwTaskDataMgr::GetTaskItemInfo(task.taskId) &&
                    (task.state == XwTaskItem::TASK_STATE_COMPLETE || XwQuarterlyTask::GoalOf(task) >= 1))
                    tasks.push_back(task);
    std::ranges::stable_sort(tasks, {}, [](const TaskData& task) {
        return XwQuarterlyTask::IsReady(task) ? 0 : task.state == XwTaskItem::TASK_STATE_COMPLETE ? 2 : 1;
    });
    m_tasks->Fill<XwQuarterlyTask>("Windows/XwQuarterlyTask", tasks, [&](XwQuarterlyTask& row, const TaskData& task) {
        row.m_isLater = m_nowTaskPage > m_data.missionDate;
        row.InitWith(task);
    });
    m_taskTip->SetText(Text("PASS_TASKS_OF_DAY", m_nowTaskPage));
}
void XwQuarterlyPass::OnClickDay(int step) {
    const int day = m_nowTaskPage + step;
    if (day < 1 || day > GetTaskDays()) return;
    m_nowTaskPage = day;
    ShowTasks();
    m_taskScroll->ResetPosition();
}
void XwQuarterlyPass::OnClickTasks() {  // the red dot may be about another day than the selected one
    if (const int day = GetFirstClaimableDay(m_data)) m_nowTaskPage = day;
    ShowTasks();
}

// ---- The shop

void XwQuarterlyPass::OnOffers(const BattlePassMallInfoSC& reply) {
    for (const MallPageModel& offer : reply.pageList)
        if ((offer.costType == PASS || offer.costType == EXPERIENCE) && HasRoom(m_offers[offer.costType]))
            m_offers[offer.costType].push_back(offer);
    SetActive(m_passShopBtn, !m_offers[PASS].empty());
    SetActive(m_expShopBtn, !m_offers[EXPERIENCE].empty());
}
void XwQuarterlyPass::ShowShop(int costType) {
    SetActive(m_mainUI, false);
    SetActive(m_shopUI, true);
    std::vector<MallPageModel> offers = m_offers[costType];
    if (costType == PASS) offers.resize(std::min(offers.size(), size_t(1)));
    else {  // orderId is the slot: one offer for each, none for invalid slots
        std::erase_if(offers, [](const auto& offer) { return offer.orderId < 1 || offer.orderId > SHOP_SLOTS; });
        std::ranges::stable_sort(offers, {}, &MallPageModel::orderId);
        const auto doubles = std::ranges::unique(offers, {}, &MallPageModel::orderId);
        offers.erase(doubles.begin(), doubles.end());
    }
    m_shopTitle->SetText(Text(costType == PASS ? "PASS_SHOP" : "PASS_EXP_SHOP"));
    m_shop->Fill<XwQuarterlyExpShopSan>("Windows/XwQuarterlyExpShopSan", offers,
                                        [](auto& cell, const MallPageModel& offer) { cell.InitData(offer); });
}
void XwQuarterlyPass::OnClicPassShopButton() {
    if (IsBought()) XwPopupWindow::ShowPopupWindow(Text("PASS_ALREADY_BOUGHT"));
    else if (m_data.info) ShowShop(PASS);
}
void XwQuarterlyPass::OnClicExpShopButton() {
    if (IsAtTop()) XwPopupWindow::ShowPopupWindow(Text("LEVEL_TOP"));
    else ShowShop(EXPERIENCE);
}
void XwQuarterlyPass::OnClicCloseShop() {
    SetActive(m_shopUI, false);
    SetActive(m_mainUI, true);
    Ask();  // something may have been bought
}
void XwQuarterlyPass::OnClicRuleButton() {
    RuleWindow::Create(Text("HUD_PASS"), Text(HasPassRewards() ? "PASS_RULES" : "PASS_RULES_FREE"));
}

void XwQuarterlyExpShopSan::InitData(const MallPageModel& offer) {
    m_offer = offer;
    m_name->SetText(offer.titleContent);
    m_shopNum->SetText(Text("PRICE_IN_YUAN", XwStringUtils::GetRealCurrencyVal(offer.costCount)));
    const auto drop = XwItemDataMgr::GetDropInfo(offer.dropId);
    const bool isItem = drop && !drop->m_dropInfoList.empty();
    SetActive(m_itemRun, isItem);  // the pass isn't an item; a fixed picture behind the slot shows it
    if (isItem)
        m_itemRun->Create({.itemId = drop->m_dropInfoList[0].m_itemId, .itemCount = drop->m_dropInfoList[0].m_amount});
}
void XwQuarterlyExpShopSan::OnClickBuyButton() {
    const XwQuarterlyPass& pass = *XwQuarterlyPass::m_self;
    if (m_offer.costType == PASS && pass.IsBought()) return XwPopupWindow::ShowPopupWindow(Text("PASS_ALREADY_BOUGHT"));
    if (m_offer.mallGoodsId) XwSdkMgr::GetOrderId(m_offer.mallGoodsId, m_offer.costCount, m_offer.titleContent, false);
}

UI_ROUTE(OPENUI_PASS) { XwQuarterlyPass::CreatWindow(); }
