// What every figure on the tile map is: it stands on a tile, looks somewhere, walks from tile to tile.
#pragma once
#include "BaseGameEntity.h"
#include "Callback.h"
#include "Enum.h"
#include "PXDirection.h"
#include "PixelSceneDataMgr.h"

class XwShowNameController;

class XwCharacterControllerBase : public BaseGameEntity {
public:
    // clang-format off
    XW_ENUM(CharacterState, IDLE, JOYSTICKRUN, WALK, BATTLE, DIALOG, PATHFINDING, BACKING, TRANSMIT, CRUISE, TEAM,
        ASTAR_PATH_FINDING, FOLLOW);
    // clang-format on

    int GetCurrRow() const { return m_currRow; }
    int GetCurrCol() const { return m_currCol; }
    PXDirection GetCurrDirection() const { return m_currDirection; }
    const Ref<XwShowNameController>& GetNameController() const { return m_titleController; }
    virtual void SwitchState(CharacterState state);
    virtual void ChangeName(const std::string& name);
    virtual bool ChangeAvatar(const std::string& modelName);
    virtual bool ResetPosition();
    virtual bool MoveToTarget(const Ref<Object>& target, Callback<> finish, PixelSceneDataMgr::BlockRangeType range);
    void SetMeshColor(Color color);  // what the hour does to the picture

protected:
    int m_currRow = 0, m_currCol = 0;
    PXDirection m_currDirection = PXDirection::E_DOWN;
    Ref<XwShowNameController> m_titleController;

    XW_TEMPLATE(XwCharacterControllerBase, BaseGameEntity)
};
