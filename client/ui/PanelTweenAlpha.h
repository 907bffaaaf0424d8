// Fades a panel with everything below it from its current alpha, in game time. No-op if the object has no panel.
#pragma once
#include "Callback.h"
#include "KitPanel.h"
#include "KitTween.h"

struct PanelTweenAlpha {
    // Unused: never called, but part of the game's design.
    static void AlphaTo(const Ref<Object>& object, float to, float time, Callback<> finished = {}) {
        const auto panel = object ? object->Get<KitPanel>() : nullptr;
        if (!panel) return;
        const auto tween = KitTweenAlpha::Start(object, panel->GetAlpha(), to, time);
        tween->realTime = false;
        tween->onFinished = finished;
    }
    static void DestroyTweenAlpha(const Ref<Object>& object) {  // keeps the current alpha
        for (const auto& tween : object ? object->GetAll<KitTweenAlpha>() : Refs<KitTweenAlpha>())
            Object::Remove(tween);
    }
};
