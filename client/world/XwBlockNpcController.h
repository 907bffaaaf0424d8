// An NPC who blocks a path until a condition is met, or until they are beaten in a fight. They walk up to a player who
// tries to pass, talk, and then fight or send the player back.
//
// Some types of NPCs belong to a feature, which defines their class and names it in its source:
//     BLOCK_NPC(NpcType_Champion, XwChampionNpcController)
#pragma once
#include "XwNpcControllerBase.h"

class KitArea;

class XwBlockNpcController : public XwNpcControllerBase {
public:
    static XwBlockNpcController& AddTo(Object& figure, int npcType);  // as an object of the type's class
    bool PlayerEnterBlockArea();  // returns true if the player may pass or has been sent back
    void EnterBlockEvent();
    void SetBeaten(bool isBeaten) override;
    void SetBlockTrigger(const Ref<KitArea>& trigger) { m_blockTrigger = trigger; }
    void BuyApReq();

    struct Kind {
        Kind(int npcType, XwBlockNpcController& (*add)(Object& figure));
    };

protected:
    void OnStart() override;
    void OnVisitNpc() override;
    void FinishCameraRecover() override;
    void BattleOver() override;
    void GiveUp() override;
    void FinishRewardDilog() override;
    virtual void SetPass(bool pass);
    virtual void OnHandleBack();              // player and NPC return to where they stood
    void Refuse(const std::string& textKey);  // says why the player can't fight now, and sends them back
    void Challenge(int storyChatId);          // talks, and then fights

    bool m_isPass = false;

private:
    void CheckPass();  // updates m_isPass
    void BlockEventFinish() { CheckTaskTitleShow(); }
    void DelayMoveToTarget();
    void BlockMainPlayer();
    void MoveBackFinish();
    void DelayToShowDayQuest();
    void OfferAP();
    Routine BuyAP();

    Ref<KitArea> m_blockTrigger;

    XW_TEMPLATE(XwBlockNpcController, XwNpcControllerBase)
};

#define BLOCK_NPC(type, T)                            \
    static const XwBlockNpcController::Kind s_##type( \
        NpcType::type, [](Object& figure) -> XwBlockNpcController& { return figure.Add<T>(); });
