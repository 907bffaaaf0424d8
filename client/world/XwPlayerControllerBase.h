// The figure of a player: with a name, a look, perhaps a mount, a creature behind it, a captain to follow.
#pragma once
#include "XwCharacterControllerBase.h"
#include "scene_players.h"

class XwPlayerControllerBase : public XwCharacterControllerBase {
public:
    int GetPlayerId() const;  // -1 before its record has come
    const PlayerSceneInfo* GetPlayerInfo() const { return m_playerInfo ? &*m_playerInfo : nullptr; }
    virtual void Init(const PlayerSceneInfo& info);
    virtual void ChangeFollowPet(int petId);
    virtual void ChangeTitle(int titleId);
    void Ride(int mountId);  // 0 gets off
    void SetTeamState(bool isTeamState, bool isCaptain, const Ref<XwPlayerControllerBase>& captain);
    bool IsTeamMember() const;  // and not the captain
    bool m_isCaptain = false;
    bool isMove = false;  // walks

protected:
    std::optional<PlayerSceneInfo> m_playerInfo;

    XW_TEMPLATE(XwPlayerControllerBase, XwCharacterControllerBase)
};
