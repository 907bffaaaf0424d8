#include "XwPropertyRun.h"

#include "FeatureStones.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwConsumeQueryWindow.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPropertyStones.h"
#include "XwSkillDataMgr.h"
#include "abilities.h"
#include "ability_tables.h"
#include "property_root.h"

XW_COMPONENT(XwPropertySan)
XW_COMPONENT(XwPropertyRun)

using Self = XwPropertyRun;
using Mgr = XwCharacterDataMgr;

void XwPropertySan::Show(const XwVnAbilityData& ability, State state) {
    m_abilityId = ability.m_vnAbilityId;
    GetObject().SetId(m_abilityId);
    m_name->SetText(ability.m_vnAbilityName);
    m_describe->SetText(ability.m_vnAbilityDescribe);
    m_stones->SetText(
        state == INBORN ? "" : Text("TRAIT_STONES", XwItemDataMgr::GetBackpackItemAmount(ability.m_vnAbilityStoneId)));
    SetActive(JhBtn, state == CAN_LEARN);
    SetActive(Tip, state == ACTIVE || state == INBORN);
    SetActive(Mega2Btn, state == ONLY_LAST_FORM);
}

// ---- The page

void Self::Created() {
    OnReply(ActivateFeatureCS::MESSAGE, [] { XwPopupWindow::ShowPopupWindow(Text("TRAIT_LEARNED")); });
    OnReply(UnlockSecondCharacteristicCS::MESSAGE, [] { XwPopupWindow::ShowPopupWindow(Text("UNLOCK_SUCC")); });
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::SetLocalUIData);
}

void Self::Show(const CardPtr& card) {
    const bool isOther = std::exchange(m_card, card) != card;
    if (isOther) m_isInSecondCharacteristicPanel = false;
    const auto species = Mgr::GetLocalCharacter(card->cardId);
    SetActive(m_secondCharacteristicBtn, species && species->m_secondCharacteristic > 0);
    m_secondCharacteristicBtn->GetObject().GetBelow<KitLabel>()->SetText(
        Text(card->isSecondCharacteristicOpen ? "SECOND_CHARACTERISTIC" : "SECOND_CHARACTERISTIC_UNLOCK"));
    SetLocalUIData();
    if (isOther) m_scroll->ResetPosition();
}

void Self::SetLocalUIData() {
    const auto species = m_card ? Mgr::GetLocalCharacter(m_card->cardId) : nullptr;
    if (!species) return;
    m_first->SetValue(!m_isInSecondCharacteristicPanel);
    m_secondCharacteristicBtn->SetValue(m_isInSecondCharacteristicPanel);
    const int group = m_isInSecondCharacteristicPanel ? species->m_secondCharacteristic : species->m_characteristic;
    const int active = m_isInSecondCharacteristicPanel ? m_card->secondCharacteristicId : m_card->characteristicId;
    std::vector<std::pair<XwVnAbilityData, XwPropertySan::State>> abilities;
    for (const int id : m_isInSecondCharacteristicPanel ? rec::List<int32_t>() : species->m_passiveSkillList)
        if (const auto move = XwSkillDataMgr::GetPassiveSkillInfo(id))
            abilities.push_back(
                {{.m_vnAbilityName = move->m_name, .m_vnAbilityDescribe = move->m_desc}, XwPropertySan::INBORN});
    for (const auto& row : SharedTables::Property->m_XwVnCharacteristicList)
        if (row.m_petId == group)
            if (const auto ability = FeatureStones::GetAbility(row.m_characteristicId))
                abilities.push_back(
                    {*ability, ability->m_vnAbilityId == active ? XwPropertySan::ACTIVE : XwPropertySan::CAN_LEARN});
    if (const auto own = FeatureStones::GetAbility(active);
        own && !std::ranges::count(abilities, XwPropertySan::ACTIVE, &decltype(abilities)::value_type::second))
        abilities.push_back({*own, XwPropertySan::ACTIVE});  // the species can't learn it any more
    const auto exclusive = m_isInSecondCharacteristicPanel ? nullptr : GetExclusive();
    if (exclusive) abilities.push_back({*exclusive, XwPropertySan::ONLY_LAST_FORM});
    m_GridTrans->Fill<XwPropertySan>("Characters/TraitRow", abilities, [](XwPropertySan& row, const auto& ability) {
        row.Show(ability.first, ability.second);
    });
}

