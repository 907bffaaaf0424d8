#include "PetHomeLandFarmWindow.h"

#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "ResourceMgr.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwServerTime.h"
#include "drop_tables.h"
#include "home_land_tables.h"

XW_COMPONENT(PetHomeLandFarmLandArea)
XW_COMPONENT(PetHomeLandFarmWindow)

using Self = PetHomeLandFarmWindow;
using Field = PetHomeLandFarmLandArea;
using Data = PetHomeLandDataMgr;

namespace {

// Values of Farm::operateState: what the player can do, or has done, in a neighbour's field.
enum FieldAction { NOTHING = 0, MAY_WATER = 5, WATERED, MAY_STEAL, STOLEN };

// Returns the item that the plant yields, null if there is none.
RowPtr<XwLocalItemDrop::DropInfo> GetHarvest(RowPtr<HomeLandPlant> plant) {
    const auto drop = plant ? XwItemDataMgr::GetDropInfo(plant->m_dropId) : nullptr;
    return drop && !drop->m_dropInfoList.empty() ? &drop->m_dropInfoList[0] : nullptr;
}
void ShowPrice(const Ref<KitSprite>& icon, const Ref<KitLabel>& label, int itemId, int count) {
    XwCommon::ShowItem(icon, itemId);
    XwCommon::ShowPrice(label, count, XwItemDataMgr::GetBackpackItemAmount(itemId));
}

}  // namespace

// ---- A field

void Field::Show(const HomeLandFarm& land, const Farm& farm) {
    m_land = &land;
    m_farm = farm;
    m_ripeAt = XwServerTime::GetServerTime() + XwServerTime::ToMs(farm.endTime);
    m_landIndexName->SetText(land.m_landName);
    GetObject().SetId(farm.farmId);
    Reresh();
    CancelInvoke(&Field::ShowLeftTime);
    if (farm.farmState == E_Status_Growing) InvokeReal(&Field::ShowLeftTime, 1, 1);
}

void Field::Reresh() {
    constexpr const char* ACTIONS[] = {"", "HOMELAND_ONEKEY_PLANT", "HOMELAND_ONEKEY_STOPPLANT",
                                       "HOMELAND_ONEKEY_GAINPLANT", "HOMELAND_ONEKEY_EXPAND"};
    const int state = std::clamp(m_farm.farmState, int(E_Status_Empty), int(E_Status_Lock));
    const auto status = Data::GetLandStatusInfoById(m_farm.farmState);
    const auto plant = Data::GetFarmPlantInfoById(m_farm.plantId);
    const bool hasPlant = plant && (state == E_Status_Growing || state == E_Status_Mature);
    m_landPlantSpt->SetSpriteName("field_" + std::to_string(status ? status->m_statusIcon : state));
    m_landPlantName->SetText(hasPlant ? plant->m_plantName : status ? status->m_statusName : Text("NONE"));
    m_button->GetBelow<KitLabel>()->SetText(Text(ACTIONS[state]));
    m_button->Get<KitSprite>()->SetSpriteName(state == E_Status_Growing ? "btn_red" : "btn_green");
    const auto harvest = hasPlant ? GetHarvest(plant) : nullptr;
    const bool hasPrice = harvest || state == E_Status_Lock;
    SetActive(m_resourceIcon, hasPrice);
    SetActive(m_resourceValue, hasPrice);
    if (harvest) {
        XwCommon::ShowItem(m_resourceIcon, harvest->m_itemId);
        XwCommon::ShowPrice(m_resourceValue, harvest->m_amount, harvest->m_amount);
    } else if (hasPrice) {
        ShowPrice(m_resourceIcon, m_resourceValue, m_land->m_landUnlockItemId, m_land->m_landUnlockItemNumber);
    }
    SetActive(m_leftTimeLbl, state == E_Status_Growing);
    if (state == E_Status_Growing) ShowLeftTime();
}

