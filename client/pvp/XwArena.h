// The arena, the UI "XwArena": fights against the teams of players who needn't be online. The same team attacks and
// defends. It is shown in a strip, where dragging changes its order.
#pragma once
#include "CardPtr.h"
#include "XwUIWindow.h"
#include "arena.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwArena : public XwUIWindow {
public:
    static inline Ref<XwArena> m_self;
    void ChangeFormationByHand();  // saves the order of the strip
    static void OnNormalPvpBattle(const std::vector<CardPtr>& own, const std::vector<CardPtr>& enemies,
                                  PlayerId targetId, const std::string& targetName, const std::string& targetModelName);

    // Unused: never called, but part of the game's design.
    static bool CheckIfCanModifyPvpFormation();  // whether the team differs from the main one; if not, says so

protected:
    void Created() override;
    void Enabled() override;
    void MsgProc(int msgID) override;

private:
    static void RequestOwn();   // the player's rank and remaining fights
    static void RequestInfo();  // the same, and the opponents
    void OnInfo(const ArenaInfoSC& info);
    void OnRivals(const ChallengeTargetsSC& rivals);
    void OnFightOver();
    void OnReset();
    void OnFormations(const GetFormationsSC& reply);

    void ShowTimes();
    void CountDown();
    void SetCurFormation(const std::string& formation);

    void OnClickUpdataRival();
    void OnClickChallenge(size_t rival);
    void OnClickGoGame(const ChallengeTarget& rival);
    void OnClickOverTimeBtn();
    void SetOverTime(const std::string& before);  // offers to end the wait for dew; `before` precedes the question
    void OnClickGetAwards();
    void OnClickGetRule();
    void OnClickGetChart();
    void OnClickPvpRecord();
    void OnClickHonerShop();
    void OnClickPvpChanges();

    ArenaInfoSC m_info;
    rec::List<ChallengeTarget> m_rivals;
    Ref<KitSprite> m_dan;
    Ref<KitLabel> m_danName, m_score, m_rank, m_winRate, m_power, m_times, m_refreshTime, m_overTime;
    Ref<Object> m_overTimeBtn, m_chartBtn, m_shopBtn;
    Ref<KitGrid> m_rows, PetItemGrid;
    XW_TEMPLATE(XwArena, XwUIWindow, m_dan, m_danName, m_score, m_rank, m_winRate, m_power, m_times, m_refreshTime,
                m_overTime, m_overTimeBtn, m_chartBtn, m_shopBtn, m_rows, PetItemGrid, OnClickUpdataRival,
                OnClickOverTimeBtn, OnClickGetAwards, OnClickGetRule, OnClickGetChart, OnClickPvpRecord,
                OnClickHonerShop, OnClickPvpChanges)
};
