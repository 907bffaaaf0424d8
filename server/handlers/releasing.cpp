// Releasing creatures, which leave something behind.
#include "releasing.h"

#include "CreatureRemoval.h"
#include "Days.h"
#include "Drops.h"
#include "RandomStream.h"
#include "Router.h"
#include "Tables.h"
#include "Tasks.h"
#include "pets_root.h"

namespace {

// Returns the species that are wanted today. They leave more behind.
rec::List<SpeciesId> GetWanted() {
    constexpr size_t SPECIES = 3;
    rec::List<SpeciesId> wanted;
    for (const auto& species : GetTable<XwLocalCharacterList>("pets").m_characterList)
        if (species.m_petRank == 1 && species.m_belongGrassId) wanted.push_back(species.m_id);
    RandomStream(int(Days::Today())).Shuffle(std::span(wanted));
    wanted.resize(std::min(wanted.size(), SPECIES));
    return wanted;
}
constexpr int WANTED_FACTOR = 2;  // factor; the client takes it from type value 42

struct SentHome {
    static constexpr int MAX_PER_DAY = 20;
    int today = 0;
    SAVED("sent home", today)
};

}  // namespace

SERVER_HANDLERS(releasing) {
    router.OnNewDay([](Session& session, int) { session.player.Get<SentHome>().today = 0; });
    router.On<CardAwakenRecommendCS>([](Session& session) {
        session.Reply(CardAwakenRecommendSC{.data = CardDecompose{.cardId = GetWanted(),
                                                                  .resolveMax = SentHome::MAX_PER_DAY,
                                                                  .resolve = session.player.Get<SentHome>().today}});
    });
    router.On<CardDecomposeCS>([](Session& session, const CardDecomposeCS& request) {
        int& sent = session.player.Get<SentHome>().today;
        rec::List<ItemMsg> left;
        for (const CreatureId id : request.usingCardIds) {
            const Card* card = session.player.FindCard(id);
            const auto species = card ? FindSpecies(card->cardId) : nullptr;
            if (!species || sent >= SentHome::MAX_PER_DAY) continue;  // beyond the limit, creatures leave nothing
            ++sent;
            rec::List<ItemMsg> gifts = RollDrop(session.server, species->m_ReleaseDropId);
            if (std::ranges::count(GetWanted(), species->m_id))
                for (ItemMsg& item : gifts) item.itemCount *= WANTED_FACTOR;
            AddItems(left, gifts);
        }
        if (!RemoveCreatures(session, request.usingCardIds, LEAVE_TEAMS)) return;
        CountTask(session.player, TaskKind::SEND_HOME, 0, int(request.usingCardIds.size()));
        session.Give(left);
        session.Reply();
    });
}
