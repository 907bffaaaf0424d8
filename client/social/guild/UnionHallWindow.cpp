#include "UnionHallWindow.h"

#include "GuildSigns.h"
#include "Limits.h"
#include "OpenUIStyle.h"
#include "RedPointKind.h"
#include "ResourceMgr.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "UnionDataLogic.h"
#include "UnionWindow.h"
#include "Utf.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwGuildApplicationRun.h"
#include "XwGuildLogsRun.h"
#include "XwGulidWarHall.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSetRedPoint.h"
#include "XwUICharacterSlots.h"
#include "XwUIDataMgr.h"
#include "elf_center_root.h"
#include "guild_tables.h"
#include "named_places.h"

XW_COMPONENT(UnionPlayerItem)
XW_COMPONENT(UnionHallWindow)
XW_COMPONENT(XwGuildTransfer)
XW_COMPONENT(XwGuildChangXY)

namespace {

using Logic = UnionDataLogic;
constexpr int SECONDS_PER_DAY = 86400;

void Popup(const std::string& text) { XwPopupWindow::ShowPopupWindow(text); }

bool RequirePresident() {
    if (Logic::IsPresident()) return true;
    Popup(Text("GUILD_PRESIDENT_ONLY"));
    return false;
}
std::string GetLevel(const AllianceMember& member) {
    return Text("LEVEL", member.level) + (member.vipLv ? "  " + Text("VIP_LV", member.vipLv) : "");
}
int CountDeputies() {
    return int(std::ranges::count(Logic::Instance->m_guild.memberList, int(Logic::DEPUTY), &AllianceMember::postion));
}
int GetMaxDeputies() {
    const auto row =
        FindRow(SharedTables::ElfCenter->m_Guildist, &XwGuildData::m_guildGrade, Logic::Instance->m_guild.level);
    return row ? row->m_vicePresidentNumber : 0;
}
// What a player who leaves the guild loses for good. Houses, skills, creatures and rewards of the guild war stay.
std::string GetLossWarning() {
    std::string losses;
    if (XwSetRedPoint::IsSetByServer(WAITS_BASKET)) losses += Text("GUILD_LEAVE_BASKET") + "\n";
    if (XwSetRedPoint::IsSetByServer(WAITS_TREE)) losses += Text("GUILD_LEAVE_FRUIT") + "\n";
    const auto own = FindRow(Logic::Instance->m_guild.memberList, &AllianceMember::id, XwPlayer::Instance->m_id);
    if (own && own->contribution > 0) losses += Text("GUILD_LEAVE_MERIT", own->contribution) + "\n";
    return losses;
}

}  // namespace

void UnionPlayerItem::Show(const AllianceMember& member) {
    m_member = member;
    XwCommon::ShowPortrait(m_portrait, member.iconUrl);
    m_name->SetText(member.name);
    m_post->SetText(Logic::GetPostName(member.postion));
    m_level->SetText(GetLevel(member));
    m_power->SetText(std::to_string(member.fightingCapacity));
    m_contribution->SetText(std::to_string(member.contribution));
    m_scores->SetText(Text("GUILD_MEMBER_ARENA", member.arenaScore) + "  " + Text("GUILD_MEMBER_PVP", member.pvpScore));
    const int days = int(member.lastOnlineTime / SECONDS_PER_DAY);
    m_seen->SetText(days < 1 ? Text("GUILD_SEEN_TODAY") : Text("GUILD_DAYS_AWAY", days));
}

// ---- The hall

void UnionHallWindow::Created() {
    for (const int message : {AllianceInfoCS::MESSAGE, AllianceMemberSC::MESSAGE, ChangeAllianceIconCS::MESSAGE,
                              SetAllianceNoticeCS::MESSAGE})
        OnReply(message, &UnionHallWindow::Show);
    OnReply(AllianceOperationCS::MESSAGE, &UnionHallWindow::OnHandled);
    OnReply(ChangeAllianceIconCS::MESSAGE, [] { Popup(Text("GUILD_SIGN_CHANGED")); });
    OnReply(SetAllianceNoticeCS::MESSAGE, [] { Popup(Text("GUILD_NOTICE_WRITTEN")); });
}
void UnionHallWindow::Enabled() { Logic::Instance->Request(); }

