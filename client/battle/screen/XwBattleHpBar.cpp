/*
 * Shows the creature of one position in the battle: name, level, health, statuses, stat stages and
 * experience, with the bells of its side. ShowHpBar binds the panel to a creature by setting
 * m_owner, and most later messages are compared with it, since each panel hears those about other
 * creatures too. Health, stages and experience run as routines over several frames. Before a new
 * creature is shown, the routines for health and stages are stopped, as they read m_owner anew
 * while they run. The panel also serves as a button when a move needs a target.
 */
#include "XwBattleHpBar.h"

#include "CreatureFigure.h"
#include "FightKind.h"
#include "KitWidgets.h"
#include "Log.h"
#include "Messenger.h"
#include "Template.h"
#include "Texts.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwBattleFaceChatPanel.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterInfoShortcutShowWindow.h"
#include "XwCharacterLevelUpWindow.h"
#include "XwLockScreenWindow.h"
#include "XwMoveHint.h"
#include "XwPlatformDataMgr.h"
#include "XwPopupWindow.h"
#include "XwSkillDataMgr.h"
#include "XwSoundMgr.h"
#include "live_fight.h"

XW_COMPONENT(XwBattleHpBar)

using Creature = XwCharacterEntity;

void XwBattleHpBar::Created() {
    using Bar = XwBattleHpBar;
    Messenger::AddListener(XwMacro::CST_BATTLE_SHOW_HP_BAR, this, &Bar::ShowHpBar);
    Messenger::AddListener(XwMacro::CST_UPDATE_HP, this, &Bar::UpdateHpBar);
    Messenger::AddListener(XwMacro::CST_BATTLE_INIT_VN_LIST, this, &Bar::InitBalls);
    Messenger::AddListener(XwMacro::CST_I_AM_DEAD, this, &Bar::CharacterDead);
    Messenger::AddListener(XwMacro::BATTLE_USE_ITEM_SUCC, this, &Bar::UpdateBallStatus);
    Messenger::AddListener(XwMacro::CST_BATTLE_UPDATE_SPE_EXC_DEBUFF, this, &Bar::UpdateDebuffText);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLEAR_SPE_EXC_DEBUFF, this, &Bar::ClearDebuffText);
    Messenger::AddListener(XwMacro::BATTLE_CHANGE_TYPE, this, &Bar::ChangeFirstElement);
    Messenger::AddListener(XwMacro::BATTLE_SELECT_TARGET_VISIBLE, this, &Bar::OnSetSelectTargetVisible);
    Messenger::AddListener(XwMacro::BATTLE_SELECT_TARGET_VISIBLE_BYTEAM, this, &Bar::OnSetSelectTargetVisibleByTeam);
    Messenger::AddListener(XwMacro::E_ROYAL_PLAYER_OFFLINE, this, &Bar::OnOffLinePlayer);
    Messenger::AddListener(XwMacro::CST_BATTLE_UPDATE_PET_EXP, this, &Bar::UpdateExp);
    Messenger::AddListener(XwMacro::E_BATTLE_CHAT_SHOW, this, &Bar::BattleChatShow);
    if (XwBattleDataMgr::GetKind().hasFloors) SetActive(m_ballGameObj, false);
    // ShowHpBar shrinks the font for long names, so the original size is kept here to start from.
    m_nameFont = m_nameLabel->GetFontSize();
    GetObject().SetActive(XwPlatformDataMgr::UseSingleGame());
}

// With several players on a side, the camp alone would match more than one panel, so the player's
// position decides.
bool XwBattleHpBar::IsMine(const Creature& who) const {
    return XwBattleDataMgr::IsMultySide() ? who.m_playerEntity && who.m_playerEntity->m_posIndex == m_posIndex
                                          : who.m_eCamp == m_campType;
}

// ---- The creature on the panel

