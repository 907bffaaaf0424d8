// Random taps, starting from random windows.
#include "Fuzzer.h"
#include "Log.h"
#include "RandomTap.h"
#include "Show.h"
#include "Showcase.h"
#include "Test.h"
#include "Touch.h"
#include "Watchdog.h"

namespace {

struct TapRun {
    std::string name;
    int number;
};
const std::vector<TapRun>& Visitors() {
    static const std::vector<TapRun> visitors = [] {
        std::vector<TapRun> all;
        for (int i = 0; i < 24; ++i) all.push_back({"visitor " + std::to_string(i + 1), i});
        return all;
    }();
    return visitors;
}

}  // namespace

TEST_EACH("fuzz: random taps cause no errors", Visitors(), const TapRun& visitor) {
    constexpr int TAPS = 25;
    Watchdog doing;
    for (int round = 0; round < Fuzzer::GetLength(); ++round) {
        const uint64_t seed = Fuzzer::GetSeed() + uint64_t(visitor.number) * 1000 + uint64_t(round);
        Fuzzer dice(seed);
        const ShowcaseRow& row = dice.Pick(ShowcaseRow::All());
        std::string way = row.name + ", seed " + std::to_string(seed);
        doing(way);
        std::string error;
        Log::Show(Log::Level(3));
        Log::Listen([&](Log::Level level, const std::string& line) {
            const bool isRefusal =
                line.starts_with("E_") || line.starts_with("server");  // some rows show what others own
            if (level == Log::Level::Error && !isRefusal) error = line;
        });
        {
            Show show;
            row.open(show);
            show.Wait(1.5f);
            for (int i = 0; i < TAPS && error.empty(); ++i) {
                const Vec2 pixel = PickTapPosition(dice);
                const Ref<KitBox> touched = Touch::FindAt(pixel);
                way += "\n    " + (touched ? touched->GetObject().GetPath() : "nothing");
                doing(way);
                Touch::Down(pixel);
                if (dice.Roll(10) == 0)
                    Touch::Move(pixel + Vec2{float(dice.Roll(300) - 150), float(dice.Roll(300) - 150)});
                Touch::Up(pixel);
                show.Wait(dice.Roll(4) ? 0.3f : 1.5f);
                if (dice.Roll(3)) show.Settle();
            }
        }
        Log::Listen({});
        CHECK(error.empty(), way, error);
    }
}
