// A page of the creature window: buys training points for the six stats with rice. While a button is held, the client
// adds points at once. When it is released, they are sent together.
#pragma once
#include "RowPtr.h"
#include "XwCharacterPage.h"

class KitGrid;
class KitLabel;
class KitProgress;
class KitSprite;
class XwSuperTrainingWindow;
class XwUIItemBaseSlot;

// The row of a stat, with its points and the price of the next one.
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
    int GetValue(int type) const;  // with points that aren't sent yet
    // The highest unlocked phase of this stat; null if it can't be trained.
    RowPtr<XwEffortValue> GetUnlocked(int type) const;
    bool PlusEffortValue(int type);  // adds a point; false after an error message
    void UploadPlusValue();
    void UnLockEffortValue(int type);

protected:
    void Created() override;
    void Disabled() override;

private:
    int CountOwned(int itemId) const;  // without m_spentItems
    int GetSum() const;
    bool IsAtMaximum() const;  // whether it has reached the maximum of all points together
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
    std::map<int, int> m_CurrentPlusValue, m_spentItems;  // points by stat and items by id, not sent yet
    int m_unlocking = 0, m_OldValue = 0;
    Ref<KitGrid> effortValueItemGrid, m_slotGrid;
    Ref<KitLabel> sumValueLabel;
    XW_TEMPLATE(XwSuperTrainingWindow, XwCharacterPage, effortValueItemGrid, m_slotGrid, sumValueLabel,
                OnResetEffortValue, OnCheckItemGain, OnCheckEnemyGain, OnOpenQuestWindow)
};