void XwBattleHpBar::ShowHpBar(Creature& who, bool isShow) {
    // Comes before the check of the owner, so the bells are also brought up to date when another
    // creature appears or leaves.
    UpdateBallStatus();
    if (!IsMine(who)) return;
    if (!isShow) {
        SetActive(m_chatFace, false);
        // Drops any delay meant for sliding in, so the panel leaves at once. m_owner is kept, and
        // the hidden panel still belongs to the old creature until the next one is shown.
        m_tweenPosition->delay = 0;
        m_tweenPosition->PlayReverse();
        StopRoutine(&XwBattleHpBar::CheckAndUpdateAbilityLv);
        return;
    }
    GetObject().SetActive(true);
    m_tweenPosition->PlayForward();
    m_owner = who;
    if (m_SelectTargetObj) m_SelectTargetObj->GetBelow<KitFollow>(true)->SetTarget(who.GetObject(), {0, 0.6f, 0});
    const auto species = who.m_localCharacter;
    const int rarity = species ? species->m_rare : 1;
    XwCharacterDataMgr::SetPetRareLabel(rarity, m_rareLabel);
    m_rareSprite->SetSpriteName(XwCharacterDataMgr::GetPetBGByRare(rarity));
    if (who.m_cardInfo) XwCharacterDataMgr::SetNameByQuality(who.m_characterName, who.m_cardInfo->quality, m_nameLabel);
    else m_nameLabel->SetText(who.m_characterName);
    constexpr int SMALLEST_FONT = 12;
    // Starts from the original size, since the last name may have shrunk it, and goes down a point
    // at a time until the name fits. At 12 it stops, even if the name is still too wide.
    int font = m_nameFont;
    m_nameLabel->SetFontSize(font);
    while (m_nameLabel->GetWidth() > m_nameWidth && font > SMALLEST_FONT) m_nameLabel->SetFontSize(--font);
    m_lvLabel->SetText(Text("LEVEL", who.GetLv()));
    const bool hasSex = !who.IsNullSex();
    SetActive(m_sexSprite, hasSex);
    if (hasSex) XwCharacterDataMgr::SetSexSprite(m_sexSprite, who.GetGender(), false);
    ShowElement(m_elementType1Sprite, who.m_element1);
    ShowElement(m_elementType2Sprite, who.m_element2);

    // A slide still running for the last creature would carry on with the new one's health. The
    // bar is set directly here, because a newly shown creature hasn't just been hit.
    StopRoutine(&XwBattleHpBar::RunHpBarSlider);
    XwCharacterDataMgr::SetHpSlider(m_hpSlider, who.HpPercent());
    SetHpText(who.GetCurrHp());
    const bool showsExp =
        who.m_eCamp == Creature::CampType::E_PLAYER && !XwBattleDataMgr::IsMultySide() && who.m_cardInfo;
    // Experience is shown only for the player's own creature, and not in fights with several
    // players on a side.
    SetActive(m_expSlider, showsExp);
    if (showsExp && m_expSlider) m_expSlider->SetValue(XwCharacterDataMgr::GetCurrCardExpPercent(*who.m_cardInfo));

    CheckAndUpdateDebuffText();
    // Stopped first so that two loops never take turns on the same label. The fresh start shows
    // the new creature's stages without waiting for the next turn.
    StopRoutine(&XwBattleHpBar::CheckAndUpdateAbilityLv);
    StartRoutine(&XwBattleHpBar::CheckAndUpdateAbilityLv);
}

void XwBattleHpBar::OnOffLinePlayer(Creature& who) {
    if (m_owner.get() == &who) GetObject().SetActive(false);
}

void XwBattleHpBar::OnClickDetail() {
    if (m_owner && m_owner->m_cardInfo) XwCharacterInfoShortcutShowWindow::Create(*m_owner->m_cardInfo);
}

void XwBattleHpBar::ShowElement(const Ref<KitSprite>& badge, int element) {
    // A negative element means that the creature has none in this slot.
    SetActive(badge, element >= 0);
    if (element >= 0) XwCharacterDataMgr::SetElementSet(badge->GetObject(), element);
}

