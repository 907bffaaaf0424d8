#include "XwUIEvolution.h"

#include "CostList.h"
#include "CreatureStats.h"
#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEvolutionWindow.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwEvoSpecialMegaWin.h"
#include "XwFettersRun.h"
#include "XwLastEvolutionPanel.h"
#include "XwQueryWindow.h"
#include "XwTeamsData.h"
#include "XwUIBreakMatSlot.h"
#include "XwUICharacterAbilityItem.h"
#include "XwUIEvoSelection.h"
#include "XwUIIntimacyPanel.h"
#include "XwUtils.h"
#include "evolution.h"

XW_COMPONENT(XwEolutionShowItem)
XW_COMPONENT(XwUIEvolution)

using Self = XwUIEvolution;
using Mgr = XwCharacterDataMgr;

static constexpr int RANK_BEFORE_LAST = 4, RANK_LAST = 5;  // m_petRank before and after the last evolution

// Returns the stats after an evolution. The base stats change, and all that the creature has gained since stays.
static XwCharacterAbility GetStatsAfterEvolution(Card card, SpeciesId petId) {
    constexpr float Card::*FACTORS[] = {&Card::hpMaxAdd,         &Card::physicalDamageAdd, &Card::physicalDefenceAdd,
                                        &Card::specialDamageAdd, &Card::specialDefenceAdd, &Card::speedAdd};
    const int rarity = Mgr::GetLocalCharacter(card.cardId)->m_rare;
    const auto getBorn = [&] { return CreatureStats::GetBase({}, Mgr::GetNewAbilityInfo(card, card.awakenAgain)); };
    const CreatureStats::Values before = getBorn();
    card.cardId = petId;
    const CreatureStats::Values born = getBorn();
    for (Ability& own : card.ability) own.value += born.at(size_t(own.type - 1)) - before.at(size_t(own.type - 1));
    int stat = 0;
    for (const auto factor : FACTORS) {  // the bonus from closeness depends on the rarity
        ++stat;
        card.*factor = (card.*factor > 0 ? card.*factor : 1) / XwUIIntimacyPanel::GetFactor(card, rarity, stat) *
                       XwUIIntimacyPanel::GetFactor(card, Mgr::GetLocalCharacter(petId)->m_rare, stat);
    }
    const XwLocalAbilityInfo nature = Mgr::GetNewAbilityInfo(card, card.awakenAgain);
    return Mgr::GetCharacterAbility(card, card.level, &nature);
}

// ---- A form

void XwEolutionShowItem::Show(const Stage& stage) {
    const auto species = Mgr::GetLocalCharacter(stage.petId);
    nameLabel->SetText(species ? species->m_name : Text("SHADOW_PET_NAME"));
    SetActive(m_avatarTexture, species != nullptr);
    SetActive(m_ShadowPetObj, !species);
    if (species) XwAvatarMgr::CreateAvatarSlide(stage.petId, m_avatarTexture);
    SetActive(m_CurrentObj, stage.isOwn);
    SetActive(m_NextSpriteObj, !stage.isLast);
    SetActive(m_SelectionObj, stage.isBranch);
    SetActive(m_hasLastEvolutionObj, stage.hasLastEvolution);
    SetActive(Mega2Btn, species && (species->m_exclusiveSkill > 0 || species->m_exclusiveAbility > 0));
    GetObject().SetId(stage.petId);
}

// ---- The line of forms

void Self::Created() { OnReply(CardEvolutionCS::MESSAGE, &Self::OnEvolved); }

void Self::Show(const CardPtr& card) {
    m_card = card;
    ShowStages(card->branchId);
}
void Self::F_SelectionPet(SpeciesId branchId) { ShowStages(branchId); }

void Self::ShowStages(SpeciesId branchId) {
    const auto line = Mgr::F_GetAllPetModeNameListByBranchId(branchId > 0 ? branchId : m_card->cardId);
    const bool isOther = std::exchange(v_CurrentEvoList, line) != line;
    const auto own = Mgr::GetLocalCharacter(m_card->cardId);
    const bool mayChoose = XwUtils::ParseBool(Text("BRANCHES_EVOLUTION_SWITCH"));
    const auto [forkId, branches] = Mgr::F_GetBranchList(m_card->cardId, v_CurrentEvoList);
    m_Grid->Fill<XwEolutionShowItem>(
        "Characters/EvolutionStage", v_CurrentEvoList, [&](XwEolutionShowItem& item, SpeciesId petId, int index) {
            const auto species = Mgr::GetLocalCharacter(petId);
            item.Show(
                {.petId = petId,
                 .isOwn = petId == m_card->cardId,
                 .isLast = index + 1 == int(v_CurrentEvoList.size()),
                 .isBranch = mayChoose && petId == forkId && !branches.empty(),
                 .hasLastEvolution = own && species && own->m_petRank == RANK_LAST && species->m_petRank == RANK_LAST});
        });
    const int place = int(std::ranges::find(line, m_card->cardId) - line.begin());
    if (std::exchange(m_place, place) != place || isOther)
        m_ScrollView->SetProgress(float(place) / float(std::max(1, int(line.size()) - 1)));
    F_SetExpentProp();
}

SpeciesId Self::GetNextId() const {
    const auto own = std::ranges::find(v_CurrentEvoList, m_card->cardId);
    return own == v_CurrentEvoList.end() || std::next(own) == v_CurrentEvoList.end() ? SpeciesId() : *std::next(own);
}

// ---- The next form

