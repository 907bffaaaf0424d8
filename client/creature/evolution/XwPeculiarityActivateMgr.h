// A rough stone and some stones of abilities that nobody needs become something else. The more is put in, the better.
#pragma once
#include <vector>

#include "Component.h"
#include "item_stacks_and_rewards.h"

class KitGrid;
class KitLabel;
class KitProgress;
class XwUIItemBaseSlot;

class XwPeculiarityActivateMgr : public Component {
protected:
    void Created() override;

private:
    void OnClickGemstone(XwUIItemBaseSlot& slot);
    void OnclickRightItem(XwUIItemBaseSlot& slot);  // in
    void OnclickLeftItem(XwUIItemBaseSlot& slot);   // and out again
    void Empty();
    void OnItems();
    void Refresh();
    int CalculateItemExp() const;
    int GetMark(size_t index) const;  // what is needed for the first, second and third step
    void OnClickExtractBtn();
    void Extract();
    void OnPropertyBreakResp(const ExtractFeatureStoneSC& reply);
    void OnClickRuleBtn();
    void CloseWindow();

    int GemstineId = 0;
    std::vector<ItemMsg> m_ExtractItem;  // what has been put in
    Ref<KitGrid> m_GemstoneGrid, m_rightGrid, m_LeftGrid;
    Ref<KitLabel> m_NameLabel, m_DescribeLabel, m_ExpLabel;
    Ref<KitProgress> m_SliderExp;
    Refs<Object> m_ExpNodeObj;
    Ref<Object> m_nothing;
    XW_TEMPLATE(XwPeculiarityActivateMgr, Component, m_GemstoneGrid, m_rightGrid, m_LeftGrid, m_NameLabel,
                m_DescribeLabel, m_ExpLabel, m_SliderExp, m_ExpNodeObj, m_nothing, OnClickExtractBtn, OnClickRuleBtn,
                CloseWindow)
};
