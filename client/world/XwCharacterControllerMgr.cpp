#include "XwCharacterControllerMgr.h"

#include "KitArea.h"
#include "Log.h"
#include "Template.h"
#include "Texts.h"
#include "XwBlockNpcController.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwEnemyController.h"
#include "XwMainPlayerController.h"
#include "XwOtherPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwStatueController.h"
#include "XwTagLayer.h"

using Map = PixelSceneDataMgr;
using Mgr = XwCharacterControllerMgr;
using namespace XwTagLayer;

// ---- Players

Ref<XwMainPlayerController> Mgr::CreateMainPlayerEntity(const PlayerSceneInfo& info) {
    return XwMainPlayerController::Create(info);
}

static Ref<XwOtherPlayerController> MakePlayer(PlayerId playerId) {
    const Ref<Object> object = Make("Prefabs/Player/PlayerEntity");
    if (!object) return {};
    object->SetId(playerId);
    const Ref<XwOtherPlayerController> player = object->Get<XwOtherPlayerController>();
    player->ActiveShadow(false);  // until the appearance is known
    return player;
}

Ref<XwOtherPlayerController> Mgr::CreateOtherPlayerEntity(const PlayerPosInfo& info) {
    const Ref<XwOtherPlayerController> player = MakePlayer(info.id);
    if (!player) return {};
    player->SetBornPos(int(info.y), int(info.x), PXDirection(int(info.z)));
    player->DoAppear();
    return player;
}

Ref<XwOtherPlayerController> Mgr::CreateTeamMeberEntity(const Ref<XwPlayerControllerBase>& captain, PlayerId playerId) {
    const Ref<XwOtherPlayerController> player = MakePlayer(playerId);
    if (!player || !captain) return player;
    player->InitPos(captain->GetLastRow(), captain->GetLastCol(), captain->GetCurrDirection());
    player->SetTeamState(true, false, captain);
    return player;
}

Ref<XwStatueController> Mgr::CreateStatueEntity(const StatueInfo& info) {
    const Ref<Object> object = Make("Prefabs/Player/StatueEntity");
    if (!object) return {};
    const Ref<XwStatueController> statue = object->Get<XwStatueController>();
    statue->Init(info);
    return statue;
}

// ---- Enemies on the map

static Ref<XwEnemyController> MakeEnemy(const Enemy& enemy, int style) {
    const Ref<Object> object = Make("Prefabs/Player/CommonEntity");
    if (!object) return {};
    object->SetPosition({enemy.x, enemy.y, enemy.z});
    const Ref<XwEnemyController> controller = object->Add<XwEnemyController>();
    controller->Init(enemy, style);
    return controller;
}
Ref<XwEnemyController> Mgr::CreateEnemyEntity(const Enemy& enemy) { return MakeEnemy(enemy, 1); }
Ref<XwEnemyController> Mgr::CreateGuildWarEnemyEntity(const Enemy& enemy) { return MakeEnemy(enemy, 2); }

// ---- NPCs

// Adds the area in which the player can talk to an NPC: around them, or the two tiles in front of them.
static void AddTalkZone(Object& person, const XwLocalNpc& npc, int facing) {
    constexpr float MIDDLE = 1.35f, LENGTH = 1.7f, THIN = 0.01f;
    Object& zone = Object::Create("NpcInteration", &person);
    zone.SetTag(NpcInteractionTag);
    zone.SetLayer(Layer_Default);  // so that taps hit the NPC instead
    KitArea& area = zone.Add<KitArea>();
    if (npc.m_interactionType == 0) return area.SetRadius(0.6f);
    const TilePos ahead = Map::GetNextRowColByDirection(0, 0, PXDirection(facing));
    area.SetBox({float(ahead.col) * MIDDLE, float(-ahead.row) * MIDDLE},
                ahead.col ? Vec3(LENGTH, THIN) : Vec3(THIN, LENGTH));
}

