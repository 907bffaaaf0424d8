// The trial behind the old door. Each key opens ten floors; those of better keys are deeper.
#pragma once
#include "RowPtr.h"
#include "XwUIWindow.h"
#include "old_door.h"

class KitGrid;
class KitLabel;
class XwUIItemBaseSlot;

class MythicalAnimalTrial : public XwUIWindow {
public:
    static void CreatWindow();
    static RowPtr<XwKeyUpgradeData> GetKey(int itemId);  // null if the item isn't a key
    static int GetGrade(int itemId);                     // 1 if the item isn't a key
    static void OnMythicalAnimalTrialBattle(const DogzTrialStartBattleSC& trial);

protected:
    void Created() override;
    void Enabled() override;  // also after a fight

private:
    void OnInfo(const DogzTrialInfoSC& info);
    void OnReward(const DogzTrialInfoSC& info);
    void Show();
    void OnKey(XwUIItemBaseSlot& slot);
    void OnTeam(const std::string& team);
    void OnStart();
    void GoIn();
    void OnLineUp();
    void OnTake();
    void OnRaise();
    void OnRanks();

    DogzTrialInfoSC m_info;
    int m_key = 0;  // item ID of the selected key
    Ref<KitGrid> m_enemies, m_keys;
    Ref<KitLabel> m_floor, m_depth;
    Ref<Object> m_startBtn, m_takeBtn;
    XW_TEMPLATE(MythicalAnimalTrial, XwUIWindow, m_enemies, m_keys, m_floor, m_depth, m_startBtn, m_takeBtn, OnStart,
                OnLineUp, OnTake, OnRaise, OnRanks)
};
