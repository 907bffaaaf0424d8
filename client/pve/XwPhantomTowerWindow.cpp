#include "XwPhantomTowerWindow.h"

#include "WindowKit.h"
#include "XwAvatarMgr.h"
#include "XwChampionLoadMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwLineUpPlace.h"
#include "XwPersonalityDataMgr.h"
#include "XwSceneDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUIWindowMgr.h"
#include "long_stairs_tables.h"
#include "named_places.h"
#include "personality_root.h"

XW_COMPONENT(XwPhantomTowerWindow)
XW_COMPONENT(PhantomToweItem)

using Window = XwPhantomTowerWindow;
using Floor = PhantomToweItem;
using Expedition = XwChampionLoadMgr;

static const rec::List<ChampionTarget>& GetTargets() {
    static const rec::List<ChampionTarget> s_none;
    return Expedition::m_info.tartgets ? Expedition::m_info.tartgets->targets : s_none;
}

void Window::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_PHANTOM_TOWER_WINDOW, Make("Windows/PhantomTower"));
}
void Window::Created() {
    OnReply(GetChampionInfoCS::MESSAGE, &Window::Show);
    for (const int id : {ResetChampionCS::MESSAGE, UpdateMyChampionFormationCS::MESSAGE})
        OnReply(id, &Window::Show, QUIET);  // XwChampionBar shows refusals
    OnReply(ChampionOpenBoxSC::MESSAGE, &Window::Show);
    OnReply(ChampionSweepSC::MESSAGE, &Window::OnSwept, QUIET);
    // After leaving a fight, the player is back here before the server has its result, and may have received old data.
    OnReply(EndChampionBattleCS::MESSAGE, &Window::Ask, QUIET);
}
void Window::Ask() { HttpMgr::HttpCmdWaitingRequest(GetChampionInfoCS{}); }

void Window::Show() {
    std::vector<int> floors;  // highest first
    for (int floor = int(GetTargets().size()); floor > 0; --floor) floors.push_back(floor);
    if (floors.empty()) return;
    m_floors->Fill<Floor>("Windows/TowerFloor", floors,
                          [](Floor& row, int floor) { row.Show(GetTargets()[size_t(floor) - 1], floor); });
    if (std::exchange(m_passed, Expedition::m_info.lastPassId) != Expedition::m_info.lastPassId || !m_floor) {
        constexpr float VISIBLE_FLOORS = 4.7f;  // visible floors, to put the next one in the middle
        const float all = float(floors.size());
        m_floor = std::min(Expedition::m_info.lastPassId + 1, int(floors.size()));
        m_scroll->SetProgress(
            1 -
            std::clamp((float(m_floor) - 0.5f - VISIBLE_FLOORS / 2) / std::max(1.f, all - VISIBLE_FLOORS), 0.f, 1.f));
    }
    m_team->Fill<XwLineUpPlace>("Battle/LineUpCreature", Expedition::GetLineUp(),
                                [](auto& place, const CardPtr& card) { place.Show(card, XwLineUpPlace::HEALTH, {}); });
    ShowFloor();
}

void Window::OnFloor(int floor) {
    m_floor = floor;
    ShowFloor();
}
void Window::ShowFloor() {
    for (const auto& row : m_floors->GetObject().GetOfChildren<Floor>())
        row->Choose(row->GetObject().GetId() == m_floor);
    const ChampionTarget& target = GetTargets()[size_t(m_floor) - 1];
    int power = 0;
    std::vector<CardPtr> cards;
    for (const Card& card : target.defCards) {
        power += XwCharacterDataMgr::GetPetPowerNum(card);
        cards.push_back(std::make_shared<Card>(card));
    }
    m_name->SetText(Format("{0}  Lv.{1}", std::string(target.name), target.level));
    m_power->SetText(Text("TOWER_POWER", power));
    m_enemies->Fill<XwLineUpPlace>("Battle/LineUpCreature", cards, [](auto& place, const CardPtr& card) {
        place.Show(card, XwLineUpPlace::HEALTH, {});
    });
    const auto gifts =
        FindRow(XwPersonalityDataMgr::m_data->m_championChestList, &XwChampionChestInfo::m_champtionOrder, m_floor);
    m_gifts->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", gifts ? gifts->m_dropShowList : rec::List<int>(),
                                    [](auto& slot, int item) { slot.Create(item); });
    const Floor::State state = Floor::GetState(m_floor);
    SetActive(m_fightBtn, state == Floor::NEXT);
    SetActive(m_boxBtn, state == Floor::BOX);
    SetActive(m_beaten, state == Floor::BEATEN);
}

// ---- The buttons

void Window::OnFight() {
    if (!Expedition::IsHavePetIn()) return XwPopupWindow::ShowPopupWindow(Text("CHAMPION_NOPET_ON"));
    if (Expedition::IsAllPetIsDeath()) return XwPopupWindow::ShowPopupWindow(Text("CHAMPION_ALLPET_DEATH"));
    XwChampionLoadMgr::OnChampionBattle(m_floor, Expedition::GetLineUp(), GetTargets()[size_t(m_floor) - 1]);
}
void Window::OnBox() { HttpMgr::HttpCmdWaitingRequest(ChampionOpenBoxCS{.boxId = m_floor}); }
void Window::OnSwept() {
    m_floor = 0;
    Show();
}
void Window::OnWalk() {
    // Players who are there already would return to the foot of the stairs.
    if (XwSceneDataMgr::IsCurScene(Named::LONG_STAIRS) || Expedition::EnterScene())
        XwUIWindowMgr::SharedInstance()->CloseAll();
}

// ---- A floor

Floor::State Floor::GetState(int floor) {
    constexpr int EMPTY = 2;
    const GetChampionInfoSC& info = Expedition::m_info;
    if (floor > info.lastPassId) return floor == info.lastPassId + 1 ? NEXT : AHEAD;
    const auto box = std::ranges::find(info.boxes, floor, &ChampionBox::boxId);
    return box != info.boxes.end() && box->state != EMPTY ? BOX : BEATEN;
}

void Floor::Show(const ChampionTarget& target, int floor) {
    GetObject().SetId(floor);
    m_name->SetText(Text("TOWER_FLOOR", floor, std::string(target.name)));
    XwAvatarMgr::SetAvatarToUi(XwAvatarMgr::CreateAppearence(target.modelUrl, m_figure));
    for (size_t i = 0; i < m_health.size(); ++i) {
        SetActive(m_health[i], i < target.defCards.size());
        if (i >= target.defCards.size()) continue;
        const Card& card = target.defCards[i];
        m_health[i]->SetValue(float(card.hp) / float(std::max(1, XwCharacterDataMgr::GetCharacterAbility(card).m_hp)));
    }
    const State state = GetState(floor);
    SetActive(m_box, state == BOX);
    SetActive(m_check, state == BEATEN);
    SetActive(m_cover, state == AHEAD);
}
void Floor::Choose(bool on) { SetActive(m_chosen, on); }

// The floors don't give items as rewards, but a merchant who stands there may sell the one that the player looks for.
UI_ROUTE(OPENUI_STAIRS, itemId) {
    XwPhantomTowerWindow::Create();
    if (itemId) XwPopupWindow::ShowPopupWindow(Text("TOWER_MERCHANT"));
}
