// The trial of the beasts of legend: an old key opens the next floor.
#pragma once
#include "XwUIWindow.h"
#include "beast_trial_catching_zone.h"

class KitGrid;
class KitLabel;

class MythicalAnimalTrial : public XwUIWindow {
public:
    static void CreatWindow();

protected:
    void Created() override;
    void Enabled() override;  // also after a fight

private:
    void OnInfo(const DogzTrialInfoSC& info);
    void OnTeam(const std::string& team);
    void OnStart();
    void GoIn();
    void OnLineUp();
    void OnTake();

    Ref<KitGrid> m_enemies, m_rewards;
    Ref<KitLabel> m_floor, m_keys;
    Ref<Object> m_startBtn, m_takeBtn;
    XW_TEMPLATE(MythicalAnimalTrial, XwUIWindow, m_enemies, m_rewards, m_floor, m_keys, m_startBtn, m_takeBtn, OnStart,
                OnLineUp, OnTake)
};
