// Shows a player of a ranking, or an NPC in a free place: the avatar, the creature that follows it, name and title. A
// tap opens the player's info panel.
#pragma once
#include <string>

#include "Component.h"
#include "rankings.h"

class KitLabel;

class XwCharacterShowItem : public Component {
public:
    void Show(const std::string& name, const std::string& modelName);
    void Show(const RankingsItem& row, int gymId);
    void Clear();
    bool Shows(const RankingsItem& row) const { return row.pinfo && row.pinfo->id == m_PlayerId; }

private:
    void OnClick();
    PlayerId m_PlayerId;
    int m_ServerId = 0, m_GymId = 0;
    Ref<Object> avatarCreatePoint, petCreatePoint;
    Ref<KitLabel> nameLabel, titleLabel;
    XW_TEMPLATE(XwCharacterShowItem, Component, avatarCreatePoint, petCreatePoint, nameLabel, titleLabel, OnClick)
};
