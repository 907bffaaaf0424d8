// Another player on the map. Their position is polled, and the avatar walks there. A tap on it offers what the two
// players can do together.
#pragma once
#include "XwPlayerControllerBase.h"

class XwOtherPlayerController : public XwPlayerControllerBase {
public:
    void Init(const PlayerSceneInfo& info) override;
    void UpdatePosition(const PlayerPosInfo& position);

    void ShowInteraction();  // three buttons above the head, for one player at a time
    void HideInteraction();
    static void EndInteraction();  // hides these buttons for all players
    static bool MustKeepStill();   // true during talks and scenes, while other players keep still

    // Unused: never called, but part of the game's design.
    Vec3 GetMoveTargetPos() const { return m_moveTargetPos; }  // {column, row, PXDirection}

protected:
    void OnAwake() override;

private:
    void MakeRoom(bool isTalk);
    void AddFriend();
    void CheckInfo();
    void Interaction();  // requests a friendly fight

    static inline Ref<XwOtherPlayerController> m_currentInteraction;
    Vec3 m_moveTargetPos, m_currentPos;

    XW_TEMPLATE(XwOtherPlayerController, XwPlayerControllerBase)
};
