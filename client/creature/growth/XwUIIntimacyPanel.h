// A page of the creature window: the creature's closeness with the player, as a tree of nodes. Each node that the
// player activates makes the creature stronger.
#pragma once
#include "RowPtr.h"
#include "XwCharacterPage.h"
#include "closeness_tables.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwUIIntimacyPanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;
    // Returns the factor for a stat from the activated nodes, as if the creature had that rarity.
    static float GetFactor(const Card& card, int rarity, int stat);

protected:
    void Created() override;

private:
    enum State { OPENED, READY, LOCKED };  // of a node; LOCKED: a node before it isn't activated yet
    State GetState(const XwLocalIntimacy& node) const;
    RowPtr<XwLocalIntimacy> FindNode(int nodeId) const;
    void ShowTree();
    void ShowNode();
    void ShowTotals();
    void OnClickNode(int nodeId);
    void ClickActiveNode();
    void OnActivated();
    void OnRule();
    void OnConverter();

    CardPtr m_card;
    std::vector<const XwLocalIntimacy*> m_nodes;  // those for the creature's rarity
    int m_chosenId = 1, m_oldPower = 0;
    Ref<Object> m_tree, m_objNoAddTip;
    Ref<KitLabel> m_lblCurNodeAttr;
    Ref<KitGrid> m_gridAttr, m_gridCost;
    Ref<KitSprite> m_activeBtn;
    XW_TEMPLATE(XwUIIntimacyPanel, XwCharacterPage, m_tree, m_objNoAddTip, m_lblCurNodeAttr, m_gridAttr, m_gridCost,
                m_activeBtn, OnClickNode, ClickActiveNode, OnRule, OnConverter)
};
