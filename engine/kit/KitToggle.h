// Something that is on or off. Of those with the same group number in a window one at most is on; touching that one
// leaves it on.
//
//     <Toggle group="3" sprite="Common/tab_off" on="Common/tab_on" page="Rewards" change="OnTab" startsOn="1"/>
#pragma once
#include <functional>

#include "KitBox.h"
#include "KitSprite.h"

class KitToggle : public KitTouched {
public:
    bool GetValue() const { return startsOn; }
    void SetValue(bool on);     // tells onChange when it really changes, never a click
    void SetStartsOn(bool on);  // the same, but until it has started onChange waits for that
    std::function<void(bool)> onChange;
    int GetGroup() const { return group; }
    void SetGroup(int number) { group = number; }
    static KitToggle* GetChanging();  // the one whose handler runs now

protected:
    void Created() override;
    void Started() override;
    void Clicked() override { SetValue(group == 0 || !startsOn ? !startsOn : true); }

    bool startsOn = false;  // and from then on the value
    int group = 0;
    SpriteName on, m_off;  // `sprite` is shown while off
    Ref<Object> mark;      // shown while on, as a tick is
    std::string page;      // path of an object that is shown while on, as seen from any object above
    MethodName change;

private:
    void Show();
    void Tell();
    void Set(bool value, bool tell);

    Ref<Object> m_page;
    bool m_started = false, m_untold = false;
    XW_TEMPLATE(KitToggle, KitTouched, startsOn, group, on, m_off, mark, page, change)
};
