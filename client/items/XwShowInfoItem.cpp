#include "XwShowInfoItem.h"

#include "Engine.h"
#include "MythicalAnimalTrial.h"
#include "Named.h"
#include "SafariWin.h"
#include "UnionDataLogic.h"
#include "UnionHallWindow.h"
#include "WindowKit.h"
#include "XwCharacterWindow.h"
#include "XwChestPanel.h"
#include "XwCreateTeamPanel.h"
#include "XwDefendCrystalPanel.h"
#include "XwElfCenterHomeFindRun.h"
#include "XwExChange.h"
#include "XwFriendListWindow.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGainAndComposeWindow.h"
#include "XwInstanceDataMgr.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwLightTemple.h"
#include "XwLightTempleMgr.h"
#include "XwMiracleStoreWindow.h"
#include "XwMysticalShopPanel.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwPetStoneWindows.h"
#include "XwPhantomTowerWindow.h"
#include "XwPlayer.h"
#include "XwPropertyStones.h"
#include "XwPvePrePareWindow.h"
#include "XwRiskerShopWindow.h"
#include "XwSceneDataMgr.h"
#include "XwShopShelf.h"
#include "XwTaskController.h"
#include "XwTreasure.h"
#include "XwUIDataMgr.h"
#include "XwUIResearch.h"
#include "XwZCrystalCompoundSmeltPanel.h"
#include "XwZCrystalPanel.h"
#include "drops_equipment_treasure.h"
#include "items.h"
#include "mall_catalogue.h"
#include "scene_npcs_creatures.h"

XW_COMPONENT(XwShowInfoItem)

namespace {

using enum OpenUIStyle;

template <OpenUIStyle STYLE>
void Jump(int /*itemId*/) {
    XwUIDataMgr::OpenUI(STYLE);
}
template <void (*OPEN)()>
void Open(int /*itemId*/) {
    OPEN();
}
template <void (*OPEN)()>
void OpenShop(int itemId) {
    OPEN();
    if (const auto shelf = Engine::FindOne<XwShopShelf>()) shelf->Seek(itemId);
}

int GetDrawing(int itemId) {  // the drawing from which the item is forged; the item itself if it needs none
    const auto* forging = FindRow(XwItemDataMgr::m_data->m_XwLocalForging, &XwLocalForging::m_forgingSuccess, itemId);
    const auto* drawing =
        forging ? FindRow(XwItemDataMgr::GetLocalItemList(), &XwLocalItemInfo::m_forgingId, forging->m_forgingId)
                : nullptr;
    return drawing ? drawing->m_id : itemId;
}
// Opens the page of the research window that makes the item, or whose chests contain it.
void OpenResearch(int itemId) {
    using Kind = XwItem::ItemType;
    const XwLocalItemInfo& item = *XwItemDataMgr::GetLocalItemInfo(itemId);
    if (item.m_type == Kind::E_CHARACTER_PIECE && !item.m_compoundItemList.empty())
        XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, item.m_compoundItemList[0]);
    else if (item.m_type == Kind::E_BATTLE_EQUIPMENT)
        XwUIResearch::OpenPage(XwUIResearch::TAKE_ITEM, GetDrawing(itemId));
    else if (item.m_itemCrystalType) XwUIResearch::OpenPage(XwUIResearch::RELEASE);  // released creatures leave some
    else XwUIResearch::OpenPage(XwUIResearch::STUDY, itemId);
}

// Fragments of a creature are found where its species lives.
void OpenField(int itemId) {
    const XwLocalItemInfo& item = *XwItemDataMgr::GetLocalItemInfo(itemId);
    if (item.m_type == XwItem::ItemType::E_CHARACTER_PIECE && !item.m_compoundItemList.empty())
        XwElfCenterHomeFindRun::Create(item.m_compoundItemList[0]);
    else XwUIDataMgr::OpenUI(OPENUI_WILD_CATCH);
}

// One page of the summon hall has bells that bring only items, no creatures.
void OpenBells(int itemId) {
    const auto& shown = XwUISystem::Mgr<XwLightTempleMgr>().m_ShowItemListModel;
    const bool isThing = !XwItemDataMgr::IsCard(itemId) && FindRow(shown, &ShowItemListModel::itemId, itemId);
    XwLightTemple::Open(isThing ? XwLightTemple::ITEMS : XwLightTemple::BELLS);
}

