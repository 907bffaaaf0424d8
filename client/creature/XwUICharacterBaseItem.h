// A creature as a slot or a window shows it: an owned one, a made-up one of a species, or an enemy.
#pragma once
#include "CardPtr.h"
#include "RowPtr.h"

class XwUICharacterBaseItem {
public:
    XwUICharacterBaseItem() = default;
    explicit XwUICharacterBaseItem(CardPtr card);
    explicit XwUICharacterBaseItem(int petId);
    explicit XwUICharacterBaseItem(const XwLocalEnemyInfo& enemy);

    CardPtr m_pbCharacter;                          // the owned creature itself; none: this shows nothing
    RowPtr<XwLocalCharacterInfo> m_localCharacter;  // none for an enemy
    RowPtr<XwLocalEnemyInfo> m_localEnemyInfo;

    bool IsEmpty() const { return !m_pbCharacter; }
    void DoEvolve(int evoCardId);  // the creature itself becomes that species

    // Empty ones give -1 for ids and 0 for the rest.
    int64_t GetItemSerId() const;
    int GetCardId() const;
    int GetClassId() const;  // what counts as the same creature for summoning
    int GetLv() const;
    int GetStarLv() const;
    int GetAwakeLv() const;
    int GetImproveLv() const;
    int GetQuality() const;  // of the species, not of the creature
    int GetRare() const;
    int GetAttrType() const;  // XwCharacterDataMgr::AttrType
};
