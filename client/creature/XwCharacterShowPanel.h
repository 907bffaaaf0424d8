// The middle of the creature window: the current creature, its condition and equipment, and buttons for what can be
// done with it.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class ConditionPanel;
class KitGrid;
class KitLabel;
class KitSprite;
class XwCharacterModelPanel;

class XwCharacterShowPanel : public Component {
public:
    void MakeButtons();  // those that the player's level allows; locks the others
    void Show(const CardPtr& card);
    void UpdateRedDots();                        // updates the red dots of the buttons
    void ShowArrows(bool hasOthers);             // shows arrows to the team's other creatures
    void ShowMore(bool on);                      // the foldout panel with further buttons
    static void SetPetFollow(CreatureId serId);  // makes a creature follow the player; 0 for none

protected:
    void Created() override;

private:
    void AddAvatarEff();
    void SetFollow();
    void LeftChangeBtnListen();
    void RightChangeBtnListen();
    void LockListen();
    void OnLocked();
    void CheckPetFollow();
    void SharePetListen();
    void ModifyNameBtnListen();
    void OnPageButton(Object& button);
    void OnMore();
    void OnWishes();

    CardPtr m_card;
    bool m_hasOthers = false;
    int m_power = 0;         // of the creature when it was last shown
    CreatureId m_lockingId;  // the creature of the last lock request
    Ref<Object> m_avatarEff;

    Ref<XwCharacterModelPanel> m_model;
    Ref<ConditionPanel> m_condition;
    Ref<KitLabel> m_followLabel, m_lockLabel;
    Ref<KitSprite> m_followSprite, m_lockSprite;
    Ref<Object> m_followBtn, m_wishBtn, m_wishRedPoint, m_more, m_others;
    Ref<KitGrid> m_pageButtons, m_morePages;
    XW_TEMPLATE(XwCharacterShowPanel, Component, m_model, m_condition, m_followLabel, m_lockLabel, m_followSprite,
                m_lockSprite, m_followBtn, m_wishBtn, m_wishRedPoint, m_more, m_others, m_pageButtons, m_morePages,
                LeftChangeBtnListen, RightChangeBtnListen, LockListen, CheckPetFollow, SharePetListen,
                ModifyNameBtnListen, OnPageButton, OnMore, OnWishes)
};
