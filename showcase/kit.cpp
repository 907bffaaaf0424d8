// The engine's own gallery.
#include "KitCamera.h"
#include "KitClips.h"
#include "Show.h"
#include "Showcase.h"

SHOWCASE("kit", "common looks, each with its name") { show.Window("Showcase/Kit"); }
SHOWCASE("battle-scene", "two creatures seen in space") { Make("Showcase/Battle"); }
