#include "XwInscenseWin.h"

#include "GameTimeMgr.h"
#include "UIOneCatchInfoPanel.h"
#include "VnMapDataMgr.h"
#include "WindowKit.h"
#include "XwAddTiredBtn.h"
#include "XwInsItem.h"
#include "XwInsMeetItem.h"
#include "XwInsPetItem.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwSceneDataMgr.h"
#include "XwStoreRoomWindow.h"
#include "XwUIWindowMgr.h"
#include "XwWastageWindow.h"
#include "named_items.h"

XW_COMPONENT(XwInscenseWin)

constexpr int INCENSE = XwItem::ID::E_SUPPLICATION;

void XwInscenseWin::Create(const rec::List<GrassInfo>& grassInfos) {
    m_GrassInfo = grassInfos;
    m_isInGrass = !grassInfos.empty();
    XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_INSCENSE_WIN);
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_INSCENSE_WIN, Make("Windows/XwIncense"));
}
void XwInscenseWin::CloseTrue() {
    XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_INSCENSE_WIN);
    HttpMgr::HttpCmdWaitingRequest(IncenseCloseCS{});
}

void XwInscenseWin::Created() {
    instance = this;
    m_incense->InitInsItem(INCENSE);
    OnReplyFirst(IncenseInfoSC::MESSAGE, &XwInscenseWin::OnInfoFirst);
    OnReply(&XwInscenseWin::OnInfo);
    for (const int change : {IncenseUsingItemCS::MESSAGE, IncenseKillAllCS::MESSAGE, IncenseCatchAllCS::MESSAGE})
        OnReply(change, &XwInscenseWin::AskUnlessTold);
    OnReply(DisappearSC::MESSAGE, &XwInscenseWin::ShowSpeciesInGrass);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwInscenseWin::ShowPrices);
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE, Callback<>(this, [this] { Close(); }));
    Messenger::AddListener(XwMacro::E_GAME_TIME_REFRESH, Callback<int, int>(this, [this](int, int) { ShowTime(); }));
    Messenger::AddListener(XwMacro::E_WEATHER_CHANGE, Callback<int>(this, [this](int) { ShowTime(); }));
}

// Also called after a fight, which hides the window.
void XwInscenseWin::Enabled() {
    Messenger::Broadcast(XwMacro::CAST_SHOW_TIRED, true);
    if (m_waitingInfo) InsPetInit(*std::exchange(m_waitingInfo, {}));
    else Ask();
}
void XwInscenseWin::Disabled() { Messenger::Broadcast(XwMacro::CAST_SHOW_TIRED, false); }

void XwInscenseWin::Ask() { HttpMgr::HttpCmdWaitingRequest(IncenseInfoCS{.infos = m_GrassInfo}); }
// Some servers don't send the creatures after a request that changes them.
void XwInscenseWin::AskUnlessTold() {
    if (!m_isTold) Ask();
}
void XwInscenseWin::OnInfo(const IncenseInfoSC& info) {
    m_isTold = false;
    m_GrassInfo.clear();
    for (const int id : info.grassIds) m_GrassInfo.push_back({.grassId = id});
    if (GetObject().IsActive()) InsPetInit(info);
    else m_waitingInfo = info;
}

void XwInscenseWin::InsPetInit(const IncenseInfoSC& info) {
    constexpr int NEW_CREATURES = 1;  // higher values are updates
    m_CurInfo = info;
    // An update may contain only the creatures that have changed.
    const auto isKnown = [this](const Enemy& enemy) { return FindSlot(enemy.id) != nullptr; };
    const bool isUpdate =
        info.optition > NEW_CREATURES && !m_CurPetList.empty() && std::ranges::all_of(info.enemies, isKnown);
    isUpdate ? UpdateLured(info.enemies) : ShowLured(info.enemies);
    SetActive(NullTipObj, m_CurPetList.empty());
    SetActive(m_tapHint, HasCreatures());
    auto area = XwSceneDataMgr::GetSceneManCheckPoint(XwSceneDataMgr::Instance->m_CurrentSceneId);
    if (!area) area = XwSceneDataMgr::Instance->GetCurrentAreaInfo();  // not on the world map
    LbAreaName->SetText(area ? area->m_areaName : "");
    rec::List<Enemy> all;
    for (const auto& slot : m_CurPetList) all.push_back(slot->GetEnemy());
    m_CostBallInfoPanel->F_SetMode(all, info.catchAllCostSp);
    ShowPrices();
    ShowSpeciesInGrass();
    ShowTime();
}

