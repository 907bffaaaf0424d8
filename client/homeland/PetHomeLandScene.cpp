#include "PetHomeLandScene.h"

#include "HttpMgr.h"
#include "KitArea.h"
#include "KitQuad.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandFarmWindow.h"
#include "PetHomeLandSelectUI.h"
#include "PetHomeLandSysMgr.h"
#include "PetHomeLandWorkShop.h"
#include "PetHomeTender.h"
#include "PetHomeTrainCabinWindow.h"
#include "PetHomeWishingPool.h"
#include "PixelSceneDataMgr.h"
#include "PixelSceneMgr.h"
#include "SaleState.h"
#include "Template.h"
#include "Texts.h"
#include "XwCharacterControllerMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTagLayer.h"
#include "home_land_boss.h"
#include "home_land_decoration.h"
#include "home_land_training.h"
#include "home_land_workshop.h"

XW_COMPONENT(PetHomeLandScene)

using Self = PetHomeLandScene;
using Data = PetHomeLandDataMgr;
using Map = PixelSceneDataMgr;

namespace {

constexpr float PIXELS_PER_TILE = 16;
constexpr float RED_DOT_SIZE = 0.6f;  // in tiles
constexpr int ABOVE_THE_WORLD = 0;    // order number of what night doesn't darken
constexpr Vec3 WORKSHOP_SEATS[] = {{42.5f, -8}, {49.5f, -8}, {42.5f, -10}, {49.5f, -10}},
               TRAINING_SEATS[] = {{42.5f, -15.5f}, {49.5f, -15.5f}, {42.5f, -17.5f},
                                   {49.5f, -17.5f}, {42.5f, -19.5f}, {49.5f, -19.5f}};

// Adds an area that players can walk into or tap. It extends half a tile beyond the object, because most objects block
// the way, and players can only stand beside them.
Object& AddPlace(const Ref<Object>& map, const PixelMapObjectInfo& info, int id, const char* tag) {
    Object& place = Object::Create("", map);
    place.SetId(id);
    place.SetTag(tag);
    place.SetLayer(XwTagLayer::Layer_PickUpItem);
    place.SetLocalPosition({info.m_x, info.m_y});
    place.Add<KitArea>().SetBox({}, {info.m_width + 1, info.m_height + 1, 1});
    return place;
}
Ref<KitQuad> AddPicture(Object& place, int order, const char* name = "Picture") {
    Object& object = Object::Create(name, Ref<Object>(&place));
    KitQuad& picture = object.Add<KitQuad>();
    picture.SetOrder(order);
    return &picture;
}
// Loads a picture and aligns its lower edge with that of its object, which is `height` tiles high.
void Load(const Ref<KitQuad>& quad, const std::string& name, float height) {
    quad->Load("World/" + name);
    if (!quad->GetTexture()) return;
    const Size size = quad->GetTexture()->GetSize();
    quad->SetSize(Vec2{float(size.width), float(size.height)} * (1 / PIXELS_PER_TILE));
    quad->GetObject().SetLocalPosition({0, (float(size.height) / PIXELS_PER_TILE - height) / 2});
}
int OrderOfRow(int row) { return row * 10 + Map::CST_CHARACTER_ORDER_MIN; }

}  // namespace

void Self::Add() {
    const Ref<Object> map = PixelSceneMgr::Instance->GetMapGo();
    const auto data = Map::Instance->GetMapDataById(XwSceneDataMgr::Instance->m_CurrentSceneId);
    if (!map || !data || map->Get<Self>()) return;
    const auto& has = *data;
    if (has.m_homeLandHouseList.empty() && has.m_homeLandBillBoardList.empty() && has.m_homeLandFurniture.empty() &&
        has.m_homeLandFram.empty() && has.m_homeLandWorkShop.empty() && has.m_homelandBossList.empty())
        return;
    map->Add<Self>().m_data = data;
}

