// The panel of a place in the guild war, on top of the map.
#pragma once
#include "Component.h"

class KitLabel;
class XwGulidWarRank;

class XwGulidWarGo : public Component {
public:
    static void CreatWindow(const Ref<Object>& parent, int pointId);

protected:
    void Created() override;
    void Enabled() override;  // also after a fight

private:
    void Show();
    void ShowTime();
    void OnShowPet();
    void OnFight();
    void OnGoGuild();
    void CloseWindow();

    int m_mapPointId = 0;
    Ref<XwGulidWarRank> m_ranks;
    Ref<KitLabel> m_petName, m_timeOver, m_chances;
    Ref<Object> m_guildWarGoBtn, m_goGuildBtn;
    XW_TEMPLATE(XwGulidWarGo, Component, m_ranks, m_petName, m_timeOver, m_chances, m_guildWarGoBtn, m_goGuildBtn,
                OnShowPet, OnFight, OnGoGuild, CloseWindow)
};
