#include "XwBattleResultPvePanel.h"

#include "FightKind.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "Texts.h"
#include "Touch.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterLevelUpWindow.h"
#include "XwCommon.h"
#include "XwItem.h"
#include "XwPlayer.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwUICharacterBattleResultSlot.h"
#include "XwUIDataMgr.h"
#include "XwUserDataMgr.h"
#include "XwUtils.h"
#include "catching_zone.h"

XW_COMPONENT(XwBattleResultPvePanel)

using Panel = XwBattleResultPvePanel;
using ItemId = XwItem::ID;

static bool IsTrainerBattle() { return XwBattleDataMgr::GetKind().isTrainer; }

static float PlayerExpShare() {
    const int level = XwPlayer::Instance->m_lv;  // 0 in the very first fight, before the player has a name
    const int need = level ? XwUserDataMgr::GetLvNeedExp(level) : 0;
    return need > 0 ? float(XwPlayer::Instance->m_currExp) / float(need) : 1;
}

void Panel::Created() {
    XwBattleResultBase::Created();
    Messenger::AddListener(XwMacro::PetTeam_ExpUpdate, this, &Panel::ShowPetExpList);
}
void Panel::RememberPlayer() {
    m_lastPlayerLv = XwPlayer::Instance->m_lv;
    m_lastPlayerExpPercent = PlayerExpShare();
}
void Panel::Disabled() {
    XwTeamsData::ClearOldCardList();
    Destroy(m_newLevel);
}

void Panel::ShowResult(const PassLevelSC& result, bool isWin, const Card* card) {
    m_isWin = isWin;
    m_stars.clear();
    const bool hasStars = isWin && IsTrainerBattle() && XwBattleDataMgr::m_currInstanceInfo.m_hasStars;
    if (hasStars && result.starInfo.size() == m_starItemArr.size())
        m_stars.assign(result.starInfo.begin(), result.starInfo.end());
    SetActive(m_starSetGroup, hasStars);
    if (const auto npc = XwBattleDataMgr::GetCurrNpcInfo(); npc && hasStars)
        m_condition3->SetText(Text("BATTLE_RS_WITHIN_ROUNDS", npc->m_roundNumber));
    for (const auto& star : m_starItemArr) SetActive(star, false);

    // Gold is added up and shown last. Experience isn't listed here, since it has its own labels.
    m_rewards.clear();
    int gold = 0, exp = 0;
    const bool damageCounts = XwBattleDataMgr::GetKind().countsDamage;
    if (isWin || damageCounts)
        for (const ItemMsg& item : XwBattleDataMgr::m_battleRewardList) {
            if (item.itemId == ItemId::E_GOLD) gold += item.itemCount;
            else if (item.itemId == ItemId::E_PLAYER_EXP) exp = item.itemCount;
            else if (item.itemId != ItemId::E_CHARACTER_EXP && item.itemId != ItemId::E_INTIMACY)
                m_rewards.push_back(item);
        }
    if (gold > 0) m_rewards.push_back({.itemId = ItemId::E_GOLD, .itemCount = gold});
    m_playerExpLabel->SetText(exp > 0 ? "+" + std::to_string(exp) : "");
    if (!isWin) ShowTeam(XwBattleDataMgr::m_currInstanceInfo.m_playerCardList);

    const bool isCaught = isWin && card && XwBattleDataMgr::m_battleRewardList.empty();
    SetActive(m_getPetPanel, isCaught);
    SetActive(m_RewardPanel, !m_rewards.empty());
    SetActive(m_safariTipGo, false);
    m_rewardItemsGrid->DestroyChildren();
    if (isCaught) SetCapturePetData(*card);
    const bool isInTeam = isCaught && XwTeamsData::Instance->m_pveTeamInfo.Contains(card->id);
    const bool isMythical = XwBattleDataMgr::m_currInstanceInfo.m_isMythAnimalBattle;
    const char* tip = "BATTLE_RS_WON";
    if (!isWin && XwBattleDataMgr::now.m_hasGivenUp) tip = "BATTLE_RS_GAVE_UP";
    else if (!isWin) tip = damageCounts ? "BATTLE_RS_HURT_IT" : "BATTLE_RS_LOST";
    else if (isMythical) tip = "BATTLE_RS_MYTHICAL";
    else if (isCaught) tip = isInTeam ? "BATTLE_RS_CAUGHT" : "GETPET_IN_SHED";
    m_tip->SetText(Text(tip));

    ShowPlayer();
    Open(isWin);
    if (isCaught) Celebrate(card->cardId, true);
    SetActive(m_helpBtn, !isWin);
    StopRoutine(&Panel::DoWinResultAnim);
    if (isWin) StartRoutine(&Panel::DoWinResultAnim);
}