void Self::Created() {
    Messenger::AddListener(XwMacro::CAST_HOMELAND_AREA_UPDATE, this, &Self::ShowBoards);
    Messenger::AddListener(XwMacro::ON_CLICK_TARGET, this, &Self::OnClickTarget);
    // Houses may share a map. If the player goes directly from one to another on the same map, it isn't enabled again.
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &Self::Enabled);
    OnReply(&Self::OnField<BeginPlantSC>, QUIET);
    OnReply(&Self::OnField<ExpandSC>, QUIET);
    OnReply(&Self::OnField<StopPlantSC>, QUIET);
    OnReply(&Self::OnField<WateringSC>, QUIET);
    OnReply(&Self::OnField<GainAwardSC>, QUIET);
    OnReply(&Self::OnFields, QUIET);
    OnReply(&Self::OnFurniture, QUIET);
    OnReply(&Self::OnTraining, QUIET);
    OnReply(&Self::OnWorkshop, QUIET);
    OnReply(HomelandBossInfoSC::MESSAGE, &Self::ShowCreatures, QUIET);
    InvokeReal(&Self::Grow, 1, 1);
}

// The objects stay when the player leaves the map, but the creatures are added only while the player is there.
void Self::Started() {
    Build();
    m_isBuilt = true;
    Refresh();
}
void Self::Enabled() {
    if (m_isBuilt && GetObject().IsActive()) Refresh();
}
void Self::Disabled() {
    for (const Ref<Object>& creature : std::exchange(m_creatures, {})) {
        if (!creature) continue;
        // In m_data, since the player may already be on another map.
        const TilePos tile = Map::GetTileRowCol(creature->GetPosition());
        m_data->m_walkableInfoList[size_t(tile.row * m_data->m_maxCol + tile.col)].m_value =
            Map::WalkableType::E_GROUND_WALKABLE;
        Destroy(creature);
    }
}

void Self::Build() {
    const Ref<Object> map(&GetObject());
    for (const PixelMapObjectInfo& info : m_data->m_homeLandHouseList)
        AddPlace(map, info, info.m_value, XwTagLayer::HouseTag);
    for (const PixelMapObjectInfo& info : m_data->m_homeLandBillBoardList) {
        Object& board = AddPlace(map, info, info.m_value, XwTagLayer::BillBoard);
        m_boards.push_back(AddPicture(board, OrderOfRow(info.m_row)));
        Load(m_boards.back(), "billboard_unsell", 1);
    }
    for (const PixelMapObjectInfo& info : m_data->m_homeLandFurniture)
        m_furniture.push_back(
            AddPicture(AddPlace(map, info, int(m_furniture.size()), XwTagLayer::Furniture), OrderOfRow(info.m_row)));
    for (const PixelMapObjectInfo& info : m_data->m_homeLandFram) {
        Object& field = AddPlace(map, info, info.m_id, XwTagLayer::Farm);
        m_fields.push_back(AddPicture(field, Map::CST_SHADOW_RENDER_ORDER - 1));
        m_redDots.push_back(AddPicture(field, ABOVE_THE_WORLD, "RedPoint"));
        m_redDots.back()->Load("Common/red_dot");
        m_redDots.back()->SetSize({RED_DOT_SIZE, RED_DOT_SIZE});
        m_redDots.back()->GetObject().SetLocalPosition({info.m_width / 2, info.m_height / 2});
    }
    for (const PixelMapObjectInfo& info : m_data->m_homeLandWishingWell)
        AddPlace(map, info, info.m_id, XwTagLayer::WishingWell);
    for (const PixelMapObjectInfo& info : m_data->m_homeLandWorkShop)
        AddPlace(map, info, info.m_id, XwTagLayer::Workshop);
    for (const PixelMapObjectInfo& info : m_data->m_homeLandTrainingRoom)
        AddPlace(map, info, info.m_id, XwTagLayer::Trainingroom);
}
void Self::OnClickTarget(Object& clicked) {
    if (clicked.GetAbove<Self>() != this) return;
    const int area = PetHomeLandSysMgr::m_homeLandAreaId, house = PetHomeLandSysMgr::m_homeLandHouseId;
    const std::string& tag = clicked.GetTag();
    const int id = clicked.GetId();
    if (tag == XwTagLayer::HouseTag) {
        if (Data::GetHouseOwnerId(area, id)) XwPopupWindow::ShowPopupWindow(Text("HOMELAND_HOUSE_HAD_SELLED"));
        else PetHomeTender::CreatWindow(area, id);
    } else if (tag == XwTagLayer::Furniture) {
        PetHomeLandSelectUI::CreateAt(id);
    } else if (tag == XwTagLayer::Farm) {
        HttpMgr::HttpHomaLandWaitRequest(GetFarmInfoCS{.areaId = area, .houseId = house});
    } else if (tag == XwTagLayer::WishingWell) {
        PetHomeWishingPool::CreatWindow(area, house, id);
    } else if (tag == XwTagLayer::Trainingroom) {
        if (PetHomeLandSysMgr::m_myHousesInfo.empty()) XwPopupWindow::ShowPopupWindow(Text("HOMELAND_HTEME_NO"));
        else PetHomeTrainCabinWindow::CreatWindow();
    } else if (tag == XwTagLayer::Workshop) {
        PetHomeLandWorkShop::PetWorkShopCreat(area, house);
    }
}
void Self::Refresh() {
    ShowBoards();
    ShowFields();
    ShowFurniture();
    ShowCreatures();
}

