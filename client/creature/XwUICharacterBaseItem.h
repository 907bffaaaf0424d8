// What a slot or a window shows: an existing creature, a sample of a species, or an enemy.
#pragma once
#include "CardPtr.h"
#include "RowPtr.h"

class XwUICharacterBaseItem {
public:
    XwUICharacterBaseItem() = default;
    explicit XwUICharacterBaseItem(CardPtr card);
    explicit XwUICharacterBaseItem(SpeciesId petId);
    explicit XwUICharacterBaseItem(const XwLocalEnemyInfo& enemy);

    CardPtr m_pbCharacter;                          // an owned creature itself, not a copy; null if this is empty
    RowPtr<XwLocalCharacterInfo> m_localCharacter;  // null for an enemy
    RowPtr<XwLocalEnemyInfo> m_localEnemyInfo;

    bool IsEmpty() const { return !m_pbCharacter; }
    void DoEvolve(SpeciesId evoCardId);  // changes the species of the creature itself

    // If it's empty, ids are -1 and all other values 0.
    CreatureId GetItemSerId() const;
    SpeciesId GetCardId() const;
    int GetLv() const;
    int GetStarLv() const;
    int GetAwakeLv() const;
    int GetImproveLv() const;
    int GetQuality() const;  // of the species, not of this creature

    // Unused: never called, but part of the game's design.
    int GetClassId() const;  // a species can only be called if the player has none of its class
    int GetRare() const;
    int GetAttrType() const;  // XwCharacterDataMgr::AttrType
};
