#include "XwNpcNavigationItem.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwAvatarMgr.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwInstanceDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwStoryChatDataMgr.h"
#include "npc_tables.h"

XW_COMPONENT(XwNpcNavigationItem)

void XwNpcNavigationItem::Show(RowPtr<XwLocalNpc> who) {
    npc = who;
    XwAvatarMgr::CreateHeroUiAvatar(who->m_NpcResName, headIcon);
    npcName->SetText(who->m_name);
    const int feature = XwFunctionOpenDataMgr::GetSystemType(who->m_funcType);
    const std::string task = XwFunctionOpenDataMgr::GetOpenBuildingName(feature);
    SetActive(funcIcon, feature);
    if (feature) funcIcon->SetSpriteName(XwFunctionOpenDataMgr::GetPicture(feature));
    const auto words = XwStoryChatDataMgr::GetDialogContent(XwInstanceDataMgr::GetIdleChatId(*who));
    const bool isOpen = XwFunctionOpenDataMgr::IsLevelReachedById(who->m_funcType);
    npcDes->SetText(!isOpen ? Text("NPC_NOT_OPEN") : !task.empty() ? task : words.empty() ? "" : words[0]);
}

void XwNpcNavigationItem::OnGo() {
    if (const auto& player = XwMainPlayerController::m_self) player->SeekNpc(npc->m_id);
}