void Panel::ShowSafariResult(const EndHuntingBattleSC& reply, bool isWin, const Card& card) {
    ShowResult({}, isWin, isWin ? &card : nullptr);
    if (isWin && !card.id) {  // defeated, not caught
        m_tip->SetText(Text("BATTLE_RS_WON"));
        m_getPetTitle->SetText("");
        m_characterLb->SetText("？");
    }
    SetActive(m_safariTipGo, isWin);
    m_safariIngral->SetText(std::to_string(reply.score));
    const auto coins = FindRow(reply.reward, &ItemMsg::itemId, int(ItemId::E_SAFARI_COIN));
    m_safariCoin->SetText(std::to_string(coins ? coins->itemCount : 0));
}

void Panel::SetTip(const std::string& tip) { m_tip->SetText(tip); }

void Panel::SetCapturePetData(const Card& card) {
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    if (!species) return;
    m_petNameLb->SetText(species->m_name);
    m_getPetTitle->SetText(Text("BATTLE_RS_JOINS", species->m_name));
    m_abilityLb->SetText(std::to_string(XwCharacterDataMgr::GetLocalAbilityTotal(card)));
    m_characterLb->SetText(Text("ELFPETINDEX_TYPE_" + std::to_string(card.personalityId)));
    m_xiyouduBg->SetSpriteName(XwCharacterDataMgr::GetPetRankName(card));
    for (const auto& [badge, element] :
         {std::pair(m_element1, species->m_elementType1), {m_element2, species->m_elementType2}}) {
        SetActive(badge, element >= 0);
        if (element >= 0) XwCharacterDataMgr::SetElementSet(badge, {}, element);
    }
}

// ---- Showing the content step by step

void Panel::Revealed() { StartRoutine(&Panel::ShowAll); }

// Whether the player reads something in front of the result, such as the window about their new level.
static bool IsCovered(const Object& result) {
    const Ref<KitBox> above = Touch::FindInMiddle();
    return above && !above->GetObject().IsChildOf(result);
}

Routine Panel::ShowAll() {
    for (size_t i = 0; i < m_stars.size(); ++i) {
        if (m_stars[i] != 1) continue;
        SetActive(m_starItemArr[i], true);
        KitTweenScale::Start(m_starItemArr[i], {2, 2, 1}, {1, 1, 1}, 0.2f);
        co_await Seconds(0.2f);
    }
    XwCommon::ShowRewards(m_rewardItemsGrid, m_rewards);
    const std::vector<Object*> slots = m_rewardItemsGrid->GetObject().GetChildren();
    for (Object* slot : slots) slot->SetActive(false);
    for (int i = 0; i < m_rewardItemsGrid->GetObject().GetChildCount(); ++i) {
        Object& slot = m_rewardItemsGrid->GetObject().GetChild(i);
        slot.SetActive(true);
        KitTweenScale::Start(slot, {1.5f, 1.5f, 1}, slot.GetLocalScale(), 0.2f)->ease = Ease::InOut;
        co_await Seconds(0.15f);
    }
    XwBattleResultBase::Revealed();
    // Players who fought together leave the result together.
    if (!XwBattleDataMgr::IsTeamPve()) co_return;
    constexpr int SECONDS = 5;
    for (int left = SECONDS; left > 0; left = IsCovered(GetObject()) ? SECONDS : left - 1) {
        m_tip->SetText(Text("DUP_SETTLEMET_TIPS", left));
        co_await Seconds(1);
    }
    Goback();
}

