// The data of the mine, and requests to the server about it. When a window receives a reply, this is already updated.
#pragma once
#include "CardPtr.h"
#include "RowPtr.h"
#include "XwSingleton.h"
#include "mines.h"

class XwDefendCrystalMgr : public XwSingleton<XwDefendCrystalMgr> {
public:
    XwDefendCrystalMgr();

    enum State : int { IDLE, WORKING, FINISHED };  // of a shaft

    static const rec::List<Mine>& GetAllMineData() { return Instance->m_data.mine; }
    static const rec::List<Card>& GetAllCanUseCard() { return Instance->m_data.pets; }
    static const MineOperate& GetPlayerMineOperate();
    static const Mine* GetMineByID(int64_t id);
    static bool IsPetInDefend(CreatureId serId);  // whether the creature is digging

    // ---- Rows of the config tables; null for unknown ids
    static RowPtr<XwLocalMineData> GetMine(int mineId);
    static RowPtr<XwLocalMineralData> GetMineral(int mineralId);
    static RowPtr<XwLocalMineItem> GetGainItem(int itemId);

    static int GetSecondsLeft(int64_t mineId);  // until the work there is finished
    static int CountFinished();                 // number of shafts where the work is finished

    // ---- The player's team for raids
    static std::vector<CardPtr> GetTeamCardList();
    static int GetTeamFightCount();  // combat power

    // ---- Replacing a shaft's mineral or its selection of items; prices are in dew
    static int GetMineRemindFreeFreshTime();        // free changes of the mineral left today; below 0 after paid ones
    static int GetMineralPrice();                   // price of the next change of the mineral
    static int GetGainItemPrice(const Mine& mine);  // price of a new selection of items

    // ---- Requests
    static void GetMineCs();
    static void SendRefreshMine(int64_t mineId);
    static void SendRefreshGainItemMsg(int64_t mineId);
    static void StartExploit(int64_t mineId, int gainItemId, const std::vector<CreatureId>& serIds);
    // Ends the work and collects the yield. Without `collect`, the server only reports the yield so far.
    static void StopExploit(int64_t mineId, bool collect);
    static void GetLootListMsg();
    static void SendLootMineMsg(const MineLuckPlayer& target);

    MineLuckPlayer m_lootPlayer;  // target of the last raid

private:
    void Replace(const rec::Maybe<Mine>& mine);
    void OnStopped(const StopMinerSC& reply);

    GetMinesSC m_data;
    std::map<int64_t, double> m_ends;  // when the work in a shaft ends, in Time::Real(); the key is Mine::id
};
