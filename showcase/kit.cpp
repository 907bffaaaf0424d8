// The widgets and effects of the engine.
#include "KitCamera.h"
#include "KitClips.h"
#include "KitDropDown.h"
#include "KitGrid.h"
#include "KitInput.h"
#include "KitScroll.h"
#include "SampleBattle.h"
#include "Show.h"
#include "Showcase.h"

SHOWCASE("kit", "common looks, each with its name") { show.Window("Showcase/Kit"); }
SHOWCASE("kit-motion", "each kind of tween, particles, walking figures, drag and drop") {
    show.Window("Showcase/Motion");
}
SHOWCASE("battle-scene", "two creatures seen in space") { Make("Showcase/Duel", SampleStage()); }
SHOWCASE("kit-widgets", "tabs, lists, bars, inputs and choices") { show.Window("Showcase/Widgets"); }
SHOWCASE("kit-choice", "the same with an open list and a field being typed in") {
    const Ref<Object> window = show.Window("Showcase/Widgets");
    window->GetBelow<KitDropDown>()->Open(true);
    window->GetBelow<KitGrid>()->Layout();
    window->GetBelow<KitScroll>()->SetProgress(0.4f);
    window->FindDeep("Typed")->Get<KitInput>()->Focus();
}
