// The page that resets a creature and returns what was spent on it. The player sees the returned items and the price
// before deciding.
#pragma once
#include "CardPtr.h"
#include "XwUIResearchBase.h"

class KitGrid;
class KitLabel;
class UIVNBGFrame;
class XwCharacterShowPanelReset;

class XwUIResearchReset : public XwUIResearchBase {
public:
    void F_Open() override;
    const char* GetRuleKey() const override { return "RESEARCH_RULE_DESC"; }

protected:
    void Created() override;

private:
    void ShowVN(const CardPtr& card);
    void Ask(bool confirm) const;  // false only requests a preview
    void OnAnswer(const CardResetSC& reply);
    void OnCardUpdated(const Card& card);
    void OnClickReset();
    void SetItem(const rec::List<ItemMsg>& items, int price);

    CardPtr m_CurrentCard;
    int m_resetCost = 0;
    bool m_IsHaveResetGoods = false;
    Ref<XwCharacterShowPanelReset> m_ShowPanel;
    Ref<UIVNBGFrame> m_UIVNBGFrame;
    Ref<KitGrid> m_UIGrid;
    Ref<KitLabel> m_price;
    Ref<Object> m_NullGoodsIcon;
    XW_TEMPLATE(XwUIResearchReset, XwUIResearchBase, m_ShowPanel, m_UIVNBGFrame, m_UIGrid, m_price, m_NullGoodsIcon,
                OnClickReset)
};
