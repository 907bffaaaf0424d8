// The stats of creatures: six that grow with them, and six shares that its pieces of equipment bring. Whoever asks,
// client or server, gets the same to the last point: single precision, every sum and product in its place.
//     const int health = CreatureStats{pets, items, training, user}.Get(card, card.level, *species.m_abilityInfo)[0];
#pragma once

class CreatureStats {
public:
    using Values = std::array<int, 6>;  // health, then attack, defence, special attack, special defence, speed
    // The tables that say how they grow.
    const XwLocalCharacterList& pets;
    const XwLocalItemList& items;
    const XwLocalEffortValueInfo& training;
    const XwLocalUserData& user;

    // `isNext`: as after the next step of awakening. What isn't a player's has individual values and awakening from its
    // row, or none.
    Values Get(const Card& card, int level, const XwLocalAbilityInfo& base, bool isNext = false, bool isEnemy = false,
               const XwLocalEnemyInfo* enemy = nullptr) const;
    int GetPower(const Values& values) const;  // combat power

    static constexpr float CRITICAL_RATE = 1.0f / 16, CRITICAL_DAMAGE = 1.5f;  // anybody's
    struct Edges {
        float criticalRate = 0, criticalDmg = 0;  // how often a hit is critical, and how much more than usual it hurts
        float dodge = 0, block = 0;               // less often hit, and less hurt
        float weaknessAtk = 0, penetration = 0;   // harder on weaknesses; of the other's guard it ignores so much
    };
    Edges GetEdges(const Card& card) const;

    // What some experience is worth to it: carried things may teach.
    static int GetLearned(const XwLocalItemList& items, const Card& card, int experience);

    // What they come from; none where the tables know nothing.
    static Values GetBase(const Card& card, const XwLocalAbilityInfo& base);      // some have base values of their own
    const LocalStarContentInfo* GetStar(const Card& card, int star) const;        // the steps of a star
    const XwLocalAwakenStageList* GetStage(const Card& card, bool isNext) const;  // of awakening
    int GetTrained(int effort, int type) const;                                   // points; types count from 1
    std::array<float, 6> GetStones(const Card& card) const;                       // what it wears adds
    std::vector<const XwLocalSuperPetStoneAbility*> GetWoken(const Card& card) const;  // of the stone that can wake
    bool IsAwake(const XwLocalSuperPetStoneCondition& condition, const Card& card) const;

private:
    const XwGameDataValue& GetConstants(int id) const;
    const XwLocalCharacterInfo* GetSpecies(const Card& card) const;
    const LocalStarLvAbilityInfo* GetStarStep(const Card& card) const;
};
