// In the catching zone: copies of the team that keep their wounds until one leaves, how long one may stay, and flags on
// the map where rare ones hide. It belongs to the zone and ends with it.
#pragma once
#include <vector>

#include "CardPtr.h"
#include "Component.h"
#include "beast_trial_catching_zone.h"

class XwCountdown;

class SafariSceneMgr : public Component {
public:
    static Ref<Object> Begin();                     // he is there
    static inline std::vector<CardPtr> cardList;    // the team
    static inline bool MythicalPropAction = false;  // the whistle has brought all rare ones out
    static std::vector<Vec3> GetFlags();            // none elsewhere

protected:
    void Created() override;
    void Destroyed() override;

private:
    void OnState(const HuntingStateSC& state);
    void OnBattleOver();
    void SeeWhoStands();
    void OnExit(const ExitHuntingSC& exit);
    void TellOver();
    void OnLeave();
    void OnWhistle();
    void OnWhistled();
    void TellFlags();
    void Leave();
    void Whistle();

    bool m_isOver = false;  // the time
    Ref<XwCountdown> m_time;
    XW_TEMPLATE(SafariSceneMgr, Component, m_time, OnLeave, OnWhistle)
};
