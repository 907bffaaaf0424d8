// The page of an activity that rewards purchases in several rounds: in each round, players can earn the same rewards
// again. It is a part of the events window (below "ActivityShow") and of the window for VIPs (XwUIVIPActivityPopup).
#pragma once
#include "Component.h"
#include "activity.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwActivityLoopChargingPanel : public Component {
public:
    static Ref<XwActivityLoopChargingPanel> Create();
    void Show(const Activity& activity, const ActivityState& state);

protected:
    void Created() override;

private:
    void Refresh();

    int m_activityId = 0;              // 0 before the first Show(): the activity for all players
    Refs<KitSprite> m_ballSpriteList;  // one per round
    Ref<KitGrid> m_rows;
    Ref<KitLabel> m_redeayChongLabel, m_dates;
    XW_TEMPLATE(XwActivityLoopChargingPanel, Component, m_ballSpriteList, m_rows, m_redeayChongLabel, m_dates)
};
