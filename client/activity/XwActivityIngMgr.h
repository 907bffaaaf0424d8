// The events window, the UI "XwActivityIng": two lists of current activities on the left, each on a tab of its own, and
// the selected activity with its rewards on the right. The data is in XwLocalActivityDataMgr.
#pragma once
#include "ActivityAward.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class KitScroll;
class KitSprite;
class KitTexture;
class KitToggle;

// An activity in a list.
class XwActivityIngList : public Component {
public:
    void SetActivity(const Activity& activity);

    int m_activityId = 0;
    Ref<KitToggle> m_toggle;
    Ref<Object> m_redPoint;

private:
    Ref<KitLabel> m_name;
    Ref<KitSprite> m_icon;
    XW_TEMPLATE(XwActivityIngList, Component, m_toggle, m_redPoint, m_name, m_icon)
};

// A row with a reward of the activity: its condition or cost, its items, and a button.
class XwActivityIngGet : public Component {
public:
    // `before` is the requirement of the previous reward: in rankings, the last rank that gets it.
    void SetAward(const Activity& activity, const ActivityState& state, int index, int before);
    void SetMeal(const Activity& activity, const ActivityState& state, int meal);  // index of the meal, 0 to 2
    void SetDrop(const Activity& activity, const ActivityState& state);  // for activities with a single reward

    void OnClickGetRewardButton();

private:
    void SetActivity(const Activity& activity);
    void ShowOffer(const ActivityAward& award);
    void Send();

    Activity m_activity;  // only its id and type, since each row of a long list has a copy
    std::vector<ItemMsg> m_price;
    ActivityAward::Offer m_offer = ActivityAward::NOT_YET;
    const char* m_refusal = "";
    int m_index = 0;  // of the reward; 0 for all meals, since servers know which one is ready
    Ref<KitLabel> m_tip, m_limit, m_times;
    Ref<KitGrid> m_cost, m_rewards;
    Ref<KitSprite> m_button;
    Ref<Object> m_arrow;  // between cost and reward
    XW_TEMPLATE(XwActivityIngGet, Component, m_tip, m_limit, m_times, m_cost, m_rewards, m_button, m_arrow,
                OnClickGetRewardButton)
};

class XwActivityIngMgr : public Component {
public:
    static void OpenActityToContinuLogin();  // shows the rewards for daily logins
    static inline bool isOpenToContinuLogin = false;

protected:
    void Created() override;

private:
    void AskStates();
    void OnActivities();
    void Refresh();
    void OnUpdate(int kind);
    void OnFundBought(const ActivityExtActionCS& bought);
    void OnNewCreatures(const GetCardsSC& reply);
    void SetActivityList();
    void SetActivityRedPoint();
    void SetActivityShow();
    void ShowRows(const Activity& activity, const ActivityState& state);
    void ShowHeader(const Activity& activity, const ActivityState& state);
    void SelectTab(bool second);
    void OnClickTab(int second);
    void OnClickActivityList(Object& row);
    void OnClickGoTo();
    void OnClickBuyJiJin();
    void OnClickRankBtn();

    int m_shown = 0;             // id of the activity on the page
    int m_first = 0;             // id of the activity that was last selected in the first list
    bool m_isListed = false;     // the lists are filled
    Ref<Object> m_loopCharging;  // replaces the page for activities of type E_LOOP_CHARGING
    Refs<KitToggle> m_tabs;
    Refs<Object> m_tabPoints, m_panels;
    Refs<KitGrid> m_lists;
    Ref<Object> m_page, m_goTo, m_header, m_buy, m_bought, m_nothing;
    Ref<KitSprite> m_rank;
    Ref<KitTexture> m_banner;
    Ref<KitLabel> m_name, m_time, m_intro, m_score, m_place;
    Ref<KitScroll> m_scroll;
    Ref<KitGrid> m_rows;
    XW_TEMPLATE(XwActivityIngMgr, Component, m_tabs, m_tabPoints, m_panels, m_lists, m_page, m_goTo, m_header, m_buy,
                m_bought, m_rank, m_nothing, m_banner, m_name, m_time, m_intro, m_score, m_place, m_scroll, m_rows,
                OnClickTab, OnClickActivityList, OnClickGoTo, OnClickBuyJiJin, OnClickRankBtn)
};
