// The player's own figure. It outlives scene loads.
#pragma once
#include <vector>

#include "XwPlayerControllerBase.h"
#include "item_stacks_and_rewards.h"
#include "tasks.h"

class XwMainPlayerController : public XwPlayerControllerBase {
public:
    static inline Ref<XwMainPlayerController> m_self;  // none outside the world
    static inline bool m_finishTransmit = true;        // false while a scene entry is under way: no position is told

    void ClearSeek();                            // gives up the way to a distant target
    bool TaskPathFinding(const TaskData& task);  // walks to where a task goes on; false: busy
    void BackToLastPos();
    void DoTreasureEvent(const rec::List<ItemMsg>& items);
    void SetPortalPoint(Vec3 point, float direction);  // column, row, PXDirection

    std::string m_lastPortalName;  // left through; empty after a teleport
    bool m_isShowBackToLastPosBtn = false;

    XW_TEMPLATE(XwMainPlayerController, XwPlayerControllerBase)
};
