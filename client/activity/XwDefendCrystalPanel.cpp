#include "XwDefendCrystalPanel.h"

#include "OpenUIStyle.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwEnterGameUI.h"
#include "XwFunctionOpen.h"
#include "XwInstanceItem.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "XwUICharacterSlots.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "mine_tables.h"

XW_COMPONENT(XwDefendCrystalPanel)
XW_COMPONENT(XwDCExploitItem)
XW_COMPONENT(XwUIMineItemSlot)
XW_COMPONENT(XwDCExploitPanel)
XW_COMPONENT(XwDCLootTargetItem)
XW_COMPONENT(XwDCLootSelectPanel)
XW_COMPONENT(XwStopExploitPopupWindow)

using Mgr = XwDefendCrystalMgr;

namespace {

constexpr int MAX_DIGGERS = 3;

int HoursOf(const Mine& mine) {
    const auto mineral = Mgr::GetMineral(mine.mineralId);
    return mineral ? mineral->minealTime : 0;
}
std::string NameOf(const Mine& mine) {
    const auto row = Mgr::GetMine(mine.mineId);
    return row ? std::string(row->mineName) : "";
}
int PowerOf(const rec::List<Card>& cards) {
    int power = 0;
    for (const Card& card : cards) power += XwCharacterDataMgr::GetPetPowerNum(card);
    return power;
}

}  // namespace

// ---- The window

void XwDefendCrystalPanel::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_DEFENDCRYSTAL_WINDOW, Make("Windows/XwDefendCrystal"));
}

void XwDefendCrystalPanel::Created() {
    using Self = XwDefendCrystalPanel;
    for (const int id :
         {GetMinesSC::MESSAGE, RefreshMineralSC::MESSAGE, endMineChallengeCS::MESSAGE, GetFormationsSC::MESSAGE})
        OnReply(id, &Self::UpdateCurPanelData);
    OnReply(BeginMinerSC::MESSAGE, &Self::OnStarted);
    OnReply(&Self::OnStopped);
    OnReply(MineLuckPlayerSC::MESSAGE, &Self::ShowLoot);
    OnReply(BobMineCS::MESSAGE, &Self::StartLootBattle);
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &Self::Enabled);  // brings more refreshes and raids
    Messenger::AddListener(XwMacro::CAST_GOGAME_MINE_FORMATION, this, &Self::SendChangeFormation);
}
void XwDefendCrystalPanel::Enabled() { Mgr::GetMineCs(); }

void XwDefendCrystalPanel::UpdateCurPanelData() {
    m_crystalGroup->Fill<XwDCExploitItem>("DefendCrystal/Shaft", Mgr::GetAllMineData(),
                                          [](XwDCExploitItem& shaft, const Mine& mine) { shaft.Init(mine); });
    m_grabRemainCount->SetText(Text("MINE_LOOTS_LEFT", Mgr::GetPlayerMineOperate().mineSnatchTimes));
    m_teamFightCount->SetText(Text("MINE_LOOT_POWER", Mgr::GetTeamFightCount()));
    if (m_lootSelectPanel->GetObject().IsActive()) ShowLoot();  // raids are renewed at midnight
}
void XwDefendCrystalPanel::OnStarted() {
    m_exploitPanel->CloseWindow();
    UpdateCurPanelData();
}
void XwDefendCrystalPanel::OnStopped(const StopMinerSC& reply) {
    if (!reply.isGetAward && reply.mine)
        XwStopExploitPopupWindow::Create(*reply.mine, reply.mine->state == Mgr::FINISHED);
    UpdateCurPanelData();
}

// ---- The player's team for raids

void XwDefendCrystalPanel::AdjustTeamGroup() {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_MINE, Text("LINE_UP_DEFENDERS"));
}
void XwDefendCrystalPanel::SendChangeFormation(const std::string& team) {
    if (team != XwTeamsData::GetFormation(Formationtype::FORMATION_MINE).m_FormationInfo)
        XwTeamsData::Save(TeamType::E_TYPE_MINE, team);
}
void XwDefendCrystalPanel::GetLootListMsg() {
    if (Mgr::GetPlayerMineOperate().mineSnatchTimes < 1) XwPopupWindow::ShowPopupWindow(Text("MINE_LOOTED_ENOUGH"));
    else Mgr::GetLootListMsg();
}
void XwDefendCrystalPanel::ShowLoot() { m_lootSelectPanel->Init(); }
void XwDefendCrystalPanel::StartLootBattle() {
    m_lootSelectPanel->ClosePanel();
    const MineLuckPlayer& target = Mgr::Instance->m_lootPlayer;
    GoMineFightBattle(Mgr::GetTeamCardList(), XwInstanceItem::CopyCards(target.pets), target.id);
}

