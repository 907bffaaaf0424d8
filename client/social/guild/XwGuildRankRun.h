// The window with the rankings of guilds: by strength, by level and by the fights of their members, on this server and
// on all servers. The player's own guild is shown below the list.
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "guild_rankings.h"

class KitGrid;
class KitToggle;

class XwGuildRankRun : public Component {
protected:
    void Created() override;

private:
    enum Kind { REAL_PVP = 1, PVP, FIGHT, LEVEL };  // AllianceRankingInfo::getType
    enum Scope { LOCAL, ALL };
    void Show(AllianceRankingSC reply);
    void ShowList();
    void ShowRow(Object& row, const AllianceRanking& guild) const;
    RowPtr<AllianceRankingInfo> Find(Scope scope) const;
    Scope GetScope() const;  // of the list that is shown: LOCAL if there is none for all servers
    void OnKind(int kind);
    void OnScope(int scope);

    rec::List<AllianceRankingInfo> m_rankings;
    Kind m_kind = FIGHT;
    Scope m_scope = LOCAL;  // the chosen tab
    Ref<KitGrid> m_rows;
    Ref<Object> m_scopes, m_own, m_nothing;
    XW_TEMPLATE(XwGuildRankRun, Component, m_rows, m_scopes, m_own, m_nothing, OnKind, OnScope)
};
