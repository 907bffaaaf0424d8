#include "XwUICharacterSlots.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Template.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwElfCenterHomeFindRun.h"
#include "XwUIWindowMgr.h"
#include "creature.h"

XW_COMPONENT(XwUICharacterReviewSlot)
XW_COMPONENT(XwUICharacterCollectedSlot)
XW_COMPONENT(XwUITrainingCharacterSlot)
XW_COMPONENT(XwUICharacterShinningExcSlot)
XW_COMPONENT(XwUICharacterShinningMatSlot)
XW_COMPONENT(XwUICharacterHandbookSlot)
XW_COMPONENT(XwUICharacterMercenarySlot)
XW_COMPONENT(XwUICharacterEnemySlot)

template <class Slot>
static Ref<Slot> MakeSlot(const char* name, const Ref<Object>& parent) {
    const Ref<Object> made = Make(std::string("Characters/") + name, parent);
    return made ? made->template Get<Slot>() : Ref<Slot>();
}

// ---- Read-only

using Review = XwUICharacterReviewSlot;

Review::Slot Review::CreateEmpty(const Ref<Object>& parent) {
    return MakeSlot<Review>("UICharacterReviewSlot", parent);
}
Review::Slot Review::CreateByCardInfo(const CardPtr& card, bool hideName, const Ref<Object>& parent) {
    const Slot slot = CreateEmpty(parent);
    if (slot) {
        slot->Create(card);
        slot->HideNameLabel(hideName);
    }
    return slot;
}
Review::Slot Review::CreateByCardInfo(const Card& card, bool hideName, const Ref<Object>& parent) {
    return CreateByCardInfo(std::make_shared<Card>(card), hideName, parent);
}
Review::Slot Review::CreateByCardInfo(SpeciesId petId, bool hideName, const Ref<Object>& parent) {
    return CreateByCardInfo(XwUICharacterBaseItem(petId).m_pbCharacter, hideName, parent);
}

void Review::ActiveMaskSpr(bool active) { HideMaskSprite(!active); }
bool Review::IsMaskSprEnabled() const { return GetIconSetCS()->m_maskSprite->GetObject().IsSelfActive(); }
void Review::ActiveCheckSpr(bool active) { SetActive(m_checkSpr, active); }
bool Review::IsCheck() const { return m_checkSpr->IsSelfActive(); }

// ---- The player's own

void XwUICharacterCollectedSlot::Init() {
    Messenger::AddListener(XwMacro::CST_CHARACTER_IMPROVE_LV_UP, this, &XwUICharacterCollectedSlot::EvolveSucc);
}
void XwUICharacterCollectedSlot::EvolveSucc(CreatureId serId) {
    if (serId == GetItemSerId()) UpdateIconSet();
}
void XwUICharacterCollectedSlot::ClickHandler() {
    if (IsEmpty()) return;
    if (XwUIWindowMgr::m_staCurrWindowId == XwWindowID::E_WINDOW_ID_HEROES) XwCharacterWindow::Create(GetItemSerId());
}
void XwUICharacterCollectedSlot::SetPortrait(int index) { m_indexLabel->SetText(std::to_string(index)); }

void XwUITrainingCharacterSlot::Init() {
    Messenger::AddListener(XwMacro::CST_GREY_CHARACTER_ICON_SET, this, &XwUITrainingCharacterSlot::OnGrey);
}

void XwUICharacterHandbookSlot::ClickHandler() {
    if (IsEmpty()) return;
    if (XwCharacterDataMgr::GetPbCard(GetItemSerId())) XwCharacterWindow::Create(GetItemSerId());
    else XwElfCenterHomeFindRun::Create(GetCardInfo()->cardId);  // shows where it lives
}

// ---- The exchange for shining creatures

Ref<XwUICharacterShinningExcSlot> XwUICharacterShinningExcSlot::CreateSlot(const Ref<Object>& parent, Vec3 position) {
    const auto slot = MakeSlot<XwUICharacterShinningExcSlot>("UICharacterShinningExcSlot", parent);
    if (slot) slot->GetObject().SetLocalPosition(position);
    return slot;
}
void XwUICharacterShinningExcSlot::ClickHandler() {
    Messenger::Broadcast(XwMacro::OPEN_SHINNING_MAT_SELECT_PANEL, m_slotIndex);
}

Ref<XwUICharacterShinningMatSlot> XwUICharacterShinningMatSlot::CreateSlot(const Ref<Object>& parent,
                                                                           const CardPtr& card) {
    const auto slot = MakeSlot<XwUICharacterShinningMatSlot>("UICharacterShinningMatSlot", parent);
    if (slot) slot->Create(card);
    return slot;
}
void XwUICharacterShinningMatSlot::ClickHandler() {
    if (!IsEmpty()) Messenger::Broadcast(XwMacro::DO_SHINNING_MAT_SELECTING, *GetCardInfo());
}
