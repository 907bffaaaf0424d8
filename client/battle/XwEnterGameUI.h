// The window that lines up a team, the same one for all kinds of fights and errands. What becomes of the line-up
// depends on its kind: the server is asked to keep it, or the feature hears it (CAST_TEAM_PVE_FORMATION and the like).
//
//     XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
//                                 Formationtype::FORMATION_PVP);
#pragma once
#include <set>
#include <string>
#include <vector>

#include "CardPtr.h"
#include "Component.h"
#include "Formationtype.h"
#include "PositionInfo.h"
#include "XwSingleton.h"

class KitGrid;
class KitLabel;
class KitScroll;
class XwEnterGameUIRun;
class XwLineUpPlace;

class XwEnterGameUI : public Component {
public:
    static constexpr int PLACES = 6, LEAST_LEVEL = 10;

    // An empty title is chosen by the style.
    static void OpenGoGameUI(GoGameStyle style, GoGameOpenStyle openStyle, Formationtype type,
                             const std::string& title = "");
    static void OpenGoGameUI(GoGameStyle style, GoGameOpenStyle openStyle, Formationtype type, const std::string& title,
                             std::vector<int> gymType, const std::string& battleStr);
    // On given creatures.
    static void OpenVictorylaneAttackUI(const std::vector<CardPtr>& cards, const std::string& formation) {
        OpenAttackUI(Formationtype::FORMATION_PVP3, cards, formation);
    }
    static void OpenSafariAttackUI(const std::vector<CardPtr>& cards, const std::string& formation) {
        OpenAttackUI(Formationtype::FORMATION_SAFARI, cards, formation);
    }
    // One team of the peak; those of the others may not be picked.
    static void OpenPreakUI(const std::string& formation, std::set<int64_t> others);

    static bool HasOneOf(const Card& card, const std::vector<int>& elements);

    // What it has been opened for.
    struct Occasion : XwSingleton<Occasion> {
        GoGameStyle m_GoGameStyle = GoGameStyle::GOGAME_ATTACK;
        GoGameOpenStyle m_GoGameOpenStyle = GoGameOpenStyle::GOGAMEOPEN_NO;
        Formationtype m_GoGametype = Formationtype::FORMATION_PVP2;
        std::string m_GoGameTitleName;
        std::string m_formation;            // where no kept one is edited
        std::vector<CardPtr> m_GoGameCard;  // the given ones
        std::set<int64_t> m_preakNoSelectPet;
        std::vector<int> m_gymTypeElement;  // of the museum's room
        std::string m_BattleStr;            // its rule
    };

protected:
    void Created() override;
    void OnClickCloseButton();  // keeps the line-up
    void OnClickGoGame();       // fights with it

private:
    static void OpenAttackUI(Formationtype type, const std::vector<CardPtr>& cards, const std::string& formation);

    using Ids = std::vector<int64_t>;

    // ---- What is offered
    Ids ReadTeam() const;  // as it is kept
    std::vector<CardPtr> GetOffered() const;
    std::vector<CardPtr> Sort(const std::vector<CardPtr>& cards) const;
    void PlaceSaved();
    std::vector<int> GetElements() const;  // that are wanted; a yard's, and one that all have in common

    // ---- Choosing
    void OnClickPvpList(const CardPtr& card);
    void RemovePvpList(int64_t id);
    bool HaveSameLineUpIdInTeam(const Card& card) const;
    int GetUpTeamTotal() const;
    std::string GetTeam() const;
    void Show();

    // ---- The end
    void Save(const std::string& team);
    void SendToRing();

    Formationtype m_type = Formationtype::FORMATION_PVE;
    Ids m_TeamArray;  // by place; 0 is an empty one
    Ids m_found;      // likewise, when it was opened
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
