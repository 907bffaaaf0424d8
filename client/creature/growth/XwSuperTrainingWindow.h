// The page on which a creature trains: points for each of its six stats, paid with rice. A point is there as soon as it
// is touched; when the finger leaves, the server hears of all of them at once.
#pragma once
#include "XwCharacterPage.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class XwSuperTrainingWindow;
class XwUIItemBaseSlot;

// A stat: how far it has come, and what the next point costs.
class XwEffortValueItem : public Component {
public:
    void Show(int type);  // XwCharacterDataMgr::PBCardAblityType

protected:
    void Created() override;
    void Disabled() override;

private:
    void OnLongPressPlusBtn(bool down);
    void PlusValue();
    void OnClickLockBtn();

    int m_type = 0;
    Ref<KitSprite> effortValue_icon;
    Ref<KitLabel> m_abilityName, m_abilityValue, effortPointLabel, valueLabel;
    Ref<KitProgress> valueProgressBar;
    Ref<Object> plusBtn, UnlockDes;
    XW_TEMPLATE(XwEffortValueItem, Component, effortValue_icon, m_abilityName, m_abilityValue, effortPointLabel,
                valueLabel, valueProgressBar, plusBtn, UnlockDes, OnClickLockBtn)
};

class XwSuperTrainingWindow : public XwCharacterPage {
public:
    static void Create(const CardPtr& card);  // opens the creature window at this page
    void Show(const CardPtr& card) override;

    const CardPtr& GetCard() const { return m_CardInfo; }
    int GetValue(int type) const;  // with the points that the server doesn't know yet
    const XwEffortValue* GetUnlocked(
        int type) const;             // the phase that this stat has reached; none: it can't be trained
    bool PlusEffortValue(int type);  // one point more; false: the player has been told why not
    void UploadPlusValue();
    void UnLockEffortValue(int type);

protected:
    void Created() override;
    void Disabled() override;

private:
    int CountOwned(int itemId) const;  // without what is eaten already
    int GetSum() const;
    bool HasAll() const;  // the points that it can take
    void ShowRows();
    void ShowSource(XwUIItemBaseSlot& rice);
    void OnAnswer();
    void OnUnlock();
    void OnReset();

    void OnResetEffortValue();
    void OnCheckItemGain();
    void OnCheckEnemyGain();
    void OnOpenQuestWindow();

    CardPtr m_CardInfo;
    std::map<int, int> m_CurrentPlusValue, m_eaten;  // points by stat, items by id: not confirmed yet
    int m_unlocking = 0, m_OldValue = 0;
    Ref<KitGrid> effortValueItemGrid, m_slotGrid;
    Ref<KitLabel> sumValueLabel;
    XW_TEMPLATE(XwSuperTrainingWindow, XwCharacterPage, effortValueItemGrid, m_slotGrid, sumValueLabel,
                OnResetEffortValue, OnCheckItemGain, OnCheckEnemyGain, OnOpenQuestWindow)
};