// Called every second. The plant ripens here without a message from the server, which comes to the same result.
void Field::ShowLeftTime() {
    const int64_t left = (m_ripeAt - XwServerTime::GetServerTime() + 999) / 1000;
    if (left < 1 && m_farm.farmState == E_Status_Growing) {
        m_farm.farmState = E_Status_Mature;
        m_farm.endTime = 0;
        Data::UpdateFarmInfo(m_farm);
        CancelInvoke(&Field::ShowLeftTime);
        return Reresh();
    }
    const int64_t minutes = (left + 59) / 60;
    m_leftTimeLbl->SetText(Text("HOMELAND_PLANT_LEFTTIME", minutes / 60, minutes % 60));
}

// ---- The window

void Self::CreateWindow(const rec::List<Farm>& farms) {
    const bool isMine = Data::CurrentHouseIsMine();
    const bool isAnyOpen = std::ranges::any_of(
        farms, [](const Farm& farm) { return farm.operateState >= MAY_WATER && farm.operateState <= STOLEN; });
    if (farms.empty()) return XwPopupWindow::ShowPopupWindow(Text("HOMELAND_HOUSENOT_SELL"));
    if (!isMine && !isAnyOpen) return XwPopupWindow::ShowPopupWindow(Text("HOMELAND_PLANT_FRAME_CANT_OPERATE"));
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("HomeLandFarmWindow");
    if (!made) return;
    const auto window = made->Get<Self>();
    if (isMine) window->ShowLandCheckWindow();
    else window->ShowWateringWindow();
}
void Self::CloseWin() { Destroy(GetObject()); }
void Self::RuleBtnClick() { XwTeamRuleWin::CreateWin("HOMELAND_FARM_RULE"); }

void Self::Created() {
    OnReply(&Self::OnPlanted);
    OnReply(&Self::OnChanged<ExpandSC>);
    OnReply(&Self::OnChanged<StopPlantSC>);
    OnReply(&Self::OnChanged<GainAwardSC>);
    OnReply(&Self::OnPlantOpen);
    OnReply(&Self::OnChanged<WateringSC>);
    OnReply(&Self::OnChanged<StealVegSC>);
    OnReply(&Self::OnTimes, QUIET);
    OnNextDay(&Self::AskTimes);  // watering and stealing are limited per day
    OnReply(&Self::ShowPlantInfo);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::UpdatePrices);
    InvokeReal(&Self::AdvanceGrowth, 1, 1);
}

template <class Request>
Request Self::At(int farmId) const {
    return {.areaId = PetHomeLandSysMgr::m_homeLandAreaId,
            .houseId = PetHomeLandSysMgr::m_homeLandHouseId,
            .farmId = farmId};
}

// ---- The player's own fields

void Self::ShowLandCheckWindow() {
    SetActive(m_waterLeftTimesLbl, false);
    std::vector<std::pair<const HomeLandFarm*, const Farm*>> fields;
    for (const HomeLandFarm& land : Data::m_data->m_FarmLandList)
        if (const Farm* farm = FindRow(Data::m_houseFarmInfo, &Farm::farmId, land.m_landId))
            fields.emplace_back(&land, farm);
    m_landGrid->Fill<Field>("HomeLand/Field", fields,
                            [](Field& row, const auto& field) { row.Show(*field.first, *field.second); });
    ReturnBtnClick();
}

void Self::HandleBtnClick(Object& button) {
    const Farm farm = button.GetAbove<Field>()->GetFarm();
    const auto land = FindRow(Data::m_data->m_FarmLandList, &HomeLandFarm::m_landId, farm.farmId);
    switch (farm.farmState) {
        case Field::E_Status_Empty:
            m_currLandId = farm.farmId;
            if (!m_plants.empty()) return ShowPlants();
            return HttpMgr::HttpHomaLandWaitRequest(GetPlantInfoCS{.areaId = PetHomeLandSysMgr::m_homeLandAreaId,
                                                                   .houseId = PetHomeLandSysMgr::m_homeLandHouseId});
        case Field::E_Status_Growing:
            return XwCommon::Ask(Text("HOMELAND_PLANT_STOPPLANT_TIPS"), Callback<>(this, [this, id = farm.farmId] {
                                     HttpMgr::HttpHomaLandWaitRequest(At<StopPlantCS>(id));
                                 }));
        case Field::E_Status_Mature: return HttpMgr::HttpHomaLandWaitRequest(At<GainAwardCS>(farm.farmId));
        default:
            if (!land) return;
            XwMoney::AskFor(
                land->m_landUnlockItemId, land->m_landUnlockItemNumber,
                Text("HOMELAND_PLANT_EXPAND_TIPS", XwItemDataMgr::GetItemName(land->m_landUnlockItemId),
                     land->m_landUnlockItemNumber),
                Callback<>(this, [this, id = farm.farmId] { HttpMgr::HttpHomaLandWaitRequest(At<ExpandCS>(id)); }));
    }
}

