// Improves a creature by the company of others, which are used up.
#include "CreatureFood.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Router.h"
#include "Strength.h"
#include "Tables.h"
#include "creature_growth.h"

static const Strength s_improved([](Player&, const Card& card, Strength::Sum& sum) {
    constexpr float PER_LEVEL = 0.02f;
    for (int stat = 1; stat <= 6 && card.strengthenLevel > 0; ++stat)
        sum.Add(stat, 1 + PER_LEVEL * float(card.strengthenLevel), true);
});

SERVER_HANDLERS(company) {
    router.On<CardStrengthenCS>([](Session& session, const CardStrengthenCS& request) {
        const CreatureFood food{GetTable<XwLocalCharacterList>("pets")};
        const Card* card = FindOwnCard(session, request.cardId);
        if (!card) return;
        if (!food.GetImproveExpNeeded(*card)) return session.Error("它怀里抱满了。");
        int experience = 0;
        for (const CreatureId id : request.usingCardIds) {
            const Card* other = session.player.FindCard(id);
            if (!other || id == request.cardId || !food.IsSupportCreature(*other)) return session.Error("这只抱不来。");
            experience += food.GetImproveExp(*other);
        }
        if (!RemoveCreatures(session, request.usingCardIds)) return;
        Card& improved = *session.player.FindCard(request.cardId);
        food.Improve(improved, experience);
        Strengthen(session, improved);
        session.Reply();
    });
}
