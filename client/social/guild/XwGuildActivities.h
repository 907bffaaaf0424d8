// The page with the activities in the guild's yard.
#pragma once
#include "Component.h"
#include "guild_tree.h"

class KitLabel;
class KitSprite;

class XwGuildActivities : public Component {
protected:
    void Created() override;
    void Enabled() override;

private:
    void Show(const PlayerAllianceTreeInfoSC& tree);
    void OnTree();
    void OnTask();

    Ref<KitSprite> m_tree;
    Ref<KitLabel> m_treeStage;
    XW_TEMPLATE(XwGuildActivities, Component, m_tree, m_treeStage, OnTree, OnTask)
};
