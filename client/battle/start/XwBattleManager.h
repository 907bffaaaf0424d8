// Starts and closes battles: conditions, the screen flash, the request to the server, the battle scene.
//
// A battle begins when the flash has ended and the server has agreed, whichever comes last. If the server refuses, the
// player sees its message, `refused` is called, and the player stays in the world.
#pragma once
#include <vector>

#include "AnyRequest.h"
#include "Callback.h"
#include "Component.h"
#include "wild_encounters.h"

struct BattleInfo;
struct EncounterOptions;
struct RspMsgCntx;
class XwTriggerVnScreenFlash;

class XwBattleManager : public Component {
public:
    static inline Ref<XwBattleManager> m_self;  // null: no battle can start

    static bool IsBeginning() { return m_self && (m_self->m_isStartFlashScreen || m_self->m_pendingMsg); }
    // The player is being asked whether to continue an unfinished battle.
    static bool IsContinueFieldBattle() { return m_self && m_self->m_isAskingToContinue; }

    static bool CanTeamFight();                                     // if not, tells the player why or offers a rest
    static bool CanFight(const XwLocalNpc& npc);                    // also checks the action points for the fight
    static void OnTriggerVN(int grassId, Callback<> refused = {});  // for a step into tall grass
    // Returns true if the server was asked. Otherwise a message has told the player why not. `prepare` can change the
    // battle before it begins.
    static bool OnNpcBattle(const XwLocalNpc& npc, Callback<> refused = {}, Callback<BattleInfo&> prepare = {});
    static void OnInscenseBattle(const Enemy& enemy);
    static void OnMythicalBattle(const Enemy& enemy);

    // ---- For the features that start fights, see FightKind.h. These functions do nothing while no battle can start.
    // Sends the request without which the battle can't begin. The feature registers the next two for the reply.
    static void Ask(const AnyRequest& request, Callback<> refused = {});
    static void OnServerAgreed(int msgId);
    static void Refused(const RspMsgCntx& reply);
    // Must be called after Ask and Show, for a request that other servers may answer without a record. If it fails, the
    // player is asked to try again.
    static void BeginUnlessRefused(int msgId);
    static void Show(Callback<> start);  // plays the screen flash, and calls `start` once the server has agreed, too
    static void BeginWithoutFlash(Callback<> start);  // must be called before Ask

    // Unused: never called, but part of the game's design.
    static void OnFishingVN(const Enemy& enemy);

protected:
    void Created() override;

private:
    void StartIfReady();

    static void MeetWildEnemies();
    void OnWildEnemies(const EnemyAppearedSC& reply);
    Routine AskToContinue();
    void OnNpcAgrees(const StartLevelSC& reply);
    Routine WaitForRefusal(int msgId);
    static void MeetEnemy(const Enemy& enemy, const EncounterOptions& options);
    void OnConnectionLost();
    void OpenScene();
    void CloseScene();

    Ref<XwTriggerVnScreenFlash> m_flashScreenScript;
    Callback<> m_start;    // starts the battle that is being prepared
    Callback<> m_refused;  // called instead if the server refuses
    int m_pendingMsg = 0;  // id of the request that the server hasn't answered yet, or 0
    bool m_isStartFlashScreen = false;
    bool m_isAskingToContinue = false;
    std::vector<int> m_enemyIds;  // enemies that the server chose instead of the NPC's own
    int m_currGrassId = 0;
    EnemyAppearedSC m_currAppearedVnInfo;
    XW_TEMPLATE(XwBattleManager, Component)
};
