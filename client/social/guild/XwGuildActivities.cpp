#include "XwGuildActivities.h"

#include "WindowKit.h"
#include "XwGuildFruittreeRun.h"

XW_COMPONENT(XwGuildActivities)

void XwGuildActivities::Created() { OnReply(&XwGuildActivities::Show); }
void XwGuildActivities::Enabled() { HttpMgr::HttpCmdRequest(PlayerAllianceTreeInfoCS{}); }
void XwGuildActivities::Show(const PlayerAllianceTreeInfoSC& tree) {
    const int stage = int(XwGuildFruittreeRun::GetStage(tree));
    m_tree->SetSpriteName(Format("tree_{0}", stage));
    m_treeStage->SetText(Text("GUILD_TREE_IS") + Text("ACTIVITY_TITLE_38" + std::to_string(stage + 1)));
}
void XwGuildActivities::OnTree() { XwUISystem::Instance->ShowUI("XwGuildFruittree"); }
void XwGuildActivities::OnTask() { XwUISystem::Instance->ShowUI("XwGuildTask"); }
