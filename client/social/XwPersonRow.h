// A row in a list of players, with portrait, name, level, strength and the time since they were online. A tap on the
// portrait opens their profile.
//
//     <PersonRow><XwFriendItem/> ...buttons... </PersonRow>
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwPersonRow : public Component {
public:
    static constexpr int UNKNOWN = -1;
    void SetPlayer(const PlayerInfo& player, int secondsOffline = UNKNOWN);
    PlayerId GetPlayerId() const { return m_playerId; }

    static std::string GetTimeState(int secondsOffline);  // "online", "away for 3 hours"; 0 is online

protected:
    virtual void SendIdGetInfo();  // opens PlayerInfoPanel

private:
    PlayerId m_playerId;
    Ref<KitSprite> m_portrait;
    Ref<KitLabel> m_nameLabel, m_lvLabel, m_fightLabel, m_timeStateLabel;
    XW_TEMPLATE(XwPersonRow, Component, m_portrait, m_nameLabel, m_lvLabel, m_fightLabel, m_timeStateLabel,
                SendIdGetInfo)
};