// ---- The lured creatures

Ref<XwInsPetItem> XwInscenseWin::FindSlot(int enemyId) const {
    const auto found =
        std::ranges::find(m_CurPetList, enemyId, [](const auto& slot) { return int(slot->GetEnemy().id); });
    return found == m_CurPetList.end() ? Ref<XwInsPetItem>() : *found;
}

void XwInscenseWin::ShowLured(const rec::List<Enemy>& enemies) {
    constexpr float DELAY_PER_CREATURE = 0.1f;  // seconds between two creatures
    m_CurPetList.clear();
    InsPetList->Fill<XwInsPetItem>("Windows/XwInsPetItem", enemies, [&](XwInsPetItem& slot, const Enemy& enemy) {
        slot.GetObject().SetName("insPet" + std::to_string(m_CurPetList.size()));
        slot.InitPetItem(enemy);
        KitTweenScale::Start(&slot.GetObject(), {}, {1, 1, 1}, 2 * DELAY_PER_CREATURE,
                             DELAY_PER_CREATURE * float(m_CurPetList.size()));
        m_CurPetList.push_back(&slot);
    });
}

void XwInscenseWin::UpdateLured(const rec::List<Enemy>& enemies) {
    constexpr float DELAY_PER_CREATURE = 0.1f;
    const bool wasThere = HasCreatures();
    float delay = 0;
    for (const Enemy& enemy : enemies)
        if (const auto slot = FindSlot(enemy.id); slot->GetEnemy().state != enemy.state) {
            slot->UpdatePetItem(enemy, delay);
            delay += DELAY_PER_CREATURE;
        }
    if (wasThere && !HasCreatures()) ShowResult();
}
void XwInscenseWin::ShowResult() const {
    const auto caught = std::ranges::count(m_CurPetList, int(XwInsPetItem::CAUGHT),
                                           [](const auto& slot) { return slot->GetEnemy().state; });
    if (caught == 0) return;
    const bool isAll = size_t(caught) == m_CurPetList.size();
    const bool isSafari = XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Safari);
    const char* all = isSafari ? "SAFARI_ALL_CAUGHT" : "INCENSE_ALL_CAUGHT";
    XwPopupWindow::ShowPopupWindow(Text(isAll ? all : "INCENSE_SOME_CAUGHT"));
}
bool XwInscenseWin::HasCreatures() const {
    return std::ranges::any_of(m_CurPetList, [](const auto& slot) { return slot->IsThere(); });
}

// ---- Prices, time and weather, and who lives here

void XwInscenseWin::ShowPrices() {
    if (!m_CurInfo) return;
    m_CurInfo->volume = XwItemDataMgr::GetBackpackItemAmount(INCENSE);  // may have changed since the window opened
    m_CurInfo->catchVolumn = XwItemDataMgr::GetBackpackItemAmount(Named::GATHERING_WHISTLE);
    const auto show = [](const auto& label, const auto& icon, int owned, int thing, int price) {
        label->SetText(owned < 1 ? std::to_string(price) : Text("AMOUNT_EX", owned));
        XwCommon::ShowItem(icon, owned < 1 ? int(XwItem::ID::E_CRYSTAL) : thing);
    };
    show(LbOneMeetCatch, SprCatchConsume, m_CurInfo->volume, INCENSE, m_CurInfo->findCostCrystal);
    show(LbOneCatch, SprOneCatch, m_CurInfo->catchVolumn, Named::GATHERING_WHISTLE, m_CurInfo->catchAllCostCrystal);
    show(LbOneKill, OneKillSprite, 0, 0, m_CurInfo->killAllCostCrystal);
}

