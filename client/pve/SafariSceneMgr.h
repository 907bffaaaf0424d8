// A visit to the catching zone. The player fights with copies of the team (XwTeamsData::m_safariCopies). Shows the
// remaining time, and flags on the map where rare creatures are. Exists only in the zone.
#pragma once
#include <vector>

#include "Component.h"
#include "catching_zone.h"

class XwCountdown;

class SafariSceneMgr : public Component {
public:
    static Ref<Object> Begin();                     // called when the player has arrived
    static inline bool MythicalPropAction = false;  // the whistle was used: all rare creatures are out
    static std::vector<Vec3> GetFlags();            // empty outside the zone
    static void SendSafariResultMsg(bool isWin);    // after a fight

protected:
    void Created() override;
    void Update() override;
    void Destroyed() override;

private:
    void OnState(const HuntingStateSC& state);
    void OnGrown(const Card& card);
    void OnBattleOver();
    void CheckTeam();
    void OnExit(const ExitHuntingSC& exit);
    void ShowTimeOver();
    void OnLeave();
    void OnWhistle();
    void OnWhistled();
    void ShowWayToFlag();
    void Leave();
    void Whistle();

    bool m_isOver = false;  // the time is up
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(SafariSceneMgr, Component, m_time, OnLeave, OnWhistle)
};
