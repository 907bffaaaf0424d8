// A stage of its own, on which a creature shows how it moves; the straw dummy stands in for an opponent. It lies over
// the world until the player leaves, or is called into a fight.
#pragma once
#include "XwCharacterEntity.h"

class XwSkillActionReviewMgr : public Component {
public:
    static void Open(const XwLocalCharacterInfo& species);

protected:
    void Created() override;
    void Destroyed() override;
    void OnClickAction(Object& button);  // called as the clip
    void QuitReview();

private:
    Ref<XwCharacterEntity> CreateEntity(const std::string& modelName, int campType);
    void Strike();

    Ref<Object> m_characterLayerTrans;
    Ref<class KitCamera> m_mainScreen;  // which is hidden meanwhile
    Ref<XwCharacterEntity> m_playerEntity, m_dummy;
    int m_element = 0;
    XW_TEMPLATE(XwSkillActionReviewMgr, Component, m_characterLayerTrans, OnClickAction, QuitReview)
};
