// A separate stage on which a creature shows its animations, with a straw dummy as its opponent. It covers the world
// until the player leaves it or a battle begins.
#pragma once
#include "CreatureFigure.h"

class XwSkillActionReviewMgr : public Component {
public:
    static void Open(const XwLocalCharacterInfo& species);

protected:
    void Created() override;
    void Destroyed() override;
    void OnClickAction(Object& button);  // the button has the name of the clip
    void QuitReview();

private:
    Ref<CreatureFigure> CreateEntity(const std::string& modelName, int campType);
    void Strike();

    Ref<Object> m_characterLayerTrans;
    Ref<CreatureFigure> m_playerEntity, m_dummy;
    int m_element = 0;
    XW_TEMPLATE(XwSkillActionReviewMgr, Component, m_characterLayerTrans, OnClickAction, QuitReview)
};
