#include "XwFieldStatePanel.h"

#include <set>

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterRecoverData.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwSingleton.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwUIChooseCardItem.h"
#include "XwVipLocalDataMgr.h"
#include "creature.h"
#include "formations.h"

XW_COMPONENT(XwFieldStatePanel)

namespace {

// The creatures whose possible evolution the player has looked at, with their species then.
std::set<std::pair<CreatureId, int>> s_seenEvolutions;
const Singletons::ResetAtLogin s_reset(s_seenEvolutions);

bool HasNewEvolution(const Card& card) {
    return !s_seenEvolutions.contains({card.id, card.cardId}) && XwCharacterRedPointDataMgr::CheckCanEvolution(card);
}

int GetFreeRests() { return XwVipLocalDataMgr::GetVnRecoveryTimes(XwPlayer::Instance->GetVipLv()); }

bool IsOutsideTown() {
    using Mgr = XwSceneDataMgr;
    return Mgr::IsCurAreaType(Mgr::SceneType_Field) || Mgr::IsCurAreaType(Mgr::SceneType_Cavern) ||
           Mgr::IsCurAreaType(Mgr::SceneType_Special);
}

bool IsInValley() { return XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Duplicate); }

bool IsOnStairs() { return XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Champion); }

// The copies of creatures that fight in the player's area and keep their damage there; empty in most areas.
XwTeamsData::Cards GetCopies() {
    const XwTeamsData& teams = *XwTeamsData::Instance;
    if (XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari)) return teams.m_safariCopies;
    if (IsOnStairs()) return teams.m_championCopies;
    return {};
}

}  // namespace

void XwFieldStatePanel::Created() {
    m_self = this;
    Messenger::AddListener(XwMacro::E_DUP_FORMAT, this, &XwFieldStatePanel::Slide);
    Messenger::AddListener(XwMacro::CST_UPDATE_FIELD_STATE, this, &XwFieldStatePanel::Show);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &XwFieldStatePanel::Show);
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE_FINISH, this, &XwFieldStatePanel::Show);
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &XwFieldStatePanel::Show);
    OnReply(GetFormationsSC::MESSAGE, &XwFieldStatePanel::Show);
    OnReply(CardResumeCS::MESSAGE, &XwFieldStatePanel::OnRecovered);
    OnReply(CardDataSC::MESSAGE, &XwFieldStatePanel::Show);  // has the number of rests taken today
}

void XwFieldStatePanel::Show() {
    XwUIChooseCardItem::EndDrags(m_cardItemNode->GetObject());
    std::vector<CardPtr> places = XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_TEAM_PVE).GetCards();
    m_isForValley = IsInValley() && !places.empty();
    const XwTeamsData::Cards copies = GetCopies();
    if (!m_isForValley) places = copies.empty() ? XwTeamsData::GetPveTeamCardList() : copies;
    places.resize(XwCharacterDataMgr::CST_MAX_FORMATION_VN_AMOUNT);
    m_cardItemNode->Fill<XwUIChooseCardItem>(
        "Characters/CharacterChooseCardItem", places, [this](auto& item, const CardPtr& card) {
            item.Create(card);
            item.SetAcross(true);
            item.ShowAsSign();
            item.ShowBars(true);
            item.ShowRedPoint(&HasNewEvolution);
            item.m_OnClickCallback = Callback<XwUIChooseCardItem&>(this, &XwFieldStatePanel::OnItemClicked);
            item.DragFinishCallback = Callback<>(this, &XwFieldStatePanel::OnArranged);
        });
    SetActive(m_recoverBtn, IsOutsideTown() && !XwTeamsData::GetPveTeamCardList().empty());
    const int left = std::max(0, XwCharacterDataMgr::GetRemainPetRecoverTimes());
    m_recoverLabel->SetText(Format("{0}/{1}", left, GetFreeRests()));
}

