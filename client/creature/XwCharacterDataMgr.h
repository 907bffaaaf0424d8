// The player's creatures, as the server sent them last, and the species tables.
#pragma once
#include <vector>

#include "CardPtr.h"
#include "XwSingleton.h"

class XwCharacterDataMgr : public XwSingleton<XwCharacterDataMgr> {
public:
    std::vector<CardPtr> m_pbCharacterList;  // new ones come last

    // ---- Owned creatures by serial id; none for those that the player no longer has
    static CardPtr GetPbCard(int64_t id);

    // ---- As replies tell them
    void SetPbCharacterList(const std::vector<Card>& cards);  // adds and updates
    void UpdatePbCharacterList(const Card& card);             // updates
    void UpdateCardByFetter(const std::vector<Card>& cards);  // updates
    void ProcessCharacterSummonList();  // who can be summoned with the fragments at hand

    // ---- Species, by their id or by that of an owned creature
    static const XwLocalCharacterInfo* GetLocalCharacter(int id);
    static const XwLocalCharacterInfo* GetLocalCharacter(int64_t serId);
};
