// The frame loop with 2,000 updated objects and 500 waiting routines, and collecting what a camera sees.
#include "Engine.h"

#include "Bench.h"
#include "KitCamera.h"
#include "SceneView.h"
#include "Template.h"

namespace {

class Busy : public Component {
public:
    int frames = 0;
    Routine WaitLong() { co_await Seconds(1e9f); }

protected:
    void Update() override { ++frames; }
    XW_TEMPLATE(Busy, Component)
};
XW_COMPONENT(Busy)

}  // namespace

MEASURE("a frame: 2,000 updates and 500 coroutines", 0.1) {
    for (int i = 0; i < 2000; ++i) {
        Busy& busy = Object::Create("busy").Add<Busy>();
        if (i % 4 == 0) busy.StartRoutine(&Busy::WaitLong);
    }
    return {[] { Engine::Frame(1.0f / 60); }};
}

MEASURE("listing the visible ones of 1,500 widgets", 1) {
    Templates::Add("Windows/Bench", R"(<Node><KitRoot/><Camera name="Camera"><Panel>
        <Repeat count="500" step="2 1"><Node><Sprite sprite="Common/white" size="10 10"/><Label text="1"/></Node></Repeat></Panel></Camera></Node>)");
    KitCamera* camera = Make("Windows/Bench")->GetBelow<KitCamera>().get();
    return {[=] { bench::Keep(SceneView(*camera, SceneView::Drawn).GetItems().size()); }};
}
