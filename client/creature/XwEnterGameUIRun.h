// The part of the line-up window that is only for errands: the required strength, up to four required talents, and the
// prospects. While the player presses a talent or a creature, the talents are explained instead.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitLabel;
class KitSprite;

class XwEnterGameUIRun : public Component {
public:
    void SetUIData(int sendId, const std::vector<CardPtr>& cards);

protected:
    void Created() override;

private:
    void OnPressCreature(CreatureId id);
    void ShowTalents(const std::vector<int>& talents);  // empty: shows the prospects again

    std::string m_prospect;
    Refs<KitSprite> m_equirementObjNoSelect;  // required talents
    Refs<Object> m_equirementObjSelect;       // marks over the talents that the team has
    Ref<KitLabel> m_needFight, m_nowFight, m_words;
    XW_TEMPLATE(XwEnterGameUIRun, Component, m_equirementObjNoSelect, m_equirementObjSelect, m_needFight, m_nowFight,
                m_words)
};
