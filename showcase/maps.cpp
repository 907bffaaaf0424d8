// The tile maps, each as a whole.
#include "KitCamera.h"
#include "KitTiles.h"
#include "Show.h"
#include "Showcase.h"

template <int area>
static void OpenMap(Show&) {
    const Ref<Object> map = Make("Maps/" + std::to_string(area));
    const Size size = map->GetBelow<KitTiles>()->GetSize();
    Object& eye = Object::Create("Eye");
    eye.SetLocalPosition({float(size.width) / 2, float(size.height) / -2, -10});
    eye.Add<KitCamera>().SetOrthoSize(std::max(float(size.height), float(size.width) * 9 / 16) / 2);
}

#define MAP(area, what) static const ShowcaseRegister registerMap##area("map-" #area, what, OpenMap<area>)
MAP(110600001, "Acornbell");
MAP(110600002, "Stonebridge Ferry");
MAP(110600003, "Softgrass Slope");
MAP(110600004, "Rustling Barley");
MAP(110600006, "Sunstone Flats");
MAP(110600007, "Fogfir Wood");
MAP(110600008, "Drip-drop Cave");
MAP(110600009, "Mirror Lake");
MAP(110600101, "the listener's back room");
MAP(110600102, "Granny Xu's house");
MAP(110600201, "the trial hall");
MAP(110610003, "Cloudmill");
MAP(110610041, "outside the valley");
MAP(110010000, "the guild's yard");
MAP(110600005, "the long stairs");
MAP(110600800, "a valley for two");
MAP(110650101, "in front of one's own house");

// What the player sees of it.
static void LookAt(Vec3 place) {
    Make("Maps/110600001");
    Make("Prefabs/Player/FollowCamera")->SetLocalPosition(place);
}
SHOWCASE("view-day", "Acornbell, as the player sees it") { LookAt({24.5f, -18.5f, -10}); }
SHOWCASE("view-rain", "the same in the rain") {
    LookAt({20.3f, -9.2f, -10});
    Make("Effects/Common/weather_900100002", Engine::Find("FollowCamera(Clone)"));
}
