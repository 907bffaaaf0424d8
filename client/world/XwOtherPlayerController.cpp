#include "XwOtherPlayerController.h"

#include "DialogueMgr.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PlayerInfoPanel.h"
#include "UIDialoguePopup.h"
#include "XwFollowerController.h"
#include "XwInteractionDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwShowNameController.h"
#include "XwTopDialog.h"
#include "friends.h"

XW_COMPONENT(XwOtherPlayerController)

using Other = XwOtherPlayerController;

void Other::OnAwake() {
    XwPlayerControllerBase::OnAwake();
    m_characterType = CharacterType::E_OTHER_PLAYER;
    Messenger::AddListener(XwMacro::E_TEAM_EXIST_STATE, this, &Other::HideInteraction);
    Messenger::AddListener(XwMacro::SHOW_TOP_DIALOG, this, &Other::MakeRoom);
}

static bool IsWithPlayer(int row, int col) {
    const auto& me = XwMainPlayerController::m_self;
    return me && me->GetCurrRow() == row && me->GetCurrCol() == col;
}

bool Other::MustKeepStill() { return !XwTopDialog::IsInIdle() || DialogueMgr::IsPlaying(); }

// During a talk, other players stop and are silent, and those nearby are hidden.
void Other::MakeRoom(bool isTalk) {
    constexpr float HIDE_DISTANCE = 2.5f;  // tiles
    if (IsTeamMember()) return;
    if (isTalk) {
        StopMove();
        if (m_titleController) Destroy(m_titleController->GetObject().GetBelow<UIDialoguePopup>());
    }
    const auto& me = XwMainPlayerController::m_self;
    const bool isInTheWay = isTalk && me && CheckTargetDistance(&me->GetObject()) < HIDE_DISTANCE;
    SetActive(GetObject(), !isInTheWay);
    ActiveFollower(!isInTheWay && !IsSurfing());
}

void Other::Init(const PlayerSceneInfo& info) {
    XwPlayerControllerBase::Init(info);
    m_currentPos = {info.x, info.y, info.dir};
    if (!IsTeamMember()) {
        // The figure may have been created at its position on the previous map, if that arrived late.
        StopMove();
        SetBornPos(int(info.y), int(info.x), PXDirection(int(info.dir)));
        // One that would hide the local player is placed beside them.
        if (XwMainPlayerController::IsHiddenBy({m_currRow, m_currCol})) {
            const TilePos place =
                XwFollowerController::FindClearPlace(*XwMainPlayerController::m_self, PXDirection::E_LEFT);
            InitPos(place.row, place.col, m_currDirection);
        }
        DoAppear();
    }
    PlayIdleAnimation();
}

void Other::UpdatePosition(const PlayerPosInfo& position) {
    if (MustKeepStill()) return;
    TilePos to{int(position.y), int(position.x)};
    if (IsWithPlayer(to.row, to.col)) {                // wait beside the local player
        constexpr float HIDDEN = 0.5f, BESIDE = 1.5f;  // tiles
        const auto& me = *XwMainPlayerController::m_self;
        const float away = CheckTargetDistance(&me.GetObject());
        if (away > HIDDEN && away < BESIDE) return;
        to = XwFollowerController::FindPlace(me, PXDirection::E_LEFT);
    }
    m_moveTargetPos = {float(to.col), float(to.row), position.dir};
    if (m_moveTargetPos == m_currentPos) return;
    m_currentPos = m_moveTargetPos;
    m_currDirection = PXDirection(int(position.dir));
    if (to == TilePos{m_currRow, m_currCol}) PlayIdleAnimation();
    else MoveToTarget(to.row, to.col);
}

// ---- What players can do with each other

void Other::ShowInteraction() {
    using Type = XwShowNameController::InteractionType_;
    EndInteraction();
    if (!m_titleController) return;
    m_currentInteraction = this;
    constexpr int FRIEND = 1;  // PlayerSceneInfo::type
    const bool isFriend = m_playerInfo && m_playerInfo->type == FRIEND;
    m_titleController->ShowInteractionBtn(Type::CheckPlayerInfo, Callback<>(this, &Other::CheckInfo),
                                          isFriend ? Type::None : Type::AddFriend, Callback<>(this, &Other::AddFriend),
                                          Type::InteractionVs, Callback<>(this, &Other::Interaction), true, false);
}

void Other::HideInteraction() {
    if (m_currentInteraction == this) m_currentInteraction = {};
    if (m_titleController) m_titleController->HideInteractionBtn(true);
}

void Other::EndInteraction() {
    if (m_currentInteraction) m_currentInteraction->HideInteraction();
}

void Other::AddFriend() { HttpMgr::HttpCmdWaitingRequest(ApplyFriendCS{.friendId = GetPlayerId()}); }

void Other::CheckInfo() { XwInteractionDataMgr::SendSeeTargetInfoMessage(GetPlayerId(), 0, 0); }

void Other::Interaction() {
    if (!XwInteractionDataMgr::GetIsRequest()) XwInteractionDataMgr::SendFriendFightMessage(GetPlayerId());
}