void XwFieldStatePanel::OnItemClicked(XwUIChooseCardItem& item) {
    const Card& card = *item.GetCardInfo();
    if (!HasNewEvolution(card)) return XwCharacterWindow::Create(card.id);
    s_seenEvolutions.insert({card.id, card.cardId});
    item.ShowRedPoint(&HasNewEvolution);
    XwCharacterWindow::CreateToEvolve(card.id);
}

void XwFieldStatePanel::OnArranged() {
    XwTeamsData::Cards team;
    for (const auto& item : m_cardItemNode->GetObject().GetOfChildren<XwUIChooseCardItem>())
        if (item->GetCardInfo()) team.push_back(item->GetCardInfo());
    XwTeamsData& teams = *XwTeamsData::Instance;
    if (m_isForValley) Messenger::Broadcast(XwMacro::CAST_TEAM_PVE_FORMATION, teams.m_TeamPVE_1.PackData(team).info);
    else if (!teams.m_safariCopies.empty()) teams.m_safariCopies = team;  // until the player leaves the catching zone
    else if (IsOnStairs() && !XwTeamsData::GetChampionCardList().empty())
        Messenger::Broadcast(XwMacro::CAST_GOGAME_VlANE_FORMATION, teams.m_championTeamInfo.PackData(team).info);
    else XwTeamsData::SavePveTeam(team);
}

void XwFieldStatePanel::Slide(bool in) {
    constexpr float HIDDEN_OFFSET = 140, SECONDS = 0.2f;
    Object& list = m_cardItemNode->GetObject();
    KitTweenPosition::Start(&list, list.GetLocalPosition(), {0, in ? 0 : -HIDDEN_OFFSET}, SECONDS);
}

void XwFieldStatePanel::OnFold() {
    const bool isOn = !IsActive(m_strip);
    SetActive(m_strip, isOn);
    m_showSprite->SetSpriteName(isOn ? "arrow_left" : "arrow_right");
    XwSoundMgr::PlayUiSeByAb(isOn ? UISoundEffectType::E_COMMON_MENU_OPEN : UISoundEffectType::E_COMMON_MENU_CLOSE);
}

// ---- Resting

void XwFieldStatePanel::OnRecoverClicked() {
    if (XwCharacterDataMgr::IsPveStateMax()) return XwPopupWindow::ShowPopupWindow(Text("PET_STATE_MAX"));
    if (XwCharacterDataMgr::GetRemainPetRecoverTimes() > 0) return PetRecover();
    const int paid = 1 - XwCharacterDataMgr::GetRemainPetRecoverTimes();  // paid rests today, including this one
    const int price = XwVipLocalDataMgr::VipExpendPrice(paid, XwVipLocalDataMgr::E_VN_RECOVER);
    if (price < 0 || XwVipLocalDataMgr::GetLimit(XwVipLocalDataMgr::E_VN_RECOVER) < paid)
        return XwPopupWindow::ShowPopupWindow(Text("AP_BUY_NO_BUY_TIME"));
    XwMoney::AskForDiamond(price, Text("EXPEND_RECOVER_PET", price), &XwFieldStatePanel::PetRecover);
}

void XwFieldStatePanel::PetRecover() {
    CardResumeCS request;
    for (const CardPtr& card : XwTeamsData::GetPveTeamCardList()) request.cardId.push_back(card->id);
    HttpMgr::HttpCmdWaitingRequest(request);
}

void XwFieldStatePanel::OnRecovered() {
    constexpr float SHOWN = 2;
    for (const CardPtr& card : XwTeamsData::GetPveTeamCardList()) XwCharacterDataMgr::SetPbCardRecover(*card);
    Show();
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_RECOVER);
    for (const auto& item : m_cardItemNode->GetObject().GetOfChildren<XwUIChooseCardItem>())
        Destroy(Make("Effects/UI/VN_Eff_UIEff_VnUI_Recover", item->GetObject()), SHOWN);
}