// ---- Pictures

// Sold houses have no board.
void Self::ShowBoards() {
    using enum SaleState;
    const HomelandArea* area = Data::GetCurrHomeLandAreaInfo();
    if (!area || !m_isBuilt) return;
    for (size_t i = 0; i < m_boards.size(); ++i) {
        const PixelMapObjectInfo& info = m_data->m_homeLandBillBoardList[i];
        const auto house = FindRow(area->houses, &HomelandHouse::houseId, info.m_value);
        if (!house || house->saleState < NOT_YET || house->saleState > SOLD) continue;
        const bool isSold = house->saleState == SOLD;
        if (!isSold) Load(m_boards[i], house->saleState == FOR_SALE ? "billboard_selling" : "billboard_unsell", 1);
        m_boards[i]->GetObject().GetParent()->SetActive(!isSold);
        Map::Instance->SetMapGridState(info.m_row, info.m_col,
                                       isSold ? Map::WalkableType::E_GROUND_WALKABLE : Map::WalkableType::E_UNWALKABLE);
    }
}
void Self::ShowFields() {
    constexpr int UNUSED_FIELD = 4;
    const bool isMine = Data::CurrentHouseIsMine();
    for (size_t i = 0; i < m_fields.size(); ++i) {
        const PixelMapObjectInfo& info = m_data->m_homeLandFram[i];
        const Farm* farm = FindRow(Data::m_scene.farm, &Farm::farmId, info.m_id);
        const auto status = farm ? Data::GetLandStatusInfoById(farm->farmState) : nullptr;
        SetActive(m_redDots[i], isMine && farm && farm->farmState == PetHomeLandFarmLandArea::E_Status_Mature);
        if (farm && !status) continue;
        Load(m_fields[i], "field_" + std::to_string(status ? status->m_statusIcon : UNUSED_FIELD), info.m_height);
    }
}
// Called every second. Plants ripen here without a message from the server, which comes to the same result.
void Self::Grow() {
    using enum PetHomeLandFarmLandArea::PlantStatus;
    if (!m_isBuilt || !GetObject().IsActive()) return;
    bool isRipe = false;
    for (Farm& farm : Data::m_scene.farm)
        if (farm.farmState == E_Status_Growing && --farm.endTime < 1) {
            farm.farmState = E_Status_Mature;
            isRipe = true;
        }
    if (isRipe) ShowFields();
}
void Self::ShowFurniture() {
    for (size_t i = 0; i < m_furniture.size(); ++i) {
        const PixelMapObjectInfo& info = m_data->m_homeLandFurniture[i];
        const auto here = FindRow(Data::m_scene.me, [&](const Mecorate& piece) {
            return piece.type == info.m_id && piece.number == info.m_value;
        });
        auto piece = here ? Data::GetFurnitureDataById(here->id) : nullptr;
        for (const HomeFurnitureData* known : Data::GetFrunitureDataListByType(info.m_id))
            if (!piece && known->isDefault) piece = known;
        if (piece) Load(m_furniture[i], "piece_" + std::to_string(piece->furnitureIconId), info.m_height);
    }
}

