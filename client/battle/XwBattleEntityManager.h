// Runs a battle, from the entrance of the first two creatures to its result. There is one while a battle is open.
//
// Fight goes turn by turn and changes waves; FightOnline does the same by what the fight server sends. A switch runs
// beside them, since moves cause it too, and they wait for it. All of it advances in ticks, so the frame rate changes
// nothing.
#pragma once
#include <deque>

#include "XwBattleDataMgr.h"
#include "realtime_pvp_fight.h"
#include "story_levels_sweeps.h"

struct MsgNode;

class XwBattleEntityManager : public Component {
public:
    using Creature = Ref<XwCharacterEntity>;
    using Creatures = Refs<XwCharacterEntity>;
    static inline Ref<XwBattleEntityManager> m_self;
    static inline Creature m_staCurrHeroEntity, m_staCurrEnemyEntity;  // who acts this turn

    void StartBattle();

    // ---- Switching
    void PreChangeCharacter(const Creature& old, const Creature& newcomer, bool forced, bool batonPass);
    bool ForceToChangeVN(int campType, int skillId);  // false: the move fails
    bool IsSwitching() const { return m_switches > 0 || m_changeVNQueryFlag; }
    // The answers of the player where the flow asked him; a baton pass goes to the battle's data instead.
    void ChangeVNQueryConfirmByEntity(const Creature& from, const Creature& chosen, const Creature& batonPass);
    void ChangeVNQueryCancel(const Creature& from);
    bool m_changeVNQueryFlag = false;  // it waits for that answer

    // ---- The end
    static void CatchPetSuccProc(const CatchPetSC& reply, int ballId);
    void DoBattleFailed();
    void CloseScene();
    Routine EndFirstBattle();  // of a new player
    void BattleEndProc(bool lost);
    // What the reports of a battle say about the player's creatures and items; also of one that was left early.
    static void SetAllCardInfoForStorage(PassLevelCS& report);
    static void SetAllCardInfoForStorage(EndChallengeCS& report);
    static void SendSafariResultMsg(bool isWin);
    static void SendChampionResultMsg(bool isWin);

    bool m_isInSelectingSkill = false;  // the player chooses what to do
    bool m_isAskingServer = false;      // its answer decides how it goes on
    int m_playerEntityDeadCount = 0;    // own ones that fainted
    Ref<Object> m_characterLayer;       // where the creatures stand

protected:
    void Created() override;
    void Destroyed() override;

private:
    // ---- Set-up
    void CreateSides();
    void CreatePools(const XwBattleDataMgr::Side& side, const XwInstanceItem::Cards& cards, const std::string& master);
    Routine Prepare();
    Routine OpenCombat();
    void ShowWaveHero(const WavePoolPtr& pool);
    void ShowWaveEnemy(const WavePoolPtr& pool);
    void ShowWaveByEntity(const Creature& who);

    // ---- Turns
    Routine Fight();
    Routine PlayTurn();
    bool SetUpTurn();  // false: the battle has lasted long enough
    void ChooseForEnemy();
    bool IsOverTime();
    Routine WaitForChoice();
    bool HasChosen() const;
    Routine RunQueue(bool withFallen);  // also while one side has nobody on the field
    void Act(const XwBattleDataMgr::Side& side);
    Routine EndTurn();
    bool IsQuiet() const;  // nobody acts, nothing flies, nobody is on the way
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
    void NoteFallen(XwCharacterEntity& who);
    void UpdateWavePoolState(XwCharacterEntity& who) { XwBattleDataMgr::UpdateWavePoolState(who); }

    // ---- Switching
    Routine DoChangeCharacter(Creature old, Creature newcomer, bool forced, bool batonPass);
    Routine Leave(Creature old, Creature newcomer, bool forced);
    Routine BePursued(Creature old, Creature opponent);
    void ForceToOpenCharacterChangeWindow(XwCharacterEntity& who);
    void ChangeVNQueryConfirmByForce(const Creature& from, const Creature& chosen, const Creature& batonPass);
    void ChangeVNQueryCancelByForce(const Creature& from);

    // ---- Over the fight server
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

    // ---- The last net: a battle in which nothing happens any more is left.
    Routine Watch();
    void Stir() { m_quietSeconds = 0; }
    int m_quietSeconds = 0;

    int m_currWaveIndex = 0;  // waves of the enemy that are cleared
    int m_switches = 0;       // under way
    bool m_hasTurnEnded = false;
    int m_lastFallen = 0;                     // the camp of whoever fainted last
    bool m_isRealPvpReady = false;            // so are both players
    bool m_isAwaited = false;                 // the server waits for this player's decision
    std::deque<PVPRoundActionsSC> m_actions;  // as they came
    int m_teamRoundBattleCount = 0, m_heroWinTime = 0, m_enemyWinTime = 0;

    XW_TEMPLATE(XwBattleEntityManager, Component, m_characterLayer)
};
