// Animates a value, automatically or started by code:
//
//     <KitTweenScale from="0.2 0.2" to="1 1" time="0.2" ease="back"/>
//     KitTweenAlpha::Start(m_cover, 0, 1, 0.3f)->onFinished = [] { ... };
//
// Fields may be changed while a tween is running. A finished tween is disabled, and plays again when it is enabled.
// Disabling a running one leaves the object as it is.
#pragma once
#include <functional>

#include "Component.h"
#include "Ease.h"

class KitTween : public Component {
public:
    enum Style : int { Once, Loop, PingPong };
    float time = 1, delay = 0;  // in seconds; during the delay, the value isn't set
    Style style = Once;
    Ease ease = Ease::Linear;
    std::vector<Vec2> curve;           // replaces `ease`; in templates "0 0, 0.3 1.2, 1 1"
    bool realTime = true;              // false in battles, to use game time
    std::function<void()> onFinished;  // called in both directions

    void PlayForward() { Play(true); }  // both continue from the current value
    void PlayReverse() { Play(false); }
    void Play(bool forward);
    void Reset();  // sets the start value; a following PlayReverse begins at the end value
    bool IsPlaying() const { return IsEnabled() && !m_finished; }

protected:
    void Enabled() override;
    void Update() override;
    virtual void Apply(float share) = 0;
    virtual bool HasRange() const = 0;  // false until `from` and `to` are set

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

    // Starts a tween and removes the object's other tweens of this kind. To keep those, use Add<...>().
    static Ref<Kind> Start(const Ref<Object>& object, V from, V to, float time, float delay = 0) {
        if (!object) return {};
        for (const auto& old : object->template GetAll<Kind>()) Object::Remove(old);
        Kind& tween = object->template Add<Kind>();
        tween.from = from;
        tween.to = to;
        tween.time = time;
        tween.delay = delay;
        tween.PlayForward();
        return tween;
    }

protected:
    bool HasRange() const override { return !(from == to); }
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

// Interpolates the angles as numbers: 1440 is four turns.
class KitTweenRotation : public KitTweenOf<KitTweenRotation, Vec3> {
    void Apply(float share) override { GetObject().SetLocalAngles(At(share)); }
    XW_TEMPLATE(KitTweenRotation, KitTween, from, to)
};

// Colour and alpha of the widget. If there is none, of all KitQuads below.
class KitTweenColor : public KitTweenOf<KitTweenColor, Color> {
    void Apply(float share) override;
    XW_TEMPLATE(KitTweenColor, KitTween, from, to)
};

// Alpha of the panel, and so of everything in it. If there is none, of the widget, or else of all KitQuads below.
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
