// Another player on the map. Positions come every other second; the figure walks there. A tap offers what one can do
// together.
#pragma once
#include "XwPlayerControllerBase.h"

class XwOtherPlayerController : public XwPlayerControllerBase {
public:
    void Init(const PlayerSceneInfo& info) override;
    void UpdatePosition(const PlayerPosInfo& position);
    Vec3 GetMoveTargetPos() const { return m_moveTargetPos; }  // column, row, PXDirection

    void ShowInteraction();  // three buttons over the head, for one player at a time
    void HideInteraction();
    static void EndInteraction();  // whoever's it is: the player taps elsewhere
    static bool Listen();          // somebody talks with the player, or a scene is played out: others keep still

protected:
    void OnAwake() override;

private:
    void MakeRoom(bool isTalk);
    void AddFriend();
    void CheckInfo();
    void Interaction();  // a friendly fight

    static inline Ref<XwOtherPlayerController> m_currentInteraction;
    Vec3 m_moveTargetPos, m_currentPos;

    XW_TEMPLATE(XwOtherPlayerController, XwPlayerControllerBase)
};
