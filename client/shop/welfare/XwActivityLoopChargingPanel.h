// The endless top-up, on its page of the activities' window below "ActivityShow" and among the offers for guests: a
// list of rewards that can be earned again, round after round.
#pragma once
#include "Component.h"
#include "activities.h"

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

    int m_activityId = 0;              // that for everybody, until another is shown
    Refs<KitSprite> m_ballSpriteList;  // a round each
    Ref<KitGrid> m_rows;
    Ref<KitLabel> m_redeayChongLabel, m_dates;
    XW_TEMPLATE(XwActivityLoopChargingPanel, Component, m_ballSpriteList, m_rows, m_redeayChongLabel, m_dates)
};