// Members earn jam, gold and merit by lighting the guild's lanterns.
void OpenGuild(int itemId) {
    const bool isEarned = itemId == Named::JAM || itemId == Named::GOLD || itemId == Named::GUILD_MERIT;
    if (isEarned && UnionDataLogic::IsJoinUnion()) UnionHallWindow::CreateJS();
    else UnionHallWindow::Create();
}

// The floors don't give the item as a reward, but a merchant who stands there may sell it. The message says so.
void OpenStairs(int /*itemId*/) {
    XwPhantomTowerWindow::Create();
    XwPopupWindow::ShowPopupWindow(Text("TOWER_MERCHANT"));
}

constexpr int FIRST_FEATURE = 400000001;  // item rows refer to FEATURES[i] by the source FIRST_FEATURE + i
// Systems that have no name in XwFunctionOpen::SystemType.
enum { AREA_TASKS = 28, OLD_DOOR = 32, MINE = 62, ERRANDS = 63, EMBLEMS = 66, TREASURE = 1007 };
struct Feature {
    const char *name, *icon;
    int system;  // XwFunctionOpen::SystemType that must be open; 0 if none
    void (*open)(int itemId);
};
// clang-format off
constexpr Feature FEATURES[] = {
    {"RAID_TITLE", "crown", XwFunctionOpen::E_KING, &Jump<OPENUI_FOURKINGS>},
    {"CAPSULE_EGG", "bell", XwFunctionOpen::E_VN_CAPSULE_EGG, &OpenBells},
    {"TOWER_TITLE", "arrow_up", XwFunctionOpen::E_CHAMPION_ROAD, &OpenStairs},
    {"ROAD_MUSEUM_TITLE", "medal_2", 0, &Open<XwPVPRoadMuseumWindow::Create>},
    {"SUPER_PET_COMING", "star", 0, nullptr},
    {"ARENA_TITLE", "medal_1", XwFunctionOpen::E_BATTLE_CENTER, &Jump<OPENUI_DZZX>},
    {"REAL_PVP_TITLE", "medal_3", XwFunctionOpen::E_PVP, &Jump<OPENUI_LMDS>},
    {"SHOP", "coin", XwFunctionOpen::E_VNSHOP, &OpenShop<XwRiskerShopWindow::Create>},
    {"BACKPACK_CHEST_GET", "unlock", 0, &XwChestPanel::ShowChestsWith},
    {"DUP_BATTLE_NAME", "person", 0, &Open<XwCreateTeamPanel::CreateWin>},
    {"PVE_TITLE", "flag", 0, &Open<XwPvePrePareWindow::Create>},
    {"HUD_GUILD", "pin", XwFunctionOpen::E_GUILD, &OpenGuild},
    {},
    {"RISKER_SHOP", "coin", XwFunctionOpen::E_VNSHOP, &OpenShop<XwRiskerShopWindow::Create>},
    {"VIP_SHOP", "dew", XwFunctionOpen::E_VNSHOP, &OpenShop<XwRiskerShopWindow::CreateVipShop>},
    {"HONOR_SHOP", "coin", XwFunctionOpen::E_VNSHOP, &OpenShop<XwRiskerShopWindow::CreateArenaShop>},
    {"REAL_PVP_SHOP", "coin", XwFunctionOpen::E_VNSHOP, &OpenShop<XwRiskerShopWindow::CreateRealPvpShop>},
    {"OLD_DOOR", "swap", OLD_DOOR, &Open<MythicalAnimalTrial::CreatWindow>},
    {"DUP_BATTLE_NAME", "person", XwFunctionOpen::E_DOUBLE_DUP, &Open<XwCreateTeamPanel::CreateWin>},
    {"TASK_DAILY", "book", XwFunctionOpen::E_DAYTASK, [](int) { XwTaskController::Open(1); }},
    {"TASK_REWARD", "book", XwFunctionOpen::E_BOUNTY_MISSION, [](int) { XwTaskController::Open(2); }},
    {"ExChange_Title", "swap", 0, &XwExChange::CreatWindow},
    {"GET_FIE", "pin", 0, &OpenField},
    {"SEND_TASK_TITLE", "arrow_right", ERRANDS, &Jump<OPENUI_SEND_TASK>},
    {"RESEARCH_TITLE", "unlock", 0, &OpenResearch},
    {"WILD_SHOP", "coin", XwFunctionOpen::E_VNSHOP, &OpenShop<XwRiskerShopWindow::CreateLmShop>},
    {"ZCRYSTAL_MORTAR", "dew", 0, [](int item) { XwZCrystalPanel::Create(item), XwZCrystalCompoundSmeltPanel::Create(item); }},
    {"MINE_TITLE", "strength", MINE, [](int) { XwDefendCrystalPanel::Create(); }},
    {"HUD_SIGN_IN", "book", 0, [](int) { XwUISystem::Instance->ShowUI("XwRegn"); }},
    {"STONE_MAKE", "swap", 0, &XwPropertyHeRun::Open},
    {"PET_STONE_SMELT", "swap", XwFunctionOpen::E_System_PetStone, &Open<XwPetStoneSmeltPanel::Create>},
    {"EMBLEM_GET", "plus", EMBLEMS, [](int) { XwCharacterWindow::Create(XwCharacterWindow::E_LV_UP_PANEL); }},
    {"SAFARI_SHOP", "coin", XwFunctionOpen::E_HUNTING, &OpenShop<XwRiskerShopWindow::CreateSafariShopShop>},
    {"HUD_MYSTIC_SHOP", "coin", 0, &OpenShop<XwMysticalShopPanel::Create>},
    {"HUD_HOME", "hud_home", XwFunctionOpen::E_System_HomeLand, &Jump<OPENUI_HOMELAND>},
    {"HUD_FRIENDS", "person", XwFunctionOpen::E_VNFRIEND, &Open<XwFriendListWindow::Create>},
    {"HUD_LAMP_SHOP", "coin", 0, &Open<XwMiracleStoreWindow::MiracleStoreCreat>},
    {"TREASURE_HUNT", "pin", TREASURE, &Open<XwTreasure::CreatWindow>},
    {"TASK_CITY", "book", AREA_TASKS, &Jump<OPENUI_AREA_TASK>},
    {"SAFARI_TITLE", "flag", XwFunctionOpen::E_HUNTING, &Open<SafariWin::Create>},
    {"COMPOUND_SPACE", "swap", 0, [](int item) { XwGainAndComposeWindow::Create(item, GainAndComposeType::ComposeItem); }},
    {"TILE_SHOP", "coin", XwFunctionOpen::E_System_HomeLand, &OpenShop<XwRiskerShopWindow::CreateHomelandShop>},
    {"HUD_EVENTS", "star", 0, &Jump<OPENUI_ACTIVITY_HAPPLY>},
    {"STONE_STUDY", "strength", 0, [](int) { Make("Windows/XwPropertyStudy"); }},
    {"STONE_BREAK", "swap", 0, [](int) { XwPropertyBreakRun::Open(); }}};
