// The workshop of a house: up to three creatures do a job that takes some hours. The reward is higher if they match the
// job's special conditions.
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "home_land_workshop.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwCardTicks;

class PetHomeLandWorkShop : public Component {
public:
    static void PetWorkShopCreat(int areaId, int houseId);

protected:
    void Created() override;

private:
    void Ask();
    void SetLocalinfo(const WorkShopInfoSC& reply);
    void UpdateInteamPet();  // shows the creatures that are working, or selected for it
    void SetConditionColor();
    void CountTime();
    int GetSecondsLeft() const;
    std::vector<SpeciesId> GetWorkers() const;  // their species

    void OnClickRefreshbtn();
    void StartProcess();
    void Onclickbreak();
    void GetReward();
    void Handle(bool isBreak);
    void RuleWindow();
    void closeWindow();

    int m_areaId = 0, m_houseId = 0;
    WorkShopInfo workshopinfo;
    int64_t m_endsAt = 0;  // server time in ms
    Ref<XwCardTicks> m_ticks;
    Ref<KitGrid> m_TeamGrid, m_rewards;
    Ref<KitLabel> m_stoneName, m_needTime, m_refreshTime;
    Ref<KitSprite> m_stoneSprite;
    Refs<KitLabel> m_specialCondition;
    Ref<Object> m_refreshBtn, m_StartBtn, m_BreakBtn, m_GetrewardBtn;
    XW_TEMPLATE(PetHomeLandWorkShop, Component, m_ticks, m_TeamGrid, m_rewards, m_stoneName, m_needTime, m_refreshTime,
                m_stoneSprite, m_specialCondition, m_refreshBtn, m_StartBtn, m_BreakBtn, m_GetrewardBtn,
                OnClickRefreshbtn, StartProcess, Onclickbreak, GetReward, RuleWindow, closeWindow)
};