void XwBattleHpBar::ChangeFirstElement(int slot, int element, Creature& who) {
    // Slot 1 is the first badge, and any other number means the second.
    if (m_owner.get() == &who) ShowElement(slot == 1 ? m_elementType1Sprite : m_elementType2Sprite, element);
}

// ---- Health

void XwBattleHpBar::SetHpText(int64_t hp) { m_hpLabel->SetText(Format("{0}/{1}", hp, m_owner->GetDefaultHp())); }

void XwBattleHpBar::UpdateHpBar(int64_t entityId) {
    if (!m_owner || m_owner->GetId() != entityId) return;
    // A second hit during the slide starts a new one from where the bar stands, so the bar doesn't
    // jump back.
    StopRoutine(&XwBattleHpBar::RunHpBarSlider);
    StartRoutine(&XwBattleHpBar::RunHpBarSlider);
}

// Moves the bar by its full length per second. It starts with the hit: less than a second later the player may have to
// choose a move, or the battle may be over.
Routine XwBattleHpBar::RunHpBarSlider() {
    co_await NextFrame();  // a knock-out changes the health once more after the event
    // The direction is fixed once, because it also decides which comparison below ends the slide.
    // From 0.8 down to 0.3 takes half a second.
    const bool down = m_owner && m_owner->HpPercent() < m_hpSlider->GetValue();
    for (float value = m_hpSlider->GetValue(); m_owner; co_await NextFrame()) {
        // Read anew in each frame, so a further loss of health during the slide is followed. If
        // the target passes to the other side of the bar, the bar jumps to it and stops.
        const float target = m_owner->HpPercent();
        // A knock-out empties the bar at once, without the rest of the slide.
        if (target <= 0) {
            m_hpSlider->SetValue(0);
            break;
        }
        value += down ? -Time::Delta() : Time::Delta();
        if (down ? value <= target : value >= target) {
            XwCharacterDataMgr::SetHpSlider(m_hpSlider, target);
            break;
        }
        XwCharacterDataMgr::SetHpSlider(m_hpSlider, value);
        // The number runs along with the bar: at 0.5 with 120 full health it reads 60/120.
        SetHpText(int64_t(value * float(m_owner->GetDefaultHp())));
    }
    // Replaces the last number computed from the bar, which may be a little off, by the true
    // health.
    if (m_owner) SetHpText(m_owner->GetCurrHp());
}

// ---- Statuses

static Ref<Object> ShowOnCreature(const Creature& who, int buffType) {
    using Type = XwCharacterBuffer::BuffType;
    // Relies on the order of the enum: the types from Burn to Sleep have to stay next to each
    // other. Other statuses except Confused get a label but no effect on the creature.
    const bool isSeen = (buffType >= Type::Burn && buffType <= Type::Sleep) || buffType == Type::Confused;
    const auto figure = CreatureFigure::Of(who);
    return isSeen && figure && figure->m_buffEffectRoot
               ? Make("Effects/Common/Status_" + std::to_string(buffType), figure->m_buffEffectRoot)
               : Ref<Object>();
}

void XwBattleHpBar::AddDebuffItem(int buffType) {
    constexpr size_t MAX_STATUS_LABELS = 4;
    const auto matches = [&](const DebuffItem& item) { return item.m_buffType == buffType; };
    // A status has one label at most, however often the creature has it.
    if (std::any_of(m_debuffItemList.begin(), m_debuffItemList.end(), matches)) return;
    // When four labels are up, the oldest that isn't an exception status makes room. Exception
    // statuses are never pushed out this way.
    if (m_debuffItemList.size() >= MAX_STATUS_LABELS)
        RemoveDebuffItem([](int type) { return !XwCharacterBuffer::IsExceptionBuffer(type); });
    const Ref<Object> chip = Copy(m_debuffPattern, m_debuffGridCS);
    SetActive(chip, true);
    XwCharacterDataMgr::SetDebuffBgSpriteName(chip->GetBelow<KitSprite>(), buffType);
    chip->GetBelow<KitLabel>()->SetText(Text("BUFF_TYPE_" + std::to_string(buffType)));
    // Label and effect are stored together, so that removing the status takes both away.
    m_debuffItemList.push_back({buffType, chip, ShowOnCreature(*m_owner, buffType)});
}