void Self::OnFarm(const Farm& farm) {
    const Farm* before = FindRow(Data::m_houseFarmInfo, &Farm::farmId, farm.farmId);
    // Done by this player. Otherwise the field's owner has changed something.
    const bool isDone = before && before->operateState != farm.operateState;
    Data::UpdateFarmInfo(farm);
    if (!Data::CurrentHouseIsMine()) {
        if (isDone && farm.operateState == WATERED) XwPopupWindow::ShowPopupWindow(Text("HOMELAND_WATER_SUCCESS"));
        if (isDone && farm.operateState == STOLEN) XwPopupWindow::ShowPopupWindow(Text("HOMELAND_STEAL_SUCCESS"));
        return ShowWateringWindow();
    }
    const auto land = FindRow(Data::m_data->m_FarmLandList, &HomeLandFarm::m_landId, farm.farmId);
    for (const auto& field : m_landGrid->GetObject().GetOfChildren<Field>(true))
        if (land && field->GetFarmId() == farm.farmId) field->Show(*land, farm);
}

// ---- Choosing a plant

void Self::ShowPlantInfo(const GetPlantInfoSC& reply) {
    if (m_plants.empty()) m_plants = reply.plant;
    ShowPlants();
}
void Self::ShowPlants() {
    SetActive(m_landGrid, false);
    SetActive(m_plantList, true);
    SetActive(m_returnBtn, true);
    std::vector<const HomeLandPlant*> known = FindRows(
        Data::m_data->m_FarmPlantList,
        [this](const HomeLandPlant& plant) { return FindRow(m_plants, &Plant::plantId, plant.m_plantId) != nullptr; });
    m_plantGrid->Fill<Object>("HomeLand/Plant", known, [this](Object& row, const HomeLandPlant* plant) {
        const auto label = [&](const char* name) { return row.Find(name)->Get<KitLabel>(); };
        const bool isOpen = IsUnlocked(plant->m_plantId);
        row.SetId(plant->m_plantId);
        XwCommon::ShowItem(row.Find("Picture")->Get<KitSprite>(), plant->m_plantIconId);
        label("Name")->SetText(plant->m_plantName);
        label("Time")->SetText(Text("HOMELAND_PLANT_RIPENS_IN", plant->m_needTime / 60, plant->m_needTime % 60));
        const auto harvest = GetHarvest(plant);
        label("Harvest")->SetText(harvest ? Text("HOMELAND_HARVEST", harvest->m_amount) : "");
        row.Find("Button")->GetBelow<KitLabel>()->SetText(Text(isOpen ? "HOMELAND_CHOOSE" : "HOMELAND_UNLOCK"));
        ShowPrice(row.Find("PriceIcon")->Get<KitSprite>(), label("Price"),
                  isOpen ? plant->m_plantPriceId : plant->m_plantUnlockId,
                  isOpen ? plant->m_plantPriceNumber : plant->m_plantUnlockNumber);
    });
}

void Self::UpdatePrices() {
    if (m_plantList->GetObject().IsActive()) ShowPlants();
}

