// Exchanges a rough stone and unneeded ability stones for a reward. The more stones are put in, the better it is.
#pragma once
#include <vector>

#include "Component.h"
#include "items.h"

class KitGrid;
class KitLabel;
class KitProgress;
class XwUIItemBaseSlot;

class XwPeculiarityActivateMgr : public Component {
protected:
    void Created() override;

private:
    void OnClickGemstone(XwUIItemBaseSlot& slot);
    void OnclickRightItem(XwUIItemBaseSlot& slot);  // puts a stone in
    void OnclickLeftItem(XwUIItemBaseSlot& slot);   // takes it out again
    void Empty();
    void OnItems();
    void Refresh();
    int CalculateItemExp() const;
    int GetMark(size_t index) const;  // experience required for step 0, 1 or 2
    void OnClickExtractBtn();
    void Extract();
    void OnPropertyBreakResp(const ExtractFeatureStoneSC& reply);
    void OnClickRuleBtn();
    void CloseWindow();

    int GemstineId = 0;
    std::vector<ItemMsg> m_ExtractItem;  // stones that were put in
    Ref<KitGrid> m_GemstoneGrid, m_rightGrid, m_LeftGrid;
    Ref<KitLabel> m_NameLabel, m_DescribeLabel, m_ExpLabel;
    Ref<KitProgress> m_SliderExp;
    Refs<Object> m_ExpNodeObj;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwPeculiarityActivateMgr, Component, m_GemstoneGrid, m_rightGrid, m_LeftGrid, m_NameLabel,
                m_DescribeLabel, m_ExpLabel, m_SliderExp, m_ExpNodeObj, m_nothing, OnClickExtractBtn, OnClickRuleBtn,
                CloseWindow)
};
