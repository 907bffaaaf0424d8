#include "PetHomeLandSelectUI.h"

#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "PixelSceneDataMgr.h"
#include "ResourceMgr.h"
#include "WindowKit.h"
#include "XwGainAndComposeWindow.h"
#include "XwPlayer.h"
#include "home_land_tables.h"
#include "named_currencies.h"

XW_COMPONENT(PetHomeLandSelectUI)

using Self = PetHomeLandSelectUI;
using Home = PetHomeLandSysMgr;

void Self::Create(int index, int type) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("HomeSelectWindow");
    if (!made) return;
    const auto window = made->Get<Self>();
    window->m_index = index;
    window->m_type = type;
    window->ShowPieces();
    HttpMgr::HttpHomaLandWaitRequest(GetAllDecorateCS{
        .type = type, .houseId = Home::m_homeLandHouseId, .num = index, .areaId = Home::m_homeLandAreaId});
}
void Self::CreateAt(int place) {
    const auto& info = PixelSceneDataMgr::Instance->GetCurrMapContext()->m_homeLandFurniture.at(size_t(place));
    Create(info.m_value, info.m_id);
}
void Self::CloseWindow() { Destroy(GetObject()); }

void Self::Created() {
    OnReply(&Self::SetStata);
    OnReply(&Self::OnChosen);
    OnReply(UnlockDecorateSC::MESSAGE, &Self::OnBought);
}

void Self::ShowPieces() {
    const auto pieces = PetHomeLandDataMgr::GetFrunitureDataListByType(m_type);
    m_grid->Fill<Object>("HomeLand/Piece", pieces, [this](Object& row, const HomeFurnitureData* piece) {
        const auto label = [&](const char* name) { return row.Find(name)->Get<KitLabel>(); };
        // Some servers only list pieces that were bought.
        const bool isOwned = piece->isDefault == 1 || std::ranges::count(m_owned, piece->furnitureId);
        const bool isHere = piece->furnitureId == m_chosen;
        row.SetId(piece->furnitureId);
        row.Find("Picture")->Get<KitSprite>()->SetSpriteName("piece_" + std::to_string(piece->furnitureIconId));
        label("Name")->SetText(piece->furnitureName);
        label("Description")->SetText(piece->furnitureDescripe);
        label("Style")->SetText(
            Text("HOMELAND_PIECE_STYLE", piece->classicalType, piece->fashionType, piece->simpleType));
        label("State")->SetText(Text(isHere    ? "HOMELAND_PIECE_HERE"
                                     : isOwned ? "HOMELAND_PIECE_OWNED"
                                               : "HOMELAND_PIECE_NOT_OWNED"));
        SetActive(row.Find("Choose"), isOwned && !isHere);
        SetActive(row.Find("Buy"), !isOwned);
        XwCommon::ShowPrice(row.Find("Buy/Price")->Get<KitLabel>(), piece->unlockItemNum,
                            XwPlayer::Instance->m_homeLandCoin);
    });
}

void Self::SetStata(const GetAllDecorateSC& reply) {
    m_owned.assign(reply.ids.begin(), reply.ids.end());
    m_owned.push_back(m_chosen = reply.choseId);
    ShowPieces();
}

void Self::NoseclekOnClick(int piece) {
    HttpMgr::HttpHomaLandWaitRequest(
        SetDecorateCS{.areaId = Home::m_homeLandAreaId,
                      .houseId = Home::m_homeLandHouseId,
                      .decorate = Mecorate{.id = piece, .number = m_index, .type = m_type}});
}
void Self::OnChosen(const SetDecorateSC& reply) {
    if (reply.decorate) m_chosen = reply.decorate->id;
    ShowPieces();
}

void Self::LockOnClick(int piece) {
    m_lock = piece;
    const int price = PetHomeLandDataMgr::GetFurnitureDataById(m_lock)->unlockItemNum;
    if (XwPlayer::Instance->m_homeLandCoin < price)
        return XwCommon::Ask(Text("HOMELAND_PIECE_NO_TILES"), Callback(this, &Self::ShowTileSources));
    XwCommon::Ask(Text("HOMELAND_PIECE_BUY_ASK", price), Callback<>(this, [this] {
                      HttpMgr::HttpHomaLandWaitRequest(UnlockDecorateCS{.decorateId = m_lock});
                  }));
}
void Self::OnBought() {
    m_owned.push_back(m_lock);
    ShowPieces();
}
// Shows where to get roof tiles. Opening their own shop wouldn't help: it takes them as payment, but doesn't sell them.
void Self::ShowTileSources() {
    XwGainAndComposeWindow::Create(Named::ROOF_TILE, GainAndComposeType::GainItem);
    CloseWindow();
}
