// A row of a ranking by points, based on XwRankRow. In the ranking of the roof (XwTopGradeWin.h) it also shows the
// title that the player wears.
#pragma once
#include "Component.h"

class KitLabel;

class SafariRankItem : public Component {
public:
    void Init(const RankingsItem& entry, bool isPeak);

private:
    Ref<Object> m_titleObj;
    Ref<KitLabel> m_title;
    XW_TEMPLATE(SafariRankItem, Component, m_titleObj, m_title)
};
