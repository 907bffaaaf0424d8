#include "UnionWindow.h"

#include "GuildSigns.h"
#include "ProtocolId.h"
#include "ResourceMgr.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "UnionDataLogic.h"
#include "UnionHallWindow.h"
#include "Utf.h"
#include "WindowKit.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "elf_center_root.h"
#include "guild_tables.h"

XW_COMPONENT(UnionItem)
XW_COMPONENT(UnionWindow)
XW_COMPONENT(XwGuildMakeRun)
XW_COMPONENT(XwGuildHeadPortraitRun)

namespace {

constexpr int MAX_NAME_WEIGHT = 16;

void Popup(const std::string& text) { XwPopupWindow::ShowPopupWindow(text); }

// The conditions for founding a guild, and the limit of open applications per player.
XwEstablishGuildData GetFounding() {
    const auto& rows = SharedTables::ElfCenter->m_EstablishGuildist;
    return rows.empty() ? XwEstablishGuildData() : rows.back();
}

}  // namespace

void UnionItem::Show(const AllianceRanking& guild) {
    GuildSigns::Show(m_icon, guild.iconId);
    m_name->SetText(guild.name);
    m_president->SetText(Text("GUILD_PRESIDENT") + " " + guild.handName);
    m_level->SetText(Text("LEVEL", guild.level));
    m_members->SetText(UnionDataLogic::GetMemberCount(guild));
    SetActive(m_apply, !guild.applyed);
    SetActive(m_withdraw, guild.applyed);
}

void UnionWindow::Created() {
    OnReply(AllianceJoinListCS::MESSAGE, &UnionWindow::OnPage);
    OnReply(AllianceSearchCS::MESSAGE, &UnionWindow::OnFound);
    OnReply(ApplyForAllianceCS::MESSAGE, &UnionWindow::OnApplied);
    OnReply(CancelApplyForAllianceCS::MESSAGE, &UnionWindow::OnApplied);
    OnReply(ProtocolId::E_RECHARGE_GUILD_MSG_9000, &UnionWindow::OnMembership);
    OnReply(AllianceNoticeSC::MESSAGE, &UnionWindow::OnMembership);
}

void UnionWindow::Enabled() {
    if (!m_isCovered) RequestPage(1);
}
void UnionWindow::Disabled() { m_isCovered = !UnionDataLogic::IsJoinUnion(); }
void UnionWindow::OnMembership() {  // a guild may accept the player while another window covers this one
    if (UnionDataLogic::IsJoinUnion()) m_isCovered = false;
}

// ---- The list

void UnionWindow::RequestPage(int page) { HttpMgr::HttpCmdWaitingRequest(AllianceJoinListCS{.reqPage = page}); }
void UnionWindow::OnPage(AllianceJoinListSC reply) {
    m_list = std::move(reply);
    m_currPage = m_list.curPage;
    m_maxPage = m_list.maxPage;
    SetActive(m_searching, true);
    SetActive(m_pages, m_maxPage > 1);
    SetActive(m_found, false);
    ShowList();
}
void UnionWindow::OnFound(AllianceJoinListSC reply) {
    m_list.alliances = std::move(reply.alliances);
    SetActive(m_searching, false);
    SetActive(m_pages, false);
    SetActive(m_found, true);
    ShowList();
}
void UnionWindow::ShowList() {
    m_page->SetText(Format("{0}/{1}", m_currPage, m_maxPage));
    m_pending->SetText(Text("GUILD_APPLIED", m_list.hasApply));
    SetActive(m_nothing, m_list.alliances.empty());
    SetActive(m_details, !m_list.alliances.empty());
    m_rows->Fill<UnionItem>("Guild/GuildRow", m_list.alliances, [](UnionItem& row, const auto& guild, int place) {
        row.m_place = place;
        row.Show(guild);
        row.m_toggle->SetStartsOn(place == 0);
    });
    m_rows->GetObject().GetAbove<KitScroll>()->ResetPosition();
    if (!m_list.alliances.empty()) ShowChosen(0);
}
void UnionWindow::ShowChosen(int place) {
    const AllianceRanking& guild = m_list.alliances.at(size_t(place));
    GuildSigns::Show(m_icon, guild.iconId);
    m_name->SetText(guild.name);
    m_facts->SetText(Format("{0} {1}\n{2} {3}\n{4} {5}\n{6}", Text("GUILD_PRESIDENT"), guild.handName,
                            Text("GUILD_LEVEL"), guild.level, Text("GUILD_MEMBERS"),
                            UnionDataLogic::GetMemberCount(guild), Text("GUILD_TAKES_FROM_LEVEL", guild.applyLimit)));
    m_notice->SetText(guild.notice);
}
void UnionWindow::OnRow(Object& row) { ShowChosen(row.GetAbove<UnionItem>()->m_place); }

void UnionWindow::OnLeft() {
    if (m_currPage > 1) RequestPage(m_currPage - 1);
}
void UnionWindow::OnRight() {
    if (m_currPage < m_maxPage) RequestPage(m_currPage + 1);
}
void UnionWindow::OnSearch() {
    if (m_searchInput->GetText().empty()) return Popup(Text("GUILD_SEARCH_EMPTY"));
    HttpMgr::HttpCmdWaitingRequest(AllianceSearchCS{.keyWord = m_searchInput->GetText()});
}
void UnionWindow::OnEndSearch() {
    m_searchInput->SetText("");
    RequestPage(m_currPage);
}