// clang-format on

const Feature* GetFeature(int source) {
    const int place = source - FIRST_FEATURE;
    return place >= 0 && place < int(std::size(FEATURES)) && FEATURES[place].name ? &FEATURES[place] : nullptr;
}

}  // namespace

void XwShowInfoItem::Create(int source, int itemId) {
    m_source = source, m_itemId = itemId;
    if (const Feature* feature = GetFeature(source)) {
        m_areaIcon->SetSpriteName(feature->icon);
        m_areaNameLabel->SetText(Text(feature->name));
    } else if (const XwLocalNpc* npc = XwSceneDataMgr::GetNpcInfo(source)) {
        XwCommon::ShowPortrait(m_portrait, npc->m_NpcResName);
        m_areaNameLabel->SetText(npc->m_name);
    }
    SetActive(m_Gray, !GetLock().empty());
}

std::string XwShowInfoItem::GetLock() const {
    const Feature* feature = GetFeature(m_source);
    if (!feature) return XwInstanceDataMgr::IsPassLevel(m_source) ? "" : Text("LOCK_CHAPTER");
    return feature->system ? XwFunctionOpenDataMgr::GetLevelHint(feature->system) : "";
}

void XwShowInfoItem::OnClick() {
    if (const std::string lock = GetLock(); !lock.empty()) return XwPopupWindow::ShowPopupWindow(lock);
    const Feature* feature = GetFeature(m_source);
    const int itemId = m_itemId;
    Messenger::Broadcast(XwMacro::CloseBack_Compound);  // closes windows that would cover the destination
    if (!feature) XwPvePrePareWindow::Create(XwSceneDataMgr::GetNpcInfo(m_source));
    else if (feature->open) feature->open(itemId);
}
