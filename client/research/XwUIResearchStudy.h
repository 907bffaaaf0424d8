// The page of treasure boxes. For each box, the player can choose three items as wishes, which are then found more
// often.
#pragma once
#include "RowPtr.h"
#include "XwUIResearchBase.h"
#include "treasure_boxes.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitToggle;

class XwUIResearchStudy : public XwUIResearchBase {
public:
    void F_Open() override;
    const char* GetRuleKey() const override { return "Chest_Exchange_Rule"; }

    void Open(const XwLocalTreasureSys& box, int count);  // asks first if there are fewer than three wishes
    void OnClickSet(const XwLocalTreasureSys& box);
    void OnClickBuyAgain();
    const TreasurePledgeMin* GetTreasurePledgeMin(int boxId) const;  // null if the server hasn't sent it

protected:
    void Created() override;
    void Enabled() override { UpdateInterface(); }

private:
    void OnPledges(const GetPledgeMinSC& reply);
    void OnBought(const BuyTreasureSC& reply);
    void OnSet();
    void UpdateInterface();
    void OnClickDecomposeBtn();
    void OnClickExchangeBtn();

    std::map<int, TreasurePledgeMin> m_SetData;  // by box id
    BuyTreasureCS m_CurrentBuyData;
    RowPtr<XwLocalTreasureSys> m_LocalData;  // the box that was opened last
    Refs<KitToggle> m_Btns;                  // tabs of the box types, which start at 1
    Ref<KitGrid> m_Grid;
    XW_TEMPLATE(XwUIResearchStudy, XwUIResearchBase, m_Btns, m_Grid, OnClickDecomposeBtn, OnClickExchangeBtn)
};

// A box with its buttons.
class UIBoxPanelControl : public Component {
public:
    void F_SetMode(XwUIResearchStudy& page, const XwLocalTreasureSys& box);

private:
    void OnOne() { m_page->Open(*m_box, 1); }
    void OnTen() { m_page->Open(*m_box, 10); }
    void OnSet() { m_page->OnClickSet(*m_box); }

    Ref<XwUIResearchStudy> m_page;
    RowPtr<XwLocalTreasureSys> m_box;
    Ref<KitLabel> m_TitleLabel, m_HostLabel, m_one, m_ten, m_ExtractLabel;
    Ref<KitSprite> m_BoxIcon;
    Refs<KitSprite> m_CostIcon;
    XW_TEMPLATE(UIBoxPanelControl, Component, m_TitleLabel, m_HostLabel, m_one, m_ten, m_ExtractLabel, m_BoxIcon,
                m_CostIcon, OnOne, OnTen, OnSet)
};