void UnionHallWindow::Show() {
    const AllianceInfoSC& guild = Logic::Instance->m_guild;
    const int needed = UnionDataLogic::GetGuildMaxExp(guild.level);
    GuildSigns::Show(m_icon, guild.iconId);
    m_name->SetText(guild.name);
    const int seats = Logic::GetGuildMaxNum(guild.level);
    std::string facts = Format("{0}  {1}\n{2}\n{3}", Text("LEVEL", guild.level), Text("GUILD_NUMBER", guild.id),
                               Text("GUILD_SEATS", guild.memberList.size(), seats),
                               Text("GUILD_DEPUTIES", CountDeputies(), GetMaxDeputies()));
    if (guild.rank > 0) facts += "\n" + Text("GUILD_PLACE_IN_VALLEY", guild.rank);
    m_facts->SetText(facts);
    m_expLabel->SetText(Format("{0}/{1}", guild.exp, needed));
    m_exp->SetValue(needed > 0 ? float(guild.exp) / float(needed) : 0);
    m_notice->SetText(guild.annoucement);
    m_travel->SetText(Text(XwSceneDataMgr::CheckAreaTypeIfSociaty(0) ? "GUILD_LEAVE_YARD" : "GUILD_TO_YARD"));
    for (const Ref<Object>& button : m_presidentOnly) SetActive(button, Logic::IsPresident());
    m_members->Fill<UnionPlayerItem>("Guild/MemberRow", guild.memberList,
                                     [](UnionPlayerItem& row, const AllianceMember& member) { row.Show(member); });
}

void UnionHallWindow::OnHandled() {
    if (Logic::IsJoinUnion()) Popup(Text("GUILD_HANDLED"));
}
void UnionHallWindow::OpenHandlePanel(Object& row) {
    const AllianceMember& member = row.GetAbove<UnionPlayerItem>()->GetMember();
    if (member.id != XwPlayer::Instance->m_id) XwGuildTransfer::Create(member);
}

// ---- For the president
void UnionHallWindow::OnIcon() {
    if (RequirePresident())
        XwGuildHeadPortraitRun::Create(Logic::Instance->m_guild.iconId, Callback(this, &UnionHallWindow::SendIcon));
}
void UnionHallWindow::SendIcon(int icon) { HttpMgr::HttpCmdWaitingRequest(ChangeAllianceIconCS{.iconIndex = icon}); }
void UnionHallWindow::OnNotice() {
    if (RequirePresident()) XwGuildChangXY::Create(Logic::Instance->m_guild.annoucement);
}

// ---- Buttons that lead elsewhere
void UnionHallWindow::OnApplications() {
    if (Logic::GetPost() == Logic::MEMBER) return Popup(Text("GUILD_LEADERS_ONLY"));
    XwGuildApplicationRun::Create();
}
void UnionHallWindow::OnLogs() { XwGuildLogsRun::Create(); }
void UnionHallWindow::OnRank() { XwUISystem::Instance->ShowUI("XwGuildRank"); }
void UnionHallWindow::OnWar() { XwGulidWarHall::CreatWindow(); }
void UnionHallWindow::OnWarMap() {
    XwUISystem::Instance->DelUI("XwGuild");
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_GUILD_WAR_MAP);
}
void UnionHallWindow::OnRule() { XwTeamRuleWin::CreateWin("GUILD_RULE"); }
void UnionHallWindow::OnTravel() {
    if (XwSceneDataMgr::CheckAreaTypeIfSociaty(0)) XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_TOWN);
    else XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_AREA, Named::GUILD_YARD);
}

void UnionHallWindow::OnLeave() {
    const bool isLast = Logic::Instance->m_guild.memberList.size() <= 1;
    if (Logic::IsPresident() && !isLast) return Popup(Text("GUILD_HAND_OVER_FIRST"));
    XwCommon::AskWithTouch(GetLossWarning() + Text(Logic::IsPresident() ? "GUILD_LEAVE_LAST_ASK" : "GUILD_LEAVE_ASK"),
                           Callback(this, &UnionHallWindow::Leave));
}
void UnionHallWindow::Leave() {
    if (Logic::IsWarOpen()) return Popup(Text("GUILD_WAR_GOES_ON"));
    Logic::Instance->Handle(Logic::E_exit_union);
}

// ---- A member

