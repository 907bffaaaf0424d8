// The window of the valley for two, with its bosses, difficulties and rewards. From here, the player can fight a boss
// without walking there, sweep the bosses, bring all bosses back, or look for a teammate.
#pragma once
#include "RowPtr.h"
#include "XwUIWindow.h"
#include "valley_for_two.h"

class KitDropDown;
class KitGrid;
class KitLabel;

class XwCreateTeamPanel : public XwUIWindow {
public:
    static void CreateWin();                             // shows a message if the text TEAM_PVE_SWITCH is 0
    enum DupState : int { UNPASS, HASPASS, HASREWARD };  // DoubleZoneInfo::isThrough
    static std::vector<const XwLocalNpc*> GetBosses(int areaId);

protected:
    void Created() override;
    void Enabled() override;

private:
    void OnInfos(const DoubleZoneInfoSC& reply);
    void OnDungeon(const XwLocalVNAreaInfo& area);
    void ShowDungeon();
    void OnBoss(int npcId);
    void OnPattern(int wanted);
    void ShowBoss();
    DoubleZoneInfo* FindZone();
    int GetRefreshesLeft() const;

    void StartBtnClick();
    void OnClickRaidButton();
    void OnClickRefreshBtn();
    void SendRefresh();
    void RewardBtnClick();
    void AdjustBtnClick();
    void TeamBtnClick();
    void RuleBtnClick();
    void OnFormation(const std::string& formation);
    void OnRefreshed();
    void OnRaided(const DoubleZoneSweepSC& reply);
    void OnPassInfo(const DoubleZoneFinishInfoSC& reply);

    rec::List<DoubleZoneInfo> m_zones;
    int m_areaId = 0, m_bossId = 0, m_diff = 0, m_refreshed = 0;
    RowPtr<XwLocalVipPrivilegeData> m_allowed;
    Ref<KitGrid> m_dupGrid, m_bossGrid, m_dropGrid;
    Refs<KitGrid> m_enemyGrids;
    Ref<KitDropDown> m_pattern;
    Ref<KitLabel> m_refreshLabel, m_levelLabel;
    Ref<Object> m_raidBtn, m_refreshBtn, m_rewardBtn;
    XW_TEMPLATE(XwCreateTeamPanel, XwUIWindow, m_dupGrid, m_bossGrid, m_dropGrid, m_enemyGrids, m_pattern,
                m_refreshLabel, m_levelLabel, m_raidBtn, m_refreshBtn, m_rewardBtn, OnBoss, StartBtnClick,
                OnClickRaidButton, OnClickRefreshBtn, RewardBtnClick, AdjustBtnClick, TeamBtnClick, RuleBtnClick)
};

// An opponent in a list.
class XwBossItem : public Component {
public:
    void Init(const XwLocalNpc& npc, bool isDefeated);
    void ShowStars(int stars);                  // 0 to 3
    void ShowStrongest(const XwLocalNpc& npc);  // shows the NPC's strongest creature instead of the NPC
    void Choose(bool on);
    // Shows the NPC's creatures and rewards. The rewards are doubled while the activity `twice` is on.
    static void ShowOffer(const XwLocalNpc& npc, const Ref<KitGrid>& enemies, const Ref<KitGrid>& drops, int twice);

private:
    Ref<KitLabel> m_name;
    Ref<Object> BeDefeat, m_chosen, m_figure, m_stars;
    Refs<Object> m_lit;
    XW_TEMPLATE(XwBossItem, Component, m_name, BeDefeat, m_chosen, m_figure, m_stars, m_lit)
};

// Shown once all bosses of the valley for two are beaten: the player can open one of the boxes.
class XwInfluenceRewardPopup : public Component {
public:
    static void Create(const DoubleZoneFinishInfoSC& info, int areaId);

private:
    void OnClickBox(Object& box);
    void CloseWindow();

    int m_checkPointID = 0;
    Refs<Object> m_boxes;
    Ref<KitLabel> m_name, m_lv, m_modelLb, m_killLb;
    XW_TEMPLATE(XwInfluenceRewardPopup, Component, m_boxes, m_name, m_lv, m_modelLb, m_killLb, OnClickBox, CloseWindow)
};

// The result of a sweep in the valley for two or on the long stairs: the NPCs that were passed, and the rewards.
class XwInfluenceSweepPopup : public Component {
public:
    static void Create(const rec::List<int>& passed, const rec::List<ItemMsg>& rewards);

private:
    Routine Play(rec::List<int> passed, rec::List<ItemMsg> rewards);
    void CloseWindow();
    Ref<KitGrid> m_npcGrid, m_rewardGrid;
    XW_TEMPLATE(XwInfluenceSweepPopup, Component, m_npcGrid, m_rewardGrid, CloseWindow)
};
