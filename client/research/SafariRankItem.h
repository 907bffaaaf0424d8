// A player in a ranking: place, face, name, points and server, and the peak title that he wears.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class SafariRankItem : public Component {
public:
    void Init(const RankingsItem& entry, bool isPeak);  // of the peak: with his title

private:
    Ref<KitSprite> m_medal, m_icon;
    Ref<KitLabel> m_rank, m_name, m_score, m_server, m_title;
    Ref<Object> m_titleObj;
    XW_TEMPLATE(SafariRankItem, Component, m_medal, m_icon, m_rank, m_name, m_score, m_server, m_title, m_titleObj)
};
