// Fades a panel with all below it from what it is, in game time. Nothing happens without a panel.
#pragma once
#include "Callback.h"
#include "KitPanel.h"
#include "KitTween.h"

struct PanelTweenAlpha {
    static void AlphaTo(const Ref<Object>& object, float to, float time, Callback<> finished = {}) {
        const auto panel = object ? object->Get<KitPanel>() : nullptr;
        if (!panel) return;
        const auto tween = KitTweenAlpha::Start(object, panel->GetAlpha(), to, time);
        tween->realTime = false;
        tween->onFinished = finished;
    }
    static void DestroyTweenAlpha(const Ref<Object>& object) {  // the alpha stays as it is
        for (const auto& tween : object ? object->GetAll<KitTweenAlpha>() : Refs<KitTweenAlpha>())
            Object::Remove(tween);
    }
};