// ---- Creatures: in the workshop, in training, and the boss

void Self::ShowCreatures() {
    using Mgr = XwCharacterControllerMgr;
    Disabled();
    if (!m_isBuilt || !GetObject().IsActive()) return;
    const auto add = [this](const Ref<Object>& creature) {
        if (creature) m_creatures.push_back(creature);
        return creature != nullptr;
    };
    if (!m_data->m_homeLandWorkShop.empty()) {
        const auto& workers = Data::m_scene.workShopSceneInfo;
        for (size_t i = 0; workers && i < workers->cardIds.size() && i < std::size(WORKSHOP_SEATS); ++i)
            if (XwCharacterDataMgr::GetLocalCharacter(workers->cardIds[i]))
                add(Mgr::CreateHomelandPetEntity(workers->cardIds[i], WORKSHOP_SEATS[i]));
        size_t place = 0;
        for (const CreatureId id : Data::m_scene.foster ? Data::m_scene.foster->cardId : rec::List<CreatureId>())
            if (const CardPtr card = XwCharacterDataMgr::GetPbCard(id); card && place < std::size(TRAINING_SEATS))
                place += add(Mgr::CreateHomelandPetEntity(card->cardId, TRAINING_SEATS[place]));
    }
    const auto boss = Data::GetBossLocalInfo(Data::m_homelandBossInfo.bossId);
    if (!boss || boss->m_mapObjectIdList.size() < 2 || boss->m_bossCardIdList.empty()) return;
    const auto* place = FindRow(m_data->m_homelandBossList, &PixelMapObjectInfo::m_id, boss->m_mapObjectIdList[1]);
    const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(boss->m_bossCardIdList[0]);
    if (place && enemy) add(Mgr::CreateHomelandBossEntity(enemy->m_petId, place->m_row, place->m_col));
}

// ---- Updates. m_scene was received when the player entered, and is kept up to date here.

void Self::OnFarm(const Farm& farm) {
    for (Farm& known : Data::m_scene.farm)
        if (known.farmId == farm.farmId) known = farm;
    ShowFields();
}
// The house may have a new owner since the player entered.
void Self::OnFields(const GetFarmInfoSC& fields) {
    Data::m_scene.farm = fields.farm;
    ShowFields();
}
void Self::OnFurniture(const SetDecorateSC& reply) {
    if (!reply.decorate) return;
    std::erase_if(Data::m_scene.me, [&](const Mecorate& piece) {
        return piece.type == reply.decorate->type && piece.number == reply.decorate->number;
    });
    Data::m_scene.me.push_back(*reply.decorate);
    ShowFurniture();
}
void Self::OnTraining(const TrainingCardFosterSC& reply) {
    if (!reply.info) return;
    Data::m_scene.foster.make().cardId.clear();
    for (const FosterInfo& seat : reply.info->fosterInfos)
        if (seat.cardId) Data::m_scene.foster->cardId.push_back(seat.cardId);
    ShowCreatures();
}
void Self::OnWorkshop(const WorkShopSceneSC& reply) {
    Data::m_scene.workShopSceneInfo = reply.info;
    ShowCreatures();
}
