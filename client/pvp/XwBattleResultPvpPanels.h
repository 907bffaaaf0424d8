// The results of fights against other players: the new score and rank next to the old ones.
#pragma once
#include "XwBattleResultBase.h"
#include "live_fight_matching.h"

class XwBattleResultPvpPanel : public XwBattleResultBase {
public:
    // Must be called when a fight begins, since the new score and the rewards may arrive before the result.
    static void RememberStanding();

protected:
    void Show(bool isWin, const std::string& score, const std::string& second = {});
    void ShowRank(int from, int to);
    static std::string Change(int change);  // "+3", "0", "-12"

    // When the last fight began. These may outlive the session.
    static inline int m_booksBefore = 0, m_medalsBefore = 0, m_yardScoreBefore = 0;
    static inline PVPBattleSC m_infosBefore;
    Ref<KitLabel> m_scoreLabel, m_honorLabel;
    Ref<Object> m_scoreSet, m_rankSet, m_rankChangeSet, m_notInTimeTip;
    Ref<KitSprite> m_currRankSprite, m_nextRankSprite;
    XW_TEMPLATE(XwBattleResultPvpPanel, XwBattleResultBase, m_scoreSet, m_scoreLabel, m_honorLabel, m_rankSet,
                m_rankChangeSet, m_notInTimeTip, m_currRankSprite, m_nextRankSprite)
};

// Live fights of one against one, including peak fights (three teams of three).
class XwBattleResultRealPvpPanel : public XwBattleResultPvpPanel {
public:
    // getScore 0: the change is computed from the old score.
    void ShowResult(const PVPBattleResult& result, bool isWin, int getScore);

protected:
    void Created() override;

private:
    void OnInfo(const PVPBattleSC& info);
    XW_TEMPLATE(XwBattleResultRealPvpPanel, XwBattleResultPvpPanel)
};

class XwBattleResultArenaPanel : public XwBattleResultPvpPanel {
public:
    void ShowResult(const EndChallengeSC& result, bool isWin, int oldScore, int oldRank);
    XW_TEMPLATE(XwBattleResultArenaPanel, XwBattleResultPvpPanel)
};

class XwBattleResultRoadMuseumPvpPanel : public XwBattleResultPvpPanel {
public:
    void ShowResult(const PVPBattleResult& result, bool isWin);
    XW_TEMPLATE(XwBattleResultRoadMuseumPvpPanel, XwBattleResultPvpPanel)
};

// The balance battle: victories and defeats of the current run.
class XwBattleResultHonorPvpPanel : public XwBattleResultPvpPanel {
public:
    void ShowResult(bool isWin);
    XW_TEMPLATE(XwBattleResultHonorPvpPanel, XwBattleResultPvpPanel)
};
