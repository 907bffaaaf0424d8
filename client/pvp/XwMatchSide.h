// Shows a participant of a match: name, rank, score and team. Used for the opponent and for the player.
//
//     PVPPlayer own = XwMatchSide::GetOwn(XwTeamsData::GetRealPvpTeamCardList());
//     own.score = info.score;
//     m_own->Show(own);
#pragma once
#include "Callback.h"
#include "CardPtr.h"
#include "Component.h"
#include "live_fight_matching.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwMatchSide : public Component {
public:
    static PVPPlayer GetOwn(const std::vector<CardPtr>& team);
    // The first participant who isn't the player; null if there is none.
    static const PVPPlayer* FindOpponent(const rec::List<PVPTeam>& teams);

    void Show(const PVPPlayer& player);
    void ShowTeam(const rec::List<Card>& cards);  // cardId 0 is a free place
    void Clear();                                 // shows that nobody is there yet
    void SetReady(bool on);

    Callback<int> onPlace;  // a place of the team was tapped; from 0

private:
    int m_places = 6;
    Ref<Object> m_info, m_nobody, m_ready;
    Ref<KitSprite> m_portrait, m_dan;
    Ref<KitLabel> m_name, m_level, m_server, m_ranking, m_score, m_wins, m_power;
    Ref<KitGrid> m_team;
    XW_TEMPLATE(XwMatchSide, Component, m_places, m_info, m_nobody, m_ready, m_portrait, m_dan, m_name, m_level,
                m_server, m_ranking, m_score, m_wins, m_power, m_team)
};
