// The page that merges several creatures into one. A recipe says which species are needed, and how well developed the
// creatures must be.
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
    std::vector<CardPtr> GetPlaces() const;  // the selected creature for each place of the recipe, or null
    bool MaySelect(const CardPtr& card) const;
    void OnSynthesisBtnClick();
    void OnDone();

    RowPtr<PetMeltInfo> m_currMeltInfo;
    std::vector<CardPtr> m_leaving;  // creatures of the current request
    Ref<KitGrid> m_synthesisListView, m_synthesisSlotList, m_matGrid;
    Ref<XwUICharacterReviewSlot> m_target;
    Ref<UIVNBGFrame> m_charcterListView;
    XW_TEMPLATE(XwUIUltraSynthesisPanelMgr, XwUIResearchBase, m_synthesisListView, m_synthesisSlotList, m_matGrid,
                m_target, m_charcterListView, OnSynthesisBtnClick)
};
