// The creature that follows a player, always on the tile that the player has just left.
#pragma once
#include "RowPtr.h"
#include "XwCharacterControllerBase.h"
#include "species_tables.h"

class XwFollowerController : public XwCharacterControllerBase {
public:
    // Returns null if the species is unknown.
    static Ref<XwFollowerController> Create(SpeciesId petId, const Ref<XwCharacterControllerBase>& master);
    static TilePos FindPlace(const XwCharacterControllerBase& who, PXDirection facing);  // a free tile beside `who`
    // The same, but if possible not where a figure would hide the local player.
    static TilePos FindClearPlace(const XwCharacterControllerBase& who, PXDirection facing);
    void PlaceBeside();  // on a free tile beside its master, if possible behind them
    void EnterFollowState(int row, int col);
    SpeciesId GetPetId() const;
    const Ref<XwCharacterControllerBase>& GetMaster() const { return m_master; }
    float GetMoveSpeed() const override { return m_master ? m_master->GetMoveSpeed() : m_moveSpeed; }

    // Unused: never called, but part of the game's design.
    RowPtr<XwLocalCharacterInfo> GetLocalInfo() const { return m_petLocalInfo; }

private:
    Ref<XwCharacterControllerBase> m_master;
    RowPtr<XwLocalCharacterInfo> m_petLocalInfo;

    XW_TEMPLATE(XwFollowerController, XwCharacterControllerBase)
};