void XwGuildTransfer::Create(const AllianceMember& member) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("XwGuildTransfer");
    if (!made) return;
    XwGuildTransfer& window = *made->Get<XwGuildTransfer>();
    XwAvatarMgr::CreateHeroUiWithMount(member.modelName, member.mountingId, window.m_figure);
    window.Show(member);
}
void XwGuildTransfer::Created() {
    OnReply(AllianceOperationCS::MESSAGE, &XwGuildTransfer::CloseWindow);
    OnReply(AllianceMemberSC::MESSAGE, &XwGuildTransfer::OnMembers);
}
void XwGuildTransfer::OnMembers() {
    const auto* member = FindRow(Logic::Instance->m_guild.memberList, &AllianceMember::id, m_member.id);
    if (member) Show(*member);
    else CloseWindow();
}
void XwGuildTransfer::Show(const AllianceMember& member) {
    m_member = member;
    m_name->SetText(member.name);
    m_facts->SetText(Format("{0}  {1}\n{2} {3}", Logic::GetPostName(member.postion), GetLevel(member),
                            Text("CREATURE_POWER"), member.fightingCapacity));
    m_team->Fill<XwUICharacterBaseSlot>("Characters/UICharacterReviewSlot", member.defCards,
                                        [](XwUICharacterBaseSlot& slot, const Card& card) {
                                            slot.Create(card);
                                            slot.HideNameLabel(true);
                                        });
    const Logic::Post ownPost = Logic::GetPost();
    SetActive(m_transfer, ownPost == Logic::PRESIDENT);
    SetActive(m_up, ownPost == Logic::PRESIDENT && member.postion == Logic::MEMBER);
    SetActive(m_down, ownPost == Logic::PRESIDENT && member.postion == Logic::DEPUTY);
    SetActive(m_out, ownPost > member.postion);
}
void XwGuildTransfer::CloseWindow() { Destroy(GetObject()); }

void XwGuildTransfer::Ask(const char* question, int handleType) {
    XwCommon::Ask(Text(question, m_member.name), Callback<>(this, [this, handleType] {
                      if (handleType == Logic::E_kick_out && Logic::IsWarOpen())
                          return Popup(Text("GUILD_WAR_GOES_ON"));
                      Logic::Instance->Handle(Logic::UnionHandleType(handleType), m_member.id);
                  }));
}
void XwGuildTransfer::OnTransfer() { Ask("GUILD_HAND_OVER_ASK", Logic::E_change_president); }
void XwGuildTransfer::OnUp() {
    const int limit = GetMaxDeputies();
    if (CountDeputies() >= limit) return Popup(Text("GUILD_DEPUTIES_FULL", limit));
    Ask("GUILD_PROMOTE_ASK", Logic::E_promote_vice_chairman);
}
void XwGuildTransfer::OnDown() { Ask("GUILD_RELIEVE_ASK", Logic::E_relieve_vice_chairman); }
void XwGuildTransfer::OnOut() { Ask("GUILD_KICK_ASK", Logic::E_kick_out); }

// ---- The notice

void XwGuildChangXY::Create(const std::string& notice) {
    if (const Ref<Object> made = ResourceMgr::CreateUiPrefab("XwGuildChangXY"))
        made->Get<XwGuildChangXY>()->m_input->SetText(notice);
}
void XwGuildChangXY::Created() { OnReply(SetAllianceNoticeCS::MESSAGE, &XwGuildChangXY::CloseWindow); }
void XwGuildChangXY::CloseWindow() { Destroy(GetObject()); }
bool XwGuildChangXY::CheckNoticeLength(const std::string& notice) {
    const bool isShort = Utf::Weight(notice) <= Limits::GUILD_NOTICE;
    if (isShort && std::ranges::count(notice, '\n') <= Limits::GUILD_NOTICE_LINE_BREAKS) return true;
    Popup(Text(isShort ? "GUILD_NOTICE_MANY_LINES" : "GUILD_NOTICE_TOO_LONG"));
    return false;
}
void XwGuildChangXY::OnYes() {
    const std::string& notice = m_input->GetText();
    if (notice.empty()) return Popup(Text("GUILD_NOTICE_EMPTY"));
    if (!CheckNoticeLength(notice)) return;
    SetAllianceNoticeCS request;
    request.notice = notice;
    HttpMgr::HttpCmdWaitingRequest(request);
}
