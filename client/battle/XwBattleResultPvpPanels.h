// The results of fights against other players: the new score and rank beside the old ones.
#pragma once
#include "XwBattleResultBase.h"

class XwBattleResultPvpPanel : public XwBattleResultBase {
public:
    static void RememberPurse();  // when a fight begins: the gain may arrive before its result

protected:
    void Show(bool isWin, const std::string& score, const std::string& second = {});
    void ShowRank(int from, int to);
    static std::string Change(int change);  // "+3", "0", "-12"

    static inline int m_booksBefore = 0, m_medalsBefore = 0;  // when the fight began
    Ref<KitLabel> m_scoreLabel, m_honorLabel;
    Ref<Object> m_scoreSet, m_rankSet, m_rankChangeSet, m_notInTimeTip;
    Ref<KitSprite> m_currRankSprite, m_nextRankSprite;
    XW_TEMPLATE(XwBattleResultPvpPanel, XwBattleResultBase, m_scoreSet, m_scoreLabel, m_honorLabel, m_rankSet,
                m_rankChangeSet, m_notInTimeTip, m_currRankSprite, m_nextRankSprite)
};

// Real-time fights, those of the peak too.
class XwBattleResultRealPvpPanel : public XwBattleResultPvpPanel {
public:
    void ShowResult(const PVPBattleResult& result, bool isWin, int getScore);  // 0: reckoned from the old score

protected:
    void Created() override;

private:
    void OnInfo(const PVPBattleSC& info);
    XW_TEMPLATE(XwBattleResultRealPvpPanel, XwBattleResultPvpPanel)
};

class XwBattleResultArenaPanel : public XwBattleResultPvpPanel {
public:
    void ShowResult(const EndChallengeSC& result, bool isWin);
    XW_TEMPLATE(XwBattleResultArenaPanel, XwBattleResultPvpPanel)
};

class XwBattleResultRoadMuseumPvpPanel : public XwBattleResultPvpPanel {
public:
    void ShowResult(const PVPBattleResult& result, bool isWin);
    XW_TEMPLATE(XwBattleResultRoadMuseumPvpPanel, XwBattleResultPvpPanel)
};

// The balance battle: how the run stands.
class XwBattleResultHonorPvpPanel : public XwBattleResultPvpPanel {
public:
    void ShowResult(bool isWin);
    XW_TEMPLATE(XwBattleResultHonorPvpPanel, XwBattleResultPvpPanel)
};
