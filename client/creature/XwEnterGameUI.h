// The window in which the player lines up a team, for all kinds of fights and errands. Depending on the type, the team
// is saved on the server or broadcast to its feature (CAST_TEAM_PVE_FORMATION and the like).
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
    static constexpr int PLACES = 6, MIN_LEVEL = 10;

    // An empty title is replaced by the default of the style.
    static void OpenGoGameUI(GoGameStyle style, GoGameOpenStyle openStyle, Formationtype type,
                             const std::string& title = "");
    static void OpenGoGameUI(GoGameStyle style, GoGameOpenStyle openStyle, Formationtype type, const std::string& title,
                             std::vector<int> gymType, const std::string& battleStr);
    // Offer only the given creatures.
    static void OpenVictorylaneAttackUI(const std::vector<CardPtr>& cards, const std::string& formation) {
        OpenAttackUI(Formationtype::FORMATION_PVP3, cards, formation);
    }
    static void OpenSafariAttackUI(const std::vector<CardPtr>& cards, const std::string& formation) {
        OpenAttackUI(Formationtype::FORMATION_SAFARI, cards, formation);
    }
    // One of the three teams for peak battles. The creatures of the other two (`others`) can't be chosen.
    static void OpenPreakUI(const std::string& formation, std::set<CreatureId> others);
    static void OpenRingUI(const std::string& formation, int places);  // for a fight of so many creatures in a room
    static void OpenErrandUI(int errandId);

    static bool HasOneOf(const Card& card, const std::vector<int>& elements);

    // Parameters with which the window was opened.
    struct Parameters : XwSingleton<Parameters> {
        GoGameStyle m_GoGameStyle = GoGameStyle::GOGAME_ATTACK;
        GoGameOpenStyle m_GoGameOpenStyle = GoGameOpenStyle::GOGAMEOPEN_NO;
        Formationtype m_GoGametype = Formationtype::FORMATION_PVP2;
        std::string m_GoGameTitleName;
        std::string m_formation;            // initial team, if it isn't one of the saved teams
        std::vector<CardPtr> m_GoGameCard;  // creatures to choose from, if not all
        std::set<CreatureId> m_preakNoSelectPet;
        std::vector<int> m_gymTypeElement;  // elements that the museum's room admits
        std::string m_BattleStr;            // rule of the museum's room
        int m_ringPlaces = 0;               // creatures per player in a room of the rings
        int m_errandId = 0;
    };

protected:
    void Created() override;
    void OnClickCloseButton();  // saves the team
    void OnClickGoGame();       // starts the fight with this team

private:
    static void OpenAttackUI(Formationtype type, const std::vector<CardPtr>& cards, const std::string& formation);

    using Ids = std::vector<CreatureId>;

    // ---- Creatures to choose from
    Ids ReadTeam() const;  // the saved team
    std::vector<CardPtr> GetOffered() const;
    std::vector<CardPtr> Sort(const std::vector<CardPtr>& cards) const;
    void PlaceSaved();
    std::vector<int> GetElements() const;  // required ones; in a yard, those that all chosen creatures have in common

    // ---- Choosing
    void OnClickPvpList(const CardPtr& card);
    void RemovePvpList(CreatureId id);
    bool HaveSameLineUpIdInTeam(const Card& card) const;
    int GetUpTeamTotal() const;
    std::string GetTeam() const;
    void Show();

    // ---- Saving
    void Save(const std::string& team);
    void SendToRing();

    Formationtype m_type = Formationtype::FORMATION_PVE;
    Ids m_TeamArray;  // creature ids by place; 0 is an empty place
    Ids m_found;      // the same, when the window was opened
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
