// An opponent in the valley for two, who blocks the way until they are beaten.
#pragma once
#include "XwBlockNpcController.h"

class XwDupNpcController : public XwBlockNpcController {
protected:
    void OnStart() override;
    void FinishCameraRecover() override;
    void OnHandleBattle() override;
    void GiveUp() override;
    void OnHandleBack() override;

private:
    void OnAnswer(const RspMsgCntx& reply);
    void DupBattleOver(int npcId, bool isWin);
    void StopWaiting();
    XW_TEMPLATE(XwDupNpcController, XwBlockNpcController)
};