// ---- Applications

void UnionWindow::OnApply(Object& button) {
    const AllianceRanking& guild = m_list.alliances.at(size_t(button.GetAbove<UnionItem>()->m_place));
    const int most = GetFounding().m_applyGuild;
    if (m_list.hasApply >= most) return Popup(Text("GUILD_APPLIED_ENOUGH", most));
    if (XwPlayer::Instance->m_lv < guild.applyLimit) return Popup(Text("GUILD_LEVEL_TOO_LOW", guild.applyLimit));
    HttpMgr::HttpCmdWaitingRequest(ApplyForAllianceCS{.allianceId = guild.id});
}
void UnionWindow::OnWithdraw(Object& button) {
    const int id = m_list.alliances.at(size_t(button.GetAbove<UnionItem>()->m_place)).id;
    XwCommon::Ask(Text("GUILD_WITHDRAW_ASK"), Callback<>(this, [id] {
                      HttpMgr::HttpCmdWaitingRequest(CancelApplyForAllianceCS{.allianceId = id});
                  }));
}
void UnionWindow::OnApplied(const ApplyForAllianceSC& reply) {
    m_list.hasApply = reply.hasApply;
    m_pending->SetText(Text("GUILD_APPLIED", m_list.hasApply));
    if (!reply.changeItem) return;
    for (const Ref<UnionItem>& row : m_rows->GetObject().GetOfChildren<UnionItem>()) {
        AllianceRanking& guild = m_list.alliances.at(size_t(row->m_place));
        if (guild.id != reply.changeItem->id) continue;
        guild.applyed = reply.changeItem->applyed;
        row->Show(guild);
    }
}

void UnionWindow::OnRank() { XwUISystem::Instance->ShowUI("XwGuildRank"); }
void UnionWindow::OnRule() { XwTeamRuleWin::CreateWin("GUILD_JOIN_RULE"); }
void UnionWindow::OnMake() { XwGuildMakeRun::Create(); }

// ---- Founding a guild

void XwGuildMakeRun::Create() { ResourceMgr::CreateUiPrefab("XwGuildMake"); }
void XwGuildMakeRun::CloseWindow() { Destroy(GetObject()); }
void XwGuildMakeRun::OnName() { m_notice->Focus(); }
void XwGuildMakeRun::Created() {
    OnReply(CreateAllianceCS::MESSAGE, &XwGuildMakeRun::CloseWindow);
    const XwEstablishGuildData needs = GetFounding();
    m_level->SetText(Text("GUILD_FOUND_FROM_LEVEL", needs.m_playerLv));
    XwCommon::ShowPrice(m_price, needs.m_costNumber, XwPlayer::Instance->m_crystal);
    SetMakeIcon(m_iconId);
}
void XwGuildMakeRun::SetMakeIcon(int icon) {
    m_iconId = icon;
    GuildSigns::Show(m_icon, icon);
}
void XwGuildMakeRun::OnIcon() {
    XwGuildHeadPortraitRun::Create(m_iconId, Callback(this, &XwGuildMakeRun::SetMakeIcon));
}
void XwGuildMakeRun::OnYes() {
    const XwEstablishGuildData needs = GetFounding();
    const std::string& name = m_name->GetText();
    if (XwPlayer::Instance->m_lv < needs.m_playerLv) return Popup(Text("GUILD_FOUND_TOO_YOUNG", needs.m_playerLv));
    if (name.empty()) return Popup(Text("GUILD_NAME_EMPTY"));
    if (Utf::Weight(name) > MAX_NAME_WEIGHT) return Popup(Text("NAME_TOO_LONG"));
    if (!XwGuildChangXY::CheckNoticeLength(m_notice->GetText())) return;
    if (!XwMoney::OpenRechargeDiamond(needs.m_costNumber)) return;
    CreateAllianceCS request{.notice = m_notice->GetText(), .iconIndex = m_iconId};
    request.name = name;
    HttpMgr::HttpCmdWaitingRequest(request);
}

// ---- Signs

void XwGuildHeadPortraitRun::Create(int now, Callback<int> chosen) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("XwGuildHeadPortrait");
    if (!made) return;
    const auto window = made->Get<XwGuildHeadPortraitRun>();
    window->m_startIcon = window->m_selected = now;
    window->m_chosen = std::move(chosen);
    std::vector<int> icons;
    for (int icon = 1; icon <= GuildSigns::COUNT; ++icon) icons.push_back(icon);
    window->m_icons->Fill<KitToggle>("Guild/SignCell", icons, [&](KitToggle& cell, int icon) {
        cell.GetObject().SetId(icon);
        GuildSigns::Show(cell.GetObject().Find("Icon")->Get<KitSprite>(), icon);
        cell.SetStartsOn(icon == now);
    });
}
void XwGuildHeadPortraitRun::OnYes() {
    if (m_selected != m_startIcon) m_chosen(m_selected);
    CloseWindow();
}
void XwGuildHeadPortraitRun::CloseWindow() { Destroy(GetObject()); }
