// The rewards for the ranks in each yard of the road museum.
#pragma once
#include "XwChoiceWindow.h"
#include "road_museum_tables.h"

class KitGrid;
class KitLabel;

class XwPVPRewardWindow : public XwChoiceWindow {
public:
    static void Create(int yard);  // index into the table of yards

protected:
    void ShowChoice(int index) override;

private:
    Ref<KitGrid> rewardGtid;
    XW_TEMPLATE(XwPVPRewardWindow, XwChoiceWindow, rewardGtid)
};

class XwRoadMuseumRewardItem : public Component {
public:
    void Show(const XwLocalRoadMuseumReward& reward);

private:
    Ref<KitLabel> nameLabel, needRankLabel, rewardTitleLabel;
    Ref<KitGrid> rewardGrid;
    XW_TEMPLATE(XwRoadMuseumRewardItem, Component, nameLabel, needRankLabel, rewardTitleLabel, rewardGrid)
};
