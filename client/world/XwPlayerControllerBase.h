// The figure of a player: with a name, a look, perhaps a mount, a creature behind it, a captain to follow. It jumps
// into the water and out of it on its way.
#pragma once
#include <optional>

#include "SceneObjInteractType.h"
#include "XwCharacterControllerBase.h"
#include "scene_players.h"

class XwPlayerControllerBase : public XwCharacterControllerBase {
public:
    enum class PlayerType { MianPlayer, OtherPlayer, Statue };

    virtual void Init(const PlayerSceneInfo& info);
    int GetPlayerId() const { return m_playerInfo ? m_playerInfo->id : -1; }
    const PlayerSceneInfo* GetPlayerInfo() const { return m_playerInfo ? &*m_playerInfo : nullptr; }
    void SetBornPos(int row, int col, PXDirection direction);  // where nobody can stand, it is the map's born point

    // ---- Changes of its look
    bool ChangeAvatar(const std::string& modelName) override;
    virtual void ChangeFollowPet(int petId);  // 0 is none
    virtual void ChangeTitle(int titleId);
    void Ride(int mountId);  // 0 gets off
    bool GetIsRide() const { return m_isRide; }
    void SetMark(int type);  // beside its name: a friend, of the same guild, or 0
    virtual void ShowName(bool isMainPlayer, int badgeId);

    // ---- Teams. A member walks behind its captain and obeys no other order
    void SetTeamState(bool isTeamState, bool isCaptain, const Ref<XwPlayerControllerBase>& captain);
    bool IsTeamMember() const { return m_currentState == CharacterState::TEAM && !m_isCaptain; }
    const Ref<XwPlayerControllerBase>& GetCurCaptain() const { return m_captainController; }
    float GetMoveSpeed() const override;  // a member keeps up with its captain
    void SwitchState(CharacterState state) override;
    bool m_isCaptain = false;

    virtual void DoSurfing(const WaterTile& tile);  // from the shore beside it
    bool isMove = false;                            // walks

protected:
    void OnAwake() override;
    void IdleStateEnter() override { PlayIdleAnimation(); }
    void TeamStateExecute() override;
    void TeamStateExit() override;
    bool TakePathStep(const NodeItem& node) override;
    void ActiveSurfingModel(bool active) override;
    void ChangeLayer();

    // Jumps. The water to jump into; none: there is no way in. The others step there at once.
    std::optional<WaterTile> SetJumpingGtwPos(PXDirection direction, Ignore ignore) const;
    bool SetJumpingWtgPos(PXDirection direction, Ignore ignore);
    bool SetJumpingGtgPos(PXDirection direction, Ignore ignore);  // down a ledge, two tiles

    std::optional<PlayerSceneInfo> m_playerInfo;
    PlayerType m_playerType = PlayerType::OtherPlayer;
    Ref<XwPlayerControllerBase> m_captainController;
    bool m_isRide = false;
    int m_ridePetId = 0, m_skinOrder = 0;

private:
    void UpdateScenePlayerHeadTitle(int playerId, int badgeId);
    void ShowRider();  // or the plain figure, as it goes now

    std::string m_modelName;

    XW_TEMPLATE(XwPlayerControllerBase, XwCharacterControllerBase)
};
