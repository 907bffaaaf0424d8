// The mine window: three shafts in which creatures dig, a panel to choose creatures for a shaft, and a panel with
// shafts of other players that can be raided.
#pragma once
#include "XwDefendCrystalMgr.h"
#include "XwUIWindow.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitTexture;
class XwUICharacterBaseSlot;

// A shaft.
class XwDCExploitItem : public Component {
public:
    void Init(const Mine& mine);
    int64_t m_id = 0;

private:
    void CountDown();
    void StartExploit();
    void StopExploit();
    void GetReward();
    void RefreshMine();

    Ref<KitLabel> m_mineName, m_topTips, m_lockDescLb, m_remindRefreshLb;
    Ref<KitTexture> m_mineBg;
    Ref<KitSprite> m_mineralIcon;
    Ref<KitGrid> m_rewardGrid, m_petGrid;
    Ref<Object> m_unLock, m_lock, m_startBtn, m_stopBtn, m_getRewardBtn, m_refreshBtn, m_gainItemPos;
    XW_TEMPLATE(XwDCExploitItem, Component, m_mineName, m_topTips, m_lockDescLb, m_remindRefreshLb, m_mineBg,
                m_mineralIcon, m_rewardGrid, m_petGrid, m_unLock, m_lock, m_startBtn, m_stopBtn, m_getRewardBtn,
                m_refreshBtn, m_gainItemPos, StartExploit, StopExploit, GetReward, RefreshMine)
};

// An item that creatures can look for in addition to the shaft's mineral.
class XwUIMineItemSlot : public Component {
public:
    void Init(int itemId);
    int m_itemId = 0;
    Ref<Object> selectObj;

private:
    Ref<KitSprite> m_bg, m_itemIcon;
    XW_TEMPLATE(XwUIMineItemSlot, Component, selectObj, m_bg, m_itemIcon)
};

// The panel to choose the creatures for a shaft, and the item to look for.
class XwDCExploitPanel : public Component {
public:
    void Init(int64_t mineId);
    void CloseWindow();

protected:
    void Created() override;

private:
    void UpdateGainItemInfo();
    void ShowRefreshes();
    void Select(int itemId);
    void ShowTeam();
    void OnSelectGainItem(Object& slot);
    void OnClickPetItem(const CardPtr& card, XwUICharacterBaseSlot& slot);
    static bool IsCanRefreshItem(const Mine& mine);  // if false, the player has been told why
    void RefreshItem();
    void OnConfirmExploit();

    int64_t m_mineId = 0;
    int m_selectItemID = 0;
    std::vector<CreatureId> m_team;  // ids of the selected creatures, in the order of selection
    Ref<KitGrid> m_gainItemGrid, m_myPetGrid, m_teamGrid;
    Ref<KitLabel> m_gainItemName, m_gainItemQuality, m_gainItemDesc, m_remainRefreshLb, m_consumeLb, m_defendPower;
    XW_TEMPLATE(XwDCExploitPanel, Component, m_gainItemGrid, m_myPetGrid, m_teamGrid, m_gainItemName, m_gainItemQuality,
                m_gainItemDesc, m_remainRefreshLb, m_consumeLb, m_defendPower, OnSelectGainItem, RefreshItem,
                OnConfirmExploit, CloseWindow)
};

// Another player's shaft that can be raided.
class XwDCLootTargetItem : public Component {
public:
    void Init(const MineLuckPlayer& target);

private:
    void StartLoot();
    MineLuckPlayer m_playerInfo;
    Ref<KitSprite> m_headIcon;
    Ref<KitLabel> m_name, m_power;
    Ref<KitGrid> m_rewardGrid;
    Ref<Object> m_lootBtn, m_hasLootBtn;
    XW_TEMPLATE(XwDCLootTargetItem, Component, m_headIcon, m_name, m_power, m_rewardGrid, m_lootBtn, m_hasLootBtn,
                StartLoot)
};

class XwDCLootSelectPanel : public Component {
public:
    void Init();
    void ClosePanel() { SetActive(&GetObject(), false); }

private:
    void RefreshLootPanel();
    void AllowRefresh();
    Ref<KitGrid> m_grid;
    Ref<KitLabel> m_remindTimeLb;
    Ref<Object> m_refreshBtn, m_nobody;
    XW_TEMPLATE(XwDCLootSelectPanel, Component, m_grid, m_remindTimeLb, m_refreshBtn, m_nobody, RefreshLootPanel,
                ClosePanel)
};

// A popup with the yield of a shaft, either finished or so far.
class XwStopExploitPopupWindow : public Component {
public:
    static void Create(const Mine& mine, bool isOver);

private:
    void Confirm();
    void CloseWindow();
    int64_t m_mineOnlyID = 0;
    Ref<KitLabel> m_desc;
    Refs<KitLabel> m_adds;  // bonuses in percent: for repelled raids, for the chosen item, for lost raids (negative)
    Ref<Object> m_addsRow, m_cancel;
    Ref<KitGrid> m_rewardGrid;
    XW_TEMPLATE(XwStopExploitPopupWindow, Component, m_desc, m_adds, m_addsRow, m_cancel, m_rewardGrid, Confirm,
                CloseWindow)
};

class XwDefendCrystalPanel : public XwUIWindow {
public:
    static void Create();
    static void GoMineFightBattle(const std::vector<CardPtr>& playerCards, const std::vector<CardPtr>& enemyCards,
                                  int64_t id);

protected:
    void Created() override;
    void Enabled() override;

private:
    void UpdateCurPanelData();
    void OnStopped(const StopMinerSC& reply);
    void OnStarted();
    void ShowLoot();
    void StartLootBattle();
    void SendChangeFormation(const std::string& team);
    void ShowExploit(int64_t mineId) { m_exploitPanel->Init(mineId); }
    void AdjustTeamGroup();
    void GetLootListMsg();
    friend XwDCExploitItem;

    Ref<KitGrid> m_crystalGroup;
    Ref<KitLabel> m_grabRemainCount, m_teamFightCount;
    Ref<XwDCExploitPanel> m_exploitPanel;
    Ref<XwDCLootSelectPanel> m_lootSelectPanel;
    XW_TEMPLATE(XwDefendCrystalPanel, XwUIWindow, m_crystalGroup, m_grabRemainCount, m_teamFightCount, m_exploitPanel,
                m_lootSelectPanel, AdjustTeamGroup, GetLootListMsg)
};
