// Base class of the players' avatars on the map. Besides a name and an appearance, a player may have a mount, a
// creature that follows, and a captain to walk behind. Players jump into the water and out of it on their way.
#pragma once
#include <optional>

#include "SceneObjInteractType.h"
#include "XwCharacterControllerBase.h"
#include "scene_players.h"

class XwPlayerControllerBase : public XwCharacterControllerBase {
public:
    enum class PlayerType { MianPlayer, OtherPlayer, Statue };

    virtual void Init(const PlayerSceneInfo& info);
    PlayerId GetPlayerId() const { return m_playerInfo ? m_playerInfo->id : PlayerId(-1); }
    const PlayerSceneInfo* GetPlayerInfo() const { return m_playerInfo ? &*m_playerInfo : nullptr; }
    void SetBornPos(int row, int col, PXDirection direction);  // uses the map's arrival point if nobody can stand there

    // ---- Changes of the appearance
    bool ChangeAvatar(const std::string& modelName) override;
    virtual void ChangeFollowPet(SpeciesId petId);  // 0 for none
    virtual void ChangeTitle(int titleId);
    void Ride(int mountId);  // 0 to get off
    void SetMark(int type);  // beside the name: friend, member of the same guild, or 0
    virtual void ShowName(bool isMainPlayer, int badgeId);

    // ---- Teams. Members walk behind their captain and ignore all other changes of state
    void SetTeamState(bool isTeamState, bool isCaptain, const Ref<XwPlayerControllerBase>& captain);
    bool IsTeamMember() const { return m_currentState == CharacterState::TEAM && !m_isCaptain; }
    const Ref<XwPlayerControllerBase>& GetCurCaptain() const { return m_captainController; }
    float GetMoveSpeed() const override;  // members are as fast as their captain
    void SwitchState(CharacterState state) override;
    bool m_isCaptain = false;

    virtual void DoSurfing(const WaterTile& tile);  // jumps there from the shore beside it
    bool isMove = false;                            // whether the avatar is walking

    // Unused: never called, but part of the game's design.
    bool GetIsRide() const { return m_isRide; }

protected:
    void OnAwake() override;
    void IdleStateEnter() override { PlayIdleAnimation(); }
    void TeamStateExecute() override;
    void TeamStateExit() override;
    bool TakePathStep(const NodeItem& node) override;
    void ActiveSurfingModel(bool active) override;
    void ChangeLayer();

    // Jumps. The first returns the water tile to jump into, if there is one. The others jump at once, or return false.
    std::optional<WaterTile> SetJumpingGtwPos(PXDirection direction, Ignore ignore) const;
    bool SetJumpingWtgPos(PXDirection direction, Ignore ignore);
    bool SetJumpingGtgPos(PXDirection direction, Ignore ignore);  // down a ledge, two tiles far

    std::optional<PlayerSceneInfo> m_playerInfo;
    PlayerType m_playerType = PlayerType::OtherPlayer;
    Ref<XwPlayerControllerBase> m_captainController;
    bool m_isRide = false;
    int m_ridePetId = 0, m_skinOrder = 0;

private:
    void UpdateScenePlayerHeadTitle(PlayerId playerId, int badgeId);
    void UpdatePicture();  // updates the picture, with or without mount

    std::string m_modelName;

    XW_TEMPLATE(XwPlayerControllerBase, XwCharacterControllerBase)
};
