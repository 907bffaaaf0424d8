// Another player on the map. Positions come every other second; the figure walks there.
#pragma once
#include "XwPlayerControllerBase.h"

class XwOtherPlayerController : public XwPlayerControllerBase {
public:
    void Init(const PlayerSceneInfo& info) override;
    void UpdatePosition(const PlayerPosInfo& position);

    XW_TEMPLATE(XwOtherPlayerController, XwPlayerControllerBase)
};