void XwInscenseWin::ShowTime() {
    m_TimeAndWeather->SetText(
        Text("INCENSE_NOW", Text(GameTimeMgr::Instance->IsNightForCreatures() ? "INCENSE_NIGHT" : "INCENSE_DAY")));
    m_WeatherIcon->SetSpriteName("weather_" + std::to_string(GameTimeMgr::Instance->GetCurrentWeatherId()));
    for (const auto& row : MeetPetGrid->GetObject().GetOfChildren<XwInsMeetItem>()) row->ShowTips();
}

void XwInscenseWin::ShowSpeciesInGrass() {
    const auto kinds = VnMapDataMgr::GetSpeciesInGrass(m_GrassInfo.empty() ? 0 : m_GrassInfo[0].grassId);
    MeetPetGrid->Fill<XwInsMeetItem>("Windows/XwInsMeetItem", kinds,
                                     [](XwInsMeetItem& row, const XwLocalAppearPet* kind) { row.Init(*kind); });
    SetActive(NullMeetPetTip, kinds.empty());
}

// ---- Buttons

void XwInscenseWin::OnOneKill() {
    if (!HasCreatures()) return XwPopupWindow::ShowPopupWindow(Text("INCENSE_CHASE_NOBODY"));
    if (!XwMoney::OpenRechargeDiamond(m_CurInfo->killAllCostCrystal)) return;
    const Callback<> kill([] { HttpMgr::HttpCmdWaitingRequest(IncenseKillAllCS{}); });
    const bool isRareThere =
        std::ranges::any_of(m_CurPetList, [](const auto& slot) { return slot->IsThere() && slot->isXiyouUp(); });
    isRareThere ? XwCommon::AskWithTouch(Text("INCENSE_CHASE_RARE_ASK"), kill) : kill();
}

void XwInscenseWin::OnOneCatch() {
    if (!HasCreatures()) return XwPopupWindow::ShowPopupWindow(Text("INCENSE_CALL_NOBODY"));
    if (m_CurInfo && (m_CurInfo->catchVolumn > 0 || XwMoney::OpenRechargeDiamond(m_CurInfo->catchAllCostCrystal)))
        HttpMgr::HttpCmdWaitingRequest(IncenseCatchAllCS{});
}

// Must be checked before the player is asked to pay.
bool XwInscenseWin::MayBurn() const {
    const auto there = std::ranges::count_if(m_CurPetList, [](const auto& slot) { return slot->IsThere(); });
    const char* why = !m_isInGrass ? "INCENSE_NO_GRASS" : there >= MAX_CREATURES ? "INCENSE_IS_FULL" : nullptr;
    if (why) XwPopupWindow::ShowPopupWindow(Text(why));
    return !why;
}
std::string XwInscenseWin::GetQuestion() {
    return XwStoreRoomWindow::GetFullWarning(MAX_CREATURES) + Text("INCENSE_USE_TIP") +
           GameTimeMgr::Instance->DescribeWeather();
}
void XwInscenseWin::OnOneMeet() {
    if (!m_CurInfo || !MayBurn()) return;
    const IncenseInfoSC& info = *m_CurInfo;
    const bool hasIncense = info.volume > 0;
    if (!hasIncense && !XwMoney::OpenRechargeDiamond(info.findCostCrystal)) return;
    if (XwPlayer::Instance->m_tired < info.findCostSp) return XwAddTiredBtn::AddTiredClick();
    rec::List<ItemMsg> costs{hasIncense ? ItemMsg{.itemId = INCENSE, .itemCount = 1}
                                        : ItemMsg{.itemId = XwItem::ID::E_CRYSTAL, .itemCount = info.findCostCrystal}};
    if (info.findCostSp) costs.push_back({.itemId = XwItem::ID::E_TIRED, .itemCount = info.findCostSp});
    XwWastageWindow::Create(Text("INCENSE_USE_TITLE"), GetQuestion(), costs,
                            Callback<>([] { HttpMgr::HttpCmdWaitingRequest(IncenseUsingItemCS{}); }), !hasIncense);
}

void XwInscenseWin::OnClickCloseButton() {
    if (HasCreatures()) XwCommon::Ask(Text("INCENSE_LEAVE_ASK"), Callback<>(&XwInscenseWin::CloseTrue));
    else CloseTrue();
}
