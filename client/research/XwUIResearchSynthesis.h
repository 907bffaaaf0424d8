// The handbook page: all species, and the player's fragments of them. With enough fragments the player gets a creature.
#pragma once
#include "CardPtr.h"
#include "RowPtr.h"
#include "XwUIResearchBase.h"

class KitDropDown;
class KitInput;
class KitLabel;
class XwCharacterModelPanel;
class XwEndlessScrollView;

class XwUIResearchSynthesis : public XwUIResearchBase {
public:
    void F_Open() override;
    const char* GetRuleKey() const override { return "Synthesis_Rule"; }
    void OnSpeciesFound() override;

protected:
    void Created() override;

private:
    using Species = XwLocalCharacterInfo;
    using List = std::vector<const Species*>;
    void RequestTotals();  // requests the number of species found, and the state of the collections
    void SetVNList(List rows, RowPtr<Species> show);
    void ShowSome(const List& found, RowPtr<Species> show);  // with a button that leads to all
    void ShowAll(RowPtr<Species> show);
    void Sort();
    void Refresh();
    Ref<Object> OnCardItemUpdate(Object& row, int index);
    void OnClickVN(const Species& species);

    void OnClickSearch();
    void OnClickBreack();
    void OnClickCollection();
    void OnClickGetFrom();
    void OnClickSynthesis();
    void OnClickRaceBtn();
    void OnClickSkillBtn();
    void OnClickDebrishBtn();

    void OnCollected(const PersonalInfoSC& reply);
    void OnRewards(const GetIllustrationsRewardSC& reply);
    void OnNewCard(const GetCardsSC& reply);

    List m_characterList, m_AllVNinfo;  // all species of the page; those shown now
    RowPtr<Species> m_ShowCard;

    Ref<XwEndlessScrollView> m_endless;
    Ref<XwCharacterModelPanel> m_model;
    Ref<KitDropDown> m_sort;
    Ref<KitInput> m_UIInput;
    Ref<KitLabel> m_VNTotalLabel;
    Ref<Object> m_listRoot, m_SearchObj, m_BreackObj, m_CollictionRedPoint;
    XW_TEMPLATE(XwUIResearchSynthesis, XwUIResearchBase, m_model, m_sort, m_UIInput, m_VNTotalLabel, m_listRoot,
                m_SearchObj, m_BreackObj, m_CollictionRedPoint, OnClickSearch, OnClickBreack, OnClickCollection,
                OnClickGetFrom, OnClickSynthesis, OnClickRaceBtn, OnClickSkillBtn, OnClickDebrishBtn)
};
