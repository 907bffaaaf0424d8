#include "BattleSim.h"
#include "Bench.h"
#include "Canvas.h"
#include "Engine.h"
#include "SampleBattle.h"
#include "SampleCreatures.h"
#include "Template.h"
#include "XwCharacterDataMgr.h"

using bench::Keep;

namespace {

// A team of various species and levels, different for each number.
std::vector<Card> Team(int number, int size) {
    const auto& species = XwCharacterDataMgr::GetLocalCharacterList();
    std::vector<Card> team;
    for (int i = 0; i < size; ++i)
        team.push_back(
            SampleCreature(species[size_t(number * 7 + i * 5) % species.size()].m_id, 5 + (number + i) % 60));
    return team;
}

}  // namespace

MEASURE("battles: a whole fight, six against six", 50) {
    return {[own = Team(1, 6), others = Team(2, 6)] {
        BattleSim sim(own, others, 11);
        sim.keepsLog = false;
        Keep(sim.Run());
    }};
}
MEASURE("battles: 1,000 fights, 1 to 3 on each side", 10'000) {
    return {[] {
        for (int i = 0; i < 1000; ++i) {
            BattleSim sim(Team(i, 1 + i % 3), Team(i + 500, 1 + i % 3), i + 1);
            sim.keepsLog = false;
            if (sim.Run() == BattleSim::STUCK) std::printf("Battle %d is stuck.\n", i);
        }
    }};
}
MEASURE("battles: drawing a frame with effects", 4) {
    if (!Canvas::Get().IsDrawing()) Canvas::Get().Open({.kind = Canvas::Hidden});
    static SampleBattle s_battle;
    s_battle.Choose();
    for (int element = 0; element < 18; ++element) Make("Effects/Common/Hit_" + std::to_string(element), s_battle.root);
    return {[] { Engine::Frame(1 / 60.f); }};
}
