// Runs a live fight of more than two sides. The players use different clients, each of which simulates the whole fight:
// it sends the decisions of its own player and receives those of all players. The same random seed, rules and order of
// execution lead to the same fight everywhere. So only what is shown, and what the player is asked, may depend on whose
// client this is.
//
// In each turn, all players decide, the decisions are executed, and all clients report the end of the turn, with the
// replacement for a fainted creature. The server ends the fight.
#pragma once
#include <deque>

#include "XwBattleDataMgr.h"
#include "live_fight.h"

class XwRoyalPvpEntityMgr : public Component {
public:
    using Creature = Ref<XwCharacterEntity>;
    using Side = XwBattleDataMgr::Side;
    static inline Ref<XwRoyalPvpEntityMgr> m_self;
    Ref<Object> m_characterLayer;                        // parent of the creatures
    bool IsAsking() const { return m_asks != NOTHING; }  // whether the player has to decide

protected:
    void Created() override;
    void Started() override;
    void Destroyed() override;

    // ---- What differs between the kinds of fights
    struct Seat {
        PVPPlayer player;
        int posIndex = 1;  // position on the screen; 1 is the player
        int team = 0;
        std::vector<RowPtr<XwLocalEnemyInfo>> rows;  // of wild creatures, which have their stats from the table
    };
    virtual std::vector<Seat> GetSeats() const;
    virtual Vec3 GetPlace(int posIndex) const;
    virtual void GetReady();
    virtual void Send(const PVPActionCS& decision);
    virtual void DecideForOthers(PVPRoundActionsSC& /*decisions*/) {}  // for sides without a player
    virtual bool IsOver() const;                                       // whether the fight is decided
    virtual void AskForResult(bool lost);
    virtual void Leave(int attempt);  // the player runs away
    virtual void ShowTargets(const Creature& chooser, bool visible);

    void OnActions(PVPRoundActionsSC decisions);
    static Side GetOwn() { return XwBattleDataMgr::GetSelfPlayerEntity(); }
    static Creature GetPresent(const Side& side);  // the creature on the field; null after it has fainted
    static bool IsOut(const Side& side);           // has no creatures left
    static bool IsTeamOut(const Side& side);       // nor has its teammate
    // Returns battle indices. A move with a single target hits `aim`, or the first opponent if `aim` isn't on the
    // field.
    static rec::List<int> ChooseTargets(XwCharacterEntity& who, int aim = 0);
    // Returns the battle index of the opponent that a creature attacks without a player's choice: its last target if a
    // status forces it to continue a move, otherwise a random one; 0 if there is none. Clients draw different numbers,
    // so only the one that decides for the creature may call this, and sends the others the result.
    static int ChooseOpponent(const XwCharacterEntity& who);

    bool m_isReady = false;

private:
    // ---- Set-up
    void CreateSides();
    void CreatePools(const Side& side, const Seat& seat);

    // ---- The fight
    Routine Fight();
    Routine PlayTurn();
    void Ask();
    bool CanExecuteDecisions() const;  // whether all decisions are there and can be executed
    void Run(const PVPRoundActionsSC& decisions);
    Routine RunQueue();
    void Act(const Side& side);
    Routine EndTurn();
    Routine ReplaceFallen();
    Routine Enter(Creature who);
    Routine ChangeCharacter(Creature old, Creature newcomer, bool forced);
    void End(bool lost);
    void LoseEarly(const rec::List<PVPRoundKilled>& killed);
    bool IsIdle() const;

    // ---- The player's decisions
    void OnManualSkill(XwCharacterEntity& who);
    void OnSelectTarget(XwCharacterEntity& target);
    void OnChangeVN(XwCharacterEntity& newcomer);
    void OnTimeRoundOver();
    void OnAutoPlay(bool on);
    void SendMove(XwCharacterEntity& who, int aim);
    void SendDecision(PVPActionCS decision);
    void StopAsking();

    // ---- Events
    void OnCharacterDead(XwCharacterEntity& who);
    void OnForceChangeVN(XwCharacterEntity& who);
    void OnOffline(const PVPOfflineSC& gone);
    bool RemovePlayers(const rec::List<int>& gone);
    void OffLinePlayer(int battleIndex);

    enum { NOTHING, MOVE, TARGET, NEXT_ONE } m_asks = NOTHING;
    std::deque<PVPRoundActionsSC> m_actions;
    rec::List<int> m_gone;  // battle indices of players who have left since the last decisions
    std::vector<PVPRoundKilled> m_roundKilleds;
    int m_currOperation = 0;  // battle index of the side that acts
    int m_switches = 0;       // switches of creatures in progress
    int m_kills = 0;          // by the player's creatures
    Creature m_replacement;
    XW_TEMPLATE(XwRoyalPvpEntityMgr, Component, m_characterLayer)
};
