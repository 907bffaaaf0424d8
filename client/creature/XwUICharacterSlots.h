// The kinds of creature slots, which differ in what a tap does. Each has a template in Characters/, named like
// the class without "Xw".
#pragma once
#include "XwUICharacterBaseSlot.h"

// Read-only, with a check mark and a cover. For rewards, teams and records.
class XwUICharacterReviewSlot : public XwUICharacterBaseSlot {
public:
    using Slot = Ref<XwUICharacterReviewSlot>;
    static Slot CreateByCardInfo(const CardPtr& card, bool hideName, const Ref<Object>& parent = {});  // null: empty
    static Slot CreateByCardInfo(const Card& card, bool hideName, const Ref<Object>& parent = {});
    static Slot CreateByCardInfo(SpeciesId petId, bool hideName, const Ref<Object>& parent = {});
    static Slot CreateEmpty(const Ref<Object>& parent = {});

    void ActiveMaskSpr(bool active);
    void ActiveCheckSpr(bool active);

    // Unused: never called, but part of the game's design.
    bool IsMaskSprEnabled() const;
    bool IsCheck() const;

private:
    Ref<Object> m_checkSpr;
    XW_TEMPLATE(XwUICharacterReviewSlot, XwUICharacterBaseSlot, m_checkSpr)
};

// In the player's collection. Opens the creature.
class XwUICharacterCollectedSlot : public XwUICharacterBaseSlot {
public:
    Ref<Object> m_redPoint;

    // Unused: never called, but part of the game's design.
    void SetPortrait(int index);  // number of the form in its line of evolution, from 1

protected:
    void Init() override;
    void ClickHandler() override;

private:
    void EvolveSucc(CreatureId serId);
    Ref<KitLabel> m_indexLabel;
    XW_TEMPLATE(XwUICharacterCollectedSlot, XwUICharacterBaseSlot, m_redPoint, m_indexLabel)
};

// In pickers for training. Covered while the creature is chosen (CST_GREY_CHARACTER_ICON_SET).
class XwUITrainingCharacterSlot : public XwUICharacterBaseSlot {
protected:
    void Init() override;
    void ClickHandler() override {}

private:
    void OnGrey(CreatureId serId, bool grey) { GreyIconSet(serId, grey); }
    XW_TEMPLATE(XwUITrainingCharacterSlot, XwUICharacterBaseSlot)
};

// A place in the exchange for shining creatures. Opens the picker for it.
class XwUICharacterShinningExcSlot : public XwUICharacterBaseSlot {
public:
    // Unused: never called, but part of the game's design.
    static Ref<XwUICharacterShinningExcSlot> CreateSlot(const Ref<Object>& parent, Vec3 position);

protected:
    void ClickHandler() override;
    XW_TEMPLATE(XwUICharacterShinningExcSlot, XwUICharacterBaseSlot)
};

// A creature in that picker.
class XwUICharacterShinningMatSlot : public XwUICharacterBaseSlot {
public:
    // Unused: never called, but part of the game's design.
    static Ref<XwUICharacterShinningMatSlot> CreateSlot(const Ref<Object>& parent, const CardPtr& card);

protected:
    void ClickHandler() override;
    XW_TEMPLATE(XwUICharacterShinningMatSlot, XwUICharacterBaseSlot)
};

// In the handbook, and among creatures for hire. Opens the creature, or shows where the species lives.
class XwUICharacterHandbookSlot : public XwUICharacterBaseSlot {
protected:
    void ClickHandler() override;
    XW_TEMPLATE(XwUICharacterHandbookSlot, XwUICharacterBaseSlot)
};
class XwUICharacterMercenarySlot : public XwUICharacterHandbookSlot {
    XW_TEMPLATE(XwUICharacterMercenarySlot, XwUICharacterHandbookSlot)
};

// An opponent.
class XwUICharacterEnemySlot : public XwUICharacterBaseSlot {
    XW_TEMPLATE(XwUICharacterEnemySlot, XwUICharacterBaseSlot)
};