void XwBattleHpBar::RemoveDebuffItem(const std::function<bool(int)>& matches) {
    // Finds the first match only, which is the oldest, as new items are added at the end.
    const auto found = std::find_if(m_debuffItemList.begin(), m_debuffItemList.end(),
                                    [&](const DebuffItem& item) { return matches(item.m_buffType); });
    if (found == m_debuffItemList.end()) return;
    Destroy(found->m_goItem);
    Destroy(found->m_look);
    m_debuffItemList.erase(found);
}

void XwBattleHpBar::UpdateDebuffText(Creature& who, int buffType) {
    if (m_owner.get() != &who) return;
    // Exception statuses exclude each other on the panel, so the one shown is removed before the
    // new one is added.
    if (XwCharacterBuffer::IsExceptionBuffer(buffType)) RemoveDebuffItem(XwCharacterBuffer::IsExceptionBuffer);
    AddDebuffItem(buffType);
}

void XwBattleHpBar::ClearDebuffText(Creature& who, int buffType) {
    if (m_owner.get() != &who || who.IsExistBuffer(buffType)) return;  // it may have the same status twice
    RemoveDebuffItem([=](int type) { return type == buffType; });
}

void XwBattleHpBar::CheckAndUpdateDebuffText() {
    // The list still holds the last creature's labels and effects, which must go before it is
    // filled from the new owner's statuses.
    for (const DebuffItem& item : m_debuffItemList) {
        Destroy(item.m_goItem);
        Destroy(item.m_look);
    }
    m_debuffItemList.clear();
    for (const auto& status : m_owner->m_buffList)
        if (status && XwCharacterBuffer::IsNeedToShow(status->m_info.m_buffType))
            AddDebuffItem(status->m_info.m_buffType);
}

// Shows the creature's changed stat stages, one at a time.
Routine XwBattleHpBar::CheckAndUpdateAbilityLv() {
    constexpr float SECONDS_PER_STAGE = 3;
    struct Stage {
        BattleRules::Stat stat;
        const char* name;
    };
    // The order of this table is the order in which the stages take turns, and its length must
    // agree with MAX_ABILITY_LV_NUM.
    static constexpr std::array<Stage, MAX_ABILITY_LV_NUM> STAGES = {{{BattleRules::Acc, "PERSON_7"},
                                                                      {BattleRules::Eva, "PERSON_9"},
                                                                      {BattleRules::Atk, "PERSON_2"},
                                                                      {BattleRules::Def, "PERSON_3"},
                                                                      {BattleRules::SpA, "PERSON_4"},
                                                                      {BattleRules::SpD, "PERSON_5"},
                                                                      {BattleRules::Crit, "PERSON_8"},
                                                                      {BattleRules::Spe, "PERSON_6"}}};
    for (; m_owner; co_await Seconds(SECONDS_PER_STAGE)) {
        int value = 0;
        // Looks for the next changed stage after the one shown last, wrapping round at the end.
        // After index 2 it tries 3 first and 2 itself last, so a single changed stage stays on
        // display.
        for (int i = 1; i <= MAX_ABILITY_LV_NUM && value == 0; ++i) {
            const int index = (m_currAbilityShowIndex + i) % MAX_ABILITY_LV_NUM;
            value = m_owner->GetStage(STAGES[size_t(index)].stat);
            if (value != 0) m_currAbilityShowIndex = index;
        }
        // With no stage changed the label is hidden, but the loop goes on, so a later change shows
        // up within three seconds.
        SetActive(m_abilityItem, value != 0);
        if (value != 0)
            m_abilityItem->GetBelow<KitLabel>()->SetText(
                Text(STAGES[size_t(m_currAbilityShowIndex)].name) +
                Format(value > 0 ? "[00ff00]+{0}[-]" : "[ff0000]-{0}[-]", std::abs(value)));
    }
}

// ---- The bells of the creature's side

