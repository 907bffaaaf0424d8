// The creatures that live in an area, and the reward for having caught all of them.
#pragma once
#include <vector>

#include "Component.h"
#include "RowPtr.h"

class KitLabel;
class KitSprite;
class XwUICharacterBaseSlot;

struct XwAreaCreatures {
    struct Entry {
        RowPtr<XwLocalCharacterInfo> species;
        const XwLocalAppearPet* wild;  // where to find it
        bool isCaught;
    };
    // Sorts the entries: caught creatures first, then the rarer ones.
    XwAreaCreatures(int areaId, const rec::List<SpeciesId>& caughtSpecies);
    int CountCaught() const;
    bool HasReward() const;
    void ShowReward() const;  // also lets the player collect it

    int areaId;
    std::vector<Entry> entries;
};

// A row in the list of these creatures, with a button that leads to the creature.
class XwIllustratedBooksItem : public Component {
public:
    void UpdateInfo(const XwAreaCreatures::Entry& entry);

private:
    void OnGo();

    RowPtr<XwLocalAppearPet> m_wild;
    Ref<XwUICharacterBaseSlot> m_characterSlot;
    Ref<KitLabel> m_nameLabel, m_qualityLabel;
    Ref<KitSprite> m_ground;
    Ref<Object> m_elements;
    XW_TEMPLATE(XwIllustratedBooksItem, Component, m_characterSlot, m_nameLabel, m_qualityLabel, m_ground, m_elements,
                OnGo)
};
