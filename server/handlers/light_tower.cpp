// The lamps at the foot of the long stairs. A burning lamp raises some stats of all creatures for an hour. Only one
// lamp burns at a time.
#include "light_tower.h"

#include "Clock.h"
#include "Router.h"
#include "Strength.h"
#include "nap_pavilions.h"

namespace {

using enum BonusType;
constexpr int64_t BURN_TIME = 3600 * 1000;  // milliseconds
constexpr float BONUS_FACTOR = 1.02f;

struct Kind {
    int oil;  // price in gold
    std::vector<int> stats;
};
const Kind LAMPS[] = {{800, {DEFENCE}},
                      {800, {ATTACK}},
                      {800, {SPEED}},
                      {800, {SPECIAL_ATTACK}},
                      {3000, {ATTACK, DEFENCE, SPECIAL_ATTACK, SPECIAL_DEFENCE, SPEED}}};

struct Lamp {
    int id = 0;  // from 1; 0 if none was lit
    int64_t until = 0;
    SAVED("lamp", id, until)
    bool Burns() const {
        const int64_t left = until - Clock::UnixMs();
        return id && left > 0 && left <= BURN_TIME;  // more is left only if the clock was set back
    }
};

VorlCenterBuff Describe(Session& session) {  // all 0 if no lamp burns
    const Lamp& lamp = session.player.Get<Lamp>();
    if (!lamp.Burns()) return {};
    return {.buffId = lamp.id, .buffTime = int((lamp.until - Clock::UnixMs()) / 1000) + 1};
}

void Light(Session& session, const SetLightTowerCS& request) {
    const size_t place = size_t(request.buffId) - 1;
    if (session.player.Get<Lamp>().Burns()) return session.Error("已经亮着一盏了。");
    if (place >= std::size(LAMPS)) return session.Error("没有这盏灯。");
    if (!session.Pay(Player::GOLD, LAMPS[place].oil)) return;
    session.player.Get<Lamp>() = {.id = request.buffId, .until = Clock::UnixMs() + BURN_TIME};
    session.Reply(Describe(session));
}

const Bonuses s_light([](Session& session, std::vector<Bonus>& all) {
    const Lamp& lamp = session.player.Get<Lamp>();
    if (!lamp.Burns()) return;
    for (const int stat : LAMPS[lamp.id - 1].stats) all.push_back({stat, BONUS_FACTOR});
});

}  // namespace

SERVER_HANDLERS(light_tower) {
    router.On<GetLightTowerCS>([](Session& session) { session.Reply(Describe(session)); });
    router.On(&Light);
}
