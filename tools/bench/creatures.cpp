// Lists of 300 creatures.
#include "Bench.h"
#include "KitWidgets.h"
#include "SampleCreatures.h"
#include "Screen.h"
#include "XwCharacterDataMgr.h"
#include "XwUICharacterBaseSlot.h"

using bench::Keep;
using Mgr = XwCharacterDataMgr;

namespace {

const Mgr::Cards& Collection() {
    if (Mgr::Instance->m_pbCharacterList.empty()) OwnCreatures(300);
    return Mgr::Instance->m_pbCharacterList;
}

void Fill(const Ref<KitGrid>& grid) {
    grid->Fill<XwUICharacterBaseSlot>("Characters/UICharacterBaseSlot", Collection(),
                                      [](XwUICharacterBaseSlot& slot, const CardPtr& card) { slot.Create(card); });
}
Ref<KitGrid> List() {
    Collection();
    static const Ref<KitGrid> grid = TheShow().Window("Showcase/Species")->GetBelow<KitGrid>();
    Fill(grid);
    Engine::Frame(1.0f / 60);
    return grid;
}

}  // namespace

MEASURE("creatures: combat power of 300", 2) {
    Collection();
    return {[] {
        for (const CardPtr& card : Collection()) Keep(Mgr::GetCombatPowerValue(card->id));
    }};
}
MEASURE("creatures: finding which of 300 are busy", 2) {
    Collection();
    return {[] {
        for (const CardPtr& card : Collection()) Keep(Mgr::IsAllFormationing(*card));
    }};
}
MEASURE("creatures: a frame that refills 300 slots", 16) {
    return {[grid = List()] {
        Fill(grid);
        Engine::Frame(1.0f / 60);
    }};
}
MEASURE("creatures: a frame while scrolling 300 slots", 16) {
    return {[list = List()->GetObject().GetAbove<KitScroll>()] {
        static int s_frame = 0;
        list->SetProgress(float(++s_frame % 200) / 200);
        Engine::Frame(1.0f / 60);
    }};
}
