#include "XwShowInfoItem.h"

#include "Engine.h"
#include "ItemSource.h"
#include "MythicalAnimalTrial.h"
#include "OpenUIStyle.h"
#include "SafariWin.h"
#include "SystemType.h"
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
#include "named_currencies.h"
#include "scene_npcs_creatures.h"

XW_COMPONENT(XwShowInfoItem)

namespace {

using enum ItemSource;
using enum OpenUIStyle;
using enum SystemType;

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
    const auto forging = FindRow(XwItemDataMgr::m_data->m_XwLocalForging, &XwLocalForging::m_forgingSuccess, itemId);
    const auto drawing =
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

struct Feature {
    ItemSource source;
    const char *name, *icon;
    int system;  // SystemType that must be open; 0 if none
    void (*open)(int itemId);
};
// clang-format off
constexpr Feature FEATURES[] = {
    {MASTERS, "RAID_TITLE", "crown", E_KING, &Jump<OPENUI_FOURKINGS>},
    {SUMMON_HALL, "CAPSULE_EGG", "bell", E_VN_CAPSULE_EGG, &OpenBells},
    {LONG_STAIRS, "TOWER_TITLE", "arrow_up", E_CHAMPION_ROAD, &OpenStairs},
    {ROAD_MUSEUM, "ROAD_MUSEUM_TITLE", "medal_2", 0, &Open<XwPVPRoadMuseumWindow::Create>},
    {RARE_CREATURES, "SUPER_PET_COMING", "star", 0, nullptr},
    {ARENA, "ARENA_TITLE", "medal_1", E_BATTLE_CENTER, &Jump<OPENUI_DZZX>},
    {LIVE_FIGHTS, "REAL_PVP_TITLE", "medal_3", E_PVP, &Jump<OPENUI_LMDS>},
    {SHOP, "SHOP", "coin", E_VNSHOP, &OpenShop<XwRiskerShopWindow::Create>},
    {CHESTS, "BACKPACK_CHEST_GET", "unlock", 0, &XwChestPanel::ShowChestsWith},
    {TEAMS, "DUP_BATTLE_NAME", "person", 0, &Open<XwCreateTeamPanel::CreateWin>},
    {FIGHTS, "PVE_TITLE", "flag", 0, &Open<XwPvePrePareWindow::Create>},
    {GUILD, "HUD_GUILD", "pin", E_GUILD, &OpenGuild},
    {TRAVELLER_SHOP, "RISKER_SHOP", "coin", E_VNSHOP, &OpenShop<XwRiskerShopWindow::Create>},
    {VIP_SHOP, "VIP_SHOP", "dew", E_VNSHOP, &OpenShop<XwRiskerShopWindow::CreateVipShop>},
    {ARENA_SHOP, "HONOR_SHOP", "coin", E_VNSHOP, &OpenShop<XwRiskerShopWindow::CreateArenaShop>},
    {LIVE_FIGHT_SHOP, "REAL_PVP_SHOP", "coin", E_VNSHOP, &OpenShop<XwRiskerShopWindow::CreateRealPvpShop>},
    {OLD_DOOR, "OLD_DOOR", "swap", E_OLD_DOOR, &Open<MythicalAnimalTrial::CreatWindow>},
    {VALLEY_FOR_TWO, "DUP_BATTLE_NAME", "person", E_DOUBLE_DUP, &Open<XwCreateTeamPanel::CreateWin>},
    {DAILY_TASKS, "TASK_DAILY", "book", E_DAYTASK, [](int) { XwTaskController::Open(XwTaskController::DAY_TASK_TAB); }},
    {NOTICE_BOARD, "TASK_REWARD", "book", E_BOUNTY_MISSION, [](int) { XwTaskController::Open(XwTaskController::REWARD_TASK_TAB); }},
    {EXCHANGE, "ExChange_Title", "swap", 0, &XwExChange::CreatWindow},
    {TALL_GRASS, "GET_FIE", "pin", 0, &OpenField},
    {ERRANDS, "SEND_TASK_TITLE", "hud_run", E_ERRANDS, &Jump<OPENUI_SEND_TASK>},
    {RESEARCH, "RESEARCH_TITLE", "unlock", 0, &OpenResearch},
    {SCRAP_SHOP, "WILD_SHOP", "coin", E_VNSHOP, &OpenShop<XwRiskerShopWindow::CreateLmShop>},
    {SET_DEW_MORTAR, "ZCRYSTAL_MORTAR", "dew", 0,
     [](int item) {
         XwZCrystalPanel::Create(item);
         XwZCrystalCompoundSmeltPanel::Create(item);
     }},
    {MINE, "MINE_TITLE", "strength", E_SHAFTS, [](int) { XwDefendCrystalPanel::Create(); }},
    {SIGN_IN, "HUD_SIGN_IN", "book", 0, [](int) { XwUISystem::Instance->ShowUI("XwRegn"); }},
    {ABILITY_STONES, "STONE_MAKE", "swap", 0, &XwPropertyHeRun::Open},
    {STONE_MELTING, "PET_STONE_SMELT", "swap", E_System_PetStone, &Open<XwPetStoneSmeltPanel::Create>},
    {PATCHES, "EMBLEM_GET", "plus", E_EMBLEMS, [](int) { XwCharacterWindow::Create(XwCharacterWindow::E_LV_UP_PANEL); }},
    {CATCHING_ZONE_SHOP, "SAFARI_SHOP", "coin", E_HUNTING, &OpenShop<XwRiskerShopWindow::CreateSafariShopShop>},
    {PEDLAR, "HUD_MYSTIC_SHOP", "coin", 0, &OpenShop<XwMysticalShopPanel::Create>},
    {HOME_LAND, "HUD_HOME", "hud_home", E_System_HomeLand, &Jump<OPENUI_HOMELAND>},
    {FRIENDS, "HUD_FRIENDS", "person", E_VNFRIEND, &Open<XwFriendListWindow::Create>},
    {LAMP_SHOP, "HUD_LAMP_SHOP", "coin", 0, &Open<XwMiracleStoreWindow::MiracleStoreCreat>},
    {TREASURE_HUNT, "TREASURE_HUNT", "pin", E_TREASURE_HUNT, &Open<XwTreasure::CreatWindow>},
    {AREA_TASKS, "TASK_CITY", "book", E_AREA_TASKS, &Jump<OPENUI_AREA_TASK>},
    {CATCHING_ZONE, "SAFARI_TITLE", "flag", E_HUNTING, &Open<SafariWin::Create>},
    {WORKSHOP, "COMPOUND_SPACE", "swap", 0, [](int item) { XwGainAndComposeWindow::Create(item, GainAndComposeType::ComposeItem); }},
    {TILE_SHOP, "TILE_SHOP", "coin", E_System_HomeLand, &OpenShop<XwRiskerShopWindow::CreateHomelandShop>},
    {EVENTS, "HUD_EVENTS", "star", 0, &Jump<OPENUI_ACTIVITY_HAPPLY>},
    {ABILITY_STUDY, "STONE_STUDY", "strength", 0, [](int) { Make("Windows/XwPropertyStudy"); }},
    {ABILITY_BREAKING, "STONE_BREAK", "swap", 0, [](int) { XwPropertyBreakRun::Open(); }}};
// clang-format on

const Feature* GetFeature(int source) {
    const auto found = std::ranges::find(FEATURES, source, &Feature::source);
    return found == std::end(FEATURES) ? nullptr : found;
}

}  // namespace

void XwShowInfoItem::Create(int source, int itemId) {
    m_source = source;
    m_itemId = itemId;
    if (const Feature* feature = GetFeature(source)) {
        m_areaIcon->SetSpriteName(feature->icon);
        m_areaNameLabel->SetText(Text(feature->name));
    } else if (const auto npc = XwSceneDataMgr::GetNpcInfo(source)) {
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
