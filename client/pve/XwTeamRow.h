// A player in a list about teams: portrait, name, level, a text, and one or two buttons.
//
//     m_grid->Fill<XwTeamRow>("Windows/TeamRow", reply.players, [this](XwTeamRow& row, const TeamPlayer& player) {
//         row.Show(player, Text("TEAM_POWER", player.fight)).Yes("TEAM_AGREE", [=, this] { Agree(player.id); });
//     });
#pragma once
#include <functional>

#include "Component.h"

class KitLabel;
class KitSprite;

class XwTeamRow : public Component {
public:
    using Press = std::function<void()>;
    XwTeamRow& Show(const TeamPlayer& player, const std::string& info);
    XwTeamRow& Yes(const char* text, Press press);  // gray if `press` is empty
    XwTeamRow& No(const char* text, Press press);

private:
    void OnYes() { m_yes(); }
    void OnNo() { m_no(); }

    Press m_yes, m_no;
    Ref<KitSprite> Icon, AgreenBtn, RefuseBtn;
    Ref<KitLabel> LbName, LbLevel, LbInfo;
    XW_TEMPLATE(XwTeamRow, Component, Icon, AgreenBtn, RefuseBtn, LbName, LbLevel, LbInfo, OnYes, OnNo)
};