// ---- A shaft

void XwDCExploitItem::Init(const Mine& mine) {
    m_id = mine.id;
    const auto mineral = Mgr::GetMineral(mine.mineralId);
    const bool isOpen = XwPlayer::Instance->m_lv >= mine.openLv;
    m_mineName->SetText(NameOf(mine));
    SetActive(m_lock, !isOpen);
    SetActive(m_unLock, isOpen);
    m_lockDescLb->SetText(Text("MINE_LOCKED", mine.openLv));
    SetActive(m_startBtn, mine.state == Mgr::IDLE);
    SetActive(m_stopBtn, mine.state == Mgr::WORKING);
    SetActive(m_getRewardBtn, mine.state == Mgr::FINISHED);
    SetActive(m_refreshBtn, mine.state == Mgr::IDLE);
    const int free = Mgr::GetMineRemindFreeFreshTime();
    m_remindRefreshLb->SetText(free > 0 ? Text("FREE_REFRESHES_LEFT", free)
                                        : Text("MINE_PRICE", Mgr::GetMineralPrice()));
    SetActive(m_remindRefreshLb, mine.state == Mgr::IDLE);
    if (mineral) {
        m_mineBg->Load(mineral->mineRes);
        XwCommon::ShowItem(m_mineralIcon, XwUtils::ParseInt(mineral->mineralRes));
        XwCommon::CreateRewardItem(mineral->exploitReward, m_rewardGrid, 0.75f);
    }
    m_gainItemPos->DestroyChildren();
    if (mine.itemId > 0)
        if (const auto slot = Make("DefendCrystal/UIMineItemSlot", m_gainItemPos)) {
            slot->Get<XwUIMineItemSlot>()->Init(mine.itemId);
            XwUtils::SetBoxColliderUsable(slot, false);
        }
    m_petGrid->Fill<XwUICharacterBaseSlot>("Characters/UICharacterReviewSlot", mine.pets,
                                           [](XwUICharacterBaseSlot& slot, const Card& card) {
                                               slot.Create(card);
                                               slot.HideNameLabel(true);
                                           });
    CancelInvoke(&XwDCExploitItem::CountDown);
    if (mine.state == Mgr::IDLE) m_topTips->SetText(Text("MINE_TAKES_HOURS", HoursOf(mine)));
    else if (mine.state == Mgr::FINISHED) m_topTips->SetText(Text("MINE_OVER"));
    else if (mine.startTime < 1) m_topTips->SetText("");  // some servers don't send the time that is left
    else {
        CountDown();
        InvokeReal(&XwDCExploitItem::CountDown, 1, 1);
    }
}

// Shows hours and minutes, or only minutes, or only seconds. At the end, requests the finished state from the server.
void XwDCExploitItem::CountDown() {
    const int left = Mgr::GetSecondsLeft(m_id), hours = left / 3600, minutes = left / 60 % 60;
    m_topTips->SetText(hours     ? Text("MINE_HOURS_LEFT", hours, minutes)
                       : minutes ? Text("MINE_MINUTES_LEFT", minutes)
                                 : Text("MINE_SECONDS_LEFT", left));
    if (left) return;
    CancelInvoke(&XwDCExploitItem::CountDown);
    Mgr::GetMineCs();
}

void XwDCExploitItem::StartExploit() { GetObject().GetAbove<XwDefendCrystalPanel>()->ShowExploit(m_id); }
void XwDCExploitItem::GetReward() { Mgr::StopExploit(m_id, false); }
void XwDCExploitItem::RefreshMine() { Mgr::SendRefreshMine(m_id); }

// Work stopped within the first hour yields nothing, so the player has to confirm that.
void XwDCExploitItem::StopExploit() {
    constexpr int HOUR = 3600;
    const Mine* mine = Mgr::GetMineByID(m_id);
    if (!mine) return;
    if (HoursOf(*mine) * HOUR - Mgr::GetSecondsLeft(m_id) >= HOUR) return Mgr::StopExploit(m_id, false);
    XwCommon::Ask(Text("MINE_STOP_EMPTY_ASK"), [id = m_id] { Mgr::StopExploit(id, true); });
}

