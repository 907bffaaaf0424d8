// The page about a creature's stars: each is a path of lights, and the last light of a path is a new star.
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
    void SetStarNode();  // the path, as far as it is lit
    void ShowStep();
    void OnStep();
    void StarLvUp();

    CardPtr m_card;
    int m_star = 0, m_oldPowerValue = 0;
    std::string m_color;  // picture of what is lit
    Ref<KitSprite> m_lastLit, m_next;
    Refs<KitSprite> m_starNodeList;  // the places of the sky, from 1 on; each star uses some of them
    Ref<KitLabel> m_starLabel;
    Ref<XwGrowthStep> m_step;
    XW_TEMPLATE(XwUICharacterBreakPanel, XwCharacterPage, m_starNodeList, m_starLabel, m_step, OnStep)
};
