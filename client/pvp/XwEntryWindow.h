// Base class of the two entry windows: a row of cards, one for each mode. Locked cards show the required level.
#pragma once
#include <vector>

#include "Component.h"
#include "XwEnterWinInfo.h"
#include "enEnterWinStyle.h"

class KitGrid;
class KitScroll;

class XwEntryWindow : public Component {
public:
    static void F_PanelMoveTo(enEnterWinStyle card) { m_MoveType = card; }  // the card that its window shows first
    static inline enEnterWinStyle m_MoveType = enEnterWinStyle::None;

protected:
    struct Mode {
        enEnterWinStyle type;
        int system;                    // OpenUIStyle, which determines the required level; 0: always open
        const char* about;             // text key of the description
        const char *picture, *ground;  // images of the host, and of a battle background
        void (*open)();
        const char* name = nullptr;  // text key; null: the name of `system`
    };
    // Scrolls to the card of F_PanelMoveTo or, if there is none, to `otherwise`.
    void ShowModes(std::vector<Mode> modes, enEnterWinStyle otherwise = enEnterWinStyle::None);
    Ref<XwEnterWinInfo> GetEnterWin(enEnterWinStyle type) const;  // null if it isn't shown
    void SetSurplusTime(enEnterWinStyle type, int left);

    void Enabled() override;  // the player may have reached a new level

private:
    void ShowLocks();
    void OnClickActivity(const Mode& mode);

    std::vector<Mode> m_AllActivity;
    Ref<KitScroll> m_scroll;
    Ref<KitGrid> m_Grid;
    XW_TEMPLATE(XwEntryWindow, Component, m_scroll, m_Grid)
};
