// A champion on the long stairs, who blocks a flight until they are beaten.
#pragma once
#include "XwBlockNpcController.h"
#include "long_stairs.h"

class XwChampionNpcController : public XwBlockNpcController {
public:
    using XwNpcControllerBase::Init;
    void Init(const ChampionTarget& champion, int battleIndex, bool isPass);

protected:
    void FinishCameraRecover() override;
    void OnHandleBattle() override;
    void SetPass(bool pass) override;

private:
    int m_battleIndex = 0;  // index among the champions
    std::optional<ChampionTarget> m_championTarget;
    XW_TEMPLATE(XwChampionNpcController, XwBlockNpcController)
};