void XwBattleHpBar::InitBalls(XwBattlePlayerEntity& side, int position) {
    // The message comes for each side, and only the one at this panel's position supplies its
    // bells.
    if (position != m_posIndex) return;
    for (const BallItem& item : m_ballItemList) Destroy(item.m_ballSprite);
    m_ballItemList.clear();
    for (const WavePoolPtr& pool : side.m_wavePoolList) {
        // Skipping empty pools keeps the rule that a stored pool has a first creature.
        // UpdateBallStatus and CharacterDead call front() without checking.
        if (pool->m_characterList.empty()) continue;
        const Ref<Object> bell = Copy(m_ballPattern, m_ballGameObj);
        SetActive(bell, true);
        m_ballItemList.push_back({pool, bell->Get<KitSprite>()});
        if (XwAppManager::IsApCheck()) bell->Get<KitSprite>()->SetSpriteName("star");
    }
    UpdateBallStatus();
}

void XwBattleHpBar::UpdateBallStatus() {
    for (const BallItem& item : m_ballItemList) {
        const auto& first = item.m_wavePool->m_characterList.front();
        // A bell stands for the first creature of its pool. It also regains its colour here, for
        // example when an item has brought that creature back.
        item.m_ballSprite->SetGray(!first || first->HpPercent() <= 0);
    }
}

void XwBattleHpBar::CharacterDead(Creature& who) {
    UpdateHpBar(who.GetId());  // curses, for example, don't announce the last loss of health
    // Greys the bell without asking for the health, which may still change after this event.
    for (const BallItem& item : m_ballItemList)
        if (item.m_wavePool->m_characterList.front().get() == &who) return item.m_ballSprite->SetGray(true);
}

// ---- Choosing a target

void XwBattleHpBar::OnClickTarget() {
    if (m_owner) Messenger::Broadcast(XwMacro::BATTLE_SELECT_TARGET, *m_owner);
    else Log::Error("the chosen target has no creature");
}

// Target types of moves, as in the config table
enum TargetType : int { OPPONENTS = 1, SELF = 2, ALL_OPPONENTS = 3, OWN_CAMP = 4, ANYBODY = 5, EVERYBODY = 6 };

static int GetTargetType(const Ref<Creature>& chooser) {
    const auto row = chooser && chooser->m_currUseSkillInfo
                         ? XwSkillDataMgr::GetActiveSkillInfo(chooser->m_currUseSkillInfo->m_id)
                         : nullptr;
    // The 0 returned in this case matches no target type, so no marker is shown. Any other result
    // proves that the chooser and its current move exist, which ShowAsTarget needs, as it uses
    // both unchecked.
    if (!row) Log::Error("can't choose targets: the creature's current move is unknown");
    return row ? chooser->GetCurrUseSkillTargetType(row) : 0;
}

void XwBattleHpBar::OnSetSelectTargetVisible(const Ref<Creature>& chooser, bool visible) {
    if (!m_SelectTargetObj || !m_owner) return;
    // A fainted creature loses its marker even when targets are being offered.
    if (!visible || m_owner->IsDead()) return SetActive(m_SelectTargetObj, false);
    const int type = GetTargetType(chooser);
    const bool sameCamp = chooser && chooser->m_eCamp == m_owner->m_eCamp;
    // Type 2 marks the chooser alone, type 4 its whole camp with itself, and types 1 and 3 the
    // other camp. Types 5 and 6 mark both camps.
    const bool isTarget = type == ANYBODY || type == EVERYBODY || (type == SELF && m_owner == chooser) ||
                          (type == OWN_CAMP && sameCamp) || ((type == OPPONENTS || type == ALL_OPPONENTS) && !sameCamp);
    if (isTarget) ShowAsTarget(chooser);
}