RowPtr<XwVnAbilityData> Self::GetExclusive() const {
    const auto isLast = [](const XwLocalCharacterInfo& species) {
        return species.m_modelName.find("Mega2") != std::string::npos;
    };
    const auto own = Mgr::GetLocalCharacter(m_card->cardId);
    if (isLast(*own)) return nullptr;
    const auto branch = m_card->branchId > 0 ? Mgr::GetLocalCharacter(m_card->branchId) : nullptr;
    const int route = branch ? branch->m_route : 1;
    for (const auto* species : Mgr::GetLocalDatasBySerise(own->m_serise))
        if (isLast(*species) && species->m_route == route)
            return FeatureStones::GetAbility(species->m_exclusiveAbility);
    return nullptr;
}

// ---- Changing the ability

void Self::OnClickJihuoBtn(Object& button) {
    m_featureId = button.GetAbove<XwPropertySan>()->GetAbilityId();
    const int stone = FeatureStones::GetAbility(m_featureId)->m_vnAbilityStoneId;
    if (!XwItemDataMgr::IsBackpackItemExist(stone)) {
        XwPopupWindow::ShowPopupWindow(Text("STONE_NOT_OWNED"));
        return XwGainAndComposeWindow::Create(stone, GainAndComposeType::ThroughType);
    }
    const int now = m_isInSecondCharacteristicPanel ? m_card->secondCharacteristicId : m_card->characteristicId;
    const std::string question =
        Text("TRAIT_LEARN", XwItemDataMgr::GetItemNameByQuality(stone), FeatureStones::GetName(m_featureId));
    XwCommon::Ask(now > 0 ? question + Text("TRAIT_FORGET", FeatureStones::GetName(now)) : question,
                  Callback(this, &Self::ChangeTeXing));
}
void Self::ChangeTeXing() {
    ActivateFeatureCS request{.petId = m_card->id};
    (m_isInSecondCharacteristicPanel ? request.secondCharacteristicId : request.featureId) = m_featureId;
    HttpMgr::HttpCmdWaitingRequest(request);
}

// ---- The second ability

void Self::OnClickFirst() {
    m_isInSecondCharacteristicPanel = false;
    SetLocalUIData();
    m_scroll->ResetPosition();
}
void Self::OnClickSecondCharacteristicBtn() {
    const auto species = Mgr::GetLocalCharacter(m_card->cardId);
    if (m_card->isSecondCharacteristicOpen) {
        m_isInSecondCharacteristicPanel = true;
        SetLocalUIData();
        return m_scroll->ResetPosition();
    }
    m_secondCharacteristicBtn->SetValue(false);
    m_first->SetValue(true);
    const auto price = Mgr::GetUnlockSecondCharacteristicCostInfo(species->m_characteristicUnlockId);
    if (!price) return;
    for (const auto& cost : price->mCostItemList)
        if (!XwMoney::OpenRecharge(cost.mItemId, cost.mNum)) return;
    XwConsumeQueryWindow::Create(Text("SECOND_CHARACTERISTIC_ASK"), {this, &Self::UnlockSecondCharacteristicReq}, {},
                                 *price);
}
void Self::UnlockSecondCharacteristicReq() {
    HttpMgr::HttpCmdWaitingRequest(UnlockSecondCharacteristicCS{.petId = m_card->id});
}

// ---- Stones

void Self::OnClickHeBtn() { XwPropertyHeRun::Open(); }
void Self::OnClickBreakBtn() { XwPropertyBreakRun::Open(); }
void Self::OnClickFenBtn() { Make("Windows/XwPeculiarityActivate"); }
void Self::OnClickYanBtn() { Make("Windows/XwPropertyStudy"); }
