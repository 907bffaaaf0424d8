// What an errand wants, beside the line-up for it: strength, and up to four talents; and how it would go. Who presses a
// talent or a creature reads what that is good for.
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
    void OnPressCreature(int64_t id);
    void ShowTalents(const std::vector<int>& talents);  // none: how it would go, again

    std::string m_prospect;
    Refs<KitSprite> m_equirementObjNoSelect;  // the talents
    Refs<Object> m_equirementObjSelect;       // over those that somebody has
    Ref<KitLabel> m_needFight, m_nowFight, m_words;
    XW_TEMPLATE(XwEnterGameUIRun, Component, m_equirementObjNoSelect, m_equirementObjSelect, m_needFight, m_nowFight,
                m_words)
};
