// How close a creature has come to the player: a little tree, each node of which makes it stronger. A page of the
// creature window.
#pragma once
#include "XwCharacterPage.h"
#include "intimacy.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwUIIntimacyPanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;
    static float GetFactor(const Card& card, int rarity, int stat);  // what it would make of a stat at that rarity

protected:
    void Created() override;

private:
    enum State { OPENED, READY, LATER };  // of a node: what comes before it is missing
    State GetState(const XwLocalIntimacy& node) const;
    const XwLocalIntimacy* FindNode(int nodeId) const;
    void ShowTree();
    void ShowNode();
    void ShowTotals();
    void OnClickNode(Object& node);
    void ClickActiveNode();
    void OnActivated();
    void OnRule();
    void OnConverter();

    CardPtr m_card;
    std::vector<const XwLocalIntimacy*> m_nodes;  // of its rarity
    int m_chosenId = 1, m_oldPower = 0;
    Ref<Object> m_tree, m_objNoAddTip;
    Ref<KitLabel> m_lblCurNodeAttr;
    Ref<KitGrid> m_gridAttr, m_gridCost;
    Ref<KitSprite> m_activeBtn;
    XW_TEMPLATE(XwUIIntimacyPanel, XwCharacterPage, m_tree, m_objNoAddTip, m_lblCurNodeAttr, m_gridAttr, m_gridCost,
                m_activeBtn, OnClickNode, ClickActiveNode, OnRule, OnConverter)
};
