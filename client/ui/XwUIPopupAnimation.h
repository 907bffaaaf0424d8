// Makes a window pop in; takes the object of the window's camera. In a template, use this instead:
//     <KitTweenScale from="0.2 0.2 1" time="0.35" ease="back"/>
#pragma once
#include "Callback.h"
#include "KitTween.h"

struct XwUIPopupAnimation {
    static void Create(const Ref<Object>& object, Callback<> finished = {}) {
        const auto tween = KitTweenScale::Start(object, {0.2f, 0.2f, 1}, {1, 1, 1}, 0.35f);
        if (!tween) return;
        tween->ease = Ease::Back;
        tween->onFinished = finished;
    }
};
