// The creature that walks behind a player, always on the tile that he has just left.
#pragma once
#include "RowPtr.h"
#include "XwCharacterControllerBase.h"
#include "creature_species.h"

class XwFollowerController : public XwCharacterControllerBase {
public:
    static Ref<XwFollowerController> Create(int petId, const Ref<XwCharacterControllerBase>& master);  // none: unknown
    static TilePos FindPlace(const XwCharacterControllerBase& who, PXDirection facing);  // a free tile by him
    void PlaceBeside();  // on a free tile by its master, behind him if it can
    void EnterFollowState(int row, int col);
    int GetPetId() const;
    const XwLocalCharacterInfo* GetLocalInfo() const { return m_petLocalInfo; }
    const Ref<XwCharacterControllerBase>& GetMaster() const { return m_master; }
    float GetMoveSpeed() const override { return m_master ? m_master->GetMoveSpeed() : m_moveSpeed; }

private:
    Ref<XwCharacterControllerBase> m_master;
    RowPtr<XwLocalCharacterInfo> m_petLocalInfo;

    XW_TEMPLATE(XwFollowerController, XwCharacterControllerBase)
};
