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

SHOWCASE("kit", "the common widget styles, each with its name") { show.Window("Showcase/Kit"); }
SHOWCASE("kit-motion", "the kinds of tweens, particles, walking figures, drag and drop") {
    show.Window("Showcase/Motion");
}
SHOWCASE("battle-scene", "the battle stage with two creatures") { Make("Showcase/Duel", SampleStage()); }
SHOWCASE("kit-widgets", "tabs, lists, bars, input fields and drop-down lists") { show.Window("Showcase/Widgets"); }
SHOWCASE("kit-choice", "widgets with an open drop-down list and a focused input field") {
    const Ref<Object> window = show.Window("Showcase/Widgets");
    window->GetBelow<KitDropDown>()->Open(true);
    window->GetBelow<KitGrid>()->Layout();
    window->GetBelow<KitScroll>()->SetProgress(0.4f);
    window->FindDeep("Typed")->Get<KitInput>()->Focus();
}