bool Self::IsUnlocked(int plantId) const { return FindRow(m_plants, &Plant::plantId, plantId)->state == 1; }
void Self::OnPlant(int plantId) {
    const auto plant = Data::GetFarmPlantInfoById(plantId);
    if (!plant) return;
    const bool isOpen = IsUnlocked(plant->m_plantId);
    const int money = isOpen ? plant->m_plantPriceId : plant->m_plantUnlockId,
              price = isOpen ? plant->m_plantPriceNumber : plant->m_plantUnlockNumber;
    XwMoney::AskFor(
        money, price,
        Text(isOpen ? "HOMELAND_PLANT_BEGIN_PLANT_TIPS" : "HOMELAND_PLANT_UNLOCK_TIPS",
             XwItemDataMgr::GetItemName(money), price),
        Callback<>(this, [this, isOpen, id = plant->m_plantId] {
            if (isOpen) {
                auto request = At<BeginPlantCS>(m_currLandId);
                request.plantId = id;
                HttpMgr::HttpHomaLandWaitRequest(request);
            } else {
                HttpMgr::HttpHomaLandWaitRequest(UnlockPlantCS{.areaId = PetHomeLandSysMgr::m_homeLandAreaId,
                                                               .houseId = PetHomeLandSysMgr::m_homeLandHouseId,
                                                               .plantId = id});
            }
        }));
}
void Self::OnPlanted(const BeginPlantSC& reply) {
    ReturnBtnClick();
    OnChanged(reply);
}
void Self::OnPlantOpen(const UnlockPlantSC& reply) {
    if (!reply.plant) return;
    for (Plant& plant : m_plants)
        if (plant.plantId == reply.plant->plantId) plant.state = reply.plant->state;
    ShowPlants();
}
void Self::ReturnBtnClick() {
    SetActive(m_landGrid, true);
    SetActive(m_plantList, false);
    SetActive(m_returnBtn, false);
}

// ---- Fields of neighbours

void Self::AskTimes() { HttpMgr::HttpHomaLandNoWaitRequest(FarmOperateInfoCS{}); }
void Self::ShowWateringWindow() {
    ReturnBtnClick();
    SetActive(m_waterLeftTimesLbl, true);
    AskTimes();
    std::vector<const Farm*> farms =
        FindRows(Data::m_houseFarmInfo, [](const Farm& farm) { return farm.operateState != NOTHING; });
    m_landGrid->Fill<Object>("HomeLand/NeighbourField", farms, [](Object& row, const Farm* farm) {
        const auto plant = Data::GetFarmPlantInfoById(farm->plantId);
        const int state = farm->operateState;
        const bool isGrowing = state == MAY_WATER || state == WATERED, isDone = state == WATERED || state == STOLEN;
        row.SetId(farm->farmId);
        if (plant) XwCommon::ShowItem(row.Find("Picture")->Get<KitSprite>(), plant->m_plantIconId);
        row.Find("Name")->Get<KitLabel>()->SetText(plant ? plant->m_plantName : "");
        row.Find("State")->Get<KitLabel>()->SetText(
            Text(isGrowing ? "HOMELAND_WATER_PLANT_GROW" : "HOMELAND_WATER_PLANT_MATURE"));
        const Ref<Object> button = row.Find("Button");
        const char* toDo = isGrowing ? "HOMELAND_WATER_CAN_WATER" : "HOMELAND_WATER_CAN_STEAL";
        const char* done = isGrowing ? "HOMELAND_WATER_HAD_WATER" : "HOMELAND_WATER_HAD_WTEAL";
        button->GetBelow<KitLabel>()->SetText(Text(isDone ? done : toDo));
        KitButton::SetUIButtonUsable(button, !isDone);
    });
}
// Called every second. Plants that have ripened can no longer be watered, but stolen from.
void Self::AdvanceGrowth() {
    if (Data::CurrentHouseIsMine()) return;  // some servers send what a guest may do to the owner, too
    bool isRipe = false;
    for (Farm& farm : Data::m_houseFarmInfo)
        if (farm.operateState != NOTHING && farm.farmState == Field::E_Status_Growing && --farm.endTime < 1) {
            farm.farmState = Field::E_Status_Mature;
            farm.operateState = MAY_STEAL;
            isRipe = true;
        }
    if (isRipe) ShowWateringWindow();
}
void Self::OnTimes(const FarmOperateInfoSC& reply) {
    m_waterLeftTimesLbl->SetText(Text("HOMELAND_WATER_LEFT_TIMES", reply.operateNum));
}
void Self::OnNeighbour(int farmId) {
    const Farm* farm = FindRow(Data::m_houseFarmInfo, &Farm::farmId, farmId);
    if (farm && farm->operateState == MAY_WATER) HttpMgr::HttpHomaLandWaitRequest(At<WateringCS>(farmId));
    if (farm && farm->operateState == MAY_STEAL) HttpMgr::HttpHomaLandWaitRequest(At<StealVegCS>(farmId));
}
