// Values that move from one to another, by themselves or played by code:
//
//     <KitTweenScale from="0.2 0.2" to="1 1" time="0.2" ease="back"/>
//     KitTweenAlpha::Start(m_cover, 0, 1, 0.3f)->onFinished = [] { ... };
//
// Fields may change while one runs. A finished one is switched off; switched on again it plays again. Switching a
// running one off leaves the object where it is.
#pragma once
#include <functional>

#include "Component.h"
#include "Ease.h"

class KitTween : public Component {
public:
    enum Style : int { Once, Loop, PingPong };
    float time = 1, delay = 0;  // seconds; nothing is written before the delay is over
    Style style = Once;
    Ease ease = Ease::Linear;
    std::vector<Vec2> curve;           // points "0 0, 0.3 1.2, 1 1" in place of the easing
    bool realTime = true;              // off for what belongs to a battle
    std::function<void()> onFinished;  // in both directions

    void PlayForward() { Play(true); }  // both go on from where it stands
    void PlayReverse() { Play(false); }
    void Play(bool forward);
    void Reset();  // to the start value; the next play begins at the start of its own direction
    bool IsPlaying() const { return IsEnabled() && !m_finished; }

protected:
    void Enabled() override;
    void Update() override;
    virtual void Apply(float share) = 0;
    virtual bool HasWay() const = 0;  // false until somebody has set from and to

    MethodName finished;

private:
    void Begin();
    void Advance(float seconds);
    void Show();

    float m_share = 0, m_waited = 0;
    bool m_forward = true, m_atStart = true, m_finished = false;

    XW_TEMPLATE(KitTween, Component, time, delay, style, ease, curve, realTime, finished)
};

template <class Kind, class V>
class KitTweenOf : public KitTween {
public:
    V from{}, to{};

    // Plays at once and replaces the object's tweens of this kind; Add<...>() keeps them.
    static Ref<Kind> Start(const Ref<Object>& object, V from, V to, float time, float delay = 0) {
        if (!object) return {};
        for (const auto& old : object->template GetAll<Kind>()) Object::Remove(old);
        Kind& tween = object->template Add<Kind>();
        tween.from = from, tween.to = to, tween.time = time, tween.delay = delay;
        tween.PlayForward();
        return tween;
    }

protected:
    bool HasWay() const override { return !(from == to); }
    V At(float share) const { return share == 0 ? from : share == 1 ? to : V(from + (to - from) * share); }
};

class KitTweenPosition : public KitTweenOf<KitTweenPosition, Vec3> {
    void Apply(float share) override { GetObject().SetLocalPosition(At(share)); }
    XW_TEMPLATE(KitTweenPosition, KitTween, from, to)
};

class KitTweenScale : public KitTweenOf<KitTweenScale, Vec3> {
public:
    KitTweenScale() { from = to = {1, 1, 1}; }

private:
    void Apply(float share) override { GetObject().SetLocalScale(At(share)); }
    XW_TEMPLATE(KitTweenScale, KitTween, from, to)
};

// Blends the numbers as given: 1440 is four turns.
class KitTweenRotation : public KitTweenOf<KitTweenRotation, Vec3> {
    void Apply(float share) override { GetObject().SetLocalAngles(At(share)); }
    XW_TEMPLATE(KitTweenRotation, KitTween, from, to)
};

// Of the widget, else of all pictures of a model. Colours include alpha.
class KitTweenColor : public KitTweenOf<KitTweenColor, Color> {
    void Apply(float share) override;
    XW_TEMPLATE(KitTweenColor, KitTween, from, to)
};

// Of the panel with all below it, else of the widget, else of a model.
class KitTweenAlpha : public KitTweenOf<KitTweenAlpha, float> {
public:
    KitTweenAlpha() { from = to = 1; }

private:
    void Apply(float share) override;
    XW_TEMPLATE(KitTweenAlpha, KitTween, from, to)
};

class KitTweenHeight : public KitTweenOf<KitTweenHeight, float> {
    void Apply(float share) override;
    XW_TEMPLATE(KitTweenHeight, KitTween, from, to)
};
