// The window that lines up a team, the same one for all kinds of fights and errands. What it edits is told to
// XwUIDataMgr::OpenGoGameUI; what becomes of the line-up depends on its kind: the server is asked to keep it, or the
// feature hears it (CAST_GOGAME_FORMATION and the like).
#pragma once
#include "Component.h"
#include "Formationtype.h"
#include "PositionInfo.h"

class KitGrid;
class KitLabel;
class KitScroll;
class XwEnterGameUIRun;
class XwLineUpPlace;

class XwEnterGameUI : public Component {
public:
    static constexpr int PLACES = 6, LEAST_LEVEL = 10;

protected:
    void Created() override;
    void OnClickCloseButton();  // keeps the line-up
    void OnClickGoGame();       // fights with it

private:
    using Ids = std::vector<int64_t>;

    // ---- What is offered
    Ids ReadTeam() const;  // as it is kept
    std::vector<CardPtr> GetOffered() const;
    std::vector<CardPtr> Sort(const std::vector<CardPtr>& cards) const;
    void PlaceSaved();
    bool IsOnList(const Card& card) const;  // the museum wants one element for all

    // ---- Choosing
    void OnClickPvpList(const CardPtr& card);
    void RemovePvpList(int64_t id);
    bool HaveSameLineUpIdInTeam(const Card& card) const;
    int GetUpTeamTotal() const;
    std::string GetTeam() const;
    void Show();

    // ---- The end
    void Save();
    void UpdatePvPFormation();
    void SendToRing();

    Formationtype m_type = Formationtype::FORMATION_PVE;
    Ids m_TeamArray;  // by place; 0 is an empty one
    std::vector<CardPtr> m_cards;

    Refs<XwLineUpPlace> m_places;
    Ref<KitGrid> m_grid;
    Ref<KitScroll> m_scroll;
    Ref<Object> m_ChallengeBtn;
    Ref<KitLabel> m_TitleLabel, m_BottomLabel, m_Tips, m_RuleLabel;
    Ref<XwEnterGameUIRun> m_sendInfo;
    XW_TEMPLATE(XwEnterGameUI, Component, m_places, m_grid, m_scroll, m_ChallengeBtn, m_TitleLabel, m_BottomLabel,
                m_Tips, m_RuleLabel, m_sendInfo, OnClickCloseButton, OnClickGoGame)
};
