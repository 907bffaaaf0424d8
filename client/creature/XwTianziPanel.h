// A page of the creature window: the creature's knacks. They are taught one by one. Known ones can be exchanged for
// random new ones, except for those that the player has locked (m_lockPos). Beware: `PetTalent::locked` means that the
// creature knows the knack.
#pragma once
#include "RowPtr.h"
#include "XwCharacterPage.h"
#include "knacks.h"

class KitGrid;

class XwTianziPanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;
    static std::string GetValueShow(const PetTalent& talent);  // "力气 +5.00%"

protected:
    void Created() override;

private:
    void OnInfo(const PetTalentInfoSC& reply);
    void OnGrown();
    void ShowAllTianZiData();
    void ShowCosts();
    RowPtr<PetTalent> FindTalent(int pos) const;
    int CountOpened() const;
    void OnClickTianZiSanButton(int pos);
    void OnClickLock(int pos);
    void OnClickTzLockButton();
    void OnClickSlimYesButton();
    void OnClickSlimChangeButton();
    void GoTiHuan();
    void OnRule();

    CardPtr m_card;
    PetTalentInfoSC m_info;
    int m_nowSelectTianZi = 0;   // position of the chosen knack, if it isn't known yet; else 0
    int m_taught = 0;            // position of the knack that was last taught; 0: none
    std::vector<int> m_lockPos;  // positions that won't change
    int m_oldPower = 0;
    Ref<KitGrid> m_rows, m_costs;
    Ref<Object> m_openSet, m_thinkSet;
    XW_TEMPLATE(XwTianziPanel, XwCharacterPage, m_rows, m_costs, m_openSet, m_thinkSet, OnClickTianZiSanButton,
                OnClickLock, OnClickTzLockButton, OnClickSlimYesButton, OnClickSlimChangeButton, OnRule)
};
