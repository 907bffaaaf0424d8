// Runs a fight of several sides at once. Each is a player with a client of his own, and every client plays all of it:
// it sends what its own player decides and hears what all have decided. Equal draws, rules and orders make it come out
// alike everywhere, so nothing here may depend on whose client this is but what is shown and asked.
//
// A turn: everybody decides, the decisions run, everybody reports the end and says who comes in for his fallen one. The
// server ends the fight.
#pragma once
#include <deque>

#include "XwBattleDataMgr.h"
#include "realtime_pvp_fight.h"

class XwRoyalPvpEntityMgr : public Component {
public:
    using Creature = Ref<XwCharacterEntity>;
    using Side = XwBattleDataMgr::Side;
    static inline Ref<XwRoyalPvpEntityMgr> m_self;
    Ref<Object> m_characterLayer;                        // where the creatures stand
    bool IsAsking() const { return m_asks != NOTHING; }  // it waits for the player

protected:
    void Created() override;
    void Started() override;
    void Destroyed() override;

    // ---- What differs between the kinds of fights
    struct Seat {
        PVPPlayer player;
        int posIndex = 1;  // on the screen; 1 is the player himself
        int team = 0;
        std::vector<const XwLocalEnemyInfo*> rows;  // of wild ones, whose numbers are those of the table
    };
    virtual std::vector<Seat> GetSeats() const;
    virtual Vec3 GetPlace(int posIndex) const;
    virtual void GetReady();
    virtual void Send(const PVPActionCS& decision);
    virtual void DecideForOthers(PVPRoundActionsSC& /*decisions*/) {}  // sides that no player commands
    virtual bool IsOver() const;                                       // nobody needs to go on
    virtual void AskForResult(bool lost);
    virtual void Leave(int attempt);  // runs away
    virtual void ShowTargets(const Creature& chooser, bool visible);

    void OnActions(PVPRoundActionsSC decisions);
    static Side GetOwn() { return XwBattleDataMgr::GetSelfPlayerEntity(); }
    static Creature GetPresent(const Side& side);  // who stands there; none after a fall
    static bool IsOut(const Side& side);           // nobody is left
    static bool IsTeamOut(const Side& side);       // nor with his partner
    // Battle indices; aim is the player's choice, if he has one.
    static rec::List<int> ChooseTargets(XwCharacterEntity& who, int aim = 0);
    static int GetSomeEnemy(const XwBattlePlayerEntity& side);  // the first who stands

    bool m_isReady = false;

private:
    // ---- Set-up
    void CreateSides();
    void CreatePools(const Side& side, const Seat& seat);

    // ---- The fight
    Routine Fight();
    Routine PlayTurn();
    void Ask();
    bool HasHeard() const;  // what all have decided
    void Run(const PVPRoundActionsSC& decisions);
    Routine RunQueue();
    void Act(const Side& side);
    Routine EndTurn();
    Routine ReplaceFallen();
    Routine Enter(Creature who);
    Routine ChangeCharacter(Creature old, Creature newcomer, bool forced);
    void End(bool lost);
    void BeOut(const rec::List<PVPRoundKilled>& killed);
    bool IsQuiet() const;

    // ---- What the player decides
    void OnManualSkill(XwCharacterEntity& who);
    void OnSelectTarget(XwCharacterEntity& target);
    void OnChangeVN(XwCharacterEntity& newcomer);
    void OnTimeRoundOver();
    void OnAutoPlay(bool on);
    void SendMove(XwCharacterEntity& who, int aim);
    void SendDecision(PVPActionCS decision);
    void StopAsking();

    // ---- What happens
    void OnCharacterDead(XwCharacterEntity& who);
    void OnForceChangeVN(XwCharacterEntity& who);
    bool TakeOff(const rec::List<int>& gone);
    void OffLinePlayer(int battleIndex);

    enum { NOTHING, MOVE, TARGET, NEXT_ONE } m_asks = NOTHING;
    std::deque<PVPRoundActionsSC> m_actions;
    std::vector<PVPRoundKilled> m_roundKilleds;
    int m_currOperation = 0;  // battle index of the side that acts
    int m_switches = 0;       // under way
    int m_kills = 0;          // by the player's own
    Creature m_replacement;
    XW_TEMPLATE(XwRoyalPvpEntityMgr, Component, m_characterLayer)
};