// ---- Choosing creatures for a shaft

void XwUIMineItemSlot::Init(int itemId) {
    m_itemId = itemId;
    const auto item = Mgr::GetGainItem(itemId);
    if (!item) return;
    XwCommon::ShowItem(m_itemIcon, XwUtils::ParseInt(item->itemRes));
    XwCommon::ShowQuality(m_bg, item->mineItemQuality + 1);
}

void XwDCExploitPanel::Created() {
    OnReply(refreshMineItemSC::MESSAGE, &XwDCExploitPanel::UpdateGainItemInfo);
    OnReply(GetMinesSC::MESSAGE, &XwDCExploitPanel::ShowRefreshes);  // renewed at midnight
}

void XwDCExploitPanel::Init(int64_t mineId) {
    m_mineId = mineId;
    m_team.clear();
    SetActive(&GetObject(), true);
    UpdateGainItemInfo();
    m_myPetGrid->Fill<XwUICharacterReviewSlot>(
        "Characters/UICharacterReviewSlot", Mgr::GetAllCanUseCard(), [this](auto& slot, const Card& card) {
            slot.Create(card);
            slot.HideNameLabel(true);
            slot.GreyIconSet(XwCharacterDataMgr::IsAway(card.id));
            slot.m_OnClickCallback = Callback(this, &XwDCExploitPanel::OnClickPetItem);
        });
    ShowTeam();
}
void XwDCExploitPanel::CloseWindow() {
    m_team.clear();
    SetActive(&GetObject(), false);
}

void XwDCExploitPanel::UpdateGainItemInfo() {
    const Mine* mine = Mgr::GetMineByID(m_mineId);
    if (!mine) return;
    m_gainItemGrid->Fill<XwUIMineItemSlot>("DefendCrystal/UIMineItemSlot", mine->itemIdList,
                                           [](XwUIMineItemSlot& slot, int itemId) { slot.Init(itemId); });
    ShowRefreshes();
    Select(mine->itemIdList.empty() ? 0 : mine->itemIdList[0]);
}
void XwDCExploitPanel::ShowRefreshes() {
    const Mine* mine = Mgr::GetMineByID(m_mineId);
    if (!mine) return;
    m_remainRefreshLb->SetText(Text("REFRESH_NUM", mine->itemRefreshTimes));
    m_consumeLb->SetText(std::to_string(Mgr::GetGainItemPrice(*mine)));
}
void XwDCExploitPanel::OnSelectGainItem(Object& slot) { Select(slot.GetAbove<XwUIMineItemSlot>()->m_itemId); }
void XwDCExploitPanel::Select(int itemId) {
    m_selectItemID = itemId;
    for (const auto& slot : m_gainItemGrid->GetObject().GetAllBelow<XwUIMineItemSlot>(true))
        SetActive(slot->selectObj, slot->m_itemId == itemId);
    const auto item = Mgr::GetGainItem(itemId);
    constexpr const char* QUALITIES[] = {"NORMAL", "EXCELLENT", "RARITY"};
    const int quality = item ? item->mineItemQuality - 1 : -1;
    m_gainItemName->SetText(item ? std::string(item->mineItemName) : "");
    m_gainItemDesc->SetText(item ? std::string(item->mineItemDescribe) : "");
    m_gainItemQuality->SetText(quality >= 0 && quality < 3 ? Text(QUALITIES[quality]) : "");
}
bool XwDCExploitPanel::IsCanRefreshItem(const Mine& mine) {
    if (mine.itemRefreshTimes > 0) return XwMoney::OpenRechargeDiamond(Mgr::GetGainItemPrice(mine));
    XwMoney::ShowLimitReached("PLEASE_PAY_VIP");
    return false;
}
void XwDCExploitPanel::RefreshItem() {
    const Mine* mine = Mgr::GetMineByID(m_mineId);
    if (mine && IsCanRefreshItem(*mine)) Mgr::SendRefreshGainItemMsg(m_mineId);
}

