// What the two entry windows share: a strip of cards, one a mode. Each says who may enter and what to do about it.
#pragma once
#include <vector>

#include "Component.h"
#include "XwEnterWinInfo.h"
#include "enEnterWinStyle.h"

class KitGrid;
class KitScroll;

class XwEntryWindow : public Component {
protected:
    struct Mode {
        enEnterWinStyle type;
        int system;                    // whose level opens it; 0: open for everybody
        const char* about;             // a text: what one does there
        const char *picture, *ground;  // who waits there, and where, as battles have it
        void (*open)();
        const char* name = nullptr;  // a text; none: as the system is called
    };
    void ShowModes(std::vector<Mode> modes, enEnterWinStyle& first);  // scrolls there, once
    Ref<XwEnterWinInfo> GetEnterWin(enEnterWinStyle type) const;      // none where it isn't shown
    void SetSurplusTime(enEnterWinStyle type, int left);

    void Enabled() override;  // the player may have grown

private:
    void ShowLocks();
    void OnClickActivity(const Mode& mode);

    std::vector<Mode> m_AllActivity;
    Ref<KitScroll> m_scroll;
    Ref<KitGrid> m_Grid;
    XW_TEMPLATE(XwEntryWindow, Component, m_scroll, m_Grid)
};
