// Lets the captain choose the difficulty before the team sets out for the valley for two.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;
class KitToggle;

class XwDupEntSeleWin : public Component {
public:
    static void CreateWin();

protected:
    void Created() override;

private:
    void Init();
    void OnDungeons(const DoubleZoneInfoSC& dungeons);
    void OnPattern(int chosen);
    void EnterBtnClick();
    void CloseWindow();

    int m_open = 1;  // the highest difficulty that the player can choose
    Ref<KitLabel> LbTitle;
    Refs<KitSprite> m_icons;
    Refs<KitLabel> m_names;  // captain, teammate
    Refs<KitToggle> m_patterns;
    Refs<Object> m_locks;
    Ref<Object> SeleIcon2;
    XW_TEMPLATE(XwDupEntSeleWin, Component, LbTitle, m_icons, m_names, m_patterns, m_locks, SeleIcon2, OnPattern,
                EnterBtnClick, CloseWindow)
};
