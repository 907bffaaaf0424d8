// News on posters: one a day, until the player has seen all that he is old enough for.
#include "Days.h"
#include "Table.h"
#include "sign_in_online_gifts_notices.h"

namespace {

struct Poster {
    const char* picture;
    int level;  // from which on it concerns him
};
constexpr Poster POSTERS[] = {{"news_two", 14}, {"news_whale", 17}};

struct Posters {
    int seen = 0;
    bool isDue = false;
    static constexpr const char* NAME = "posters";
    template <class V>
    void Each(V& v) {
        v(seen, isDue);
    }
};

}  // namespace

SERVER_ROWS(posters) {
    table.OnNewDay([](Session& session, int) {
        const int64_t came = session.player.info.createTime / 1000 + Clock::Zone();
        session.player.Get<Posters>().isDue = came / Days::LENGTH < Days::Today();  // the first day is full enough
    });
    table.OnEnter([](Session& session) {
        Posters& posters = session.player.Get<Posters>();
        const Poster* next = size_t(posters.seen) < std::size(POSTERS) ? &POSTERS[posters.seen] : nullptr;
        if (!posters.isDue || !next || session.player.info.level < next->level) return;
        posters.isDue = false;
        ++posters.seen;
        session.Push(ProtocolId::E_GET_NOIICE_MSG_6507,
                     OpenAdvertisementSC{.adtList = {{.url = next->picture, .desplayType = 1}}});
    });
}
