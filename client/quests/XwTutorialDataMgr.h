// The tutorials, and which ones the player has done.
#pragma once

class XwTutorialDataMgr {
public:
    static void UpdateFinishedList(const GuideInfoSC& finished);
};
