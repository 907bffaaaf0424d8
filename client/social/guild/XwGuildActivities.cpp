#include "XwGuildActivities.h"

#include "WindowKit.h"

XW_COMPONENT(XwGuildActivities)

void XwGuildActivities::Created() { OnReply(&XwGuildActivities::Show); }
void XwGuildActivities::Enabled() { HttpMgr::HttpCmdRequest(ProtocolId::E_RECHARGE_GUILD_MSG_9019, 0); }
void XwGuildActivities::Show(const PlayerAllianceTreeInfoSC& tree) {
    m_treeStage->SetText(Text("ACTIVITY_TITLE_366") +
                         Text("ACTIVITY_TITLE_38" + std::to_string(tree.curTreeStatus + 1)));
}
void XwGuildActivities::OnTree() { XwUISystem::Instance->ShowUI("XwGuildFruittree"); }
void XwGuildActivities::OnTask() { XwUISystem::Instance->ShowUI("XwGuildTask"); }
