// The lamps at the foot of the long stairs: one of them at a time burns for an hour, and as long as it does all
// creatures are better at something.
#include "Clock.h"
#include "Router.h"
#include "Strength.h"
#include "world_clock_weather.h"

namespace {

using enum ProtocolId;
constexpr int64_t BURNS = 3600 * 1000;  // milliseconds
constexpr float BETTER = 1.02f;

enum { ATTACK = 2, DEFENCE, SPIRIT, CALM, SPEED };  // stats
struct Kind {
    int oil;  // in gold
    std::vector<int> stats;
};
const Kind LAMPS[] = {
    {800, {DEFENCE}}, {800, {ATTACK}}, {800, {SPEED}}, {800, {SPIRIT}}, {3000, {ATTACK, DEFENCE, SPIRIT, CALM, SPEED}}};

struct Lamp {
    int id = 0;  // from 1
    int64_t until = 0;
    static constexpr const char* NAME = "lamp";
    template <class V>
    void Each(V& v) {
        v(id, until);
    }
    bool Burns() const {
        const int64_t left = until - Clock::UnixMs();
        return id && left > 0 && left <= BURNS;  // else the clock was put back
    }
};

VorlCenterBuff Describe(Session& session) {  // 0 and 0: none burns
    const Lamp& lamp = session.player.Get<Lamp>();
    if (!lamp.Burns()) return {};
    return {.buffId = lamp.id, .buffTime = int((lamp.until - Clock::UnixMs()) / 1000) + 1};
}

void Light(Session& session, const VorlCenterBuff& request) {
    const size_t place = size_t(request.buffId) - 1;
    if (session.player.Get<Lamp>().Burns()) return session.Error("已经亮着一盏了。");
    if (place >= std::size(LAMPS)) return session.Error("没有这盏灯。");
    if (!session.Pay(Player::GOLD, LAMPS[place].oil)) return;
    session.player.Get<Lamp>() = {.id = request.buffId, .until = Clock::UnixMs() + BURNS};
    session.Reply(Describe(session));
}

const Bonuses s_light([](Session& session, std::vector<Bonus>& all) {
    const Lamp& lamp = session.player.Get<Lamp>();
    if (!lamp.Burns()) return;
    for (const int stat : LAMPS[lamp.id - 1].stats) all.push_back({stat, BETTER});
});

}  // namespace

SERVER_HANDLERS(light_tower) {
    router.On(E_RECHARGE_LIGHTTOWER_MSG_1181, [](Session& session) { session.Reply(Describe(session)); });
    router.On(E_RECHARGE_LIGHTTOWER_MSG_1182, &Light);
}
