// Summons, their prices and results. The window is XwLightTemple.
//
//     XwUISystem::Mgr<XwLightTempleMgr>().Summon(LotteryResultStyle::SHOW_GOLD_TEN);   // opens XwLotteryResult
#pragma once
#include <string>
#include <vector>

#include "LotteryResultStyle.h"
#include "XwBaseUIMgr.h"
#include "mall_catalogue.h"
#include "summon_hall.h"

class XwLightTempleMgr : public XwBaseUIMgr {
public:
    XwLightTempleMgr();

    // If the player can't pay, shows a message. Asks before ten summons that cost dew.
    void Summon(LotteryResultStyle style);
    LotteryResultStyle GetStyle() const { return m_style; }  // of the last summon
    const std::vector<LotteryMsg>& GetResults() const { return m_results; }
    int GetScore() const;  // summon points from the last summon

    struct Price {
        int itemId = 0, count = 0;
        bool isFree = false;
    };
    Price GetPrice(LotteryResultStyle style) const;
    static constexpr int FULL_PRICE = 100;            // percent
    int GetDiscount(LotteryResultStyle style) const;  // percent of the full price that players pay
    static int GetWait(LotteryResultStyle style);     // seconds until the next free summon
    static bool IsOffered(LotteryResultStyle style);
    static constexpr bool IsTen(int style) { return style % 2 == 1; }

    static bool IsFree(LotteryResultStyle style);

    // Says when a bell brings this species, or which bell does if it isn't for everybody. Empty if it can come now.
    std::string GetLimit(SpeciesId species) const;
    static std::string GetVisit(const ShowItemListModel& shown);  // when a rare guest comes; empty for all others

    // The latest data from the server.
    SummonActivityInfoSC m_EggsData;
    std::vector<MallExpendModel> m_prices;               // by LotteryResultStyle
    std::vector<ShowItemListModel> m_ShowItemListModel;  // possible results

    double m_lastClosed = -1;  // real time at which the last result was closed, in seconds

private:
    void Ring(LotteryResultStyle style);  // sends the request
    void OnActivity(const SummonActivityInfoSC& info);
    void OnOne(const SummonHeroSC& reply);
    void OnTen(const SummonHeroTenSC& reply);
    void OnThing(const ItemLotterySC& reply);
    void OnTenThings(const ItemLotteryTenSC& reply);
    void KeepFreeTimes(int operationId, int freeCount, int64_t prevTime, int lastCount);
    void ShowResults();

    bool m_hasEggsData = false;  // whether m_EggsData has arrived
    LotteryResultStyle m_style = LotteryResultStyle::SHOW_GOLD_ONE;
    std::vector<LotteryMsg> m_results;
};
