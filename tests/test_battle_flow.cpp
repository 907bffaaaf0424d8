// Whole battles, from the entrance to the end.
#include "Bout.h"
#include "Package.h"
#include "SampleCreatures.h"
#include "Test.h"
#include "XwConfig.h"

namespace {
constexpr int SPROUT = 170101011, FOX = 170101041, GNAWER = 170101071;
}

TEST("A battle runs to its end") {
    UsePackage();
    ConfigTables::ReadAgain();
    Bout bout({SampleCreature(SPROUT, 12)}, {SampleCreature(GNAWER, 8)}, 11);
    const auto end = bout.Run();
    for (const auto& line : bout.log) printf("%s\n", line.c_str());
    CHECK_EQ(int(end), int(Bout::WON));
}
