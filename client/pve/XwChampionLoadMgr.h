// The champion expedition: on every flight of the long stairs somebody bars the way, and both keep the wounds of their
// fights. How it stands is known wherever the player is; the component belongs to the stairs and ends with them.
#pragma once
#include <vector>

#include "CardPtr.h"
#include "Component.h"
#include "champion_expedition.h"

class XwChampionLoadMgr : public Component {
public:
    static void EnterScene();       // asks to be let in
    static Ref<Object> Begin();     // he is there
    static bool IsHavePetIn();      // creatures are in the team, as it is by now
    static bool IsAllPetIsDeath();  // and all of them sleep
    static int GetResetsLeft();     // how often he may begin anew today

    static inline GetChampionInfoSC m_info;        // as the server told it last
    static inline std::vector<CardPtr> cardList;   // the team, with what it has left
    static inline ChampionTarget mChampionTarget;  // who is next

    static void Take(GetChampionInfoSC info);
    static void TakeSome(const GetChampionInfoSC& info);  // of the champions it has those who have changed
    static void TakeTeam(const UpdateMyChampionFormationSC& team);

protected:
    void Created() override;
    void Destroyed() override;

private:
    void Ask();
    void InitPlayerNpc();
    void ShowChests();
    void RemoveChests();
    void ShowMerchant(const ChampionBroadCastSC& merchant);
    void OnLeave();
    Refs<Object> m_chests;
    XW_TEMPLATE(XwChampionLoadMgr, Component, OnLeave)
};
