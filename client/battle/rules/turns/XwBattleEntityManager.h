// Runs a battle of two sides, from the entrance of the first two creatures to the result. Exists while such a battle is
// open.
//
// Fight plays the turns and replaces fainted creatures. FightOnline does the same with the decisions that the fight
// server sends. Each switch of creatures is a coroutine of its own, because moves cause switches, too; the turns wait
// for it. All of this advances in ticks and doesn't depend on the frame rate.
#pragma once
#include <deque>

#include "XwBattleDataMgr.h"
#include "live_fight.h"
#include "masters.h"

struct MsgNode;

class XwBattleEntityManager : public Component {
public:
    using Creature = Ref<XwCharacterEntity>;
    using Creatures = Refs<XwCharacterEntity>;
    static inline Ref<XwBattleEntityManager> m_self;
    static inline Ref<XwCharacterEntity> m_staCurrHeroEntity, m_staCurrEnemyEntity;  // the two that fight in this turn

    void StartBattle();
    // Returns whether the opponent is a rare creature on the map. It is an NPC, but fights itself, so the fight begins
    // without a trainer and a bell.
    static bool IsOpponentCreature();

    // ---- Switching
    void PreChangeCharacter(const Creature& old, const Creature& newcomer, SwitchKind kind = SwitchKind::NORMAL);
    bool ForceToChangeVN(int campType, int skillId);  // returns false if the move fails
    bool IsSwitching() const { return m_switches > 0 || m_changeVNQueryFlag; }
    // The player's answers to questions of this class. Those about a baton pass go to XwBattleDataMgr instead.
    void ChangeVNQueryConfirmByEntity(const Creature& from, const Creature& chosen, const Creature& batonPass);
    void ChangeVNQueryCancel(const Creature& from);
    bool m_changeVNQueryFlag = false;  // waiting for that answer

    // ---- The end
    static void CatchPetSuccProc(const CatchPetSC& reply, int ballId);
    void DoBattleFailed();
    void CloseScene();
    void BattleEndProc(bool lost);
    static void ReportLeaving();  // tells the server about a battle that was left early
    // Fill in the player's creatures and items, also for battles that the player leaves early.
    static void SetAllCardInfoForStorage(PassLevelCS& report);
    static void SetAllCardInfoForStorage(EndChallengeCS& report);

    bool m_isInSelectingSkill = false;  // the player is choosing an action
    bool m_isAskingServer = false;      // the battle can't go on before the reply
    int m_playerEntityDeadCount = 0;    // the player's creatures that have fainted
    Ref<Object> m_characterLayer;       // parent of all creatures

protected:
    void Created() override;
    void Destroyed() override;

private:
    // ---- Set-up
    void CreateSides();
    void CreatePools(const XwBattleDataMgr::Side& side, const BattleInfo::Cards& cards, const std::string& trainer);
    Routine Prepare();
    Routine OpenCombat();
    void ShowWaveHero(const WavePoolPtr& pool);
    void ShowWaveEnemy(const WavePoolPtr& pool);
    void ShowWaveByEntity(const Creature& who);

    // ---- Turns
    Routine Fight();
    Routine PlayTurn();
    bool SetUpTurn();  // returns false if the turn limit is exceeded
    void ChooseForEnemy();
    bool IsOverTime();
    Routine WaitForChoice();
    bool HasChosen() const;
    Routine RunQueue(bool withFallen);  // withFallen: also if a side has no creature on the field
    void Act(const XwBattleDataMgr::Side& side);
    Routine EndTurn();
    bool IsIdle() const;  // no action, bullet or switch is under way
    static bool BothStand();
    void InCombatChangeVN(XwCharacterEntity& newcomer);
    void PlayerSkipThisTurn();
    void PanelShown() { m_isInSelectingSkill = true; }
    void PanelHidden() { m_isInSelectingSkill = false; }
    void TurnEndProcess() { m_hasTurnEnded = true; }

    // ---- Waves
    Routine ChangeWave();
    Routine ReplaceEnemy();
    Routine ReplaceOwn(bool enemyFell);
    Routine Finish(bool lost);
    void OnFainted(XwCharacterEntity& who);
    void UpdateWavePoolState(XwCharacterEntity& who) { XwBattleDataMgr::UpdateWavePoolState(who); }

    // ---- Switching
    Routine DoChangeCharacter(Creature old, Creature newcomer, SwitchKind kind);
    Routine Leave(Creature old, Creature newcomer, bool forced);
    Routine BePursued(Creature old, Creature opponent);
    void ForceToOpenCharacterChangeWindow(XwCharacterEntity& who);
    void ChangeVNQueryConfirmByForce(const Creature& from, const Creature& chosen, const Creature& batonPass);
    void ChangeVNQueryCancelByForce(const Creature& from);

    // ---- Live fights
    Routine FightOnline();
    Routine PlayOnlineTurn();
    Routine RunActions(PVPRoundActionsSC actions);
    Routine EndOnlineTurn();
    Routine ReplaceOnline();
    Routine EndRound(bool lost);
    Routine NextRound();
    void OnReady(const MsgNode& reply);
    void OnActions(const PVPRoundActionsSC& reply);
    void OnOffline(const PVPOfflineSC& reply);
    void AskOnline();
    void SendDecision(const XwBattleDataMgr::Side& side);
    void SendSwitch(const Creature& from, const Creature& newcomer);
    void DoManualSkill(XwCharacterEntity& who);
    void RealPvpOpTimeOutProc();

    // ---- The end
    void PreDoEscape();
    bool CanEscape() const;
    void DoEscapeSucc();
    void DoEscapeFailed();
    Routine BattleForceFailed();
    Routine PreForceBattleEnd(std::string line);
    void SendResult(bool won);
    void StopFighting();

    // ---- Watchdog: closes a battle in which nothing happens any more
    Routine Watch();
    void ResetIdleTime() { m_idleSeconds = 0; }
    int m_idleSeconds = 0;

    int m_currWaveIndex = 0;  // number of enemy waves that are defeated
    int m_switches = 0;       // number of switches under way
    bool m_hasTurnEnded = false;
    int m_lastFaintedCamp = 0;                // camp of the creature that fainted last
    bool m_isRealPvpReady = false;            // both players are ready
    bool m_isDecisionExpected = false;        // the server is waiting for this player's decision
    std::deque<PVPRoundActionsSC> m_actions;  // received but not played yet, the oldest first
    int m_teamRoundBattleCount = 0, m_heroWinTime = 0, m_enemyWinTime = 0;

    XW_TEMPLATE(XwBattleEntityManager, Component, m_characterLayer)
};
