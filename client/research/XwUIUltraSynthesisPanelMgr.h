// One creature from several others, by a recipe that also says how far those must have come.
#pragma once
#include "CardPtr.h"
#include "RowPtr.h"
#include "XwUIResearchBase.h"

class KitGrid;
class UIVNBGFrame;
class XwUICharacterReviewSlot;

class XwUIUltraSynthesisPanelMgr : public XwUIResearchBase {
public:
    void F_Open() override;
    const char* GetRuleKey() const override { return "ULTRA_SYNTHESIS_RULE"; }
    static bool IsMaterial(const Card& card, const PetMeltInfo& recipe, const PetMeltConditionInfo& needed);

protected:
    void Created() override;

private:
    void ShowSynthesisPanel(const PetMeltInfo& recipe);
    void ShowMaterials();
    // Who stands in which place, or none.
    std::vector<CardPtr> GetPlaces() const;
    bool MaySelect(const CardPtr& card) const;
    void OnSynthesisBtnClick();
    void OnDone();

    RowPtr<PetMeltInfo> m_currMeltInfo;
    std::vector<CardPtr> m_leaving;  // the server has been asked
    Ref<KitGrid> m_synthesisListView, m_synthesisSlotList, m_matGrid;
    Ref<XwUICharacterReviewSlot> m_target;
    Ref<UIVNBGFrame> m_charcterListView;
    XW_TEMPLATE(XwUIUltraSynthesisPanelMgr, XwUIResearchBase, m_synthesisListView, m_synthesisSlotList, m_matGrid,
                m_target, m_charcterListView, OnSynthesisBtnClick)
};
