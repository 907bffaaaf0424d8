// Who stands by a path and lets nobody pass: until a condition is met, or until he is beaten. He walks up to the player
// who steps before him, talks, and fights or sends him back.
#pragma once
#include "XwNpcControllerBase.h"
#include "champion_expedition.h"

class KitArea;

class XwBlockNpcController : public XwNpcControllerBase {
public:
    bool PlayerEnterBlockArea();  // true: lets the player pass
    void EnterBlockEvent();
    using XwNpcControllerBase::Init;
    void Init(const ChampionTarget& champion, int battleIndex, bool isPass);  // of the champions' road
    void SetBeaten(bool isBeaten) override;
    void SetBlockTrigger(const Ref<KitArea>& trigger) { m_blockTrigger = trigger; }
    void BuyApReq();

protected:
    void OnStart() override;
    void OnVisitNpc() override;
    void FinishCameraRecover() override;
    void OnHandleBattle() override;
    void BattleOver() override;
    void GiveUp() override;
    void FinishRewardDilog() override;

private:
    void CheckPass();  // whether the player may pass by now
    void SetPass(bool pass);
    void BlockEventFinish() { CheckTaskTitleShow(); }
    void DelayMoveToTarget();
    void BlockMainPlayer();
    void OnHandleBack();  // both go back to where they stood
    void MoveBackFinish();
    void DelayToShowDayQuest();
    void DupBattleOver(int npcId, bool isWin);
    void OnAnswer(const RspMsgCntx& reply);
    void Refuse(const std::string& textKey);
    void OfferAP();
    Routine BuyAP();

    bool m_isPass = false;
    int m_battleIndex = 0;  // among the champions
    std::optional<ChampionTarget> m_championTarget;
    Ref<KitArea> m_blockTrigger;

    XW_TEMPLATE(XwBlockNpcController, XwNpcControllerBase)
};
