#include "XwFollowerController.h"

#include "KitQuad.h"
#include "Log.h"
#include "PixelSceneUtils.h"
#include "Template.h"
#include "UITextureShineAnimation.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwMainPlayerController.h"
#include "XwTagLayer.h"

XW_COMPONENT(XwFollowerController)

using Map = PixelSceneDataMgr;

Ref<XwFollowerController> XwFollowerController::Create(SpeciesId petId, const Ref<XwCharacterControllerBase>& master) {
    if (petId <= 0 || !master) return {};
    const auto species = XwCharacterDataMgr::GetLocalCharacter(petId);
    if (!species) {
        Log::Error("创建宠物时报错 未找到本地信息: ID=" + std::to_string(petId));
        return {};
    }
    const Ref<Object> object = Make("Prefabs/Player/FollowerEntity");
    if (!object) return {};
    object->SurviveSceneLoads();
    XwCommon::ChangedAllChildrenLayer(object, XwTagLayer::Layer_Pet, XwTagLayer::PetTag);
    const Ref<XwFollowerController> follower = object->Get<XwFollowerController>();
    if (species->m_isShining) follower->m_characterMeshR->GetObject().Add<UITextureShineAnimation>();
    follower->m_master = master;
    follower->m_petLocalInfo = species;
    follower->m_characterType = CharacterType::E_FOLLOWER;
    follower->PlaceBeside();
    follower->CreateAvatar(species->m_modelName + "_Follow", ResFrameType::E_4_FPS);
    master->SetFollower(follower);
    return follower;
}

SpeciesId XwFollowerController::GetPetId() const { return m_petLocalInfo ? m_petLocalInfo->m_id : SpeciesId(); }

TilePos XwFollowerController::FindPlace(const XwCharacterControllerBase& who, PXDirection facing) {
    const int behind = (facing + 2) % 4, side = facing % 2 ? PXDirection::E_DOWN : PXDirection::E_LEFT;
    for (const int way : {behind, side, (side + 2) % 4, int(facing)}) {
        const TilePos tile = Map::GetNextRowColByDirection(who.GetCurrRow(), who.GetCurrCol(), PXDirection(way));
        if (Map::Instance->IsCurrTileWalkable(tile.row, tile.col, Ignore::E_MAIN_PLAYER, {},
                                              Map::WalkableType::E_GROUND_WALKABLE, false))
            return tile;
    }
    return {who.GetCurrRow(), who.GetCurrCol()};
}
TilePos XwFollowerController::FindClearPlace(const XwCharacterControllerBase& who, PXDirection facing) {
    for (const int turn : {0, 3, 1, 2}) {
        const TilePos tile = FindPlace(who, PXDirection((facing + turn) % 4));
        if (!XwMainPlayerController::IsHiddenBy(tile)) return tile;
    }
    return FindPlace(who, facing);
}
void XwFollowerController::PlaceBeside() {
    const PXDirection facing = std::max(PXDirection::E_DOWN, m_master->GetCurrDirection());
    const TilePos place = FindClearPlace(*m_master, facing);
    InitPos(place.row, place.col, facing);
    PlayIdleAnimation();
}

void XwFollowerController::EnterFollowState(int row, int col) {
    const TilePos own{m_currRow, m_currCol}, target{row, col};
    if (own == target) return;
    const PXDirection way = PixelSceneUtils::GetMoveDirection(own, target);
    if (way != PXDirection::E_NULL) m_currDirection = way;
    StartStepTo(row, col);
    PlayMoveAnimation(m_currDirection);
    if (!CheckState(CharacterState::FOLLOW)) SwitchState(CharacterState::FOLLOW);
}
