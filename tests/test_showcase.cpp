#include "Canvas.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "KitLabel.h"
#include "KitRoot.h"
#include "Log.h"
#include "Package.h"
#include "SceneView.h"
#include "Show.h"
#include "Showcase.h"
#include "Test.h"
#include "TextLayout.h"
#include "Touch.h"

namespace {

constexpr const char* NOTHING = "shows nothing";

constexpr Rect SCREEN{0, 0, 1280, 720};

struct LabelPeek : KitLabel {
    static const TextLayout& Layout(const KitLabel& label) { return (label.*&LabelPeek::GetLayout)(); }
};

// What a player would stumble over in what is on the screen now.
Strings Faults() {
    Strings faults;
    const auto tell = [&](const Component& who, const std::string& what) {
        faults.push_back(who.GetObject().GetPath() + " " + what);
    };
    // Below a cover nothing is meant to be read or touched.
    const Refs<KitCamera> cameras = KitCamera::All();
    const auto covers = [](const Seen& item) {
        return static_cast<const KitBox&>(*item.component).GetArea().width > KitRoot::WIDTH;
    };
    size_t first = 0;
    bool isEmpty = true;
    for (size_t i = 0; i < cameras.size(); ++i) {
        const SceneView touched(*cameras[i], SceneView::Touchable);
        if (cameras[i]->IsInWindow() && std::ranges::any_of(touched.GetItems(), covers)) first = i;
    }
    for (size_t i = first; i < cameras.size(); ++i) {
        const auto& camera = cameras[i];
        const SceneView drawn(*camera, SceneView::Drawn);
        isEmpty = isEmpty && drawn.GetItems().empty();
        if (!camera->IsInWindow()) continue;
        for (const Seen& item : drawn.GetItems()) {
            const auto* label = dynamic_cast<const KitLabel*>(item.component);
            if (!label || label->GetText().empty()) continue;
            const TextLayout& layout = LabelPeek::Layout(*label);
            if (!layout.fits) tell(*label, "cuts off \"" + label->GetText() + "\"");
            else if (layout.fontSize < 14) tell(*label, "is too small to read: \"" + label->GetText() + "\"");
            if (item.clip.width >= 0) continue;  // lists may hold more than they show
            const Rect r = label->GetRect();
            const Vec3 low = drawn.ToPixels(item.frame * Vec3(r.x, r.y)),
                       high = drawn.ToPixels(item.frame * Vec3(r.x + r.width, r.y + r.height));
            const bool isAway =
                high.x <= 0 || high.y <= 0 || low.x >= SCREEN.width || low.y >= SCREEN.height;  // in a drawer
            if (!isAway && !SCREEN.Contains(((low + high) * 0.5f).Flat())) tell(*label, "is off the screen");
        }
        const SceneView touched(*camera, SceneView::Touchable);
        const auto top = std::ranges::find_if(touched.GetItems().rbegin(), touched.GetItems().rend(), covers).base();
        for (const Seen& item : std::ranges::subrange(top, touched.GetItems().end())) {
            const auto& box = static_cast<const KitBox&>(*item.component);
            const Rect area = box.GetArea();
            if (!box.HasListener()) continue;
            bool reached = false, shown = false;
            for (float x : {0.5f, 0.15f, 0.85f})
                for (float y : {0.5f, 0.15f, 0.85f}) {
                    const Vec2 pixel =
                        touched.ToPixels(item.frame * Vec3(area.x + area.width * x, area.y + area.height * y)).Flat();
                    if (!(item.clip.width >= 0 ? item.clip : SCREEN).Contains(pixel)) continue;
                    shown = true;
                    const Ref<KitBox> hit = Touch::FindAt(pixel);
                    if (!hit) continue;
                    const bool closesFirst =
                        hit->HasListener() && hit->GetArea().width > KitRoot::WIDTH;  // an open list
                    reached = reached || closesFirst || hit == &box || hit->GetObject().IsChildOf(box.GetObject());
                }
            if (shown && !reached) tell(box, "can't be reached by a finger");
        }
    }
    if (isEmpty) faults.push_back(NOTHING);
    return faults;
}

}  // namespace

TEST_EACH("Every row of the showcase opens without an error, readable, and with buttons that can be touched",
          ShowcaseRow::All(), const ShowcaseRow& row) {
    UsePackage();
    int errors = 0;
    std::string first;
    Log::Listen([&](Log::Level level, const std::string& line) {
        if (level == Log::Level::Error && errors++ == 0) first = line;
    });
    {
        Show show;
        row.open(show);
        for (int i = 0; i < 60; ++i) Engine::Frame(1.0f / 60);
        if (errors) test::Fail(row.name.c_str(), 0, "logs " + std::to_string(errors) + " errors: " + first);
        // A curtain may just cover everything.
        for (int i = 0; i < 300 && Faults() == Strings{NOTHING}; ++i) Engine::Frame(1.0f / 60);
        for (const std::string& fault : Faults()) test::Fail(row.name.c_str(), 0, fault);
    }
    Engine::Reset();
    Log::Listen({});
}
