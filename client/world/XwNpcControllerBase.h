// An NPC on the map, who talks to players who come near. What follows the talk depends on the player's tasks.
#pragma once
#include "RowPtr.h"
#include "XwCharacterControllerBase.h"
#include "XwSceneNpcInfo.h"

struct RspMsgCntx;

class XwNpcControllerBase : public XwCharacterControllerBase {
public:
    // NPCs who open an arena.
    // clang-format off
    enum PvpNpc : int { CST_SIMU_PVP_NPC_ID = 173000001, CST_PVP_LEAGUE_NPC_ID, CST_ROYAL_PVP_NPC_ID, CST_ROYAL_PVP_DEATH_MODE_NPC_ID,
        CST_DOUBLE_PVP_NPC_ID, CST_BALANCE_PVP_NPC_ID, CST_DOJO_PVP_NPC_ID };
    // clang-format on

    virtual void Init(const XwLocalNpc& npc, const NpcTasks& tasks, const PixelMapNpcInfo& place);
    int GetNpcId() const;
    RowPtr<XwLocalNpc> GetLocalNpcInfo() const { return m_localNpcInfo; }
    Ref<Object> NpcGo() const { return &GetObject(); }

    virtual void ShowName(bool isPass);                        // an opponent's name is red until they are beaten
    virtual void CheckTaskTitleShow();                         // updates the mark above the head
    virtual void SetBeaten(bool) { m_isEnterBattle = false; }  // false if they can be fought again

    // Unused: never called, but part of the game's design.
    static bool IsPvpNpc(int npcId) { return npcId >= CST_SIMU_PVP_NPC_ID && npcId <= CST_DOJO_PVP_NPC_ID; }
    bool isEnterBattle() const { return m_isEnterBattle; }

protected:
    void OnAwake() override;
    void DialogStateEnter() override;
    void DialogStateExit() override;

    // The steps of a talk.
    void VisitNpc();                     // requests the talk from the server
    virtual void OnVisitNpc();           // the server has agreed
    virtual void FinishCameraRecover();  // chooses what to say
    virtual void OnDialogFinish();       // the end of a talk without tasks
    virtual void OnHandleBattle();
    virtual void BattleOver();
    virtual void GiveUp();                                    // cancels the talk or battle and releases the player
    virtual void FinishRewardDilog() { m_taskData.reset(); }  // after the thanks for a task
    bool HasTaskReady() const;                                // whether a task of the main story can be handed in
    void AwaitBattle();                                       // waits for its end
    void FinishTaskDialog();
    void Say(int storyChatId, Callback<> finish = {}, Callback<> leave = {});  // see XwTopDialog::Show

    RowPtr<XwLocalNpc> m_localNpcInfo;
    NpcTasks m_taskDataList;             // to be handed in here
    std::optional<TaskData> m_taskData;  // subject of the current talk
    bool m_isEnterBattle = false;

private:
    void OnClickNpc(Object& clicked);
    void FacePlayer();
    void OnVisitReply(const RspMsgCntx& reply);
    void OnTaskReply(const RspMsgCntx& reply);
    void OnHandleDialogFinish(bool started);
    std::vector<std::string> GetLinesForVisit() const;
    void OfferTasks();
    void OfferTask(const TaskData& task, std::vector<std::string> lines);
    void OnHandleDescItem(const TaskData& task) { OfferTask(task, {}); }
    void OnHandleTaskFlowsheet(const TaskData& task);
    void LeadToBells();
    void AfterTaskDialog();
    void DelayShowUpLv();
    void VisitPetCenter();
    void RequestPetCenter();

    bool m_isVisitPending = false;

    XW_TEMPLATE(XwNpcControllerBase, XwCharacterControllerBase)
};

// An NPC who doesn't block the way.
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
