// A person on the map: stands on a tile, and talks to who comes near. What follows the talk depends on the tasks that
// the player has with this person.
#pragma once
#include "Named.h"
#include "RowPtr.h"
#include "XwCharacterControllerBase.h"
#include "XwSceneNpcInfo.h"

struct RspMsgCntx;

class XwNpcControllerBase : public XwCharacterControllerBase {
public:
    // Those who open an arena.
    // clang-format off
    enum PvpNpc : int { CST_SIMU_PVP_NPC_ID = Named::FIRST_DAY, CST_PVP_LEAGUE_NPC_ID, CST_ROYAL_PVP_NPC_ID, CST_ROYAL_PVP_DEATH_MODE_NPC_ID,
        CST_DOUBLE_PVP_NPC_ID, CST_BALANCE_PVP_NPC_ID, CST_DOJO_PVP_NPC_ID };
    // clang-format on
    static bool IsPvpNpc(int npcId) { return npcId >= CST_SIMU_PVP_NPC_ID && npcId <= CST_DOJO_PVP_NPC_ID; }

    virtual void Init(const XwLocalNpc& npc, const NpcTasks& tasks, const PixelMapNpcInfo& place);
    int GetNpcId() const;
    const XwLocalNpc* GetLocalNpcInfo() const { return m_localNpcInfo; }
    Ref<Object> NpcGo() const { return &GetObject(); }
    bool isEnterBattle() const { return m_isEnterBattle; }

    virtual void ShowName(bool isPass);                        // an opponent's is red until he is beaten
    virtual void CheckTaskTitleShow();                         // the mark over the head
    virtual void SetBeaten(bool) { m_isEnterBattle = false; }  // or stands there again

protected:
    void OnAwake() override;
    void DialogStateEnter() override;
    void DialogStateExit() override;

    // The talk, step by step.
    void VisitNpc();                     // asks the server
    virtual void OnVisitNpc();           // it agrees
    virtual void FinishCameraRecover();  // what is said
    virtual void OnDialogFinish();       // of an idle talk
    virtual void OnHandleBattle();
    virtual void BattleOver();
    virtual void GiveUp();  // what was about to happen doesn't: everybody is free again
    virtual void FinishRewardDilog() { m_taskData.reset(); }  // he has said his thanks
    bool HasTaskReady() const;                                // one of the story, to be handed in here
    void AwaitBattle();                                       // its end
    void FinishTaskDialog();
    void Say(int storyChatId, Callback<> finish = {}, Callback<> leave = {});  // as XwTopDialog::Show

    RowPtr<XwLocalNpc> m_localNpcInfo;
    NpcTasks m_taskDataList;             // handed in here, and not yet
    std::optional<TaskData> m_taskData;  // the one that is talked about
    bool m_isEnterBattle = false;

private:
    void OnClickNpc(Object& clicked);
    void FacePlayer();
    void OnVisitReply(const RspMsgCntx& reply);
    void OnTaskReply(const RspMsgCntx& reply);
    void OnHandleDialogFinish(bool started);
    std::vector<std::string> Answer() const;
    void OfferTasks();
    void OfferTask(const TaskData& task, std::vector<std::string> lines);
    void OnHandleDescItem(const TaskData& task) { OfferTask(task, {}); }
    void OnHandleTaskFlowsheet(const TaskData& task);
    void LeadToBells();
    void AfterTaskDialog();
    void DelayShowUpLv();
    void VisitPetCenter();
    void RequestPetCenter();

    bool m_isVisited = false;  // the server has been asked

    XW_TEMPLATE(XwNpcControllerBase, XwCharacterControllerBase)
};

// Who just lives there.
class XwNormalNpcController : public XwNpcControllerBase {
protected:
    void OnStart() override;
    void OnChatacterEnable() override;
    void BattleOver() override;

private:
    void OnHandleDisPatchTask(int targetId, const TaskData& task);
    Routine Stroll();

    XW_TEMPLATE(XwNormalNpcController, XwNpcControllerBase)
};
