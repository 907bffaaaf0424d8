// The window with the applications to join the guild, and the minimum level for applying.
#pragma once
#include "Component.h"
#include "guild.h"

class KitGrid;
class KitLabel;

class XwGuildApplicationRun : public Component {
public:
    static void Create();

protected:
    void Created() override;

private:
    void Request();
    void OnNotice(const AllianceNoticeSC& notice);
    void Show(const ApplyForAllianceListSC& list);
    void Answer(PlayerId playerId, bool accept);  // 0 means all of them
    void OnAnswered();
    void OnYes(int playerId) { Answer(PlayerId(playerId), true); }
    void OnNo(int playerId) { Answer(PlayerId(playerId), false); }
    void OnAllYes();
    void OnAllNo();
    void OnLower();
    void OnHigher();
    void SetNeededLevel(int level);
    void ShowNeededLevel();
    void CloseWindow();

    rec::List<ApplyForAllianceItem> m_items;
    int m_currNeedApplyLv = 0;  // as last requested
    Ref<KitGrid> m_rows;
    Ref<KitLabel> m_neededLevel;
    Ref<Object> m_nothing, m_levelButtons;
    XW_TEMPLATE(XwGuildApplicationRun, Component, m_rows, m_neededLevel, m_nothing, m_levelButtons, OnYes, OnNo,
                OnAllYes, OnAllNo, OnLower, OnHigher, CloseWindow)
};
