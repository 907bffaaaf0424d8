#include "PetHomeTrainCabinWindow.h"

#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "ResourceMgr.h"
#include "WindowKit.h"
#include "XwCardTicks.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwServerTime.h"
#include "XwUICharacterBaseSlot.h"

XW_COMPONENT(PetHomeItemSlot)
XW_COMPONENT(PetHomeTrainCabinWindow)

using Self = PetHomeTrainCabinWindow;
using Home = PetHomeLandSysMgr;
using Mgr = XwCharacterDataMgr;

void PetHomeItemSlot::ReceptionData(int seatId, const FosterInfo* foster) {
    m_ID = seatId;
    const CardPtr card = foster ? Mgr::GetPbCard(foster->cardId) : nullptr;
    m_Card = card ? card->id : CreatureId();
    SetActive(m_ItemBtn, !foster);
    SetActive(m_free, foster && !card);
    SetActive(slot, card != nullptr);
    if (card) slot->Create(card);
}

// ---- The cushions

void Self::CreatWindow() { ResourceMgr::CreateUiPrefab("PetHomeTrainCabinWindow"); }
void Self::CancelListen() {
    Destroy(GetObject());
    HttpMgr::HttpHomaLandWaitRequest(GetAllTrainingListInfoCS{});
}

void Self::Created() {
    OnReply(&Self::OnChanged<UnLockTrainingSeatSC>);
    OnReply(&Self::OnChanged<TrainingCardFosterSC>);
    OnReply(&Self::OnChanged<TrainingRefresh>);
    OnReply(&Self::OnAll);
    OnAll({.infos = {Home::m_TrainingInfoData.begin(), Home::m_TrainingInfoData.end()}});
    constexpr float REFRESH_INTERVAL = 60;
    InvokeReal(&Self::Ask, 0, REFRESH_INTERVAL);  // updates the experience gained
    InvokeReal(&Self::ElfCenterRuning1, 1, 1);
}

void Self::Ask() { HttpMgr::HttpHomaLandNoWaitRequest(GetAllTrainingListInfoCS{}); }
void Self::OnAll(const GetAllTrainingListInfoSC& all) {
    const auto room = FindRow(all.infos, [](const TrainingInfo& info) {
        return info.areaId == Home::m_homeLandAreaId && info.houseId == Home::m_homeLandHouseId;
    });
    if (room) TrainingInfoData = *room;
    Refresh();
}
void Self::SetData(const TrainingInfo& info) {
    if (info.houseId != Home::m_homeLandHouseId || info.areaId != Home::m_homeLandAreaId) return;
    TrainingInfoData = info;
    const auto known = std::ranges::find(Home::m_TrainingInfoData, info.id, &TrainingInfo::id);
    if (known != Home::m_TrainingInfoData.end()) *known = info;
    Refresh();
}

RowPtr<FosterInfo> Self::GetFoster(CreatureId cardId) const {
    return cardId ? FindRow(TrainingInfoData.fosterInfos, &FosterInfo::cardId, cardId) : nullptr;
}

void Self::Refresh() {
    m_LeftGrid->Fill<PetHomeItemSlot>(
        "HomeLand/Seat", PetHomeLandDataMgr::m_data->m_TrainingRoomList,
        [this](PetHomeItemSlot& seat, const HomeLandTrainingRoom& room) {
            seat.ReceptionData(room.m_trainingRoomId,
                               FindRow(TrainingInfoData.fosterInfos, &FosterInfo::seatId, room.m_trainingRoomId));
            if (const auto face = seat.GetObject().GetBelow<XwUICharacterBaseSlot>())
                face->m_OnClickCallback = Callback<const CardPtr&, XwUICharacterBaseSlot&>(
                    this, [this](const CardPtr& card, auto&) { OnClikfoster(card->id); });
        });
    CreatureId shown = GetFoster(M_Stroke) ? M_Stroke : CreatureId();
    for (const FosterInfo& foster : TrainingInfoData.fosterInfos)
        if (!shown) shown = foster.cardId;
    OnClikfoster(shown);
}

