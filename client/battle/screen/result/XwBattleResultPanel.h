// Contains the result panels of all kinds of battle. Each battle shows one of them.
#pragma once
#include "XwBattleResultPvePanel.h"
#include "XwBattleResultPvpPanels.h"

class XwBattleResultPanel : public Component {
public:
    Ref<XwBattleResultPvePanel> m_pvePanel;
    Ref<XwBattleResultArenaPanel> m_arenaPanel;
    Ref<XwBattleResultRealPvpPanel> m_realPvpPanel;
    Ref<XwBattleResultRoadMuseumPvpPanel> m_roadMuseumPvpPanel;
    Ref<XwBattleResultHonorPvpPanel> m_honorPvpPanel;
    // Shows the rewards in XwBattleDataMgr::m_battleRewardList.
    void ShowCommonResultPanel(bool isWin) { m_pvePanel->ShowResult({}, isWin, nullptr); }

    XW_TEMPLATE(XwBattleResultPanel, Component, m_pvePanel, m_arenaPanel, m_realPvpPanel, m_roadMuseumPvpPanel,
                m_honorPvpPanel)
};
