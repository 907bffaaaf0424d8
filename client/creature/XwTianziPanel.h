// The knacks of a creature. New ones come out one by one; those that are there can be thought over, except for the ones
// that shall stay. A page of the creature window.
#pragma once
#include "XwCharacterPage.h"
#include "emblems_creature_talents_melting.h"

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
    const PetTalent* FindTalent(int pos) const;
    int CountOpened() const;
    void OnClickTianZiSanButton(Object& row);
    void OnClickLock(Object& row);
    void OnClickTzLockButton();
    void OnClickSlimYesButton();
    void OnClickSlimChangeButton();
    void GoTiHuan();
    void OnRule();

    CardPtr m_card;
    PetTalentInfoSC m_info;
    int m_nowSelectTianZi = 0;   // one that isn't there yet; 0: none
    int m_taught = 0;            // the one that it is being taught
    std::vector<int> m_lockPos;  // they stay as they are
    int m_oldPower = 0;
    Ref<KitGrid> m_rows, m_costs;
    Ref<Object> m_openSet, m_thinkSet;
    XW_TEMPLATE(XwTianziPanel, XwCharacterPage, m_rows, m_costs, m_openSet, m_thinkSet, OnClickTianZiSanButton,
                OnClickLock, OnClickTzLockButton, OnClickSlimYesButton, OnClickSlimChangeButton, OnRule)
};
