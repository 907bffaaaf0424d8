// Contains the result panels of all kinds of battle. Each battle shows one of them. Other features find theirs by its
// class.
#pragma once
#include "XwBattleResultPvePanel.h"

class XwBattleResultPanel : public Component {
public:
    Ref<XwBattleResultPvePanel> m_pvePanel;
    // Shows the rewards in XwBattleDataMgr::m_battleRewardList.
    void ShowCommonResultPanel(bool isWin) { m_pvePanel->ShowResult({}, isWin, nullptr); }

    XW_TEMPLATE(XwBattleResultPanel, Component, m_pvePanel)
};
