// The NPCs along the road that the player can fight, by area, with their creatures and rewards. Beaten ones can be
// swept, which means that the player gets the rewards without a fight, once or several times.
#pragma once
#include "RowPtr.h"
#include "XwUIWindow.h"
#include "masters.h"

class KitGrid;
class KitLabel;

class XwPvePrePareWindow : public XwUIWindow {
public:
    static void Create();
    static void Create(RowPtr<XwLocalNpc> npc);  // selects this NPC
    static bool CanSpendEnergy();  // a beaten NPC exists, and action points are full, so that none regenerate
    static int CountChests();      // areas with a chest that can be opened
    static const Ref<XwPvePrePareWindow>& GetInstance() { return m_self; }

    void SweepbtnListen();  // sweeps once
    void SweepSeveral();

protected:
    void Created() override;

private:
    void ShowArea(int areaId);
    void OnArea(int areaId);
    void OnBoss(int npcId);
    void ShowNpc();
    void GoBtnClick();
    void Sweep(int times);
    void OnSwept(const StartWipeSC& result);
    void OfferMore();
    void BuyMore();
    void OnSweeps(const WipeInfoSC& sweeps);
    int GetSweepsLeft() const;
    void ShowChests();
    void OnChest(int place);
    void OnChapters();

    static inline Ref<XwPvePrePareWindow> m_self;
    int m_areaId = 0, m_npcId = 0, m_sweeps = 0;  // m_sweeps: number of sweeps today
    Ref<KitGrid> m_areas, m_npcs, m_enemies, m_drops;
    Ref<Object> m_sweepBtn, m_severalBtn;
    Ref<KitLabel> m_left, m_cost;
    Ref<class XwStageBar> m_stars;
    XW_TEMPLATE(XwPvePrePareWindow, XwUIWindow, m_areas, m_npcs, m_enemies, m_drops, m_sweepBtn, m_severalBtn, m_left,
                m_cost, m_stars, OnArea, OnBoss, GoBtnClick, SweepbtnListen, SweepSeveral)
};
