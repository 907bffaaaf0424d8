// A page of the creature window: the creature's stars. The player buys the lights on a path, and the last one gives a
// new star.
#pragma once
#include "XwCharacterPage.h"

class KitLabel;
class KitSprite;
class XwGrowthStep;

class XwUICharacterBreakPanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;

protected:
    void Created() override;

private:
    void SetStarNode();  // shows the path to the next star
    void ShowStep();
    void OnStep();
    void StarLvUp();

    CardPtr m_card;
    int m_star = 0, m_oldPowerValue = 0;
    std::string m_color;  // sprite of lights that were bought
    Ref<KitSprite> m_lastLit, m_next;
    Refs<KitSprite> m_starNodeList;  // all places for lights, of which each path uses some; mNodePos counts them from 1
    Ref<KitLabel> m_starLabel;
    Ref<XwGrowthStep> m_step;
    XW_TEMPLATE(XwUICharacterBreakPanel, XwCharacterPage, m_starNodeList, m_starLabel, m_step, OnStep)
};
