#include "XwChampionBar.h"

#include "WindowKit.h"
#include "XwChampionLoadMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCreateTeamPanel.h"
#include "XwEnterGameUI.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwQueryWindow.h"
#include "XwSkillDataMgr.h"
#include "XwVipLocalDataMgr.h"
#include "vip_tables.h"

XW_COMPONENT(XwChampionBar)

using Bar = XwChampionBar;
using Expedition = XwChampionLoadMgr;

void Bar::Created() {
    for (const int id : {GetChampionInfoCS::MESSAGE, EndChampionBattleCS::MESSAGE})
        OnReply(id, &Bar::Show, QUIET);  // the sender of the request shows refusals
    for (const int id : {ResetChampionCS::MESSAGE, UpdateMyChampionFormationCS::MESSAGE}) OnReply(id, &Bar::Show);
    OnReply(&Bar::OnSwept);
    Messenger::AddListener(XwMacro::CAST_GOGAME_VlANE_FORMATION, this, &Bar::OnTeam);
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &Bar::Show);
    Show();
}

static int GetFlights() { return Expedition::m_info.tartgets ? int(Expedition::m_info.tartgets->targets.size()) : 0; }
void Bar::Show() {
    const int flights = GetFlights();
    const int passed = Expedition::m_info.lastPassId;
    m_level->SetText(passed >= flights ? std::to_string(flights) : Format("{0}/{1}", passed + 1, flights));
    m_resets->SetText(Text("CHAMPION_RESETS", Expedition::GetResetsLeft()));
    m_sweep->SetGray(!DescribeNoSweep().empty());
}

// ---- The line-up

static std::vector<CardPtr> GetCreatures() {  // all of the player, with their damage
    std::vector<CardPtr> all;
    for (const Card& card : Expedition::m_info.alivePet) all.push_back(std::make_shared<Card>(card));
    return all;
}
void Bar::OnLineUp() {
    XwEnterGameUI::OpenVictorylaneAttackUI(GetCreatures(),
                                           Expedition::m_info.formation ? Expedition::m_info.formation->info : "");
}
void Bar::OnTeam(const std::string& team) {
    if (Expedition::m_info.formation && team == Expedition::m_info.formation->info) return;
    UpdateMyChampionFormationCS request;
    request.formation.make().info = team;
    HttpMgr::HttpCmdWaitingRequest(request);
}

// ---- Starting over

static bool HasUsedGreatMove(const CardPtr& card) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card->cardId);
    const auto move = species && card->zSkillGrade ? XwSkillDataMgr::GetActiveSkillInfo(species->m_zSkillId) : nullptr;
    return move && card->zSkillPP < move->m_ppVal;
}
void Bar::OnReset() {
    const int left = Expedition::GetResetsLeft();
    if (!left) return XwPopupWindow::ShowPopupWindow(Text("CHAMPION_RESET_OVER"));
    const std::vector<CardPtr> creatures = GetCreatures();
    if (!Expedition::m_info.lastPassId && XwCharacterDataMgr::IsPveStateMax(creatures) &&
        std::ranges::none_of(creatures, &HasUsedGreatMove))
        return XwPopupWindow::ShowPopupWindow(Text("CHAMPION_RESET_NOTHING"));
    XwQueryWindow::ShowQueryWindow(Text("CHAMPION_RESET_TITLE"), Text("CHAMPION_RESET_TIP", left), "", "",
                                   {this, &Bar::Reset}, {});
}
void Bar::Reset() { HttpMgr::HttpCmdWaitingRequest(ResetChampionCS{}); }

// ---- Sweeping flights

// Says why the player can't sweep any flights now; empty if they can.
std::string Bar::DescribeNoSweep() {
    const auto may = XwVipLocalDataMgr::GetVipPrivilegeInfo(XwPlayer::Instance->GetVipLv());
    const int passed = Expedition::m_info.lastPassId;
    if (passed && passed >= GetFlights()) return Text("CHAMPION_SWEEP_DONE", passed);
    if (!may || !may->m_championSweepNum)
        return Text("CHAMPION_SWEEP_NEEDS_VIP", XwVipLocalDataMgr::GetChamFastSkillVipNeed());
    return passed >= may->m_championSweepNum ? Text("CHAMPION_SWEEP_DONE", may->m_championSweepNum) : "";
}
void Bar::OnSweep() {
    if (const std::string why = DescribeNoSweep(); !why.empty()) return XwPopupWindow::ShowPopupWindow(why);
    const int own = XwPlayer::Instance->GetVipLv();
    const auto find = [](int vipLv) { return XwVipLocalDataMgr::GetVipPrivilegeInfo(vipLv); };
    const auto may = find(own);
    std::string question = Text("CHAMPION_SWEEP_ASK", may->m_championSweepCost, may->m_championSweepNum);
    if (const auto next = find(own + 1); next && next != may)
        question += Text("CHAMPION_SWEEP_AS_VIP", own + 1, next->m_championSweepCost, next->m_championSweepNum);
    XwMoney::AskForDiamond(may->m_championSweepCost, question, {this, &Bar::Sweep});
}
void Bar::Sweep() {
    m_isSweeping = true;
    HttpMgr::HttpCmdWaitingRequest(ChampionSweepCS{});
}
void Bar::OnSwept(const ChampionSweepSC& sweep) {
    Show();
    if (!std::exchange(m_isSweeping, false) || !Expedition::m_info.tartgets) return;
    rec::List<int> passed;
    for (const ChampionTarget& target : Expedition::m_info.tartgets->targets)
        if (int(passed.size()) < Expedition::m_info.lastPassId) passed.push_back(target.playerId);
    XwInfluenceSweepPopup::Create(passed, sweep.reward);
}
