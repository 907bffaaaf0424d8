// The long stairs: a champion blocks each flight. The creatures of both sides keep their damage between fights. The
// static data are always available; the component exists only on the stairs.
#pragma once
#include <vector>

#include "Callback.h"
#include "CardPtr.h"
#include "Component.h"
#include "long_stairs.h"

class XwChampionLoadMgr : public Component {
public:
    using Cards = std::vector<CardPtr>;
    static bool EnterScene();       // takes the player to the stairs; false: they have to stay
    static Ref<Object> Begin();     // called when the player has arrived
    static bool IsHavePetIn();      // whether there is any creature in the line-up
    static bool IsAllPetIsDeath();  // whether all of them have fainted
    static int GetResetsLeft();     // how often the player can start over today

    static inline GetChampionInfoSC m_info;        // as last sent by the server
    static inline ChampionTarget mChampionTarget;  // the next one to fight

    static const Cards& GetLineUp();  // with its damage
    static void SetInfo(GetChampionInfoSC info);
    static void UpdateInfo(const GetChampionInfoSC& info);  // contains only those champions that have changed
    static void SetTeam(const UpdateMyChampionFormationSC& team);

    // ---- Fights: fights.cpp
    static void OnChampionBattle(int levelId, const Cards& own, const ChampionTarget& target, Callback<> refused = {});
    static void GoBattle(const Cards& playerCards, const ChampionTarget& target, int levelId);
    static void SendChampionResultMsg(bool isWin);
    // Writes the remaining health and PP of a side into its creatures. Returns copies of `cards`, for a report.
    static rec::List<Card> SaveCardInfoForChampion(const Cards& cards, int campType);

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