void XwBattleHpBar::OnSetSelectTargetVisibleByTeam(const Ref<Creature>& chooser, bool visible) {
    if (!m_SelectTargetObj) return;
    // Unlike in the method above, hiding works here even if the panel has no creature.
    if (!visible || (m_owner && m_owner->IsDead())) return SetActive(m_SelectTargetObj, false);
    if (!m_owner) return;
    const int type = GetTargetType(chooser);
    const bool sameCamp = chooser && chooser->m_eCamp == m_owner->m_eCamp;
    // The teammate's creature is spared by moves against opponents, even if its camp differs from
    // the chooser's.
    const bool isPartner = chooser && chooser->m_playerEntity &&
                           chooser->m_playerEntity->m_teamMatePlayerEntity == m_owner->m_playerEntity;
    // Here type 2 covers the chooser's whole camp, not just the chooser, and types 3, 4 and 5 mark
    // nobody.
    if (type == EVERYBODY || (type == SELF && sameCamp) || (type == OPPONENTS && !sameCamp && !isPartner))
        ShowAsTarget(chooser);
}

// Also shows how effective the chosen move would be.
void XwBattleHpBar::ShowAsTarget(const Ref<Creature>& chooser) {
    SetActive(m_SelectTargetObj, true);
    XwMoveHint::Show(*chooser->m_currUseSkillInfo, m_owner, chooser, {}, m_targetHint);
}

// ---- Chat and experience

void XwBattleHpBar::BattleChatShow(const PVPChatSC& chat) {
    if (!m_chatFace || !m_owner || !GetObject().IsActive() || chat.index != m_owner->GetBattleIndex()) return;
    // The bubble needs a creature that still has health on the bar. Without one, the player who
    // sent the phrase is told why it doesn't appear, and phrases of others are dropped silently.
    if (m_hpSlider->GetValue() > 0) m_chatFace->Init(chat);
    else if (chat.index == XwBattleDataMgr::F_GetSelfBattleIndex())
        XwPopupWindow::ShowPopupWindow(Text("BATTLE_CHAT_CUR_NO_PET"));
}

void XwBattleHpBar::UpdateExp(Creature& who, int oldLevel, float) {
    if (m_campType != Creature::CampType::E_PLAYER || !m_owner || !m_expSlider || !who.m_cardInfo) return;
    // The card already holds the new level, while the message brings the old one.
    const int level = who.m_cardInfo->level;
    if (level > oldLevel) who.LevelUpRecover(level);
    StartRoutine(&XwBattleHpBar::DoAddExpAnim, oldLevel, level);
}

// The bar fills at three levels per second.
Routine XwBattleHpBar::DoAddExpAnim(int oldLevel, int newLevel) {
    constexpr float SPEED = 3, WINDOW_TIME = 3;
    // The screen stays locked while the bar moves. The loop also ends if the owner goes away, so
    // Hide below is still reached.
    XwLockScreenWindow::Create(10);
    // Each level counts as 1. From level 5 at 0.4 to level 7 at 0.2, the target is 0.2 + 2 = 2.2,
    // so the bar runs 1.8 levels in 0.6 seconds.
    const float target = XwCharacterDataMgr::GetCurrCardExpPercent(*m_owner->m_cardInfo) + float(newLevel - oldLevel);
    int shown = 0;  // levels gained
    for (float value = m_expSlider->GetValue(); value < target && m_owner; co_await NextFrame()) {
        value = std::min(target, value + SPEED * Time::Delta());
        // Only the fraction is shown, so the bar starts again from empty at each level: 1.3 is
        // drawn as 0.3.
        m_expSlider->SetValue(value - std::floor(value));
        // Goes on only when a whole number has been passed. In the example, passing 1 announces
        // level 6 and passing 2 level 7; the second condition stops at the new level.
        if (int(value) <= shown || oldLevel + shown >= newLevel) continue;
        const int level = oldLevel + ++shown;
        m_lvLabel->SetText(Text("LEVEL", level));
        // Each level gained opens its own window, which removes itself after three seconds while
        // the bar moves on.
        Destroy(XwCharacterLevelUpWindow::Create(*m_owner->m_cardInfo, level - 1, level), WINDOW_TIME);
        XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_LEVEL_UP);
    }
    XwLockScreenWindow::Hide();
}
