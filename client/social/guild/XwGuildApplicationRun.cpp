#include "XwGuildApplicationRun.h"

#include "GuildNotice.h"
#include "GuildSigns.h"
#include "ResourceMgr.h"
#include "SharedTables.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "elf_center_root.h"
#include "guild_tables.h"

XW_COMPONENT(XwGuildApplicationRun)

void XwGuildApplicationRun::Create() { ResourceMgr::CreateUiPrefab("XwGuildApplication"); }
void XwGuildApplicationRun::CloseWindow() { Destroy(GetObject()); }

void XwGuildApplicationRun::Created() {
    OnReply(&XwGuildApplicationRun::Show);
    OnReply(ApplyForAllianceRetCS::MESSAGE, &XwGuildApplicationRun::OnAnswered, &XwGuildApplicationRun::OnAnswered);
    OnReply(&XwGuildApplicationRun::OnNotice);
    OnReply(ApplyRequireSetCS::MESSAGE, &XwGuildApplicationRun::ShowNeededLevel);
    SetActive(m_levelButtons, UnionDataLogic::IsPresident());
    m_currNeedApplyLv = UnionDataLogic::Instance->m_guild.requireLevel;
    ShowNeededLevel();
    Request();
}

void XwGuildApplicationRun::Request() { HttpMgr::HttpCmdWaitingRequest(ApplyForAllianceListCS{}); }
void XwGuildApplicationRun::OnNotice(const AllianceNoticeSC& notice) {
    if (notice.noticeType != GuildNotice::MEMBERSHIP) Request();
}
void XwGuildApplicationRun::Show(const ApplyForAllianceListSC& list) {
    m_items = list.items;
    SetActive(m_nothing, m_items.empty());
    m_rows->Fill<Object>("Guild/ApplicationRow", m_items, [](Object& row, const ApplyForAllianceItem& who) {
        row.SetId(who.playerId);
        XwCommon::ShowPortrait(row.Find("Portrait")->Get<KitSprite>(), who.iconUrl);
        GuildSigns::SetLabelText(row, "Name", who.playerName);
        GuildSigns::SetLabelText(row, "Level",
                                 Text("LEVEL", who.level) + (who.vipLevel ? "  " + Text("VIP_LV", who.vipLevel) : ""));
        GuildSigns::SetLabelText(row, "Power", who.fightingCapacity);
        row.Find("Rank")->Get<KitSprite>()->SetSpriteName(Format("DW_{0}", std::max(1, who.dan)));
    });
}

void XwGuildApplicationRun::Answer(PlayerId playerId, bool accept) {
    if (m_items.empty()) return XwPopupWindow::ShowPopupWindow(Text("GUILD_NOBODY_AT_DOOR"));
    HttpMgr::HttpCmdWaitingRequest(ApplyForAllianceRetCS{.targetId = playerId, .accept = accept});
}
void XwGuildApplicationRun::OnAnswered() {
    Request();
    UnionDataLogic::Instance->Request();
}
void XwGuildApplicationRun::OnAllYes() { Answer(0, true); }
void XwGuildApplicationRun::OnAllNo() { Answer(0, false); }

// ---- Minimum level

void XwGuildApplicationRun::OnLower() {
    const auto& founding = SharedTables::ElfCenter->m_EstablishGuildist;
    const int level = UnionDataLogic::Instance->m_guild.requireLevel;
    if (level > (founding.empty() ? 1 : founding.front().m_playerLv)) SetNeededLevel(level - 1);
}
void XwGuildApplicationRun::OnHigher() {
    constexpr int MAX_LEVEL = 100;
    const int level = UnionDataLogic::Instance->m_guild.requireLevel;
    if (level < MAX_LEVEL) SetNeededLevel(level + 1);
}
void XwGuildApplicationRun::SetNeededLevel(int level) {
    m_currNeedApplyLv = level;
    HttpMgr::HttpCmdWaitingRequest(ApplyRequireSetCS{.requireLevel = level});
}
void XwGuildApplicationRun::ShowNeededLevel() {
    UnionDataLogic::Instance->m_guild.requireLevel = m_currNeedApplyLv;
    m_neededLevel->SetText(Text("GUILD_APPLY_FROM_LEVEL", m_currNeedApplyLv));
}
