// Another player on the map. Positions come every other second; the figure walks there.
#pragma once
#include "XwPlayerControllerBase.h"

class XwOtherPlayerController : public XwPlayerControllerBase {
public:
    void Init(const PlayerSceneInfo& info) override;
    void UpdatePosition(const PlayerPosInfo& position);
    Vec3 GetMoveTargetPos() const { return m_moveTargetPos; }  // column, row, PXDirection

    // What the player may do with the one beside him; the others ignore it.
    void AddFriend();
    void CheckInfo();
    void Interaction();  // a friendly fight

protected:
    void OnAwake() override;
    void ContactLeave(Component& other) override;

private:
    void SetTeamChangeTopUi();
    void OnInfo(const HPSeeOtherPlayerInfoSC& info);

    static inline Ref<XwOtherPlayerController> m_currentInteraction;
    Vec3 m_moveTargetPos, m_currentPos;

    XW_TEMPLATE(XwOtherPlayerController, XwPlayerControllerBase)
};
