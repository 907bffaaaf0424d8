// The base stats of a creature. Legendary creatures can add points that they have earned, and reset them for dew.
//
//     XwCharacterShowAbilityWindow::Create(card, false);      // read-only
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class KitProgress;

// The row of one stat. `type` is an XwCharacterDataMgr::PBCardAblityType.
class XwAttrNode : public Component {
public:
    void Init(int type, int value, bool canAdd);
    int GetStyle() const { return m_style; }

private:
    int m_style = 1;
    Ref<KitLabel> m_name, ProgressLabel;
    Ref<KitProgress> AttrSlider;
    Ref<Object> AddBtn;
    XW_TEMPLATE(XwAttrNode, Component, m_name, ProgressLabel, AttrSlider, AddBtn)
};

class XwCharacterShowAbilityWindow : public Component {
public:
    static void Create(const CardPtr& card, bool canOperate);

protected:
    void Created() override;

private:
    void Show();
    bool IsLegend() const;
    void AddBtn(Object& button);
    void OnAdded(const requestAbilitySC& reply);
    void ResetBtnClick();
    void ComfirmReset();
    void OnCardUpdated(const Card& card);
    void Changed();
    void Close();

    CardPtr m_card;
    bool m_canOperate = false;
    int oldPvePower = 0;    // team power before the last request; 0 if no request is pending
    int m_pointsAfter = 0;  // free points that the last request leaves
    Ref<KitGrid> m_nodes;
    Ref<KitLabel> m_powerLabel, m_canAllotLabel;
    Ref<Object> ResetBtn;
    XW_TEMPLATE(XwCharacterShowAbilityWindow, Component, m_nodes, m_powerLabel, m_canAllotLabel, ResetBtn, AddBtn,
                ResetBtnClick, Close)
};
