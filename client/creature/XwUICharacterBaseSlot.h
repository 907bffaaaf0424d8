// A creature in a square of 96 units: in lists, teams, rewards and pickers.
//
//     XwUICharacterBaseSlot::Create(card, m_root)->HideNameLabel(true);
//     m_grid->Fill<XwUICharacterBaseSlot>("Characters/UICharacterBaseSlot", cards,
//         [](XwUICharacterBaseSlot& slot, const CardPtr& card) { slot.Create(card); });
//
// Holding a slot lifts a copy of it that follows the finger and can be dropped on another slot. What a tap does depends
// on the kind of slot (XwUICharacterSlots.h) and on m_OnClickCallback.
#pragma once
#include "Callback.h"
#include "XwUIBaseSlot.h"
#include "XwUICharacterBaseItem.h"
#include "XwUICharacterIconSet.h"

class XwUICharacterBaseSlot : public XwUIBaseSlot {
public:
    using SlotType = XwUICharacterIconSet::SlotType;

    static Ref<XwUICharacterBaseSlot> Create(const CardPtr& card, const Ref<Object>& parent, bool isLock = false);

    // Shows a creature, a copy of a creature, a species or an enemy. Null changes nothing.
    void Create(const CardPtr& card);
    void Create(const Card& card);
    void Create(SpeciesId petId);
    void Create(const XwLocalEnemyInfo& enemy);
    void UpdateIconSet();  // call it when the creature has changed
    void Clear();
    void ShowEmpty();  // looks empty, but keeps the creature

    // See XwUICharacterBaseItem.h.
    const XwUICharacterBaseItem& GetItem() const { return m_itemData; }
    bool IsEmpty() const override { return m_itemData.IsEmpty(); }
    const CardPtr& GetCardInfo() const { return m_itemData.m_pbCharacter; }
    CreatureId GetItemSerId() const { return m_itemData.GetItemSerId(); }
    SpeciesId GetCardId() const { return m_itemData.GetCardId(); }
    int GetLv() const { return m_itemData.GetLv(); }
    int GetStarLv() const { return m_itemData.GetStarLv(); }
    int GetQuality() const { return m_itemData.GetQuality(); }
    int GetAwakeLv() const { return m_itemData.GetAwakeLv(); }

    // These also apply to creatures that are shown later.
    void HideNameLabel(bool hide);
    void HideLvLabel(bool hide);
    void HideStars(bool hide);
    void HideRankIcon(bool hide);
    void HideIsNewSprite(bool hide);
    void HideMaskSprite(bool hide);
    void HideAll();  // name, level, stars, rank, status and background; another creature shows the last two again
    // Showing another creature resets these, except for GrayIcon, GreyIconSet and SetTranslucent.
    void SetLvLabelText(int lv);
    void SetStatusSprite(const std::string& spriteName);  // "" for none
    void GrayIcon(bool isGray);
    void GreyIconSet(bool grey);                    // shows the dark cover
    void GreyIconSet(CreatureId serId, bool grey);  // only if it shows this creature
    void SetTranslucent(float alpha);
    void F_SetBG1ByCard(const Card& card);  // background in the colour of the quality
    void SetBG(const std::string& spriteName);
    const Ref<XwUICharacterIconSet>& GetIconSetCS() const { return m_itemIconSetCS; }

    Callback<const CardPtr&, XwUICharacterBaseSlot&> m_OnClickCallback;  // for taps, unless the slot is empty
    SlotType m_eSlotType = SlotType::E_TYPE_NONE;

    // Unused: never called, but part of the game's design.
    void HideAdvance(bool hide);  // the awakening level
    void HideImproveLv(bool hide);
    void HideTypeSprite(bool hide);
    void HideQualityFrame(bool hide);  // the step within the quality
    void ActiveIconSet(bool active);   // until another creature is shown
    void UpdateLvLabelText();
    static void SortSlotByQuality(Refs<XwUICharacterBaseSlot>& slots);
    static void SortSlotByLv(Refs<XwUICharacterBaseSlot>& slots);
    static void SortSlotByStarLv(Refs<XwUICharacterBaseSlot>& slots);

protected:
    void Clicked() override;
    void ClickHandler() override;
    void LongPressed(bool begins) override;
    float GetLongPressTime() const override { return 0.15f; }

private:
    void Show(XwUICharacterBaseItem item);

    XwUICharacterBaseItem m_itemData;
    Ref<KitSprite> depthBg;
    Ref<XwUICharacterIconSet> m_itemIconSetCS;

    XW_TEMPLATE(XwUICharacterBaseSlot, XwUIBaseSlot, m_eSlotType, depthBg, m_itemIconSetCS)
};
