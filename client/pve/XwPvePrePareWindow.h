// The masters along the road, place by place: whom they send, what they give. Whoever is beaten can be visited again in
// passing, once or several times.
#pragma once
#include "XwUIWindow.h"
#include "story_levels_sweeps.h"

class KitGrid;
class KitLabel;

class XwPvePrePareWindow : public XwUIWindow {
public:
    static void Create();
    static void Create(const XwLocalNpc* npc);  // at that one
    static bool CanSpendEnergy();               // somebody is beaten, and as long as none is spent no more comes back
    static int CountChests();                   // places whose stars have filled one
    static const Ref<XwPvePrePareWindow>& GetInstance() { return m_self; }

    void SweepbtnListen();  // once more
    void SweepSeveral();

protected:
    void Created() override;

private:
    void ShowArea(int areaId);
    void OnArea(Object& tab);
    void OnBoss(Object& row);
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
    void TakeChest(int place);
    void OnNews();

    static inline Ref<XwPvePrePareWindow> m_self;
    int m_areaId = 0, m_npcId = 0, m_sweeps = 0;  // those of today
    int m_levelBefore = 0;                        // of the player, when he asks for one
    Ref<KitGrid> m_areas, m_npcs, m_enemies, m_drops;
    Ref<Object> m_sweepBtn, m_severalBtn;
    Ref<KitLabel> m_left, m_cost;
    Ref<class XwStageBar> m_stars;
    XW_TEMPLATE(XwPvePrePareWindow, XwUIWindow, m_areas, m_npcs, m_enemies, m_drops, m_sweepBtn, m_severalBtn, m_left,
                m_cost, m_stars, OnBoss, GoBtnClick, SweepbtnListen, SweepSeveral)
};
