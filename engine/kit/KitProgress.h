// A bar that is as full as its value:
//
//     <Progress ref="m_health" size="200 16" sprite="Common/bar_frame"><Sprite ref="bar"
//     sprite="Common/bar_green"/></Progress>
#pragma once
#include <functional>

#include "KitBox.h"

class KitWidget;

class KitProgress : public KitTouched {
public:
    float GetValue() const { return value; }  // 0 to 1
    void SetValue(float newValue);            // tells onChange when it really changes
    void SetValueQuietly(float newValue);     // tells nobody
    std::function<void(float)> onChange;
    const Ref<KitWidget>& GetBar() const { return bar; }

protected:
    void Created() override { Show(); }
    virtual void Show();
    struct Track {
        float from, length;
    };
    Track GetTrack();  // from left to right, in own units

    float value = 0;
    MethodName change;
    Ref<KitWidget> bar;  // grows in width, or is filled when its kind is 3
    Ref<Object> thumb;   // rides at the end of the bar
    int inset = 2;       // a bar without a size leaves so much of the frame free around it
    int m_full = 0;      // width of the full bar; 0 takes what the template gave it

    XW_TEMPLATE(KitProgress, KitTouched, value, change, bar, thumb, inset, m_full)
};
