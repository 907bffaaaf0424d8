#include "XwPetStonePanel.h"

#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwPetStoneWindows.h"
#include "creature.h"
#include "creature_stone_tables.h"

XW_COMPONENT(XwPetStoneGrooveItemSlot)
XW_COMPONENT(XwPetStonePanel)

namespace {

using Ability = XwLocalSuperPetStoneAbility;

std::string Number(const Ability::AttributeInfo& attribute, float number) {
    constexpr int PERCENT = 2;
    return attribute.m_percentageType == PERCENT ? Format("{0}%", std::round(number * 1000) / 10)
                                                 : Format("{0}", number);
}

}  // namespace

std::string XwPetStonePanel::GetEffects(int itemId, int level, const Card* card, bool next) {
    const auto abilities = XwItemDataMgr::GetSuperPetStoneAbilityList(itemId, level);
    const auto after = next ? XwItemDataMgr::GetSuperPetStoneAbilityList(itemId, level + 1) : abilities;
    const auto conditions = XwItemDataMgr::GetSuperPetStoneConditionList(itemId, level);
    std::string text = Text("PET_STONE_EFFECTS");
    for (size_t i = 0; i < abilities.size(); ++i) {
        const auto condition = std::ranges::find(conditions, abilities[i]->m_petCondittionSys,
                                                 &XwLocalSuperPetStoneCondition::m_suitCondition);
        if (condition == conditions.end()) continue;
        std::string line =
            Text("PET_STONE_EFFECT" + std::to_string((*condition)->m_needColorType), (*condition)->m_needPetStoneNum,
                 Text("CONDITION_QUALITY" + std::to_string((*condition)->m_needQuality)));
        const auto& attributes = abilities[i]->m_attributeInfoList;
        for (size_t j = 0; j < attributes.size(); ++j) {
            line += (j ? " " : "") + Text("ZCRYSTAL_PET_ABILITY" + std::to_string(attributes[j].m_attributeType)) +
                    "+" + Number(attributes[j], attributes[j].m_attributeNum);
            if (next && i < after.size() && j < after[i]->m_attributeInfoList.size())
                line += Text("PET_STONE_STRENGTHENED",
                             Number(attributes[j],
                                    after[i]->m_attributeInfoList[j].m_attributeNum - attributes[j].m_attributeNum));
        }
        const bool awake = card && XwCharacterDataMgr::IsActiveSuperPStoneCondition(**condition, *card);
        text += "\n" + (awake ? Text("PET_STONE_AWAKE", line) : line);
    }
    return text;
}

void XwPetStonePanel::Show(const CardPtr& card) {
    m_card = card;
    for (size_t place = 0; place < m_pStoneGrooveList.size(); ++place)
        m_pStoneGrooveList[place]->ShowStone(*card, int(place));
    const auto sums = XwCharacterDataMgr::GetCardPStonePropertyList(*card);
    for (size_t i = 0; i < sums.size(); ++i)
        m_propertyItemList[i]->SetText(Format("+{0}", std::round(sums[i] * 10) / 10));
    const auto super = std::ranges::find(card->pStones, 0, &pStone::index);
    m_superPStoneConditionEffect->SetText(super == card->pStones.end()
                                              ? Text("PET_STONE_NO_SUPER")
                                              : GetEffects(super->itemid, super->lv, card.get(), false));
}

void XwPetStonePanel::PStoneGrooveClick(int place) { XwPetStoneAddItemPanel::Create(m_card, place); }
void XwPetStonePanel::OnRule() { XwTeamRuleWin::CreateWin("PET_STONE_RULE"); }
void XwPetStonePanel::OpenSmelt() { XwPetStoneSmeltPanel::Create(); }
void XwPetStonePanel::OpenStrengthen() { XwPetStoneStrengthenPanel::Create(); }

void XwPetStoneGrooveItemSlot::Init() {
    XwUIItemBaseSlot::Init();
    m_isEmptyCanClick = true;
}
void XwPetStoneGrooveItemSlot::ShowStone(const Card& card, int place) {
    m_slotIndex = place;
    const auto stone = std::ranges::find(card.pStones, place, &pStone::index);
    SetMaskSprite(stone == card.pStones.end() ? "plus" : "");
    if (stone == card.pStones.end()) return Clear();
    Create(stone->itemid);
    if (place == 0) SetAmountLabelText("+" + std::to_string(stone->lv));
}
void XwPetStoneGrooveItemSlot::ClickHandler() {
    GetObject().GetAbove<XwPetStonePanel>()->PStoneGrooveClick(m_slotIndex);
}
