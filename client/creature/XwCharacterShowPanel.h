// The creature in the middle of the creature window: who it is, how it feels, what it wears, and what can be done with
// it at once.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class XwCharacterModelPanel;
class XwEquipmentTakeSlot;

class XwCharacterShowPanel : public Component {
public:
    void Show(const CardPtr& card);
    void ShowNews();                          // the red dots of its buttons
    static void SetPetFollow(int64_t serId);  // who walks behind the player; 0: nobody

protected:
    void Created() override;

private:
    void AddAvatarEff();
    void SetStatus();
    void SetFollow();
    void LeftChangeBtnListen();
    void RightChangeBtnListen();
    void LockListen();
    void OnLocked();
    void CheckPetFollow();
    void SharePetListen();
    void ModifyNameBtnListen();
    void OnPageButton(Object& button);
    void OnWishes();

    CardPtr m_card;
    int m_power = 0;          // as it is shown
    int64_t m_lockingId = 0;  // whose lock was last touched
    Ref<Object> m_avatarEff;

    Ref<XwCharacterModelPanel> m_model;
    Ref<KitLabel> m_lvExpLabel, m_powerLabel, m_statusLabel, m_hpLabel, m_followLabel, m_lockLabel;
    Ref<KitSprite> m_statusSprite, m_followSprite, m_lockSprite;
    Ref<KitProgress> m_lvExpSlider, m_hpSlider;
    Ref<XwEquipmentTakeSlot> m_leftItemSlot, m_rightItemSlot;  // the fruit, the carried item
    Ref<Object> m_followBtn, m_wishBtn, m_wishRedPoint;
    Ref<KitGrid> m_pageButtons;
    XW_TEMPLATE(XwCharacterShowPanel, Component, m_model, m_lvExpLabel, m_powerLabel, m_statusLabel, m_hpLabel,
                m_followLabel, m_lockLabel, m_statusSprite, m_followSprite, m_lockSprite, m_lvExpSlider, m_hpSlider,
                m_leftItemSlot, m_rightItemSlot, m_followBtn, m_wishBtn, m_wishRedPoint, m_pageButtons,
                LeftChangeBtnListen, RightChangeBtnListen, LockListen, CheckPetFollow, SharePetListen,
                ModifyNameBtnListen, OnPageButton, OnWishes)
};
