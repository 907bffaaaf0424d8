// The hall of the royal match, a free-for-all of four players, the UI "XwRoyalMatch". Also used for the variant that
// lasts until only one player is left.
#pragma once
#include <vector>

#include "PositionInfo.h"
#include "XwMatchWindow.h"

class KitLabel;
class XwMatchSide;

class XwUIRoyalPvpWindow : public XwMatchWindow {
public:
    static inline bool v_IsSD = false;  // shows the variant that lasts until one player is left
    static inline int m_level = 0;      // the player's rank there; 0 before the first reply

protected:
    void Created() override;
    void Enabled() override;
    void ShowSearch(bool isOn) override;
    void ShowSeconds(int seconds) override;
    void Present(const PVPGetBattleSC& fight) override;
    void Fight(const PVPGetBattleSC& fight) override;
    void FightOver() override;

private:
    template <class Info>
    void OnInfo(const Info& info) {
        ShowInfo({.ranking = info.ranking,
                  .score = info.score,
                  .level = info.level,
                  .remainingChallengeTimes = info.remainingChallengeTimes,
                  .winTimes = info.winTimes,
                  .isSettlementTime = info.isSettlementTime});
    }
    // The entry window below this one requests the data of both variants.
    void OnRoyal(const RoyalBattleSC& info) {
        if (!v_IsSD) OnInfo(info);
    }
    void OnLastStanding(const RoyalSDBattleSC& info) {
        if (v_IsSD) OnInfo(info);
    }
    void ShowInfo(const PVPBattleSC& info);
    void ShowOwn();
    void OnTimeLimit(const RoyalLimitTimeSC& limit);
    void SaveTeam(const std::vector<PositionInfo>& team);

    void OnClickStartMatch();
    void OnClickAdjustment();
    void OnClickGameExplain();

    PVPBattleSC m_info;
    Refs<XwMatchSide> m_allPlayer;  // the first is the player
    Ref<Object> m_MatchPlane, m_MatchingPlane;
    Ref<KitLabel> m_MatchTips, m_MatchTimeLabel, m_LabelAD, m_searchTime;
    XW_TEMPLATE(XwUIRoyalPvpWindow, XwMatchWindow, m_allPlayer, m_MatchPlane, m_MatchingPlane, m_MatchTips,
                m_MatchTimeLabel, m_LabelAD, m_searchTime, OnClickStartMatch, OnClickAdjustment, OnClickGameExplain)
};
