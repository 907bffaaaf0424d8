// The window for the last evolution of a creature. Before it can evolve, there are three or four chapters, each with
// tasks to do and a bell to fill. Each chapter gives it permanent bonuses. Afterwards, the window still lists them.
#pragma once
#include <string>
#include <vector>

#include "CardPtr.h"
#include "Component.h"
#include "RowPtr.h"
#include "creature.h"
#include "evolution.h"

class KitGrid;
class KitLabel;
class KitProgress;

class XwLastEvolutionPanel : public Component {
public:
    static void Create(const CardPtr& card, bool isMega2);  // isMega2: already in its last form

protected:
    void Created() override;

private:
    RowPtr<NodeInfos> GetNode() const;  // the chosen chapter; null if it hasn't begun
    int GetNodeLvMaxExp(int node) const;
    void SetNodeData();
    void SetAllProgress();
    void OnNodes(const EvolutionNodeInfoSC& reply);
    void OnNodeUpgrade(const EvolutionNodeUpgradeSC& reply);
    void OnAttributes(const EvolutionAttrSC& reply);
    void OnEvolved();
    void AskNodes();

    void OnClickNodeButton(int node);
    void OnClickNodeLvButton();
    void OnClickEcolutionButton();
    void OnClickOpenAllShowButton();
    void OnClickOpenRuleButton();
    void CloseWindow();

    CardPtr m_CurrentCard;
    int m_lastEvolutionNodeId = 0, m_nodeNum = 0, m_nowNodeNum = 1, m_oldPowerValue = 0;
    Card m_before;  // copy of the creature from before its evolution
    bool m_isMega2Pet = false;
    std::vector<NodeInfos> m_allNodeData;
    Ref<class XwLastEvoNodeLvPanel> m_nodeLv;

    Ref<KitGrid> m_nodeBtnList;
    Ref<KitLabel> m_taskShow, m_abilityShow;
    Ref<KitProgress> m_proShow;
    Ref<Object> m_evolutionBtn, m_nodeLvBtn, m_cannotLastEvolutionTip, m_chapters;
    XW_TEMPLATE(XwLastEvolutionPanel, Component, m_nodeBtnList, m_taskShow, m_abilityShow, m_proShow, m_evolutionBtn,
                m_nodeLvBtn, m_cannotLastEvolutionTip, m_chapters, OnClickNodeButton, OnClickNodeLvButton,
                OnClickEcolutionButton, OnClickOpenAllShowButton, OnClickOpenRuleButton, CloseWindow)
};

// Fills the bell of a chapter.
class XwLastEvoNodeLvPanel : public Component {
public:
    void SetWebData(const NodeInfos& node, int maxExp, CreatureId cardId);

protected:
    void Created() override;

private:
    void OnClickNodeLvButton();  // uses as many items as needed
    void Use(int itemId);
    void CloseWindow();

    int m_nowNode = 1;
    CreatureId m_cardId;
    Ref<KitGrid> m_lvItemTran;
    Ref<KitLabel> m_nodeLvProShow;
    Ref<KitProgress> m_proBar;
    Ref<Object> m_nodeLvBtn, m_maxNodeLvTip;
    XW_TEMPLATE(XwLastEvoNodeLvPanel, Component, m_lvItemTran, m_nodeLvProShow, m_proBar, m_nodeLvBtn, m_maxNodeLvTip,
                OnClickNodeLvButton, CloseWindow)
};

// The sum of the bonuses from all chapters.
class XwLastEvoAttributes : public Component {
public:
    static void Create(const EvolutionAttrSC& sum);

private:
    void CloseWindow();
    Ref<KitLabel> m_allShowTip, m_fight_Num;
    XW_TEMPLATE(XwLastEvoAttributes, Component, m_allShowTip, m_fight_Num, CloseWindow)
};
