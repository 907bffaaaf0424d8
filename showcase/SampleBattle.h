// A battle that doesn't run: the stage, the battle screen, and two teams of sample creatures, the first of each on the
// field.
#pragma once
#include "XwBattlePlayerEntity.h"
#include "XwBattleTypes.h"

struct SampleBattle {
    explicit SampleBattle(int type = XwInstanceType::E_TYPE_NPC);
    Ref<Object> root;
    Ref<XwBattlePlayerEntity> own, enemy;
    XwCharacterEntity& First(const Ref<XwBattlePlayerEntity>& side) const {
        return *side->m_wavePoolList.front()->m_characterList.front();
    }
    void Choose();  // begins the player's turn: the command bar slides in
};

Ref<Object> SampleStage();  // without creatures