// Handles taps on the list and on the team. Creatures that are already in the team are removed from it.
void XwDCExploitPanel::OnClickPetItem(const CardPtr& card, XwUICharacterBaseSlot&) {
    if (!card || XwCharacterDataMgr::IsAway(card->id)) return;
    if (!std::erase(m_team, card->id) && int(m_team.size()) < MAX_DIGGERS) m_team.push_back(card->id);
    ShowTeam();
}
void XwDCExploitPanel::ShowTeam() {
    rec::List<Card> team;
    for (const CreatureId id : m_team)
        if (const auto card = FindRow(Mgr::GetAllCanUseCard(), &Card::id, id)) team.push_back(*card);
    m_teamGrid->Fill<XwUICharacterReviewSlot>(
        "Characters/UICharacterReviewSlot", team, [this](auto& slot, const Card& card) {
            slot.Create(card);
            slot.HideNameLabel(true);
            slot.m_OnClickCallback = Callback(this, &XwDCExploitPanel::OnClickPetItem);
        });
    for (const auto& slot : m_myPetGrid->GetObject().GetAllBelow<XwUICharacterReviewSlot>(true))
        slot->ActiveCheckSpr(std::ranges::count(m_team, slot->GetItemSerId()) > 0);
    m_defendPower->SetText(Text("MINE_POWER", PowerOf(team)));
}
void XwDCExploitPanel::OnConfirmExploit() { Mgr::StartExploit(m_mineId, m_selectItemID, m_team); }

// ---- Raids

void XwDCLootSelectPanel::Init() {
    SetActive(&GetObject(), true);
    const MineOperate& state = Mgr::GetPlayerMineOperate();
    m_remindTimeLb->SetText(Text("MINE_LOOTS_LEFT", state.mineSnatchTimes));
    m_grid->Fill<XwDCLootTargetItem>("DefendCrystal/XwDCLootPlayerItem", state.mineLuckPlayer,
                                     [](auto& row, const MineLuckPlayer& target) { row.Init(target); });
    SetActive(m_nobody, state.mineLuckPlayer.empty());
}
// At most once per second.
void XwDCLootSelectPanel::RefreshLootPanel() {
    Mgr::GetLootListMsg();
    KitButton::SetUIButtonUsable(m_refreshBtn, false);
    InvokeReal(&XwDCLootSelectPanel::AllowRefresh, 1);
}
void XwDCLootSelectPanel::AllowRefresh() { KitButton::SetUIButtonUsable(m_refreshBtn, true); }

void XwDCLootTargetItem::Init(const MineLuckPlayer& target) {
    m_playerInfo = target;
    m_name->SetText(target.name + "  " + Text("LEVEL", target.level));
    m_power->SetText(Text("MINE_POWER", PowerOf(target.pets)));
    XwCommon::ShowPortrait(m_headIcon, target.iconId);
    if (const auto mineral = Mgr::GetMineral(target.mineralId))
        XwCommon::CreateRewardItem(mineral->grabReward, m_rewardGrid, 0.8f);
    SetActive(m_hasLootBtn, target.isSantch == 1);
    SetActive(m_lootBtn, target.isSantch == 0);
}
void XwDCLootTargetItem::StartLoot() {
    if (Mgr::GetTeamCardList().empty()) return XwPopupWindow::ShowPopupWindow(Text("CHAMPION_NOPET_ON"));
    Mgr::SendLootMineMsg(m_playerInfo);
}

// ---- The yield

void XwStopExploitPopupWindow::Create(const Mine& mine, bool isOver) {
    const Ref<Object> popup = Make("DefendCrystal/Found");
    if (!popup) return;
    const auto self = popup->GetBelow<XwStopExploitPopupWindow>(true);
    self->m_mineOnlyID = mine.id;
    self->m_desc->SetText(Text(isOver ? "MINE_DONE" : "MINE_STOP_ASK", NameOf(mine)));
    SetActive(self->m_addsRow, isOver);
    SetActive(self->m_cancel, !isOver);
    self->m_adds[0]->SetText(Text("MINE_ADD_DEFENDED", mine.defendSuccessAdd));
    self->m_adds[1]->SetText(Text("MINE_ADD_ITEM", mine.itemAdd));
    self->m_adds[2]->SetText(Text("MINE_ADD_ROBBED", mine.defendFailAdd));
    XwCommon::ShowRewards(self->m_rewardGrid, mine.itemMsg);
}
void XwStopExploitPopupWindow::Confirm() {
    Mgr::StopExploit(m_mineOnlyID, true);
    CloseWindow();
}
void XwStopExploitPopupWindow::CloseWindow() { Destroy(&GetObject()); }

UI_ROUTE(OPENUI_JMSH) {
    if (XwFunctionOpen::CheckLevel(OpenUIStyle::OPENUI_JMSH)) XwDefendCrystalPanel::Create();
}
