// What an errand wants, beside the line-up for it: strength, and up to four talents.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitLabel;
class KitSprite;

class XwEnterGameUIRun : public Component {
public:
    void SetUIData(int sendId, const std::vector<CardPtr>& cards);

private:
    Refs<KitSprite> m_equirementObjNoSelect;  // the talents
    Refs<Object> m_equirementObjSelect;       // over those that somebody has
    Ref<KitLabel> m_needFight, m_nowFight;
    XW_TEMPLATE(XwEnterGameUIRun, Component, m_equirementObjNoSelect, m_equirementObjSelect, m_needFight, m_nowFight)
};
