// The season pass window: levels with rewards for everybody and additional ones for buyers of the pass, tasks that give
// experience for these levels, and a shop that sells the pass and experience.
#pragma once
#include "XwTaskItem.h"
#include "XwUIWindow.h"
#include "battle_pass.h"

class KitGrid;
class KitProgress;
class KitScroll;
class KitSprite;
class KitToggle;
class XwComePetShow;
class XwCountdown;
class XwTreasureItemShow;
class XwUIItemBaseSlot;

// A level with its rewards.
class XwQuarterlyPageItem : public Component {
public:
    void Init(const BattlePassInfo& info, int level);

private:
    void Fill(const Ref<KitGrid>& grid, const rec::List<BattlePassReward>& rewards, int level, bool isOpen);
    Ref<KitLabel> m_lv;
    Ref<Object> m_noLvTip;  // shown while the level isn't reached
    Ref<Object> m_passGround, m_passLock;
    Ref<KitGrid> m_noPassTran, m_passTran;
    XW_TEMPLATE(XwQuarterlyPageItem, Component, m_lv, m_noLvTip, m_passGround, m_passLock, m_noPassTran, m_passTran)
};

class XwQuarterlyTask : public XwTaskItem {
public:
    bool m_isLater = false;  // task of a future day, which can't be handed in yet
    static int GoalOf(const TaskData& task) { return task.target >= 1 ? task.target : task.targetId; }
    static bool IsReady(const TaskData& task);

protected:
    void ChangeContext() override;

private:
    void OnClick();
    Ref<KitLabel> m_expShow, m_progress;
    Ref<KitSprite> m_button;
    XW_TEMPLATE(XwQuarterlyTask, XwTaskItem, m_expShow, m_progress, m_button, OnClick)
};

// An offer in the shop, for real money.
class XwQuarterlyExpShopSan : public Component {
public:
    void InitData(const MallPageModel& offer);

private:
    void OnClickBuyButton();
    MallPageModel m_offer;
    Ref<XwUIItemBaseSlot> m_itemRun;
    Ref<KitLabel> m_name, m_shopNum;
    XW_TEMPLATE(XwQuarterlyExpShopSan, Component, m_itemRun, m_name, m_shopNum, OnClickBuyButton)
};

class XwQuarterlyPass : public XwUIWindow {
public:
    static void CreatWindow();
    static inline Ref<XwQuarterlyPass> m_self;
    bool IsBought() const { return m_data.info && m_data.info->isBuyPass; }
    // Whether there are rewards for owners of the pass. While it isn't for sale, only they see them.
    bool HasPassRewards() const { return m_data.info && !m_data.info->passRewards.empty(); }
    bool IsAtTop() const { return m_data.info && m_data.info->level >= m_data.maxLevel; }

protected:
    void Created() override;
    void Enabled() override;

private:
    void Ask();
    void SetWebData(BattlePassInfoSC data);
    void OnOffers(const BattlePassMallInfoSC& reply);
    void OnClaimed();
    void OnBought(const BattlePassStateSC& state);
    void OnTaskDone();

    void ShowPage(bool isOther);
    void ShowTasks();
    void ShowButtons();
    void ShowShop(int costType);
    int GetPages() const;
    int GetTaskDays() const;

    void OnClickItemShowBtn(XwUIItemBaseSlot& slot);
    void OnClickPage(int step);
    void OnClickDay(int step);
    void OnClickTasks();
    void OnClickkGetRewardButton();
    void OnClicPassShopButton();
    void OnClicExpShopButton();
    void OnClicCloseShop();
    void OnClicRuleButton();

    BattlePassInfoSC m_data;
    std::map<int, std::vector<MallPageModel>> m_offers;  // by cost type
    int m_nowPage = 1, m_nowTaskPage = 0;
    bool m_seeksTasks = false;  // with the next reply, select the first day with a claimable task
    Ref<Object> m_mainUI, m_shopUI, m_ruleBtn, m_levelRedBtn, m_taskRedBtn, m_passShopBtn, m_expShopBtn;
    Ref<KitLabel> m_nowLv, m_expShow, m_state, m_des, m_nowPageShow, m_taskTip, m_shopTitle;
    Ref<KitProgress> m_expBar;
    Ref<XwCountdown> m_time;
    Ref<KitGrid> m_levels, m_tasks, m_shop;
    Ref<KitScroll> m_taskScroll;
    Ref<KitSprite> m_getRewardBtn;
    Ref<XwTreasureItemShow> m_itemShowUI;
    Ref<XwComePetShow> m_petShowUI;
    XW_TEMPLATE(XwQuarterlyPass, XwUIWindow, m_mainUI, m_shopUI, m_ruleBtn, m_levelRedBtn, m_taskRedBtn, m_passShopBtn,
                m_expShopBtn, m_itemShowUI, m_nowLv, m_expShow, m_state, m_des, m_nowPageShow, m_taskTip, m_shopTitle,
                m_expBar, m_time, m_levels, m_tasks, m_shop, m_taskScroll, m_getRewardBtn, m_petShowUI, OnClickPage,
                OnClickDay, OnClickTasks, OnClickkGetRewardButton, OnClicPassShopButton, OnClicExpShopButton,
                OnClicCloseShop, OnClicRuleButton)
};