void Self::OnClickSelect(Object& seat) {
    const PetHomeItemSlot& cushion = *seat.GetAbove<PetHomeItemSlot>();
    if (cushion.GetCard()) OnClikfoster(cushion.GetCard());
    else if (FindRow(TrainingInfoData.fosterInfos, &FosterInfo::seatId, cushion.GetSeatId())) OnClickLeftBtn();
}

// ---- Progress of a creature

void Self::OnClikfoster(CreatureId cardId) {
    M_Stroke = cardId;
    const CardPtr card = Mgr::GetPbCard(cardId);
    const auto foster = GetFoster(cardId);
    SetActive(m_details, card && foster);
    if (!card || !foster) return;
    m_BgShading->Create(card);
    m_BeforeLV->SetText(Text("LEVEL", card->level));
    m_AfterLV->SetText(Text("LEVEL", card->level + int(Mgr::NewLevelUp(*card, foster->currExp))));
    Card after = *card;
    Mgr::LevelUp(after, foster->currExp);
    // Creatures can't exceed the player's level. Experience beyond that is lost when the creature leaves the cushion.
    const bool isFull = after.level < Mgr::CST_MAX_LV && Mgr::LevelUp(after, 1) <= 0;
    const char* gain = isFull ? "HOMELAND_HOUSE_WAITS" : "HOMELAND_HOUSE_EXPERIENCE";
    m_ToObtain->SetText(card->level >= Mgr::CST_MAX_LV ? Text("LEVEL_TOP") : Text(gain, foster->currExp));
    ElfCenterRuning1();
}
void Self::ElfCenterRuning1() {
    const auto foster = GetFoster(M_Stroke);
    if (!foster) return;
    const int64_t seconds = std::max<int64_t>(0, XwServerTime::GetSecondsSince(foster->startTime));
    m_Time->SetText(Text("HOMELAND_HOUSE_TIME", seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60));
}

// ---- Buying a cushion

void Self::OnClickTtemBtn(Object& button) {
    const int seatId = button.GetAbove<PetHomeItemSlot>()->GetSeatId();
    const auto room = PetHomeLandDataMgr::GetLandRoomId(seatId);
    if (!room || !TrainingInfoData.houseId) return;
    XwMoney::AskForDiamond(
        room->m_unlockItemNum,
        Text("HOMELAND_WORKSHOP_CLEAR", room->m_unlockItemNum, XwItemDataMgr::GetItemName(room->m_unlockItemId)),
        Callback<>(this, [this, seatId] {
            HttpMgr::HttpHomaLandWaitRequest(UnLockTrainingSeatCS{.id = TrainingInfoData.id, .seatId = seatId});
        }));
}

// ---- Selecting creatures

void Self::OnClickLeftBtn() {
    SetActive(m_TrainCabin, false);
    SetActive(m_EnterGame, true);
    std::vector<CreatureId> seated;
    for (const FosterInfo& foster : TrainingInfoData.fosterInfos)
        if (foster.cardId) seated.push_back(foster.cardId);
    m_ticks->m_most = int(TrainingInfoData.fosterInfos.size());
    m_ticks->getMark = nullptr;
    m_ticks->SetTicked(seated);
    // Creatures that train in another house aren't listed.
    m_ticks->Show([here = std::move(seated), all = Home::GetTrainingCards()](const Card& card) {
        return std::ranges::count(here, card.id) || !std::ranges::count(all, card.id);
    });
}

// Creatures that stay keep their cushion; new ones get the free cushions.
void Self::OnclickEnterGame() {
    SetActive(m_TrainCabin, true);
    SetActive(m_EnterGame, false);
    if (!TrainingInfoData.houseId) return;
    std::vector<CreatureId> coming = m_ticks->GetTicked();
    TrainingCardFosterCS request{.id = TrainingInfoData.id};
    for (const FosterInfo& foster : TrainingInfoData.fosterInfos)
        request.saleState.push_back(
            {.seatId = foster.seatId, .cardId = std::erase(coming, foster.cardId) ? foster.cardId : CreatureId()});
    for (SeatCard& seat : request.saleState) {
        if (seat.cardId || coming.empty()) continue;
        seat.cardId = coming.front();
        coming.erase(coming.begin());
    }
    HttpMgr::HttpHomaLandWaitRequest(request);
}
