// Animations that are started by code. They use game time, so they are faster in a fast battle and stop in a paused
// one, and they end with their object. A second ScaleFrom or Shake starts where the first would have ended, a second
// Path at the current position.
#pragma once
#include <functional>
#include <vector>

#include "Component.h"
#include "Ease.h"

class KitMotion : public Component {
public:
    using Done = std::function<void()>;
    // From `factor` times the current scale to the current scale.
    static void ScaleFrom(const Ref<Object>& object, float factor, float time, Ease ease = Ease::Back, Done done = {});
    static void Value(const Ref<Object>& object, float from, float to, float time, std::function<void(float)> step,
                      Ease ease = Ease::Linear, Done done = {});
    // Becomes weaker and ends at the original position.
    static void Shake(const Ref<Object>& object, Vec3 amount, float time, Done done = {});
    // From the current position through the points, which are in world units. `facing` turns the z axis along the path.
    static void Path(const Ref<Object>& object, std::vector<Vec3> points, float time, Ease ease = Ease::Linear,
                     bool facing = false, Done done = {});
    static void Stop(const Ref<Object>& object);  // all motions, without completing them

protected:
    void Update() override;

private:
    enum Kind { Scales, Values, Shakes, Paths };
    static void Complete(Object& object, Kind kind);
    static void Begin(Object& object, Kind kind, float time, Ease ease, Done done,
                      std::function<void(float share)> step);

    Kind m_kind = Values;
    Ease m_ease = Ease::Linear;
    float m_time = 0, m_passed = 0;
    std::function<void(float)> m_step;
    Done m_done;
    XW_TEMPLATE(KitMotion, Component)
};
