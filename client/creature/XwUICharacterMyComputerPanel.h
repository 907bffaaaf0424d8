// The storage, with all creatures that aren't in the main team. Its buttons move ticked creatures from one to the
// other. A page of the creature window.
#pragma once
#include "XwCharacterPage.h"

class KitGrid;
class KitLabel;
class XwEndlessScrollView;
class XwUIChooseCardItem;

class XwUICharacterMyComputerPanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;
    void OnTeamClicked(const CardPtr& card) override;

protected:
    void Created() override;
    void Enabled() override { OnCreaturesRemoved(); }

private:
    void SetSortType(int type);
    void Fill();  // lists and sorts the creatures again
    Ref<Object> MakeCell(Object& row, int index);
    void OnCellClicked(XwUIChooseCardItem& cell);
    void Tick(CreatureId serId);
    std::vector<CreatureId> GetTicked(bool inTeam) const;
    void OnMoved(const std::vector<CreatureId>& serIds);

    void EnrolBtnListen();    // into the storage
    void DequeueBtnListen();  // into the team
    void CultureBtnListen();
    void LetItDealBtnListen();
    void ResolveBtnListen();
    void OnCollection();
    void OnMoreRoom();
    void OnCreaturesRemoved();

    int currSortType = 0;
    std::vector<CardPtr> m_cards;
    std::vector<CreatureId> m_ticked;  // in the order of ticking
    CardPtr m_shown;

    Ref<XwEndlessScrollView> m_endlessView;
    Ref<Object> m_listRoot, m_nullPetState;
    Ref<KitLabel> m_amountLabel, m_NatureLabel, m_NatureValueLabel;
    Ref<KitGrid> m_SkillListGrid;
    XW_TEMPLATE(XwUICharacterMyComputerPanel, XwCharacterPage, m_listRoot, m_nullPetState, m_amountLabel, m_NatureLabel,
                m_NatureValueLabel, m_SkillListGrid, EnrolBtnListen, DequeueBtnListen, CultureBtnListen,
                LetItDealBtnListen, ResolveBtnListen, OnCollection, OnMoreRoom)
};
