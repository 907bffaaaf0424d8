// The stats of creatures: six that grow with the level, and six rates that depend on the equipment. Client and server
// must get exactly the same results, so the calculations use single precision, and their order must not be changed.
//
//     const int health = CreatureStats{pets, items, training, user}.Get(card, card.level, *species.m_abilityInfo)[0];
#pragma once
#include "RowPtr.h"

class CreatureStats {
public:
    using Values = std::array<int, 6>;  // health, then attack, defence, special attack, special defence, speed
    // The config tables that the stats depend on.
    const XwLocalCharacterList& pets;
    const XwLocalItemList& items;
    const XwLocalEffortValueInfo& training;
    const XwLocalUserData& user;

    // `isNext` calculates the stats after the next step of awakening. For an `isEnemy`, the individual values and
    // awakening are those of the row `enemy`, or 0 if it is null.
    Values Get(const Card& card, int level, const XwLocalAbilityInfo& base, bool isNext = false, bool isEnemy = false,
               RowPtr<XwLocalEnemyInfo> enemy = nullptr) const;
    int GetPower(const Values& values) const;  // combat power

    static constexpr float CRITICAL_RATE = 1.0f / 16, CRITICAL_DAMAGE = 1.5f;  // of all creatures
    struct EquipmentRates {
        float criticalRate = 0, criticalDmg = 0;  // chance of a critical hit, and its additional damage
        float dodge = 0, block = 0;  // reduces the opponent's hit chance; share of the damage that is blocked
        float weaknessAtk = 0, penetration = 0;  // more damage to weaknesses; share of the defence that is ignored
    };
    EquipmentRates GetEdges(const Card& card) const;

    // Returns the experience that the creature really gets, since carried items may increase it.
    static int GetGainedExp(const XwLocalItemList& items, const Card& card, int experience);

    // Parts of the calculation. The pointers are null if the tables have no matching row.
    static Values GetBase(const Card& card, const XwLocalAbilityInfo& base);       // some have their own base values
    RowPtr<LocalStarContentInfo> GetStar(const Card& card, int star) const;        // the steps of a star
    RowPtr<XwLocalAwakenStageList> GetStage(const Card& card, bool isNext) const;  // the stage of awakening
    int GetEffortBonus(int effort, int type) const;          // in stat points; the first type is 1
    std::array<float, 6> GetStones(const Card& card) const;  // added by its stones
    // Active abilities of stone 0.
    std::vector<const XwLocalSuperPetStoneAbility*> GetActiveStoneAbilities(const Card& card) const;
    bool IsAwake(const XwLocalSuperPetStoneCondition& condition, const Card& card) const;

private:
    const XwGameDataValue& GetConstants(int id) const;
    RowPtr<XwLocalCharacterInfo> GetSpecies(const Card& card) const;
    RowPtr<LocalStarLvAbilityInfo> GetStarStep(const Card& card) const;
};
