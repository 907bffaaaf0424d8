// A visit to the valley for two: its bosses, the chests of those that are beaten, and leaving. Exists only while the
// player is there.
#pragma once
#include "Callback.h"
#include "Component.h"
#include "valley_for_two.h"

class KitGrid;
class KitLabel;
class XwChampionChest;
class XwDupBreakTipWin;
struct RspMsgCntx;

class XwDupMgr : public Component {
public:
    static Ref<Object> Enter();
    static bool IsIn() { return bool(instance); }
    static bool GetChangeFormationState();     // the teammate is changing their line-up
    static bool IsOnlyForTeammate(int npcId);  // the player has beaten this boss, but the teammate hasn't
    static void RequestBattle(int npcId, Callback<> refused);
    static void OnDupPVEBattle(int npcId, int difficulty, Callback<> refused = {});
    static const Ref<XwDupMgr>& GetInstance() { return instance; }

    int GetTotalBoss() const { return m_totalBoss; }
    void GoTo(int npcId);  // the player walks there

protected:
    void Created() override;
    void Destroyed() override;

private:
    void OnVisitInfo(const DoubleZoneEnterInfoSC& info);
    void InitDup(const DoubleZoneEnterInfoSC& info);
    void ShowBosses();
    void CreateChest(int npcId);
    void DupBattleOver(int npcId, bool isWin);
    Routine RemoveBoss(int npcId);
    void OnChestOpened(const RspMsgCntx& reply);
    void OnFormation(const std::string& formation);
    static void SendStatus(bool isChanging);
    void OnStatus(const DoubleZoneStatusBroadcastCS& status);
    void OnOffline(const TeamOfflineSC& mate);
    void ShowDisconnection();
    void OnFinish(const DoubleZoneFinishRewardSC& result);
    void OnLeaveTogether();
    void DupChatShow(const std::vector<ChatMsg>& messages);
    Routine TeamerChatShow();

    void ExplainBtnClick();
    void ExitBtnClick();
    void AdjustBtnClick();
    void Leave();
    void ImmediateExit();
    int CountKilled() const;

    static inline Ref<XwDupMgr> instance;
    DoubleZoneEnterInfoSC m_dupData;
    std::optional<DoubleZoneEnterInfoSC> m_pendingInfo;  // applied after a fight and the dialogue that follows it
    int m_totalBoss = 0;
    bool isChangeFormation = false;
    std::map<int, Ref<XwChampionChest>> m_chestList;  // by NPC
    bool m_isMateGone = false;
    Ref<Object> m_breakTip, m_leaveTip;
    Ref<KitLabel> m_name, m_progress;
    Ref<KitGrid> m_bosses;
    std::vector<ChatMsg> m_chatMsg;  // messages of the other player that aren't shown yet
    bool isInShowMemberChat = false;
    XW_TEMPLATE(XwDupMgr, Component, m_name, m_progress, m_bosses, ExplainBtnClick, ExitBtnClick, AdjustBtnClick)
};

// A boss in the list at the edge of the screen. On a tap, the player walks there.
class XwDupCarnetItem : public Component {
public:
    void Init(const XwLocalNpc& npc, bool isKilled, bool isChestOpen);

private:
    void OnClick();
    int m_npcId = 0;
    bool m_isKilled = false;
    Ref<KitLabel> LbDes;
    Ref<Object> BeKilled, ChestBoxFlag;
    XW_TEMPLATE(XwDupCarnetItem, Component, LbDes, BeKilled, ChestBoxFlag, OnClick)
};