// Adds the line that the player must not cross. It is thin, so that the player is stopped on their tile.
static Ref<KitArea> MakeBlockTrigger(const PixelMapObjectInfo& place, int npcId, const Ref<Object>& parent) {
    constexpr float THIN = 0.1f;
    Object& trigger = Object::Create("", parent);
    trigger.SetId(npcId);
    trigger.SetName("Block");  // only the NPC itself is named after its id
    trigger.SetTag(NpcEvent);
    trigger.SetLocalPosition(Map::GetObjectPosition(place, false));
    KitArea& area = trigger.Add<KitArea>();
    if (std::nearbyint(place.m_width) == std::nearbyint(place.m_height)) area.SetBox({}, {THIN, THIN});
    else if (place.m_width >= place.m_height) area.SetBox({}, {place.m_width, THIN});
    else area.SetBox({}, {THIN, place.m_height});
    return &area;
}

Ref<XwNpcControllerBase> Mgr::CreateNpcEntity(const PixelMapNpcInfo& place, const Ref<Object>& parent,
                                              const NpcTasks& tasks) {
    const int npcId = place.m_npcInfo ? place.m_npcInfo->m_id : 0;
    const auto npc = XwSceneDataMgr::GetNpcInfo(npcId);
    if (!npc) Log::Error(Format("[{0}]创建npc,XwLocalNpc为空,npc.m_npcId:{1}", Time::FrameCount(), npcId));
    const Ref<Object> object = npc ? Make("Prefabs/Player/CommonEntity", parent) : Ref<Object>();
    if (!object) return {};
    object->SetId(npcId);
    object->SetLocalPosition(Map::GetObjectPosition(*place.m_npcInfo, true));
    XwCommon::ChangedAllChildrenLayer(object, Layer_Npc, NpcTag);
    AddTalkZone(*object, *npc, place.m_npcInfo->m_value);
    if (!place.m_blockColliderInfo) {
        XwNormalNpcController& person = object->Add<XwNormalNpcController>();
        person.Init(*npc, tasks, place);
        return &person;
    }
    XwBlockNpcController& person = XwBlockNpcController::AddTo(*object, npc->m_type);
    person.Init(*npc, tasks, place);
    person.SetBlockTrigger(MakeBlockTrigger(*place.m_blockColliderInfo, npcId, parent));
    return &person;
}

Ref<XwNpcControllerBase> Mgr::CreateRoleEntity(const PixelMapNpcInfo& place, const Ref<Object>& parent,
                                               const std::string& modelName) {
    const auto npc = place.m_npcInfo ? XwSceneDataMgr::GetNpcInfo(place.m_npcInfo->m_id) : nullptr;
    const Ref<Object> object = npc ? Make("Prefabs/Player/CommonEntity", parent) : Ref<Object>();
    if (!object) return {};
    object->SetId(npc->m_id);
    object->SetLocalPosition({place.m_npcInfo->m_x, place.m_npcInfo->m_y});
    XwNpcControllerBase& role = object->Add<XwNpcControllerBase>();
    role.Init(*npc, {}, place);
    role.CreateAvatar(modelName, XwCharacterControllerBase::ResFrameType::E_3_FPS);
    return &role;
}

// ---- Creatures that just stand there

Ref<Object> Mgr::CreateBattlePetEntity(SpeciesId petId, int row, int col) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(petId);
    const Ref<Object> object = species ? Make("Prefabs/Player/CommonEntity") : Ref<Object>();
    if (!object) {
        XwCommon::DebugForEditor("预制没有找到。。。。");
        return {};
    }
    using Figure = XwCharacterControllerBase;
    object->Add<Figure>().InitData(row, col, PXDirection::E_DOWN, species->m_modelName + "_follow",
                                   Figure::ResFrameType::E_4_FPS);
    return object;
}

Ref<Object> Mgr::CreateHomelandPetEntity(SpeciesId petId, Vec3 position) {
    const TilePos tile = Map::GetTileRowCol(position);
    const Ref<Object> object = CreateBattlePetEntity(petId, tile.row, tile.col);
    if (object) Map::Instance->SetMapGridState(tile.row, tile.col, Map::WalkableType::E_UNWALKABLE);
    return object;
}

Ref<Object> Mgr::CreateHomelandBossEntity(SpeciesId petId, int row, int col) {
    const Ref<Object> object = CreateBattlePetEntity(petId, row, col);
    if (!object) return {};
    object->SetTag(HomelandBoss);
    object->Get<KitArea>()->SetBox({}, {2, 2, 1});  // can be reached from all sides
    Map::Instance->SetMapGridState(row, col, Map::WalkableType::E_UNWALKABLE);
    return object;
}
