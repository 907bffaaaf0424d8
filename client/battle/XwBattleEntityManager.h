// Runs a battle, from the entrance of the first two creatures to its result. There is one while a battle is open.
#pragma once
#include "XwBattleDataMgr.h"

class XwBattleEntityManager : public Component {
public:
    using Creature = Ref<XwCharacterEntity>;
    static inline Ref<XwBattleEntityManager> m_self;
    static inline Creature m_staCurrHeroEntity, m_staCurrEnemyEntity;  // who acts this turn

    void StartBattle();

    // ---- Bringing creatures onto the field
    void ShowWaveHero(const WavePoolPtr& pool);
    void ShowWaveEnemy(const WavePoolPtr& pool);
    void ShowWaveByEntity(XwCharacterEntity& who);

    // ---- Turns
    void StartTurnManager();
    void StopTurnManager();

    // ---- Switching
    void PreChangeCharacter(const Creature& old, const Creature& newcomer, bool forced, bool batonPass);
    bool ForceToChangeVN(int campType, int skillId);  // false: the move fails
    // The answers of the player where the flow asked him; a baton pass goes to the battle's data instead.
    void ChangeVNQueryConfirmByEntity(const Creature& from, const Creature& chosen, const Creature& batonPass);
    void ChangeVNQueryCancel(const Creature& from);
    bool m_changeVNQueryFlag = false;  // it waits for that answer

    // ---- The end
    static void CatchPetSuccProc(const CatchPetSC& reply, int ballId);
    void DoBattleFailed();
    void BattleEndProc(bool lost);

    bool m_isInSelectingSkill = false;  // the player chooses a move
    int m_playerEntityDeadCount = 0;    // own ones that fainted
    Ref<Object> m_characterLayer;       // where the creatures stand

    XW_TEMPLATE(XwBattleEntityManager, Component, m_characterLayer)
};
