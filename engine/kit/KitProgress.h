// A progress bar:
//
//     <Progress ref="m_health" size="200 16" sprite="Common/bar_frame">
//       <Sprite ref="bar" sprite="Common/bar_green"/>
//     </Progress>
#pragma once
#include <functional>

#include "KitBox.h"

class KitWidget;

class KitProgress : public KitTouched {
public:
    float GetValue() const { return value; }  // 0 to 1
    void SetValue(float newValue);            // calls onChange if the value changes
    void SetValueQuietly(float newValue);     // without calling onChange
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
    Ref<KitWidget> bar;  // its width shows the value, or its fill amount if its kind is 3
    Ref<Object> thumb;   // moves with the end of the bar
    int inset = 2;       // margin of a bar without a size inside the frame
    int m_full = 0;      // width of the full bar; 0: that of the template

    XW_TEMPLATE(KitProgress, KitTouched, value, change, bar, thumb, inset, m_full)
};
