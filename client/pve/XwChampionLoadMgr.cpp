#include "XwChampionLoadMgr.h"

#include "HttpMgr.h"
#include "NpcType.h"
#include "OnReply.h"
#include "TeamCopies.h"
#include "XwBlockNpcController.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSingleton.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"

static const Singletons::Fresh s_fresh(XwChampionLoadMgr::cardList, XwChampionLoadMgr::mChampionTarget);

XW_COMPONENT(XwChampionLoadMgr)

using Mgr = XwChampionLoadMgr;

static constexpr int STAIRS = 110001098, FOOT_OF_THEM = 110600005;

void Mgr::EnterScene() { XwSceneDataMgr::SendTransmitMessage(STAIRS, {}, FOOT_OF_THEM); }
bool Mgr::IsHavePetIn() {
    const auto team = XwTeamsData::GetChampionCardList();
    TeamCopies::Update(cardList, team.empty() ? XwTeamsData::GetPveTeamCardList() : team);
    return !cardList.empty();
}
bool Mgr::IsAllPetIsDeath() {
    return std::ranges::none_of(cardList, [](const CardPtr& card) { return card->hp > 0; });
}

Ref<Object> Mgr::Begin() { return &Object::Create("Champions").Add<Mgr>().GetObject(); }
void Mgr::Created() {
    cardList.clear();  // whoever was hurt last time has rested
    OnReply(ProtocolId::E_CHAMPION_INFO_2501, &Mgr::InitPlayerNpc);
    OnReply(ProtocolId::E_CHAMPION_BATTLE_END_2503, &Mgr::Ask);
    Ask();
}
// Without an answer nobody here could be fought, so it mustn't stay at home when much else is under way.
void Mgr::Ask() { HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_CHAMPION_INFO_2501, 0); }

void Mgr::InitPlayerNpc(const GetChampionInfoSC& info) {
    if (!info.tartgets || !XwSceneMgr::Instance) return;
    int index = 0;
    for (const ChampionTarget& target : info.tartgets->targets) {
        const Ref<XwNpcControllerBase> figure = XwSceneMgr::Instance->GetNpcController(target.playerId);
        if (auto* champion = dynamic_cast<XwBlockNpcController*>(figure.get()))
            champion->Init(target, index, index < info.lastPassId);
        if (index <= info.lastPassId) mChampionTarget = target;
        ++index;
    }
}

PLACE(OPENUI_GJZL) { XwChampionLoadMgr::EnterScene(); }
