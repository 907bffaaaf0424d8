#include "XwGuildActivities.h"

#include "RedPointKind.h"
#include "WindowKit.h"
#include "XwGuildFruittreeRun.h"
#include "XwSetRedPoint.h"

XW_COMPONENT(XwGuildActivities)

void XwGuildActivities::Created() {
    OnReply(&XwGuildActivities::Show);
    Messenger::AddListener(XwMacro::Msg_Update_RedPoint, this, &XwGuildActivities::ShowRedPoint);
}
void XwGuildActivities::Enabled() {
    ShowRedPoint();
    HttpMgr::HttpCmdRequest(ProtocolId::E_RECHARGE_GUILD_MSG_9019, 0);
}
void XwGuildActivities::ShowRedPoint() { SetActive(m_treeRed, XwSetRedPoint::IsSetByServer(WAITS_TREE)); }
void XwGuildActivities::Show(const PlayerAllianceTreeInfoSC& tree) {
    const int stage = int(XwGuildFruittreeRun::GetStage(tree));
    m_tree->SetSpriteName(Format("tree_{0}", stage));
    m_treeStage->SetText(Text("GUILD_TREE_IS") + Text("ACTIVITY_TITLE_38" + std::to_string(stage + 1)));
}
void XwGuildActivities::OnTree() { XwUISystem::Instance->ShowUI("XwGuildFruittree"); }
void XwGuildActivities::OnTask() { XwUISystem::Instance->ShowUI("XwGuildTask"); }
