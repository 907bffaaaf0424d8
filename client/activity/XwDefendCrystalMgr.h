// The mine as the server told it last, and what can be asked of it. Windows hear the replies after this.
#pragma once
#include "CardPtr.h"
#include "XwSingleton.h"
#include "mines.h"

class XwDefendCrystalMgr : public XwSingleton<XwDefendCrystalMgr> {
public:
    XwDefendCrystalMgr();

    enum State : int { IDLE, WORKING, OVER };  // of a shaft

    static const rec::List<Mine>& GetAllMineData() { return Instance->m_data.mine; }
    static const rec::List<Card>& GetAllCanUseCard() { return Instance->m_data.pets; }
    static const MineOperate& GetPlayerMineOperate();
    static const Mine* GetMineByID(int64_t id);
    static bool IsPetInDefend(int64_t serId);  // it digs

    // ---- Rows of the tables; none for unknown ids
    static const XwLocalMineData* GetMine(int mineId);
    static const XwLocalMineralData* GetMineral(int mineralId);
    static const XwLocalMineItem* GetGainItem(int itemId);

    static int GetSecondsLeft(int64_t mineId);  // of the work there
    static int CountOver();                     // shafts where it is done

    // ---- The team that raids
    static std::vector<CardPtr> GetTeamCardList();
    static int GetTeamFightCount();  // combat power

    // ---- What trying again costs, in diamonds
    static int GetMineRemindFreeFreshTime();         // free changes of the mineral that are left
    static int GetMineralPrice();                    // of the next one
    static int GetGainItemPrice(const Mine& mine);   // of another choice of what to look for
    static bool IsCanRefreshItem(const Mine& mine);  // else the player has been told why

    // ---- Requests
    static void GetMineCs();
    static void SendRefreshMine(int64_t mineId);
    static void SendRefreshGainItemMsg(int64_t mineId);
    static void StartExploit(int64_t mineId, int gainItemId, const std::vector<int64_t>& serIds);
    static void StopExploit(int64_t mineId, bool collect);  // else it only tells what there would be
    static void GetLootListMsg();
    static void SendLootMineMsg(const MineLuckPlayer& target);

    MineLuckPlayer m_lootPlayer;  // raided last

private:
    void Replace(const rec::Maybe<Mine>& mine);
    void OnStopped(const StopMinerSC& reply);

    GetMinesSC m_data;
    std::map<int64_t, double> m_ends;  // real seconds, by shaft
};
