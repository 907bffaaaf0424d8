// The way into a battle and out of it: checks, the flash over the screen, the question to the server, the scene.
//
// A battle begins when the flash has ended and the server has agreed, whichever comes last. What it refuses is told to
// the player and to whoever gave `refused`, and the world goes on.
#pragma once
#include <vector>

#include "Callback.h"
#include "CardPtr.h"
#include "Component.h"
#include "RequestBody.h"
#include "champion_expedition.h"
#include "world_encounters.h"

struct RspMsgCntx;
class XwTriggerVnScreenFlash;

class XwBattleManager : public Component {
public:
    using Cards = std::vector<CardPtr>;
    static inline Ref<XwBattleManager> m_self;  // none: nothing starts

    static bool IsInBattleScene() { return m_self && m_self->m_tempRoot; }
    static bool IsBeginning() { return m_self && (m_self->m_isStartFlashScreen || m_self->m_askedMsg); }
    static bool IsContinueFieldBattle() {
        return m_self && m_self->m_isAskingToContinue;
    }  // about a battle left unfinished

    static bool CanTeamFight();                                     // else the player is told, or offered a rest
    static bool CanFight(const XwLocalNpc& npc);                    // the same, and has the strength for it
    static void OnTriggerVN(int grassId, Callback<> refused = {});  // a step into grass
    // True: the server was asked; else the player knows why not.
    static bool OnNpcBattle(const XwLocalNpc& npc, Callback<> refused = {});
    static void OnNormalPvpBattle(const Cards& own, const Cards& enemies, int targetId, const std::string& targetName,
                                  const std::string& targetModelName);
    static void OnChampionBattle(int levelId, const Cards& own, const ChampionTarget& target, Callback<> refused = {});
    static void OnHomelandBossBattle(int bossLevel);  // from 0
    static void OnDupPVEBattle(int npcId, int difficulty, Callback<> refused = {});
    static void OnInscenseBattle(const Enemy& enemy);
    static void OnGuildBattle(const Enemy& enemy, int guildPointId);
    static void OnMythicalBattle(const Enemy& enemy);
    static void OnMythicalAnimalTrialBattle(const DogzTrialStartBattleSC& trial);
    static void OnUnionPveBattle(const XwLocalGuildPveData& boss);
    static void OnTreasureBattle(const XwLocalEnemyInfo& enemy);
    static void OnFishingVN(const Enemy& enemy);
    static const XwLocalGuildPveData* GetUnionPveLocalData();  // the guild's boss who was fought last

    static void CloseAfterFight(Component& window);  // which would stay on the map, also when the fight breaks off

    // ---- For what begins a battle, see FightKind.h
    void Show(Callback<> start);  // the flash, then the battle
    void Ask(int msgId, const RequestBody& request, Callback<> refused = {});
    template <rec::Message T>
    void Ask(const T& request, Callback<> refused = {}) {
        Ask(T::MESSAGE, request, refused);
    }
    static void Agreed(int msgId);
    static void Refused(const RspMsgCntx& reply);

protected:
    void Created() override;

private:
    void StartIfReady();

    void OnWildEnemies(const EnemyAppearedSC& reply);
    Routine AskToContinue();
    void OnNpcAgrees(const StartLevelSC& reply);
    static void MeetEnemy(const Enemy& enemy, bool fullState, bool canCatch, bool isMythAnimalBattle);
    void OnConnectionLost();
    void OpenScene();
    void CloseScene();

    Ref<XwTriggerVnScreenFlash> m_flashScreenScript;
    Callback<> m_start;    // the battle that is being prepared
    Callback<> m_refused;  // what comes in its place when the server says no
    int m_askedMsg = 0;    // the server hasn't answered this one yet
    bool m_isStartFlashScreen = false;
    bool m_isAskingToContinue = false;
    std::vector<int> m_enemyIds;  // of a person, where the server wants others
    int m_currGrassId = 0;
    EnemyAppearedSC m_currAppearedVnInfo;
    Ref<Object> m_tempRoot;  // the battle that is open
    XW_TEMPLATE(XwBattleManager, Component)
};
