// A switch or tab. Of the toggles with the same group number in a window, at most one is on, and tapping that one
// leaves it on. Group 0 means no group.
//
//     <Toggle group="3" sprite="Common/tab_off" on="Common/tab_on" page="Rewards" change="OnTab" startsOn="1"/>
#pragma once
#include <functional>

#include "KitBox.h"
#include "KitSprite.h"

class KitToggle : public KitTouched {
public:
    bool GetValue() const { return startsOn; }
    void SetValue(bool on);     // calls onChange if the value changes, but not onClick
    void SetStartsOn(bool on);  // the same, but before Started the call of onChange is postponed until then
    std::function<void(bool)> onChange;
    int GetGroup() const { return group; }
    void SetGroup(int number) { group = number; }
    static KitToggle* GetChanging();  // the one whose handler is running, or null

protected:
    void Created() override;
    void Started() override;
    void Clicked() override { SetValue(group == 0 || !startsOn ? !startsOn : true); }

    bool startsOn = false;  // initial value, later the current one
    int group = 0;
    SpriteName on, m_off;  // sprites while on and off; m_off is set from `sprite`
    Ref<Object> mark;      // visible while on, such as a tick
    std::string page;      // path of an object that is visible while on, relative to any ancestor
    MethodName change;

private:
    void Show();
    void CallHandlers();
    void Set(bool value, bool tell);

    Ref<Object> m_page;
    bool m_started = false, m_hasPendingChange = false;
    XW_TEMPLATE(KitToggle, KitTouched, startsOn, group, on, m_off, mark, page, change)
};
