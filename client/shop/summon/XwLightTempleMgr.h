// Summoning, the UI "XwLightTemple": what it costs, and what came of it.
//
//     XwUISystem::Mgr<XwLightTempleMgr>().Summon(LotteryResultStyle::SHOW_GOLD_TEN);   // "XwLotteryResult" shows it
#pragma once
#include <map>
#include <vector>

#include "LotteryResultStyle.h"
#include "XwBaseUIMgr.h"
#include "creature.h"
#include "mall_catalogue.h"
#include "summons_and_draws.h"

class XwLightTempleMgr : public XwBaseUIMgr {
public:
    XwLightTempleMgr();

    void Summon(LotteryResultStyle style);                   // who can't pay is told
    LotteryResultStyle GetStyle() const { return m_style; }  // of the last one
    const std::vector<LotteryMsg>& GetResults() const { return m_results; }
    const Card* GetNewCard(int64_t petId) const;  // a creature that came with it
    int GetScore() const;                         // points that it brought

    struct Price {
        int itemId = 0, count = 0;
        bool isFree = false;
    };
    Price GetPrice(LotteryResultStyle style) const;
    static constexpr int FULL_PRICE = 100;            // percent
    int GetDiscount(LotteryResultStyle style) const;  // percent of it that is to be paid
    static int GetWait(LotteryResultStyle style);     // seconds to the next free one
    static bool IsOffered(LotteryResultStyle style);
    static constexpr bool IsTen(int style) { return style % 2 == 1; }

    static bool IsFree(LotteryResultStyle style);

    // As the server told it last.
    SummonActivityInfoSC m_EggsData;
    std::vector<MallExpendModel> m_prices;               // numbered by LotteryResultStyle, from 1 on
    std::vector<ShowItemListModel> m_ShowItemListModel;  // what may come

    double m_lastClosed = -1;  // real seconds; since then the buttons below can be read

private:
    void OnActivity(const SummonActivityInfoSC& info);
    void OnNewCards(const GetCardsSC& reply);
    void OnOne(const SummonHeroSC& reply);
    void OnTen(const SummonHeroTenSC& reply);
    void OnThing(const ItemLotterySC& reply);
    void OnTenThings(const ItemLotteryTenSC& reply);
    void KeepFreeTimes(int operationId, int freeCount, int64_t prevTime, int lastCount);
    void ShowResults();

    bool m_isTold = false;  // what it costs today
    LotteryResultStyle m_style = LotteryResultStyle::SHOW_GOLD_ONE;
    std::vector<LotteryMsg> m_results;
    std::map<int64_t, Card> m_newCards;
};
