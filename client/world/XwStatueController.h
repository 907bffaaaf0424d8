// The statue of a player at the top of a ranking.
#pragma once
#include "XwPlayerControllerBase.h"
#include "world_encounters.h"

class XwStatueController : public XwPlayerControllerBase {
public:
    using XwPlayerControllerBase::Init;
    virtual void Init(const StatueInfo& data);

    XW_TEMPLATE(XwStatueController, XwPlayerControllerBase)
};
