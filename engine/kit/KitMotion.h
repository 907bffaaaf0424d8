// Movements that code starts, on game time: they go faster in a fast battle and stand still in a paused one. They live
// on their object. A second growth or shake goes out from where the first would have ended, a second path from where
// the object stands.
#pragma once
#include <functional>
#include <vector>

#include "Component.h"
#include "Ease.h"

class KitMotion : public Component {
public:
    using Done = std::function<void()>;
    // From a part of the present size to it.
    static void ScaleFrom(const Ref<Object>& object, float factor, float time, Ease ease = Ease::Back, Done done = {});
    static void Value(const Ref<Object>& object, float from, float to, float time, std::function<void(float)> step,
                      Ease ease = Ease::Linear, Done done = {});
    // Dies away and ends at the start point.
    static void Shake(const Ref<Object>& object, Vec3 amount, float time, Done done = {});
    // Through 3 to 6 points of the world, from where the object stands. Facing turns its z axis along the path.
    static void Path(const Ref<Object>& object, std::vector<Vec3> points, float time, Ease ease = Ease::Linear,
                     bool facing = false, Done done = {});
    static void Stop(const Ref<Object>& object);  // all of them, where they are

protected:
    void Update() override;

private:
    enum Kind { Scales, Values, Shakes, Paths };
    static void Settle(Object& object, Kind kind);
    static void Begin(Object& object, Kind kind, float time, Ease ease, Done done,
                      std::function<void(float share)> step);

    Kind m_kind = Values;
    Ease m_ease = Ease::Linear;
    float m_time = 0, m_passed = 0;
    std::function<void(float)> m_step;
    Done m_done;
    XW_TEMPLATE(KitMotion, Component)
};