Routine Panel::DoWinResultAnim() {
    constexpr float SPEED = 2;  // levels per second
    co_await Seconds(0.1f);
    const auto& player = XwPlayer::Instance;
    const float target = PlayerExpShare() + float(player->m_lv - m_lastPlayerLv);
    ShowPlayer();
    for (float value = m_lastPlayerExpPercent;; co_await NextFrame()) {
        value = std::min(target, value + SPEED * Time::Delta());
        m_expSlider->SetValue(
            value == target && target == std::floor(target) && target > 0 ? 1 : value - std::floor(value));
        m_playerLvLabel->SetText(Text("LEVEL", std::min(player->m_lv, m_lastPlayerLv + int(value))));
        if (value >= target) break;
    }
    co_await Seconds(0.1f);
    const bool hasServerSentTeam = m_teamPetGrid->GetObject().GetChildCount() > 0;  // false after practice fights
    if (!XwBattleDataMgr::GetKind().IsOnMap() || !hasServerSentTeam) {
        std::vector<Card> cards;
        for (const CardPtr& card : XwBattleDataMgr::m_currInstanceInfo.m_playerCardList) cards.push_back(*card);
        ShowPetExpList(cards);
    }
    co_await Until([this] { return !m_isShowingLevelUps && IsActive(m_backBtn); });  // the result is complete
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_LEVEL_UP);
}

// ---- The team

void Panel::ShowPetExpList(const std::vector<Card>& cards) {
    const auto& before = XwTeamsData::Instance->m_oldCardList;
    std::vector<Card> team;  // `cards` may contain other creatures, too
    for (const Card& old : before)
        if (const auto card = FindRow(cards, &Card::id, old.id)) team.push_back(*card);
    if (team.size() < before.size()) return;
    if (before.empty()) team = cards;
    m_teamPetGrid->Fill<XwUICharacterBattleResultSlot>(
        "Characters/UICharacterBattleResultItem", team,
        [&](XwUICharacterBattleResultSlot& slot, const Card& card, int i) {
            slot.Show(card, before.empty() ? nullptr : &before[size_t(i)]);
            XwUtils::SetBoxColliderUsable(slot.GetObject(), false);  // so that a tap on it also leaves the fight
        });
    std::vector<std::pair<Card, int>> leveledUp;  // with their old levels
    for (size_t i = 0; i < before.size(); ++i)
        if (team[i].level > before[i].level) leveledUp.emplace_back(team[i], before[i].level);
    StopRoutine(&Panel::ShowNewLevels);
    Destroy(m_newLevel);
    m_isShowingLevelUps = !leveledUp.empty();
    if (!leveledUp.empty()) StartRoutine(&Panel::ShowNewLevels, leveledUp);
}

// Presents the grown creatures one after another. Meanwhile, the player can read the result or leave it.
Routine Panel::ShowNewLevels(std::vector<std::pair<Card, int>> leveledUp) {
    constexpr float TITLE_SECONDS = 0.9f, LEVEL_UP_SECONDS = 2.5f;
    co_await Seconds(TITLE_SECONDS);
    const ImagePtr hero = m_avatarRoot->GetMainTexture();
    for (const auto& [card, oldLevel] : leveledUp) {
        ShowCreature(card.cardId);
        m_newLevel = XwCharacterLevelUpWindow::Create(card, oldLevel, card.level);
        if (m_newLevel) {  // to the right of the creature's picture
            const Ref<Object> sheet = m_newLevel->FindDeep("Sheet");
            sheet->SetLocalPosition({450, 184});
            sheet->SetLocalScale(0.75f);
        }
        XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_LEVEL_UP);
        co_await Seconds(LEVEL_UP_SECONDS);
        Destroy(m_newLevel);
    }
    m_avatarRoot->SetMainTexture(hero);
    m_isShowingLevelUps = false;
}
