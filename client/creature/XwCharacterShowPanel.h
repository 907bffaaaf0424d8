// The creature in the middle of the creature window: who it is, how it feels, what it wears, and what can be done with
// it at once.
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
    void Show(const CardPtr& card);
    void ShowNews();                          // the red dots of its buttons
    void SetHasOthers(bool hasOthers);        // in the team, to turn to
    static void SetPetFollow(int64_t serId);  // who walks behind the player; 0: nobody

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
    void ShowMore(bool on);  // what else can be done, in front of the creature
    void OnWishes();

    CardPtr m_card;
    bool m_hasOthers = false;
    int m_power = 0;          // as it is shown
    int64_t m_lockingId = 0;  // whose lock was last touched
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
