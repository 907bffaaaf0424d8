#include "XwStatueController.h"

#include "Engine.h"
#include "HttpMgr.h"
#include "KitParticles.h"
#include "KitQuad.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PixelSceneDataMgr.h"
#include "PlayerInfoPanel.h"
#include "Texts.h"
#include "XwCommon.h"
#include "XwFollowerController.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"
#include "XwShowNameController.h"
#include "XwTagLayer.h"
#include "XwUIPixelAvatarAnimation.h"
#include "rankings.h"
#include "statues.h"

XW_COMPONENT(XwStatueController)

using Statue = XwStatueController;

// Statues of these types are honoured by a request of their own. The others get a like in their ranking.
enum StatueType { WORSHIP_3 = 9, WORSHIP_1 = 10 };
constexpr int CREATURE_ON_LEFT = 1;  // StatueInfo::dir: the creature stands on the left

static void TurnToStone(const Component& figure) {
    for (const auto& quad : figure.GetObject().GetAllBelow<KitQuad>(true))
        if (const ImagePtr picture = quad->GetTexture()) quad->SetTexture(picture->With(Image::Stone));
    for (const auto& animation : figure.GetObject().GetAllBelow<XwUIPixelAvatarAnimation>(true))
        animation->SetEnabled(false);
}

void Statue::OnAwake() {
    XwPlayerControllerBase::OnAwake();
    Messenger::AddListener(XwMacro::ON_CLICK_TARGET, this, &Statue::OnClicked);
    OnReply(StatueWorshipCS::MESSAGE, &Statue::StatueNetworkProc);
    OnReply(FallInLoveWithCS::MESSAGE, &Statue::StatueNetworkProc);
}

void Statue::Init(const StatueInfo& data) {
    m_data = data;
    GetObject().SetPosition({data.x, data.y, data.z});
    GetObject().SetAngles({0, float(data.direction), 0});
    const TilePos tile = PixelSceneDataMgr::GetTileRowCol(GetObject().GetPosition());
    SetCurrRow(tile.row);
    SetCurrCol(tile.col);
    m_characterMoveTargetPos = GetObject().GetPosition();
    if (data.playerSceneInfo) m_playerInfo = *data.playerSceneInfo;
    m_playerType = PlayerType::Statue;
    if (m_playerInfo) {
        ChangeAvatar(m_playerInfo->modelName);
        TurnToStone(*this);
        // Creatures are placed behind the player they follow. Turning the figure to the side for a moment puts the
        // creature beside it.
        SetCurrDirection(data.dir == CREATURE_ON_LEFT ? PXDirection::E_RIGHT : PXDirection::E_LEFT);
        ChangeFollowPet(m_playerInfo->followingPetId);
        SetCurrDirection(PXDirection::E_DOWN);
        if (GetFollower()) TurnToStone(*GetFollower());
    }
    constexpr float PLINTH = 0.75f;
    for (const char* part : {"Body", "ShowPoint"})
        if (const Ref<Object> object = GetObject().Find(part))
            object->SetLocalPosition(object->GetLocalPosition() + Vec3{0, PLINTH, 0});
    ShowName(false, data.titleId);
    if (m_titleController) m_titleController->ChangeNameColor({0.3f, 0.27f, 0.32f, 1}, {0.94f, 0.92f, 0.9f, 1});
    ChangeLayer();
}

void Statue::ContactEnter(Component& other) {
    if (other.GetObject().GetTag() == XwTagLayer::PlayerTag) ShowButtons();
}
void Statue::OnClicked(Object& clicked) {
    if (&clicked == &GetObject()) ShowButtons();  // again, after one of them was pressed
}
void Statue::ShowButtons() {
    using Type = XwShowNameController::InteractionType;
    if (!m_titleController) return;
    m_titleController->ShowInteractionTwo(Type::CheckPoint, Callback<>(this, &Statue::MakePoint), Type::CheckPlayerInfo,
                                          Callback<>(this, &Statue::CheckInfo), true, false);
}

void Statue::ContactLeave(Component& other) {
    if (other.GetObject().GetTag() == XwTagLayer::PlayerTag && m_titleController)
        m_titleController->HideInteractionBtn(true);
}

void Statue::MakePoint() {
    m_isLikePending = true;
    if (m_data.type == WORSHIP_1 || m_data.type == WORSHIP_3)
        HttpMgr::HttpCmdWaitingRequest(
            StatueWorshipCS{.worshipType = m_data.type == WORSHIP_1 ? 1 : 3, .beWorshipId = GetPlayerId()});
    else HttpMgr::HttpCmdWaitingRequest(FallInLoveWithCS{.playerId = GetPlayerId(), .rankType = m_data.type});
}

void Statue::StatueNetworkProc(const RspMsgCntx& reply) {
    if (!std::exchange(m_isLikePending, false) || reply.code) return;
    XwPopupWindow::ShowPopupWindow(Text("LIKE_SENT"));
    SetActive(m_pointEff, false);
    SetActive(m_pointEff, true);
}

void Statue::CheckInfo() {
    if (m_data.target) PlayerInfoPanel::CreatePetInfoWin(*m_data.target);
}
