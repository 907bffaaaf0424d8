#include "XwChampionLoadMgr.h"

#include <map>

#include "Formationinfo.h"
#include "NpcType.h"
#include "Travel.h"
#include "WindowKit.h"
#include "XwChampionChest.h"
#include "XwChampionNpcController.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSingleton.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUtils.h"
#include "XwVipLocalDataMgr.h"
#include "creature_moves.h"
#include "long_stairs_tables.h"
#include "named_places.h"
#include "named_stairs.h"
#include "npc_tables.h"
#include "personality_root.h"

static const Singletons::ResetAtLogin s_reset(XwChampionLoadMgr::m_info, XwChampionLoadMgr::mChampionTarget);

XW_COMPONENT(XwChampionLoadMgr)

using Mgr = XwChampionLoadMgr;

bool Mgr::EnterScene() { return Travel::SendTransmitMessage(Named::LONG_STAIRS, {}, Named::FOOT_OF_THE_STAIRS); }
const Mgr::Cards& Mgr::GetLineUp() { return XwTeamsData::Instance->m_championCopies; }
bool Mgr::IsHavePetIn() { return !GetLineUp().empty(); }
bool Mgr::IsAllPetIsDeath() {
    return std::ranges::none_of(GetLineUp(), [](const CardPtr& card) { return card->hp > 0; });
}
int Mgr::GetResetsLeft() {
    return std::max(0, XwVipLocalDataMgr::GetVipChamResetTime(XwPlayer::Instance->GetVipLv()) - m_info.leftRestTimes);
}

// ---- Data from the server

void Mgr::SetInfo(GetChampionInfoSC info) {
    m_info = std::move(info);
    mChampionTarget = m_info.tartget ? *m_info.tartget : ChampionTarget();
    Cards& lineUp = XwTeamsData::Instance->m_championCopies;
    lineUp.clear();
    const Formationinfo team{.m_FormationInfo = m_info.formation ? m_info.formation->info : ""};
    for (const CreatureId id : team.GetIds())
        if (const auto card = std::ranges::find(m_info.alivePet, id, &Card::id); card != m_info.alivePet.end())
            lineUp.push_back(std::make_shared<Card>(*card));
    Messenger::Broadcast(XwMacro::CST_UPDATE_FIELD_STATE);
}
void Mgr::UpdateInfo(const GetChampionInfoSC& info) {
    GetChampionInfoSC all = info;
    if (m_info.tartgets) all.tartgets = m_info.tartgets;
    if (info.tartgets) {
        std::map<int, const ChampionTarget*> changed;  // a malicious server may send too many to compare all with all
        for (const ChampionTarget& target : info.tartgets->targets) changed[target.playerId] = &target;
        for (ChampionTarget& known : all.tartgets->targets)
            if (const auto found = changed.find(known.playerId); found != changed.end()) known = *found->second;
    }
    SetInfo(std::move(all));
}
void Mgr::SetTeam(const UpdateMyChampionFormationSC& team) {
    // Some servers only send this reply, not the list of all line-ups.
    if (team.formation)
        XwTeamsData::ParseFormationInfo(XwTeamsData::Instance->m_championTeamInfo, team.formation->info);
    GetChampionInfoSC all = m_info;
    all.formation = team.formation;
    SetInfo(std::move(all));
}

// ---- On the stairs

Ref<Object> Mgr::Begin() { return Make("HUD/Stairs"); }
void Mgr::Created() {
    OnReply(GetChampionInfoCS::MESSAGE, &Mgr::InitPlayerNpc);
    OnReply(EndChampionBattleCS::MESSAGE, &Mgr::Ask, QUIET);     // after the player has left a fight
    OnReply(ResetChampionCS::MESSAGE, &Mgr::EnterScene, QUIET);  // the player begins at the foot of the stairs
    OnReply(ChampionSweepSC::MESSAGE, &Mgr::InitPlayerNpc, QUIET);
    OnReply(ZSkillUpgradeCS::MESSAGE, &Mgr::Ask, QUIET);  // the copies of the creatures learn the move
    OnReply(&Mgr::ShowMerchant);
    Messenger::AddListener(XwMacro::CST_UPDATE_TEAM_FORMATION, this, &Mgr::Ask);  // the main team may be used here
    Ask();
}
void Mgr::Destroyed() { RemoveChests(); }
// A waiting request, because others aren't sent while many are in progress. Without the reply, the champions couldn't
// be fought.
void Mgr::Ask() { HttpMgr::HttpCmdWaitingRequest(GetChampionInfoCS{}); }

static Ref<XwNpcControllerBase> FindFigure(int npcId) {
    return XwSceneMgr::Instance ? XwSceneMgr::Instance->GetNpcController(npcId) : nullptr;
}

// The champions on the map stand in the order in which the server lists them. Their ids needn't be those of the NPCs.
void Mgr::InitPlayerNpc() {
    const auto champions = m_info.tartgets ? m_info.tartgets->targets : rec::List<ChampionTarget>();
    int index = 0;
    for (const XwLocalNpc* npc : XwSceneDataMgr::GetSceneNpcInfo(Named::LONG_STAIRS)) {
        if (npc->m_type != NpcType::NpcType_Champion || index >= int(champions.size())) continue;
        const Ref<XwNpcControllerBase> figure = FindFigure(npc->m_id);
        if (auto* blocker = dynamic_cast<XwChampionNpcController*>(figure.get()))
            blocker->Init(champions[size_t(index)], index, index < m_info.lastPassId);
        ++index;
    }
    ShowChests();
}

// Includes the chests behind champions who aren't beaten yet, because they are visible from below.
void Mgr::ShowChests() {
    RemoveChests();
    const auto& rows = XwPersonalityDataMgr::m_data->m_championChestList;
    for (size_t i = 0; i < std::min(rows.size(), m_info.rewardStatus.size()); ++i) {
        const Ref<Object> chest = m_info.rewardStatus[i] < 1 ? Make("Prefabs/Item/DupChest") : nullptr;
        if (!chest) continue;
        chest->Get<XwChampionChest>()->m_index = int(i) + 1;
        chest->SetPosition(XwUtils::ParseVector3(rows[i].m_chestPos));
        m_chests.push_back(chest);
    }
    ShowMerchant({.blackmanShow = m_info.blackmanShow});
}

void Mgr::RemoveChests() {
    for (const auto& chest : std::exchange(m_chests, {})) Destroy(chest);
}

void Mgr::ShowMerchant(const ChampionBroadCastSC& merchant) {
    if (const auto figure = FindFigure(Named::A_CHENG)) SetActive(figure, merchant.blackmanShow);
}

void Mgr::OnLeave() { Travel::SendTransmitMessage(0, {}, 0); }

UI_ROUTE(OPENUI_GJZL) { XwChampionLoadMgr::EnterScene(); }
