// An NPC who blocks a path until a condition is met, or until they are beaten in a fight. They walk up to a player who
// tries to pass, talk, and then fight or send the player back.
#pragma once
#include "XwNpcControllerBase.h"
#include "champion_expedition.h"

class KitArea;

class XwBlockNpcController : public XwNpcControllerBase {
public:
    bool PlayerEnterBlockArea();  // returns true if the player may pass or has been sent back
    void EnterBlockEvent();
    using XwNpcControllerBase::Init;
    void Init(const ChampionTarget& champion, int battleIndex, bool isPass);  // for the champions' road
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
    void CheckPass();  // updates m_isPass
    void SetPass(bool pass);
    void BlockEventFinish() { CheckTaskTitleShow(); }
    void DelayMoveToTarget();
    void BlockMainPlayer();
    void OnHandleBack();  // player and NPC return to where they stood
    void MoveBackFinish();
    void DelayToShowDayQuest();
    void DupBattleOver(int npcId, bool isWin);
    void OnAnswer(const RspMsgCntx& reply);
    void Refuse(const std::string& textKey);
    void OfferAP();
    Routine BuyAP();

    bool m_isPass = false;
    int m_battleIndex = 0;  // index among the champions
    std::optional<ChampionTarget> m_championTarget;
    Ref<KitArea> m_blockTrigger;

    XW_TEMPLATE(XwBlockNpcController, XwNpcControllerBase)
};