void Self::F_SetExpentProp() {
    const auto species = Mgr::GetLocalCharacter(m_card->cardId);
    if (!species) return;
    const bool isLastNext = species->m_petRank == RANK_BEFORE_LAST && species->m_evolutionCond != 0;
    const bool isGrown = species->m_petRank >= RANK_BEFORE_LAST ||
                         (!v_CurrentEvoList.empty() && v_CurrentEvoList.back() == m_card->cardId);
    SetActive(m_lastEvolutionObj, isLastNext);
    SetActive(m_MaxEvolutionTips, isGrown && !isLastNext);
    SetActive(m_needConditionState, !isGrown);
    SetAblity(GetNextId());
    ShowView();
    if (!isGrown) ShowNeeds();
}

// Switches between the stats and the picture of the next form.
void Self::EvolutionPreviewListen() {
    m_isModelShown = !m_isModelShown;
    ShowView();
}
void Self::ShowView() {
    const SpeciesId next = GetNextId();
    const bool isKnown(Mgr::GetLocalCharacter(next));
    SetActive(m_previewBtn, isKnown);
    m_previewLabel->SetText(Text(m_isModelShown ? "EVOLUTION_MODE" : "EVOLUTION_PREVIEW"));
    SetActive(m_ablityNode, !m_isModelShown || !isKnown);
    XwCommon::DestroyAllChildren(m_nextAvatarRoot);
    if (!m_isModelShown || !isKnown) return;
    const Ref<Object> avatar = XwAvatarMgr::CreateUiAvatarWithAnimation(next, m_nextAvatarRoot);
    const float scale = Mgr::F_GetScaleByCardIdAndUI(next, enScaleUI::scalePetAttribute);
    if (avatar && scale > 0) avatar->SetLocalScale(scale);
}

void Self::SetAblity(SpeciesId nextId) {
    const auto next = Mgr::GetLocalCharacter(nextId);
    if (!next) return XwUICharacterAbilityItem::ShowAll(m_ablityNode, *m_card);
    XwUICharacterAbilityChangeItem::ShowAll(m_ablityNode, Mgr::GetCharacterAbility(*m_card),
                                            GetStatsAfterEvolution(*m_card, next->m_id));
}

// In the second awakening, all steps of the first one count, too.
int Self::GetAwake() const {
    return m_card->awakenLevel + (m_card->awakenAgain ? Mgr::GetCardMaxAwakeLv(m_card->cardId, false) : 0);
}

void Self::ShowNeeds() {
    const auto needs = Mgr::GetEvolutionConditionInfo(m_card->cardId);
    SetActive(m_evolutionBtnRedPoint, XwCharacterRedPointDataMgr::CheckCanEvolution(*m_card));
    SetActive(m_needAwakeLabel, needs && needs->m_needAwakeLv != 0);
    if (needs)
        m_needAwakeLabel->SetText(
            FormatRequirement(Text("AWAKE_TIMES", needs->m_needAwakeLv), GetAwake() >= needs->m_needAwakeLv));
    m_needLvLabel->SetText(needs ? FormatRequirement(Text("LEVEL", needs->m_needLv), m_card->level >= needs->m_needLv)
                                 : "");
    const auto* items = Mgr::GetEvolutionExpendItemList(m_card->cardId);
    m_PropParent->Fill<XwUIBreakMatSlot>(
        "Backpack/UIBreakMatSlot", items ? *items : rec::List<XwLocalCharacterEvolutionCond::ExpendItem>(),
        [](XwUIBreakMatSlot& slot, const auto& item) { slot.Create(item.m_itemId, item.m_itemAmount); });
}

// ---- Evolving

void Self::OnClickEvolution() {
    const bool isReady = XwCharacterRedPointDataMgr::CheckCanEvolution(*m_card);  // if not, a later check says why
    std::string warning;
    if (Mgr::F_IsBranchCard(m_card->cardId, v_CurrentEvoList)) {
        const SpeciesId next = GetNextId();
        XwUIEvoSelection::SelectBranch(m_card, next);
        if (isReady) warning = Text("EVO_Attri_Card_Tips", Mgr::GetLocalCharacter(next)->m_name);
    }
    if (isReady && XwFettersRun::WouldLoseSeat(*m_card)) warning += Text("EVOLUTION_OFF_BENCH");
    if (warning.empty()) GoOnEvolution();
    else XwCommon::Ask(warning, Callback(this, &Self::GoOnEvolution));
}

void Self::GoOnEvolution() {
    const auto needs = Mgr::GetEvolutionConditionInfo(m_card->cardId);
    if (!needs) return;
    if (GetAwake() < needs->m_needAwakeLv)
        return XwCommon::Ask(Text("EVOLUTION_AWAKE_FIRST_ASK"), Callback(this, &Self::GoAwakePanel));
    m_before = *m_card;
    m_to = GetNextId();
    m_oldPowerValue = XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE);
    HttpMgr::HttpCmdWaitingRequest(CardEvolutionCS{.cardId = m_card->id});
}
void Self::GoAwakePanel() { XwCharacterWindow::GetInstance()->OpenPage("Awake"); }

void Self::OnEvolved() { XwCharacterEvolutionWindow::Create(m_card, m_before, m_to, m_oldPowerValue); }

// ---- Other windows

void Self::OnClickSelection() {
    const auto [forkId, branches] = Mgr::F_GetBranchList(m_card->cardId, v_CurrentEvoList);
    XwUIEvoSelection::F_Create({.card = m_card, .forkId = forkId, .branches = branches, .chosen = m_card->branchId},
                               {this, &Self::F_SelectionPet});
}
void Self::OnClickLastEvolution() { XwLastEvolutionPanel::Create(m_card, false); }
void Self::OnClickHasLastEvolution() { XwLastEvolutionPanel::Create(m_card, true); }
void Self::Mega2BtnClick(int petId) { XwEvoSpecialMegaWin::Create(SpeciesId(petId)); }
