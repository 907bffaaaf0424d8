#include "RandomTap.h"

#include "Driver.h"
#include "KitCamera.h"
#include "SceneView.h"
#include "Touch.h"

Vec2 PickTapPosition(Fuzzer& dice) {
    constexpr int MAX_TRIES = 100;  // limits the time if most widgets are covered
    std::vector<std::pair<const KitBox*, Vec2>> targets;
    for (const auto& camera : KitCamera::All()) {
        if (!camera->IsInWindow()) continue;
        const SceneView touched(*camera, SceneView::Touchable);
        for (const SceneItem& item : touched.GetItems()) {
            const auto& box = static_cast<const KitBox&>(*item.component);
            const Rect area = box.GetArea();
            const Vec3 center = item.frame * Vec3(area.x + area.width / 2, area.y + area.height / 2);
            if (Driver::ReactsToTouch(box)) targets.emplace_back(&box, touched.ToPixels(center).Flat());
        }
    }
    for (int i = dice.Roll(8) ? MAX_TRIES : 0; i > 0 && !targets.empty(); --i) {
        const auto [box, pixel] = dice.Pick(targets);
        if (Touch::FindAt(pixel) == box) return pixel;
    }
    return {float(dice.Roll(1280)), float(dice.Roll(720))};
}
