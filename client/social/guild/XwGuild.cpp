#include "XwGuild.h"

#include "OpenUIStyle.h"
#include "ProtocolId.h"
#include "UnionDataLogic.h"
#include "UnionHallWindow.h"
#include "UnionShoppingWindow.h"
#include "UnionWindow.h"
#include "WindowKit.h"
#include "XwFunctionOpen.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "named_currencies.h"

XW_COMPONENT(XwGuild)

namespace {

constexpr const char* NAME = "XwGuild";

bool IsOpenYet() { return XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_GH); }
void OpenOwn(XwGuild::Room room) {
    if (UnionDataLogic::IsJoinUnion()) XwGuild::Open(room);
    else XwPopupWindow::ShowPopupWindow(Text("GUILD_JOIN_FIRST"));
}

}  // namespace

void XwGuild::Open(Room room) {
    XwUISystem::Instance->ShowUI(NAME);
    const Ref<Object> window = XwUISystem::Instance->GetUI(NAME);
    if (window && room != HOME) window->Get<XwGuild>()->m_tabs.at(room)->SetStartsOn(true);
}
void XwGuild::Go() {
    if (!IsOpenYet()) return;
    XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_MAP);
    Open();
}

// ---- Entry points for other features
void UnionWindow::OpenUnionWindow() {
    if (IsOpenYet()) XwGuild::Open();
}
void UnionHallWindow::Create() { XwGuild::Open(); }
void UnionHallWindow::CreateShop() { OpenOwn(XwGuild::SHOP); }
void UnionHallWindow::CreateJS() { OpenOwn(XwGuild::LANTERNS); }
void UnionHallWindow::CreateUpPet() { OpenOwn(XwGuild::GIFTS); }
void UnionShoppingWindow::Create() { OpenOwn(XwGuild::SHOP); }

void XwGuild::Created() {
    using enum ProtocolId;
    for (const int news : {int(E_RECHARGE_GUILD_MSG_9000), CreateAllianceCS::MESSAGE, AllianceOperationCS::MESSAGE,
                           AllianceNoticeSC::MESSAGE})
        OnReply(news, &XwGuild::Show);
    Show();
}

void XwGuild::Show() {
    const bool isMember = UnionDataLogic::IsJoinUnion();
    if (isMember && m_joining->IsActive()) m_tabs.at(HOME)->SetStartsOn(true);
    SetActive(m_joining, !isMember);
    SetActive(m_rooms, isMember);
}

// ---- Windows for members
static void ForMembers(void (*open)()) {
    if (UnionDataLogic::IsJoinUnion()) open();
    else XwPopupWindow::ShowPopupWindow(Text("GUILD_JOIN_FIRST"));
}
UI_ROUTE(OPENUI_GULID_YJ) {
    ForMembers([] {
        if (IsOpenYet()) XwGuild::Open(XwGuild::STUDY);
    });
}
UI_ROUTE(OPENUI_FRUITTREE) {
    ForMembers([] { XwUISystem::Instance->ShowUI("XwGuildFruittree"); });
}
UI_ROUTE(OPENUI_GXRANK) {
    ForMembers([] { XwUISystem::Instance->ShowUI("XwGuildGxRank"); });
}
UI_ROUTE(OPENUI_DEFEND_GUARDIAN) {
    ForMembers([] { XwUISystem::Instance->ShowUI("XwGuildPutPet"); });
}
UI_ROUTE(OPENUI_SPCOATY_TASK) {
    ForMembers([] { XwUISystem::Instance->ShowUI("XwGuildTask"); });
}
UI_ROUTE(OPENUI_GUILD_SHOP) { UnionHallWindow::CreateShop(); }
// Members earn jam, gold and merit by lighting the guild's lanterns.
UI_ROUTE(OPENUI_GH, itemId) {
    const bool isEarned = itemId == Named::JAM || itemId == Named::GOLD || itemId == Named::GUILD_MERIT;
    if (isEarned && UnionDataLogic::IsJoinUnion()) UnionHallWindow::CreateJS();
    else UnionWindow::OpenUnionWindow();
}
